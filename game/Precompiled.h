#pragma once

// Headers that most of the game includes and that seldom change. A change to any of them rebuilds the whole game.
#include "engine/Precompiled.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
