/*
 * Decides which tree actions are offered and starts the UI states that carry them out. Harvesting,
 * cutting and planting look for a tree in the player's own town, while the select action waters
 * trees in other players' towns. Harvest and cut supply their work state to the drag logic through
 * MakeWork; plant and select change the UI state themselves. A locked tree is not offered as
 * active, and watering does not start on it.
 */
#include "game/interaction/actions/TreeActions.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/production/TreeData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/interaction/actions/ActionHelper.h"
#include "game/interaction/work/SingleWorkStates.h"
#include "game/interaction/work/TreeWorkStates.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/fields/TreeController.h"
#include "game/world/fields/TreeManager.h"
#include "schema/design/Constant.h"
#include "schema/design/Crop.h"
#include "schema/design/Ticket.h"
#include "schema/wire/Money.h"

namespace {

// Joins the town check and the lookup, so callers need a single null test for both.
std::shared_ptr<TreeController> FindOwnTree(const InputTarget& target) {
  return DataManager::Instance().IsInMyTown() ? TreeManager::Instance().FindShownBy(target.target.Get()) : nullptr;
}

// Cutting and planting share this condition, so a wilted tree gets both at once.
ActionState OfferOnDeadTree(const InputTarget& target) {
  auto tree = FindOwnTree(target);
  return ActiveIf(tree && tree->Data->IsWilted() && !tree->IsLocked());
}

bool HasRoomForTree(const Kivra::Blueprint::Tree& kind) {
  DataManager& game = DataManager::Instance();
  if (game.Town->IsNftLand()) return game.CanAddTreeInNFTLand(kind.ID(), *game.Town);
  // The count must still be below the maximum before planting: with a QuantityMax of 5, a count of
  // 4 leaves room and a count of 5 does not.
  return game.GetTreeCount(kind.ID(), game.Town->TownRefID) < kind.QuantityMax();
}

// Returns the key of the text that tells which limit keeps the player from watering the tree, or an empty string if
// none does.
std::string_view TreeWateringLimit(const TreeData& tree, const Kivra::AvatarToken& water) {
  DataManager& game = DataManager::Instance();
  auto most = ConstantOf(Kivra::Blueprint::ConstantType::TreeWateringTownCountMax);
  // The order sets which text the player sees: someone who has reached the help count and also has
  // no water is told about the count.
  if (game.GetTreeHelpedCount(Me().ID) >= most) return "TreeWater_Error_Count";
  if (water.TokenCount() < 1) return "TreeWater_Error_Zero";
  return tree.HelperID != 0 ? "TreeWater_Error_Friend" : "";
}

}  // namespace

ActionState TreeActionHarvest::UpdateTarget(const InputTarget& target) {
  auto tree = FindOwnTree(target);
  // A growing tree keeps the action, but inactive. This has to come before the ripeness test,
  // which treats a growing tree like any other without fruit.
  if (tree && tree->Data->State() == TreeData::TreeState::Growing) return Offer(target, ActionState::Inactive);
  bool isRipe = tree && tree->Data->State() == TreeData::TreeState::HasFruit && !tree->IsLocked();
  return Offer(target, ActiveIf(isRipe));
}

std::shared_ptr<UIStateBase> TreeActionHarvest::MakeWork() const {
  return std::make_shared<UIStateTreeHarvest>(Target());
}

ActionState TreeActionCut::UpdateTarget(const InputTarget& target) { return Offer(target, OfferOnDeadTree(target)); }

std::shared_ptr<UIStateBase> TreeActionCut::MakeWork() const { return std::make_shared<UIStateTreeCut>(Target()); }

void TreeActionCut::DragRelease(engine::SceneObject* surface) {
  WorkStroke::DragRelease(surface);
  // The base class handles the release first. The cast then gives null unless the current state is
  // a tree cut, so felling starts in no other state.
  auto felling = std::dynamic_pointer_cast<UIStateTreeCut>(UIManager::Instance().GetUIStateBase());
  if (felling) felling->StartTagetAction();
}

ActionState TreeActionPlant::UpdateTarget(const InputTarget& target) { return Offer(target, OfferOnDeadTree(target)); }

void TreeActionPlant::Run() {
  engine::SceneObject* target = context->target();
  ActionHelper::PlayTouchVFX(target);
  auto tree = TreeManager::Instance().FindShownBy(target);
  if (!tree) return;
  // The limit is checked for the kind of tree that stands here, before the planting state is
  // entered.
  if (!HasRoomForTree(*tree->Data->TreeRef)) {
    WidgetManager::Instance().Alert(AlertMessageType::Guidance, "Alert_Max_Tree");
  } else if (UIManager::Instance().GetCurrentState() != UIState::TreePlant) {
    // Skipped while planting is already the current state, so a repeated touch does not replace
    // that state with a new one.
    UIManager::Instance().ChangeState(std::make_shared<UIStateTreePlant>(target));
  }
}

ActionState TreeActionSelect::UpdateTarget(const InputTarget& target) {
  return Offer(target, DefaultIf(target.idType() == IdentifierType::Tree));
}

void TreeActionSelect::Run() {
  constexpr auto kWater = Kivra::Blueprint::TokenType::TreeWater;
  engine::SceneObject* target = context->target();
  // Played ahead of the checks, so the touch is answered even where the tree cannot be watered, as
  // in the player's own town.
  ActionHelper::PlayTouchVFX(target);
  auto tree = TreeManager::Instance().FindShownBy(target);
  const DataManager& game = DataManager::Instance();
  const MyAvatarData& me = Me();
  // The servers do not know the trees of the town that belongs to an NPC.
  bool isNobodys = game.Town->ID == GameConfig::Contents::NpcTownID;
  if (!tree || isNobodys || game.IsInMyTown() || tree->Data->IsWilted()) return;
  // Find gives a pointer to the stored entry, so two null tests follow: one for a missing entry
  // and one for an empty one. A token type without a design counts as a missing entry.
  const auto* water = BlueprintStorage::Instance().GetTokenByType(kWater) ? me.TokenList.Find(kWater) : nullptr;
  if (!water || !*water || me.Level < tree->Data->TreeRef->LevLimit()) return;

  // A limit is announced even if the tree is locked; with no limit in the way, a locked tree is
  // passed over silently.
  if (std::string_view limit = TreeWateringLimit(*tree->Data, **water); !limit.empty()) {
    WidgetManager::Instance().Alert(AlertMessageType::Prohibition, limit);
  } else if (!tree->IsLocked()) {
    UIManager::Instance().ChangeState(std::make_shared<UIStateTreeWater>(tree));
  }
}
