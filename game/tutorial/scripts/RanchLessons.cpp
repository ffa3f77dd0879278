/*
 * Takes the player through keeping cows in five lessons: buying the ranch, buying cows, feeding
 * them, speeding up their milk and gathering it. IsCanPlay() holds a lesson back while it could
 * not be finished, for example for lack of money or feed. Play() tests the state again, because it
 * may have changed by then, and skips the work if there is nothing to do. Each Play() ends with
 * Close(), so a player who is already further on passes straight through. The objects at the end
 * declare the lessons under their names.
 */
#include "game/characters/PlayerCharacter.h"
#include "game/characters/camera/CameraController.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/Prices.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/production/LivestockData.h"
#include "game/data/town/production/RanchData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/VectorExtensions.h"
#include "game/interaction/ActionButtonID.h"
#include "game/npc/agents/NTAgentHelper.h"
#include "game/npc/agents/PlayerHelper.h"
#include "game/tutorial/TutorialScripts.h"
#include "game/tutorial/scripts/LessonPlaces.h"
#include "game/tutorial/scripts/RanchLesson.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/actionmenu/TargetActionInfoView.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/placing/PropSelectWidget.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/ranches/RanchController.h"
#include "schema/design/Livestock.h"
#include "schema/wire/Common.h"

#include <algorithm>
#include <limits>

namespace {

namespace Places = LessonPlaces;
using engine::WaitForSeconds;

// The player buys the first ranch from the catalogue.
class T_BuyRanch final : public RanchLesson {
 public:
  // The lesson waits until the player has enough money for the ranch.
  bool IsCanPlay() const override {
    // Once there is a ranch, even an unfinished one, the price no longer matters: Play() then has
    // nothing to buy and only closes the lesson.
    if (!RanchLesson::IsCanPlay() || FindRanch()) return RanchLesson::IsCanPlay();
    auto design = Designs().Ranch->Item(RanchRefID);
    // Without a design the lesson may still start. Play() skips the purchase in that case, so the
    // lesson does not wait forever.
    return !design || CanPay(*design);
  }

  engine::Routine Play() override {
    co_yield WaitUntilFree();
    auto design = Designs().Ranch->Item(RanchRefID);
    if (!FindRanch() && design && CanPay(*design)) co_yield Buy(design);
    co_yield Close();
  }

 private:
  static bool CanPay(const Kivra::Blueprint::Ranch& design) { return Me().Money->Coin() >= design.Price1(); }

  // The design is taken as a shared_ptr by value, which keeps it alive while the routine is
  // suspended and inside the condition given to GuideToBuy().
  engine::Routine Buy(std::shared_ptr<Kivra::Blueprint::Ranch> design) {
    int width = design->Area()->Width(), height = design->Area()->Height();
    Vector2 pivot = VectorExtensions::ToEngineVector2(*design->PivotOffset());
    GridPos cell = GridSystem::Instance().GetRecommendPos(Places::kNewRanch, width, height, pivot);
    // The grid's x and y become x and z in the world, with the ground at height 0. Cell (12, 30)
    // is looked at as (12, 0, 30).
    Camera().SetLookAtGround({static_cast<float>(cell.gridX), 0, static_cast<float>(cell.gridY)});
    Purchase purchase{.Tab = PropSelectWidget::TabRanch,
                      .PropRef = RanchRefID,
                      .Cell = cell,
                      .Width = width,
                      .Height = height,
                      .Pivot = pivot};
    // A ranch whose RanchID is still 0 does not end the purchase, although FindRanch() returns it.
    // Running out of money does, because the player could not go on.
    co_yield GuideToBuy(purchase, [design] {
      Ranch ranch = FindRanch();
      return (ranch && ranch->Data->RanchID != 0) || !CanPay(*design);
    });
    co_yield WaitForSeconds(1);
    LookAtPlayer();
  }
};

// The player buys three cows for the ranch.
class T_BuyLivestock final : public RanchLesson {
 public:
  // The ranch has to be finished, and the player needs a cow or the money for one.
  bool IsCanPlay() const override {
    if (!RanchLesson::IsCanPlay()) return false;
    auto cow = Designs().Livestock->Item(LivestockRefID_Cow);
    // HasRanch() and HasRanchToUnwrap() are both false without a ranch, so CountAnimals() is not
    // reached with nullptr. A finished ranch with no cows and too few coins keeps the lesson
    // waiting, while one cow is enough to let it start.
    return !cow || ((HasRanch() || HasRanchToUnwrap()) && (CountAnimals(FindRanch()) > 0 || CanPay(*cow)));
  }

  engine::Routine Play() override {
    co_yield WaitUntilFree();
    Ranch ranch = FindRanch();
    if (HasRanchToUnwrap()) {
      // Ends when the ranch has been unwrapped, and also when it leaves the scene, since there
      // would be nothing left to lead to.
      co_yield LeadTo([ranch] { return ObjectOf(ranch); }, [ranch] { return HasRanch() || !ObjectOf(ranch); });
    }
    auto cow = Designs().Livestock->Item(LivestockRefID_Cow);
    // A ranch that already has some cows is only filled up to kCows. With three cows, or too few
    // coins for the next one, the lesson closes without a purchase.
    if (ranch && cow && CountAnimals(ranch) < kCows && CanPay(*cow)) co_yield Buy(ranch, cow);
    co_yield Close();
  }

 private:
  // The price is calculated at each call and not read from the design, so a result from before a
  // purchase must not be kept for the next one.
  static bool CanPay(const Kivra::Blueprint::Livestock& animal) {
    return Me().Money->Coin() >= DataHelper::CalcCurrentLivestockPrice(animal);
  }

  engine::Routine Buy(Ranch ranch, std::shared_ptr<Kivra::Blueprint::Livestock> cow) {
    co_yield Talk(Take(NpcRefID_Wiz), "t4_buy_chicken");
    co_yield WaitForSeconds(1);
    Camera().SetZoomRate(1.6f);
    if (SceneObject* object = ObjectOf(ranch)) Camera().SetLookAtTarget(object);
    co_yield WaitForSeconds(1);
    // With this setting, a cow that the player drops beside the ranch moves into it by itself.
    Undo clearWhitelist([] { UIManager::Instance().ClearTutorialWhitelist(); });
    // The last value is the number of cows still wanted: with one cow in the ranch it is 3 - 1 =
    // 2.
    UIManager::Instance().SetTutorialWhitelist(
        {std::string(MainHUDWidget::kID), "T_BuyChicken", LivestockRefID_Cow, 0, kCows - CountAnimals(ranch)});
    // The purchase has a Goal and no Cell, because the cow is to be dropped on the ranch and not
    // on free ground.
    Purchase purchase{.Tab = PropSelectWidget::TabRanch,
                      .PropRef = LivestockRefID_Cow,
                      .Goal = [ranch] { return ObjectOf(ranch); },
                      .LastPass = std::numeric_limits<int>::max()};
    // Besides the full number of cows, a lost ranch or too few coins ends the guide. Without these
    // two, a player who can afford only two cows would be stuck here.
    co_yield GuideToBuy(purchase, [=] { return !ObjectOf(ranch) || CountAnimals(ranch) >= kCows || !CanPay(*cow); });
    co_yield WaitForSeconds(1);
  }
};

class T_FeedLivestock final : public RanchLesson {
 public:
  // The lesson waits until there is a cow, and feed if a cow is hungry.
  bool IsCanPlay() const override {
    // The empty test accepts any cow. If it succeeds there is a ranch, which HasNoFeed() below
    // relies on.
    if (!RanchLesson::IsCanPlay() || !HasCow({})) return false;
    // If no cow is hungry, feed is not needed: Play() then goes straight to Close().
    return !HasCow(&LivestockData::IsHungry) || !HasNoFeed(FindRanch());
  }

  engine::Routine Play() override {
    if (PlayerCharacter* player = PlayerHelper::GetPlayer()) {
      player->canRun = true;
      player->ResetMove();
    }
    Ranch ranch = FindRanch();
    // FindRanch() may return nullptr here, so the ranch is tested before its data is read.
    if (ranch && ranch->Data->FindLivestock(&LivestockData::IsHungry) && !HasNoFeed(ranch)) {
      co_yield WaitForSeconds(1);
      LookAtPlayer();
      co_yield WaitForSeconds(1);
      co_yield Talk(Take(NpcRefID_Wiz), "t5_feed_chicken");
      co_yield WaitForSeconds(1);
      Camera().SetZoomRate(1.6f);
      // Feed can run out while some cows are still hungry. IsStuck then ends the work, which would
      // otherwise wait for cows that cannot be fed.
      co_yield WorkOnAnimals(ranch, {.Tool = ActionButtonID::RanchFeed,
                                     .IsDue = &LivestockData::IsHungry,
                                     .IsStuck = [ranch] { return HasNoFeed(ranch); },
                                     .OpensItself = true});
    }
    co_yield Close();
  }

 private:
  // Counts the feed that this ranch takes, not feed in general. The ranch must not be nullptr.
  static bool HasNoFeed(const Ranch& ranch) { return Me().GetStuffCount(ranch->Data->GetFeed()) == 0; }
};

// Whether the cow has eaten and has no milk yet.
bool IsProducing(const LivestockData& animal) { return !animal.IsHungry() && !animal.HasProduct(); }

// The player speeds up the milk with crystals.
class T_ProduceMilk final : public RanchLesson {
 public:
  // A cow that is not hungry is either producing or has milk already. If all of them have milk,
  // IsOver() makes Play() skip the work.
  bool IsCanPlay() const override {
    return RanchLesson::IsCanPlay() && HasCow([](const LivestockData& animal) { return !animal.IsHungry(); });
  }

  engine::Routine Prepare() override {
    co_yield MeetOutdoors(NpcRefID_Wiz, Places::kTeacher);
    co_yield WaitUntilFree();
  }

  engine::Routine Play() override {
    Ranch ranch = FindRanch();
    if (ranch && !IsOver(ranch)) co_yield Hurry(ranch);
    co_yield Close();
  }

 private:
  // Whether there is enough milk, no cow that could be sped up, or not enough crystals.
  static bool IsOver(const Ranch& ranch) {
    // Three cows with milk are enough, even if a further cow could still be sped up.
    if (ranch->Data->CalcLivestockCountHasProduct() >= kCows) return true;
    auto waiting = ranch->Data->FindLivestocks(IsProducing);
    // none_of() is also true for an empty list, so having no producing cow counts as over. With 5
    // crystals and two cows that cost 4 and 9, the first is affordable and the lesson goes on.
    return std::ranges::none_of(waiting, [](const auto& animal) {
      return DataHelper::CalcCrystalOnSkipLivestockProduct(animal->ProduceAt) <= Me().Money->Crystal();
    });
  }

  engine::Routine Hurry(Ranch ranch) {
    co_yield Talk(Take(NpcRefID_Wiz), "t6_use_diamond", false);
    co_yield WaitForSeconds(1);
    LookAtGround(ObjectOf(ranch));
    co_yield WaitForSeconds(1);
    Undo stopPointing(StopPointingInTown);
    bool hasOpened = false;  // the player has found the menu, so it opens by itself for the next cow
    // The guide changes hasOpened through its reference. Both live in this coroutine's frame, so
    // the flag survives from one call to the next.
    auto guide = [&] {
      auto* actions = WidgetManager::Instance().Get<WidgetBaseEx>(kActions);
      // Until the player has opened the menu once, an arrow shows the ranch. After that the menu
      // is reopened for them, since speeding up takes one payment per cow.
      if (!actions || !IsShown(kActions)) return hasOpened ? Reopen(ObjectOf(ranch)) : PointInTown(ObjectOf(ranch));
      // std::exchange() returns the old value, so the arrow is hidden only the first time the menu
      // is seen.
      if (!std::exchange(hasOpened, true)) WidgetManager::Instance().Hide("Touch Arrow Back Widget");
      auto* info = actions->object->GetComponentInChildren<TargetActionInfoView>();
      // The view or its button may be missing or inactive while the menu is shown. The guide then
      // does nothing and tries again at its next call.
      SceneObject* pay = info && info->crystalView ? info->crystalView->Find("Button") : nullptr;
      if (pay && pay->IsActive()) Gate(*pay);
    };
    co_yield Guide(guide, [ranch] { return !ObjectOf(ranch) || IsOver(ranch); });
    UIManager::Instance().DeselectObject();
  }
};

class T_GatherMilk final : public RanchLesson {
 public:
  // The lesson waits until a cow has milk.
  bool IsCanPlay() const override { return RanchLesson::IsCanPlay() && HasCow(&LivestockData::HasProduct); }

  engine::Routine Prepare() override { return MeetOutdoors(NpcRefID_Wiz, Places::kTeacher); }

  engine::Routine Play() override {
    co_yield WaitForSeconds(1);
    Ranch ranch = FindRanch();
    // Full means that not even one more item fits into the storage.
    auto isBarnFull = [] { return !Me().Stuff->CanInsertToStorage(1); };
    // Milk may be left after one round of work, so the state is tested again once interruptions
    // are over. A full barn ends the loop, because the remaining milk could not be stored.
    while (ranch && ranch->Data->FindLivestock(&LivestockData::HasProduct) && !isBarnFull()) {
      co_yield WorkOnAnimals(ranch, {.Tool = ActionButtonID::RanchGather,
                                     .IsDue = &LivestockData::HasProduct,
                                     .IsStuck = isBarnFull,
                                     .LastPass = 10000});
      // The milk may have brought a new level, which is celebrated first.
      co_yield WaitAtMost(3, IsInterrupted);
      co_yield WaitUntilFree();
    }
    co_yield Close();
  }
};

const TutorialScripts::Declares<T_BuyRanch> declaredT_BuyRanch("T_BuyRanch");
const TutorialScripts::Declares<T_BuyLivestock> declaredT_BuyLivestock("T_BuyLivestock");
const TutorialScripts::Declares<T_FeedLivestock> declaredT_FeedLivestock("T_FeedLivestock");
const TutorialScripts::Declares<T_ProduceMilk> declaredT_ProduceMilk("T_ProduceMilk");
const TutorialScripts::Declares<T_GatherMilk> declaredT_GatherMilk("T_GatherMilk");

}  // namespace
