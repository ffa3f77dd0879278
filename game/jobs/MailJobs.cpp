#include "game/jobs/MailJobs.h"

#include "game/core/timers/TimerManager.h"
#include "game/data/DataManager.h"
#include "game/data/HudNews.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/social/MailBoxData.h"
#include "game/data/social/SocialMailBoxData.h"
#include "game/foundation/ServerTime.h"
#include "game/jobs/Lists.h"
#include "game/net/requests/MailRequests.h"
#include "game/ui/flyins/CounterMagnets.h"
#include "schema/wire/Mail.h"

#include <algorithm>

namespace {

using Ask = NetworkHelper::Context (*)();

// Plans the next request for this mailbox, in place of the one that was planned before. Its answer plans another.
template <class Box>
void AskLater(const std::shared_ptr<Box>& box, engine::DateTime time, Ask ask) {
  constexpr double kSecondsBetweenTries = 600;
  auto tryNow = [known = std::weak_ptr(box), ask] {
    auto box = known.lock();
    if (!box) return;
    // Plans another try, because there may be no answer, and because the box is locked while the player takes something
    // out.
    AskLater(box, ServerNow().AddSeconds(kSecondsBetweenTries), ask);
    if (box->TryLock()) ask()->Unlock(box)->NoAutoWarning();
  };
  box->NextRequest = TimerManager::Instance().LazyRunAt(time, tryNow).AsSubscription();
}

template <class Box, class Mail>
void Apply(const std::shared_ptr<Box>& box, const std::shared_ptr<Mail>& mail, Ask ask) {
  constexpr double kShortestWait = 10;
  if (!DataManager::Instance().IsInMyTown()) return;
  if (mail) box->Set(mail);
  engine::DateTime next = box->WillExpireAt.Value();
  // The time in an answer may be over already. Without this wait, each answer would bring the next request at once.
  if (mail) next = std::max(next, ServerNow().AddSeconds(kShortestWait));
  AskLater(box, next, ask);
  HudNews::NewIcon = true;
}

}  // namespace

engine::Routine Jobs::ApplyMail(std::shared_ptr<Kivra::AvatarMail> mail) {
  Apply(Me().MailBox, mail, NetworkHelper::SendMail);
  co_return;
}

engine::Routine Jobs::ApplySocialMail(std::shared_ptr<Kivra::AvatarSocialMail> mail) {
  Apply(Me().SocialMailBox, mail, NetworkHelper::SendSocialMail);
  co_return;
}

void Jobs::AcquireMail(engine::Vector2 position, const Changes<Kivra::MailChangeBase>& changes) {
  for (const auto& change : changes) {
    if (!change->MailChangeAdd() || !change->MailChangeAdd()->NewMail()) continue;
    auto* letter = FlyInEffect::Spawn<MagnetMailBox>("Magnet MailBox", {position.x, position.y, 0});
    if (letter) letter->startDelayInSec = 0;
  }
  ApplyMailChange(changes);
}

void Jobs::ApplyMailChange(const Changes<Kivra::MailChangeBase>& changes) {
  MailBoxData& box = *Me().MailBox;
  for (const auto& change : changes) {
    if (const auto& add = change->MailChangeAdd()) {
      if (add->NewMail()) box.Items.push_back(add->NewMail());
    } else if (const auto& remove = change->MailChangeRemove()) {
      for (auto mailNo : remove->RemovedMailNoList()) RemoveBy(box.Items, &Kivra::Mail::MailNo, mailNo);
    }
  }
  box.UpdatedAt.Touch();
  HudNews::NewIcon = true;
}

void Jobs::ApplySocialMailChange(const Changes<Kivra::SocialMailChangeBase>& changes) {
  SocialMailBoxData& box = *Me().SocialMailBox;
  for (const auto& change : changes) {
    const auto& remove = change->SocialMailChangeRemove();
    if (!remove) continue;
    for (auto mailNo : remove->RemovedSocialMailNoList()) RemoveBy(box.Items, &Kivra::SocialMail::SocialMailNo, mailNo);
  }
  box.UpdatedAt.Touch();
  HudNews::NewIcon = true;
}
