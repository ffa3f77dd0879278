#pragma once

#include "game/ui/framework/UIStateBase.h"

// Touches mean nothing.
class UIStateIdle final : public UIStateBase {};
