#pragma once

#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <string>
#include <vector>

struct PropInfoData;

// What the tabs of the catalogue have to offer on the page of the town that is shown.
namespace PropCatalogue {

enum Tab : int {
  TabDeco = -1,
  TabFarmTree,
  TabRanch,
  TabFactory,
  TabBuilding,
  TabFacility,
  TabArtifactShop,
  TabFacilityBag,
  TabArtifactBag,
  TabWorshipStatue
};

// Of the decorations in the shop.
enum Category : int {
  CategoryAll,
  CategorySpecialty,
  CategoryFloor,
  CategoryProp,
  CategoryFence,
  CategoryDeco,
  CategoryPlant,
  CategoryBuilding,
  CategoryNamePlate
};

bool IsTabShown(int tab);
// In the order in which they are shown.
std::vector<std::shared_ptr<PropInfoData>> ListOf(int tab, int category);
// How many more things of that tab the player may place.
int NewCountOf(int tab);

// What may be built on the land that is shown; nothing on the home page.
std::vector<std::shared_ptr<Kivra::BuildInfo>> LandBuildings();
// On the servers that the game is talking to.
const std::string& ContractAddressOf(const Kivra::Blueprint::ActivityBuilding& statue);

}  // namespace PropCatalogue
