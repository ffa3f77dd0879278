#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

namespace engine {
class Template;
}
class AquariumInteriorData;

// Lists the fish in the aquarium's two tanks, one tank at a time.
class AquariumWidget final : public PopupBaseType1 {
 public:
  using Habitat = Kivra::Blueprint::FishHabitat;
  using Fishes = std::vector<std::shared_ptr<Kivra::Fish>>;
  static constexpr std::string_view kID = "Aquarium Widget";

  void Start() override;
  void OnUpdateView() override { RefreshView(); }
  void RefreshView();

  void OnClickSeaTab();
  void OnClickRiverTab();
  // `sender` is a slot. Its name is the number of its fish.
  void OnSellFish(engine::SceneObject* sender);
  void OnClickClose() { CloseView(); }

  engine::Ref<engine::SceneObject> expandView;  // the AquariumReleaseWidget
  std::shared_ptr<engine::Template> slotPrefab;
  Habitat activeHabitat{};

 private:
  void UpdateDataSource();
  void UpdateTabs();
  void UpdateList();
  void ChangeTab(Habitat habitat);
  Fishes& FishesOf(Habitat habitat);

  Fishes seaFishes, riverFishes;
  std::shared_ptr<AquariumInteriorData> interiorData;
};
