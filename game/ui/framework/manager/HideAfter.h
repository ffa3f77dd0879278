#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Ref.h"

class WidgetBase;

// For the widget to run.
engine::Routine HideAfter(engine::Ref<WidgetBase> widget, double seconds);
