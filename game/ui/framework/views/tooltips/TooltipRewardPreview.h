#pragma once

#include "game/ui/framework/views/tooltips/TargetTooltip.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace engine {
class Template;
}
struct TItem;

// Shows the contents of a gift, a chest or a quest in a row. Set the fields before each UpdateView, which clears them.
class TooltipRewardPreview final : public TargetTooltip {
 public:
  static constexpr std::string_view kID = "Tooltip Reward Preview";

  using Rewards = std::vector<std::shared_ptr<Kivra::RewardItem>>;

  std::shared_ptr<engine::Template> questRewardSlot;
  std::int32_t Coin = 0, Heart = 0, Crystal = 0;
  Rewards EquipmentReward, FurnitureReward, StuffReward, ArtifactReward, TicketReward;

  void UpdateView(engine::SceneObject* newTarget) { Open(newTarget); }

  void OnUpdateView() override;
  void OnUpdateState() override;

 private:
  void AddSlot(const TItem& item);
  void Place(int slots);
};
