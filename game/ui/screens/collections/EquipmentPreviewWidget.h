#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/design/Forward.h"

#include <memory>
#include <string_view>

namespace engine {
class RenderTexture;
}

// Shows the outfits of a set on a row of mannequins, one at a time. The arrows slide the row. The mannequins stand far
// from the town.
class EquipmentPreviewWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Equipment Preview Widget";
  static constexpr int ModelSpaceX = 3;

  // Named after the direction in which the row slides: "previous" shows a later mannequin.
  void OnPressPrevMannequin();
  void OnReleasePrevMannequin() { nextPressed = false; }
  void OnPressNextMannequin();
  void OnReleaseNextMannequin() { prevPressed = false; }
  void OnClickClose() { Hide(); }
  void OnNavigateBack() { Hide(); }

  void Start() override;
  void OnUpdateView() override;
  void OnUpdateState() override;
  void OnBeginShrink() override { StopPreview(); }
  void OnDestroy() override;

  std::shared_ptr<Kivra::Blueprint::ClothCollection> equipmentCategoryRef;

 private:
  std::shared_ptr<engine::RenderTexture> StartPreview(const Kivra::Blueprint::ClothCollection& set);
  void StopPreview();
  int CurrentIndex() const;
  void Slide(int index, int& tweenID, int& opposedTweenID);
  void Present(int index);
  void UpdateArrow();

  engine::Ref<engine::SceneObject> previewCam, scrollT;
  int modelCount = 0;  // number of dressed mannequins
  int prevTweenID = 0, nextTweenID = 0;
  bool prevPressed = false, nextPressed = false;
};
