#include "game/ui/framework/dialogs/CrystalUseConfirmWidget.h"

#include "engine/scene/Declare.h"
#include "engine/tween/ScaleTween.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/controls/EventTrigger.h"
#include "game/ui/framework/components/content/TLocalizedString.h"

#include <utility>

static const engine::Declares<CrystalUseConfirmWidget> declaredCrystalUseConfirmWidget("CrystalUseConfirmWidget");

constexpr std::string_view kMessage = "Child/Msg";

void CrystalUseConfirmWidget::SetOnClickHandler(std::function<void()> onClick) {
  engine::Event& clicks = object->At<engine::EventTrigger>(kMessage)->onClick;
  clicks.Clear();
  clicks.Add(std::move(onClick));
}

void CrystalUseConfirmWidget::SetText(const std::string& stringID) {
  auto* text = object->At<TLocalizedString>("Child/Msg/Label");
  text->stringID = stringID;
  text->UpdateString();
}

// Moves the bubble out of the lists around it, because they would cut it off. Returns the panel on which it then lies.
engine::Panel& CrystalUseConfirmWidget::LeaveLists(engine::Panel& panel) {
  engine::Panel* sheet = &panel;
  for (engine::Panel* each = &panel; each; each = each->PanelAbove()) {
    if (each->clips && each->PanelAbove()) sheet = each->PanelAbove();
  }
  if (sheet == &panel) return panel;
  button_ = object->Parent();
  list_ = &panel;
  object->SetParent(sheet->object);
  return *sheet;
}

void CrystalUseConfirmWidget::LateUpdate() {
  if (!button_ || !list_) return;
  object->SetPosition(button_->Position());
  object->At("Child")->SetActive(list_->Shows(button_->Position()));
}

// Moves the bubble onto the screen, while its tail stays at the button. If there is no room above the button, the
// bubble hangs below it.
void CrystalUseConfirmWidget::MoveIntoView(const engine::Panel& panel) {
  engine::SceneObject *message = object->At(kMessage), *tail = message->At("Arrow");
  engine::Bounds place = message->GetComponent<engine::Widget>()->BoundsIn(*panel.object);
  const engine::Vector3 missing = panel.ConstrainOffset(place.Min().XY(), place.Max().XY()), aside{missing.x, 0, 0};
  if (missing.y < 0) {
    for (engine::SceneObject* part : {message, tail}) part->SetLocalPosition(part->LocalPosition() * -1);
    tail->SetLocalAngles({0, 0, 180});
  }
  message->SetLocalPosition(message->LocalPosition() + aside);
  tail->SetLocalPosition(tail->LocalPosition() - aside);
}

void CrystalUseConfirmWidget::Start() {
  // Puts the bubble above everything else on the button's panel.
  engine::SceneObject* button = object->Parent();
  if (auto* panel = button ? button->GetComponentInParent<engine::Panel>(true) : nullptr) {
    int depth = panel->NextFreeDepth();
    for (auto* widget : object->GetComponentsInChildren<engine::Widget>(true)) widget->depth = widget->depth + depth;
    MoveIntoView(LeaveLists(*panel));
  }
  auto* growth = object->At<engine::ScaleTween>(kMessage);
  growth->ResetToBeginning();
  growth->PlayForward();
}
