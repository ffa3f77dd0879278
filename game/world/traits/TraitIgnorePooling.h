#pragma once

#include "engine/scene/Component.h"

// Marks what is used once and then destroyed, never put aside for the next time.
class TraitIgnorePooling final : public engine::Component {};
