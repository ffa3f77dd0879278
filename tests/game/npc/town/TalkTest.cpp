/*
 * Holds conversations in the running town and checks what is said, who says it and whether the
 * player is free again afterwards. Talks begin with a tap on a villager, with a routine or action
 * that sets off a script, or with a line of chat. Tests wait for a line before touching the button
 * that answers it, because the buttons change with the dialog. Some teach a talker further script
 * blocks first, and one makes the server answer late and wrongly. What is checked lies largely in
 * singletons, which is why the tests look for a dialog, bubble or poller left behind.
 */
#include "engine/physics/Physics2D.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "game/characters/looks/CharacterWidgetHolder.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/data/chat/ChatMessage.h"
#include "game/data/chat/GlobalChatData.h"
#include "game/data/chat/TempChatData.h"
#include "game/data/chat/TownChatData.h"
#include "game/data/town/TownData.h"
#include "game/foundation/LayerDef.h"
#include "game/foundation/ServerTime.h"
#include "game/npc/TriggerManager.h"
#include "game/npc/agents/PlayerHelper.h"
#include "game/npc/behaviortree/Blackboard.h"
#include "game/npc/behaviortree/ScriptVariables.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "schema/wire/Chat.h"
#include "schema/wire/Login.h"
#include "tests/game/npc/town/AmongTownsfolk.h"
#include "tests/support/game/Records.h"

#include <gmock/gmock.h>

using Talking = AmongTownsfolk;

TEST_F(Talking, ATappedVillagerTalksAsksAndRemembers) {
  Arrive();
  NPC& fenwick = *Villager(kFenwick);
  // The tap has to bring the player nearer: the start is 4.6 away, and less than 2 must be left
  // once the greeting is up.
  StandAt(fenwick.standPos + Vector2{4.6f, 0});
  Tap(&fenwick);
  WaitForLine("Hello, [00B080]Wren");
  EXPECT_EQ(TextOf("Speaker/Name"), "Fenwick");
  EXPECT_NE(fenwick.GetEmotionState(), E_EMOTION_STATE::DEFAULT);
  EXPECT_LT(fenwick.DistanceToPlayer, 2);
  // The greeting has a second part, which must not show before the button asks for it.
  EXPECT_FALSE(IsWritten("temper"));
  Pass(1);
  Picture("talk");
  Touch("1_Next");
  WaitForLine("temper");
  Touch("Dialog Widget/Frame");

  WaitForLine("like to know");
  // The only question so far, as the one about the tower needs a higher level.
  EXPECT_EQ(TextOf("0_Yes"), "Why lanterns?");
  Picture("choice");
  Touch("0_Yes");
  WaitForLine("finds its way home");
  Touch("2_End");
  WaitUntilFree();
  Pass(4);
  EXPECT_EQ(fenwick.GetCurrentCharacterState(), State::IDLE_LOOK_AT);

  Tap(&fenwick);
  // The number is kept from one talk to the next. This talk is declined with 1_No further down and
  // counts all the same, as the next one says 3.
  WaitForLine("That makes 2 chats");
  Touch("2_End");
  Touch("1_No");
  WaitUntil([] { return Bubble() == "Mind how you go!"; });
  WaitUntilFree();

  // The back key ends a conversation at any point.
  Tap(&fenwick);
  WaitForLine("That makes 3 chats");
  PressBack();
  WaitUntilFree();
  EXPECT_FALSE(DialogManager::Instance().DialogNow());
}

TEST_F(Talking, ATalkEndsWithItsTalker) {
  Arrive();
  NPC& fenwick = *Villager(kFenwick);
  StandAt(fenwick.standPos + Vector2{4.6f, 0});
  Tap(&fenwick);
  WaitForLine("Hello, [00B080]Wren");
  EXPECT_EQ(Player().GetCurrentCharacterState(), State::TALKING);
  // Takes the talker away in the middle of the talk. No button is touched after this, so the
  // dialog, the camera and the player's state have to return to normal by themselves.
  NPCManager::Instance().Unplace(&fenwick);
  WaitUntilFree();
  EXPECT_FALSE(DialogManager::Instance().DialogNow());
  EXPECT_FALSE(DialogManager::Instance().IsCameraZoomIn());
  EXPECT_EQ(Player().GetCurrentCharacterState(), State::IDLE);
}

TEST_F(Talking, WhoIsPassedGreetsOnceUntilThePlayerHasBeenAway) {
  Arrive();
  Vector2 spot = Villager(kFenwick)->standPos;
  // Paces to and fro before the villager and counts how often the greeting appears. A turn lasts
  // 15 moments of 0.1, during which the player walks while the bubble is watched. Only the change
  // from hidden to shown counts, so a bubble that stays up for ten moments is one greeting.
  auto pace = [&] {
    int greetings = 0;
    bool wasShown = false;
    for (int turn = 0; turn < 8; turn++) {
      Player().MoveTo({spot.x + (turn % 2 ? 2.f : -2.f), 0, spot.y + 2});
      for (int moment = 0; moment < 15; moment++) {
        Pass(0.1);
        bool isShown = Bubble() == "Good day, Wren!";
        if (isShown && !wasShown && ++greetings == 1) Picture("passing");
        wasShown = isShown;
      }
    }
    return greetings;
  };
  StandAt(spot + Vector2{3, 2});
  EXPECT_EQ(pace(), 1);
  EXPECT_EQ(pace(), 0);
  // The turning points of the pacing are about 2.8 from the villager, which is not far enough to
  // be greeted anew. Nine is.
  StandAt(spot + Vector2{9, 0});
  StandAt(spot + Vector2{3, 2});
  EXPECT_EQ(pace(), 1);
}

TEST_F(Talking, ABubbleStaysOnTheScreenAndPointsAtItsSpeaker) {
  Arrive();
  NPC& fenwick = *Villager(kFenwick);
  WidgetManager& widgets = WidgetManager::Instance();
  // A reference that can be asked at the end whether the bubble still exists.
  engine::Ref made =
      widgets.SayBubble(fenwick.object, "Over here, behind the big fence!", engine::Pivot::Bottom, {}, 0, {});
  const std::pair<Vector2, engine::Pivot> cases[] = {
      {{16, 7}, engine::Pivot::Right}, {{-18, -3}, engine::Pivot::Left}, {{0, 3}, engine::Pivot::Bottom}};
  for (auto [away, tail] : cases) {
    StandAt(fenwick.standPos + away);
    EXPECT_EQ(made->GetComponent<BubbleWidget>()->pivot, tail) << away.x;
    const engine::Sprite& head = *made->At<engine::Sprite>("Child/Head");
    // Adds half the width to the distance from the middle, which gives the outer edge: a head 300
    // wide at 200 reaches 350 and needs a screen at least 700 wide.
    EXPECT_LE(std::abs(made->LocalPosition().x) + head.Width() / 2, widgets.GetWidth() / 2) << away.x;
    for (float end : {-0.5f, 0.5f}) {
      Vector2 point = head.object->PointToWorld({head.Width() * end, 0, 0}).XY();
      // A circle of radius 0 is a single point. Finding nothing there means that this end of the
      // head lies on no collider of the HUD.
      EXPECT_TRUE(engine::Physics2D::OverlapCircle(point, 0, LayerDef::maskForHUD).empty()) << away.x;
    }
    Picture("bubble" + std::to_string(static_cast<int>(away.x)));
  }
  // The bubble must not outlive the sight of its speaker, even though the speaker is only hidden.
  fenwick.object->SetActive(false);
  Pass(0.2);
  EXPECT_FALSE(made);
}

TEST_F(Talking, APlaceThatCannotBeReachedIsRefusedAloud) {
  Arrive();
  StandAt({12, -31});
  Picture("shore");
  Tap(GridPos(19, -47));  // the island, to which no path leads
  WaitUntil([] { return Bubble() == "I can't get there."; });
  Pass(0.3);
  Picture("no-path");
  WaitUntilFree();
}

TEST_F(Talking, TheFerrymanAsksANamelessPlayerForAName) {
  Arrive(R"({"Player": {"Nickname": ""}})");
  WaitFor("InputName");
  // A player who leaves without answering is asked again at the next sign-in, even though no ferry arrives then.
  WalkTo({0, -25});
  SignInAgain();
  WaitFor("InputName");
  Picture("name");
  // Enters a name and presses the button. The field is emptied first, so that a name refused
  // before does not stand in front of the new one.
  auto offer = [&](const std::string& name) {
    Find("InputName/Name")->GetComponent<engine::InputField>()->text.clear();
    Touch("InputName/Name");
    Type(name);
    Touch("2_End");
    Pass(1.1);
  };
  // The player answers while the ferryman's text is still being shown. Its end must not bring the button back.
  servers->Misbehave("AvatarNicknameChangeReq", {.Instead = std::make_shared<Kivra::ErrorAck>(), .Delay = 8});
  offer("Finch");
  Touch("Question Widget/Yes");
  // The answer takes 8 and only 7 have passed since the request, so the server has not replied yet
  // when the button is looked for.
  Pass(7);
  EXPECT_FALSE(Find("2_End")) << "it would send another name";
  WaitFor("System Message Widget");
  Pass(1);
  Touch("System Message Widget/Yes");
  // The wrong answer has to leave exactly one complaint; ElementsAre would fail for none as well
  // as for two.
  EXPECT_THAT(TakeComplaints(), testing::ElementsAre(testing::HasSubstr("UnknownResult")));
  // Leaves room for markup within a word.
  Find("InputName/Name")->GetComponent<engine::InputField>()->characterLimit = 20;
  // No question follows any of these. Without its markup the third is a single letter, like the
  // first. The fourth hides a word by breaking it up with markup, and its 13 characters fit into
  // the limit of 20.
  for (const char* bad : {"W", "a  b", "[FF0000]W", "id[FF0000]iot"}) {
    offer(bad);
    EXPECT_FALSE(Find("Question Widget")) << bad;
  }
  // This name gets past the checks before the question and is turned down only after it. The
  // dialog then has to accept another one.
  offer("Marlow");
  Touch("Question Widget/Yes");
  WaitForLine("has that name already");
  offer("Robin");
  Touch("Question Widget/Yes");
  WaitForLine("Welcome to the lake, [00B080]Robin");
  Touch("2_End");
  WaitUntilFree();

  // The new name has to come back with the next sign-in, and nobody may ask for one again.
  SignInAgain();
  Pass(2);
  EXPECT_EQ(Me().Nickname.Value(), "Robin");
  EXPECT_FALSE(DialogManager::Instance().DialogNow());
}

TEST_F(Talking, NoScriptSilencesTheTown) {
  Arrive();
  // One trigger serves the four blocks: it waits for an action of the player and goes on with the
  // block that the variable next names. The blocks are a dialog that gets covered by a screen, one
  // that closes by itself, one whose only option is disabled, and a bubble for which no speaker is
  // given.
  Teach(*Find("System Talker")->GetComponent<Talk>(), R"(
      <Trigger><Wait EventID="PlayerAction"/><Continue RefID="$next"/></Trigger>
      <Dialog ID="Covered" Speaker="1000"><S>{$Speaker.Name} waits.</S></Dialog>
      <Dialog ID="Brief" AutoHide="2"><S>Brief waits.</S></Dialog>
      <Dialog ID="Hidden"><Choose><S>Pip_Ask</S><Option DisableIf="True">No</Option></Choose></Dialog>
      <BubbleTalk ID="Nobody"><S>Nobody says this.</S></BubbleTalk>)");
  const struct {
    std::string block, line;
    std::function<void()> then;
  } cases[] = {
      {"Covered", "Bram waits.",
       [this] {
         UIManager::Instance().ChangeToGUIView("Question Widget", GUIViewOption::Default);
         Pass(1);
         UIManager::Instance().ChangeToBasicState();
       }},
      {"Brief", "Brief waits.", [] {}},
      {"Hidden", "Psst, [00B080]Wren", [this] { Touch("2_End"); }},
      {"Nobody", "", [] {}},
  };
  for (auto& c : cases) {
    SCOPED_TRACE(c.block);
    Find("System Talker")
        ->GetComponent<Talk>()
        ->Blackboard->SetStaticVar(
            "next", std::make_shared<BehaviorTree::PrimitiveVariable>(BehaviorTree::MakeString(c.block)));
    PlayerHelper::Speak("");
    WaitForLine(c.line);
    c.then();
    WaitUntilFree();
    // Checked after each block, as a dialog left open would carry over into the next one.
    EXPECT_FALSE(DialogManager::Instance().DialogNow());
  }
}

TEST_F(Talking, AScriptWalksThePlayerToATalkAndWaitsForItsEnd) {
  Arrive();
  // Noted before the first routine starts. The three waits below, one of them stopped halfway,
  // must leave no poller behind.
  int pollers = TriggerManager::Instance().PollerCount();
  engine::RoutineHandle talk = NTAgentHelper::TalkAndWait(Agent(kBram), "Fenwick_Goodbye");
  WaitForLine("Mind how you go!");
  EXPECT_EQ(TextOf("Speaker/Name"), "Bram");
  EXPECT_LT(Villager(kBram)->DistanceToPlayer, 2);
  // The routine has to last as long as the dialog, not just until the line appears.
  EXPECT_TRUE(talk.IsRunning());
  Touch("2_End");
  WaitUntil([&] { return !talk.IsRunning(); });

  // Words that an open screen holds back are still waited for.
  Teach(*Villager(kBram)->GetComponent<Talk>(), R"(
      <Trigger><Wait EventID="CharacterAction" P="Tag" V="Cue"/><Continue RefID="Cue"/></Trigger>
      <BubbleTalk ID="Cue"><S>Mind the step.</S></BubbleTalk>)");
  UIManager::Instance().ChangeToGUIView("Question Widget", GUIViewOption::Default);
  engine::RoutineHandle speech = NTAgentHelper::SpeakAndWait(Agent(kBram), "Cue");
  Pass(2);
  EXPECT_TRUE(speech.IsRunning());
  UIManager::Instance().ChangeToBasicState();
  WaitUntil([] { return Bubble() == "Mind the step."; });
  WaitUntil([&] { return !speech.IsRunning(); });

  // No trigger that the test teaches has this tag, so there is nothing to end the wait. Stopping
  // it has to remove its poller as well.
  NTAgentHelper::StopRoutine(NTAgentHelper::SpeakAndWait(Agent(kBram), "never answered"));
  Pass(0.1);
  EXPECT_EQ(TriggerManager::Instance().PollerCount(), pollers);
}

TEST_F(Talking, AScriptBringsAVillagerByFerryWhoPhonesAndHandsSomethingOver) {
  Arrive();
  NPC& bram = *Villager(kBram);
  NTAgentHelper::OffTrain(Agent(kBram));
  EXPECT_TRUE(bram.onRiding);
  WaitUntil([&] { return bram.GetCurrentCharacterState() == State::TRAIN_GET_OFF; }, 60);
  // Makes sense only after the wait before it. He is not in this state while he rides either, so
  // alone it could be over before he has arrived.
  WaitUntil([&] { return bram.GetCurrentCharacterState() != State::TRAIN_GET_OFF; });

  // The script belongs to the System Talker, but speaker 1000 is Bram, so the words of the call
  // are his. The trigger answers only to the tag ring, which is passed to PhoneAndWait.
  Teach(*Find("System Talker")->GetComponent<Talk>(), R"(
      <Trigger><Wait EventID="PlayerAction" P="Tag" V="ring"/><Continue RefID="Call"/></Trigger>
      <Dialog ID="Call" Speaker="1000"><S>I have a parcel.</S></Dialog>)");
  engine::RoutineHandle call = NTAgentHelper::PhoneAndWait(Agent(kBram), "ring");
  WaitForLine("I have a parcel.");
  EXPECT_TRUE(call.IsRunning());
  Touch("2_End");
  WaitUntil([&] { return !call.IsRunning(); });

  StandAt(bram.currentPosition + Vector2{0, 3});
  WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::REQ_NPC_GIVE, {engine::Ref(bram.object)});
  // The three states are awaited in the order in which they come. IDLE is last, because the player
  // may be idle before the gift too and the wait would then prove nothing.
  WaitUntil([&] { return bram.GetCurrentCharacterState() == State::GIVE; });
  WaitUntil([&] { return Player().GetCurrentCharacterState() == State::RECEIVE; });
  WaitUntil([&] { return Player().GetCurrentCharacterState() == State::IDLE; });
  WaitUntilFree();
}

TEST_F(Talking, AVisitorsLineFloatsOverThemUnlessTheyAreBlocked) {
  Arrive(R"({"Operators": {"Visitors": 1}})");
  auto& friends = AvatarManager::Instance().OnlineFriends;
  WaitUntil([&] { return !friends.empty() && friends[0]->Character; }, 60);
  Pass(1);
  DataManager& data = DataManager::Instance();
  // Gives the line straight to the dialog manager, without going through the server.
  auto write = [&](const std::string& line) {
    DialogManager::Instance().ChattingNormal(friends[0]->ID, "Guest", 3, line, ChatType::GROUP, ServerNow());
    Pass(0.2);
  };
  int filed = data.TownChat->Buffer.GetCount();
  // The line looks like a script expression but is a person's chat, so it must be shown as it was
  // written and not be replaced by a name.
  write("$MyAvatar.Name is not read");
  EXPECT_EQ(Bubble(), "$MyAvatar.Name is not read");
  EXPECT_EQ(friends[0]->Character->GetComponent<CharacterWidgetHolder>()->currentSpeak.Get(), Find("Bubble Widget"));

  // While the town's buffer is locked, a line goes into the temporary one, yet it still floats
  // over its writer. The blocked line after it reaches neither bubble nor buffer, so Later is
  // still up and the town's buffer has gained just the first line.
  data.TownChat->TryLock();
  write("Later");
  EXPECT_EQ(data.TempChat->Buffer.GetCount(), 1);
  data.TownChat->Unlock();
  data.BlockedAvatars.push_back(friends[0]->ID);
  write("Let me in");
  EXPECT_EQ(Bubble(), "Later");
  EXPECT_EQ(data.TownChat->Buffer.GetCount(), filed + 1);

  UIManager::Instance().ChangeToGUIView("FAQ Widget", GUIViewOption::Default);
  Pass(0.2);
  auto depthOf = [&](const char* name) { return *WaitFor(name)->GetComponent<engine::Panel>()->depth; };
  EXPECT_LT(depthOf("Bubble Widget"), depthOf("Backscreen")) << "it is dimmed with the town";
  AvatarManager::Instance().RemoveAvatar(friends[0]->ID);
  Pass(0.2);
  EXPECT_FALSE(Find("Bubble Widget")) << "its speaker has left the town";
}

TEST_F(Talking, TheServersChatLinesReachTheirBuffersAndFloatOverTheWriter) {
  Arrive(R"({"Operators": {"Visitors": 1}})");
  WaitUntil([] { return Bubble() == "What a pretty town!"; }, 60);
  AvatarData& visitor = *AvatarManager::Instance().OnlineFriends.at(0);
  EXPECT_EQ(Find("Bubble Widget")->GetComponent<BubbleWidget>()->attachTo, visitor.Character->object);

  DataManager& data = DataManager::Instance();
  // The text around the change already opens and closes the braces of the list's one entry, so the
  // change is passed without braces of its own.
  auto send = [&](const std::string& change) {
    servers->Notify(*RecordOf<Kivra::ChatChangeNoti>(R"({"ChatChangeList": [{)" + change + "}]}"));
    Pass(0.3);
  };
  auto write = [&](const std::string& kind, const std::string& line) {
    send(fmt::format(R"("{}": {{"SenderId": {}, "Nickname": "Guest", "Message": "{}"}})", kind, visitor.ID, line));
  };
  const struct {
    const char* kind;
    // How many lines the buffer of the town and that of the world should gain. Only the group
    // message belongs to the town.
    int toTown, toWorld;
  } cases[] = {{"ChatChangeGroupMessage", 1, 0},
               {"ChatChangeChannelMessage", 0, 1},
               {"ChatChangeMegaphoneMessage", 0, 1},
               {"ChatChangeSpecialMegaphoneMessage", 0, 1}};
  for (auto& c : cases) {
    SCOPED_TRACE(c.kind);
    // Read again for each case, because the buffers still hold the lines of the cases before.
    int inTown = data.TownChat->Buffer.GetCount(), inWorld = data.GlobalChat->Buffer.GetCount();
    // The kind serves as the text as well. The bubble therefore differs from case to case, and one
    // left from the last case can't pass for the new one.
    write(c.kind, c.kind);
    // The same writer sends a second line of the same kind while blocked. The bubble must go on
    // showing the first, and the buffers may not gain more than the table says.
    data.BlockedAvatars = {visitor.ID};
    write(c.kind, "Let me in");
    data.BlockedAvatars.clear();
    EXPECT_EQ(Bubble(), c.kind);
    EXPECT_EQ(data.TownChat->Buffer.GetCount(), inTown + c.toTown);
    EXPECT_EQ(data.GlobalChat->Buffer.GetCount(), inWorld + c.toWorld);
  }
  EXPECT_TRUE(UIManager::Instance().specialMegaphoneAvatarRT);

  send(R"("ChatChangeGroupState": {"ChatGroupState": "On"})");
  EXPECT_EQ(data.Town->ChatGroupState, Kivra::ChatGroupState::On);
  // The change names no writer. The line about it is filed under the player's own name.
  EXPECT_EQ(data.SystemChat.back()->nickname, "Wren");
  EXPECT_EQ(data.SystemChat.back()->message, "[00965a]The town's chat is open.");
}
