#include "sandbox/Caller.h"
#include "sandbox/World.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/Barn.h"
#include "schema/wire/DailyMission.h"
#include "schema/wire/Friend.h"
#include "schema/wire/Mail.h"
#include "schema/wire/TreasureBox.h"

namespace sandbox {
namespace {

constexpr int kMinutesBetweenMails = 10;
constexpr int kMinutesBetweenPages = 10;
constexpr int kTreasureBoxMinutes = 60;

std::shared_ptr<Kivra::FriendPaper> EmptyPage(std::int16_t pageNo) {
  auto page = std::make_shared<Kivra::FriendPaper>();
  page->SetPageNo(pageNo);
  page->SetExpireAt(World::Now().AddMinutes(kMinutesBetweenPages));
  return page;
}

}  // namespace

// What a client asks for again on its own, when the time has come.
void AddRefreshAnswers(Answers& answers) {
  answers.Add<Kivra::MailReq>([](auto&, Caller& caller) {
    auto mail = caller.World.Player->AvatarMail();
    mail->SetWillUpdateAt(World::Now().AddMinutes(kMinutesBetweenMails));
    Kivra::MailAck ack;
    ack.SetResult(Kivra::MailResult::Success);
    ack.SetMail(mail);
    return ack;
  });

  answers.Add<Kivra::SocialMailReq>([](auto&, Caller& caller) {
    auto mail = caller.World.Player->AvatarSocialMail();
    mail->SetWillUpdateAt(World::Now().AddMinutes(kMinutesBetweenMails));
    Kivra::SocialMailAck ack;
    ack.SetResult(Kivra::SocialMailResult::Success);
    ack.SetSocialMail(mail);
    return ack;
  });

  answers.Add<Kivra::BarnItemGetReq>([](auto&, Caller& caller) {
    Kivra::BarnItemGetAck ack;
    ack.SetResult(Kivra::BarnResult::Success);
    ack.SetBarn(caller.World.Player->Barn());
    return ack;
  });

  // The player has the world to themselves.
  answers.Add<Kivra::FriendPaperReq>([](auto& request, Caller&) {
    Kivra::FriendPaperAck ack;
    ack.SetResult(Kivra::FriendResult::Success);
    ack.SetFriendPaper(EmptyPage(request.PageNo()));
    return ack;
  });
  answers.Add<Kivra::FriendFollowerPaperReq>([](auto& request, Caller&) {
    Kivra::FriendFollowerPaperAck ack;
    ack.SetResult(Kivra::FriendResult::Success);
    ack.SetFollowerPaper(EmptyPage(request.PageNo()));
    ack.SetFollowerLastPageNo(1);
    return ack;
  });

  answers.Add<Kivra::DailyMissionAddReq>([](auto&, Caller& caller) {
    std::vector<std::shared_ptr<Kivra::DailyMissionChangeBase>> changes;
    for (auto& [kind, mission] : caller.World.Player->DailyMission()) {
      if (mission->ExpireAt() > World::Now()) continue;
      bool isDaily = kind == "DailyMission";
      mission->SetExpireAt(World::Now().Date().AddDays(isDaily ? 1 : 7));
      mission->SetMissionPoint(0);
      // The steps of the week follow the five of the day.
      mission->SetRewardedStepRef(isDaily ? 0 : 5);
      for (auto& line : mission->LineList()) {
        line->SetLineState(Kivra::DailyMissionLineState::Opened);
        line->SetLineValue(0);
      }
      auto add = std::make_shared<Kivra::DailyMissionChangeAdd>();
      add->SetNewDailyMission(mission);
      changes.push_back(std::make_shared<Kivra::DailyMissionChangeBase>());
      changes.back()->SetDailyMissionChangeAdd(add);
    }
    Kivra::DailyMissionAddAck ack;
    ack.SetResult(Kivra::DailyMissionResult::Success);
    ack.SetDailyMissionChangeList(changes);
    return ack;
  });

  answers.Add<Kivra::TreasureBoxNewReq>([](auto&, Caller& caller) {
    auto box = caller.World.Player->TreasureBoxNew();
    engine::DateTime now = World::Now();
    if (box->NextAt() <= now) {
      box->SetState(Kivra::TreasureBoxNewState::Closed);
      box->SetClaimedState(Kivra::TreasureBoxNewClaimedState::Unclaimed);
      box->SetOpenNumber(0);
      box->SetCreateAt(now);
      box->SetExpirationAt(now.AddMinutes(kTreasureBoxMinutes));
      box->SetNextAt(now.AddMinutes(kTreasureBoxMinutes));
    }
    Kivra::TreasureBoxNewAck ack;
    ack.SetResult(Kivra::TreasureBoxNewResult::Success);
    ack.SetTreasureBoxNew(box);
    return ack;
  });
}

}  // namespace sandbox
