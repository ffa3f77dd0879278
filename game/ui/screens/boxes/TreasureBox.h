#pragma once

#include "engine/math/Vector.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <utility>

namespace Kivra {
class TreasureBoxNewCollectAck;
}

// Plays the opening of a treasure box: the box fades in, rattles and gives its rewards. Then the screen closes.
class TreasureBox final : public engine::Component {
 public:
  void SetRewards(std::shared_ptr<Kivra::TreasureBoxNewCollectAck> answer) { payload = std::move(answer); }
  // Only the first call of GiveRewards() gives the rewards.
  void GiveRewards();
  static void HandOver(const Kivra::TreasureBoxNewCollectAck& answer, engine::Vector2 from);

  void Start() override { StartRoutine(Play()); }

 private:
  engine::Routine Play();

  std::shared_ptr<Kivra::TreasureBoxNewCollectAck> payload;  // nullptr once the rewards are given
};
