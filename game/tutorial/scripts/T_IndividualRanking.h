#pragma once

#include "game/data/events/IndividualRankingTime.h"
#include "game/tutorial/scripts/Lesson.h"

#include <cstdint>

// The match in which players compete with deliveries: how it stands, and who takes them. It has a header because a talk
// to that one leads on to the deliveries, and not yet while the lesson speaks of something else.
class T_IndividualRanking final : public Lesson {
 public:
  static constexpr std::int32_t PREV_TUTORIAL_REF_ID = 4102, THIS_TUTORIAL_REF_ID = 4103;
  // By the road, where no building stands before them.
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
