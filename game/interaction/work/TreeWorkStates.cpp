/*
 * Works on selected trees in two phases, first sending one request for all of them and then
 * walking the character from tree to tree. Trees gather in multiTargets until BeginSending() lets
 * the request out. The answer fills unapplied_ and sets playerIdle, and from then on Update()
 * starts the next tree whenever the character is free. TryToNextTarget() leads through the walk
 * and the state from MakeWork() to Finish(), which applies that tree's change. Leave() applies
 * what remains, so a state that ends early still shows what the servers have done.
 */
#include "game/interaction/work/TreeWorkStates.h"

#include "engine/scene/Guarded.h"
#include "engine/widgets/controls/Slider.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/looks/CharacterWidgetHolder.h"
#include "game/characters/states/WorkStates.h"
#include "game/core/GameManager.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/production/TreeData.h"
#include "game/design/Contents.h"
#include "game/interaction/work/PlayerAtWork.h"
#include "game/jobs/production/TreeJobs.h"
#include "game/net/requests/TreeRequests.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/locators/AvatarLocatorWidget.h"
#include "game/world/fields/TreeController.h"
#include "game/world/fields/TreeManager.h"
#include "schema/design/Crop.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Tree.h"

// Applies the changes if the town `townID` is still shown. Trees of different towns have the same numbers.
static void ChangeTreesOfTown(std::int64_t townID, Jobs::Changes<Kivra::TreeChangeBase> changes) {
  // The answer may come after the scene or the town has changed, so both are checked when the
  // changes are applied, not when the request is sent. Changes for a town that is no longer shown
  // are dropped.
  const auto& town = DataManager::Instance().Town;
  if (changes.empty() || !GameManager::Scene || !town || town->ID != townID) return;
  JobHelper::Run(Jobs::ApplyTreeChange(std::move(changes)));
}

// The town's data must be loaded before this state is created, because its ID is read without a
// check. The ID is kept to compare it later with the town then shown.
TreeWorkState::TreeWorkState(UIState mode, engine::Ref<engine::SceneObject> first, ReleasePropOptions release)
    : WorkStateBase(mode), release_(release), townID_(DataManager::Instance().Town->ID) {
  firstTarget = first;
}

void TreeWorkState::Enter() {
  WorkStateBase::Enter();
  if (CharacterBase* player = PlayerAtWork::Character()) {
    // If the widget shown is not an AvatarLocatorWidget, gaugeSlider stays unset and UpdateGauge()
    // does nothing. The work itself does not depend on the gauge.
    auto* shown = GOHelper::GetOrAddComponent<CharacterWidgetHolder>(player->object)->Show(AvatarLocatorWidget::kID);
    if (auto* locator = dynamic_cast<AvatarLocatorWidget*>(shown)) gaugeSlider = locator->GetWorkingSlider();
  }
  UpdateGauge();
  currentZoomRate = PlayerAtWork::ZoomRate();
}

void TreeWorkState::Leave() {
  PlayerAtWork::SetZoomRate(currentZoomRate);
  WorkStateBase::Leave();
  // Emptying unapplied_ while handing it over keeps a change from being applied a second time.
  ChangeTreesOfTown(townID_, std::exchange(unapplied_, {}));
}

void TreeWorkState::Update() {
  // playerIdle is false until a successful answer arrives, so no work starts on trees that the
  // servers have not confirmed.
  if (playerIdle) WorkOnNextTarget();
}

bool TreeWorkState::OnCheckTarget(engine::SceneObject* target) {
  // Once the request is out, another tree must not join: the request would not name it, and no
  // change would come back for it.
  auto tree = isSelectLock || isSent_ ? nullptr : TreeManager::Instance().FindShownBy(target);
  // While firstTarget is set, only that object is accepted, so the drag has to begin there.
  // OnAddTarget() clears it and so opens the selection to other trees.
  return tree && (!firstTarget || firstTarget == target) && IsReady(*tree);
}

void TreeWorkState::OnAddTarget(const Selection& selection) {
  if (firstTarget == selection->gameObject) firstTarget = nullptr;
  // This is the divisor of the gauge. It does not shrink when Finish() removes a tree from the
  // selection.
  ++targetCount;
}

std::vector<std::shared_ptr<TreeController>> TreeWorkState::SelectedTrees() const {
  std::vector<std::shared_ptr<TreeController>> trees;
  for (const Selection& selection : multiTargets) {
    if (auto tree = TreeManager::Instance().FindShownBy(selection->gameObject.Get())) trees.push_back(tree);
  }
  return trees;
}

// Returns true at most once in the life of the state, since isSent_ is set in the same step and is
// not cleared again. Callers may therefore send without a check of their own against a second
// request.
bool TreeWorkState::BeginSending() {
  if (isSelectLock || isSent_) return false;
  if (!SelectedTrees().empty()) return isSent_ = true;
  UIManager::Instance().ChangeToBasicState();
  return false;
}

Core::Action<bool, TreeWorkState::TreeChanges> TreeWorkState::AnswerHandler() {
  // The state may be gone when the answer arrives. The town's ID is therefore copied, and
  // isCurrent is tested before a member is used.
  return [this, isCurrent = engine::Guard(this), townID = townID_](bool isSuccess, TreeChanges changes) {
    // Without the state there is no character at work to wait for, so all changes are applied at
    // once. A failed request passes an empty list, which changes nothing.
    if (!isCurrent) return ChangeTreesOfTown(townID, isSuccess ? std::move(changes) : TreeChanges());
    OnAnswer();
    if (!isSuccess) return UIManager::Instance().ChangeToBasicState();
    unapplied_ = std::move(changes);
    playerIdle = true;
  };
}

void TreeWorkState::TryToNextTarget(const Selection& selection) {
  std::weak_ptr<TreeController> tree = TreeManager::Instance().FindShownBy(selection->gameObject.Get());
  engine::Ref<CharacterBase> player = PlayerAtWork::Character();
  // playerIdle is still true here, so the next Update() goes on with another tree. The tree
  // dropped here is not counted as worked.
  if (tree.expired() || !player) return RemoveFromMultiTargetSelection(selection);

  playerIdle = false;
  // Builds one callback for finished work and one for skipped work; only the first raises the
  // gauge. The tree's number is read now, because its controller may be gone when the callback
  // runs.
  auto finish = [this, selection, treeNo = tree.lock()->ID().No()](bool isWorked) {
    return Core::Action<>(engine::Guarded(this, [=, this] { Finish(selection, treeNo, isWorked); }));
  };
  auto work = engine::Guarded(this, [this, player, tree, done = finish(true), skip = finish(false)] {
    player->ChangeState(MakeWork(tree, done), skip);
  });
  engine::Vector3 place = selection->gameObject->Position();
  PlayerAtWork::AimCamera(place);
  // A failed walk has to reach Finish() as well. playerIdle would otherwise stay false, and
  // Update() would start no further tree.
  player->MoveTo(place, 1.5f, work, finish(false), release_, MoveToOptions::FastMove);
}

void TreeWorkState::Finish(const Selection& selection, std::int64_t treeNo, bool isWorked) {
  RemoveFromMultiTargetSelection(selection);
  if (isWorked) ++workedCount;
  UpdateGauge();
  // A skipped tree gets its change, too, because the servers have already carried out the whole
  // request.
  ApplyData(treeNo);
  playerIdle = true;
}

void TreeWorkState::UpdateGauge() {
  if (!gaugeSlider) return;
  // With 4 trees selected and 1 worked, this is 1 / 4 = 0.25. Without the casts the integer
  // division would give 0 until the last tree, and without the test an empty selection would
  // divide by zero.
  gaugeSlider->SetValue(targetCount > 0 ? static_cast<float>(workedCount) / static_cast<float>(targetCount) : 0);
}

void TreeWorkState::ApplyData(std::int64_t treeNo) {
  if (auto change = Jobs::TakeTreeChange(unapplied_, treeNo)) {
    ChangeTreesOfTown(townID_, {change});
  } else if (auto tree = TreeManager::Instance().Ctrls.Find(treeNo)) {
    tree->ChangeTreeState();  // shows the tree as the data has it, and not as the work has left it
  }
}

std::int16_t UIStateTreeHarvest::GetReservedSiloStorage(const TreeController& tree) {
  return tree.Data->TreeRef->Quantity();
}

// OnAddTarget() locks each tree that it takes, so the test of the lock also keeps out a tree that
// is already spoken for.
bool UIStateTreeHarvest::IsReady(const TreeController& tree) const {
  return tree.Data->State() == TreeData::TreeState::HasFruit && !tree.IsLocked();
}

bool UIStateTreeHarvest::OnCheckStorage(engine::SceneObject* target, Kivra::Blueprint::StuffType& storageType) {
  storageType = Kivra::Blueprint::StuffType::Silo;
  // The basket already holds the fruit of the trees selected so far. With 12 pieces in it and 3 on
  // this tree, the silo is asked for room for 15. The target must show a tree, as the result of
  // the search is used without a check.
  std::int64_t coming =
      GetAssetBasket()->GetSiloItemCount() + GetReservedSiloStorage(*TreeManager::Instance().FindShownBy(target));
  if (Me().Seed->CanInsertToStorage(coming)) return true;
  // The request has to go out before the lock is set, because BeginSending() refuses while
  // isSelectLock is true.
  TryAllTargets();
  isSelectLock = true;
  return false;
}

void UIStateTreeHarvest::OnAddTarget(const Selection& selection) {
  TreeWorkState::OnAddTarget(selection);
  auto tree = TreeManager::Instance().FindShownBy(selection->gameObject.Get());
  if (!tree) return;
  tree->TryLock();
  GetAssetBasket()->AddSiloItem(tree->Data->TreeRef->FruitID(), GetReservedSiloStorage(*tree));
  GetAssetBasket()->AddExp(tree->Data->TreeRef->FruitID(), GetReservedSiloStorage(*tree), 0);
}

void UIStateTreeHarvest::TryAllTargets() {
  if (!BeginSending()) return;
  std::vector<std::int32_t> numbers;
  // The loop runs over a copy, since RemoveFromMultiTargetSelection() changes multiTargets on the
  // way.
  for (const Selection& selection : std::vector(multiTargets)) {
    auto tree = TreeManager::Instance().FindShownBy(selection->gameObject.Get());
    if (!tree) continue;
    if (tree->Data->State() == TreeData::TreeState::HasFruit) {
      numbers.push_back(tree->Data->ID);
      continue;
    }
    // A hired worker has already picked the fruit of this tree.
    tree->Unlock();
    RemoveFromMultiTargetSelection(selection);
    // Without this the gauge could not fill: of 5 selected trees with 1 already picked, only 4
    // will be worked on.
    --targetCount;
  }
  if (numbers.empty()) return UIManager::Instance().ChangeToBasicState();
  auto answered = [handle = AnswerHandler()](std::shared_ptr<Kivra::TreeFruitCollectAck> ack) {
    handle(ack->Result() == Kivra::TreeResult::Success, ack->TreeChangeList());
  };
  PlayerAtWork::LetGoUnanswered(NetworkHelper::SendTreePickFruit(numbers, answered), this);
}

// Runs after success and failure alike. The fruit was only reserved in the basket, and the locks
// were only needed while the answer was awaited.
void UIStateTreeHarvest::OnAnswer() {
  for (const auto& tree : SelectedTrees()) tree->Unlock();
  GetAssetBasket()->Clear();
}

std::shared_ptr<CharacterState> UIStateTreeHarvest::MakeWork(std::weak_ptr<TreeController> tree,
                                                             Core::Action<> done) const {
  return std::make_shared<CharacterStateShakeTree>(tree, done);
}

void UIStateTreeHarvest::Leave() {
  // Covers a state that ends before its answer, when OnAnswer() has not released the trees. It
  // comes before the base class leaves, while the selection can still be read.
  for (const auto& tree : SelectedTrees()) tree->Unlock();
  TreeWorkState::Leave();
}

bool UIStateTreeCut::IsReady(const TreeController& tree) const { return tree.Data->IsWilted(); }

void UIStateTreeCut::StartTagetAction() {
  if (!BeginSending()) return;
  // The two lists run in parallel: the entry of `kinds` at an index belongs to the tree at the
  // same index of `numbers`.
  std::vector<std::int32_t> numbers, kinds;
  for (const auto& tree : SelectedTrees()) {
    numbers.push_back(tree->Data->ID);
    kinds.push_back(tree->Data->TreeRef->ID());
  }
  auto answered = [handle = AnswerHandler()](std::shared_ptr<Kivra::TreeRemoveAck> ack) {
    handle(ack->Result() == Kivra::TreeResult::Success, ack->TreeChangeList());
  };
  PlayerAtWork::LetGoUnanswered(NetworkHelper::SendTreeRemove(numbers, kinds, answered, true), this);
}

void UIStateTreeCut::TryToNextTarget(const Selection& selection) {
  PlayerAtWork::TakeTool(GameConfig::Contents::ItemRefID_Ax);
  TreeWorkState::TryToNextTarget(selection);
}

std::shared_ptr<CharacterState> UIStateTreeCut::MakeWork(std::weak_ptr<TreeController> tree,
                                                         Core::Action<> done) const {
  return std::make_shared<CharacterStateAxCut>(tree, done);
}

void UIStateTreeCut::Leave() {
  // Runs on every way out of the state, so the axe is also put away when trees are still waiting.
  PlayerAtWork::PutToolAway();
  TreeWorkState::Leave();
}
