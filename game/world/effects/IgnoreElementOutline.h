#pragma once

#include "engine/scene/Component.h"

// The renderer of this object is left out when the thing that it belongs to is outlined.
class IgnoreElementOutline final : public engine::Component {};
