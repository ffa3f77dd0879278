/*
 * Drives a treasure box through three requests: asking for the next box, opening its lid and
 * collecting what is in it. The answers update the player's data through Apply() or a job, and
 * opening and collecting are also written to the event log. The box's reference number ties
 * opening and collecting together. Collecting also clears the box's tip icon and effect before the
 * rewards are handed out.
 */
#include "game/net/requests/TreasureBoxRequests.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TreasureBoxData.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/foundation/containers/KVList.h"
#include "game/interaction/states/UIStateTreasureBox.h"
#include "game/jobs/field/TreasureBoxJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "game/services/TipIconManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/finds/TreasureBoxController.h"
#include "game/world/finds/TreasureBoxManager.h"
#include "schema/wire/TreasureBox.h"

NetworkHelper::Context NetworkHelper::SendTreasureBoxInfoReq(engine::DateTime now) {
  auto request = New<Kivra::TreasureBoxNewReq>();
  request->SetNextAt(now);
  auto onSuccess = [](auto& ack) {
    DataManager& data = DataManager::Instance();
    // The player may have left their own town while the request was under way. The answer is then
    // dropped, and the stored box stays as it was.
    if (!data.IsInMyTown()) return;
    Me().TreasureBox = ack.TreasureBoxNew();
    Jobs::ApplyTreasureBox();
  };
  return Ask<Kivra::TreasureBoxNewAck>(request, onSuccess)->NoAutoWarning();
}

NetworkHelper::Context NetworkHelper::SendTreasureBoxOpen(std::int32_t treasureBoxRefID) {
  auto request = New<Kivra::TreasureBoxNewOpenReq>();
  request->SetTreasureBoxRef(treasureBoxRefID);
  return Ask<Kivra::TreasureBoxNewOpenAck>(request, [=](auto& ack) {
    Apply(ack.TreasureBoxNewChangeList());
    Log(&EventLogManager::OnTresureBoxOpen, treasureBoxRefID);
  });
}

NetworkHelper::Context NetworkHelper::SendTreasureBoxCollect(std::int32_t treasureBoxRefID,
                                                             GOAction<>::Pointer successFun) {
  auto request = New<Kivra::TreasureBoxNewCollectReq>();
  request->SetTreasureBoxRef(treasureBoxRefID);
  // `ack` serves the work done right here. `kept` is the shared answer, which the job queued below
  // copies so that the rewards are still there when it runs.
  return Ask<Kivra::TreasureBoxNewCollectAck>(request, [=](auto& ack, auto kept) {
    TipIconManager::Instance().Hide(TipIconType::TreasureBox);
    auto box = GetOrNull(DataManager::Instance().TreasureBoxes, treasureBoxRefID);
    // Both lookups can come back empty, for the box's data or for its controller in the scene.
    // There is then no effect to hide, and the rest goes on as usual.
    auto controller = box ? GetOrNull(TreasureBoxManager::Instance().Ctrls, box->InstanceID) : nullptr;
    if (controller) controller->HidEffect();
    Apply(ack.MoneyAchieveEventChangeList(), ack.TreasureBoxNewChangeList());
    Follow(successFun);
    JobHelper::Push([=] {
      // The state that shows the opening also gives the rewards. If the player is doing something else by now, they get
      // the rewards without it.
      UIManager& ui = UIManager::Instance();
      // Only one branch may hand out the rewards, or the player would get them twice. The cast
      // drops the result of Acquire(), since both branches must have the same type.
      ui.HudCanOpenUIWithTutotial() ? ui.ChangeState(std::make_shared<UIStateTreasureBox>(kept))
                                    : static_cast<void>(Acquire(AssetsOf(*kept)));
    });
    Log(&EventLogManager::OnTresureBoxCollect, treasureBoxRefID, AssetsOf(ack));
  });
}
