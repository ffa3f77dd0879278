/*
 * Fills one reusable catalogue cell and turns a touch on it into a tooltip or a drag into the
 * room. UpdateData sets itemData, on which the other methods depend. OnPressSlot notes where the
 * touch began and saves the scroll position; Update then measures the way and the time in every
 * frame. A pull far enough upwards ends in TakeAlong, which restores the scroll position and
 * changes the UI state; a release before that ends in LetGo.
 */
#include "game/ui/screens/rooms/PlaceIndoorSlot.h"

#include "engine/platform/device/Input.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Camera.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/touch/InterfaceInput.h"
#include "game/characters/input/InputManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/player/StorageFurnitureData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/interaction/placement/indoor/UIStatePlaceIndoor.h"
#include "game/interaction/placement/indoor/UIStatePlaceIndoorEtc.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/views/items/TItem.h"
#include "game/ui/screens/placing/CatalogueScroll.h"
#include "game/ui/screens/placing/TooltipPointLack.h"
#include "schema/design/Furniture.h"
#include "schema/text/Item.h"

#include <cmath>

static const engine::Declares<PlaceIndoorSlot, UIReuseScrollViewCell> declaredPlaceIndoorSlot(
    "PlaceIndoorSlot", [](auto& type) {
      type.Field("iconTexture", &PlaceIndoorSlot::iconTexture);
      type.Field("itemNameLabel", &PlaceIndoorSlot::itemNameLabel);
      type.Field("itemCount", &PlaceIndoorSlot::itemCount);
      type.Operation("OnPressSlot", &PlaceIndoorSlot::OnPressSlot);
      type.Operation("OnReleaseSlot", &PlaceIndoorSlot::OnReleaseSlot);
      type.Operation("OnClickSlot", &PlaceIndoorSlot::OnClickSlot);
    });

void PlaceIndoorSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  auto* cell = dynamic_cast<FurnitureCellData*>(cellData.get());
  // A cell of another type or a null cell leaves itemData null, which GetRefId, IsPulledOut and
  // Update each check for.
  itemData = cell ? cell->Data : nullptr;
  if (!itemData) return;
  const auto& design = itemData->FurnitureRef;
  auto texts = BlueprintExtensions::L10N(design);
  iconTexture->texture = ResourceHelper::GetFurnitureIconTextureByName(design->BundleNumber(), design->Name());
  itemNameLabel->text = texts ? texts->ExtName() : "";
  // A single piece has no number: the label is hidden at a count of 1 or 0 and appears from 2
  // upwards.
  itemCount->object->SetActive(itemData->Count > 1);
  itemCount->text = NumberExtensions::ToNumberString(itemData->Count);
}

std::int32_t PlaceIndoorSlot::GetRefId() const { return itemData ? itemData->RefID : -1; }

void PlaceIndoorSlot::OnPressSlot() {
  isPressed = true;
  timeDelta = 0;
  screenPos = engine::Input::TouchPosition();
  // TakeAlong goes back to this position, so it has to be saved before the drag can move the list.
  CatalogueScroll::Save(*GetComponentInParent<UIReuseGrid>());
}

void PlaceIndoorSlot::OnReleaseSlot() {
  // During a slow frame the finger may have left the catalogue and lifted before Update() could notice it.
  const engine::InterfaceTouch* touch = engine::InterfaceInput::Current();
  // TakeAlong clears isPressed through LetGo, so the release that follows a pull already noticed
  // by Update does not change the state a second time.
  if (isPressed && touch && IsPulledOut(touch->total)) return TakeAlong();
  LetGo();
}

void PlaceIndoorSlot::LetGo() {
  isPressed = isShowTooltip = false;
  TItem::HideTooltip();
}

bool PlaceIndoorSlot::IsPulledOut(engine::Vector2 way) const {
  constexpr float kLift = 80;
  // A tenth of the sideways way is subtracted, so a slanted pull has to go a little higher. With 2
  // pixels per point the limit is 160: a way of (100, 175) gives 165 and counts, while (200, 175)
  // gives 155 and does not.
  return itemData && way.y - std::abs(way.x / 10) > kLift * engine::InterfaceRoot::PixelsPerPoint(*object);
}

void PlaceIndoorSlot::OnClickSlot() { WidgetManager::Instance().Hide(TooltipFieldPointLack::kID); }

void PlaceIndoorSlot::Update() {
  constexpr float kTooltipDelay = 0.3f;
  if (!isPressed || !itemData) return;
  // The pull is tested before the tooltip delay, so a quick drag need not wait for it.
  if (IsPulledOut(engine::Input::TouchPosition() - screenPos)) return TakeAlong();
  timeDelta += engine::Clock::DeltaTime();
  // The exchange returns the old flag while setting it, so the tooltip is requested in the first
  // frame after 0.3 seconds and not again until LetGo clears the flag.
  if (timeDelta <= kTooltipDelay || std::exchange(isShowTooltip, true)) return;
  TItem{TItemType::Furniture, itemData->RefID}.ShowTooltip(object, {.offersShortCut = true, .tellsStock = true});
}

void PlaceIndoorSlot::TakeAlong() {
  using enum Kivra::Blueprint::FurnitureType;
  LetGo();
  // Lets the same touch go on in the room, although it began on the interface.
  InputManager::Instance().SetTouchBeginValid();
  UIManager::Instance().SetTouchBegin(true);
  // Taken before the list is scrolled back, since that can move this slot away from the place
  // where the finger picked up the piece.
  engine::Vector3 from = WidgetManager::Instance().GetCamera()->WorldToScreen(object->Position());
  // A piece that is pulled out at a slant also scrolls the list, so the list is scrolled back. This slot may then show
  // another piece, so the present one is kept.
  const auto taken = itemData;
  CatalogueScroll::Restore(*GetComponentInParent<UIReuseGrid>());
  auto type = taken->FurnitureRef->Type();
  // These three types go to a placing state of their own; every other type is placed as ordinary
  // furniture.
  if (type == Linoleum || type == Wallpaper || type == Partition) {
    UIManager::Instance().ChangeState(std::make_shared<UIStatePlaceIndoorEtc>(taken->RefID, from));
  } else {
    UIManager::Instance().ChangeState(
        std::make_shared<UIStatePlaceIndoor>(IdentifierType::Furniture, taken->RefID, from));
  }
}
