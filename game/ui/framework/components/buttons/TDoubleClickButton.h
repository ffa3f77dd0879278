#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/foundation/Action.h"

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

namespace engine {
class Button;
class EventTrigger;
class Panel;
}  // namespace engine
class TSaleItemButton;

// Asks the player to confirm a click on a button, for example one that spends crystals. The first click shows a
// question above the button, and only a second click runs the button's action. Players can switch this off in the
// settings. Only one button at a time asks.
class TDoubleClickButton final : public engine::Component {
 public:
  // The button that is asking now, or nullptr.
  static engine::Ref<TDoubleClickButton> current;

  // Adds this component to a button, with the question about spending crystals. Disable the component while the button
  // costs no crystals.
  static TDoubleClickButton* BeforeCrystals(engine::SceneObject* button);
  // Sets the button's price; 0 if it costs no crystals. If the price rises while the button is asking, the question
  // closes. The button does not ask if the player has too few crystals. Also calls CheckUpdate().
  static void SetPrice(engine::SceneObject* button, std::int32_t crystals);
  // Call this after changing the callbacks of a guarded button, so that the new ones are guarded, too.
  static void CheckUpdate(engine::SceneObject* object);
  // Closes the question of this object's button.
  static void ForceDisable(engine::SceneObject* object);

  std::string ShowPrefabName;  // template of the question; empty for the usual one
  // Key of the question's text, which says what the button does; if empty, the template's text stays.
  std::string question;
  // The component whose clicks are guarded: the first of these three that has callbacks. A component that is nullptr is
  // looked for on the same object.
  engine::Ref<TSaleItemButton> saleItemTarget;
  engine::Ref<engine::EventTrigger> target;
  engine::Ref<engine::Button> buttonTarget;
  // The question is drawn over this panel; nullptr: over the button's own.
  engine::Ref<engine::Panel> externalPanel;
  Core::Func<bool> shouldConfirmOnClick;  // returns whether to ask; empty: always

  void Show();
  void Hide();
  void OnClickHandler();

  void OnEnable() override;
  void OnDisable() override;

  template <class Declaration>
  static void Declare(Declaration& type);

 private:
  using Clicks = std::pair<engine::Component*, engine::Event*>;
  std::vector<Clicks> FindClicks() const;
  std::shared_ptr<engine::Event::Call> FindGuard(const engine::Event& clicks) const;
  void TakeClicks();
  void GiveClicksBack();
  // Runs the button's action.
  void Run();

  bool isEnabled = false;       // whether the next click runs the button's action
  std::int32_t price_ = 0;      // the price that SetPrice has set, in crystals
  engine::Event targetOnClick;  // the button's own callbacks, which this component has replaced
  engine::Ref<engine::SceneObject> crystalConfirm;
};
