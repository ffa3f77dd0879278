/*
 * Counts down until the stall may advertise again, and offers an earlier end of the wait for
 * crystals. The routine that Begin() starts reads the time left afresh on each pass instead of
 * subtracting what it slept, so it follows changes in the stall's data. When nothing is left, it
 * hides the object and reports through the stored callback.
 */
#include "game/ui/screens/roadshop/RoadShopAdvertWait.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/data/DataManager.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/LockStorage.h"
#include "game/foundation/LockableBase.h"
#include "game/foundation/ServerTime.h"
#include "game/net/requests/RoadShopRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "schema/design/Constant.h"
#include "schema/wire/RoadShop.h"

#include <utility>

static const engine::Declares<RoadShopAdvertWait> declaredRoadShopAdvertWait("RoadShopAdvertWait");

static engine::TimeSpan TimeLeft() {
  const auto& shop = DataManager::Instance().Town->RoadShop;
  // Without stall data the result is zero, so IsOver() says yes and a countdown ends at its first
  // check.
  return shop ? shop->CanAdvertAt() - ServerNow() : engine::TimeSpan();
}

bool RoadShopAdvertWait::IsOver() { return TimeLeft() <= engine::TimeSpan(); }

void RoadShopAdvertWait::Awake() {
  auto* button = object->At<TButtonEnabler>("Crystal");
  LockStorage::Roadshop->Lock.Subscribe([button](bool isBusy) { button->enableButton = !isBusy; }).EndWith(this);
}

void RoadShopAdvertWait::Begin(Core::Action<> whenOver) {
  onOver_ = std::move(whenOver);
  object->SetActive(true);
  StopRoutine(counting);
  counting = StartRoutine(CalcTimeCrystal());
}

void RoadShopAdvertWait::Hide() { object->SetActive(false); }

engine::Routine RoadShopAdvertWait::CalcTimeCrystal() {
  int price = ConstantOf(Kivra::Blueprint::ConstantType::RoadShopAdvertCoolTimeSkipCostCrystal);
  object->At<engine::Label>("Crystal/Label")->text = ToNumberString(price);
  TDoubleClickButton::SetPrice(object->At("Crystal"), price);
  auto* time = object->At<engine::Label>("Time");
  for (engine::TimeSpan left = TimeLeft(); left > engine::TimeSpan(); left = TimeLeft()) {
    double seconds = left.TotalSeconds();
    if (seconds >= 1) time->text = StringUtil::GetFullTimeSpanString(left);
    // With 2.4 seconds left this sleeps 1, 1 and then about 0.4 seconds, so the last sleep does
    // not run past the end.
    co_yield engine::WaitForRealSeconds(std::min(seconds, 1.0));
  }
  // Copies the callback first, because hiding the object ends this routine.
  Core::Action<> tell = onOver_;
  Hide();
  // Comes after Hide(), because the callback may call Begin() again, and hiding later would end
  // that new countdown.
  if (tell) tell();
}

void RoadShopAdvertWait::Skip(Core::Action<> onSkipped) {
  auto lock = LockStorage::Roadshop;
  // Tries the lock last, so that no early return leaves it held.
  if (IsOver() || !lock->TryLock()) return;
  NetworkHelper::SendRoadShopAdvertCoolTimeSkip()->Unlock(lock)->OnUnderflowCrystal([] {})->OnSuccess(
      object, std::move(onSkipped));
}
