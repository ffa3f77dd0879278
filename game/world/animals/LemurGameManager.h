#pragma once

#include "game/foundation/ManagerBase.h"

// The game of the lemur that hides gems. (The beginning of it.)
class LemurGameManager final : public ManagerBase<LemurGameManager> {};
