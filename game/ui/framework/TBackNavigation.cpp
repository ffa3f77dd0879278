#include "game/ui/framework/TBackNavigation.h"

#include "engine/scene/Declare.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/framework/dialogs/QuestionWidget.h"

#include <algorithm>
#include <vector>

static const engine::Declares<TBackNavigation> declaredTBackNavigation("TBackNavigation", [](auto& type) {
  type.Field("target", &TBackNavigation::target);
  type.Field("overrideKey", &TBackNavigation::overrideKey);
  type.Field("sendMessage", &TBackNavigation::sendMessage);
});

// The enabled components, in the order in which they were enabled.
static std::vector<TBackNavigation*>& List() {
  static auto& list = *new std::vector<TBackNavigation*>;
  return list;
}

void TBackNavigation::OnEnable() { List().push_back(this); }
void TBackNavigation::OnDisable() { std::erase(List(), this); }

// Whether the object shows a picture that fills the screen.
static bool HasPicture(const engine::SceneObject& object) {
  const engine::ComponentType* viewer = engine::ComponentType::Find("InfoImageWidget");
  auto isViewer = [viewer](const engine::Component* one) { return viewer && one->Type().Is(*viewer); };
  return std::ranges::any_of(object.GetComponents<engine::Component>(), isViewer);
}

TBackNavigation* TBackNavigation::Choose() {
  if (List().empty()) return nullptr;
  TBackNavigation* last = List().back();
  if (!CutsceneManager::Instance().IsPlaying()) return last;
  // During a lesson the game itself gets the back key, unless a picture or the question whether to quit lies above the
  // town.
  auto* question = last->GetComponent<QuestionWidget>();
  bool isOverScene = (question && question->applicationQuit) || HasPicture(*last->object);
  return isOverScene ? last : List().front();
}

bool TBackNavigation::IsForPlacing(const engine::SceneObject& receiver) {
  if (receiver.Name().find("Game Main") == std::string::npos) return false;
  UIState state = UIManager::Instance().GetCurrentState();
  return state == UIState::PlaceOutdoorReady || state == UIState::PlaceOutdoor || state == UIState::PlaceOutdoorSelect;
}

void TBackNavigation::OnPressBackKey() {
  // If a button that spends crystals is asking for a second touch, the key only takes back that question.
  if (TDoubleClickButton::current) return TDoubleClickButton::current->Hide();
  TBackNavigation* chosen = Choose();
  if (!chosen || chosen->overrideKey) return;
  engine::SceneObject* receiver = chosen->target ? chosen->target.Get() : chosen->object;
  if (!receiver->IsActive() || IsForPlacing(*receiver)) return;
  receiver->SendMessage(chosen->sendMessage.empty() ? "OnNavigateBack" : chosen->sendMessage);
}
