// The actions for the house, the shops, the beauty shop and the aquarium.
#include "game/core/SceneTransitions.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/Prices.h"
#include "game/data/quests/MainQuestData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/buildings/AquariumData.h"
#include "game/data/town/buildings/BeautyShopData.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/data/town/buildings/InteriorData.h"
#include "game/data/town/buildings/ShopData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/interaction/actions/ActionHelper.h"
#include "game/interaction/actions/AquariumActions.h"
#include "game/interaction/actions/BeautyShopActions.h"
#include "game/interaction/actions/HouseActions.h"
#include "game/interaction/actions/ShopActions.h"
#include "game/net/requests/AquariumRequests.h"
#include "game/net/requests/BeautyShopRequests.h"
#include "game/net/requests/Guard.h"
#include "game/services/quests/QuestManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/lands/LandSkillWidget.h"
#include "game/ui/screens/rooms/BuildingOpenWidget.h"
#include "game/ui/screens/rooms/BuildingTermsWidget.h"
#include "game/ui/screens/rooms/BuildingUpgradeWidget.h"
#include "game/world/buildings/BuildingController.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/effects/SelectVFX.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Building.h"
#include "schema/design/Fish.h"
#include "schema/design/Level.h"
#include "schema/text/World.h"
#include "schema/wire/Aquarium.h"
#include "schema/wire/BeautyShop.h"

namespace {

// Below this level the upgrade is offered through OfferFromLevel. From it on, the level limit of
// the next grade counts, in GetClickable.
constexpr int kHouseUpgradeLevel = 6;
constexpr int kTermsLevel = 6;  // from this level on, the player is shown all conditions for opening a shop

int PlayersLevel() { return Me().Level; }

// A true result also settles the target's type, so callers go on to read its identity.
bool IsOwn(const InputTarget& target, IdentifierType type) {
  return target.idType() == type && DataManager::Instance().IsInMyTown();
}

template <class T>
std::shared_ptr<T> BuildingOf(const Identity* identity) {
  // Gives null without an identity, for an ID with no building and for a building of another type,
  // so one null test covers all three.
  return identity ? std::dynamic_pointer_cast<T>(GetOrNull(DataManager::Instance().Buildings, identity->ID()))
                  : nullptr;
}

template <class Table, class Design>
std::shared_ptr<Design> NextGrade(const Table& table, const std::shared_ptr<Design>& design) {
  // Searches the table for the same group one grade up: from grade 2 it looks for grade 3. The
  // highest grade finds no match and a null design matches nothing, so both end in null.
  for (const auto& [id, other] : table.Records()) {
    if (design && other->GroupID() == design->GroupID() && other->Grade() == design->Grade() + 1) return other;
  }
  return nullptr;
}

template <class Table>
auto NextGrade(const Table& table, const Identity* identity) {
  // Starts from the design that the identity's refID names; without an identity the search gets
  // null and finds nothing.
  return NextGrade(table, identity ? table.Item(identity->refID) : nullptr);
}

std::shared_ptr<Kivra::Blueprint::Shop> NextShop(const std::shared_ptr<Kivra::Blueprint::Shop>& design) {
  // Shops are looked up by shop type and grade instead of by group, so they need their own way to
  // the next grade.
  return design ? DataHelper::GetNextGradeShop(design->ShopType(), design->Grade()) : nullptr;
}

// Returns the building if the player can enter it and no request about it waits for its answer, otherwise nullptr.
template <class T, class Table>
std::shared_ptr<T> Enterable(const InputTarget& target, IdentifierType type, const Table& table) {
  // Rules out the NPC's town but does not ask for the player's own, so buildings in other players'
  // towns pass, too.
  if (target.idType() != type || DataManager::Instance().Town->ID == GameConfig::Contents::NpcTownID) return nullptr;
  auto design = table.Item(target.identity->refID);
  auto building = BuildingOf<T>(target.identity.Get());
  // A design without an interior has no room to enter, even if the building itself exists.
  if (!design || design->Interior().empty() || !building || building->IsLocked()) return nullptr;
  // The town data alone is not enough: the building must also have a controller in the
  // BuildingManager.
  return BuildingManager::Instance().Ctrls.Find(building->BuildingId) ? building : nullptr;
}

void EnterBuilding(const UIContextActionButton& touched) {
  if (!touched.identity()) return;
  // The ID is copied into the callback, so the visit does not depend on the touched button once
  // the walk is over.
  ActionHelper::WalkToDoor(touched.target(), true,
                           [id = touched.identity()->ID()] { SceneHelper::VisitBuilding(id, nullptr); });
}

template <class Widget>
void OpenBuildingView(std::string_view widgetID, GUIViewOption option, const std::function<void(Widget&)>& fill) {
  // Touching again while the view is active leaves it as it is, without filling it a second time.
  if (WidgetManager::Instance().IsActive(widgetID)) return;
  UIManager::Instance().ChangeToGUIView<Widget>(widgetID, option, fill);
}

void OpenUpgrade(const UIContextActionButton& touched) {
  auto building = touched.identity() ? BuildingManager::Instance().Ctrls.Find(touched.identity()->ID()) : nullptr;
  if (!building) return;
  // The ID and refID are copied at the touch, so the view is filled without going back to the
  // controller.
  OpenBuildingView<BuildingUpgradeWidget>(
      BuildingUpgradeWidget::kID, GUIViewOption::Default,
      [id = building->ID(), refID = building->RefId()](auto& view) { view.SetTargetInfo(id.Type(), id.No(), refID); });
}

// How the action that opens a closed shop is offered. It gets a button only if the player has the required level and
// opening the shop takes no quest.
template <class Design>
ActionState RepairState(const BuildingData& shop, const std::shared_ptr<Design>& design,
                        const std::shared_ptr<Design>& next) {
  // A second request to open the shop would buy its next grade.
  if (shop.IsLocked() || !design || !design->Dummy()) return ActionState::Unavailable;
  // Too low a level, or a quest further down, takes away the button but still lets the action run
  // as the default. That way Repair gets to show the player what is missing.
  if (PlayersLevel() < design->LevLimit()) return ActionState::RunAsDefault;
  if (!next) return ActionState::Unavailable;
  return next->QuestLimit() < 1 ? ActionState::Active : ActionState::RunAsDefault;
}

template <class Design>
void Repair(engine::SceneObject* target, InstanceID id, std::int32_t refID, const std::shared_ptr<Design>& next) {
  const auto& quest = QuestManager::Instance().MainQuestData;
  // The level may equal its limit, but the quest must lie beyond its own: with a LevLimit of 8 and
  // a QuestLimit of 12, level 8 is enough, while quest 12 is not and quest 13 is. A QuestLimit
  // below 1 asks for no quest. Without a next design there is nothing to check, and the opening
  // screen comes up directly.
  if (!next || (PlayersLevel() >= next->LevLimit() &&
                (next->QuestLimit() < 1 || (quest && quest->refId > next->QuestLimit())))) {
    return OpenBuildingView<BuildingOpenWidget>(BuildingOpenWidget::kID, GUIViewOption::HUD,
                                                [=](auto& view) { view.SetTargetInfo(id.No(), refID, id.Type()); });
  }
  // Tested before the effect as well, so a touch with the terms already on screen does not play it
  // again.
  if (WidgetManager::Instance().IsActive(BuildingTermsWidget::kID)) return;
  SceneHelper::SelectVFX::PlayOnce(target);
  // With a level limit of 8, a player at level 5 sees the level lock for 8, and one at level 7
  // gets the terms view.
  if (PlayersLevel() < kTermsLevel) {
    auto texts = BlueprintExtensions::L10N(next);
    return ActionHelper::ShowLevelLock(target, next->LevLimit(), texts ? texts->ExtName() : "");
  }
  // The view gets the next grade's ID, since that design holds the conditions, not the closed
  // shop's own.
  OpenBuildingView<BuildingTermsWidget>(BuildingTermsWidget::kID, GUIViewOption::HUD,
                                        [nextID = next->ID()](auto& view) { view.SetTargetRef(nextID); });
}

// Shows how long a construction still takes, or completes it if its time is over.
template <class T>
void SelectSite(const UIContextActionButton& touched, NetworkHelper::Context (*sendComplete)(Core::Action<>)) {
  // Outside the player's town this is null, so a touch there ends with the effect alone.
  auto building = DataManager::Instance().IsInMyTown() ? BuildingOf<T>(touched.identity()) : nullptr;
  // Each building type can have its own state enum, so WaitForBuild is taken from the type of the
  // member.
  if (!building || building->BuildingState != decltype(building->BuildingState)::WaitForBuild) {
    return ActionHelper::PlayTouchVFX(touched.target());
  }
  // The end time itself still counts as building: with a BuildAt of 100, a touch at 100 shows the
  // construction and one at 101 completes it.
  if (building->BuildAt >= ServerNow()) return ActionHelper::SelectConstruction(touched.target(), building->BuildAt);
  // The lock must be held before the state changes and the request goes out; otherwise a second
  // touch could send the completion twice. If it cannot be had, the touch just clears the
  // selection.
  if (!building->TryLock()) return UIManager::Instance().DeselectObject();
  ActionHelper::PlayTouchVFX(touched.target());
  building->BuildState = BuildingBuildState::COMPLETECLICKED;
  // The guard travels in the callback, which releases the lock when it is called.
  sendComplete([guard = NetworkHelper::Guard(building)] { guard.Release(); });
}

template <class T>
bool IsBusy(const std::shared_ptr<T>& building) {
  // A missing building counts as not busy, so callers that need one must test for it themselves.
  return building &&
         (building->IsLocked() || building->BuildingState == decltype(building->BuildingState)::WaitForBuild);
}

}  // namespace

// ---- The house

ActionState HouseActionEnter::UpdateTarget(const InputTarget& target) {
  DataManager& data = DataManager::Instance();
  if (target.idType() != IdentifierType::House || data.Town->IsNftLand())
    return Offer(target, ActionState::Unavailable);
  int level = BlueprintStorage::Instance().GetActionPermitLevel(Kivra::Blueprint::PermitActionType::HouseEnter);
  // Decided before the house is looked at, so a player below the permit level gets the level offer
  // even if the house is locked.
  if (PlayersLevel() < level) return OfferFromLevel(target, level);
  // The player's own town is not required here, unlike for the upgrade.
  return Offer(target, ActiveIf(data.GetHouse() && !data.GetHouse()->IsLocked()));
}

void HouseActionEnter::Run() {
  if (context->target()) ActionHelper::WalkToDoor(context->target(), false, [] { SceneHelper::VisitHouse(nullptr); });
}

ActionState HouseActionUpgrade::UpdateTarget(const InputTarget& target) {
  const auto& house = DataManager::Instance().MyHouse;
  if (!IsOwn(target, IdentifierType::House) || !house) return Offer(target, ActionState::Unavailable);
  if (PlayersLevel() < kHouseUpgradeLevel) return OfferFromLevel(target, kHouseUpgradeLevel);
  // On the highest grade NextGrade finds nothing, so the upgrade is not active there.
  return Offer(target, ActiveIf(!house->IsLocked() && NextGrade(*Designs().House, target.identity.Get())));
}

bool HouseActionUpgrade::GetClickable() const {
  // Handles a missing context, too: then no next grade is found and the result is false.
  auto next = NextGrade(*Designs().House, context ? context->identity() : nullptr);
  // An active upgrade can still give false here: with a next LevLimit of 9, level 7 has the button
  // but is not clickable, and level 9 is.
  return next && PlayersLevel() >= next->LevLimit();
}

void HouseActionUpgrade::Run() { OpenUpgrade(*context); }

ActionState HouseActionLandSkill::UpdateTarget(const InputTarget& target) {
  // Fills the gap that HouseActionEnter leaves on NFT land, where entering is unavailable.
  return Offer(target, ActiveIf(IsOwn(target, IdentifierType::House) && DataManager::Instance().Town->IsNftLand()));
}

void HouseActionLandSkill::Run() {
  UIManager::Instance().DeselectObject();
  UIManager::Instance().ChangeToGUIView(LandSkillWidget::kID, GUIViewOption::Default);
}

ActionState HouseActionSelect::UpdateTarget(const InputTarget& target) {
  return Offer(target, DefaultIf(target.idType() == IdentifierType::House));
}

void HouseActionSelect::Run() { ActionHelper::PlayTouchVFX(context->target()); }

// ---- The shops

ActionState ShopActionEnter::UpdateTarget(const InputTarget& target) {
  auto shop = Enterable<ShopData>(target, IdentifierType::Shop, *Designs().Shop);
  // A dummy design marks a shop that is still closed; such a shop gets the repair action instead.
  return Offer(target, ActiveIf(shop && shop->ShopRef && !shop->ShopRef->Dummy()));
}

void ShopActionEnter::Run() { EnterBuilding(*context); }

ActionState ShopActionUpgrade::UpdateTarget(const InputTarget& target) {
  if (!IsOwn(target, IdentifierType::Shop)) return Offer(target, ActionState::Unavailable);
  auto shop = BuildingOf<ShopData>(target.identity.Get());
  auto design = Designs().Shop->Item(target.identity->refID);
  // NextShop gives null for a null design, so it must stay ahead of the Dummy call, which needs
  // one. Missing shop data does not block the upgrade, but a locked shop does. The player's level
  // is not checked here.
  return Offer(target, ActiveIf(!(shop && shop->IsLocked()) && NextShop(design) && !design->Dummy()));
}

void ShopActionUpgrade::Run() { OpenUpgrade(*context); }

ActionState ShopActionRepair::UpdateTarget(const InputTarget& target) {
  auto shop = IsOwn(target, IdentifierType::Shop) ? BuildingOf<ShopData>(target.identity.Get()) : nullptr;
  // A target that is not the player's own shop yields null above and never reaches RepairState,
  // which takes the shop by reference.
  return Offer(target, shop ? RepairState(*shop, shop->ShopRef, NextShop(shop->ShopRef)) : ActionState::Unavailable);
}

void ShopActionRepair::Run() {
  auto shop = BuildingOf<ShopData>(context->identity());
  if (!shop || !shop->ShopRef) return;
  // A shop of grade 1 is held to the limits of its next grade. From grade 2 on null is passed, and
  // Repair then opens its screen without checking level or quest.
  Repair(context->target(), shop->BuildingId, shop->ShopRef->ID(),
         shop->ShopRef->Grade() < 2 ? NextShop(shop->ShopRef) : nullptr);
}

ActionState ShopActionSelect::UpdateTarget(const InputTarget& target) {
  return Offer(target, DefaultIf(target.idType() == IdentifierType::Shop));
}

void ShopActionSelect::Run() { ActionHelper::PlayTouchVFX(context->target()); }

// ---- The beauty shop

ActionState BeautyShopActionEnter::UpdateTarget(const InputTarget& target) {
  auto shop = Enterable<BeautyShopData>(target, IdentifierType::BeautyShop, *Designs().BeautyShop);
  // Enterable looks at the lock but not at construction, so IsBusy adds that test.
  return Offer(target, ActiveIf(shop && !IsBusy(shop) && shop->BeautyShopRef && !shop->BeautyShopRef->Dummy()));
}

void BeautyShopActionEnter::Run() { EnterBuilding(*context); }

ActionState BeautyShopActionUpgrade::UpdateTarget(const InputTarget& target) {
  auto design =
      IsOwn(target, IdentifierType::BeautyShop) ? Designs().BeautyShop->Item(target.identity->refID) : nullptr;
  // NextGrade gives null for a null design, which keeps the Dummy call after it from being reached
  // without one.
  return Offer(target, ActiveIf(NextGrade(*Designs().BeautyShop, design) && !design->Dummy() &&
                                !IsBusy(BuildingOf<BeautyShopData>(target.identity.Get()))));
}

void BeautyShopActionUpgrade::Run() { OpenUpgrade(*context); }

ActionState BeautyShopActionRepair::UpdateTarget(const InputTarget& target) {
  auto shop = IsOwn(target, IdentifierType::BeautyShop) ? BuildingOf<BeautyShopData>(target.identity.Get()) : nullptr;
  // RepairState does not look at construction, so a shop that is being built has to be turned away
  // before it.
  if (!shop || shop->BuildingState == Kivra::BeautyShopState::WaitForBuild)
    return Offer(target, ActionState::Unavailable);
  return Offer(target, RepairState(*shop, shop->BeautyShopRef, NextGrade(*Designs().BeautyShop, shop->BeautyShopRef)));
}

void BeautyShopActionRepair::Run() {
  auto shop = BuildingOf<BeautyShopData>(context->identity());
  if (!shop || !shop->BeautyShopRef) return;
  // Unlike the shops, the next grade is passed on whatever the current grade is, so its limits
  // count each time.
  Repair(context->target(), shop->BuildingId, shop->BeautyShopRef->ID(),
         NextGrade(*Designs().BeautyShop, shop->BeautyShopRef));
}

ActionState BeautyShopActionSelect::UpdateTarget(const InputTarget& target) {
  return Offer(target, DefaultIf(target.idType() == IdentifierType::BeautyShop));
}

// Selecting the shop is also how a finished construction gets completed; SelectSite gets the
// matching request for that, as it does for the aquarium.
void BeautyShopActionSelect::Run() { SelectSite<BeautyShopData>(*context, NetworkHelper::SendBeautyShopComplete); }

// ---- The aquarium

ActionState AquariumActionEnter::UpdateTarget(const InputTarget& target) {
  auto aquarium = Enterable<AquariumData>(target, IdentifierType::Aquarium, *Designs().Aquarium);
  // Grade 0 cannot be entered even if its design has an interior; entering starts at grade 1.
  return Offer(target,
               ActiveIf(aquarium && !IsBusy(aquarium) && aquarium->AquariumRef && aquarium->AquariumRef->Grade() > 0));
}

// Does not decide whether the aquarium can be entered: UpdateTarget offers that in other players'
// towns as well, where this gives false.
bool AquariumActionEnter::GetClickable() const { return DataManager::Instance().IsInMyTown(); }

void AquariumActionEnter::Run() { EnterBuilding(*context); }

ActionState AquariumActionUpgrade::UpdateTarget(const InputTarget& target) {
  const Identity* identity = target.identity.Get();
  return Offer(target,
               ActiveIf(IsOwn(target, IdentifierType::Aquarium) && !IsBusy(BuildingOf<AquariumData>(identity)) &&
                        NextGrade(*Designs().Aquarium, identity)));
}

bool AquariumActionUpgrade::GetClickable() const {
  auto next = NextGrade(*Designs().Aquarium, context ? context->identity() : nullptr);
  // The limit is that of the next grade, not the current one, and reaching it exactly is enough.
  // UpdateTarget leaves the level out, so the upgrade can be offered while this is false.
  return next && PlayersLevel() >= next->LevLimit();
}

void AquariumActionUpgrade::Run() { OpenUpgrade(*context); }

ActionState AquariumActionSelect::UpdateTarget(const InputTarget& target) {
  return Offer(target, DefaultIf(target.idType() == IdentifierType::Aquarium));
}

void AquariumActionSelect::Run() { SelectSite<AquariumData>(*context, NetworkHelper::SendAquariumComplete); }

ActionState AquariumActionReward::UpdateTarget(const InputTarget& target) {
  auto aquarium = IsOwn(target, IdentifierType::Aquarium) ? BuildingOf<AquariumData>(target.identity.Get()) : nullptr;
  // While the aquarium is locked or being built there is no till, so a pending request cannot be
  // followed by another collection.
  auto till = aquarium && !IsBusy(aquarium) ? aquarium->InteriorData : nullptr;
  if (!till || !till->BuildingInteriorRef) return Offer(target, ActionState::Unavailable);
  std::int32_t limit = till->BuildingInteriorRef->CoinLimit();
  // Kept in the action because Run sends this amount, so UpdateTarget has to run on the target
  // first.
  rewardCoin =
      DataHelper::CalcAquariumReward(till->RemainFishReward, till->FishRewardStartAt, till->FishRewardPerTime, limit);
  // Collecting is offered once the reward reaches the limit: with a limit of 500, 499 coins are
  // not enough and 500 are.
  return Offer(target, DefaultIf(rewardCoin >= limit));
}

void AquariumActionReward::Run() {
  // Sends the amount from the last UpdateTarget without working it out again, so coins that accrue
  // in between are not part of it.
  NetworkHelper::SendAquariumFishRewardCollect(rewardCoin, context->target());
  ActionHelper::PlayTouchVFX(context->target());
}
