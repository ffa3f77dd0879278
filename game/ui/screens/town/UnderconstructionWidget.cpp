/*
 * Counts down a building's construction and lets the player pay crystals to end it at once.
 * SetBuildTimeData has to come first, because the view, the price and the request all use the ID
 * and end time it stores. OnUpdateView ties the button to the building's lock and starts the
 * countdown. OnClickFinishNow takes that lock and passes the data to SendFinishNow, which marks
 * the building and sends the request for its type. When the time runs out or the player finishes
 * the building, the object is deselected.
 */
#include "game/ui/screens/town/UnderconstructionWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/data/DataManager.h"
#include "game/data/player/Prices.h"
#include "game/data/town/buildings/BuildingData.h"
#include "game/data/town/production/FacilityData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/data/town/production/RanchData.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/net/requests/AquariumRequests.h"
#include "game/net/requests/FacilityRequests.h"
#include "game/net/requests/FactoryRequests.h"
#include "game/net/requests/Guard.h"
#include "game/net/requests/RanchRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/OfferCrystals.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/screens/placing/PropTexts.h"
#include "game/ui/screens/shared/Countdown.h"
#include "game/world/helpers/Identity.h"

static const engine::Declares<UnderconstructionWidget, PopupBaseType0> declaredUnderconstructionWidget(
    "UnderconstructionWidget", [](auto& type) {
      type.Field("timeView", &UnderconstructionWidget::timeView);
      type.Field("crystalCount", &UnderconstructionWidget::crystalCount);
      type.Field("tButtonEnabler", &UnderconstructionWidget::tButtonEnabler);
      type.Operation("OnClickFinishNow", &UnderconstructionWidget::OnClickFinishNow);
      type.Operation("OnNavigateBack", &UnderconstructionWidget::OnNavigateBack);
    });

void UnderconstructionWidget::Start() { SetupViewTransform(object->At("Child")); }
void UnderconstructionWidget::OnNavigateBack() { UIManager::Instance().DeselectObject(); }

void UnderconstructionWidget::SetBuildTimeData(Identity* building, engine::DateTime endAt) {
  id_ = building ? building->ID() : InstanceID();
  refID_ = building ? building->refID : 0;
  buildAt = endAt;
}

// Buildings are found by their whole InstanceID, but ranches, factories and facilities by their
// number alone, since each has its own table. The result can also be null for a known type if the
// table has no such entry, so the callers check it.
std::shared_ptr<LockableBase> UnderconstructionWidget::GetLockable(const InstanceID& id) {
  DataManager& data = DataManager::Instance();
  switch (id.Type()) {
    case IdentifierType::House:
    case IdentifierType::Shop:
    case IdentifierType::Aquarium:
    case IdentifierType::CraftShop:
      return GetOrNull(data.Buildings, id);
    case IdentifierType::Ranch:
      return GetOrNull(data.Ranches, id.No());
    case IdentifierType::Factory:
      return GetOrNull(data.Factories, id.No());
    case IdentifierType::Facility:
      return GetOrNull(data.Facilities, id.No());
    default:
      return nullptr;
  }
}

void UnderconstructionWidget::OnUpdateView() {
  // Ends the subscription and countdown of the last showing. Otherwise they would go on writing to
  // the same button and labels, perhaps for another building.
  whileShown.Clear();
  if (id_ == InstanceID::InvalidID) return Hide();
  viewTransform->At<engine::Label>("Name")->text = PropTexts::Of(id_.Type(), refID_).Name;
  if (auto data = GetLockable(id_)) {
    // Keeps the button off while a request holds the lock, and turns it on again when the lock is
    // released.
    data->Lock.Subscribe([this](bool isLocked) { tButtonEnabler->enableButton = !isLocked; }).EndWith(whileShown);
  }

  // A construction that is already over needs no countdown, so the object is deselected at once.
  if (buildAt < ServerNow()) return UIManager::Instance().DeselectObject();
  auto show = [this](engine::TimeSpan left) {
    // Checked each time, because the player may meanwhile reach a level at which it is no longer free.
    bool isFree = DataHelper::IsBuildTimeSkippedFree(id_.Type());
    crystalCount->object->SetActive(!isFree);
    crystalCount->object->Parent()->At("Free")->SetActive(isFree);
    // Worked out anew at each step of the countdown, because the price depends on the end time.
    std::int32_t price = DataHelper::CalcCrystalOnSkipBuildTime(buildAt);
    // When skipping is free, the button gets a price of 0. The label still receives the computed
    // number but is hidden above.
    TDoubleClickButton::SetPrice(crystalCount->object->Parent(), isFree ? 0 : price);
    crystalCount->text = ToNumberString(price);
    timeView->text = StringUtil::GetFullTimeSpanString(left);
  };
  // Updates the view every 0.5 seconds and deselects the object at the end. Tied to whileShown, so
  // the next OnUpdateView can stop it.
  Countdown(buildAt, 0.5, show, [] { UIManager::Instance().DeselectObject(); }).EndWith(whileShown);
}

void UnderconstructionWidget::OnClickFinishNow() {
  if (!IsExpanded()) return;
  // TryLock fails while an earlier request still holds the lock, so a second touch does not send
  // another one. The object is deselected in either case.
  if (auto data = GetLockable(id_); data && data->TryLock()) SendFinishNow(data);
  UIManager::Instance().DeselectObject();
}

void UnderconstructionWidget::SendFinishNow(const std::shared_ptr<LockableBase>& data) const {
  // Computed at the moment of the touch, so it can differ from the price last drawn, which may be
  // up to half a second old.
  std::int32_t cost = DataHelper::CalcCrystalOnSkipBuildTime(buildAt);
  auto number = static_cast<std::int32_t>(id_.No());
  // If no request is sent for this kind of building, the lock is released when this function returns.
  auto unlock = [guard = NetworkHelper::Guard(data)] { guard.Release(); };
  // Handed to each request below for the case that the player has too few crystals.
  auto showDiamondShop = OfferCrystals();

  // The casts rely on GetLockable having chosen the table by the same type. The state is changed
  // before the request goes out, so the building already counts as being completed while the
  // answer is awaited.
  if (id_.Type() == IdentifierType::Ranch) {
    static_cast<RanchData&>(*data).BuildState = RanchBuildState::COMPLETENOW;
    NetworkHelper::SendRanchCompleteNow(number, refID_, cost, unlock, showDiamondShop);
  } else if (id_.Type() == IdentifierType::Factory) {
    static_cast<FactoryData&>(*data).BuildState = FactoryBuildState::COMPLETENOW;
    // This request takes its callbacks by chaining, while the other three take them as arguments.
    NetworkHelper::SendFactoryCompleteNow(number, refID_, cost)->OnUnderflowCrystal(showDiamondShop)->Then(unlock);
  } else if (id_.Type() == IdentifierType::Facility) {
    static_cast<FacilityData&>(*data).BuildState = FacilityBuildState::COMPLETEAUTO;
    NetworkHelper::SendFacilityTimeSkip(number, refID_, cost, unlock, showDiamondShop);
  } else if (id_.Type() == IdentifierType::Aquarium) {
    // An aquarium is kept among the buildings, hence BuildingData. Its request carries refID_ but
    // not the number.
    static_cast<BuildingData&>(*data).BuildState = BuildingBuildState::COMPLETENOW;
    NetworkHelper::SendAquariumCompleteNow(refID_, cost, unlock, showDiamondShop);
  }
}
