#include "game/ui/screens/placing/PropStoreLookView.h"

#include "engine/scene/Declare.h"
#include "game/ui/framework/UIManager.h"
#include "schema/design/Furniture.h"

static const engine::Declares<PropStoreLookView> declaredPropStoreLookView("PropStoreLookView", [](auto& type) {
  type.Field("blockDragMode", &PropStoreLookView::blockDragMode);
  type.Operation("OnPress", &PropStoreLookView::OnPress);
  type.Operation("OnDrag", &PropStoreLookView::OnDrag);
});

void PropStoreLookView::ShowPropView(const std::shared_ptr<Kivra::Blueprint::Artifact>& artifactRef, bool isBlockView) {
  UIManager::Instance().propStoreViewRT = nullptr;
  if (!artifactRef) return;
  UIManager::Instance().StartPropStoreLookView(*artifactRef, isBlockView);
  UIManager::Instance().OnDragPropStoreLookView(true);
}

void PropStoreLookView::ShowSpecialtyView(const std::shared_ptr<Kivra::Blueprint::Specialty>& specialtyRef) {
  UIManager::Instance().propStoreViewRT = nullptr;
  if (!specialtyRef) return;
  UIManager::Instance().StartSpecialtyStoreLookView(*specialtyRef);
  UIManager::Instance().OnDragPropStoreLookView(true);
}

void PropStoreLookView::ShowFactorySkinView(const std::shared_ptr<Kivra::Blueprint::FactorySkin>& factorySkinRef) {
  UIManager::Instance().propStoreViewRT = nullptr;
  if (!factorySkinRef) return;
  UIManager::Instance().StartFactorySkinLookView(*factorySkinRef);
  UIManager::Instance().OnDragPropStoreLookView(true);
}

void PropStoreLookView::ShowFurnitureView(const std::shared_ptr<Kivra::Blueprint::Furniture>& furnitureRef) {
  using Kivra::Blueprint::FurnitureType;
  UIManager::Instance().propStoreViewRT = nullptr;
  if (!furnitureRef) return;
  FurnitureType type = furnitureRef->FurnitureType();
  blockDragMode = type == FurnitureType::Linoleum || type == FurnitureType::Wallpaper;
  UIManager::Instance().StartFurnitureLookView(*furnitureRef);
  UIManager::Instance().OnDragPropStoreLookView(!blockDragMode);
}

void PropStoreLookView::HidePropView() {
  UIManager::Instance().OnDragPropStoreLookView(false);
  UIManager::Instance().StopPropStoreLookView();
}

void PropStoreLookView::OnPress(bool isPressed) {
  if (!blockDragMode) UIManager::Instance().OnDragPropStoreLookView(!isPressed);
}

void PropStoreLookView::OnDrag(engine::Vector2 step) {
  const auto& stage = UIManager::Instance().propStoreCam;
  if (blockDragMode || !stage) return;
  engine::SceneObject* prop = stage->At("Prop");
  prop->SetLocalRotation(prop->LocalRotation() * engine::Quaternion::FromAngles({0, -step.x, 0}));
}
