/*
 * Fills one icon of the tip row and answers a touch on it. SetTip stores the tip, and the tip's
 * type then decides the picture, the extra component and the reaction to a touch. OnClick first
 * checks the state of the UI, then prefers the object in attachTo to the handlers of the single
 * kinds. Those handlers turn the camera to the thing if it is in the shown town, and otherwise
 * pass a town's ID to ShortCutHelper::UiMultiTown. Kind reads tipIcon without a check, so SetTip
 * has to come before it and before OnClick.
 */
#include "game/ui/screens/tips/TipIcon.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/buildings/LandmarkData.h"
#include "game/data/town/production/ArtifactMixerData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/interaction/guidance/ShortCutGuides.h"
#include "game/interaction/states/UIStateNormal.h"
#include "game/services/TipIconManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/help/FAQWidget.h"
#include "game/ui/screens/tips/TipIconAddins.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/buildings/LandmarkController.h"
#include "game/world/ground/Ground.h"
#include "game/world/lemurs/LemurGameManager.h"
#include "game/world/props/ArtifactMixer.h"
#include "schema/design/Building.h"
#include "schema/design/Guide.h"
#include "schema/design/Town.h"

#include <utility>

static const engine::Declares<TipIcon> declaredTipIcon("TipIcon", [](auto& type) {
  type.Operation("OnClick", &TipIcon::OnClick);
});

// Returns nullptr if there is no ground or no mixer on it. The callers take that to mean that the
// mixer is in another town.
static engine::SceneObject* MixerOfThisPage() {
  Ground* ground = GameManager::Scene->GetGround();
  return ground && ground->artifactMixer ? ground->artifactMixer->object : nullptr;
}

// Does nothing for a null `thing` or while the player is indoors.
static void FollowWithCamera(engine::SceneObject* thing) {
  if (thing && DataManager::Instance().IsOutdoor()) GameManager::Scene->CameraController->SetLookAtTarget(thing);
}

TipIconType TipIcon::Kind() const { return static_cast<TipIconType>(tipIcon->Type()); }

void TipIcon::SetTip(std::shared_ptr<Kivra::Blueprint::TipIconOrder> tip) {
  tipIcon = std::move(tip);
  // Both labels are emptied before the add-ins are added below, because the lemur game's add-in
  // writes its countdown to BG/Label and a later clearing could wipe it.
  object->At<engine::Label>("BG/Label")->text = "";
  object->At<engine::Label>("BG/Number")->text = "";
  auto* icon = object->At<engine::Sprite>("BG/Icon");
  icon->spriteName = Kind() == TipIconType::GuildRace ? "" : tipIcon->Name();
  icon->FitToContent();

  // GetOrAddComponent keeps a second call for the same kind from adding a second copy. Nothing
  // here removes an add-in, so an icon has to keep the kind that it got first.
  if (Kind() == TipIconType::GuildRace) GOHelper::GetOrAddComponent<TipIconAddinForGuildRace>(object);
  if (Kind() == TipIconType::LemurGame) GOHelper::GetOrAddComponent<TipIconAddinForLemurGame>(object);
  if (Kind() == TipIconType::LadderGame) GOHelper::GetOrAddComponent<TipIconAddinForLadderGame>(object);
}

// The tip can still be null here if the object is enabled before SetTip, and Kind would then read
// through a null pointer. The ladder and lemur games set their town marks in their add-ins
// instead.
void TipIcon::OnEnable() {
  if (tipIcon && Kind() == TipIconType::ArtifactMixer) ShowTownMark(!MixerOfThisPage());
}

// The picture is that of the default town, whichever town the tip is about. If the design tables
// have no such town, the mark keeps the sprite it has.
void TipIcon::ShowTownMark(bool isElsewhere) {
  auto* mark = object->At<engine::Sprite>("BG/Town");
  mark->object->SetActive(isElsewhere);
  if (auto home = Designs().Town->Item(GameConfig::Contents::TownRefID_Default)) mark->spriteName = home->Name();
}

void TipIcon::OnClick() {
  UIManager& ui = UIManager::Instance();
  if (ui.GetCurrentState() != UIState::Normal || ui.IsTutorialMode() || ui.IsCinematicMode()) return;
  if (ui.State.Value() == UIState::Joystick) ui.ChangeState(std::make_shared<UIStateNormal>());

  // The order of these tests matters. A treasure box gives its message even if it has a target,
  // and for the other kinds a target in attachTo wins over the kind's own handler. A kind with
  // neither a target nor a handler does nothing.
  if (Kind() == TipIconType::TreasureBox) {
    WidgetManager::Instance().Alert(AlertMessageType::Info, "TreasureBox_Tip_Desc");
  } else if (attachTo) {
    GameManager::Scene->CameraController->SetLookAtTarget(attachTo->Position());
  } else if (Kind() == TipIconType::ArtifactMixer) {
    ShowArtifactMixer();
  } else if (Kind() == TipIconType::LadderGame) {
    ShowLadderGame();
  } else if (Kind() == TipIconType::LemurGame) {
    ShowLemurGame();
  }
}

// Without a mixer here, takes the first one in the list that is ready: by CanReward in the
// player's own town, by CanHelp in somebody else's. If the first mixer is not ready and the second
// is, the second one's TownRefID is passed on. If none is ready, `page` stays 0.
void TipIcon::ShowArtifactMixer() {
  if (engine::SceneObject* mixer = MixerOfThisPage()) return FollowWithCamera(mixer);
  const DataManager& data = DataManager::Instance();
  std::int32_t page = 0;
  for (const auto& [number, mixer] : data.ArtifactMixers) {
    if (!(data.IsInMyTown() ? mixer->CanReward : mixer->CanHelp).Value()) continue;
    page = mixer->TownRefID;
    break;
  }
  ShortCutHelper::UiMultiTown(page, false);
}

// The landmark counts only if its design names the ladder game. With no landmark, no design or
// another game, the town comes from the constants.
void TipIcon::ShowLadderGame() {
  auto landmark = BuildingManager::Instance().FindLandmark();
  const auto& design = landmark ? landmark->Data->LandmarkRef : nullptr;
  if (design && design->Game() == Kivra::Blueprint::LandmarkGameType::Ladder)
    return FollowWithCamera(landmark->GetSceneObject());
  ShortCutHelper::UiMultiTown(BlueprintStorage::Const.TownRefID_LadderGame, false);
}

// Takes one step for each touch. The first touch opens the guide, a later one from another town
// leads to the lemur's town, and one made there, outdoors, turns the camera to the lemur.
void TipIcon::ShowLemurGame() {
  const DataManager& data = DataManager::Instance();
  constexpr auto kHasReadGuide = PlayerLocalData::Key::Skip_LemurGameGuide;
  if (!data.Local->Get(kHasReadGuide, false)) {
    // Stored before the guide opens, so the next touch goes on to the later steps however the
    // guide is closed.
    data.Local->Set(kHasReadGuide, true);
    FAQWidget::Open(GameConfig::Contents::FaqGroupID_LemurGame);
  } else if (data.Town->TownRefID != GameConfig::Contents::TownRefID_LemurGame) {
    ShortCutHelper::UiMultiTown(GameConfig::Contents::TownRefID_LemurGame, false);
  } else if (engine::SceneObject* lemur = LemurGameManager::Instance().GetLemur(); lemur && data.IsOutdoor()) {
    GameManager::Scene->CameraController->SetLookAtTarget(lemur->Position());
  }
}
