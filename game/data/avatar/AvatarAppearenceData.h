#pragma once

#include "game/data/town/CharacterAppearenceData.h"

// The looks of an avatar.
class AvatarAppearenceData final : public CharacterAppearenceData {};
