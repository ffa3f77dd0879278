/*
 * Supplies MaterialsWidget with what is particular to a facility: its materials, its lock and its
 * request. The base takes the lock on a click and then calls Send, whose answer frees it again.
 * Materials, lock and title all come from facilityData, which therefore has to be set before the
 * view is set up.
 */
#include "game/ui/screens/facility/FacilityWidget.h"

#include "engine/scene/Declare.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/production/FacilityData.h"
#include "game/net/requests/FacilityRequests.h"
#include "game/net/requests/Guard.h"
#include "game/ui/framework/views/TWidgetTitle.h"
#include "game/ui/screens/placing/PropTexts.h"
#include "game/ui/screens/shared/ChanceShopCounter.h"
#include "schema/design/Building.h"
#include "schema/design/ChanceShop.h"

static const engine::Declares<FacilityWidget, MaterialsWidget> declaredFacilityWidget("FacilityWidget");

FacilityWidget::FacilityWidget() : MaterialsWidget("Button", Kivra::Blueprint::ChanceShopAction::FacilityComplete) {}

MaterialList FacilityWidget::Materials() const { return MaterialList::Of(*facilityData->FacilityRef); }
std::shared_ptr<LockableBase> FacilityWidget::Lockable() const { return facilityData; }

void FacilityWidget::OnSetupView() {
  viewTransform->At<TWidgetTitle>("Title")->Text =
      PropTexts::Of(IdentifierType::Facility, facilityData->FacilityRef->ID()).Name;
  auto redraw = [this](const auto&) {
    UpdateAllItemCount();
    UpdateAvailability();
  };
  // A change of stock can alter both the counts and the choice of button, while a change of the
  // lock affects just the buttons.
  Me().Stuff->FxChangedAt.Subscribe(redraw).EndWith(this);
  facilityData->Lock.Subscribe([this](bool) { UpdateAvailability(); }).EndWith(this);
}

void FacilityWidget::Send() {
  // The state changes at once, without waiting for the answer.
  facilityData->BuildState = FacilityBuildState::COMPLETECLICKED;
  // The callback carries the guard with it, so the lock that the base has taken is released when
  // the answer arrives.
  auto onAnswer = [guard = NetworkHelper::Guard(Lockable())] {
    guard.Release();
    ChanceShopCounter::Reset(Kivra::Blueprint::ChanceShopAction::FacilityComplete);
  };
  NetworkHelper::SendFacilityComplete(facilityData->FacilityID, facilityData->FacilityRef->ID(), onAnswer);
}
