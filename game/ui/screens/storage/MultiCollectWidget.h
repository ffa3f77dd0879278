#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/design/Forward.h"

// Collects all ripe crops, or all finished products, at once. (The beginning of it.)
class MultiCollectWidget final : public PopupBaseType1 {
 public:
  Kivra::Blueprint::MultiCollectType collectType{};
};
