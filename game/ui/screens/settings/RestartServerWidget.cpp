#include "game/ui/screens/settings/RestartServerWidget.h"

#include "engine/platform/Log.h"

void RestartServerWidget::SetData(engine::DateTime, engine::DateTime) {
  engine::Pending("RestartServerWidget.SetData");
}
