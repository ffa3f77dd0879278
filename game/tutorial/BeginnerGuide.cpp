#include "game/tutorial/BeginnerGuide.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "game/core/GameManager.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/quests/MainQuestData.h"
#include "game/data/town/BoardOrderData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/data/town/production/FarmData.h"
#include "game/data/town/production/LivestockData.h"
#include "game/data/town/production/RanchData.h"
#include "game/design/BlueprintStorage.h"
#include "game/npc/EventParameters.h"
#include "game/services/quests/QuestManager.h"
#include "game/tutorial/TopScreen.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/locators/ArrowWidget.h"
#include "game/ui/framework/locators/ClearOfHud.h"
#include "game/ui/screens/quests/QuestSlot.h"
#include "game/ui/screens/quests/QuestWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "game/world/ground/Ground.h"
#include "game/world/objects/PhysicalObject.h"
#include "game/world/props/AchievementProps.h"
#include "game/world/props/OrderBoard.h"
#include "game/world/props/SmallProps.h"
#include "game/world/ranches/RanchController.h"
#include "game/world/ranches/RanchManager.h"
#include "game/world/workshops/FactoryController.h"
#include "game/world/workshops/FactoryManager.h"
#include "schema/design/Factory.h"
#include "schema/design/Livestock.h"
#include "schema/design/Quest.h"
#include "schema/wire/Quest.h"

#include <algorithm>

static const engine::Declares<BeginnerGuide> declaredBeginnerGuide("BeginnerGuide");

namespace {

using engine::SceneObject;
using engine::Vector2;

constexpr double kPause = 10;
// Seconds between two searches for a target: a big town takes too long to search in every frame, and the old arrow has
// to disappear before a new one is shown.
constexpr double kBetweenSearches = 0.5;
constexpr double kHudComes = 0.5;  // seconds until the HUD is complete after a screen has closed or in a new town
constexpr int kLastLevelForQuests = 4;
// Distance of a new arrow from the HUD. Without it, the arrow would come and go with each small movement of the camera.
constexpr float kMargin = 12;

template <class T>
SceneObject* ObjectOf(const engine::Ref<T>& prop) {
  return prop ? prop->object : nullptr;
}

template <class Controller>
SceneObject* ObjectOf(const std::shared_ptr<Controller>& controller) {
  return controller ? controller->GetSceneObject() : nullptr;
}

engine::Vector3 PlaceOf(const SceneObject& thing) {
  auto* physical = thing.GetComponent<PhysicalObject>();
  return physical ? physical->GetTargetLookAtPosition() : thing.Position();
}

// Whether a button of the HUD covers the tip of the arrow or lies right below it. The arrow would seem to point at that
// button.
bool IsUnderHud(const SceneObject& thing, float margin) {
  constexpr Vector2 kTip(40, 64);
  return !IsClearOfHud(GUIUtil::TownWorldToUIScreenPoint(PlaceOf(thing)), kTip + Vector2(margin, margin));
}

bool IsInView(const SceneObject& thing) {
  const WidgetManager& widgets = WidgetManager::Instance();
  return GUIUtil::IsInScreen(widgets.GetWidth(), widgets.GetHeight(), PlaceOf(thing));
}

bool IsSeen(const SceneObject* thing) { return thing && IsInView(*thing) && !IsUnderHud(*thing, kMargin); }

// Returns the first thing that `isMeant` accepts and the player can see, or else the first that it accepts.
template <class Controller, class Manager>
std::shared_ptr<Controller> FindFirst(const Manager& manager, bool (*isMeant)(const Controller&)) {
  auto seen = manager.Find([&](const Controller& one) { return isMeant(one) && IsSeen(one.GetSceneObject()); });
  return seen ? seen : manager.Find(isMeant);
}

// Returns the last factory with finished products that the player can see, or else the last one with finished products.
SceneObject* FindFactoryToEmpty() {
  SceneObject *last = nullptr, *lastSeen = nullptr;
  for (const auto& [id, factory] : DataManager::Instance().Factories) {
    SceneObject* shown = factory->HasCompleteProduct() ? ObjectOf(FactoryManager::Instance().Ctrls.Find(id)) : nullptr;
    if (shown) last = shown;
    if (IsSeen(shown)) lastSeen = shown;
  }
  return lastSeen ? lastSeen : last;
}

// Returns the level that the player needs to go on with the quest. Below that level, touching the NPC or the building
// to be built only shows which level is needed.
std::int32_t LevelOf(const MainQuestData& quest) {
  if (quest.IsOpenable()) return quest.QuestRef->LevLimit();
  const BlueprintTables& tables = Designs();
  QuestData::Action task = quest.GetActionData(quest.currentActionId);
  auto factory = task.action == "FactoryCompletePossess" ? tables.Factory->Item(task.refId) : nullptr;
  auto ranch = task.action == "RanchCompletePossess" ? tables.Ranch->Item(task.refId) : nullptr;
  return factory ? factory->LevLimit1() : ranch ? ranch->LevLimit1() : 0;
}

bool IsRipe(const FarmController& plot) { return plot.Data->HasCrop() && plot.Data->CanHarvest(); }
bool IsEmpty(const FarmController& plot) { return !plot.Data->HasCrop(); }
bool HasProducts(const RanchController& ranch) { return !!ranch.Data->FindLivestock(&LivestockData::HasProduct); }
bool IsHungry(const RanchController& ranch) { return !!ranch.Data->FindLivestock(&LivestockData::IsHungry); }

}  // namespace

engine::Ref<BeginnerGuide> BeginnerGuide::_beginnerGuide;

void BeginnerGuide::SpawnBeginnerGuide() {
  if (_beginnerGuide || Me().Level > LOCK_LEVEL || !DataManager::Instance().IsInMyTown()) return;
  _beginnerGuide = SceneObject::New("Beginner Guide")->AddComponent<BeginnerGuide>();
}

void BeginnerGuide::DestroyBeginnerGuide() {
  if (_beginnerGuide) _beginnerGuide->object->Destroy();
  _beginnerGuide = nullptr;
}

// Touches on the target.

void BeginnerGuide::OnClickTarget() {
  if (!_beginnerGuide) return;
  _beginnerGuide->nextShowTime = engine::Clock::RealTime() + kPause;
  _beginnerGuide->HideArrow();
}

void BeginnerGuide::OnClick(std::initializer_list<E_BEGINNER_GUIDE> types) {
  bool pointsThere = _beginnerGuide && std::ranges::find(types, _beginnerGuide->currentType) != types.end();
  if (pointsThere) OnClickTarget();
}

void BeginnerGuide::OnClickBoardOrder() {
  OnClick({E_BEGINNER_GUIDE::BOARD_ORDER_COLLECT, E_BEGINNER_GUIDE::BOARD_ORDER_SUPPLY});
}
void BeginnerGuide::OnClicQuest() { OnClick({E_BEGINNER_GUIDE::QUEST}); }
void BeginnerGuide::OnClickFarm() { OnClick({E_BEGINNER_GUIDE::CROP_HAVEST, E_BEGINNER_GUIDE::CROP_SEED}); }
void BeginnerGuide::OnClickAchievement() { OnClick({E_BEGINNER_GUIDE::ACHIEVEMENT_STATUE}); }

void BeginnerGuide::OnClickRanch(std::int64_t ranchNo) {
  if (!_beginnerGuide || _beginnerGuide->ranchId != ranchNo) return;
  OnClick({E_BEGINNER_GUIDE::LIVESTOCK_COLLECT, E_BEGINNER_GUIDE::LIVESTOCK_FEED});
}

// Choosing and showing the target.

void BeginnerGuide::Start() { WorldEventManager::Instance().AddEventListener(*this); }

void BeginnerGuide::Update() {
  if (UIManager::Instance().GetCurrentState() != UIState::Normal || TopScreen::Find()) {
    // Waits until the HUD's buttons have slid back. They might cover the new target.
    nextShowTime = std::max(nextShowTime, engine::Clock::RealTime() + kHudComes);
    return HideArrow();
  }
  if (arrowWidget && target_ && IsUnderHud(*target_, 0)) {
    HideArrow();
    nextShowTime = engine::Clock::RealTime() + kBetweenSearches;
  }
  // Looks for a target if there is no arrow, or if the arrow's target is out of view.
  bool isSeen = arrowWidget && (!target_ || IsInView(*target_));
  if (isSeen || engine::Clock::RealTime() < nextShowTime) return;
  nextShowTime = engine::Clock::RealTime() + kBetweenSearches;
  for (std::int32_t type = 0; type <= static_cast<std::int32_t>(E_BEGINNER_GUIDE::ACHIEVEMENT_STATUE); type++) {
    if (CheckType(static_cast<E_BEGINNER_GUIDE>(type))) return;
  }
}

bool BeginnerGuide::CheckType(E_BEGINNER_GUIDE type) {
  SceneObject* target = FindTarget(type);
  bool isOnScreen = type == E_BEGINNER_GUIDE::QUEST;
  if (!target || (!isOnScreen && IsUnderHud(*target, kMargin))) return false;
  if (arrowWidget) {
    if (target != target_) HideArrow();  // the next search points it at the new target
    return true;
  }
  arrowWidget = WidgetManager::Instance().Show<ArrowWidget>(isOnScreen ? "Touch Arrow Surface Widget"
                                                                       : "Touch Arrow Back Widget");
  if (!arrowWidget) return false;
  arrowWidget->SetTarget(target, 0);  // height 0, because the arrow's rings mark the place to touch
  currentType = type;
  target_ = isOnScreen ? nullptr : target;
  return true;
}

SceneObject* BeginnerGuide::FindTarget(E_BEGINNER_GUIDE type) {
  const Ground* ground = GameManager::Scene->GetGround();
  const BoardOrderData* board = Me().BoardOrder.get();
  bool hasBoard = ground && board && board->IsIdle();
  auto findRanch = [this](bool (*condition)(const RanchController&)) {
    auto ranch = FindFirst(RanchManager::Instance(), condition);
    ranchId = ranch ? ranch->Data->RanchID : 0;
    return ranch;
  };
  switch (type) {
    using enum E_BEGINNER_GUIDE;
    case UNDEFINED:
      return nullptr;
    case QUEST: {
      const auto& quest = QuestManager::Instance().MainQuestData;
      bool isOpen = quest && quest->state != Kivra::MainQuestState::Closed && Me().Level <= kLastLevelForQuests;
      auto* list = isOpen && Me().Level >= LevelOf(*quest) ? WidgetManager::Instance().Get<QuestWidget>() : nullptr;
      return list && !list->IsPutAway() ? ObjectOf(list->mainQuestSlot) : nullptr;
    }
    case BOARD_ORDER_COLLECT:
      return hasBoard && board->GetDeliveredOrder() ? ObjectOf(ground->hotAirBalloon) : nullptr;
    case BOARD_ORDER_SUPPLY:
      return hasBoard && board->GetDeliverableOrder(Me()) ? ObjectOf(ground->orderBoard) : nullptr;
    case FACTORY_COLLECT:
      return FindFactoryToEmpty();
    case CROP_HAVEST:
      return ObjectOf(FindFirst(FarmManager::Instance(), IsRipe));
    case LIVESTOCK_COLLECT:
      return ObjectOf(findRanch(HasProducts));
    case CROP_SEED:
      return ObjectOf(FindFirst(FarmManager::Instance(), IsEmpty));
    case LIVESTOCK_FEED: {
      auto ranch = findRanch(IsHungry);
      return ranch && Me().GetStuffCount(ranch->Data->GetFeed()) > 0 ? ObjectOf(ranch) : nullptr;
    }
    case ACHIEVEMENT_STATUE:
      return ground && ground->achievementStatue && ground->achievementStatue->HasBird()
                 ? ObjectOf(ground->achievementStatue)
                 : nullptr;
  }
  return nullptr;
}

void BeginnerGuide::HideArrow() {
  if (arrowWidget) arrowWidget->Hide();
  arrowWidget = nullptr;
  currentType = E_BEGINNER_GUIDE::UNDEFINED;
}

bool BeginnerGuide::OnMessage(const std::shared_ptr<const EventBase>& msg) {
  if (EventParameters::Is(*msg, E_WORLD_EVENT::PLAYER_LEVEL_UP)) {
    if (EventParameters::ValueAt<std::int16_t>(*msg, 0) > LOCK_LEVEL) DestroyBeginnerGuide();
  } else if (EventParameters::Is(*msg, E_WORLD_EVENT::TOWN_CONFIGURED) ||
             EventParameters::Is(*msg, E_WORLD_EVENT::SCENE_CHANGED)) {
    const DataManager& data = DataManager::Instance();
    SetEnabled(data.IsInMyTown() && data.IsOutdoor());
  }
  return false;
}
