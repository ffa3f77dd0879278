/*
 * Checks two kinds of short messages: alerts that float up and bubbles in which a character
 * speaks. Each test first puts a small widget template into the local resources, under the path
 * where the widget manager looks for it, and then counts or follows the objects that appear. Time
 * passes only where a test runs the scenes.
 */
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Pivot.h"
#include "game/characters/looks/CharacterWidgetHolder.h"
#include "game/npc/dialog/BubbleWidget.h"
#include "game/ui/framework/views/floating/FloatingMessage.h"
#include "tests/support/game/WidgetTest.h"

namespace {

using engine::SceneObject;
using engine::Template;

class MessagesTest : public WidgetTest {
 protected:
  // The given parts are wrapped in an object that has the name of the widget and a WidgetPosition,
  // so callers write just what is inside.
  void Write(const std::string& name, const std::string& xml) {
    engine::Resources::Local().Put(
        "Prefabs/Widgets/" + name,
        Template::Read("<object name=\"" + name + "\"><WidgetPosition/>" + xml + "</object>"));
  }
  // Removes the alerts that have been shown since the last call, and returns their number.
  int TakeAlerts() {
    auto alerts = root->object->GetComponentsInChildren<FloatingMessage>(true);
    // Destroyed at once, so that the next count starts from zero.
    for (auto* alert : alerts) alert->object->DestroyNow();
    return static_cast<int>(alerts.size());
  }
};

TEST_F(MessagesTest, AnAlertIsNotRepeatedWithinASecond) {
  Write(
      "Floating Message",
      R"(<FloatingMessage/><object name="Child"><object name="Message"><Label/></object><object name="BG"><Sprite/></object></object>)");
  // A key is compared with the latest alert alone. The second "Okay" is dropped, but the one after
  // "Yes" is shown, which makes three.
  for (auto* key : {"Okay", "Okay", "Yes", "Okay"}) widgets.Alert(AlertMessageType::Info, key);
  EXPECT_EQ(TakeAlerts(), 3);
  // Giving a position doesn't get round the limit: the same key was shown less than a second ago.
  widgets.Alert({10, 20, 0}, AlertMessageType::Info, "Okay");
  EXPECT_EQ(TakeAlerts(), 0);
  engine::Scenes::Run(1.1);
  widgets.Alert(AlertMessageType::Info, "Okay");
  // Alerts with a ready text are not held back, so both appear beside the one above.
  for (int i = 0; i < 2; i++) widgets.AlertWithString(AlertMessageType::Prohibition, "Okay");
  EXPECT_EQ(TakeAlerts(), 3);
  // The clock has been set back since the last alert, which therefore does not count.
  widgets.lastWarningTime = widgets.lastWarningTime + engine::TimeSpan::FromHours(1);
  widgets.Alert(AlertMessageType::Info, "Okay");
  EXPECT_EQ(TakeAlerts(), 1);
  // The player touches one thing after the other on land whose rent is due.
  for (int i = 0; i < 3; i++) widgets.AlerPastDue(4);
  EXPECT_EQ(TakeAlerts(), 1);
}

TEST_F(MessagesTest, ACharacterSaysOneThingAtATime) {
  Write(
      "Bubble Widget",
      R"(<BubbleWidget/><object name="Child"><object name="Head"><Sprite/></object><object name="Tail"><Sprite/></object><object name="Label"><Label/></object></object>)");
  ShowTown();
  SceneObject* speaker = SceneObject::New("Speaker");
  auto* holder = speaker->AddComponent<CharacterWidgetHolder>();
  // The two counters tell how many bubbles have reported that they appeared and that they went
  // away.
  int shown = 0, hidden = 0;
  auto say = [&](std::string_view text) {
    return widgets.SayBubble(speaker, text, engine::Pivot::Bottom, {}, 0, {},
                             GOAction<>::New(speaker)->OnLive([&] { shown++; }),
                             GOAction<>::New(speaker)->OnLive([&] { hidden++; }));
  };
  // The reference turns empty when its object is destroyed, so it can be tested after the bubble
  // is gone. A plain pointer could not.
  engine::Ref<SceneObject> first = say("Good morning");
  engine::Scenes::Run(0.1);
  EXPECT_EQ(holder->currentSpeak.Get(), first.Get());
  SceneObject* second = say("Nice weather");
  // The label must have its text before any frame has run.
  EXPECT_EQ(second->GetComponentInChildren<engine::Label>()->text, "Nice weather") << "drawn without a word";
  engine::Scenes::Run(0.1);
  EXPECT_FALSE(first);
  EXPECT_EQ(holder->currentSpeak.Get(), second);
  EXPECT_EQ(second->GetComponent<BubbleWidget>()->text, "Nice weather");
  EXPECT_EQ(shown, 2);
  // Only the replaced bubble has reported its end; the second is still on show.
  EXPECT_EQ(hidden, 1);
}

}  // namespace
