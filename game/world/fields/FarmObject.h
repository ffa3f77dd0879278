#pragma once

#include "game/world/objects/ModelHolder.h"

class ElementStencil;

// The soil of a plot, bare or sown. It can show the colour of its element and the glitter of stardust.
class FarmObject final : public ModelHolder {
 public:
  void SetResourceInfo(std::int32_t farmRefID, std::string resName);
  void UpdateView();

  // UpdateElement() shows the outline while the player places the plot; ShowElement(), the frame while the player
  // chooses where to sow.
  void UpdateElement(bool placeable);
  void HideCreateElement();
  void ShowElement(bool active);

  void SetLuckyPowder(std::int32_t powder, std::int32_t effectLevel);
  void UpdateLuckyPowder();
  void PlayUsePowderEffect();
  void PlayHarvestEffect(std::int32_t starDropStuffID);

  engine::Vector3 GetCameraLookAtPosition() const override;
  engine::Vector3 GetTargetLookAtPosition() const override { return GetCameraLookAtPosition(); }

  bool isPlaceable = false, hasCrop = false;
  std::int32_t element = 0;
  std::int32_t luckyPowder = 0, powderEffectLevel = 0;

 private:
  engine::SceneObject* CreateModel() override;
  std::int64_t CreateModelAsync(LoadHandler handler) override;
  void DestroyModel(engine::SceneObject* model) override;
  void OnSetupModel() override;
  void OnFreeModel() override;
  engine::SceneObject* Part(std::string_view name) const { return IsLoaded() ? Model()->Find(name) : nullptr; }

  engine::Ref<ElementStencil> stencil;
};

// A new plot that rises out of the ground. Then the real plot replaces it.
class FarmConstruction final : public FieldObject {
 public:
  void SetCtrlInfo(std::int32_t refID, std::int64_t farmNo);
  void StartDirecting();
  void EndDirecting();

  std::int32_t farmRefId = 0;
  std::int64_t ctrlId = 0;

 private:
  engine::Routine RiseFromUnderground();
};
