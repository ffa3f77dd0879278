/*
 * Sends the requests about missions and applies their answers. Each handler gathers the changes
 * that are not goods, and applies them only if there are some. The two requests that collect
 * rewards acquire the goods before that. Collecting a line's reward can also open a tip, in a job
 * that is queued after the changes.
 */
#include "game/net/requests/MissionRequests.h"

#include "game/data/DataManager.h"
#include "game/data/NonAssetArgs.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/quests/MissionCenterData.h"
#include "game/net/requests/RequestFrame.h"
#include "game/ui/framework/UIManager.h"
#include "schema/wire/DailyMission.h"

NetworkHelper::Context NetworkHelper::SendDailyMissionAdd() {
  return Ask<Kivra::DailyMissionAddAck>(New<Kivra::DailyMissionAddReq>(), [](auto& ack) {
    if (auto changes = NonAssetsOf(ack); !changes.IsEmpty()) ApplyNonAssets(changes);
    // Touched also when the answer has no changes, so that a screen waiting for new missions looks
    // again. As a job, it comes after changes that are already queued.
    JobHelper::Push([] { Me().MissionData->ChangedAt.Touch(); });
  });
}

NetworkHelper::Context NetworkHelper::SendDailyMissionAction(Kivra::Blueprint::DailyMissionAction dailyMissionAction) {
  auto request = New<Kivra::DailyMissionActionReq>();
  request->SetDailyMissionAction(dailyMissionAction);
  return Ask<Kivra::DailyMissionActionAck>(request, [=](auto& ack) {
    auto changes = NonAssetsOf(ack);
    if (!changes.IsEmpty()) ApplyNonAssets(changes);
    // Logged even if the action has changed nothing; `changes` is then empty.
    Log(&EventLogManager::OnDailyMissionAction, static_cast<std::int32_t>(dailyMissionAction), changes);
  });
}

// Called after the player has collected the reward of a mission. If it was a star mission, opens the screen that tells
// what stars are good for.
static void ShowStarMissionTip(const Jobs::Changes<Kivra::DailyMissionChangeBase>& changes) {
  constexpr std::string_view kTip = "StarMissionTipWidget";
  bool hasStar = false;
  for (const auto& change : changes) {
    // A change need not concern mission lines, and then it has no line state to look through.
    if (!change->DailyMissionChangeLineState()) continue;
    for (const auto& line : change->DailyMissionChangeLineState()->DailyMissionLineList()) {
      hasStar |= MissionCenterData::IsStarMission(line->DailyMissionLineRef());
    }
  }
  // One star mission among all the lines is enough, and the tip opens once, however many there
  // are.
  if (!hasStar) return;
  UIManager::Instance().ChangeToBasicState();
  UIManager::Instance().ChangeToGUIView(kTip, GUIViewOption::Default);
}

NetworkHelper::Context NetworkHelper::SendDailyMissionLineRewardCollect(std::int32_t dailyMissionLineRef,
                                                                        engine::Vector2 pos, std::string MissionType) {
  auto request = New<Kivra::DailyMissionLineRewardCollectReq>();
  request->SetDailyMissionLineRef(dailyMissionLineRef);
  request->SetType(MissionType);
  // Taken before the request is sent and asked after the answer. If it were taken in the handler,
  // it could not tell that the player has gone elsewhere in the meantime.
  auto isStillHere = UIManager::Instance().StillHere();
  return Ask<Kivra::DailyMissionLineRewardCollectAck>(request, [=](auto& ack) {
    auto assets = Acquire(AssetsOf(ack), pos);
    if (auto changes = NonAssetsOf(ack); !changes.IsEmpty()) ApplyNonAssets(changes);
    Log(&EventLogManager::OnDailyMissionLineRewardCollect, dailyMissionLineRef, assets, MissionType);
    // The job gets its own copy of the list, because it runs after the handler has returned.
    JobHelper::Push([=, changes = ack.DailyMissionChangeList()] {
      if (isStillHere()) ShowStarMissionTip(changes);
    });
  });
}

// Works like the collection for a line, but opens no tip, and `MissionType` goes to the server and
// not into the log.
NetworkHelper::Context NetworkHelper::SendDailyMissionStepRewardCollect(std::int32_t dailyMissionStepRef,
                                                                        engine::Vector2 pos, std::string MissionType) {
  auto request = New<Kivra::DailyMissionStepRewardCollectReq>();
  request->SetDailyMissionStepRef(dailyMissionStepRef);
  request->SetType(MissionType);
  return Ask<Kivra::DailyMissionStepCollectAck>(request, [=](auto& ack) {
    auto assets = Acquire(AssetsOf(ack), pos);
    if (auto changes = NonAssetsOf(ack); !changes.IsEmpty()) ApplyNonAssets(changes);
    Log(&EventLogManager::OnDailyMissionStepRewardCollect, dailyMissionStepRef, assets);
  });
}
