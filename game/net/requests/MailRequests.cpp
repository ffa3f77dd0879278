#include "game/net/requests/MailRequests.h"

#include "game/jobs/MailJobs.h"
#include "schema/wire/Mail.h"

NetworkHelper::Context NetworkHelper::SendMail() {
  return WithResult<Kivra::MailAck>(SendToTS(std::make_shared<Kivra::MailReq>()), [](auto& ack) {
    if (ack->Result() == Kivra::MailResult::Success) JobHelper::Push(Jobs::ApplyMail(ack->Mail()));
  });
}

NetworkHelper::Context NetworkHelper::SendSocialMail() {
  return WithResult<Kivra::SocialMailAck>(SendToTS(std::make_shared<Kivra::SocialMailReq>()), [](auto& ack) {
    if (ack->Result() == Kivra::SocialMailResult::Success) JobHelper::Push(Jobs::ApplySocialMail(ack->SocialMail()));
  });
}
