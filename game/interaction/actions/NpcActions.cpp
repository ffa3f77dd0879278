/*
 * Decides which buttons one of the townsfolk offers, and carries out the talks and services behind
 * them. Most UpdateTarget methods first turn the target into a design through DesignOf, TalkerOf
 * or KeeperOf, where nullptr means that the villager does not qualify, and then turn that design
 * into an ActionState. The talks go through Approach, which walks the player's character over
 * before anything opens. Because the world can change during a walk, the callbacks check again
 * what they need. Data of the current room comes from RoomData and Salon, which can both return
 * nullptr.
 */
#include "game/interaction/actions/NpcActions.h"

#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/looks/CharacterWidgetHolder.h"
#include "game/characters/states/ActionStates.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/data/quests/MainQuestData.h"
#include "game/data/quests/TimeOrderData.h"
#include "game/data/quests/WillowOrderData.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/WorldSceneData.h"
#include "game/data/town/buildings/AquariumData.h"
#include "game/data/town/buildings/InteriorData.h"
#include "game/data/town/buildings/ShopData.h"
#include "game/data/town/buildings/VisitorData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/Debug.h"
#include "game/foundation/LockStorage.h"
#include "game/foundation/LockableBase.h"
#include "game/foundation/ServerTime.h"
#include "game/interaction/states/AvatarViewStates.h"
#include "game/interaction/states/UIStateDialog.h"
#include "game/interaction/states/UIStateFocusTargetAndMoveTo.h"
#include "game/net/requests/AquariumRequests.h"
#include "game/npc/NPCManager.h"
#include "game/npc/NpcData.h"
#include "game/npc/agents/AgentManager.h"
#include "game/npc/agents/roles/IndoorStates.h"
#include "game/npc/agents/roles/OutdoorStates.h"
#include "game/npc/dialog/DialogWidget.h"
#include "game/npc/dialog/Talk.h"
#include "game/services/quests/QuestManager.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/craft/CraftDesignWidget.h"
#include "game/ui/screens/orders/OrderDialogs.h"
#include "game/ui/screens/orders/OrderSlot.h"
#include "game/ui/screens/orders/WillowOrderBuyWidget.h"
#include "game/world/buildings/AquariumController.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/helpers/Identity.h"
#include "game/world/play/TraitPropActionPoint.h"
#include "game/world/props/SmallProps.h"
#include "game/world/rooms/IndoorWorkrooms.h"
#include "game/world/rooms/InteriorManager.h"
#include "schema/design/Fish.h"
#include "schema/design/Level.h"
#include "schema/design/Npc.h"
#include "schema/wire/WillowOrder.h"

#include <algorithm>

namespace villagers {
namespace {

using engine::Ref;
using engine::SceneObject;
using Kivra::Blueprint::Action;
using Design = const Kivra::Blueprint::Npc;

constexpr float kTalkingDistance = 1.5f;

// Returns nullptr if the target is not one of the townsfolk.
Design* DesignOf(const InputTarget& target) {
  const NPC* npc =
      target.target && target.idType() == IdentifierType::Npc ? target.target->GetComponent<NPC>() : nullptr;
  return npc && npc->npcData ? npc->npcData->npcRef.get() : nullptr;
}

// Returns nullptr if the target is not one of the townsfolk, or if the player cannot talk to them now.
Design* TalkerOf(const InputTarget& target) {
  Design* design = DesignOf(target);
  const Talk* talk = design ? target.target->GetComponent<Talk>() : nullptr;
  if (!talk || !talk->IsEnabled()) return nullptr;
  // Only villagers beyond the bridge need a level, and it is the level of the town's resident, not
  // that of a visiting player. If the bridge needs level 10, a resident at 9 gives nullptr and one
  // at 10 gives the design. Missing resident data also refuses.
  if (!design->BeyondBridge()) return design;
  const auto& owner = DataManager::Instance().Resident;
  int level = BlueprintStorage::Instance().GetActionPermitLevel(Kivra::Blueprint::PermitActionType::Bridge);
  return owner && owner->Level >= level ? design : nullptr;
}

// Returns nullptr unless the target is one of the townsfolk in a building of the player's own town.
Design* KeeperOf(const InputTarget& target) {
  Design* design = DesignOf(target);
  return design && DataManager::Instance().IsInMyTown() && !DataManager::Instance().IsOutdoor() ? design : nullptr;
}

// A null design gives the same result as an action missing from the villager's list, so callers
// can pass on what the lookups return without checking it.
ActionState AsButton(Design* design, Action action) {
  return ActiveIf(design && std::ranges::count(design->ActionStrings(), action) > 0);
}

// The villager's default action runs as the default, while an action that is merely in the list
// becomes a button. A villager whose default is Talk and whose list also holds ObjRefresh gives
// RunAsDefault for the first and an active button for the second.
ActionState AsDesigned(Design* design, Action action) {
  return design && design->DefaultActionString() == action ? ActionState::RunAsDefault : AsButton(design, action);
}

// Turns the camera to the villager, lets the player's character walk there, and then calls `talk`.
void Approach(SceneObject* target, Core::Action<SceneObject&> talk) {
  // Walking starts only from the basic state, so a second touch during a walk, or a touch while
  // another screen state is on, does nothing.
  if (!target || !UIManager::Instance().IsBasicState()) return;
  auto onArrival = [talk](SceneObject* reached) {
    // If the villager no longer exists on arrival, `talk` is not called. The basic state must then
    // be restored here, because nothing else would end the state entered below.
    reached ? talk(*reached) : UIManager::Instance().ChangeToBasicState();
  };
  UIManager::Instance().ChangeState(std::make_shared<UIStateFocusTargetAndMoveTo>(
      target, kTalkingDistance, onArrival, UIStateFocusTargetAndMoveTo::State::WaitForFocus));
}

const InstanceID& Room() { return DataManager::Instance().GetWorldScene().InteriorID; }

// Finds the data of the room that the player is in now, by its InteriorID and the town's refID.
// Callers must check for nullptr before use.
template <class Interior>
std::shared_ptr<Interior> RoomData() {
  return DataManager::Instance().GetInterior<Interior>(Room(), DataManager::Instance().GetWorldScene().TownRefID);
}

// Returns nullptr if the current room has no scene object or is not a beauty shop, which is how
// the makeover tells the right room from others.
IndoorBeautyShop* Salon() {
  SceneObject* room = InteriorManager::Instance().FindObject(Room());
  return room ? room->GetComponent<IndoorBeautyShop>() : nullptr;
}

// Goes from the room to its building and from there to the shop's data, since the time of the next
// goods is kept with the building. If a link is missing, or the building is not a shop, no dialog
// opens.
void TellOfNewGoods(Identity* keeper) {
  auto room = RoomData<ShopInteriorData>();
  auto* building = room ? DataManager::Instance().Buildings.Find(room->BuildingId) : nullptr;
  auto shop = building ? std::dynamic_pointer_cast<ShopData>(*building) : nullptr;
  // A dialog without a shopkeeper could not be closed.
  if (!shop || !keeper) return;
  UIManager::Instance().ChangeState(std::make_shared<UIStateDialog>(nullptr, keeper, 0));
  // The dialog's widget is looked for only after the change of state, since that state is what
  // brings it up.
  DialogWidget* box = DialogWidget::Find();
  if (!box) return;
  // The remaining time is taken once, so that the item view and the text are based on the same
  // moment.
  engine::TimeSpan left = shop->DpExpireAt - ServerNow();
  box->SetRefreshItemView(left.Hours());
  box->SetText(StringUtil::GetUIString("Display_Item_Refresh", StringUtil::GetFullTimeSpanString(left)), false);
}

}  // namespace
}  // namespace villagers

ActionState NpcActionTalk::UpdateTarget(const InputTarget& target) {
  villagers::Design* design = villagers::TalkerOf(target);
  // A quest's talk goes first: clearing the design withdraws this action, so a touch does not
  // start the ordinary talk by default while a quest is waiting.
  if (design && QuestManager::Instance().HasTalk(design->ID())) design = nullptr;
  return Offer(target, villagers::AsDesigned(design, villagers::Action::Talk));
}

void NpcActionTalk::Run() {
  villagers::Approach(context->target(), [](engine::SceneObject& npc) {
    WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::PLAYER_APPROACH_TARGET, {engine::Ref(&npc)});
  });
}

ActionState NpcActionQuestTalk::UpdateTarget(const InputTarget& target) {
  villagers::Design* design = villagers::TalkerOf(target);
  // A villager who is running off to disappear cannot be talked to about a quest. The identity is
  // read only once a design was found, which already proves that the target is a villager.
  bool isStaying = design && AgentManager::Instance().GetCurrentState(target.identity->ID()) !=
                                 NTAgentStateOutdoorFixed_RunAndDisappear::StateID;
  // Kept for GetBackground and Run, which work on the quest found by the latest update. It is
  // reset to nullptr when there is no talk, so an old quest cannot stay behind.
  questData = isStaying ? QuestManager::Instance().GetQuestTalk(design->ID()) : nullptr;
  return Offer(target, ActiveIf(questData != nullptr));
}

// The icon depends on the kind of quest: only a main quest gets the special background. An action
// without a target logs an error and gives no name.
std::string NpcActionQuestTalk::GetBackground() const {
  if (!context || !context->identity()) {
    DCon::LogError("Target identitiy is null");
    return {};
  }
  return std::dynamic_pointer_cast<MainQuestData>(questData) ? "ActionIcon_NBg4On" : "";
}

void NpcActionQuestTalk::Run() {
  // The quest is copied into the callback, because another UpdateTarget during the walk may
  // replace questData. The talk on arrival is then still about the quest that was pressed.
  villagers::Approach(context->target(), [quest = questData](engine::SceneObject& npc) {
    QuestManager::Instance().DoQuestTalk(npc.GetComponent<Identity>(), quest);
  });
}

ActionState NpcActionTimeTalk::UpdateTarget(const InputTarget& target) {
  // Uses DesignOf rather than TalkerOf, so the order alone decides, without regard to the bridge's
  // level or whether the villager's Talk is enabled.
  villagers::Design* design = villagers::DesignOf(target);
  const auto& order = QuestManager::Instance().TimeOrderData;
  return Offer(target, ActiveIf(design && order && order->HasTalk(design->ID())));
}

void NpcActionTimeTalk::Run() {
  villagers::Approach(context->target(), [](engine::SceneObject& npc) {
    // The order may have expired while the player's character was walking.
    auto order = QuestManager::Instance().TimeOrderData;
    auto* identity = npc.GetComponent<Identity>();
    if (!order || !order->HasTalk(identity->refID)) return;
    UIManager::Instance().ChangeState(std::make_shared<UIStateDialog>(npc.GetComponent<Talk>(), identity, 0));
    DialogWidget* box = DialogWidget::Find();
    if (auto* dialog = box ? box->GetComponent<TimeOrderDialog>() : nullptr) dialog->SetTimeOrder(order);
  });
}

ActionState NpcActionDpRefresh::UpdateTarget(const InputTarget& target) {
  return Offer(target, villagers::AsDesigned(villagers::KeeperOf(target), villagers::Action::ObjRefresh));
}

void NpcActionDpRefresh::Run() {
  CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter();
  if (!player || !context->target()) return;
  // This walk leaves the screen's state alone, unlike Approach, so the player is free to go
  // elsewhere meanwhile. isStillHere is therefore obtained before the walk and asked on arrival.
  // The keeper is held as a Ref, so a shopkeeper who has gone becomes nullptr, which
  // TellOfNewGoods refuses.
  Core::Action<> onArrival = [keeper = engine::Ref(context->identity()),
                              isStillHere = UIManager::Instance().StillHere()] {
    if (isStillHere()) villagers::TellOfNewGoods(keeper.Get());
  };
  player->MoveTo(context->target()->Position(), villagers::kTalkingDistance, onArrival, Core::Action<>());
}

// Object and identity are replaced together, so that both describe the hairdresser. If there is no
// hairdresser, the chair stays the target, and since it is not a villager, KeeperOf finds no
// design and the makeover is not offered.
void NpcActionMakeover::FilterTarget(engine::Ref<engine::SceneObject>& target, engine::Ref<Identity>& identity) {
  if (!target || !target->GetComponent<BeautyShopChair>()) return;
  if (NPC* designer = NPCManager::Instance().GetNPC(GameConfig::Contents::NpcRefID_HairDesigner)) {
    target = designer->object;
    identity = designer->identity();
  }
}

ActionState NpcActionMakeover::UpdateTarget(const InputTarget& target) {
  villagers::Design* design = villagers::KeeperOf(target);
  if (design && !villagers::Salon()) design = nullptr;
  return Offer(target, villagers::AsDesigned(design, villagers::Action::Makeover));
}

void NpcActionMakeover::Run() {
  UIManager::Instance().DeselectObject();
  // Until the servers have answered the last change of looks, the beauty shop would start from the old look and sell
  // the same change again.
  if (LockStorage::ClothBag->IsLocked()) return;
  IndoorBeautyShop* salon = villagers::Salon();
  engine::Ref<CharacterBase> player = AvatarManager::Instance().GetPlayerCharacter();
  auto* chair = salon && salon->seat ? salon->seat->GetComponent<TraitPropActionPoint>() : nullptr;
  // Everything that the makeover needs is checked before the room is changed, so a missing chair
  // or character leaves the walls and the screen as they were.
  if (!chair || !player) return;
  if (salon->frontWall) salon->frontWall->SetActive(false);
  if (salon->rearWall) salon->rearWall->SetActive(true);
  // The character is held as a Ref and tested again, because it may be gone by the time this
  // callback runs.
  CharacterHelper::SetPropAttached(*player, *chair, [player] {
    if (player) player->ChangeState(std::make_shared<CharacterStateBeautyWait>());
  });
  UIManager::Instance().ChangeState(std::make_shared<UIStateBeautyShop>());
}

ActionState NpcActionCraftShop::UpdateTarget(const InputTarget& target) {
  // AsButton never returns RunAsDefault, so touching the villager does not open the craft shop by
  // itself, even if it is the default action. The player has to press the button.
  return Offer(target, villagers::AsButton(villagers::KeeperOf(target), villagers::Action::CraftShop));
}

void NpcActionCraftShop::Run() {
  UIManager::Instance().DeselectObject();
  UIManager::Instance().ChangeToGUIView(CraftDesignWidget::kID, GUIViewOption::Default);
}

ActionState NpcActionWillowOrder::UpdateTarget(const InputTarget& target) {
  return Offer(target, villagers::AsButton(villagers::KeeperOf(target), villagers::Action::WillowOrder));
}

void NpcActionWillowOrder::Run() {
  UIManager::Instance().DeselectObject();
  auto order = QuestManager::Instance().WillowOrderData;
  // Only an accepted order is continued. Without an order, or with one in another state, the
  // screen for buying opens instead.
  if (order && order->WillowOrder->WillowOrderState() == Kivra::WillowOrderState::Accepted) {
    return WillowOrderSlot::DoWillowOrderAction(order);
  }
  UIManager::Instance().ChangeToGUIView(WillowOrderBuyWidget::kID, GUIViewOption::Default);
}

ActionState NpcActionVisitorActionReward::UpdateTarget(const InputTarget& target) {
  villagers::Design* design = villagers::KeeperOf(target);
  // Visitors are recognised by the aquarium's room and their default agent state, not by their
  // list of actions. The aquarium itself must also exist and not be locked.
  bool isVisitor = design && villagers::Room().Type() == IdentifierType::AquariumInterior &&
                   design->DefaultAgentState() == NTAgentStateAquariumVisitor_Inactive::StateID;
  auto aquarium = isVisitor ? BuildingManager::Instance().FindAquarium() : nullptr;
  return Offer(target, DefaultIf(aquarium && !aquarium->Data->IsLocked()));
}

void NpcActionVisitorActionReward::Run() {
  // The target is copied before deselecting, so that the rest of the method does not depend on
  // what deselecting does to the context.
  InputTarget touched = context->inputTarget;
  UIManager::Instance().DeselectObject();
  villagers::Design* design = villagers::DesignOf(touched);
  auto room = villagers::RoomData<AquariumInteriorData>();
  if (!design || !room) return;
  auto visitor = std::ranges::find_if(room->VisitorList,
                                      [&](auto& one) { return one->NpcRef && one->NpcRef->ID() == design->ID(); });
  // The end of the list is tested first, because there is no visitor to read coins from in that
  // case. Too few coins are left with the visitor, who only speaks.
  if (visitor == room->VisitorList.end() || (*visitor)->Coin < NTAgentStateAquariumVisitor_Default::kLeastCoins) {
    return WorldEventManager::Instance().SendEvent(
        E_WORLD_EVENT::CHARACTER_SPEAK,
        {engine::Ref(touched.target->GetComponent<CharacterBase>()), std::string("aquarium_visitor_click")});
  }
  // The visitor's coins are set to 0 before the request is sent, so another touch cannot collect
  // the same coins again. The amount sent is capped: with 120 coins and a limit of 100, it is 100,
  // and Coin becomes 0.
  std::int32_t coins =
      std::min<std::int32_t>(std::exchange((*visitor)->Coin, 0), room->BuildingInteriorRef->CoinLimit());
  NetworkHelper::SendAquariumFishRewardCollect(coins, touched.target);
  // The sign over the visitor's head goes at once, without waiting for the servers' answer, to
  // match the emptied coins.
  if (auto* signs = touched.target->GetComponent<CharacterWidgetHolder>()) signs->Despawn(CharacterUI3D::RewardCue);
}
