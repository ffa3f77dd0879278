#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Ref.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace engine {
class Label;
class Template;
class TextureWidget;
}  // namespace engine

// A prize on the wheel. Its template is UI/WheelParts/BoardSlot.
class RouletteBoardItemSlot final : public engine::Component {
 public:
  // The picture of that name, or else one that suits the prize.
  void SetSlotIconAndAmount(Kivra::Blueprint::ContentType itemType, std::int32_t itemId, std::int32_t amount,
                            const std::string& textureName, float returnMultiplier);

  engine::Ref<engine::TextureWidget> _itemIcon;
  engine::Ref<engine::Label> _itemAmount;
  engine::Ref<engine::SceneObject> _chipTag;  // seen on parts of clothes
  engine::Ref<engine::SceneObject> edge;      // between its segment and the next one, drawn from the wheel's middle
};

// Lays the prizes out on a wheel, clockwise from the top. Those that have the same picture share a segment.
class RouletteBoardItemPlacer final : public engine::Component {
 public:
  using Prize = std::shared_ptr<Kivra::Blueprint::CardBagContent>;

  // The number of segments; -1 for what is no wheel, and then the board stays as it is.
  int SetRouletteItems(std::int32_t rouletteID);
  // From 1; 0 for a prize that is not on the board. Ten spins at once have prizes of their own, of the same pictures.
  int SegmentOf(std::int32_t contentID) const;

  std::shared_ptr<engine::Template> _itemSlot;

 private:
  struct Segment {
    std::string picture;
    std::vector<Prize> prizes;
  };
  static bool IsItemsCategorySame(const std::vector<Prize>& prizes);
  void IconBoxPlaceSet(std::vector<Segment> segments);

  std::vector<Segment> segments_;
};
