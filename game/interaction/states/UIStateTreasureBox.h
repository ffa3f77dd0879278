#pragma once

#include "game/interaction/states/UIStateScreenView.h"
#include "schema/wire/Forward.h"

namespace Kivra {
class TreasureBoxNewCollectAck;
}
class TreasureBox;

// A treasure box opens over the town and gives the player what is in it.
class UIStateTreasureBox final : public UIStateScreenView {
 public:
  explicit UIStateTreasureBox(std::shared_ptr<Kivra::TreasureBoxNewCollectAck> payload);

  void Enter() override;
  void Update() override;
  void Leave() override;

 private:
  std::shared_ptr<Kivra::TreasureBoxNewCollectAck> payload;
  engine::Ref<TreasureBox> treasureBox;
};
