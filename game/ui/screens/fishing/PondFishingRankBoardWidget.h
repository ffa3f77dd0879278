#pragma once

#include "game/ui/screens/shared/TopThreeBoard.h"

// Shows the leaders of the fishing contest while the player fishes.
class PondFishingRankBoardWidget final : public TopThreeBoard {
 public:
  static constexpr std::string_view kID = "Pond Fishing Rank Board Widget";

  void OnUpdateView() override;
  void OnUpdateState() override;

 protected:
  std::vector<Player> Players() const override;
  void Write(engine::SceneObject& slot, const Player& player) const override;
};
