#pragma once

#include "engine/scene/Component.h"

// Excludes the renderer of this object from the outline that ElementStencil draws.
class IgnoreElementOutline final : public engine::Component {};
