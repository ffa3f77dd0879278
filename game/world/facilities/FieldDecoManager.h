#pragma once

#include "game/core/ManagerBase.h"

// The decorations that players have put up outdoors. (The beginning of it.)
class FieldDecoManager final : public ManagerBase<FieldDecoManager> {};
