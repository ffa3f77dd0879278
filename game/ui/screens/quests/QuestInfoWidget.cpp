/*
 * Shows a quest as a chain of up to three actions and lets the player finish it, drop it or be led
 * to the current action. OnUpdateView does nothing until `data` is set; then ShowActions fills one
 * row for each action. A row's look follows from comparing its number, counted from 1, with
 * currentActionId. The click handlers copy what they need before they close the popup, and then
 * pass it to QuestManager or GuideToAction.
 */
#include "game/ui/screens/quests/QuestInfoWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/quests/EventQuestData.h"
#include "game/design/BlueprintStorage.h"
#include "game/interaction/guidance/ShortCutGuides.h"
#include "game/services/quests/QuestManager.h"
#include "game/services/quests/QuestShortCuts.h"
#include "game/text/FillIn.h"
#include "game/text/StringUtil.h"
#include "game/tutorial/BeginnerGuide.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/hud/HUDSupport.h"
#include "game/ui/screens/quests/QuestReward.h"
#include "game/ui/screens/quests/QuestViews.h"
#include "schema/design/Building.h"
#include "schema/design/Crop.h"
#include "schema/design/Factory.h"
#include "schema/design/Guide.h"
#include "schema/design/Livestock.h"
#include "schema/design/Stuff.h"
#include "schema/text/Quest.h"
#include "schema/wire/Factory.h"
#include "schema/wire/Ranch.h"

#include <fmt/format.h>

static const engine::Declares<QuestInfoWidget, PopupBaseTooltip> declaredQuestInfoWidget(
    "QuestInfoWidget", [](auto& type) {
      type.Field("questRewardSlot", &QuestInfoWidget::questRewardSlot);
      type.Field("title", &QuestInfoWidget::title);
      type.Field("rewards", &QuestInfoWidget::rewards);
      type.Field("frameHeights", &QuestInfoWidget::frameHeights);
      type.Operation("OnClickDone", &QuestInfoWidget::OnClickDone);
      type.Operation("OnClickDrop", &QuestInfoWidget::OnClickDrop);
      type.Operation("OnClickClose", &QuestInfoWidget::OnClickClose);
      type.Operation("OnNavigateBack", &QuestInfoWidget::OnNavigateBack);
      type.Operation("OnClickShortCut", &QuestInfoWidget::OnClickShortCut);
    });

namespace {

// The actions that ask the player to own a number of something, and the functions that count how many they own.
constexpr struct {
  std::string_view action;
  // A lambda without captures converts to a plain function pointer, which lets the table be
  // constexpr. The entries for farms and friends ignore refID, as they count all of them.
  std::int64_t (*count)(const DataManager& data, std::int32_t refID);
} kPossessions[] = {
    {"FarmPossess", [](const DataManager& data, std::int32_t) -> std::int64_t { return std::ssize(data.Farms); }},
    {"RanchCompletePossess",
     [](const DataManager& data, std::int32_t refID) -> std::int64_t {
       // Only ranches in the state Normal count; factories are treated alike below.
       return data.GetRanchCount(refID, Kivra::RanchState::Normal, 0);
     }},
    {"LivestockPossess",
     [](const DataManager& data, std::int32_t refID) -> std::int64_t {
       return data.GetLivestockCount(refID, 0, true);
     }},
    {"FriendPossess", [](const DataManager&, std::int32_t) -> std::int64_t { return Me().GameFriendCount; }},
    {"FactoryCompletePossess",
     [](const DataManager& data, std::int32_t refID) -> std::int64_t {
       return data.GetFactoryCount(refID, Kivra::FactoryState::Normal, 0);
     }},
};

// Returns the text for the action's counter. The order of the tests matters: special actions are
// handled first, and the count of successes is used only when nothing else fits.
std::string ProgressOfAction(const QuestData& quest, int actionNo) {
  const DataManager& data = DataManager::Instance();
  QuestData::Action action = quest.GetActionData(actionNo);
  auto ofAll = [&](std::int64_t done) { return fmt::format("{}/{}", done, action.count); };
  // Counts what the player holds now, so it can exceed the goal, as in "7/5", and falls again when
  // goods are used up.
  if (quest.IsItemSupply(actionNo)) return ofAll(Me().GetStuffCount(action.refId));
  if (action.action == "NpcTalk") return StringUtil::GetUIString("Quest_NpcTalk");
  if (action.action == "FieldPointPossess" || action.action == "InteriorPointPossess")
    return std::to_string(action.count);
  for (auto& possession : kPossessions) {
    if (possession.action == action.action) return ofAll(possession.count(data, action.refId));
  }
  // A finished action shows its full number: if action 2 is current, action 1 with a goal of 5
  // shows "5/5" without asking for its successes.
  return ofAll(actionNo < quest.currentActionId ? action.count : quest.GetActionSuccessCount(actionNo));
}

// The icon type decides in which table refID is looked up. Returns nullptr if there is no row for
// it.
std::shared_ptr<engine::Texture> IconOfAction(const Kivra::Blueprint::QuestShortCut& shortCut, std::int32_t refID) {
  using Type = Kivra::Blueprint::GuideIconType;
  const BlueprintTables& tables = Designs();
  switch (shortCut.IconType()) {
    case Type::Unknown:
      // Here the type means that the shortcut's own row names the icon; refID is not used.
      return ResourceHelper::GetQuestInfoTexture(shortCut.IconName());
    case Type::Npc:
      return QuestViews::FaceOf(refID);
    case Type::Stuff:
      if (auto stuff = tables.Stuff->Item(refID)) return ResourceHelper::GetItemIconTextureByName(stuff->Name());
      break;
    case Type::Farm:
      // Returns in the first round, so the first farm record stands for all farms. The loop only
      // serves to cope with an empty table.
      for (const auto& [id, farm] : tables.Farm->Records()) {
        return ResourceHelper::GetPropIconTextureByName(farm->BundleNumber(), farm->Exterior());
      }
      break;
    case Type::Factory:
      if (auto skin = QuestViews::DefaultSkinOf(refID)) {
        return ResourceHelper::GetFactoryIconTextureByName(skin->BundleNumber(), skin->Name());
      }
      break;
    case Type::Facility:
      if (auto facility = tables.Facility->Item(refID)) {
        return ResourceHelper::GetFieldDecoIconTextureByName(facility->BundleNumber(), facility->Exterior());
      }
      break;
    case Type::Livestock:
      if (auto animal = tables.Livestock->Item(refID)) return ResourceHelper::GetItemIconTextureByName(animal->Name());
      break;
    case Type::Ranch:
      if (auto ranch = tables.Ranch->Item(refID)) {
        return ResourceHelper::GetPropIconTextureByName(ranch->BundleNumber(), ranch->Exterior());
      }
      break;
  }
  return nullptr;
}

// Whether the action asks for goods that the server has chosen, as some event quests do. The description then has
// places for their name and number.
bool AsksForDrawnGoods(const QuestData& quest, int actionNo) {
  // The cast gives nullptr for a quest that is not an event quest, and the answer is then no.
  auto* eventQuest = dynamic_cast<const EventQuestData*>(&quest);
  return eventQuest && eventQuest->IsDynamicItemSupply(actionNo);
}

std::string WithGoods(const std::string& description, const QuestData::Action& goods) {
  return FillIn(description, {QuestViews::StuffName(goods.refId), std::to_string(goods.count)});
}

// Leads the player to missing goods, to the NPC who takes them, or along the shortcuts designed
// for the action. If none of these works, it points to the way out or shows an alert.
void GuideToAction(const QuestData& quest, int actionNo, const engine::Vector3& alertPlace) {
  using Kivra::Blueprint::QuestShortCutType;
  DataManager& data = DataManager::Instance();
  // SetAction shows the shortcut button only on the current action's row, so this is the action
  // that was clicked.
  QuestData::Action action = quest.GetActionData(quest.currentActionId);
  bool hasGoods = Me().GetStuffCount(action.refId) >= action.count;
  bool isDrawn = AsksForDrawnGoods(quest, actionNo);

  bool isFound = false;
  std::string alert;
  if (isDrawn && !hasGoods) {
    isFound = ShortCutHelper::DoShortCut(QuestShortCutType::Stuff, action.refId);
  } else if (isDrawn || (!quest.IsOpenable() && quest.IsItemSupply(quest.currentActionId) && hasGoods)) {
    // Reached when the goods are complete: for drawn goods, or for a supply quest that is no
    // longer on offer.
    isFound = ShortCutHelper::DoShortCut(QuestShortCutType::NPC, action.npcId);
  } else if (auto ways = Designs().QuestShortCut->Item(action.action)) {
    for (QuestShortCutType way : {ways->ShortCut1(), ways->ShortCut2(), ways->ShortCut3()}) {
      // Once a way has worked, isFound keeps the later ones from being tried.
      isFound = isFound || ShortCutHelper::DoShortCut(way, action.refId);
    }
    // Only this branch sets an alert, so a failed search for goods or for the NPC shows none
    // outdoors.
    alert = ways->AlertMessage();
  }
  if (isFound) return;
  if (!data.IsOutdoor()) {
    // Indoors the target may lie outside, so the arrow at the warp takes precedence even if there
    // is an alert text.
    ShortCutHelper::ShowArrowAtWarp(false);
  } else if (!alert.empty()) {
    WidgetManager::Instance().Alert(alertPlace, AlertMessageType::Info, alert);
  }
}

}  // namespace

void QuestInfoWidget::Start() { SetupViewTransform(object->Find("Child")); }

void QuestInfoWidget::OnUpdateView() {
  if (!data) return;
  ShowActions();
  QuestViews::ListRewards(*rewards, *questRewardSlot, QuestReward::Of(*data), QuestViews::FameRow::Last);
  viewTransform->At("Buttons/Complete")->SetActive(data->IsClosable());
  // Only an event quest can be dropped, and only until it can be completed, so the two buttons
  // never appear together.
  viewTransform->At("Buttons/Drop")->SetActive(dynamic_cast<EventQuestData*>(data.get()) && !data->IsClosable());
  if (!data->isAction && !data->isNew) return;
  // The quest counts as seen once it has been shown. The early return above spares the
  // notification update when neither flag was set.
  data->isAction = data->isNew = false;
  QuestManager::Instance().UpdateQuestNotification(data);
}

void QuestInfoWidget::ShowActions() {
  auto guide = Designs().L10N.QuestGuide->Item(data->refId);
  if (!guide) return;
  title->text = guide->Name();
  const std::string descriptions[] = {guide->Desc(), guide->Desc2(), guide->Desc3()};
  // The first action is taken for granted. The loop looks one action ahead and stops at the first
  // gap: if action 2 is set and action 3 is "Undefined", the count is 2.
  int count = 1;
  for (; count < std::ssize(descriptions); count++) {
    std::string next = data->GetActionData(count + 1).action;
    if (next.empty() || next == "Undefined") break;
  }
  for (int actionNo = 1; const std::string& description : descriptions) {
    engine::SceneObject* view = viewTransform->At(fmt::format("Actions/Grid/{}", actionNo));
    view->SetActive(actionNo <= count);
    // The arrow leads to the next action, so the last visible row has none.
    view->At("Arrow")->SetActive(actionNo < count);
    if (actionNo <= count) SetAction(view, actionNo, description);
    actionNo++;
  }
  viewTransform->At<engine::Grid>("Actions/Grid")->Reposition();
  // The list holds one height for each number of actions, so two actions use index 1. It needs
  // three entries, since at() throws if the index is out of range.
  viewTransform->At<engine::Sprite>("BackFrame/Frame")->SetHeight(static_cast<float>(frameHeights.at(count - 1)));
}

void QuestInfoWidget::SetAction(engine::SceneObject* view, int actionNo, std::string description) {
  QuestData::Action action = data->GetActionData(actionNo);
  if (auto shortCut = Designs().QuestShortCut->Item(action.action)) {
    QuestViews::ShowIcon(view->At("Icon"), IconOfAction(*shortCut, action.refId));
  }
  QuestViews::Write(view, "Count", ProgressOfAction(*data, actionNo));
  QuestViews::Write(view, "Text", AsksForDrawnGoods(*data, actionNo) ? WithGoods(description, action) : description);

  bool isStillToCome = actionNo > data->currentActionId;
  // If action 2 is current, row 1 has the check mark, row 2 the shortcut button, and row 3
  // neither, and it is greyed and half transparent.
  view->At("ShortCut")->SetActive(actionNo == data->currentActionId);
  view->At("Check")->SetActive(actionNo < data->currentActionId);
  if (isStillToCome) {
    GUIUtil::SetNodeToGray(view->At("Count/BG"), false);
  } else {
    // The rows are used again for other quests, so a row that was greyed before has to get its
    // colour back.
    GUIUtil::SetNodeToColor(view->At("Count/BG"));
  }
  for (const char* part : {"Icon", "Text", "Count"}) view->At<engine::Widget>(part)->SetAlpha(isStillToCome ? 0.5f : 1);
}

void QuestInfoWidget::OnClickDone() {
  if (!IsExpanded()) return;
  // Keeps the quest for the call below, whatever closing the popup does to `data`.
  auto quest = data;
  OnClickClose();
  // The popup is closed even if the player is away from home; only the completion is then left
  // out. OnClickDrop differs: it refuses first and leaves the popup open.
  if (!HUDSupport::RefuseAwayFromHome()) QuestManager::Instance().CloseQuest(quest);
}

void QuestInfoWidget::OnClickDrop() {
  if (!IsExpanded() || HUDSupport::RefuseAwayFromHome()) return;
  // The reference is copied when the question is asked, so the answer applies to that quest even
  // if `data` changes meanwhile. If the popup has closed by then, OnClickClose does nothing, but
  // the quest is still removed.
  QuestViews::Ask(object, "Question_DropQuest", [this, questRef = data->refId] {
    OnClickClose();
    QuestManager::Instance().EventQuestRemove(questRef);
  });
}

void QuestInfoWidget::OnClickClose() {
  if (!IsExpanded()) return;
  UIManager::Instance().ChangeToBasicState();
  CutsceneManager::Instance().StartNextTutorial();
}

void QuestInfoWidget::OnClickShortCut(engine::SceneObject* actionView) {
  if (!IsExpanded()) return;
  auto quest = data;
  int actionNo = GUIUtil::NumberOf(*actionView);
  // Read before the popup closes; GuideToAction shows its alert at this place.
  engine::Vector3 place = object->Position();
  OnClickClose();
  // Outside the player's own town the click only closes the popup.
  if (!DataManager::Instance().IsInMyTown()) return;
  BeginnerGuide::OnClickTarget();  // hides the beginners' arrow, which would lead back to the quest
  GuideToAction(*quest, actionNo, place);
}
