#pragma once

#include "game/ui/flyins/Magnet.h"
#include "schema/design/Forward.h"

// A fish from the pond that flies to its place among the best catches. After that, the player can cast again.
class MagnetFish final : public Magnet {
 public:
  void SetItemTexture(std::shared_ptr<engine::Texture> texture, Kivra::Blueprint::StuffType type,
                      Kivra::Blueprint::StuffRare rare);
  // Called when the reward of the fishing contest is shown. The fish that are in flight become invisible but fly on.
  static void HideAll();

  std::int32_t value = 0;  // size of the fish
  // Set if the catch goes into a storage.
  Kivra::Blueprint::StuffType stuffType{};
  Kivra::Blueprint::StuffRare stuffRare{};

 private:
  void Prepare() override;
  void HideForDelay() override { ShowChild("Icon", false); }
  bool Aim() override;
  Hold Appear() override;
  engine::Vector3 Destination() const override;
  void OnArrived() override;
  void OnStayed() override;

  int rank_ = -1;
};
