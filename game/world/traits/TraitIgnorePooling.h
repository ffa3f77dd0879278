#pragma once

#include "engine/scene/Component.h"

// Marks an object that is destroyed after use, instead of being put into a pool.
class TraitIgnorePooling final : public engine::Component {};
