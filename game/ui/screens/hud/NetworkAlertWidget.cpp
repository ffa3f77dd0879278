/*
 * Registers the widget under its own name and hands both wait calls to engine::Pending, each with
 * its own label.
 */
#include "game/ui/screens/hud/NetworkAlertWidget.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<NetworkAlertWidget, WidgetBase> declared("NetworkAlertWidget");

void NetworkAlertWidget::ShowUIWait() { engine::Pending("NetworkAlertWidget.ShowUIWait"); }
void NetworkAlertWidget::HideUIWait() { engine::Pending("NetworkAlertWidget.HideUIWait"); }
