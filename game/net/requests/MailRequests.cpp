/*
 * Fetches the contents of the two mailboxes, reads, leaves and removes letters, and buys letter
 * paper. Mail arrives as a whole record and is applied by a job if the answer has one. Letters
 * arrive as change lists for `Apply`. Leaving a letter and buying paper both change the stock of
 * paper, and share `TakeLetterPaper` for it.
 */
#include "game/net/requests/MailRequests.h"

#include "game/data/DataManager.h"
#include "game/data/log/EventLogNames.h"
#include "game/data/player/MyAvatarData.h"
#include "game/jobs/MailJobs.h"
#include "game/jobs/people/PostJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "schema/wire/Letter.h"
#include "schema/wire/Mail.h"

NetworkHelper::Context NetworkHelper::SendMail() {
  // The argument `ApplyMail(...)` is evaluated even if the answer has no mail; `PushIf` only
  // decides whether the result is queued.
  return Ask<Kivra::MailAck>(New<Kivra::MailReq>(),
                             [](auto& ack) { JobHelper::PushIf(ack.Mail(), Jobs::ApplyMail(ack.Mail())); });
}

NetworkHelper::Context NetworkHelper::SendSocialMail() {
  return Ask<Kivra::SocialMailAck>(New<Kivra::SocialMailReq>(), [](auto& ack) {
    JobHelper::PushIf(ack.SocialMail(), Jobs::ApplySocialMail(ack.SocialMail()));
  });
}

NetworkHelper::Context NetworkHelper::SendLetterRead(std::int32_t letterNo) {
  auto request = New<Kivra::LetterReadReq>();
  request->SetLetterNo(letterNo);
  return Ask<Kivra::LetterReadAck>(request, [=](auto& ack) {
    Apply(ack.LetterChangeList());
    // Without the letter's details there is nothing to show, but its changes have been applied by
    // then.
    if (!ack.LetterDetail()) return;
    JobHelper::Push([post = PickedUpPost{.number = letterNo, .letter = ack.LetterDetail()}] {
      Jobs::ReadPost("Letter Widget", post);
    });
  });
}

// An answer without paper info leaves the stored stock as it was.
static void TakeLetterPaper(const std::shared_ptr<Kivra::LetterPaperInfo>& paper) {
  JobHelper::PushIf(paper, [=] { Me().LetterPaper = paper; });
}

NetworkHelper::Context NetworkHelper::SendLetterAdd(std::string text, std::shared_ptr<Kivra::GrPos> pos) {
  auto request = New<Kivra::LetterAddReq>();
  request->SetText(text);
  request->SetPos(std::move(pos));
  request->SetTownRef(ShownTownRef());
  // The text is kept for the log, which is why the request got a copy. `reader` is worked out at
  // sending, so the log names the resident of that moment, even if the player has moved to another
  // town before the answer.
  return Ask<Kivra::LetterAddAck>(request, [text, reader = ResidentID()](auto& ack) {
    TakeLetterPaper(ack.LetterPaperInfo());
    Apply(ack.LetterChangeList());
    Log(&EventLogManager::OnLetterAdd, reader, text, ApplyNonAssets(NonAssetsOf(ack)));
  });
}

NetworkHelper::Context NetworkHelper::SendLetterRemove(std::int32_t letterNo) {
  auto request = New<Kivra::LetterRemoveReq>();
  request->SetLetterNo(letterNo);
  return Ask<Kivra::LetterRemoveAck>(request, [](auto& ack) { Apply(ack.LetterChangeList()); });
}

NetworkHelper::Context NetworkHelper::SendLetterPaperAddNow(std::int32_t crystalCost) {
  auto request = New<Kivra::LetterPaperAddNowReq>();
  request->SetCostCrystal(crystalCost);
  return Ask<Kivra::LetterPaperAddNowAck>(request, [](auto& ack) {
    Apply(ack.MoneyAchieveEventChangeList(), ack.MoneyChangeList());
    TakeLetterPaper(ack.LetterPaperInfo());
    LogMoney(EventSources::LetterPaperAddNow, ack.MoneyChangeList());
  });
}
