/*
 * Checks the small notices that float over the game for a moment: alerts, visitors, the pond
 * message, gains and pet numbers. The tests make them through the widget manager or from inline
 * markup, move time on with Scenes::Run, and read texts, heights and colours from the object tree
 * by path. Since most of these objects destroy themselves, they are counted by name, looked up
 * again, or held in an engine::Ref, which reads as false once its object is gone.
 */
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/core/timers/TimerManager.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/town/ResidentData.h"
#include "game/ui/framework/components/placement/TFollowObject.h"
#include "game/ui/framework/views/floating/FloatingGains.h"
#include "game/ui/framework/views/floating/FloatingMessage.h"
#include "game/ui/framework/views/floating/FloatingNotices.h"
#include "game/ui/framework/views/floating/FloatingPetNumbers.h"
#include "game/ui/framework/views/floating/FloatingPondMessage.h"
#include "schema/wire/Ticket.h"
#include "tests/support/game/Records.h"
#include "tests/support/game/WidgetTest.h"

#include <gmock/gmock.h>

using engine::SceneObject;
using engine::Vector3;

namespace {

class FloatingTest : public WidgetTest {
 protected:
  // Members are initialised in the order of their declaration, so the town is shown before the
  // player is made, and both are ready when a test begins.
  engine::Camera* townCamera = ShowTown();
  MyAvatarData& player = NewPlayer();

  static int Count(std::string_view name) { return CountBelow(*WidgetManager::Instance().GetUIRoot()->object, name); }
  // Walks the whole tree below parent, without parent itself. A child that matches adds one and is
  // searched as well, so a match inside a match counts twice. Names need only begin with the given
  // text.
  static int CountBelow(const SceneObject& parent, std::string_view name) {
    int count = 0;
    for (SceneObject* child : parent.Children()) count += child->Name().starts_with(name) + CountBelow(*child, name);
    return count;
  }
};

TEST_F(FloatingTest, AlertsRiseFadeAndAreGone) {
  widgets.AlertWithString(AlertMessageType::Guidance, "One");
  widgets.AlertWithString(AlertMessageType::Prohibition, "Two");
  ASSERT_EQ(Count("Floating Message"), 2);
  engine::Scenes::Run(0.1);
  // Finds the older of the two alerts, as its text confirms.
  engine::Ref<FloatingMessage> first = root->GetComponentInChildren<FloatingMessage>();
  const SceneObject* text = first->object->Find("Child/Message");
  EXPECT_EQ(text->GetComponent<engine::Label>()->text, "One");
  EXPECT_NE(first->object->LocalPosition(), Vector3());
  // Alerts do not sit exactly on their anchor: each is shifted a little, by less than 16 units.
  EXPECT_LT(first->object->LocalPosition().XY().Length(), 16);
  float height = first->object->Find("Child")->LocalPosition().y;
  // At 1.1 seconds the alert has risen but not begun to fade. The background's 0.5 is its full
  // strength.
  engine::Scenes::Run(1);
  EXPECT_GT(first->object->Find("Child")->LocalPosition().y, height);
  EXPECT_EQ(text->GetComponent<engine::Label>()->color->a, 1);
  EXPECT_EQ(first->object->Find("Child/BG")->GetComponent<engine::Sprite>()->color->a, 0.5f);
  // Makes 2.6 seconds in all, by which time both alerts have ended by themselves.
  engine::Scenes::Run(1.5);
  EXPECT_EQ(Count("Floating Message"), 0);

  // An alert is destroyed when its parent object is hidden.
  widgets.AlertWithString(AlertMessageType::Info, "Three");
  SceneObject* anchor = root->GetComponentInChildren<FloatingMessage>()->object->Parent();
  anchor->SetActive(false);
  // A frame in which no time passes, so the alert cannot have gone because its time was up.
  engine::Scenes::Run(0);
  EXPECT_EQ(anchor->ChildCount(), 0);
}

TEST_F(FloatingTest, AlertsAppearOverThingsOfTheTown) {
  widgets.AlertAt({2, 1, 0}, AlertMessageType::Info, "Coin");
  auto* alert = root->GetComponentInChildren<FloatingMessage>();
  ASSERT_TRUE(alert);
  // With this camera one unit of the town is 100 on the screen, so (2, 1) becomes (200, 100). The
  // tolerance covers the alert's own small shift.
  EXPECT_LT(Distance(alert->object->LocalPosition(), Vector3(200, 100)), 16);
}

TEST_F(FloatingTest, VisitorsAreAnnouncedOneAfterTheOther) {
  DataManager::Instance().Resident = std::make_shared<ResidentData>();
  // The resident with this ID owns the town. Below, 4 is therefore a guest, while 5 has come home.
  DataManager::Instance().Resident->ID = 5;
  auto* notice = widgets.Show<FloatingVisitor>("Floating Visitor");
  ASSERT_TRUE(notice);
  auto text = [&] { return TextOf(notice->object, "Child/Message"); };
  notice->PlayWithMsg("Mia", 4, false);
  EXPECT_EQ(text(), "[00b080]Mia[-] has come to the town");
  engine::Scenes::Run(2);
  notice->PlayWithMsg("Theo", 5, false);
  EXPECT_EQ(text(), "[00b080]Theo[-], whose town this is, has come home");
  engine::Scenes::Run(2);
  notice->PlayWithMsg("Mia", 4, true);
  EXPECT_EQ(text(), "[00b080]Mia[-] has left the town");
  // Each announcement starts the time anew: the last one still stands after 2.4 seconds and is
  // gone after 2.6, although the notice has been open for over six.
  engine::Scenes::Run(2.4);
  EXPECT_TRUE(widgets.Find("Floating Visitor"));
  engine::Scenes::Run(0.2);
  EXPECT_FALSE(widgets.Find("Floating Visitor"));
}

TEST_F(FloatingTest, ThePondMessageCountsTheTickets) {
  // Ties ticket 3003 to automatic fishing. Without this entry the 1,200 tickets below could not be
  // recognised as the ones to count.
  tables.Set("Ticket", R"({"3003": {"Type": "PondFishingAuto"}})");
  player.Ticket = std::make_shared<StorageTicketData>();
  SceneObject* made = widgets.Create("Floating Pond Message", "Floating Pond Message");
  ASSERT_TRUE(made);
  auto* message = made->GetComponent<FloatingPondMessage>();
  engine::Scenes::Run(0.1);
  auto* count = made->Find("Child/R/ButtonAuto/Label")->GetComponent<engine::Label>();
  // An empty store is shown as a red zero, not as an empty label.
  EXPECT_EQ(count->text, "0");
  EXPECT_EQ(count->color, engine::Color(1, 0, 0, 1));
  player.Ticket =
      std::make_shared<StorageTicketData>(RecordsOf<Kivra::TicketItem>(R"([{"TicketRef": 3003, "Count": 1200}])"));
  // The whole ticket store has been replaced, so the message is told to count again.
  message->UpdatePondFishingAuto(false);
  EXPECT_EQ(count->text, "1,200");

  message->Play(PondAlertMessageType::Idle, "PondFishing_Alert_Ready");
  EXPECT_EQ(TextOf(made, "Child/Message"), "Touch the water to fish");
  // The message is already in the Idle state, so a second Play of the same type keeps the first
  // text.
  message->Play(PondAlertMessageType::Idle, "Coin");
  EXPECT_EQ(TextOf(made, "Child/Message"), "Touch the water to fish");
  message->Hide(PondAlertMessageType::None);
  EXPECT_EQ(TextOf(made, "Child/Message"), "");
  message->isAutoMode = true;
  // A static call that is given no message, yet must reach the one on the screen.
  FloatingPondMessage::OnAutoFishingCancelled();
  EXPECT_FALSE(message->isAutoMode);
}

TEST_F(FloatingTest, GainsRiseByStepsWhateverTheFrames) {
  SceneObject* bonus = MakeFrom(
      "<object name=\"Bonus\"><FloatingBonus startDelayInSec=\"0.5\"/><object "
      "name=\"Icon\"><Sprite/></object></object>");
  SceneObject* gain = MakeFrom("<object name=\"Gain\"><FloatingExp/><object name=\"Exp\"/></object>");
  engine::Ref<SceneObject> coin = MakeFrom("<object name=\"Coin\"><FloatingCoin duration=\"0.3\"/></object>");
  engine::Ref<SceneObject> seenGain = gain, seenBonus = bonus;
  // Uneven frames of 0.03 and 0.01 seconds, 0.12 in all. The height must come out at exactly 30,
  // which it would not if each frame moved the text by its own step.
  for (int frame = 0; frame < 6; frame++) engine::Scenes::Run(frame % 2 ? 0.01 : 0.03);
  EXPECT_EQ(gain->Find("Exp")->LocalPosition().y, 30);
  EXPECT_FALSE(bonus->Find("Icon")->IsActive());
  // At 0.62 seconds the bonus is past its delay of 0.5 and the coin past its duration of 0.3.
  engine::Scenes::Run(0.5);
  EXPECT_TRUE(bonus->Find("Icon")->IsActive());
  EXPECT_FALSE(coin);
  // The gain is gone by 1.82 seconds; the bonus, which started later, by 2.32.
  engine::Scenes::Run(1.2);
  EXPECT_FALSE(seenGain);
  engine::Scenes::Run(0.5);
  EXPECT_FALSE(seenBonus);
}

TEST_F(FloatingTest, PetsTellWhatTheyHaveDone) {
  SceneObject* made = widgets.Spawn("Floating Pet Power");
  ASSERT_TRUE(made);
  // Set before the first frame, so that the label is written with this value: 30 becomes "-30min".
  made->GetComponent<FloatingPetPower>()->minTime = 30;
  engine::Scenes::Run(0.1);
  EXPECT_EQ(TextOf(made, "Child/Value"), "-30min");
  engine::Ref<SceneObject> seen = made;
  engine::Scenes::Run(1.1);
  EXPECT_FALSE(seen);
}

TEST_F(FloatingTest, LookRightOnEveryScreen) {
  LookAt(
      "floating",
      [&] {
        widgets.AlertWithString(Vector3(0, -120), AlertMessageType::Prohibition,
                                "The barn is full. Sell something, or ask the ferryman for a larger one.");
        widgets.AlertWithString(Vector3(0, -260), AlertMessageType::Guidance, "Touch the field.");
        widgets.Show<FloatingVisitor>("Floating Visitor")->PlayWithMsg("Theodora the Third", 4, false);
        widgets.Show<FloatingFollower>("Floating Follower")->PlayWithMsg("Mia", 4);
        for (auto [name, x] : {std::pair("Floating Pet Exp", -3.0f), std::pair("Floating Pet Power", 3.0f)}) {
          SceneObject* number = widgets.Spawn(name);
          number->GetComponent<TFollowObject>()->pos = {x, -3, 0.1f};
          // Only one of the two has this component. For the other the pointer is null and its
          // number stays as it was spawned.
          if (auto* exp = number->GetComponent<FloatingPetExp>()) exp->exp = "+1,250";
        }
      },
      0.6);
  tables.Set("Ticket", R"({"3003": {"Type": "PondFishingAuto"}})");
  // The message counts tickets when it appears, so there must be a store, even an empty one,
  // before it is created.
  player.Ticket = std::make_shared<StorageTicketData>();
  SceneObject* pond = widgets.Create("Floating Pond Message", "Floating Pond Message");
  LookAt("floating-pond", [&] {
    pond->GetComponent<FloatingPondMessage>()->Play(PondAlertMessageType::Idle, "PondFishing_Alert_Ready");
  });
}

}  // namespace
