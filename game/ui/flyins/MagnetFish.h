#pragma once

#include "game/ui/flyins/Magnet.h"
#include "schema/design/Forward.h"

// A fish from the pond, on its way to its place among the best catches. When it is there, the next cast is due.
class MagnetFish final : public Magnet {
 public:
  void SetItemTexture(std::shared_ptr<engine::Texture> texture, Kivra::Blueprint::StuffType type,
                      Kivra::Blueprint::StuffRare rare);
  // Those on their way go on unseen, for a screen has come up.
  static void HideAll();

  std::int32_t value = 0;  // its size
  // Of a catch that goes into a storage.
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
