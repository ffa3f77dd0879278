#pragma once

#include "engine/scene/Component.h"

// Marks a renderer that shows no selection, and does not fade with the rest of its object.
class TraitIgnoreSelectVFX final : public engine::Component {};
