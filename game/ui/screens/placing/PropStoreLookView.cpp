/*
 * Passes the model of a shop item on to UIManager, which holds the view and its picture. Each Show
 * function goes through StartStoreView(), which starts the view and sets whether it turns by
 * itself. OnPress() and OnDrag() then steer that same view unless blockDragMode is set.
 */
#include "game/ui/screens/placing/PropStoreLookView.h"

#include "engine/scene/Declare.h"
#include "game/ui/framework/UIManager.h"
#include "schema/design/Furniture.h"

static const engine::Declares<PropStoreLookView> declaredPropStoreLookView("PropStoreLookView", [](auto& type) {
  type.Field("blockDragMode", &PropStoreLookView::blockDragMode);
  type.Operation("OnPress", &PropStoreLookView::OnPress);
  type.Operation("OnDrag", &PropStoreLookView::OnDrag);
});

namespace {

// `start` is the UIManager function for the kind of design, and `more` holds its extra arguments,
// such as isBlockView.
template <class Design, class... More>
void StartStoreView(void (LookViews::*start)(const Design&, More...), const std::shared_ptr<Design>& design, bool turns,
                    More... more) {
  LookViews& views = UIManager::Instance();
  // Cleared before the null check, so a missing design does not leave the previous item's picture.
  views.propStoreViewRT = nullptr;
  if (!design) return;
  (views.*start)(*design, more...);
  views.OnDragPropStoreLookView(turns);
}

}  // namespace

void PropStoreLookView::ShowPropView(const std::shared_ptr<Kivra::Blueprint::Artifact>& artifactRef, bool isBlockView) {
  StartStoreView(&LookViews::StartPropStoreLookView, artifactRef, true, isBlockView);
}

void PropStoreLookView::ShowSpecialtyView(const std::shared_ptr<Kivra::Blueprint::Specialty>& specialtyRef) {
  StartStoreView(&LookViews::StartSpecialtyStoreLookView, specialtyRef, true);
}

void PropStoreLookView::ShowFactorySkinView(const std::shared_ptr<Kivra::Blueprint::FactorySkin>& factorySkinRef) {
  StartStoreView(&LookViews::StartFactorySkinLookView, factorySkinRef, true);
}

void PropStoreLookView::ShowFurnitureView(const std::shared_ptr<Kivra::Blueprint::Furniture>& furnitureRef) {
  using Kivra::Blueprint::FurnitureType;
  // A null design gives false here, and StartStoreView() then returns early.
  blockDragMode = furnitureRef &&
                  (furnitureRef->Type() == FurnitureType::Linoleum || furnitureRef->Type() == FurnitureType::Wallpaper);
  StartStoreView(&LookViews::StartFurnitureLookView, furnitureRef, !blockDragMode);
}

void PropStoreLookView::HidePropView() {
  UIManager::Instance().OnDragPropStoreLookView(false);
  UIManager::Instance().StopPropStoreLookView();
}

void PropStoreLookView::OnPress(bool isPressed) {
  // Touching the model stops it from turning by itself, and letting go starts it again.
  if (!blockDragMode) UIManager::Instance().OnDragPropStoreLookView(!isPressed);
}

void PropStoreLookView::OnDrag(engine::Vector2 step) {
  // Only the sideways part counts, with its sign reversed: a step of 5 is passed on as -5.
  if (!blockDragMode) UIManager::Instance().TurnPropStoreLookView(-step.x);
}
