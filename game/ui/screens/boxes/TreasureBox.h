#pragma once

#include "engine/math/Vector.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>

// The opening of a treasure box: it fades in, rattles, lets its rewards fly and frees the player.
class TreasureBox final : public engine::Component {
 public:
  void SetRewards(std::shared_ptr<Kivra::TreasureBoxNewCollectAck> answer,
                  std::shared_ptr<Kivra::Blueprint::TreasureBox> design);
  // Only the first time.
  void GiveRewards();
  static void HandOver(const Kivra::TreasureBoxNewCollectAck& answer, engine::Vector2 from);

  void Start() override { StartRoutine(Play()); }

 private:
  engine::Routine Play();

  std::shared_ptr<Kivra::TreasureBoxNewCollectAck> payload;  // until it is given
  std::shared_ptr<Kivra::Blueprint::TreasureBox> treasureBoxRef;
};
