#pragma once

#include "game/ui/screens/shared/WorldMarker.h"

#include <cstdint>
#include <vector>

namespace engine {
class Grid;
}

// Shows above a factory or a specialty maker which kinds of products wait there to be collected.
class FactoryCompleteWidget final : public WorldMarker {
 public:
  static constexpr std::string_view kID = "FactoryComplete Widget";
  static constexpr float bgWidthDefault = 100, bgWidthGap = 86;  // width for the first item, and for each further one

  void ShowCompleteProducts(const std::vector<std::int32_t>& itemIDs);
  void FloatOver(engine::SceneObject* workshop);

  engine::Ref<engine::Grid> itemsGrid;

 private:
  bool IsSeen() const override;
};
