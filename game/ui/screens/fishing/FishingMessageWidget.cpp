#include "game/ui/screens/fishing/FishingMessageWidget.h"

#include "engine/scene/Declare.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/interaction/fishing/UIStateFishingResult.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/content/TLocalizedString.h"
#include "game/ui/screens/aquarium/AquariumWidget.h"
#include "schema/design/Fish.h"
#include "schema/wire/Fish.h"

using Kivra::Blueprint::FishHabitat;

static const engine::Declares<FishingMessageWidget, WidgetBase> declaredFishingMessageWidget(
    "FishingMessageWidget", [](auto& type) {
      type.Operation("OnClickViewKeepnet", &FishingMessageWidget::OnClickViewKeepnet);
      type.Operation("OnClickClose", &FishingMessageWidget::OnClickClose);
      type.Operation("OnNavigateBack", &FishingMessageWidget::OnClickClose);
    });

// Returns the habitat of the first fish in the net, or an empty optional if the net is empty.
static std::optional<FishHabitat> HabitatOfCatch() {
  const auto& net = Me().Keepnet;
  if (net.empty()) return {};
  auto fish = Designs().Fish->Item(net[0]->FishRef());
  return fish ? fish->Habitat() : FishHabitat::River;
}

void FishingMessageWidget::Start() {
  bool isNetFull = message == FishingMessage::FishNetFull;
  engine::SceneObject* shown = object->At(isNetFull ? "MSG_FishNetFull" : "MSG_AquariumFull");
  shown->SetActive(true);
  auto habitat = HabitatOfCatch();
  if (!habitat) return;
  if (isNetFull) {
    auto* caption = object->At<TLocalizedString>("Yes/O");
    caption->stringID = "OK";
    caption->UpdateString();
  } else {
    shown->At("Aquarium/Sea")->SetActive(habitat == FishHabitat::Sea);
    shown->At("Aquarium/River")->SetActive(habitat == FishHabitat::River);
  }
}

void FishingMessageWidget::OnClickViewKeepnet() {
  auto habitat = HabitatOfCatch();
  if (!habitat) return OnClickClose();
  if (message == FishingMessage::FishNetFull)
    return UIManager::Instance().ChangeState(UIStateFishingResult::OfKeepnet());
  UIManager::Instance().ChangeToGUIView<AquariumWidget>(
      [habitat](AquariumWidget& tanks) { tanks.activeHabitat = *habitat; });
}

void FishingMessageWidget::OnClickClose() { UIManager::Instance().ChangeToBasicState(); }
