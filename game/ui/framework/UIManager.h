#pragma once

#include "game/core/ManagerBase.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace engine {
class Component;
}
class SystemResult;
class UIStateBase;

// What the player is doing. (The beginning of it.)
enum class UIState : std::int32_t {
  Dialog = 10,
  BirdsEyeView = 13,
  PlaceOutdoorReady = 20,
  PlaceOutdoor = 21,
  PlaceOutdoorSelect = 22,
  PondFishing = 38
};
enum class GUIViewOption : std::int32_t { Default = 2 };

// What the player can do at the moment, and what the interface shows. (The beginning of it.)
class UIManager final : public ManagerBase<UIManager>, public IUpdatable {
 public:
  void Update() override {}
  // What becomes of the player after a failure.
  enum class ResultAction : std::int32_t { Default = 0, RemainTown = 1, BackToMyTown = 2 };

  // Tells the player what went wrong, and does what follows from it.
  void ProcessSystemResult(std::shared_ptr<SystemResult> result, ResultAction action);
  // Whether a screen may open by itself now.
  bool IsFreeUIState() const;
  UIState GetCurrentState() const;
  void ChangeState(std::shared_ptr<UIStateBase> state);
  // What the player can do when nothing else is going on.
  void ChangeToBasicState();
  // Opens a view that takes the whole screen. Before it shows, the callback fills it in.
  template <class T>
  void ChangeToGUIView(std::string_view widgetID, GUIViewOption options, const std::function<void(T&)>& initialize) {
    ChangeToGUIView(widgetID, options, [initialize](engine::Component& widget) {
      if (auto* view = dynamic_cast<T*>(&widget)) initialize(*view);
    });
  }
  void ChangeToGUIView(std::string_view widgetID, GUIViewOption options,
                       const std::function<void(engine::Component&)>& initialize);
  // The view that takes the screen, and the one before it.
  const std::string& CurrentViewWidgetID() const { return _currentViewWidgetID; }
  const std::string& BeforeViewWidgetID() const { return _beforeViewWidgetID; }
  // A tutorial has the player in hand.
  bool IsTutorialMode() const;
  bool IsActiveHudTips() const;
  void HideHudTips();
  // A tutorial is due, here and now.
  bool HasTutorial() const;
  // Lines up pop-ups for the events that run now.
  void AddEventPopup();

  // Hears of the results as long as there are no pop-ups for them.
  std::function<void(const SystemResult&, ResultAction)> ResultListener;

 private:
  std::string _currentViewWidgetID, _beforeViewWidgetID;
};
