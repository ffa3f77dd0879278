#pragma once

#include "game/interaction/UIStateBase.h"

#include <functional>
#include <string>

class WidgetBase;

// A view takes the screen; behind it the town rests. (The beginning of it.)
class UIStateGUIView final : public UIStateBase {
 public:
  using Initializer = std::function<void(WidgetBase&)>;

  UIStateGUIView(std::string widgetID, GUIViewOption options, Initializer initializer = {})
      : UIStateBase(UIState::GUIView),
        widgetID(std::move(widgetID)),
        options(options),
        initializer(std::move(initializer)) {}

  void Enter() override;
  void Leave() override;
  InputResult OnZoom(float) override { return InputResult::OverrideAndReturn; }

  std::string widgetID;
  GUIViewOption options;
  // Fills in the widget, which has been made for this occasion.
  Initializer initializer;
};
