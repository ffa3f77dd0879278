#pragma once

#include "game/ui/framework/layouts/PopupBaseTooltip.h"

#include <memory>
#include <string>
#include <vector>

namespace engine {
class Grid;
class Label;
class Template;
}  // namespace engine

class QuestData;

// Shows what a quest asks for, how far the player is, where to go for it, and what it brings.
class QuestInfoWidget final : public PopupBaseTooltip {
 public:
  static constexpr std::string_view kID = "Quest Info Widget";

  void Start() override;
  void OnUpdateView() override;

  void OnClickDone();
  void OnClickDrop();
  void OnClickClose();
  void OnNavigateBack() { OnClickClose(); }
  // `actionView` has the action's number as its name.
  void OnClickShortCut(engine::SceneObject* actionView);

  std::shared_ptr<QuestData> data;
  std::shared_ptr<engine::Template> questRewardSlot;
  engine::Ref<engine::Label> title;
  engine::Ref<engine::Grid> rewards;
  std::vector<int> frameHeights{524, 524, 524};  // frame heights for one, two and three actions

 private:
  void ShowActions();
  void SetAction(engine::SceneObject* view, int actionNo, std::string description);
};
