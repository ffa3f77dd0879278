#pragma once

#include "game/data/events/IndividualRankingTime.h"
#include "game/tutorial/scripts/Lesson.h"

#include <cstdint>

// Shows the delivery contest: the ranking, and the NPC who takes the deliveries. The class has a header because
// DialogWidget asks it whether the player may already open the deliveries.
class T_IndividualRanking final : public Lesson {
 public:
  static constexpr std::int32_t PREV_TUTORIAL_REF_ID = 4102, THIS_TUTORIAL_REF_ID = 4103;
  // Beside the road, where no building hides the player and the NPC.
  static constexpr Vector2 PLAYER_SPAWN_POS{26, 0}, NPC_POS{28, -1};

  T_IndividualRanking() : Lesson(PLAYER_SPAWN_POS) {}

  bool IsCanPlay() const override;
  engine::Routine Play() override;

  static bool CheckRankingOnGoing() { return IndividualRankingMatch::IsRunning(); }
  bool CheckCanOpenDeliverWidget() const { return canOpenDeliverWidget; }

 private:
  static Routine ShowMatch();
  Routine ShowDelivery(Agent collector);

  bool canOpenDeliverWidget = false;
};
