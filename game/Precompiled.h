#pragma once

// What most of the game uses and what seldom changes: a change to any of these builds all of it again.
#include "engine/Precompiled.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
