#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/world/objects/ModelHolder.h"

#include <memory>

class FarmData;
class StarCropEfx;
class TraitCoroutineQ;

// What grows on a plot. It follows the server's clock by itself: a sprout, a plant from half of its time on, and ripe.
// Whatever it is to show waits for its model, and for what it is showing already.
class CropObject final : public ModelHolder {
 public:
  static constexpr int kSprout = 0, kGrowing = 1, kRipe = 2;

  void SetResourceInfo(std::int32_t cropRefID, std::string resName, std::int32_t farmId,
                       std::shared_ptr<FarmData> farmData);
  // The stuff is what has come of a star seed; 0 until the server has chosen it.
  void SetCropState(engine::DateTime growAt, std::int32_t growTimeInMinutes, std::int32_t stuff);
  void EnqueueCropState(engine::DateTime growAt, std::int32_t growTimeInMinutes, std::int32_t stuff);
  // Without a level, to the one that is due by then.
  void EnqueueGrow(int level = -1);
  void PlayWateringAnim(float animTime);
  // It has been harvested: it fades, and destroys itself.
  void OnDisappear();

  void ShowNeedHelp();
  void HideNeedHelp();
  void UpdateHelpCue();

  engine::SceneObject* GetDRT() const { return Model(); }
  engine::SceneObject* GetStarDropStuff() const { return Stage(kRipe); }
  // Only a star crop has one.
  StarCropEfx* GetStarCropEfx() const;

  std::int32_t farmID = 0;
  int growLevel = kSprout;  // that is due
  int viewLevel = -1;       // that is shown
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
