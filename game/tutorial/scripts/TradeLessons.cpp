/*
 * Runs two guided lessons as coroutines: one leads the player to a place where goods are packed
 * into tokens, the other to their own stall, where they pick goods and see a price. Both wait
 * until the player is free, aim the camera, lead the player to an object in the world and then
 * point at one part of a screen after another. Neither lesson stores its progress. Each step looks
 * up the open screens and the player's data again, so a screen that was closed in the meantime
 * simply shows up as null or as not shown.
 */
#include "game/characters/CharacterBase.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AccountData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/npc/agents/AgentData.h"
#include "game/npc/agents/NTAgentHelper.h"
#include "game/services/PackingManager.h"
#include "game/text/StringUtil.h"
#include "game/tutorial/CutsceneUITrigger.h"
#include "game/tutorial/TutorialScripts.h"
#include "game/tutorial/scripts/Lesson.h"
#include "game/tutorial/scripts/LessonPlaces.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/AskPlayer.h"
#include "game/ui/framework/dialogs/MessageWidget.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/packing/PackingSelectTip.h"
#include "game/ui/screens/packing/PackingWidget.h"
#include "game/ui/screens/roadshop/RoadShopSellWidget.h"
#include "game/ui/screens/roadshop/RoadShopSlot.h"
#include "game/ui/screens/roadshop/RoadShopWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/ground/Ground.h"
#include "game/world/paths/MoveTargets.h"
#include "game/world/props/RoadShop.h"
#include "schema/design/Level.h"
#include "schema/design/Stuff.h"
#include "schema/wire/RoadShop.h"
#include "schema/wire/Tutorial.h"

#include <algorithm>

namespace {

namespace Places = LessonPlaces;
using engine::WaitForSeconds;

constexpr std::string_view kPacking = PackingWidget::kID, kGoodsToPack = PackingSelectTip::kID;

// The player turns goods into tokens. A player without a wallet can link one on the way.
class T_Packing final : public Lesson {
 public:
  T_Packing() : Lesson(Vector2()) {}
  engine::Routine Prepare() override {
    co_yield MeetOutdoors(NpcRefID_Wiz, Places::kTeacher);
    co_yield WaitForSeconds(1);
  }

  engine::Routine Play() override {
    co_yield WaitUntilFree();
    LookAtPlayer();
    co_yield Talk(Take(NpcRefID_Wiz), "t_packing");
    co_yield WaitForSeconds(1);
    const Ground* ground = GameManager::Scene->GetGround();
    // Gives null both without a ground and when the path is not found. The whole guided part is
    // then skipped, and the lesson goes straight on to Close.
    if (engine::Ref<SceneObject> stall = ground ? ground->object->Find("offset/_Scripted Props/Packing") : nullptr) {
      Camera().SetZoomRate(1.8f);
      LookAtGround(stall.Get());
      co_yield WaitForSeconds(1);
      // The lambda holds its own copy of the Ref and resolves it at each call, instead of keeping
      // a raw pointer across the waits.
      co_yield LeadTo([stall] { return stall.Get(); }, Shows(kPacking));
      // Pressing the button can lead to two screens, a message or the list of goods. Either one
      // ends the pointing, and the branch below finds out which it was. If both are shown, the
      // goods win.
      auto isAnswered = [] { return IsShown(MessageWidget::kID) || IsShown(kGoodsToPack); };
      co_yield TouchPart(kPacking, "Child/openPackingBtn", isAnswered);
      CutsceneUITrigger::ClearExclusiveTouchTarget(true);
      if (IsShown(kGoodsToPack)) {
        co_yield ShowGoods();
      } else {
        co_yield OfferWallet();
        // Fetched only after OfferWallet has ended, since the player may have closed the screen
        // during its waits. A null screen counts as not linked. The early return skips Close on
        // purpose, as the lesson has to run once more.
        auto* screen = WidgetManager::Instance().Get<PackingWidget>();
        // The game restarts after a wallet was linked, and this lesson begins again.
        if (screen && screen->IsAccountLinkedComplete) co_return;
        // The condition is never true, so this step can only end through TouchPart itself and not
        // through a state that the lesson checks.
        co_yield TouchPart(kPacking, "Child/Close", [] { return false; });
      }
    }
    co_yield WaitUntilFree();
    co_yield Close();
    // The comparison is strict: with 49 tokens nothing is asked, with 50 the question appears. It
    // comes after Close, so it also reaches a player for whom the guided part was skipped.
    constexpr int kSyncedTokens = 49;
    if (PackingManager::Instance().NFTCount() > kSyncedTokens) {
      AskPlayer::YesOrNo(StringUtil::GetUIString("Packing_NFTSyncOverFlowTips"), {});
    }
  }

 private:
  // Waits twice, and the order matters: while the message is still open, a link that starts from
  // it has not begun, so the second wait alone would end at once.
  static Routine OfferWallet() {
    co_yield WaitUntil([] { return !IsShown(MessageWidget::kID); });
    auto isLinking = [] {
      auto* screen = WidgetManager::Instance().Get<PackingWidget>();
      // A closed screen counts as not linking, so the wait cannot hang on a screen that is gone.
      return screen && screen->IsLinkingAccountInTutorial;
    };
    co_yield WaitUntil([=] { return !isLinking(); });
  }

  static Routine ShowGoods() {
    co_yield WaitForSeconds(0.5f);
    // Looks the screen up at each call, because the player can close it while the lesson waits.
    auto findScreen = [] { return WidgetManager::Instance().Get<PackingSelectTip>(); };
    auto findFirst = [=] { return findScreen() ? FirstCell(*findScreen()->uiGrid) : nullptr; };
    // Ends the pointing in three cases: the screen was closed, there are no goods to point at, or
    // the details of some goods are open. The null test has to come first, because the other two
    // read the screen.
    auto isOver = [=] {
      PackingSelectTip* screen = findScreen();
      return !screen || screen->uiGrid->Items().empty() || screen->infoView->At("Child")->IsActive();
    };
    co_yield Touch(std::string(kGoodsToPack), findFirst, isOver);
  }
};

constexpr std::string_view kStall = RoadShopWidget::kID, kSale = RoadShopSellWidget::kID;

// Leads the player to their own stall and on to the price of the first goods.
class T_RoadShop final : public Lesson {
 public:
  T_RoadShop() : Lesson(Places::kPupil) {}

  // The permit level itself is enough: if the permit asks for level 7, a player at level 7 may
  // play and one at level 6 may not. The check of the base class comes first and can already
  // refuse.
  bool IsCanPlay() const override {
    constexpr auto kPermit = Kivra::Blueprint::PermitActionType::RoadShop;
    return Lesson::IsCanPlay() && Me().Level >= BlueprintStorage::Instance().GetActionPermitLevel(kPermit) &&
           ResourceHelper::IsFullAssetsLoaded();
  }

  engine::Routine Play() override {
    co_yield WaitUntilIdle();
    // A lesson that starts in the state WaitForClose has only its closing left, so the postman is
    // not called again.
    if (UIManager::Instance().GetTutorialState() != Kivra::TutorialState::WaitForClose) {
      Agent postman = Take(NpcRefID_Kyle);
      co_yield Come(postman);
      if (CanSell()) co_yield Show(postman);
      co_yield WaitUntilFree();
      // Stands outside the CanSell branch, so the postman also leaves when there was nothing to
      // sell.
      SendHome(*postman);
    }
    co_yield Close();
  }

 private:
  static SceneObject* FindStall() {
    const Ground* ground = GameManager::Scene->GetGround();
    return ground && ground->roadShop ? ground->roadShop->object : nullptr;
  }
  // Needs a stall in the world, a free place and at least one item that can be dealt. With a
  // capacity of 6, five entries leave room and six do not. A missing shop counts as having no
  // room, and an empty item list gives false.
  static bool CanSell() {
    const auto& shop = DataManager::Instance().Town->RoadShop;
    bool hasRoom = shop && static_cast<int>(shop->RoadShopItemList().size()) < shop->Capacity();
    auto canDeal = [](const auto& entry) { return entry.second->StuffRef && entry.second->StuffRef->CanDeal(); };
    return FindStall() && hasRoom && std::ranges::any_of(Me().Seed->Items, canDeal);
  }

  // Brings the postman in at the pier and walks him to the stall. The wait for him is limited to 5
  // seconds, so his character may still be missing afterwards, which is why it is tested before
  // the camera follows it.
  static Routine Come(Agent postman) {
    Vector2 pier = Places::At(Places::Fixture::Pier);
    NTAgentHelper::SpawnAtOutdoor(*postman, std::make_shared<Reactive::TargetPos>(pier.x, pier.y), true);
    co_yield WaitAtMost(5, [postman] { return postman->isTargetActive; });
    // The camera follows the postman, because the way from the pier is long.
    if (postman->character) Camera().SetLookAtTarget(postman->character->object);
    co_yield WaitForSeconds(1);
    Camera().SetZoomRate(1.8f);
    Send(*postman, Places::At(Places::Fixture::RoadShop, {2, 2}), true, true);
    co_yield WaitForSeconds(1);
    co_yield WaitFor(postman);
    LookAtGround(FindStall());
  }

  // Repeats Offer until a price is shown or selling has become impossible, for example because the
  // last free place was filled. The price is tested once more after the loop, since only the first
  // of these endings deserves the closing talk.
  static Routine Show(Agent postman) {
    co_yield Talk(postman, "g01_level");
    Camera().SetZoomRate(1.8f);
    co_yield WaitForSeconds(1.5f);
    while (CanSell() && !IsPriced()) co_yield Offer(postman);
    if (IsPriced()) co_yield Talk(postman, "g01_sell", false);
  }

  // Makes one attempt. A player who closes the stall or the goods too early is led there again.
  static Routine Offer(Agent postman) {
    co_yield LeadTo(FindStall, Shows(kStall));
    co_yield WaitForSeconds(0.5f);
    co_yield Talk(postman, "g01_slot", false);
    // Also ends when no free place is left, as there would be nothing to point at. In that case
    // the sale screen is not shown, Offer returns, and the loop in Show decides whether to try
    // again.
    co_yield Touch(std::string(kStall), FindFreeSlot, [] { return IsShown(kSale) || !FindFreeSlot(); });
    if (!IsShown(kSale)) co_return;
    co_yield WaitForSeconds(0.5f);
    co_yield Talk(postman, "g01_select", false);
    co_yield Touch(std::string(kSale), FindWare, IsPriced);
  }

  // Whether the player has chosen goods and sees their price.
  static bool IsPriced() {
    // IsShown has to be tested first, because the widget is then used without a null check.
    return IsShown(kSale) && WidgetManager::Instance().Get<RoadShopSellWidget>()->rightChildView->IsActive();
  }

  // Returns the first free place, or the tab of the wares if the player looks at the sign. nullptr if no place is free.
  static SceneObject* FindFreeSlot() {
    auto* stall = WidgetManager::Instance().Get<RoadShopWidget>();
    if (!stall) return nullptr;
    // A cell is free if it holds no item and is not the one for adding a slot.
    SceneObject* place = stall->uiGrid->Reveal<RoadShopCellData>(
        [](const auto& slot) { return !slot.RoadShopItem && !slot.AddSlotCell; });
    // An inactive cell cannot be touched, so the tab is pointed at first. Null is passed on
    // unchanged, because Offer reads it as no free place.
    return place && !place->IsActive() ? stall->tabs->At("0") : place;
  }
  // Returns the first goods on the screen, or the tab of the silo if no goods are shown. nullptr if the screen is not
  // open.
  static SceneObject* FindWare() {
    auto* sale = WidgetManager::Instance().Get<RoadShopSellWidget>();
    // A screen that exists but has not expanded yet counts as not open.
    if (!sale || !sale->IsExpanded()) return nullptr;
    SceneObject* ware = FirstCell(*sale->uiGrid);
    return ware ? ware : sale->tabs->At("0");
  }
};

// These objects have namespace scope, so their constructors run during static initialisation and
// tie each lesson type to its name without an explicit call.
const TutorialScripts::Declares<T_Packing> declaredT_Packing("T_Packing");
const TutorialScripts::Declares<T_RoadShop> declaredT_RoadShop("T_RoadShop");

}  // namespace
