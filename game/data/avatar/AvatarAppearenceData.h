#pragma once

#include "game/data/town/CharacterAppearenceData.h"

// What an avatar looks like.
class AvatarAppearenceData final : public CharacterAppearenceData {};
