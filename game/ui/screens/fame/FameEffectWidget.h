#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <vector>

namespace engine {
class Animation;
class Grid;
class Label;
class Sprite;
class TextureWidget;
}  // namespace engine

// Shows whether the player's tier of fame has changed, with its rewards. The screen can be closed once its clip has
// ended.
class FameEffectWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Fame Effect Widget";

  // The animation's clips call the first three.
  void ShowParticle();
  void ShowReward();
  void FinishEffect();
  void HideFameEffect();

  void OnClickClose();

  void Start() override;
  void OnSetupView() override;
  void OnBeginExpand() override;

  std::int32_t oldFameRef = 0;
  std::vector<engine::Ref<engine::SceneObject>> titleResults;  // the titles for a rise, and for any other result
  engine::Ref<engine::Label> newNameLabel;
  engine::Ref<engine::SceneObject> oldFameIconObj;
  std::vector<engine::Ref<engine::TextureWidget>> oldFameIcons;
  engine::Ref<engine::SceneObject> upParticle, downParticle;
  engine::Ref<engine::Animation> anim;
  engine::Ref<engine::Sprite> RewardBG;
  engine::Ref<engine::Grid> rewardTable;

 private:
  void UpdateTitle();
  void UpdateFameInfo(const Kivra::Blueprint::Fame& tier);
  void UpdateRewardInfo(const Kivra::Blueprint::Fame& tier);
  void PlayEffect();

  bool isPlayEffect = false;
  int curRewardCount = 0;
};
