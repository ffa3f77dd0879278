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
  // Shows the picture `textureName`, or one that suits the prize if there is no such picture.
  void SetSlotIconAndAmount(Kivra::Blueprint::ContentType itemType, std::int32_t itemId, std::int32_t amount,
                            const std::string& textureName, float returnMultiplier);

  engine::Ref<engine::TextureWidget> _itemIcon;
  engine::Ref<engine::Label> _itemAmount;
  engine::Ref<engine::SceneObject> _chipTag;  // marks fragments of clothes
  engine::Ref<engine::SceneObject> edge;  // line between this segment and the next one, starting at the wheel's middle
};

// Arranges the prizes on a wheel, clockwise from the top. Prizes with the same picture share a segment.
class RouletteBoardItemPlacer final : public engine::Component {
 public:
  using Prize = std::shared_ptr<Kivra::Blueprint::CardBagContent>;

  // Returns the number of segments. If `rouletteID` is no wheel, returns -1 and leaves the board as it is.
  int SetRouletteItems(std::int32_t rouletteID);
  // Returns the number of the prize's segment, counted from 1, or 0 if the prize is not on the board. Compares
  // pictures, because the card bag for ten turns has other prizes with the same pictures.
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
