#pragma once

#include "game/interaction/states/UIStateScreenView.h"

#include <functional>
#include <string>

class WidgetBase;

// A view takes the screen; behind it the town rests.
class UIStateGUIView final : public UIStateScreenView {
 public:
  using Initializer = std::function<void(WidgetBase&)>;

  UIStateGUIView(std::string widgetID, GUIViewOption options, Initializer initializer = {})
      : UIStateScreenView(UIState::GUIView),
        widgetID(std::move(widgetID)),
        options(options),
        initializer(std::move(initializer)) {}

  void Enter() override;
  void Leave() override;
  void Update() override;

  // Of the view that is shown; empty when there is none.
  static inline std::string CurrentWidgetID;

  std::string widgetID;
  GUIViewOption options;
  // Fills in the widget, which has been made for this occasion.
  Initializer initializer;

 private:
  void MakeRoom() const;

  bool hasScreen_ = false;
};
