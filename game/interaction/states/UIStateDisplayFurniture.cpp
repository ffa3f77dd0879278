/*
 * Shows the panel for a shop's piece of furniture and, for wallpaper or linoleum, builds a preview
 * room with its own camera. The display given to the constructor decides both:
 * ShowApplyDisplyItem() looks up its design, and the panel receives the same display. Leave()
 * takes away the panel, the backscreen and the room. Touches are passed to `turning` and still
 * fall back to the usual handling.
 */
#include "game/interaction/states/UIStateDisplayFurniture.h"

#include "game/core/pools/PooledObjects.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/LayerDef.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/services/SoundManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/rooms/DisplayFurnitureWidget.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/rooms/HouseInterior.h"
#include "schema/design/Building.h"
#include "schema/design/Furniture.h"

void UIStateDisplayFurniture::Enter() {
  UIStateBase::Enter();
  WidgetManager& widgets = WidgetManager::Instance();
  widgets.Hide("Dialog Widget");
  if (auto* hud = MainHUDWidget::Find()) hud->ShrinkBottom(true);
  UIManager::Instance().HideSideWidgets(false, false);
  ShowApplyDisplyItem();
  widgets.Show<DisplayFurnitureWidget>([this](DisplayFurnitureWidget* panel) {
    // The display has to be set before the view is marked dirty, so that the panel is redrawn with
    // it.
    panel->furnitureDP = furnitureDP;
    panel->SetDirtyView();
  });
  SoundManager::Instance().PlayUI(-1, "2D-Pop-UP", 0.5f, false);
  DialogManager::Instance().ResetRangeEvents();
  UIManager::Instance().DeselectObject();
}

void UIStateDisplayFurniture::Leave() {
  UIStateBase::Leave();
  WidgetManager::Instance().Hide(DisplayFurnitureWidget::kID);
  HideBackscreen();
  SoundManager::Instance().PlayUI(-1, "2D-Pop-UP", 0.5f, false);
  RemoveInterior();
}

void UIStateDisplayFurniture::ShowApplyDisplyItem() {
  using enum Kivra::Blueprint::FurnitureType;
  constexpr std::string_view kPlainRoom = "Room_Interior_5x5_DP";
  const auto& tables = Designs();
  auto design = furnitureDP ? tables.Furniture->Item(furnitureDP->refId) : nullptr;
  // Other furniture needs no room, and neither does a missing display or an unknown design.
  if (!design || (design->Type() != Linoleum && design->Type() != Wallpaper)) return;
  // An earlier call may have shown both. A room that nobody removes would cover the screen for good.
  HideBackscreen();
  RemoveInterior();
  ShowBackscreen(false, true);
  auto house = tables.House->Item(Me().HouseInteriorRef);
  if (!house) return;
  auto create = [&](std::string_view name) {
    return ResourceHelper::CreateInterior(house->BundleNumberInterior(), 0, name, nullptr);
  };
  // A house interior named "RoomA" asks for "RoomA_DP". If it has no name or can't be created, the
  // plain room stands in.
  if (!house->InteriorName().empty()) interior = create(house->InteriorName() + "_DP");
  if (!interior) interior = create(kPlainRoom);
  auto* room = interior ? interior->GetComponent<HouseInterior>() : nullptr;
  if (!room) return;

  // Far above the origin, so that the room doesn't stand among things near the ground.
  interior->SetLocalPosition({0, 1000, 0});
  // The chosen design covers all of its own kind of surface, and the other kind is given an empty
  // value.
  if (design->Type() == Wallpaper) {
    room->SetWallpaperAll(design->BundleNumber(), design->Name(), design->ID());
    room->SetLinoleum({});
  } else {
    room->SetLinoleumAll(design->BundleNumber(), design->Name(), design->ID());
    room->SetWallpaper({});
  }
  // Done after the surfaces are set, so that parts added by them get the layer too.
  GOHelper::SetLayerRecursively(interior.Get(), LayerDef::gui3D);
  previewCamera = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::UtilityObject, "Furniture Preview Camera", nullptr);
  // Without a socket in the room, the camera keeps the place it has in its prefab.
  if (const engine::SceneObject* socket = previewCamera ? interior->Find("CameraLookAtSocket") : nullptr) {
    previewCamera->At("Camera")->SetPosition(socket->Position());
    previewCamera->At("Camera")->SetRotation(socket->Rotation());
  }
}

// Empties both members as it destroys the objects, so a second call does nothing.
void UIStateDisplayFurniture::RemoveInterior() {
  if (auto room = std::exchange(interior, nullptr)) room->Destroy();
  if (auto camera = std::exchange(previewCamera, nullptr)) camera->Destroy();
}

InputResult UIStateDisplayFurniture::OnTouchBegin(engine::SceneObject*, const Ray&, const Vector3& screenPos) {
  // Each drag is measured from its own first touch, not from where the last one ended.
  turning.Begin(screenPos);
  return InputResult::Fallback;
}

InputResult UIStateDisplayFurniture::OnTouchMove(const Ray&, const Vector3& screenPos) {
  turning.Move(screenPos);
  return InputResult::Fallback;
}
