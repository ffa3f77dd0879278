// The part of QuestManager that sends the player's decisions about quests and handles the server's answers.

#include "game/data/DataManager.h"
#include "game/data/player/ItemCounts.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/quests/EventQuestData.h"
#include "game/data/quests/MainQuestData.h"
#include "game/data/quests/SideQuestData.h"
#include "game/data/quests/TimeOrderData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/containers/FindBy.h"
#include "game/interaction/guidance/ShortCutGuides.h"
#include "game/interaction/states/UIStateDialog.h"
#include "game/net/requests/ChanceShopRequests.h"
#include "game/net/requests/QuestRequests.h"
#include "game/npc/dialog/Talk.h"
#include "game/services/quests/QuestManager.h"
#include "game/tutorial/TutorialBase.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/quests/QuestDialog.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Building.h"
#include "schema/design/ChanceShop.h"
#include "schema/design/Crop.h"
#include "schema/design/Factory.h"
#include "schema/design/Livestock.h"
#include "schema/design/Npc.h"
#include "schema/design/Quest.h"
#include "schema/design/Stuff.h"
#include "schema/text/Item.h"
#include "schema/text/World.h"
#include "schema/wire/AvatarBag.h"

namespace {

// A missing row gives an empty name instead of an error, so callers can pass an id without
// checking it first.
template <class Table>
std::string NameIn(const Table& table, std::int32_t id) {
  auto row = table->Item(id);
  return row ? BlueprintExtensions::L10N(row)->ExtName() : "";
}

// Covers null as well as locked, so code after a successful check may dereference the quest.
bool IsFree(const std::shared_ptr<QuestData>& quest) { return quest && !quest->isLock; }

// Tests the real type behind the base pointer. Callers ask for main and side quests and treat what
// remains as an event quest, so a new kind of quest would need its own branch in them.
template <class Kind>
bool IsA(const std::shared_ptr<QuestData>& quest) {
  return dynamic_cast<const Kind*>(quest.get()) != nullptr;
}

}  // namespace

// Returns the first match in the order of AllQuests. If the main quest and an event quest both
// concern this NPC, the main quest is talked about first.
std::shared_ptr<QuestData> QuestManager::GetQuestTalk(std::int32_t npcID) const {
  if (!DataManager::Instance().IsInMyTown()) return nullptr;
  for (const auto& quest : AllQuests()) {
    if (HasQuestTalk(quest, npcID)) return quest;
  }
  return nullptr;
}

bool QuestManager::HasQuestTalk(const Pointer<QuestData>& quest, std::int32_t npcID) {
  return IsFree(quest) && quest->GetTalkState(npcID) != QuestTalkState::None;
}

// Besides the quests, only TimeOrderData is asked; WillowOrderData plays no part here.
bool QuestManager::HasTalk(std::int32_t npcID) const {
  return GetQuestTalk(npcID) || (TimeOrderData && !TimeOrderData->IsLocked() && TimeOrderData->HasTalk(npcID));
}

void QuestManager::DoQuestTalk(Identity* identity, Pointer<QuestData> quest) {
  if (!identity || !quest) return;
  // The state changes before the widget is looked up, and the dialog then gets its quest. If the
  // widget is not found, the quest is not handed over.
  UIManager::Instance().ChangeState(std::make_shared<UIStateDialog>(identity->GetComponent<Talk>(), identity, 0));
  if (auto* dialog = WidgetManager::Instance().Get<QuestDialog>("Dialog Widget")) dialog->SetQuestData(quest);
}

std::string QuestManager::InQuireActionName(Kivra::Blueprint::MainQuestActionType type, std::int32_t targetID) {
  using enum Kivra::Blueprint::MainQuestActionType;
  const BlueprintTables& tables = Designs();
  // The type decides which table targetID belongs to, so the same number can name a good, an NPC
  // or a building.
  switch (type) {
    case FixedNpcOrderSupply:
    case FactoryProductCollect:
    case FarmCropCollect:
    case TreeFruitCollect:
    case LivestockProductCollect:
    case FactoryProductAdd:
    case FarmCropAdd:
      return NameIn(tables.Stuff, targetID);
    case NpcTalk:
      return NameIn(tables.Npc, targetID);
    case BoardOrderComplete:
      return NameIn(tables.Crop, targetID);
    case FactoryCompletePossess:
      // The target may be a facility or a factory. Facilities are tried first, so an id that is in
      // both tables gets the facility's name.
      return tables.Facility->Item(targetID) ? NameIn(tables.Facility, targetID) : NameIn(tables.Factory, targetID);
    case FacilityAction:
    case FacilityCompletePossess:
    case FacilityMove:
      return NameIn(tables.Facility, targetID);
    case LivestockFeedPut:
      return NameIn(tables.Livestock, targetID);
    default:
      return {};
  }
}

// Only sends the request; the quest's own state is not changed here.
void QuestManager::AcceptQuest(const Pointer<QuestData>& quest) {
  if (!IsFree(quest) || !quest->IsOpenable()) return;
  if (IsA<::MainQuestData>(quest)) {
    NetworkHelper::SendMainQuestAccept(quest->refId);
  } else if (IsA<::SideQuestData>(quest)) {
    NetworkHelper::SendSideQuestAccept(quest->refId);
  } else {
    NetworkHelper::SendEventQuestAccept(quest->refId);
  }
}

void QuestManager::NpcTalk(std::int32_t npcID, const Pointer<QuestData>& quest) {
  // Compares the objects, not the ids, so a main quest that has since been replaced is ignored.
  // IsFree also rules out null, which would otherwise equal an empty MainQuestData.
  if (IsFree(quest) && quest == MainQuestData) NetworkHelper::MainQuestSendNpcTalk(npcID, quest->refId);
}

void QuestManager::NpcOrderSupply(std::int32_t npcID, Pointer<QuestData> quest, Core::Action<bool> decided) {
  // The callback is optional, so it is tested before each call. Each refusal goes through here, so
  // that a caller who waits for the decision hears about it.
  auto decline = [decided] {
    if (decided) decided(false);
  };
  if (!IsFree(quest)) return decline();

  // Everything is captured by value, because the player may confirm long after this function has
  // returned. The number of the current action is kept to notice whether the quest has moved on.
  auto supply = [npcID, quest, decided, decline, actionID = quest->currentActionId] {
    // Checks again at the moment of sending. If the player was asked during action 1 and the quest
    // is now at action 2, the goods are not sent and the caller gets false.
    if (!IsFree(quest) || !quest->IsOpened() || quest->currentActionId != actionID) return decline();
    if (IsA<::MainQuestData>(quest)) {
      NetworkHelper::SendMainQuestNpcOrderSupply(npcID, quest->refId);
    } else {
      NetworkHelper::SendEventQuestNpcOrderSupply(npcID, quest->refId);
    }
    if (decided) decided(true);
  };
  QuestData::Action goods = quest->GetActionData(quest->currentActionId);
  // If seeds remain, the goods are sent at once, and decided is called before this function
  // returns.
  if (!DataHelper::IsEmptyCropAfterSupply(goods.refId, goods.count, 0)) return supply();
  WidgetManager::Instance().CropSeedConfirm({goods.refId}, GOAction<>::New()->OnAlways(supply),
                                            GOAction<>::New()->OnAlways(decline), 0);
}

// True means that the reward is being shown, not that the quest is closed; TakeReward sends that
// request later.
bool QuestManager::CloseQuest(const Pointer<QuestData>& quest) {
  if (!IsFree(quest) || !quest->IsClosable()) return false;
  ShowReward(quest);
  return true;
}

bool QuestManager::CloseMainQuest(const Pointer<::MainQuestData>& quest) { return CloseQuest(quest); }
bool QuestManager::CloseSideQuest(const Pointer<::SideQuestData>& quest) { return CloseQuest(quest); }
bool QuestManager::CloseEventQuest(const Pointer<EventQuestData>& quest) { return CloseQuest(quest); }

void QuestManager::ShowReward(const Pointer<QuestData>& quest) {
  // The callback holds its own pointer, so the quest stays alive while the reward is shown, even
  // if the manager replaces it meanwhile.
  UIManager::Instance().ShowQuestReward(*quest, [quest] { Instance().TakeReward(quest); });
}

void QuestManager::TakeReward(const Pointer<QuestData>& quest) {
  // Time passes between showing and taking the reward, so the conditions are checked again. A
  // quest that was locked in between sends nothing.
  if (!IsFree(quest) || !quest->IsClosable()) return;
  if (auto main = std::dynamic_pointer_cast<::MainQuestData>(quest)) {
    if (const std::string& movie = main->QuestRef->MovieName(); !movie.empty()) {
      // The movies take place on the player's first land, so the player has to go there first.
      if (DataManager::Instance().Town->TownRefID != GameConfig::Contents::TownRefID_Default) {
        ShortCutHelper::UiMultiTown(GameConfig::Contents::TownRefID_Default, false);
        // Leaves before the close request is sent, so this attempt does not close the quest.
        return;
      }
      TutorialBase::PlayMovie(movie, false);
    }
    NetworkHelper::SendMainQuestClose(quest->refId);
  } else if (IsA<::SideQuestData>(quest)) {
    NetworkHelper::SendSideQuestClose(quest->refId);
  } else {
    NetworkHelper::SendEventQuestClose(quest->refId);
  }
}

// The pointer is taken by value, so the quest outlives its entry in the list until this call ends.
// The quest is treated as closed right after sending, without waiting for the answer.
void QuestManager::EventQuestRemove(Pointer<EventQuestData> quest) {
  if (!quest || quest->IsClosable()) return;
  NetworkHelper::SendEventQuestRemove(quest->refId);
  OnEventQuestClosed(quest);
}

void QuestManager::SendFacilityMainQuestAction(std::int64_t facilityNo, std::int32_t facilityRef,
                                               Kivra::Blueprint::MainQuestActionType type) {
  if (!MainQuestData || !MainQuestData->IsOpened()) return;
  QuestData::Action wanted = MainQuestData->GetActionData(MainQuestData->currentActionId);
  // The action is stored as a name, so the type is turned into its name to compare. A refId of 0
  // accepts any facility, while 12 accepts only facility 12.
  if (wanted.action != NameOf(type) || (wanted.refId != 0 && wanted.refId != facilityRef)) return;
  NetworkHelper::SendMainQuestFacilityAction(static_cast<std::int32_t>(facilityNo), MainQuestData->refId);
}

// A window opens only if the change came from a talk. Without one, an unfinished quest just gets
// its flag, and a closable one is left as it is.
void QuestManager::OnQuestAction(const Pointer<QuestData>& quest, bool callByDialog) {
  if (!quest) return;
  if (!quest->IsClosable()) {
    quest->isAction = true;
    if (callByDialog) UIManager::Instance().ShowQuestInfo(quest);
  } else if (callByDialog) {
    ShowReward(quest);
  }
}

void QuestManager::OnMainQuestAction(const Pointer<::MainQuestData>& quest, bool callByDialog) {
  OnQuestAction(quest, callByDialog);
}

void QuestManager::OnSideQuestAction(const Pointer<::SideQuestData>& quest, bool callByDialog) {
  OnQuestAction(quest, callByDialog);
}

// Unlike the main and side quests, an event quest shows its reward or its info after each change,
// and isAction is not touched.
void QuestManager::OnEventQuestAction(const Pointer<EventQuestData>& quest) {
  if (!quest) return;
  if (quest->IsClosable()) {
    ShowReward(quest);
  } else {
    UIManager::Instance().ShowQuestInfo(quest);
  }
}

void QuestManager::OnEventQuestAccepted(const Pointer<EventQuestData>& quest) {
  if (quest) UIManager::Instance().ShowQuestInfo(quest);
}

void QuestManager::OnMainQuestClosed(std::int32_t questRef) {
  // An answer about a quest that has since been replaced has another refId and is ignored.
  if (!MainQuestData || MainQuestData->refId != questRef) return;
  // Closes the quest before the notification is updated, so the update sees the new state. The
  // closed quest stays in MainQuestData until something replaces it.
  MainQuestData->SetClose();
  UpdateQuestNotification(MainQuestData);
}

void QuestManager::OnSideQuestClosed(std::int32_t questRef) {
  if (!SideQuestData || SideQuestData->refId != questRef) return;
  SideQuestData->SetClose();
  UpdateQuestNotification(SideQuestData);
}

// The co_return makes this a coroutine, so it has to be run as a routine. The parameter is a copy
// and stays valid for as long as the routine lives.
engine::Routine QuestManager::JudegeChanceIsShow(std::int32_t mainQuestRef) {
  DataManager& data = DataManager::Instance();
  if (!data.IsInMyTown()) co_return;
  for (const auto& [id, shop] : Designs().ChanceShop->Records()) {
    // Picks the offers that are triggered by a main quest and name exactly this one. Several can
    // match, and each gets its own request.
    if (shop->Action() != Kivra::Blueprint::ChanceShopAction::MainQuest || shop->Value() != mainQuestRef) continue;
    // An offer that is already in the player's list is skipped, so it is not opened a second time.
    if (FindBy(Me().AvatarChanceShopList, &Kivra::AvatarChanceShop::SaleItemRef, shop->ChanceShopID())) {
      continue;
    }
    NetworkHelper::SendChanceShopOpen(shop->ChanceShopID());
  }
}
