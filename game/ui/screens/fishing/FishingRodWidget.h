#pragma once

#include "game/ui/framework/layouts/PopupBaseType0.h"
#include "schema/design/Forward.h"

#include <memory>
#include <vector>

// Offers the fishing floats at the spot that the player has tapped, in pages.
class FishingRodWidget final : public PopupBaseType0 {
 public:
  static constexpr std::string_view kID = "Fishing Rod Widget";
  static constexpr int MaxSlotPerPage = 6;

  void Awake() override;
  void OnDestroy() override;
  void OnUpdateView() override;
  void OnNextPage() { TurnTo(currentPage + 1); }
  void OnPrevPage() { TurnTo(currentPage - 1); }
  void OnClickClose();
  void OnNavigateBack();

  Kivra::Blueprint::FishHabitat habitat{};

 private:
  // Lists the floats that the player can use, and the next ones to be unlocked.
  void UpdateDataSource();
  void AddButton(const Kivra::Blueprint::Stuff& stuff);
  void TurnTo(int page);

  engine::Ref<engine::SceneObject> buttons, target;
  std::vector<std::shared_ptr<const Kivra::Blueprint::Stuff>> fishingFloatStuffs;  // in the shown order
  int currentPage = 0, totalPage = 1;
};
