#pragma once

#include "game/interaction/states/UIStateScreenView.h"

#include <functional>
#include <string>

class WidgetBase;

// Shows a screen over the town. The town gets no touches meanwhile.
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

  // The ID of the screen that is shown, or an empty string.
  static inline std::string CurrentWidgetID;

  std::string widgetID;
  GUIViewOption options;
  // Fills in the screen's fields before it opens.
  Initializer initializer;

 private:
  void MakeRoom() const;

  bool hasScreen_ = false;
};
