#pragma once

#include "engine/scene/SceneObject.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/grid/PropGrids.h"
#include "game/world/paths/TGridNode.h"
#include "schema/map/Grid.h"
#include "tests/support/EngineTest.h"

#include <string>
#include <vector>

namespace engine {
class AssetSource;
}

// A small map that a test draws as text.
class DrawnMap {
 public:
  DrawnMap();
  ~DrawnMap();

  // Loads a town from rows of letters, beginning with the lowest y: '.' is grass, '~' a river, 'e' the estate and '3'
  // its third level.
  void LoadTown(const std::vector<std::string>& rows);
  void PutLayer(std::string_view name, const engine::thrift::Record& layer);
  // Loads a room around cell (0, 0). It has floor everywhere, and walls at its lowest x and its lowest y.
  void LoadRoom(int width, int height);

  GridSystem& grids = GridSystem::Instance();

 private:
  std::shared_ptr<engine::AssetSource> archive_;
};

class CellsTest : public engine::EngineTest, protected DrawnMap {
 protected:
  // Makes an object from components and children in a template's XML, and returns its component of type T.
  template <class T>
  static T* Make(const std::string& content, const engine::Vector3& position = {}) {
    return MakeObject(content, position)->GetComponent<T>();
  }
  static engine::SceneObject* MakeObject(const std::string& content, const engine::Vector3& position = {});
  static void Pass(double seconds);

  TGridNode& NodeAt(bool outdoor, float x, float z);
  // Returns the town's cells that paths cannot cross, row by row.
  std::vector<GridPos> Blocked();
};
