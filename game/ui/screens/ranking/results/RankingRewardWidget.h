#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace engine {
class Grid;
class Label;
class Template;
}  // namespace engine

// Shows the rewards that the places of a ranking bring when its turn ends. The player's own place is marked.
class RankingRewardWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "RankingReward Widget";
  using Rewards = std::vector<std::shared_ptr<Kivra::RankingReward>>;

  // `myRank` is 0 if the player has no place.
  static void Open(Kivra::Blueprint::RankingCategory category, const Rewards& rewards, std::int32_t myRank);
  void OnClickClose() { Hide(); }

  void Start() override;
  void OnSetupView() override;

  std::shared_ptr<engine::Template> rewardSlot;
  engine::Ref<engine::Grid> uiGrid;
  engine::Ref<engine::Label> description;

 private:
  Kivra::Blueprint::RankingCategory category_{};
  Rewards currentRewards_;
  std::int32_t myRank_ = 0;
};
