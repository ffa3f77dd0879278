#pragma once

#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

#include <cstdint>

namespace engine {
class Label;
}

// A button that chooses how many pieces go into a box. Each number has its price in wood.
class PackingCountConfig final : public engine::Component {
 public:
  void SetDefaultCount(const Kivra::Blueprint::WrapBox& box);
  // Glass stars cost no wood.
  void SetGlassStarCropCount(std::int32_t count) { Set(count, 0); }
  void SetSelected(bool isSelected);

  std::int32_t PackingCount() const { return packingCount; }
  std::int32_t NeedItemCount() const { return needItemCount; }

  engine::Ref<engine::Label> label;
  engine::Ref<engine::SceneObject> selected;

 private:
  void Set(std::int32_t count, std::int32_t wood);

  std::int32_t packingCount = 0, needItemCount = 0;
};
