/*
 * Teaches building and producing: two lessons have the player buy something and see it built, and
 * two have them make bread and feed in a factory. The building lessons describe what to buy in a
 * Purchase for GuideToBuy, then hand SeeBuilt a set of callbacks that report on the building. The
 * producing lessons go through Begin, Hurry and Collect in this order and leave out what is
 * already done. Where to start is read from what the player owns and the state it is in, so a
 * lesson that starts over picks up from there. Coins, crystals or materials can run out on the
 * way, so steps may end without success and their results are checked again.
 */
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Camera.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/Prices.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/production/FacilityData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/LayerDef.h"
#include "game/foundation/VectorExtensions.h"
#include "game/npc/agents/NTAgentHelper.h"
#include "game/tutorial/TutorialScripts.h"
#include "game/tutorial/scripts/ConstructionLesson.h"
#include "game/tutorial/scripts/FactoryLesson.h"
#include "game/tutorial/scripts/LessonPlaces.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/placing/PropSelectWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/workshops/FacilityController.h"
#include "game/world/workshops/FacilityManager.h"
#include "game/world/workshops/FactoryController.h"
#include "game/world/workshops/FactoryManager.h"
#include "schema/design/Building.h"
#include "schema/design/Constant.h"
#include "schema/design/Factory.h"
#include "schema/wire/Common.h"
#include "schema/wire/Facility.h"
#include "schema/wire/Factory.h"

namespace {

namespace Places = LessonPlaces;
using engine::WaitForSeconds;

// True if skipping the building time is free or the crystals suffice. The exact cost is enough: a
// cost of 5 passes with 5 crystals and fails with 4.
bool CanHurryWorkers(IdentifierType building, engine::DateTime buildAt) {
  return DataHelper::IsBuildTimeSkippedFree(building) ||
         DataHelper::CalcCrystalOnSkipBuildTime(buildAt) <= Me().Money->Crystal();
}

// The player buys the bakery and sees it built.
class T_BuyBakery final : public ConstructionLesson {
 public:
  T_BuyBakery() : ConstructionLesson(Places::kPupil) {}
  engine::Routine Prepare() override {
    co_yield MeetOutdoors(NpcRefID_Wiz, Places::kTeacher);
    co_yield WaitForSeconds(1);
  }

  engine::Routine Play() override {
    co_yield WaitUntilFree();
    auto design = Designs().Factory->Item(FactoryRefID_Bakery);
    // Skips the purchase if the bakery is already there, its design is missing or the coins fall
    // short. Having exactly the price is enough.
    if (!Find() && design && Me().Money->Coin() >= design->Price1()) co_yield Buy(design);
    // Looked up again, because Buy can also end without a purchase. A bakery in the state Normal
    // is already finished and needs no watching.
    Bakery bakery = Find();
    if (bakery && bakery->Data->FactoryState != Kivra::FactoryState::Normal) co_yield Watch(bakery);
    co_yield Close();
  }

 private:
  using Bakery = std::shared_ptr<FactoryController>;

  // A controller whose FactoryID is 0 counts as no bakery. GuideToBuy therefore goes on until a
  // bakery with a real id exists.
  static Bakery Find() {
    Bakery found = FactoryManager::Instance().FindByRefID(FactoryRefID_Bakery);
    return found && found->Data->FactoryID != 0 ? found : nullptr;
  }
  static engine::SceneObject* ObjectOf(const Bakery& bakery) { return bakery->GetSceneObject(); }

  // Takes the position from the preset if it has one and otherwise kBakery. This is only the wish:
  // GetRecommendPos gets it together with the size and pivot and returns the cell that is used.
  static GridPos FindSpot(int width, int height, Vector2 pivot) {
    auto preset = Designs().Preset->Item(bakeryTutorialID);
    GridPos wanted = preset && preset->Pos() ? ToGridPos(*preset->Pos()) : Places::kBakery;
    return GridSystem::Instance().GetRecommendPos(wanted, width, height, pivot);
  }

  engine::Routine Buy(std::shared_ptr<Kivra::Blueprint::Factory> design) {
    co_yield Talk(Take(NpcRefID_Wiz), "t13_buyBakery");
    Camera().SetZoomRate(1.6f);
    co_yield WaitForSeconds(1);
    FactoryData looks;  // the bakery as it will look
    // The skin has to be resolved before the next lines, because width, height and pivot come from
    // the active skin and not from the design.
    looks.Set(0, FactoryRefID_Bakery, 1);
    looks.FindActiveSkin();
    int width = looks.ActiveSkinRef->Area()->Width(), height = looks.ActiveSkinRef->Area()->Height();
    Vector2 pivot = VectorExtensions::ToEngineVector2(*looks.ActiveSkinRef->PivotOffset());
    GridPos cell = FindSpot(width, height, pivot);
    // Uses the same cell as the purchase below, so the camera shows the spot where the bakery is
    // to stand. The grid's Y becomes the world's z.
    Camera().SetLookAtGround({static_cast<float>(cell.gridX), 0, static_cast<float>(cell.gridY)});
    Purchase purchase{.Tab = PropSelectWidget::TabFactory,
                      .PropRef = FactoryRefID_Bakery,
                      .Cell = cell,
                      .Width = width,
                      .Height = height,
                      .Pivot = pivot};
    // Ends with the bakery bought or with too few coins left to buy it. Without the second case, a
    // player who spent the coins elsewhere would be held in a step they cannot finish.
    co_yield GuideToBuy(purchase, [=] { return Find() || Me().Money->Coin() < design->Price1(); });
  }

  // Follows a bakery that is bought but not finished, whether it was bought just now or before the
  // lesson started.
  engine::Routine Watch(Bakery bakery) {
    // Waits until the bakery stands in the town and the servers have answered.
    co_yield WaitAtMost(10, [bakery] { return ObjectOf(bakery) && !bakery->Data->IsLocked(); });
    Agent wizard = Take(NpcRefID_Wiz);
    // A bakery that is already past the building time skips this talk.
    if (bakery->Data->IsWaitForBuild()) co_yield Talk(wizard, "t13_crop", false);
    // Tells SeeBuilt that the player cannot go on: the building time still runs and they cannot
    // pay to skip it. It is computed at each call, so newly gained crystals count at once.
    auto isStuck = [bakery] {
      const FactoryData& data = *bakery->Data;
      return data.IsWaitForBuild() && !CanHurryWorkers(IdentifierType::Factory, data.BuildAt);
    };
    auto isDone = [bakery] { return bakery->Data->FactoryState == Kivra::FactoryState::Normal; };
    co_yield SeeBuilt({.Object = [bakery] { return ObjectOf(bakery); },
                       .IsDone = isDone,
                       .IsAsked = [bakery] { return bakery->Data->IsLocked(); },
                       .IsStuck = isStuck});
    // SeeBuilt may end with the bakery unfinished, for instance when the player is stuck. The talk
    // about bread would then come too early.
    if (!isDone()) co_return;
    co_yield Talk(wizard, "t13_bread", false);
    Camera().SetZoomRate(1.6f);
    co_yield WaitForSeconds(1);
  }
};

// Has the player bake bread and collect it, unless their stores show that they already know how.
class T_ProduceBread final : public FactoryLesson {
 public:
  // A player who could not speed up the workers bakes when the bakery is finished and there is wheat.
  bool IsCanPlay() const override {
    if (!FactoryLesson::IsCanPlay()) return false;
    // Without a bakery the lesson may start instead of waiting, and Play then closes it if it
    // finds none either. A bakery that is known to the manager but not returned by FindFactory
    // makes the lesson wait.
    if (!FactoryManager::Instance().FindByRefID(FactoryRefID_Bakery)) return true;
    Factory bakery = FindFactory(FactoryRefID_Bakery);
    return bakery && (KnowsIt() || HasSomethingToDo(bakery, ItemRefID_Bread));
  }

  engine::Routine Play() override {
    LookAtPlayer();
    Factory bakery = FindFactory(FactoryRefID_Bakery);
    if (bakery && !KnowsIt()) co_yield Bake(bakery);
    co_yield Close();
  }

 private:
  // Takes little wheat together with some bread as the sign of an earlier baking. 3 wheat and 1
  // bread give true, while 4 wheat and 1 bread, or 3 wheat and no bread, give false. IsCanPlay
  // lets such a player in, and Play then goes straight to Close.
  static bool KnowsIt() { return Me().GetStuffCount(ItemRefID_Wheat) < 4 && Me().GetStuffCount(ItemRefID_Bread) > 0; }

  engine::Routine Bake(Factory bakery) {
    // A bakery that has already passed the first phase does not have to be started again, so the
    // lesson joins in at Hurry.
    if (!CanPassPhase1(bakery)) co_yield Begin(bakery, ItemRefID_Bread);
    co_yield Hurry(bakery, "breadfinish");
    // Hurry can end before the bread is finished. There is nothing to collect then, and Play
    // closes the lesson.
    if (!HasFinished(bakery)) co_return;
    co_yield Collect(bakery);
    // The first bread may have brought a new level, which is celebrated first.
    co_yield WaitAtMost(3, IsInterrupted);
    co_yield WaitUntilFree();
  }
};

// Has the player mix feed for their animals and collect it, starting at whatever stage the mixer
// has reached.
class T_ProduceFeed final : public FactoryLesson {
 public:
  // The lesson waits until there is corn for the feed, and an animal that eats it.
  bool IsCanPlay() const override {
    if (!FactoryLesson::IsCanPlay() || DataManager::Instance().Livestocks.empty()) return false;
    Factory mixer = FindFactory(FactoryRefID_ForageMixer);
    // Without a mixer, or with feed already in store, the lesson may start and has nothing to do
    // but close. Otherwise it waits until the mixer offers something to do.
    return !mixer || HasFeed() || HasSomethingToDo(mixer, ItemRefID_CowFeed);
  }

  engine::Routine Play() override {
    Factory mixer = FindFactory(FactoryRefID_ForageMixer);
    if (mixer && !HasFeed()) co_yield Mix(mixer);
    co_yield Close();
  }

 private:
  static bool HasFeed() { return Me().GetStuffCount(ItemRefID_CowFeed) > 0; }

  // Handles three starting points. Finished feed is only collected, a batch that has passed the
  // first phase is hurried along, and an idle mixer is started first.
  engine::Routine Mix(Factory mixer) {
    if (!HasFinished(mixer)) {
      // Materials matter only if Begin is still to come. A mixer that has passed the first phase
      // goes on without them.
      if (!CanPassPhase1(mixer) && !HasMaterials(ItemRefID_CowFeed)) co_return;
      co_yield Talk(Take(NpcRefID_Wiz), "t4_hungry_chicken", false);
      co_yield WaitForSeconds(1);
      if (!CanPassPhase1(mixer)) co_yield Begin(mixer, ItemRefID_CowFeed);
      co_yield Hurry(mixer, "t3_use_diamond");
    }
    // Tested again rather than put in an else branch, because the feed may have been finished by
    // Hurry just now.
    if (HasFinished(mixer)) co_yield Collect(mixer);
  }
};

// The player buys a cart and puts it where it is not in the way.
class T_FieldDeco final : public ConstructionLesson {
 public:
  T_FieldDeco() : ConstructionLesson(Vector2()) {}
  // Not a coroutine itself but a plain function that returns one of two routines. The wizard is
  // therefore placed as soon as Prepare is called, before the returned routine runs. A player
  // inside a building is only led out here, and Show places the wizard later.
  engine::Routine Prepare() override {
    if (!DataManager::Instance().IsOutdoor()) return LeaveBuilding();
    Place(*Take(NpcRefID_Wiz), Places::kTeacher);
    return WaitUntilIdle();
  }

  engine::Routine Play() override {
    co_yield WaitUntilFree();
    auto design = Designs().Facility->Item(FieldDecoRefID_Cart);
    // A finished cart leaves nothing to do. An unfinished one is shown even to a player without
    // coins, since it is already bought. Without a cart, the player must be able to buy one.
    if (design && !HasCart(Kivra::FacilityState::Normal) && (HasCart() || CanBuy(*design))) co_yield Show(design);
    co_yield Close();
  }

 private:
  using Cart = std::shared_ptr<FacilityController>;

  // Counts carts in whatever state they are, whereas the overload below counts only those in the
  // given state.
  static bool HasCart() { return DataManager::Instance().GetFacilityCount(FieldDecoRefID_Cart, 1) > 0; }
  static bool HasCart(Kivra::FacilityState state) {
    return DataManager::Instance().GetFacilityCount(FieldDecoRefID_Cart, state, 1) > 0;
  }
  static bool CanPay(const Kivra::Blueprint::Facility& design) { return Me().Money->Coin() >= design.PriceCoin(); }
  // Asks for a free outdoor area of the cart's size as well as the coins, because a cart with no
  // place to stand could not be bought.
  static bool CanBuy(const Kivra::Blueprint::Facility& design) {
    return CanPay(design) &&
           GridSystem::Instance().FindEmptyOutdoorGrid(design.Area()->Width(), design.Area()->Height());
  }

  engine::Routine Show(std::shared_ptr<Kivra::Blueprint::Facility> design) {
    co_yield WaitUntilIdle();
    LookAtPlayer();
    co_yield WaitForSeconds(1);
    Camera().SetZoomRate(1.4f);
    Agent wizard = Take(NpcRefID_Wiz);
    Place(*wizard, Places::kTeacher);
    co_yield nullptr;
    if (!HasCart()) co_yield Buy(wizard, design);
    Cart cart = FacilityManager::Instance().FindByRefID(FieldDecoRefID_Cart);
    // Asks both the manager and the player's data, since Buy can end without a cart. The wizard is
    // sent home in either case.
    if (cart && HasCart()) co_yield Build(wizard, cart);
    SendHome(*wizard);
  }

  engine::Routine Buy(Agent wizard, std::shared_ptr<Kivra::Blueprint::Facility> design) {
    co_yield Talk(wizard, "g07_fielddeco");
    Camera().SetZoomRate(2);
    co_yield WaitForSeconds(1);
    int width = design->Area()->Width(), height = design->Area()->Height();
    Vector2 pivot = VectorExtensions::ToEngineVector2(*design->PivotOffset());
    // kCart is only the wished position. The cell that comes back is used for the camera and for
    // the purchase, so both mean the same spot.
    GridPos cell = GridSystem::Instance().GetRecommendPos(Places::kCart, width, height, pivot);
    Camera().SetLookAtGround({static_cast<float>(cell.gridX), 0, static_cast<float>(cell.gridY)});
    // Set before the guiding starts, so that it does not depend on the tab the player used last.
    UIManager::Instance().SetTabIndex(UITabs::FieldProps, 0);
    Purchase purchase{.Tab = PropSelectWidget::TabFacility,
                      .PropRef = FieldDecoRefID_Cart,
                      .Cell = cell,
                      .Width = width,
                      .Height = height,
                      .Pivot = pivot,
                      .FitsNowhereElse = true};
    // Lack of coins ends this step too, so the cart is checked again before the talk that follows
    // a purchase.
    co_yield GuideToBuy(purchase, [=] { return HasCart() || !CanPay(*design); });
    if (!HasCart()) co_return;
    LookAtPlayer();
    co_yield WaitForSeconds(1);
    co_yield Talk(wizard, "fielddeco_32");
  }

  // Waits for the cart to appear, clears the view of it, sees it built and then talks about it.
  engine::Routine Build(Agent wizard, Cart cart) {
    co_yield WaitAtMost(10, [cart] { return cart->GetSceneObject() && !cart->Data->IsLocked(); });
    // The wait above is limited to 10 seconds, so the cart's object may still be missing. Nothing
    // is hidden in that case.
    auto hidden = cart->GetSceneObject() ? HideWhatIsBefore(*cart->GetSceneObject()) : Things();
    // Holds its own copy of the list and lives until Build ends, so the things stay hidden while
    // the player works on the cart. Some may have been destroyed by then, hence the check of each
    // Ref.
    Undo showAgain([hidden] {
      for (const auto& thing : hidden) {
        if (thing) thing->SetActive(true);
      }
    });
    // What can hold the player up depends on the stage. While the building time runs it is the
    // crystals, and when the cart waits for completion it is the materials. In other states the
    // player is not stuck.
    auto isStuck = [cart] {
      const FacilityData& data = *cart->Data;
      return data.IsWaitForBuild() ? !CanHurryWorkers(IdentifierType::Facility, data.BuildAt)
                                   : data.IsWaitForBuildComplete() && !data.CheckMatForComplete();
    };
    // Looks for a finished cart in the player's data and not at the state of this controller.
    auto isDone = [] { return HasCart(Kivra::FacilityState::Normal); };
    co_yield SeeBuilt({.Object = [cart] { return cart->GetSceneObject(); },
                       .IsDone = isDone,
                       .IsAsked = [cart] { return cart->Data->IsLocked(); },
                       .IsStuck = isStuck});
    if (isDone()) co_yield Talk(wizard, "g07_point");
  }

  // Hides things in front of the cart, because the player would touch them instead. Returns these things.
  using Things = std::vector<engine::Ref<SceneObject>>;
  static Things HideWhatIsBefore(SceneObject& cart) {
    // Starts at the cart and goes against the camera's view direction, towards the viewer: a
    // forward of (0, -1, 1) gives the direction (0, 1, -1). What the ray hits therefore lies
    // between the cart and the camera, and the layer mask limits the hits.
    engine::Ray ray{cart.Position(), GameManager::Scene->MainCamera()->object->Forward() * -1};
    Things hidden;
    for (const auto& hit : engine::Physics::RaycastAll(ray, engine::Physics::kAnyDistance, LayerDef::maskForTouable)) {
      SceneObject* thing = hit.collider->object;
      // The ray starts in the cart itself, so its own colliders may be among the hits. Hiding them
      // would hide the cart that the player has to touch.
      if (thing == &cart || thing->IsChildOf(&cart)) continue;
      thing->SetActive(false);
      // The caller must keep this list, as it is the only record of what has to be shown again.
      hidden.emplace_back(thing);
    }
    return hidden;
  }
};

// Registers the four lessons under their names when the program starts, through the constructors
// of these namespace-scope objects.
const TutorialScripts::Declares<T_BuyBakery> declaredT_BuyBakery("T_BuyBakery");
const TutorialScripts::Declares<T_ProduceBread> declaredT_ProduceBread("T_ProduceBread");
const TutorialScripts::Declares<T_ProduceFeed> declaredT_ProduceFeed("T_ProduceFeed");
const TutorialScripts::Declares<T_FieldDeco> declaredT_FieldDeco("T_FieldDeco");

}  // namespace
