/*
 * Dresses up to four mannequins from one outfit set and renders them into a texture that the popup
 * shows. OnUpdateView builds the scene through StartPreview, and Present makes the look view
 * follow the mannequin in front. The arrows only set flags; OnUpdateState reads them and starts
 * the slides, so a held arrow moves on from one mannequin to the next. The x of the row is the
 * only record of which mannequin is shown, and CurrentIndex works it out from there. StopPreview
 * clears all of this, both before a new start and when the popup begins to shrink.
 */
#include "game/ui/screens/collections/EquipmentPreviewWidget.h"

#include "engine/math/Numbers.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/looks/EquipParts.h"
#include "game/characters/looks/SetupAnimation.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/screens/avatar/AvatarLookView.h"
#include "schema/design/Clothing.h"

static const engine::Declares<EquipmentPreviewWidget, PopupBaseType1> declaredEquipmentPreviewWidget(
    "EquipmentPreviewWidget", [](auto& type) {
      type.Operation("OnPressPrevMannequin", &EquipmentPreviewWidget::OnPressPrevMannequin);
      type.Operation("OnReleasePrevMannequin", &EquipmentPreviewWidget::OnReleasePrevMannequin);
      type.Operation("OnPressNextMannequin", &EquipmentPreviewWidget::OnPressNextMannequin);
      type.Operation("OnReleaseNextMannequin", &EquipmentPreviewWidget::OnReleaseNextMannequin);
      type.Operation("OnClickClose", &EquipmentPreviewWidget::OnClickClose);
      type.Operation("OnNavigateBack", &EquipmentPreviewWidget::OnNavigateBack);
    });

void EquipmentPreviewWidget::Start() {
  UseBackscreen(GetComponent<engine::Panel>(), [this] { Hide(); }, true);
  SetupViewTransform(object->At("DRT"));
}

void EquipmentPreviewWidget::OnDestroy() {
  if (previewCam) previewCam->Destroy();
}

void EquipmentPreviewWidget::OnUpdateView() {
  if (!equipmentCategoryRef) return Hide();
  viewTransform->At<engine::TextureWidget>("Preview")->texture = StartPreview(*equipmentCategoryRef);
  for (const char* arrow : {"ArrowL", "ArrowR"}) viewTransform->At(arrow)->SetActive(modelCount > 1);
  // The row is null if the camera prefab could not be spawned, and then there is nothing to
  // present.
  if (scrollT) Present(0);
}

std::shared_ptr<engine::RenderTexture> EquipmentPreviewWidget::StartPreview(
    const Kivra::Blueprint::ClothCollection& set) {
  constexpr int kPictureSize = 512;
  // Also resets `modelCount`, from which the mannequins below are numbered.
  StopPreview();
  previewCam = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::UtilityObject, "Equipment Preview Camera", nullptr);
  if (!previewCam) return nullptr;
  previewCam->SetPosition({0, 5000, 0});
  scrollT = previewCam->At("Models");
  auto gender = Me().Appearence->Gender;
  // Dresses the first mannequins without gaps, because the arrows only reach as many as there are outfits.
  for (const auto& outfit : {set.PreviewSet1(), set.PreviewSet2(), set.PreviewSet3(), set.PreviewSet4()}) {
    if (outfit.empty()) continue;
    // The mannequins are named from "1" upward. If only the first and third outfits are filled,
    // they go to "1" and "2", and the count ends at 2.
    engine::SceneObject* model = scrollT->At(std::to_string(++modelCount));
    CharacterHelper::LoadEquipOnMannequin(model->GetComponent<EquipParts>(), outfit, false);
    CharacterHelper::SetupAnimation(model->GetComponent<SetupAnimation>(), -1, "AnimSet_human", gender);
  }
  auto picture = std::make_shared<engine::RenderTexture>(kPictureSize, kPictureSize);
  previewCam->At<engine::Camera>("Camera")->target = picture;
  return picture;
}

void EquipmentPreviewWidget::StopPreview() {
  viewTransform->At<engine::TextureWidget>("Preview")->texture = nullptr;
  // An id of 0 means that no slide is running, which OnUpdateState relies on.
  engine::Tweens::Cancel(std::exchange(prevTweenID, 0));
  engine::Tweens::Cancel(std::exchange(nextTweenID, 0));
  if (previewCam) previewCam->Destroy();
  previewCam = scrollT = nullptr;
  modelCount = 0;
}

// The flags follow the index and not the name of the arrow: `nextPressed` raises it. Setting one
// flag clears the other, so they are never both on.
void EquipmentPreviewWidget::OnPressPrevMannequin() {
  nextPressed = true;
  prevPressed = false;
}

void EquipmentPreviewWidget::OnPressNextMannequin() {
  prevPressed = true;
  nextPressed = false;
}

// The row moves by -3 for each mannequin, so x -6 gives index 2. During a slide the division
// rounds down: at x -4.4 the index is still 1. The row must exist.
int EquipmentPreviewWidget::CurrentIndex() const {
  return engine::RoundToInt(-scrollT->LocalPosition().x) / ModelSpaceX;
}

void EquipmentPreviewWidget::OnUpdateState() {
  if (!scrollT) return;
  int index = CurrentIndex();
  // The check of the id keeps a held arrow from starting the same slide again on each update.
  if (prevPressed && prevTweenID == 0 && index > 0) Slide(index - 1, prevTweenID, nextTweenID);
  if (nextPressed && nextTweenID == 0 && index < modelCount - 1) Slide(index + 1, nextTweenID, prevTweenID);
}

void EquipmentPreviewWidget::Slide(int index, int& tweenID, int& opposedTweenID) {
  // Both directions move the same x, so the opposite slide has to end first.
  engine::Tweens::Cancel(std::exchange(opposedTweenID, 0));
  // Holds a Ref and not `this`, because the widget may be gone when the slide ends.
  auto arrive = [self = engine::Ref<EquipmentPreviewWidget>(this), index] {
    if (!self) return;
    self->prevTweenID = self->nextTweenID = 0;
    self->Present(index);
  };
  tweenID = engine::Tweens::MoveLocalX(scrollT.Get(), static_cast<float>(-index * ModelSpaceX), 0.5f)
                .Ease(engine::EaseType::easeInQuad)
                .OnComplete(arrive)
                .Id();
}

// The index counts from 0, but the names of the mannequins count from 1.
void EquipmentPreviewWidget::Present(int index) {
  viewTransform->At<EquipmentLookView>("Preview")->target = scrollT->At(std::to_string(index + 1));
  UpdateArrow();
}

// The right arrow leads to lower indexes, because the row itself slides right. With three
// mannequins at index 0, only the left arrow is enabled.
void EquipmentPreviewWidget::UpdateArrow() {
  viewTransform->At<TButtonEnabler>("ArrowR")->enableButton = CurrentIndex() > 0;
  viewTransform->At<TButtonEnabler>("ArrowL")->enableButton = CurrentIndex() < modelCount - 1;
}
