#include "game/jobs/MailJobs.h"

#include "engine/platform/Log.h"
#include "game/core/timers/TimerManager.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/social/MailBoxData.h"
#include "game/data/social/SocialMailBoxData.h"
#include "game/net/NetworkManager.h"
#include "game/net/requests/MailRequests.h"
#include "game/ui/screens/hud/MainHUDWidget.h"

template <class Box, class Mail>
static void Apply(const std::shared_ptr<Box>& box, const std::shared_ptr<Mail>& mail,
                  NetworkHelper::Context (*askAgain)()) {
  if (!DataManager::Instance().IsInMyTown()) return;
  if (mail) box->Set(mail);
  TimerManager::Instance().LazyRunAt(box->WillExpireAt.Value(), [box, askAgain] {
    bool isExpired = box->WillExpireAt.Value() < NetworkManager::Instance().Now();
    if (isExpired && box->TryLock()) askAgain()->Unlock(box);
  });
  MainHUDWidget::SetDirtyNewIcon();
}

engine::Routine Jobs::ApplyMail(std::shared_ptr<Kivra::AvatarMail> mail) {
  Apply(DataManager::Instance().MyAvatar->MailBox, mail, NetworkHelper::SendMail);
  co_return;
}

engine::Routine Jobs::ApplySocialMail(std::shared_ptr<Kivra::AvatarSocialMail> mail) {
  Apply(DataManager::Instance().MyAvatar->SocialMailBox, mail, NetworkHelper::SendSocialMail);
  co_return;
}

void Jobs::AcquireMail(engine::Vector2, const Changes<Kivra::MailChangeBase>&) { engine::Pending("Jobs.AcquireMail"); }

void Jobs::ApplyMailChange(const Changes<Kivra::MailChangeBase>&) { engine::Pending("Jobs.ApplyMailChange"); }

void Jobs::ApplySocialMailChange(const Changes<Kivra::SocialMailChangeBase>&) {
  engine::Pending("Jobs.ApplySocialMailChange");
}
