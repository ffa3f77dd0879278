#pragma once

#include "engine/scene/Component.h"

// On the town's camera: draws a line around what is selected. (The beginning of it.)
class ElementOutline final : public engine::Component {};
