/*
 * Holds five lessons that do not depend on each other: accepting the first quest, filling an order
 * at the board, putting on a piece of clothing, and opening a page of pictures or the invitation
 * code. Each Play() first finds out whether there is anything to show, and ends with Close() even
 * if there is not. Steps that other screens can interrupt are repeated, or end on a condition that
 * also covers the closed screen. The conditions therefore read the current data and widgets
 * instead of remembering what was shown.
 */
#include "engine/widgets/Grid.h"
#include "game/characters/camera/CameraController.h"
#include "game/data/DataManager.h"
#include "game/data/player/ItemCounts.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorgeEquipmentData.h"
#include "game/data/quests/MainQuestData.h"
#include "game/data/town/BoardOrderData.h"
#include "game/design/EquipmentSocket.h"
#include "game/interaction/ActionButtonID.h"
#include "game/net/requests/BoardOrderRequests.h"
#include "game/npc/agents/AgentData.h"
#include "game/npc/agents/NTAgentHelper.h"
#include "game/npc/dialog/DialogWidget.h"
#include "game/services/quests/QuestManager.h"
#include "game/tutorial/CutsceneUITrigger.h"
#include "game/tutorial/TutorialScripts.h"
#include "game/tutorial/scripts/Lesson.h"
#include "game/tutorial/scripts/LessonPlaces.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/actionmenu/TargetActionWidget.h"
#include "game/ui/screens/avatar/EquipmentSelectWidget.h"
#include "game/ui/screens/avatar/EquipmentSlots.h"
#include "game/ui/screens/help/InfoImageWidget.h"
#include "game/ui/screens/invitation/InvitationCodeWidget.h"
#include "game/ui/screens/orders/BoardOrderWidget.h"
#include "game/ui/screens/people/MySocialInfoWidget.h"
#include "game/ui/screens/quests/QuestInfoWidget.h"
#include "game/ui/screens/quests/QuestSlot.h"
#include "game/ui/screens/quests/QuestWidget.h"
#include "game/world/props/OrderBoard.h"
#include "schema/wire/Equipment.h"
#include "schema/wire/OrderBoard.h"

#include <algorithm>

namespace {

namespace Places = LessonPlaces;
using engine::WaitForSeconds;

constexpr std::string_view kQuestInfo = QuestInfoWidget::kID, kQuestGiver = TargetActionWidget::kID;

// The player accepts the first quest, which begins with the NPC's picture at the side of the screen.
class T_Quest final : public Lesson {
 public:
  engine::Routine Play() override {
    auto quest = QuestManager::Instance().MainQuestData;
    // A quest that is openable still has to be accepted, and one that is opened only has to be
    // shown. In any other state, or with a different quest, the lesson just closes.
    bool isFirst = quest && quest->refId == QuestRefID && (quest->IsOpenable() || quest->IsOpened());
    if (isFirst) co_yield Show(quest);
    co_yield Close();
  }

 private:
  static QuestWidget* List() { return WidgetManager::Instance().Get<QuestWidget>(QuestWidget::kID); }
  // IsExpanded() comes first because List() may return nullptr while the list does not exist.
  static bool IsListed() {
    return IsExpanded(QuestWidget::kID) && List()->object->At("Child")->IsActive() &&
           List()->mainQuestSlot->object->IsActive();
  }
  static void Lock(bool isLocked) {
    if (QuestWidget* list = List()) list->tutorialLock = isLocked;
  }

  engine::Routine Show(std::shared_ptr<MainQuestData> quest) {
    co_yield WaitUntilFree();
    // The list has to be shown before it is locked, since Lock() does nothing without the widget.
    ShowQuestWidget();
    Lock(true);
    Undo unlock([] { Lock(false); });
    // Only an openable quest needs the talk with its NPC. An opened one goes straight to its
    // description.
    if (quest->IsOpenable()) {
      // This is repeated, because a celebration closes the menu and the talk.
      for (auto hasTalked = std::make_shared<bool>(false); !*hasTalked;) {
        co_yield TouchEntry(Shows(kQuestGiver));
        // The list is unlocked for the duration of the talk and locked again only if another
        // attempt has to follow.
        Lock(false);
        co_yield Accept(hasTalked);
        Lock(!*hasTalked);
      }
    } else {
      co_yield TouchEntry(Shows(kQuestInfo));
    }
    if (!IsShown(kQuestInfo)) co_return;  // the player has not accepted the quest
    co_yield GuideTo(std::string(kQuestInfo), "Child/Close", [] { return !IsShown(kQuestInfo); });
  }

  static Routine TouchEntry(Condition isOver) {
    auto point = [] {
      // Something else may have closed the list since the last call, so it is brought back before
      // its entry is pointed at.
      if (!IsExpanded(QuestWidget::kID)) WidgetManager::Instance().Show(QuestWidget::kID);
      if (IsListed()) Gate(*List()->mainQuestSlot->object->At("Icon"));
    };
    co_yield Guide(point, isOver);
  }

  // Leads the player through the talk. Ends when the quest is shown or the talk is over, or earlier if something else
  // has come up.
  static Routine Accept(std::shared_ptr<bool> hasTalked) {
    // Returns nullptr while the NPC's menu does not exist, so the button is looked up again at
    // each call.
    auto findTalk = [] {
      auto* actions = WidgetManager::Instance().Get<TargetActionWidget>(kQuestGiver);
      return actions ? actions->GetButton(ActionButtonID::QuestTalk) : nullptr;
    };
    Condition talks = [] { return IsShown(DialogWidget::kID); };
    co_yield Touch(std::string(kQuestGiver), findTalk, talks);
    // The player may have to walk to the NPC first.
    co_yield WaitUntil([talks, hasStood = HasStood()] { return talks() || hasStood(); });
    // The player stopped without reaching the talk. The flag stays false, so Show() starts over
    // with the list's entry.
    if (!talks()) co_return;
    co_yield WaitForSeconds(0.5f);
    auto readOn = [] {
      // The order matters: if both buttons are active, the one for the quest wins over the one
      // that turns the page. Only one button is gated per call.
      for (const char* button : {"Child/QuestButtons/0_Quest", "Child/PageButtons/1_Next"}) {
        SceneObject& found = Part(DialogWidget::kID, button);
        if (found.IsActive()) return Gate(found);
      }
    };
    Condition isOver = [] { return IsShown(kQuestInfo) || !IsShown(DialogWidget::kID); };
    co_yield Guide(readOn, isOver);
    *hasTalked = !IsInterrupted();
    // The quest's description may come up a little after the talk has closed. Without this wait,
    // Show() could take the quest for refused.
    co_yield WaitAtMost(2, [] { return IsShown(kQuestInfo); });
  }
};

// The player fills an order and takes the reward when it has been delivered.
class T_OrderBoard final : public Lesson {
 public:
  T_OrderBoard() : Lesson(Places::kPupil) {}
  // A player who would have to give away their last seeds gets this lesson when they have more.
  bool IsCanPlay() const override {
    if (!Lesson::IsCanPlay()) return false;
    // The lesson waits in just one case: some order could be delivered, but none that leaves the
    // player seeds. If nothing can be delivered at all it may start, and Show() then passes over
    // the order.
    return FindOrder() || HasReward() || !Board().GetDeliverableOrder(Me());
  }
  engine::Routine Prepare() override {
    co_yield LeaveBuilding();
    Place(*Take(NpcRefID_Wiz), kMeeting);
  }

  engine::Routine Play() override {
    Agent wizard = Take(NpcRefID_Wiz);
    Place(*wizard, kMeeting);
    co_yield WaitUntilIdle();
    // Without a board in the scene there is nothing to show, but the wizard still walks aside and
    // is sent home.
    if (engine::Ref<OrderBoard> prop = OrderBoard::Find()) co_yield Show(wizard, prop);
    Send(*wizard, Places::At(Places::Fixture::OrderBoard, kAside), true, true);
    co_yield WaitFor(wizard);
    SendHome(*wizard);
    co_yield Close();
  }

 private:
  static constexpr Vector2 kMeeting{-8, -3}, kAside{-4, 4};

  static BoardOrderData& Board() { return *Me().BoardOrder; }
  static bool HasReward() { return Board().GetDeliveredOrder() != nullptr; }
  // Whether no order can be filled, or a reward has already come.
  static bool CanPassPhase1(const std::shared_ptr<BoardOrderItemData>& order) { return !order || HasReward(); }
  static std::shared_ptr<BoardOrderItemData> FindOrder() {
    const MyAvatarData& me = Me();
    // An order must be open, its goods must be in the player's stores, and filling it must leave
    // seeds. The first order in the list that passes all three is taken.
    auto canSpare = [&me](const auto& order) {
      return order->State == Kivra::BoardOrderItemState::Normal &&
             DataHelper::IsEnoughOrder(*me.Seed, *me.Stuff, order->MaterialList) && LeavesSeeds(order->MaterialList);
    };
    auto found = std::ranges::find_if(Board().Orders, canSpare);
    return found == Board().Orders.end() ? nullptr : *found;
  }

  engine::Routine Show(Agent wizard, engine::Ref<OrderBoard> prop) {
    Camera().SetZoomRate(1.6f);
    co_yield WaitForSeconds(1);
    Camera().SetLookAtTarget(prop->object);
    co_yield WaitForSeconds(1);
    Camera().SetZoomRate(1.4f);
    Send(*wizard, Places::At(Places::Fixture::OrderBoard, {1.5f, 2}));
    co_yield WaitFor(wizard);
    co_yield GoTo(Places::At(Places::Fixture::OrderBoard, {0, 3}));

    // TryLock() comes last, so the board is locked only if its orders are really missing. If it is
    // locked already, no second request is sent.
    if (Board().Orders.empty() && Board().TryLock()) {
      NetworkHelper::SendBoardOrderOpen()->Unlock(Me().BoardOrder);
    }
    // If the orders have not come after ten seconds, FindOrder() returns nullptr and the part
    // about filling one is skipped.
    co_yield WaitAtMost(10, [] { return !Board().Orders.empty(); });
    if (!CanPassPhase1(FindOrder())) {
      co_yield Talk(wizard, "g10_order");
      Camera().SetZoomRate(1.5f);
      while (prop && !CanPassPhase1(FindOrder())) co_yield Supply(prop);
      // The board may have left the scene during one of the waits, so the reference is tested
      // again before each use.
      if (prop) Camera().SetLookAtTarget(prop->object);
      co_yield WaitForSeconds(2);
    }
    if (!prop || !HasReward()) co_return;
    co_yield Talk(wizard, "g10_order_reward");
    // Shortens a delivery that has a good part of its way left: at a progress of 0.5 the remaining
    // time is set to 3, at 0.95 it is left alone.
    if (prop->GetAnimProgressValue() < 0.9f) prop->SetRemainTime(3);
    Camera().SetLookAtTarget(prop->object);
    // The reward is pointed at only when no request for the board is under way any more.
    co_yield WaitUntil([] { return Board().IsIdle(); });
    Undo stopPointing(StopPointingInTown);
    co_yield Guide(
        [prop] {
          if (prop) PointInTown(prop->object);
        },
        [] { return !HasReward(); });
  }

  // Makes one attempt. A player who closes the board without filling the order is led there again.
  engine::Routine Supply(engine::Ref<OrderBoard> prop) {
    static constexpr std::string_view kScreen = BoardOrderWidget::kID;
    {
      // The block takes the arrow away as soon as the board's screen is open, before a button on
      // it is pointed at.
      Undo stopPointing(StopPointingInTown);
      // Needs no test, because the loop in Show() has checked the board just before this call.
      // After the waits below it has to be tested again.
      Camera().SetLookAtTarget(prop->object);
      co_yield WaitForSeconds(1);
      co_yield Guide(
          [prop] {
            if (prop) PointInTown(prop->object);
          },
          [] { return IsShown(kScreen); });
    }
    // Looked up only after the screen has opened, since the orders or the player's stores may have
    // changed on the way there.
    auto order = FindOrder();
    if (order) {
      // The slot's number is the first part of the path: slot 4 gives "4/Child/On/Deliver".
      std::string button = std::to_string(order->SlotNo) + "/Child/On/Deliver";
      auto point = [button] {
        auto* board = BoardOrderWidget::Find();
        if (SceneObject* deliver = board ? board->slotGrid->object->Find(button) : nullptr) Gate(*deliver);
      };
      // Ends when the screen closes, whether the player has delivered or just left. The waits
      // below and the loop in Show() tell the two apart.
      co_yield Guide(point, [] { return !IsShown(kScreen); });
      CutsceneUITrigger::ClearExclusiveTouchTarget(true);
      LookAtGround(prop ? prop->object : nullptr);
    }
    // Waits until the order has been delivered. If the player has not sent it, this ends after two seconds.
    co_yield WaitAtMost(2, [] { return !Board().IsIdle() || HasReward(); });
    // This second wait has no time limit, so that Show() decides about another attempt only once
    // the request has been answered.
    co_yield WaitUntil([] { return Board().IsIdle() || HasReward(); });
  }
};

// The player takes a piece of clothing out of the bag and puts it on.
class T_Equipment final : public Lesson {
 public:
  T_Equipment() : Lesson(Vector2()) {}

  engine::Routine Play() override {
    co_yield WaitUntilFree();
    co_yield Show(Take(NpcRefID_Wiz));
    co_yield Close();
  }

 private:
  static constexpr std::string_view kProfile = MySocialInfoWidget::kID;
  static constexpr std::string_view kChoice = EquipmentSelectWidget::kID;
  static constexpr int kPlace = 5;  // index of the place for body accessories in the profile

  static const StorgeEquipmentData& Wardrobe() { return *Me().Equipment; }
  // Looks through what the player wears. HasSomething() looks through the pieces for the same
  // socket that nobody is wearing.
  static bool IsDressed() {
    return std::ranges::any_of(Wardrobe().GetMyEquipments(),
                               [](const auto& piece) { return piece->IsContains(EquipmentSocket::BodyAcc); });
  }
  static bool HasSomething() {
    return std::ranges::any_of(Wardrobe().GetEquipments(EquipmentSocket::BodyAcc),
                               [](const auto& piece) { return piece->Data->Owner() == Kivra::EquipOwner::None; });
  }

  engine::Routine Show(Agent wizard) {
    co_yield NTAgentHelper::Routines::WaitUntilCharacterIdle(wizard->character);
    LookAtPlayer();
    co_yield Talk(wizard, "t_skin_01");
    co_yield GuideToProfile();
    if (IsDressed()) co_return;  // nothing to show, so the profile stays open
    // With no piece to put on, the player is brought back to town and the wizard's closing words
    // are left out.
    if (!HasSomething()) {
      co_yield BackToTown();
      co_return;
    }
    auto pointAtPlace = [] {
      auto* profile = WidgetManager::Instance().Get<MySocialInfoWidget>(kProfile);
      if (profile && profile->ZhuangBeiRoot) Gate(*profile->ZhuangBeiRoot->Child(kPlace));
    };
    // Also ends if the player closes the profile. The two guides after it then find their screens
    // closed and end at once, so the lesson runs on to the last talk.
    co_yield Guide(pointAtPlace, [] { return IsShown(kChoice) || !IsShown(kProfile); });
    co_yield Guide(PointAtFirstPiece, [] { return !IsShown(kChoice); });
    co_yield Guide([] { Gate(Part(kProfile, "Child/Close")); }, [] { return !IsShown(kProfile); });
    CutsceneUITrigger::ClearExclusiveTouchTarget(true);
    UIManager::Instance().ClearExclusiveTouchTarget();
    co_yield Talk(wizard, "t_skin_02");
  }

  static void PointAtFirstPiece() {
    auto* choice = WidgetManager::Instance().Get<EquipmentSelectWidget>(kChoice);
    // While the screen is still opening its slots may not be there yet. Without this test, the
    // missing slots would be taken for an empty wardrobe and the screen closed.
    if (!choice || !choice->IsExpanded()) return;
    // The loop returns in its first round, so it only picks the first slot. The line after it is
    // reached when there is no slot at all.
    for (auto* slot : choice->grid->object->GetComponentsInChildren<EquipmentSelectItemSlot>())
      return Gate(*slot->object);
    choice->OnClickClose();  // no piece is left to choose
  }
};

class T_GardenPartyInfo final : public Lesson {
 public:
  T_GardenPartyInfo() : Lesson(Places::kGarden) {}
  // Deliberately does nothing, so the base class's preparation is left out for this lesson.
  engine::Routine Prepare() override { co_return; }

  engine::Routine Play() override {
    constexpr int kPictures = 2;
    co_yield BackToTown();
    UIManager::Instance().ChangeToGUIView<InfoImageWidget>([](InfoImageWidget& page) { page.UpdateView(kPictures); });
    CutsceneUITrigger::ClearTrigger(true);
    // The lesson stays open while the player looks at the pictures, and is closed only after that.
    co_yield WaitUntilFree();
    co_yield Close();
  }
};

class T_OpenInvitationCodeWidget final : public Lesson {
 public:
  engine::Routine Play() override {
    if (Me().CanBandInvitationCode) {  // false if the player has named an inviter already
      co_yield BackToTown();
      // The town has to be free of other screens before this one is opened. Unlike with the
      // pictures above, Close() follows at once and does not wait until the player is done.
      UIManager::Instance().ChangeToGUIView(InvitationCodeWidget::kID, GUIViewOption::Default);
    }
    co_yield Close();
  }
};

// These objects are constructed along with the program's other globals, so no other code has to
// name the classes, which are hidden in this namespace.
const TutorialScripts::Declares<T_Quest> declaredT_Quest("T_Quest");
const TutorialScripts::Declares<T_OrderBoard> declaredT_OrderBoard("T_OrderBoard");
const TutorialScripts::Declares<T_Equipment> declaredT_Equipment("T_Equipment");
const TutorialScripts::Declares<T_GardenPartyInfo> declaredT_GardenPartyInfo("T_GardenPartyInfo");
const TutorialScripts::Declares<T_OpenInvitationCodeWidget> declaredT_OpenInvitationCode("T_OpenInvitationCodeWidget");

}  // namespace
