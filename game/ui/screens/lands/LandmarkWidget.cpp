/*
 * Shows what it takes to build a landmark on the town's ruin and sends the request to build it.
 * OnSetupView finds the ruin and the design that replaces it, then fills in the texts and the list
 * of materials. Changes in the player's stuff redraw the counts and the buttons, and changes of
 * the ruin's lock redraw the buttons. If the player has all the materials, OnClickExpand builds
 * directly; otherwise OnClickCrystal buys the rest first and then goes the same way.
 */
#include "game/ui/screens/lands/LandmarkWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/buildings/LandmarkData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/HouseRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/views/TWidgetTitle.h"
#include "game/ui/framework/views/items/TItem.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/buildings/LandmarkController.h"
#include "schema/design/Building.h"
#include "schema/text/World.h"
#include "schema/wire/Common.h"

static const engine::Declares<LandmarkWidget, PopupBaseType1> declaredLandmarkWidget("LandmarkWidget", [](auto& type) {
  type.Operation("OnClickExpand", &LandmarkWidget::OnClickExpand);
  type.Operation("OnClickCrystal", &LandmarkWidget::OnClickCrystal);
  type.Operation("OnPressSlot", &LandmarkWidget::OnPressSlot);
  type.Operation("OnDragOutSlot", &LandmarkWidget::OnDragOutSlot);
  type.Operation("OnNavigateBack", &LandmarkWidget::OnNavigateBack);
});

static std::shared_ptr<Kivra::Blueprint::Landmark> LandmarkInPlaceOf(const LandmarkData& ruin) {
  for (const auto& [id, design] : Designs().Landmark->Records()) {
    // Takes the first design for the ruin's town that is not a dummy. A ruin without a LandmarkRef
    // matches nothing, so the result is nullptr.
    if (ruin.LandmarkRef && design->TownID() == ruin.LandmarkRef->TownID() && !design->Dummy()) return design;
  }
  return nullptr;
}

void LandmarkWidget::Start() { SetupViewTransform(object->At("DRT")); }

void LandmarkWidget::OnSetupView() {
  auto ruin = BuildingManager::Instance().FindLandmark();
  auto landmarkRef = ruin ? LandmarkInPlaceOf(*ruin->Data) : nullptr;
  // Leaves the popup if there is no ruin or no design for it. The subscriptions below are then not
  // made, so their handlers do not run without `data`.
  if (!landmarkRef) return OnNavigateBack();
  // `data` and `materials` must be set before the subscriptions, because the handlers read both.
  data = ruin->Data;
  materials = MaterialList::Of(*landmarkRef);

  auto texts = BlueprintExtensions::L10N(landmarkRef);
  viewTransform->At<TWidgetTitle>("title")->Text = texts->ExtName();
  viewTransform->At<engine::Label>("desc")->text = texts->Desc();
  viewTransform->At<engine::TextureWidget>("preview")->texture =
      ResourceHelper::GetBuildingExteriorIconTextureByName(landmarkRef->BundleNumber(), landmarkRef->Exterior());
  Me().Stuff->FxChangedAt
      .Subscribe([this](auto) {
        UpdateAllItemCount();
        UpdateAvailability();
      })
      .EndWith(this);
  data->Lock.Subscribe([this](bool) { UpdateAvailability(); }).EndWith(this);
}

std::int32_t LandmarkWidget::GetMaterialCount(const MaterialList::Material& material) {
  // A list of just this material lets Price() work out the cost by the same rule as for a whole
  // list.
  return MaterialList({material}).Price();
}

void LandmarkWidget::UpdateItemCount(int place, const MaterialList::Material& material) {
  // The slots under "needs" are named by their position, counted from 0.
  engine::SceneObject* slot = viewTransform->At("needs")->At(std::to_string(place));
  slot->SetActive(material && material->ItemRef() != 0);
  // Reads back the state set just above, so a null material or one with ItemRef 0 ends here,
  // before it is used.
  if (!slot->IsActiveSelf()) return;
  slot->At<engine::TextureWidget>("icon")->texture = ResourceHelper::GetStuffIconTextureById(material->ItemRef());
  // A needed count of 0 shows "free" in place of the quantity.
  slot->At("free")->SetActive(material->Count() == 0);
  slot->At("qty")->SetActive(material->Count() > 0);
  const StorageStuffData& store = *Me().Stuff;
  auto* qty = slot->At<engine::Label>("qty");
  qty->text = MaterialList::HeldOfNeeded(store.FindItemByRefID(material->ItemRef()), material->Count());
  qty->effectColor = MaterialList::kDarkRedOutline;
}

void LandmarkWidget::UpdateAllItemCount() {
  std::int32_t crystals = 0;
  for (int place = 0; const auto& material : materials.Materials()) {
    UpdateItemCount(place++, material);
    // Adds up what the missing amounts cost: shortfalls priced at 30, 0 and 12 crystals show 42 on
    // the button.
    crystals += GetMaterialCount(material);
  }
  viewTransform->At<engine::Label>("crystal_btn/qty")->text = ToNumberString(crystals);
}

void LandmarkWidget::UpdateAvailability() {
  bool isEnough = materials.IsHeld();
  // Exactly one of the two buttons is shown, depending on whether all materials are held. While
  // the ruin is locked, the shown one is disabled too.
  for (auto [name, isShown] : {std::pair("button", isEnough), std::pair("crystal_btn", !isEnough)}) {
    viewTransform->At(name)->SetActive(isShown);
    viewTransform->At<TButtonEnabler>(name)->enableButton = isShown && !data->IsLocked();
  }
}

void LandmarkWidget::OnClickCrystal() {
  // Building starts only after the purchase succeeds. OnClickExpand then makes its own checks
  // again, because the popup may have closed in the meantime.
  if (IsExpanded() && data) materials.BuyShortfall(data)->OnSuccess(object, [this] { OnClickExpand(); });
}

void LandmarkWidget::OnClickExpand() {
  // TryLock comes last, so the lock is taken only when the request will really be sent.
  if (!IsExpanded() || !data || !data->TryLock()) return;
  NetworkHelper::SendLandmarkUpgrade(static_cast<std::int32_t>(data->BuildingId.No()))->Unlock(data);
  // Closes at once, without waiting for the server's answer.
  UIManager::Instance().ChangeToBasicState();
}

void LandmarkWidget::OnPressSlot(engine::SceneObject* slot) {
  if (IsExpanded()) materials.ShowTooltip(slot);
}

void LandmarkWidget::OnDragOutSlot() { TItem::HideTooltip(); }
void LandmarkWidget::OnNavigateBack() { UIManager::Instance().ChangeToBasicState(); }
