/*
 * Checks which events a dialog trigger answers and how dialog text is prepared for display. The
 * first test loads a one-trigger script for each table row and puts its wait node, the row's event
 * and a villager's Talk component to the checker. The second asks the running dialog manager the
 * same question after different pauses. Both need Arrive before they use a villager or the player,
 * while the text test calls its functions directly and needs no town.
 */
#include "game/core/events/EventBase.h"
#include "game/npc/dialog/DialogText.h"
#include "game/npc/dialog/DialogTriggerChecker.h"
#include "game/npc/dialog/DialogTriggerStatus.h"
#include "game/world/helpers/Identity.h"
#include "tests/game/npc/town/AmongTownsfolk.h"

using Triggers = AmongTownsfolk;

TEST_F(Triggers, WaitForWhatTheirConditionsSay) {
  Arrive();
  using enum E_WORLD_EVENT;
  using std::string;
  engine::Ref<CharacterBase> bram = Villager(kBram), other = Villager(kFenwick), player = &Player();
  engine::Ref<engine::SceneObject> here = bram->object;
  // The checker is asked on behalf of Bram in each row, so an approach to the other villager fails
  // even without conditions. An hour range of 9,12 matches while 22,12 does not, so a range is not
  // carried over midnight. A distance of 3 satisfies a Range of 3, so the limit itself counts.
  const struct {
    string kind, conditions;
    WorldEvent event;
    bool matches;
    // Rows that leave this out expect silence. A plain mismatch is silent, but a condition that
    // does not suit the event, such as Range on PlayerApproached, must be reported once.
    std::size_t complaints = 0;
  } cases[] = {
      {"PlayerApproached", "", {PLAYER_APPROACH_TARGET, {engine::Ref(other->object)}}, false},
      {"PlayerApproached", R"(P="HourTime" V="9,12")", {PLAYER_APPROACH_TARGET, {here}}, true},
      {"PlayerApproached", R"(P="HourTime" V="22,12")", {PLAYER_APPROACH_TARGET, {here}}, false},
      {"PlayerApproached", R"(P="HourTime" V="noon")", {PLAYER_APPROACH_TARGET, {here}}, false},
      {"PlayerApproached", R"(P="FriendTown" Operation="IsFalse")", {PLAYER_APPROACH_TARGET, {here}}, true},
      {"PlayerApproached", R"(P="Range" V="3")", {PLAYER_APPROACH_TARGET, {here}}, false, 1},
      {"PlayerInRange", "", {PLAYER_APPROACH_TARGET, {here, 5.5f}}, false},
      {"PlayerInRange", R"(P="Range" V="3")", {PLAYER_APPROACH_TARGET, {here, 3.f}}, true},
      {"WorldAction", R"(P="ActionType" V="2")", {SCENE_CHANGED, {}}, true},
      {"WorldAction", R"(P="ActionType" V="sceneChanged")", {SCENE_CHANGED, {}}, false, 1},
      {"WorldAction", R"(P="ID" V="2")", {SCENE_CHANGED, {}}, false, 1},
      {"PlayerAction", R"(P="Level" V="11")", {PLAYER_LEVEL_UP, {std::int16_t{11}}}, true},
      {"PlayerAction", R"(P="Tag" V="hi")", {PLAYER_PHONE_ANSWERED, {0, InstanceID(), string("hi")}}, true},
      {"PlayerAction", R"(P="Tag" V="hi")", {PLAYER_PHONE_ANSWERED, {7, InstanceID(), string("hi")}}, false, 1},
      {"PlayerAction", R"(P="GroupID" V="4")", {PLAYER_STEP_ON_TARGET, {bram, 4}}, false},
      {"CharacterAction", R"(P="ActionType" V="Gave")", {CHARACTER_GAVE, {bram}}, true},
      {"CharacterAction", R"(P="ActionType" V="Gave")", {CHARACTER_GAVE, {other}}, false},
      {"CharacterAction", R"(P="ActorType" V="Npc")", {CHARACTER_GAVE, {other}}, true},
      {"CharacterAction", R"(P="ActorID" Operation="Greater" V="2000")", {CHARACTER_GAVE, {other}}, true},
      {"CharacterAction", R"(P="Actor" V="$Player")", {CHARACTER_ARRIVED, {player}}, true},
      {"CharacterAction", R"(P="Position" Operation="InRange" V="9,-27,1")", {CHARACTER_ARRIVED, {bram}}, true},
      {"CharacterAction", R"(P="Actor" V="Self")", {CHARACTER_TALK, {bram->identity()->ID(), string()}}, true},
      {"CharacterAction", R"(P="InteriorRefID" V="0")", {CHARACTER_TALK, {bram->identity()->ID(), string()}}, false},
      {"CharacterAction", "", {CHARACTER_SPAWNED, {bram->identity()->ID(), bram}}, false},
      {"PlayerInRange, PlayerOutOfRange", "", {PLAYER_APPROACH_TARGET, {here, 1.f}}, false},
  };
  for (auto& c : cases) {
    string wait = "<Wait EventID=\"" + c.kind + "\" " + c.conditions + "/>";
    // The script is kept in a variable because node below is a reference into it.
    auto script = Verbosa::DialogStorage().LoadFromString("<Script><Trigger>" + wait + "</Trigger></Script>", "Test");
    const Verbosa::WaitNode& node = *script->Triggers.at(0)->WaitNode;
    EXPECT_EQ(DialogTriggerChecker::HasMatchingEvent(node, node.EventBitMask, c.event, *bram->GetComponent<Talk>()),
              c.matches)
        << wait;
    // Complaints are taken in each round, so that those of one row are not counted against the
    // next.
    EXPECT_EQ(TakeComplaints().size(), c.complaints) << wait;
  }
}

TEST_F(Triggers, TheHighestPriorityAnswersAsOftenAsItsCountAndPeriodAllow) {
  Arrive();
  // The trigger with Priority 2 stands second but must answer first, so the larger number wins,
  // not the order in the script.
  Teach(*Player().GetComponent<Talk>(), R"(
      <Trigger Priority="1" Period="20"><Wait EventID="SpeakMessage" P="MessageID" V="Ask"/><Continue RefID="B"/></Trigger>
      <Trigger Priority="2" Count="1"><Wait EventID="SpeakMessage" P="MessageID" V="Ask"/><Continue RefID="A"/></Trigger>
      <BubbleTalk ID="A"><S>Once</S></BubbleTalk>
      <BubbleTalk ID="B"><S>Seldom</S></BubbleTalk>)");
  // An empty line means that no bubble is expected. The first question uses up the single Count of
  // A. The third comes 21.2 after the second, beyond the Period of 20, and gets B; the fourth
  // follows after only 1.2 and gets nothing.
  const std::pair<double, const char*> answers[] = {{21, "Once"}, {1, ""}, {21, "Seldom"}, {1, ""}};
  for (auto [pause, line] : answers) {
    Pass(pause);
    DialogManager::Instance().SpeakMessage("Ask");
    Pass(0.2);
    EXPECT_EQ(Bubble(), line);
  }
}

TEST(DialogText, LosesItsTagsAndFallsIntoPages) {
  // Positions count characters of the plain text, not bytes: the four letters of the first word
  // give 4, and five more give 9. An F tag without a number after a comma stays in the text and
  // counts towards later positions, hence 17.
  const struct {
    const char *written, *plain, *tags;
  } cases[] = {
      {"Grüß[E;Smile] dich[F:Sleepy,2]", "Grüß dich", "4;Smile 9:Sleepy "},
      {"Hi [F:Doubt] you [E:Joy]", "Hi [F:Doubt] you ", "17:Joy "},
      {"[EEAA00]gold[-] [E:open", "[EEAA00]gold[-] [E:open", ""},
      {"a[:what]b[A:InputName]", "ab", "2:InputName "},
  };
  for (auto& c : cases) {
    DialogText::Tagged tagged = DialogText::TakeTags(c.written);
    std::string tags;
    for (auto& tag : tagged.tags) tags += std::to_string(tag.pos) + (tag.listener ? ";" : ":") + tag.content + " ";
    EXPECT_EQ(tagged.plain, c.plain);
    EXPECT_EQ(tags, c.tags);
  }
  const std::string arguments[] = {"Oda", "bread"};
  // A written line break followed directly by a real one gives a single break. Doubled braces
  // become plain ones, and a line with an unknown number or an open brace is left wholly unfilled.
  // Four lines at three to a page make two pages.
  EXPECT_EQ(DialogText::Paginate(DialogText::Unescape("{0} has {1}\\n\n{{1}}\\n{0} {7}\n{0} {"), 3, arguments),
            (std::vector<std::string>{"Oda has bread\n{1}\n{0} {7}\n", "{0} {\n"}));
}
