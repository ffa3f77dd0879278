/*
 * Puts a confirmation step in front of a button by swapping callback lists. TakeClicks moves the
 * button's callbacks into `targetOnClick` and leaves OnClickHandler in their place, and
 * GiveClicksBack reverses that. The first click shows the question and sets `isEnabled`; the
 * second, on the button or on the question, goes through Run, which raises the stored callbacks.
 * Hide returns to the state before the first click, and the shared `current` lets a click on one
 * button close the question of another.
 */
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/controls/EventTrigger.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/foundation/Debug.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/ui/framework/dialogs/CrystalUseConfirmWidget.h"
#include "game/ui/screens/shop/TSaleItemButton.h"

#include <algorithm>

using engine::Event;
using engine::SceneObject;

constexpr std::string_view kUsualQuestion = "CrystalUseConfirm Widget";
constexpr std::string_view kGuard = "OnClickHandler";

template <class Declaration>
void TDoubleClickButton::Declare(Declaration& type) {
  type.Field("ShowPrefabName", &TDoubleClickButton::ShowPrefabName);
  type.Field("question", &TDoubleClickButton::question);
  type.Field("saleItemTarget", &TDoubleClickButton::saleItemTarget);
  type.Field("target", &TDoubleClickButton::target);
  type.Field("buttonTarget", &TDoubleClickButton::buttonTarget);
  type.Field("externalPanel", &TDoubleClickButton::externalPanel);
  // A field, so that a copied button keeps its callbacks.
  type.Field("targetOnClick", &TDoubleClickButton::targetOnClick);
  type.Operation(std::string(kGuard), &TDoubleClickButton::OnClickHandler);
}
static const engine::Declares<TDoubleClickButton> declaredTDoubleClickButton("TDoubleClickButton", [](auto& type) {
  TDoubleClickButton::Declare(type);
});

engine::Ref<TDoubleClickButton> TDoubleClickButton::current;

TDoubleClickButton* TDoubleClickButton::BeforeCrystals(SceneObject* button) {
  auto* guard = GOHelper::GetOrAddComponent<TDoubleClickButton>(button);
  guard->question = "Crystal_TouchAgain";
  return guard;
}

void TDoubleClickButton::SetPrice(SceneObject* button, std::int32_t crystals) {
  auto* guard = BeforeCrystals(button);
  // The question was answered for the old price. If it goes from 10 to 20, the player has to be
  // asked again; from 20 to 10, the open question may stay.
  if (crystals > guard->price_) guard->Hide();
  guard->price_ = crystals;
  // Reads the price and the balance at the time of the click. At a price of 50, a player with 49
  // crystals gets no question, and the first click runs the action directly. The function is
  // stored in the guard itself, which is why it can hold a plain pointer to it.
  guard->shouldConfirmOnClick = [guard] { return Me().Money->Crystal() >= guard->price_; };
  guard->SetEnabled(crystals > 0);
  // A guard that was enabled before also has to take over callbacks that have been set since.
  CheckUpdate(button);
}

void TDoubleClickButton::CheckUpdate(SceneObject* object) {
  auto* guard = object->GetComponent<TDoubleClickButton>();
  if (guard && guard->IsActiveAndEnabled()) guard->TakeClicks();
}

void TDoubleClickButton::ForceDisable(SceneObject* object) {
  if (auto* guard = object->GetComponent<TDoubleClickButton>()) guard->Hide();
}

void TDoubleClickButton::OnEnable() { TakeClicks(); }

void TDoubleClickButton::OnDisable() {
  GiveClicksBack();
  Hide();
}

// Pairs each list with its component, which Run needs as the sender. The order decides which list
// TakeClicks prefers.
std::vector<TDoubleClickButton::Clicks> TDoubleClickButton::FindClicks() const {
  std::vector<Clicks> found;
  if (saleItemTarget) found.emplace_back(saleItemTarget.Get(), &saleItemTarget->onClick);
  if (target) found.emplace_back(target.Get(), &target->onClick);
  if (buttonTarget) found.emplace_back(buttonTarget.Get(), &buttonTarget->onClick);
  return found;
}

std::shared_ptr<Event::Call> TDoubleClickButton::FindGuard(const Event& clicks) const {
  auto* operation = Type().FindOperation(kGuard);
  // Both parts have to match, because the list can also hold calls to other components.
  auto isGuard = [&](auto& call) { return call->component == this && call->operation == operation; };
  auto found = std::ranges::find_if(clicks.Calls(), isGuard);
  return found == clicks.Calls().end() ? nullptr : *found;
}

void TDoubleClickButton::TakeClicks() {
  // During a cutscene the lists stay as they are, so a button that is not guarded yet acts on its
  // first click. It takes another OnEnable or CheckUpdate to guard it afterwards.
  if (CutsceneManager::Instance().IsPlaying()) return;
  if (!saleItemTarget) saleItemTarget = GetComponent<TSaleItemButton>();
  if (!target) target = GetComponent<engine::EventTrigger>();
  if (!buttonTarget) buttonTarget = GetComponent<engine::Button>();
  // An earlier takeover has to be undone first. Otherwise OnClickHandler would itself end up in
  // `targetOnClick`, and Run would call it again without end.
  GiveClicksBack();
  if (!GameConfig::CurrentSetting::DiaDoubleTouch) return Hide();
  for (auto& [owner, clicks] : FindClicks()) {
    if (clicks->IsEmpty()) continue;
    targetOnClick = *clicks;
    *clicks = Event();
    clicks->Add(this, kGuard);
    // `targetOnClick` has room for the callbacks of one list only.
    break;
  }
}

// Restores the button's own callbacks, followed by those that the screen has added meanwhile. If the screen has
// replaced the whole list, the new list stays as it is.
void TDoubleClickButton::GiveClicksBack() {
  for (auto& [owner, clicks] : FindClicks()) {
    auto guard = FindGuard(*clicks);
    if (!guard) continue;
    clicks->Remove(guard);
    Event added = *clicks;
    *clicks = targetOnClick;
    // If A is stored and the list held the guard and then C, the result is A, C. A call without an
    // operation is a plain callback; a call whose component is gone is dropped.
    for (auto& call : added.Calls()) {
      if (!call->operation) {
        clicks->Add(call->callback);
      } else if (call->component) {
        clicks->Add(call->component.Get(), call->operation->Name, call->argument);
      }
    }
  }
  // Cleared even if no list held the guard, so that the callbacks of a replaced list cannot come
  // back later.
  targetOnClick = Event();
}

void TDoubleClickButton::Run() {
  for (auto& [owner, clicks] : FindClicks()) {
    // If the guard is in none of the lists, nothing runs, even when the click came from a question
    // that is still open.
    if (!FindGuard(*clicks)) continue;
    Event listed = targetOnClick;  // a copy, because the callbacks may change the list
    return listed.Raise(engine::Ref<engine::Component>(owner));
  }
}

void TDoubleClickButton::OnClickHandler() {
  engine::Ref<TDoubleClickButton> self = this;
  if (isEnabled) {
    current = nullptr;
    Run();
    // The callbacks may destroy this component. `self` is then empty, and Hide must not be called.
    if (self) Hide();
    return;
  }
  if (current) current->Hide();
  Hide();
  bool asks = !shouldConfirmOnClick || shouldConfirmOnClick();
  asks ? Show() : Run();
}

void TDoubleClickButton::Show() {
  current = this;
  // Set before the template is loaded, so if that fails, the next click still runs the action.
  isEnabled = true;
  std::string name = fmt::format("Prefabs/Widgets/{}", ShowPrefabName.empty() ? kUsualQuestion : ShowPrefabName);
  auto looks = engine::Resources::Load<engine::Template>(name);
  if (!looks) return DCon::LogError("Cannot found: {}", name);
  crystalConfirm = SceneObject::Instantiate(looks->Root(), object);
  crystalConfirm->SetLocalPosition({});
  if (auto* bubble = crystalConfirm->GetComponent<CrystalUseConfirmWidget>()) {
    // If the bubble belongs to another panel than the button, it can still be touched in the frame in which the button
    // is destroyed.
    bubble->SetOnClickHandler(engine::Guarded(this, [this] { OnClickHandler(); }));
    if (!question.empty()) bubble->SetText(question);
  }
  engine::Panel* below = externalPanel ? externalPanel.Get() : GetComponentInParent<engine::Panel>();
  auto* panel = GOHelper::GetOrAddComponent<engine::Panel>(crystalConfirm.Get());
  // If the panel below has depth 5, the question gets 6.
  if (below) panel->depth = below->depth + 1;
}

void TDoubleClickButton::Hide() {
  if (crystalConfirm) crystalConfirm->Destroy();
  crystalConfirm = nullptr;
  // Another button may have become `current` meanwhile, and its question has to stay registered.
  if (current == this) current = nullptr;
  isEnabled = false;
}
