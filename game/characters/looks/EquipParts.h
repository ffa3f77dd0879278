#pragma once

#include "engine/scene/Component.h"

// What a character's model is put together from. (The beginning of it.)
class EquipParts final : public engine::Component {};
