#pragma once

#include "game/core/jobs/JobHelper.h"
#include "game/ui/framework/WidgetManager.h"

#include <string>
#include <utility>

// Queues an action on a widget. It runs if the widget is open when the job's turn comes.
template <class Widget>
void WithWidget(std::string widgetID, Core::Action<Widget*> action) {
  JobHelper::Push([widgetID = std::move(widgetID), action = std::move(action)] {
    WidgetManager::Instance().TryWith<Widget>(widgetID, action);
  });
}

template <class Widget>
void WithWidget(Core::Action<Widget*> action) {
  WithWidget<Widget>(std::string(Widget::kID), std::move(action));
}
