#pragma once

#include "game/ui/flyins/Magnet.h"

// A gem that the player has broken. It flies to the counter of its kind.
class MagnetGem final : public Magnet {
 public:
  void SetItemTexture(std::shared_ptr<engine::Texture> texture) { SetChildTexture("Icon", std::move(texture)); }

  std::int32_t value = 0;  // points that the gem scores
  std::int32_t gemRefID = 0;

 private:
  void Prepare() override { ShowChild("Sprite", false); }
  void HideForDelay() override { ShowChild("Icon", false); }
  bool Aim() override;
  engine::Vector3 Destination() const override;
  void OnArrived() override;
};
