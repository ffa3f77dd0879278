#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/world/objects/ModelHolder.h"

#include <memory>

class FarmData;
class StarCropEfx;
class TraitCoroutineQ;

// The crop on a plot. It grows by the server's clock: first a sprout, a plant after half of its time, and ripe at the
// end. Changes of its look are queued until its model is loaded and earlier changes have been shown.
class CropObject final : public ModelHolder {
 public:
  static constexpr int kSprout = 0, kGrowing = 1, kRipe = 2;

  void SetResourceInfo(std::int32_t cropRefID, std::string resName, std::int32_t farmId,
                       std::shared_ptr<FarmData> farmData);
  // `stuff` is the number of the star that a star seed has become; 0 until the server has chosen it.
  void SetCropState(engine::DateTime growAt, std::int32_t growTimeInMinutes, std::int32_t stuff);
  void EnqueueCropState(engine::DateTime growAt, std::int32_t growTimeInMinutes, std::int32_t stuff);
  // Queues the change to this stage. -1 stands for the stage that is due when the change begins.
  void EnqueueGrow(int level = -1);
  void PlayWateringAnim(float animTime);
  // Called when the crop has been harvested: it fades and destroys itself.
  void OnDisappear();

  void ShowNeedHelp();
  void HideNeedHelp();
  void UpdateHelpCue();

  engine::SceneObject* GetDRT() const { return Model(); }
  engine::SceneObject* GetStarDropStuff() const { return Stage(kRipe); }
  // Returns nullptr if this is no star crop or its model is not loaded.
  StarCropEfx* GetStarCropEfx() const;

  std::int32_t farmID = 0;
  int growLevel = kSprout;  // the stage that is due
  int viewLevel = -1;       // the stage that is shown
  std::int32_t stuffId = 0;
  bool helpCueVisible = false;

 private:
  engine::SceneObject* CreateModel() override;
  std::int64_t CreateModelAsync(LoadHandler handler) override;
  void DestroyModel(engine::SceneObject* model) override;
  void OnSetupModel() override;
  void OnFreeModel() override;

  TraitCoroutineQ& Queue() const;
  engine::SceneObject* Stage(int level) const;
  void HideStages(const engine::SceneObject* except = nullptr);
  bool AwaitsStar() const;
  void AskForStar();
  engine::Routine Grow(int level);
  engine::Routine Disappear();
  engine::Routine WateringAnim(float animTime);

  std::shared_ptr<FarmData> _farmData;
  bool isNetworking = false;
  engine::Ref<engine::SceneObject> helpCue, waterDrops_;
};
