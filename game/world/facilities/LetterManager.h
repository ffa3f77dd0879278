#pragma once

#include "game/core/ManagerBase.h"

// The letters that lie about in the town. (The beginning of it.)
class LetterManager final : public ManagerBase<LetterManager> {};
