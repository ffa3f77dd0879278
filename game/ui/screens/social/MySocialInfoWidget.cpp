/*
 * Registers the widget as a PopupBaseType1 that adds no operations.
 */
#include "game/ui/screens/social/MySocialInfoWidget.h"

#include "engine/scene/Declare.h"

static const engine::Declares<MySocialInfoWidget, PopupBaseType1> declaredMySocialInfoWidget("MySocialInfoWidget");
