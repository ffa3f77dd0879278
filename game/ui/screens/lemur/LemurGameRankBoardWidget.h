#pragma once

#include "game/ui/screens/shared/TopThreeBoard.h"

// Shows the first three players of the lemur game. The board changes when the gem that changed the ranks has flown to
// its player's score.
class LemurGameRankBoardWidget final : public TopThreeBoard {
 public:
  static constexpr std::string_view kID = "Lemur Game Rank Board Widget";

  void OnSetupView() override;

 protected:
  std::vector<Player> Players() const override;
  void Write(engine::SceneObject& slot, const Player& player) const override;

 private:
  void FetchTopChanges();
};
