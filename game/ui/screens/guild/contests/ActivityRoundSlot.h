#pragma once

#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "game/ui/screens/shared/BaseActivityRoundData.h"

#include <memory>
#include <vector>

namespace engine {
class BoxCollider2D;
class EventTrigger;
class Label;
class Sprite;
class TextureWidget;
}  // namespace engine

// A round of the guilds' contest.
class ActivityRoundData final : public BaseActivityRoundData {
 public:
  ActivityRoundData(int index, std::shared_ptr<Kivra::Round> round);

  engine::DateTime GetStartTime() const override;
  Kivra::ActivityStatus GetStatus() const override;
  std::vector<std::shared_ptr<Kivra::RoundDetail>> GetRoundDetails() const override;
  std::vector<std::shared_ptr<Kivra::ActivityRewardInConf>> GetRewards() const override;
  void OnCheckButtonClick() override;

  const std::shared_ptr<Kivra::Round> Round;
};

// Shows the goods that count in a round, once they are known. Before the round it also shows when the round begins;
// while the round runs, a button opens the prizes.
class ActivityRoundSlot final : public UIReuseScrollViewCell {
 public:
  // An icon of goods. The icons' objects are named "1", "2" and so on.
  struct IconData {
    engine::Ref<engine::EventTrigger> eventTrigger;
    engine::Ref<engine::TextureWidget> iconTexture;
    engine::Ref<engine::BoxCollider2D> boxCollider2D;
  };

  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void OnClickCheck();

  void Start() override;

  std::vector<IconData> iconData;
  engine::Ref<engine::Sprite> frame;
  engine::Ref<engine::Label> timeLabel, specificLabel, buttonLabel;
  engine::Ref<engine::SceneObject> checkButtonObject;
  engine::Ref<engine::EventTrigger> checkButton;

 private:
  void ShowIcons() const;
  void ShowTip(engine::SceneObject* icon) const;

  std::shared_ptr<BaseActivityRoundData> activityRound;
};
