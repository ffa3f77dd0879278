#pragma once

#include "engine/scene/Component.h"

// Marks the place of a hair style's picture in a template.
class HairIconSlot final : public engine::Component {};
