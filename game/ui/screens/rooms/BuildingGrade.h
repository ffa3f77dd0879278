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

// One grade of a house, a shop, the aquarium or the beauty shop, as the screens tell of it.
struct BuildingGrade {
  // Nothing for a design that the tables lack, and after the last grade.
  static std::optional<BuildingGrade> Of(IdentifierType type, std::int32_t refID);
  static std::optional<BuildingGrade> After(IdentifierType type, std::int32_t refID);

  // The building of that number on the page that is shown.
  static std::shared_ptr<BuildingData> FindBuilding(IdentifierType type, std::int64_t buildingId);
  // Asks for its next grade, and keeps it locked until the answer. False when something is being asked already.
  static bool SendUpgrade(const std::shared_ptr<BuildingData>& building, std::int32_t nextRefId);

  std::shared_ptr<engine::Texture> Icon() const;

  std::int32_t ID = 0;
  std::string Name, Desc, Exterior;
  int BundleNumber = -1;
  int LevLimit = 0, QuestLimit = 0;
  bool Dummy = false;
  std::int32_t Price = 0;  // in coins; when there is one, the materials are not asked for
  MaterialList Materials;

  // What it has room for, each for its kind.
  std::string Size;
  int StandCount = 0, RiverFishTank = 0, SeaFishTank = 0;
};
