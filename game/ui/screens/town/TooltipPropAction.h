#pragma once

#include "game/ui/framework/layouts/PopupBaseTooltip.h"

#include <cstdint>

enum class IdentifierType : std::int32_t;

// Explains something that can be put up in the town. (The beginning of it.)
class TooltipPropAction final : public PopupBaseTooltip {
 public:
  void UpdateView(std::int32_t refId, engine::SceneObject* target, IdentifierType type, bool changeMode,
                  bool brandShop);
};
