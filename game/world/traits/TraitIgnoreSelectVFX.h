#pragma once

#include "engine/scene/Component.h"

// Marks what shows no selection and doesn't fade with the rest.
class TraitIgnoreSelectVFX final : public engine::Component {};
