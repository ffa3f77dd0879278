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

template <class Box, class Mail>
static void Apply(const std::shared_ptr<Box>& box, const std::shared_ptr<Mail>& mail,
                  NetworkHelper::Context (*askAgain)()) {
  if (!DataManager::Instance().IsInMyTown()) return;
  if (mail) box->Set(mail);
  TimerManager::Instance().LazyRunAt(box->WillExpireAt.Value(), [box, askAgain] {
    bool isExpired = box->WillExpireAt.Value() < ServerNow();
    if (isExpired && box->TryLock()) askAgain()->Unlock(box);
  });
  HudNews::NewIcon = true;
}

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
