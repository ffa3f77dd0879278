#pragma once

#include "game/ui/screens/shared/WorldMarker.h"

// Floats over the order board: an order can be delivered, or a reward waits.
class BoardOrderTipsWidget final : public WorldMarker {
 public:
  static constexpr std::string_view kID = "BoardOrderTipsWidget";

  void ShowDeliverable() { ShowFace(false); }
  void ShowAcceptable() { ShowFace(true); }

  engine::Ref<engine::SceneObject> Deliverable, Acceptable;

 private:
  bool IsSeen() const override;
  void ShowFace(bool isAcceptable);
};
