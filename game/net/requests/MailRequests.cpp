#include "game/net/requests/MailRequests.h"

#include "game/jobs/MailJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "schema/wire/Mail.h"

NetworkHelper::Context NetworkHelper::SendMail() {
  return Ask<Kivra::MailAck>(New<Kivra::MailReq>(), [](auto& ack) { JobHelper::Push(Jobs::ApplyMail(ack.Mail())); });
}

NetworkHelper::Context NetworkHelper::SendSocialMail() {
  return Ask<Kivra::SocialMailAck>(New<Kivra::SocialMailReq>(),
                                   [](auto& ack) { JobHelper::Push(Jobs::ApplySocialMail(ack.SocialMail())); });
}

NetworkHelper::Context NetworkHelper::SendLetterRead(std::int32_t) {
  engine::Pending("NetworkHelper.SendLetterRead");
  return DroppedRequest();
}
