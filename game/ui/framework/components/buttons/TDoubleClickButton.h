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

// Guards a button that spends crystals, or takes the player away. When the player wants it so (a setting), the first
// click asks above the button, and only a second one does what the button is for. One button in the whole game asks at
// a time.
class TDoubleClickButton final : public engine::Component {
 public:
  // The one that asks now, if any.
  static engine::Ref<TDoubleClickButton> current;

  // The one of a button that can spend crystals, which says so. It is switched off while that costs none.
  static TDoubleClickButton* BeforeCrystals(engine::SceneObject* button);
  // For a price that can change: what the button costs now, or 0 when that is no crystals. Who was asked about fewer is
  // asked anew, and who has too few is not asked. It also guards what the screen has listed meanwhile.
  static void SetPrice(engine::SceneObject* button, std::int32_t crystals);
  // To be called when the clicks of a button were listed anew: from then on they are guarded, too.
  static void CheckUpdate(engine::SceneObject* object);
  // Takes back the object's question.
  static void ForceDisable(engine::SceneObject* object);

  std::string ShowPrefabName;  // of the question; empty for the usual one
  std::string question;        // the key of its words, which tell what the button does; without them it tells nothing
  // Whose clicks are guarded: the first of these that has any. Those on the same object when none are given.
  engine::Ref<TSaleItemButton> saleItemTarget;
  engine::Ref<engine::EventTrigger> target;
  engine::Ref<engine::Button> buttonTarget;
  engine::Ref<engine::Panel> externalPanel;  // the question lies above it; else above the button's own panel
  Core::Func<bool> shouldConfirmOnClick;     // whether to ask at all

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
  // Does what the button is for.
  void Run();

  bool isEnabled = false;       // the next click counts
  std::int32_t price_ = 0;      // about which it asks
  engine::Event targetOnClick;  // what was listed before this took its place
  engine::Ref<engine::SceneObject> crystalConfirm;
};
