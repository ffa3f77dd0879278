#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Ref.h"

class WidgetBase;

// Hides the widget after so many seconds. Start this routine on the widget.
engine::Routine HideAfter(engine::Ref<WidgetBase> widget, double seconds);
