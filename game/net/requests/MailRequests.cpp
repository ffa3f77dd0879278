#include "game/net/requests/MailRequests.h"

#include "game/jobs/MailJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/social/LetterWidget.h"
#include "schema/wire/Letter.h"
#include "schema/wire/Mail.h"

NetworkHelper::Context NetworkHelper::SendMail() {
  return Ask<Kivra::MailAck>(New<Kivra::MailReq>(), [](auto& ack) { JobHelper::Push(Jobs::ApplyMail(ack.Mail())); });
}

NetworkHelper::Context NetworkHelper::SendSocialMail() {
  return Ask<Kivra::SocialMailAck>(New<Kivra::SocialMailReq>(),
                                   [](auto& ack) { JobHelper::Push(Jobs::ApplySocialMail(ack.SocialMail())); });
}

NetworkHelper::Context NetworkHelper::SendLetterRead(std::int32_t letterNo) {
  auto request = New<Kivra::LetterReadReq>();
  request->SetLetterNo(letterNo);
  return Ask<Kivra::LetterReadAck>(request, [=](auto& ack) {
    Apply(ack.LetterChangeList());
    if (!ack.LetterDetail()) return;
    JobHelper::Push([letterNo, detail = ack.LetterDetail()] {
      UIManager::Instance().ChangeToGUIView<LetterWidget>(
          "Letter Widget", GUIViewOption::Default, [=](LetterWidget& view) { view.SetReadMode(letterNo, detail); });
    });
  });
}
