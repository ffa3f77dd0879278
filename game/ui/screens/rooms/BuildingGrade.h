#pragma once

#include "game/foundation/grid/InstanceID.h"
#include "game/ui/screens/shared/MaterialList.h"

#include <memory>
#include <optional>
#include <string>

class BuildingData;
namespace engine {
class Texture;
}

// One grade of a house, a shop, the aquarium or the beauty shop, with all that the screens show of it.
struct BuildingGrade {
  // Of() and After() return an empty optional if the design does not exist, and After() also after the last grade.
  static std::optional<BuildingGrade> Of(IdentifierType type, std::int32_t refID);
  static std::optional<BuildingGrade> After(IdentifierType type, std::int32_t refID);

  // Returns a building on the shown land, or nullptr. `buildingId` is ignored for the house.
  static std::shared_ptr<BuildingData> FindBuilding(IdentifierType type, std::int64_t buildingId);
  // Requests the next grade and locks the building until the answer. Returns false if `building` is nullptr or locked
  // already.
  static bool SendUpgrade(const std::shared_ptr<BuildingData>& building, std::int32_t nextRefId);

  std::shared_ptr<engine::Texture> Icon() const;

  std::int32_t ID = 0;
  std::string Name, Desc, Exterior;
  int BundleNumber = -1;
  int LevLimit = 0, QuestLimit = 0;
  bool Dummy = false;
  std::int32_t Price = 0;  // in coins; if it is not 0, no materials are needed
  MaterialList Materials;

  // How much the building has room for. Each kind of building uses different fields.
  std::string Size;
  int StandCount = 0, RiverFishTank = 0, SeaFishTank = 0;
};
