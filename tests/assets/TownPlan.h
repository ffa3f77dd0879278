#pragma once

#include "game/foundation/grid/GridPos.h"
#include "game/foundation/grid/GridRect.h"
#include "schema/design/Building.h"
#include "tests/assets/AssetsTest.h"

#include <string>
#include <vector>

// A test that knows the things of the invented world's town, and puts them where the game puts them.
class TownPlan : public AssetsTest {
 protected:
  struct Thing {
    std::string archive, name;
    GridPos cell;
    Kivra::Blueprint::Direction direction;
    nlohmann::json row;     // row of the table that tells the thing's footprint
    nlohmann::json record;  // the thing's record in the town
    bool isDropped = false;

    GridRect Footprint() const;
    engine::Vector3 Place() const;
  };

  // Returns all things that take cells. A crop takes none of its own.
  std::vector<Thing> Things() const;
  engine::SceneObject* Show(const Thing& thing, const std::string& switches = {}) const;
  static nlohmann::json RowOf(const std::string& table, const nlohmann::json& number);

  const nlohmann::json town = ReadTown();

 private:
  static nlohmann::json ReadTown();
};
