#pragma once

#include "game/interaction/UIStateBase.h"

enum class FullScreenUI : std::int32_t { BuyItem = 0 };

// Shows a separate interface. If `turnOffBackground` is true, neither the town nor the usual interface is drawn
// meanwhile.
class UIStateFullScreenView final : public UIStateBase {
 public:
  UIStateFullScreenView(FullScreenUI fsUI, bool turnOffBackground, Core::Action<engine::SceneObject*> initializer)
      : UIStateBase(UIState::FullScreenView),
        fsUI(fsUI),
        turnOffBackground(turnOffBackground),
        initializer(std::move(initializer)) {}

  void Enter() override;
  void Leave() override;
  InputResult OnTouchBegin(engine::SceneObject*, const Ray&, const Vector3&) override {
    return InputResult::OverrideAndReturn;
  }

 private:
  void ShowBackground(bool shown) const;

  FullScreenUI fsUI;
  bool turnOffBackground;
  Core::Action<engine::SceneObject*> initializer;
  engine::Ref<engine::SceneObject> uiObject;
};
