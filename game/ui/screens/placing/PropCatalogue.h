#pragma once

#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <string>
#include <vector>

struct PropInfoData;

// Lists what the tabs of the catalogue offer on the shown land.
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

// Categories of the decorations in the shop.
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
// Returns the entries of a tab in the order in which they are shown. Only TabArtifactShop uses the category.
std::vector<std::shared_ptr<PropInfoData>> ListOf(int tab, int category);
// Returns the number on the tab's badge. Most things that cost crystals do not count.
int NewCountOf(int tab);

// Returns what may be built on the shown land. Empty on the home land.
std::vector<std::shared_ptr<Kivra::BuildInfo>> LandBuildings();
// Returns the address of the statue's contract, which differs between production and test servers.
const std::string& ContractAddressOf(const Kivra::Blueprint::ActivityBuilding& statue);

}  // namespace PropCatalogue
