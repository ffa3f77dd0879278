/*
 * Does the work that several quest screens have in common: writing texts, faces and reward rows
 * into a view, asking a question, and bringing the player into contact with an NPC. The functions
 * keep no state of their own and work on the objects passed in and on the game's managers.
 * Callbacks given to Ask() and TakeCall() can run after these functions have returned, so they
 * must own what they use.
 */
#include "game/ui/screens/quests/QuestViews.h"

#include "engine/render/materials/Material.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/states/ActionStates.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/scene/TransformExtensions.h"
#include "game/interaction/states/UIStateDialog.h"
#include "game/npc/NPC.h"
#include "game/npc/NPCManager.h"
#include "game/npc/dialog/DialogWidget.h"
#include "game/services/quests/QuestShortCuts.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/QuestionWidget.h"
#include "game/ui/framework/views/items/TItem.h"
#include "game/ui/screens/quests/QuestReward.h"
#include "game/ui/screens/quests/QuestRewardWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Factory.h"
#include "schema/design/Guide.h"
#include "schema/design/Npc.h"
#include "schema/design/Stuff.h"
#include "schema/text/Item.h"
#include "schema/wire/Common.h"

namespace QuestViews {
namespace {

// ListRewards() adds the rows in the order of this table, and reads each amount through its member
// pointer. A new currency needs only a new line here, if its icon can be found by the same name.
constexpr struct {
  const char* name;  // the name of the row and of its icon
  std::int32_t QuestReward::* amount;
} kCurrencyRows[] = {{"Exp", &QuestReward::Exp},
                     {"Heart", &QuestReward::Heart},
                     {"Coin", &QuestReward::Coin},
                     {"Crystal", &QuestReward::Crystal}};

// Tickets and stuff share the row name "Stuff", so a row's name does not tell the two apart. The
// type is what selects the picture.
constexpr struct {
  const char* name;
  QuestReward::Items QuestReward::* items;
  TItemType type;
} kItemRows[] = {{"FieldDeco", &QuestReward::ArtifactReward, TItemType::Artifact},
                 {"Stuff", &QuestReward::TicketReward, TItemType::Ticket},
                 {"Furniture", &QuestReward::FurnitureReward, TItemType::Furniture},
                 {"Stuff", &QuestReward::StuffReward, TItemType::Stuff},
                 {"Equip", &QuestReward::EquipmentReward, TItemType::Equipment}};

}  // namespace

void Write(engine::SceneObject* view, std::string_view labelPath, std::string text) {
  view->At<engine::Label>(labelPath)->text = std::move(text);
}

void ShowIcon(engine::SceneObject* icon, std::shared_ptr<engine::Texture> picture) {
  icon->SetActive(picture != nullptr);
  if (picture) icon->GetComponent<engine::TextureWidget>()->texture = std::move(picture);
}

std::shared_ptr<engine::Texture> FaceOf(std::int32_t npcID) {
  auto npc = Designs().Npc->Item(npcID);
  return npc ? ResourceHelper::GetNpcIconTexture(npc->Name()) : nullptr;
}

bool ShowEntryFace(engine::SceneObject* entry, std::int32_t npcID, bool isLocked) {
  // Without a design the entry is left untouched, so a reused entry keeps the face and frame it
  // had.
  if (!Designs().Npc->Item(npcID)) return false;
  auto* icon = entry->At<engine::TextureWidget>("Icon");
  icon->texture = FaceOf(npcID);
  icon->material =
      engine::Resources::Load<engine::Material>(isLocked ? "Materials/DwellerFaceOff" : "Materials/DwellerFaceOn");
  icon->object->SetActive(true);
  entry->At("BG")->SetActive(true);
  return true;
}

std::string StuffName(std::int32_t stuffID) {
  return BlueprintExtensions::L10N(Designs().Stuff->Item(stuffID))->ExtName();
}

std::shared_ptr<Kivra::Blueprint::FactorySkin> DefaultSkinOf(std::int32_t factoryID) {
  // Takes the first default skin that belongs to the factory, and ends with nullptr if there is
  // none.
  for (const auto& [id, skin] : Designs().FactorySkin->Records()) {
    if (skin->Factory() == factoryID && skin->Default()) return skin;
  }
  return nullptr;
}

engine::SceneObject* AddCell(engine::Grid& grid, const engine::Template& cell, std::string name) {
  engine::SceneObject* added = engine::SceneObject::Instantiate(cell.Root(), grid.object);
  // The copy and everything below it take over the grid's layer, which may differ from the layer
  // of the template.
  GOHelper::SetLayerRecursively(added, grid.object->Layer());
  added->SetName(std::move(name));
  return added;
}

void ListRewards(engine::Grid& grid, const engine::Template& row, const QuestReward& reward, FameRow fameRow) {
  auto add = [&](const char* name, std::int64_t count, std::shared_ptr<engine::Texture> icon) {
    engine::SceneObject* added = AddCell(grid, row, name);
    Write(added, "Value", ToNumberString(count));
    // Without a picture the row keeps the icon that the template came with.
    if (icon) added->At<engine::TextureWidget>("Icon")->texture = std::move(icon);
  };
  auto addCurrency = [&](const char* name, std::int32_t amount) {
    // Amounts of zero or less get no row. A reward of 50 Exp, 0 Heart and 20 Coin gives the rows
    // "Exp" and "Coin".
    if (amount > 0) add(name, amount, ResourceHelper::GetItemIconTextureByName(name));
  };

  // The old rows go first, because the popup may be filled more than once and the rows would pile
  // up.
  TransformExtensions::RemoveChildren(grid.object);
  for (auto& currency : kCurrencyRows) addCurrency(currency.name, reward.*currency.amount);
  // Fame is added at one of two places, here after "Crystal" or below after the items, and never
  // at both.
  if (fameRow == FameRow::WithCurrencies) addCurrency("Fame", reward.Fame);
  for (auto& kind : kItemRows) {
    // Items are not filtered by count as currencies are, so each item in a list gets a row.
    for (const auto& item : reward.*kind.items)
      add(kind.name, item->Count(), TItem{kind.type, item->ItemRef()}.Picture());
  }
  if (fameRow == FameRow::Last) addCurrency("Fame", reward.Fame);
  grid.Reposition();
}

void Ask(engine::SceneObject* asker, std::string_view questionID, Core::Action<> onYes) {
  WidgetManager::Instance().Show<QuestionWidget>([&](QuestionWidget* question) {
    question->questionText = StringUtil::GetUIString(questionID);
    // The lambda holds its own copy of onYes, because the answer comes when Ask() has long
    // returned. Any result other than Yes is dropped.
    question->resultCallback = QuestionResultCallback::New(asker)->OnLive([onYes](QuestionResult result) {
      if (result == QuestionResult::Yes) onYes();
    });
  });
}

void TakeCall(std::int32_t npcID, Core::Action<engine::SceneObject&> talk) {
  engine::Ref<PlayerCharacter> player = AvatarManager::Instance().GetPlayerCharacter();
  // Without a player character there is no call, and `talk` is never run.
  if (!player) return;
  // Getting up takes a moment, in which the player may turn to something else.
  auto answer = [=, isStillHere = UIManager::Instance().StillHere()] {
    // The check was created when the call was requested, and is evaluated only now that the player
    // has let go of the prop.
    if (!isStillHere()) return;
    player->ChangeState(std::make_shared<CharacterStatePhoneAnswer>());
    UIManager::Instance().ChangeState(
        std::make_shared<UIStateDialog>(nullptr, player->GetComponent<Identity>(), npcID));
    // The box is looked up after the change to the dialogue state. If there is none, `talk` is
    // skipped, though the player has already answered the telephone.
    auto* box = WidgetManager::Instance().Get<DialogWidget>();
    if (!box) return;
    box->isPhone = true;
    talk(*box->object);
  };
  // The player's own position is passed as the target, so they get up on the spot.
  player->ReleasePropAndDoAction(player->object->Position(), answer, ReleasePropOptions::SendSync);
}

void LookForNpc(std::int32_t npcID) {
  UIManager& ui = UIManager::Instance();
  CharacterBase* npc = NPCManager::Instance().GetNPC(npcID);
  // Closes the open screen first. What follows may send the player on their way to the NPC, or open a window that has
  // to stay.
  ui.ChangeToBasicState();
  // An NPC who is missing or inactive cannot be selected, so the shortcut below takes over.
  if (npc && npc->object->IsActive()) {
    ui.TryToUpdateSingleTargetSelection(npc->object);
    // Selecting the NPC only turns the camera to where they stand now. Following them keeps a walking NPC and their
    // menu in view.
    if (auto& camera = GameManager::Scene->CameraController) camera->SetLookAtTarget(npc->object);
    return;
  }
  ShortCutHelper::DoShortCut(Kivra::Blueprint::QuestShortCutType::NPC, npcID);
}

void MakeRoom(std::string_view exceptFor) {
  UIManager& ui = UIManager::Instance();
  WidgetManager& widgets = WidgetManager::Instance();
  engine::Ref<QuestRewardWidget> reward = widgets.Get<QuestRewardWidget>();
  // If the player touches an entry twice, the screen that the first touch is opening stays.
  bool isOpening = reward && reward->currentState != WidgetBaseEx::WidgetState::Expanded;
  // Nothing is closed in the basic state, while a reward popup exists that is not expanded, or
  // when the excepted screen is active.
  if (ui.IsBasicState() || isOpening || widgets.IsActive(exceptFor)) return;
  ui.ChangeToBasicState();
  if (reward) reward->ForceHide();  // removed at once, because the screen cannot open again before it is gone
}

}  // namespace QuestViews
