#pragma once

#include "engine/scene/Component.h"

// Marks, on a template, the place of a hair style's picture.
class HairIconSlot final : public engine::Component {};
