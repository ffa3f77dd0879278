/*
 * Registers the screen by name, with no fields or operations of its own.
 */
#include "game/ui/screens/news/FameEffectWidget.h"

#include "engine/scene/Declare.h"

static const engine::Declares<FameEffectWidget, PopupBaseType1> declaredFameEffectWidget("FameEffectWidget");
