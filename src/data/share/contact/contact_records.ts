export interface ContactUsRequest {
  messageContent: string
  phoneNumber: string
  role: string
}
