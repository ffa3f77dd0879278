#pragma once

#include "game/ui/screens/shared/TopThreeBoard.h"

// Who leads in the lemur game. A change shows when the gem that has brought it has flown to its score.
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
