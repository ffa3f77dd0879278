/*
 * Plays a guild's life through its screens: founding, searching and applying, ranks and rights,
 * applicants, members' lands, quitting and visits. The fixture adds ways to arrive without a
 * guild, to open the panel at the board and to find members' rows. Tests touch the screens and
 * then check texts, the client's data and the requests that the servers have counted. Misbehave()
 * has to come before the touch whose answer it changes. The numbers given to WaitForAnswer() run
 * from the start of a test, so refused requests and first page loads are part of them.
 */
#include "engine/render/renderers/SpriteRenderer.h"
#include "engine/render/text/TextMesh.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/touch/Finger.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/data/HudNews.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/avatar/AvatarStatData.h"
#include "game/data/pets/ElfPetData.h"
#include "game/net/requests/AssociationRequests.h"
#include "game/net/requests/RequestFrame.h"
#include "game/npc/NPC.h"
#include "game/npc/NPCManager.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/ui/screens/guild/GuildMemberSlot.h"
#include "game/ui/screens/guild/GuildSlotBase.h"
#include "game/ui/screens/guild/joining/ApplySlot.h"
#include "game/ui/screens/pets/PetDetailWidget.h"
#include "game/world/props/GuildProps.h"
#include "schema/wire/Association.h"
#include "schema/wire/AssociationMember.h"
#include "schema/wire/Avatar.h"
#include "tests/game/guild/PlayedGuild.h"

namespace {

using Kivra::AssociationGrade;

class Guilds : public PlayedGuild {
 protected:
  // An AssociationId of 0 stands for no guild. The situation is set first because Arrive() enters
  // the town with it.
  void ArriveWithoutGuild() {
    situation = "Village";
    Arrive(R"({"Operators": {"Visitors": 0}, "Association": {"AssociationId": 0}})");
  }
  void TouchBoard() {
    GoTo(Land().guildBoard->object);
    Tap(Land().guildBoard);
  }
  // Opens the guild's screen at its board, as a member does.
  void OpenPanel() {
    TouchBoard();
    Press("AllianceMain");
    Await("GuildInfo Widget");
  }
  // The guild's panel must be open, since the button is on its back panel.
  void Manage(const std::string& button) {
    Press("BackPanel/Manage");
    Picture("guild-manager");
    Press(button);
  }
  // Returns the cells that the list has made for display, not its items: a list of 67 items yields
  // far fewer. Cells with a negative index hold no item at present and are dropped, as in RowOf().
  template <class Slot>
  std::vector<Slot*> Rows(const std::string& screen) {
    auto rows = WaitFor(screen)->GetComponentsInChildren<Slot>();
    std::erase_if(rows, [](Slot* row) { return row->CellDataIndex < 0; });
    return rows;
  }
  // Finds members whose rows are in view and throws otherwise, so the list may have to be scrolled
  // first.
  engine::SceneObject* RowOfMember(const std::string& name) {
    return RowOf<GuildMemberCellData>(WaitFor("GuildInfo Widget"),
                                      [&](auto& member) { return member.data->NickName() == name; });
  }
  // Reads the client's list of members, so it shows what the screen was told and not what was
  // asked for. A name that is not in the list gives None.
  static AssociationGrade GradeOf(const std::string& name) {
    for (const auto& member : Guild().MyAssociationMemberInfo->AssociationMembers()) {
      if (member->NickName() == name) return member->Grade();
    }
    return AssociationGrade::None;
  }
  // The number is the place in the dialog's grid, not the grade's own number: 4 makes an R2, 5 an
  // R1, and 2 is the co-chairman's place.
  void Regrade(const std::string& name, int grade) {
    PressAt(RowOfMember(name)->At("Child/Btn"));
    Picture("grades");
    Press("GuildTip/Grid/" + std::to_string(grade) + "/Box");
    Press("GuildTip/OK");
  }
};

TEST_F(Guilds, AreFoundedWithANameALetterAndAnEmblem) {
  ArriveWithoutGuild();
  TouchBoard();
  Await("GuildMain Widget");
  Picture("guild-entry");
  Press("GuildMain Widget/Create");

  const std::string screen = "BuildAssociationWidget";
  Write(screen + "/Input", "Duck");
  // The letter is accepted and the space is refused, so the field must keep "Ducks" without it.
  Type("s");
  Type(" ");
  Pass(0.1);
  EXPECT_TRUE(IsWritten("That cannot be written here."));
  EXPECT_EQ(WaitFor(screen)->At<engine::InputField>("Child/Input")->text, "Ducks");
  Press(screen + "/Child/Create");
  EXPECT_TRUE(IsWritten("Choose an emblem first."));
  Press(screen + "/Sign");
  Picture("guild-letters");
  Press(screen + "/Drop-down List/s");
  Press(screen + "/Emblems/3");
  Picture("guild-founding");
  auto coins = Me().Money->Coin();

  // The servers accept the request, but no notice of the new guild follows. The screen must not stay locked.
  NetworkHelper::Context request;
  // While this hook is set, messages get a context that nobody answers, and the one of the
  // founding request is kept. The hook refers to a local variable, so it must be cleared before
  // the test ends.
  NetworkHelper::SendInstead = [&](auto sent) {
    auto context = std::make_shared<NetMessageContext>();
    if (std::dynamic_pointer_cast<Kivra::AssociationCreateReq>(sent)) request = context;
    return context;
  };
  // Touch() is used because Press() would let 0.8 seconds pass with the hook still catching
  // messages.
  Touch(screen + "/Child/Create");
  NetworkHelper::SendInstead = {};
  // Answers the kept request by hand with an acceptance. The lock must still be there a second
  // later, because it waits for the notice, and must give up by itself within 31 seconds.
  request->Run(std::make_shared<Kivra::AssociationAck>());
  Pass(1);
  EXPECT_TRUE(Find("Pay Lock Widget"));
  Picture("guild-pay-lock");
  WaitUntil([] { return !Find("Pay Lock Widget"); }, 31);

  // This time the request reaches the servers.
  Touch(screen + "/Child/Create");
  WaitForAnswer("AssociationCreateReq");
  Await("GuildCreateSucccess Widget");
  Picture("guild-founded");
  // The price of 5000 is paid once, though the button was touched twice: the first request did not
  // get through.
  EXPECT_EQ(Me().Money->Coin(), coins - 5000);
  EXPECT_FALSE(Find("Pay Lock Widget"));
  Press("GuildCreateSucccess Widget/OK");
  EXPECT_EQ(Land().guildBoard->clanName->text, "s");
  EXPECT_TRUE(Land().guildBoard->clanIcon->sprite);
  Picture("guild-board-with-emblem");

  OpenPanel();
  Picture("guild-new");
  EXPECT_EQ(Rows<GuildMemberSlot>("GuildInfo Widget").size(), 1u);
}

TEST_F(Guilds, TakeWhoHasAppliedAndTheFullOnesComeLast) {
  ArriveWithoutGuild();
  TouchBoard();
  Press("GuildMain Widget/Join");
  WaitUntil([] { return Guild().AssociaInfos != nullptr; });
  Pass(1);
  Picture("guild-search");
  auto* list = Find("GuildInfo Widget")->At<UIReuseGrid>("Child/SearchWin/Inner/View/Rows");
  // Rows come as their base type, so the guild's data is reached by a cast that assumes a
  // GuildCellData.
  auto membersOf = [](auto& row) { return std::dynamic_pointer_cast<GuildCellData>(row)->data->MemberCount(); };
  ASSERT_EQ(list->Items().size(), 50u);
  // A guild takes 30 members at most. The full ones are at the end, and the first row has 28 and
  // so still has room.
  EXPECT_EQ(membersOf(list->Items().back()), 30);
  EXPECT_EQ(membersOf(list->Items().front()), 28);

  // The next page is loaded, only once, when the player drags the list beyond its end.
  list->SetPosition(48);
  Pass(0.3);
  // The drag goes from the third row up to the search field, far enough to pull the list beyond
  // its end.
  engine::Vector2 below = PointOf(Rows<GuildSlotBase>("GuildInfo Widget").at(2)->object),
                  above = PointOf(Find("GuildInfo Widget/Search"));
  for (int stroke = 0; stroke < 2; stroke++) {
    finger.Press(below);
    // Moves in five small steps with time between them, so that the list sees a drag and not one
    // jump.
    for (float part : {0.2f, 0.4f, 0.6f, 0.8f, 1.0f}) {
      finger.Move(below + (above - below) * part);
      Pass(0.1);
    }
    finger.Release();
    Pass(0.3);
  }
  WaitForAnswer("AssociationQueryReq", 2);
  // The second page brings 17 more guilds to the first 50. If the two strokes had loaded it twice,
  // there would be more.
  EXPECT_EQ(list->Items().size(), 67u);

  Write("GuildInfo Widget/Input", "Ree");
  constexpr int kQueryError = 3;
  servers->Misbehave("AssociationQueryReq", {.Result = kQueryError});
  Press("Search/Button");
  // A refused search leaves the list without guilds, and the screen falls back to this text.
  EXPECT_TRUE(IsWritten("You are in no guild yet.")) << "after a refusal";
  Write("GuildInfo Widget/Input", "Nowhere");
  Press("Search/Button");
  EXPECT_TRUE(IsWritten("There is no such guild."));
  Write("GuildInfo Widget/Input", "Reed");
  Press("Search/Button");
  // Two pages, the refused search, "Nowhere" and "Reed" make five requests.
  WaitForAnswer("AssociationQueryReq", 5);
  auto rows = Rows<GuildSlotBase>("GuildInfo Widget");
  ASSERT_EQ(rows.size(), 1u);
  auto* slot = rows.front()->object;

  constexpr int kApplyError = 20;
  servers->Misbehave("AssociationApplyReq", {.Result = kApplyError});
  PressAt(slot->At("Child/Button"));
  EXPECT_FALSE(slot->At("Child/BtnCancel")->IsActive()) << "after a refusal";
  // Here the answer says yes and the refusal follows as a notice, so the screen has to take back
  // what it showed after the answer.
  servers->Misbehave("AssociationApplyReq", Refusal<Kivra::AssociationApplyNoti>("AssociationApplyJoinError"));
  PressAt(slot->At("Child/Button"));
  EXPECT_FALSE(slot->At("Child/BtnCancel")->IsActive()) << "after a refusal that comes as news";
  // Two touches 0.2 seconds apart at the same place. The button to cancel takes over after
  // applying, and the second touch must not reach it and withdraw the application.
  finger.Tap(PointOf(slot->At("Child/Button")));
  Pass(0.2);
  PressAt(slot->At("Child/Button"));
  EXPECT_TRUE(slot->At("Child/BtnCancel")->IsActive());
  EXPECT_EQ(servers->CountOf("AssociationWithdrawApplyReq"), 0) << "after a second touch on the same button";
  constexpr int kNoSuchApplication = 53;
  // The servers no longer know the application. The row must go back to offering one, and applying
  // again must work.
  servers->Misbehave("AssociationWithdrawApplyReq", {.Result = kNoSuchApplication});
  PressAt(slot->At("Child/BtnCancel"));
  EXPECT_FALSE(slot->At("Child/BtnCancel")->IsActive()) << "the guild has turned the player away meanwhile";
  PressAt(slot->At("Child/Button"));
  EXPECT_TRUE(slot->At("Child/BtnCancel")->IsActive());
  Picture("guild-applied");
  // Half a minute later the guild has let the player in, which the client learns from the servers
  // while the search is still open.
  Skip(30);
  Await("GuildCreateSucccess Widget");
  Picture("guild-joined");
  EXPECT_EQ(Guild().AssociationId(), 8);
}

TEST_F(Guilds, AreLedByTheirChairman) {
  Arrive();
  OpenPanel();
  Picture("guild-panel");
  EXPECT_EQ(TextOf("People2/People"), "12/30");
  auto* members = Find("GuildInfo Widget")->At<UIReuseGrid>("Child/DetailWin/Con/View/Rows");
  // Index 11 is the last of the twelve members and brings Flora and Marlow into view.
  members->SetPosition(11);
  Pass(0.5);
  Picture("guild-panel-end");
  Regrade("Flora", 4);
  EXPECT_EQ(GradeOf("Flora"), AssociationGrade::R2);
  // RowOfMember() throws if the list has jumped back to the top after the change of grade, since
  // Marlow is then out of view.
  EXPECT_TRUE(RowOfMember("Marlow")) << "The list must stay where the chairman has scrolled it.";
  members->ResetPosition();
  Pass(0.5);
  PressAt(RowOfMember("Nell")->At("Child/IconBg"));
  Await("SocialInfo Widget");
  Picture("guild-member-profile");
  Press("SocialInfo Widget/Close");
  Await("GuildInfo Widget");
  // The place of the co-chairman is taken, so Nell must still be an R2 afterwards.
  Regrade("Nell", 2);
  EXPECT_TRUE(IsWritten("There is a co-chairman already."));
  EXPECT_EQ(GradeOf("Nell"), AssociationGrade::R2);
  Regrade("Nell", 5);
  EXPECT_EQ(GradeOf("Nell"), AssociationGrade::R1);

  // Marlow is a newcomer, who may take nothing out of the guild's silo until the chairman allows it.
  const std::string carrots = R"({"AssociationId": 9, "ItemRef": 50001, "Count": 5})";
  // Sends the same withdrawal in Marlow's name whenever it is called, so the two results differ by
  // nothing but the saved rights.
  auto marlowTakes = [&] { return servers->AskAsNeighbour("AssociationStorageItemRemoveReq", carrots); };
  EXPECT_EQ(marlowTakes(), "AssociationPermissionDenied");
  Manage("BtnPower");
  // The present rights have to arrive before a box is touched, as the touch changes what they say.
  WaitForAnswer("AssociationPermissionQueryReq");
  Pass(1);
  Press("R1/Grid/7/Box");
  Picture("guild-rights");
  Press("GuildAuth Manage Widget/Save");
  WaitForAnswer("AssociationPermissionEditReq");
  EXPECT_EQ(marlowTakes(), "Success");
  Await("GuildInfo Widget");

  Press("GreetingInput");
  Touch("GuildName Widget/Input");
  Type(" Hello!");
  Pass(0.2);
  Picture("guild-announcement");
  // Reads the client's data anew at each call, while `former` is a copy that later changes do not
  // reach.
  auto announcement = [] { return Guild().AssociaDetail->AssociationInfo()->Announcement(); };
  std::string former = announcement();
  constexpr int kAnnouncementError = 14;
  servers->Misbehave("AssociationAnnouncementReq", {.Result = kAnnouncementError});
  Press("GuildName Widget/OK");
  EXPECT_EQ(announcement(), former) << "after a refusal";
  servers->Misbehave("AssociationAnnouncementReq",
                     Refusal<Kivra::AssociationAnnouncementNoti>("AssociationAnnouncementError"));
  Press("GreetingInput");
  Write("GuildName Widget/Input", "?");
  Press("GuildName Widget/OK");
  EXPECT_EQ(announcement(), former) << "after a refusal that comes as news";
  Press("GreetingInput");
  // The text typed is added to the announcement in the field. The result must be the former one
  // with "!", so neither " Hello!" nor "?" from the refused attempts may be left there.
  Write("GuildName Widget/Input", "!");
  Press("GuildName Widget/OK");
  WaitForAnswer("AssociationAnnouncementReq", 3);
  EXPECT_EQ(announcement(), former + "!");
}

TEST_F(Guilds, DecideAboutEveryApplicantOnce) {
  Arrive();
  OpenPanel();
  Manage("BtnApply");
  Await("ApplyAssociationWidget");
  Picture("guild-applicants");
  // The conditions cannot be saved before the servers have told the present ones.
  constexpr int kQueryError = 28;
  servers->Misbehave("AssociationAutoApproveQueryReq", {.Result = kQueryError});
  Press("BackPanel/Set");
  // PressAt() only needs the button's place on the screen, so the touch is made even though saving
  // is not yet possible.
  PressAt(Find("Autojoin Widget/Save"));
  EXPECT_EQ(servers->CountOf("AssociationAutoApproveEditReq"), 0);
  Press("Autojoin Widget/Close");
  // Opening the window again asks for the conditions once more, and this time the answer comes.
  Press("BackPanel/Set");
  // Three of the nine applicants meet these conditions and join at once.
  Write("Autojoin Widget/Level/Input", "31");
  Press("Autojoin Widget/Level/Box");
  Picture("guild-conditions");
  Press("Autojoin Widget/Save");
  WaitForAnswer("AssociationAutoApproveEditReq");
  Pass(0.5);

  // The servers refuse the first decision twice: in the answer, then by a notice. The applicant is listed again.
  constexpr int kPermissionDenied = 1;
  servers->Misbehave("AssociationApplyAuditReq", {.Result = kPermissionDenied});
  Press("BtnYes");
  servers->Misbehave("AssociationApplyAuditReq",
                     Refusal<Kivra::AssociationApplyAuditNoti>("AssociationPermissionDenied"));
  Press("BtnYes");
  // The answers are slow, so new pages still list applicants about whom the player has decided.
  servers->Misbehave("AssociationApplyAuditReq", {.Delay = 0.7}, 6);
  for (int i = 0; i < 6; i++) {
    // With three of nine applicants gone, six are left. The list must offer somebody until the
    // sixth decision is made.
    ASSERT_FALSE(IsWritten("Nobody is waiting to join.")) << "after " << i;
    Touch(i % 3 == 2 ? "BtnNo" : "BtnYes");
  }
  WaitForAnswer("AssociationApplyAuditReq", 8);
  Pass(2);
  EXPECT_TRUE(IsWritten("Nobody is waiting to join."));
  Picture("guild-no-applicants");
  // Two refused decisions and six that count. One more would mean that somebody was decided about
  // twice.
  EXPECT_EQ(servers->CountOf("AssociationApplyAuditReq"), 8);
  Press("ApplyAssociationWidget/Close");
  Await("GuildInfo Widget");
  // Twelve members, three who met the conditions and four accepted by hand make 19. The third and
  // the sixth applicant were turned away.
  EXPECT_TRUE(IsWritten("19/30"));
}

TEST_F(Guilds, ForgetApplicantsWhoDoNotWaitAnyMore) {
  Arrive();
  OpenPanel();
  Manage("BtnApply");
  Await("ApplyAssociationWidget");
  // Reads the rows afresh, in the order in which they are shown.
  auto names = [this] {
    std::vector<std::string> names;
    for (auto* row : Rows<ApplySlot>("ApplyAssociationWidget")) names.push_back(row->Name->text);
    return names;
  };
  std::vector<std::string> waiting = names();
  // Unlike a lack of permission, which puts the applicant back, this result means that there is
  // nobody left to decide about, so the row must go.
  constexpr int kNoSuchApplicant = 25;
  servers->Misbehave("AssociationApplyAuditReq", {.Result = kNoSuchApplicant});
  Press("BtnYes");
  EXPECT_TRUE(IsWritten("They are not waiting to join any more."));
  servers->Misbehave("AssociationApplyAuditReq",
                     Refusal<Kivra::AssociationApplyAuditNoti>("AssociationApplyAuditError"));
  Press("BtnNo");
  // One applicant was dropped by the answer and one by the notice, which leaves the former third
  // at the top.
  EXPECT_EQ(names()[0], waiting[2]);
}

TEST_F(Guilds, TellAMemberWhoMayNotDecide) {
  // Here the player is an ordinary member, while the fixture's own situation makes the player the
  // chairman.
  situation = "Village";
  Arrive(R"({"Operators": {"Visitors": 0}})");
  OpenPanel();
  Manage("BtnApply");
  Await("ApplyAssociationWidget");
  Picture("guild-applicants-hidden");
  EXPECT_TRUE(IsWritten("Your grade may not look at this."));
}

TEST_F(Guilds, LetNewsOfThemWaitForWhoIsBusy) {
  ArriveWithoutGuild();
  // Applies without the screen, so the player can be at the roulette when the guild decides.
  NetworkHelper::AssociationApplyReq(8, DataManager::Instance().MyAvatarID);
  Press("Main HUD Widget/Roulette");
  Press("RouletteWidget/Coins/One");
  Skip(30);
  // The data must know of the new guild at once, although the welcome is held back while the
  // roulette is open.
  WaitUntil([] { return Guild().IsJoinAssoiac(); });
  Pass(1);
  Picture("guild-joined-meanwhile");
  EXPECT_TRUE(Find("RouletteWidget/Wheel") && Find("RouletteConfirmationWidget"));
  // The first step back closes the confirmation and the second the roulette. Then the welcome may
  // appear.
  PressBack();
  Pass(0.8);
  PressBack();
  Await("GuildCreateSucccess Widget");
}

TEST_F(Guilds, LetInWhoIsAboutToFoundAnother) {
  ArriveWithoutGuild();
  // The news comes once while the entry screen is open and once while the player is filling in the
  // founding form.
  for (bool founds : {false, true}) {
    NetworkHelper::AssociationApplyReq(8, DataManager::Instance().MyAvatarID);
    TouchBoard();
    Await("GuildMain Widget");
    if (founds) Press("GuildMain Widget/Create");
    Skip(30);
    Await("GuildCreateSucccess Widget");
    // The welcome shares its screen with the founding of a guild, so the text must be the one for
    // joining.
    EXPECT_EQ(TextOf("GuildCreateSucccess Widget/Child/Txt"), "The guild has let you in. Welcome!");
    Press("GuildCreateSucccess Widget/OK");
    // Leaves the guild again so that the second round also starts without one. The expected count
    // of answers grows from 1 to 2 with it.
    NetworkHelper::SendAssociationQuitReq(8, DataManager::Instance().MyAvatarID);
    WaitForAnswer("AssociationQuitReq", founds ? 2 : 1);
    Skip(24 * 3600);
  }
}

TEST_F(Guilds, ShowTheirPanelAlsoWhileSomebodySaysHello) {
  Arrive();
  TouchBoard();
  const CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter();
  // Puts the active townsfolk right beside the player, so that a greeting comes up within the 90
  // seconds allowed below.
  for (auto& folk : NPCManager::Instance().GetNPCList()) {
    if (folk->object->IsActive()) folk->SetPosition(player->currentPosition + engine::Vector2{1, 0});
  }
  WaitUntil([] { return DialogManager::Instance().IsBubbleTalkNow(); }, 90);
  // Does not wait after the touch, so that the picture still catches the greeting while the panel
  // is opening.
  Touch("AllianceMain");
  Picture("guild-hello");
  Await("GuildInfo Widget");
}

TEST_F(Guilds, AreHelpedByTheirMembersLands) {
  Arrive();
  OpenPanel();
  Manage("BtnLR");
  WaitFor("LRBuffWidget");
  WaitForAnswer("AssociationLrLandQueryReq");
  Pass(2);
  Picture("guild-lands");
  auto* list = Find("LRBuffWidget")->At<UIReuseGrid>("Child/List/View/Rows");
  EXPECT_EQ(list->Items().size(), 12u);
  // Lands come in pages of twelve: 12, 24, then 30 with the last six. Scrolling to the end once
  // more must add nothing.
  for (int lands : {24, 30, 30}) {
    list->SetPosition(static_cast<int>(list->Items().size()) - 1);
    Pass(1);
    EXPECT_EQ(list->Items().size(), static_cast<std::size_t>(lands));
  }
  Press("LRBuffWidget/Close");
  // If the player opens the screen twice before the first answer, it lists each land only once.
  servers->Misbehave("AssociationLrLandQueryReq", {.Delay = 3}, 2);
  Manage("BtnLR");
  Press("LRBuffWidget/Close");
  Manage("BtnLR");
  // Longer than the delay of three seconds, so both answers have arrived. If both were added, the
  // list would have 24 rows.
  Pass(5);
  EXPECT_EQ(Find("LRBuffWidget")->At<UIReuseGrid>("Child/List/View/Rows")->Items().size(), 12u);
  Press("LRBuffWidget/Close");
  Manage("BtnRest");
  WaitForAnswer("AssociationQueryReq");
  Pass(1);
  Picture("guild-others");
  // Being removed from the guild must close this screen without a touch.
  servers->Notify(*RecordOf<Kivra::AssociationMemberKickNoti>(R"({"Result": "Success"})"));
  WaitUntil([] { return !Find("Guild Other Widget"); });
}

TEST_F(Guilds, HaveALandFromWhichWhoLeavesComesHome) {
  situation = "Village";
  Arrive(R"({"Operators": {"Visitors": 0}})");
  OpenPanel();
  Picture("guild-member");
  Press("BackPanel/Go");
  // The first answer belongs to the arrival in the own town and the second to the guild's land.
  // The third, after quitting, is the way home.
  WaitForAnswer("TownLoadFinishedReq", 2);
  Pass(2);
  Picture("guild-land");
  // The meeting room opens the same panel as the board in the village.
  TouchFixture(IdentifierType::AllianceMeetingRoom);
  Await("GuildInfo Widget");
  Manage("BtnQuit");
  Press("Message Widget/Yes");
  WaitForAnswer("AssociationQuitReq");
  WaitForAnswer("TownLoadFinishedReq", 3);
  Pass(1);
  EXPECT_TRUE(DataManager::Instance().IsInMyTown());
  EXPECT_FALSE(Guild().IsJoinAssoiac());
}

TEST_F(Guilds, AreReachedFromTheOwnProfile) {
  situation = "Village";
  Arrive(R"({"Operators": {"Visitors": 0}})");
  Press("Profile/ForeFrame");
  Await("MySocialInfoWidget");
  Tap(engine::Finger::PointOf(*Find("Guild/clanName")).value());  // the name lies on the button of the guild's picture
  Pass(0.8);
  Picture("guild-way");
  // The way to the guild's land is confirmed in the window that otherwise asks for crystals, and
  // it must not name a price.
  EXPECT_FALSE(IsWritten("crystals"));
  Press("CrystalUseConfirm Widget/Msg");
  WaitForAnswer("TownLoadFinishedReq", 2);
  EXPECT_TRUE(DataManager::Instance().IsInAllianceTown());

  // Who goes home before the meeting room's panel has opened is not shown it later.
  Pass(2);
  // Without an answer to this request the panel cannot open, so the player leaves while it is
  // still awaited.
  servers->Misbehave("AssociationDetailReq", {.IsSilent = true});
  TouchFixture(IdentifierType::AllianceMeetingRoom);
  SceneHelper::LeaveTown(Me().HomeTownID, false);
  WaitForAnswer("TownLoadFinishedReq", 3);
  int asked = servers->CountOf("AssociationDetailReq");
  // A change of grade makes the client ask for the details again. This answer does arrive, and it
  // must not open the panel that was wanted before the player went home.
  servers->Notify(*RecordOf<Kivra::AssociationMemberGradeChangeNoti>(R"({"AssociationGrade": "Chairman"})"));
  WaitForAnswer("AssociationDetailReq", asked + 1);
  Pass(2);
  EXPECT_FALSE(Find("GuildInfo Widget"));
}

TEST_F(Guilds, LeaveTheirMembersTheMenuAndTheExperienceOfHome) {
  situation = "Village";
  ArriveOnGuildLand(R"({"Operators": {"Visitors": 0}})");
  HudNews::SubMenu = true;  // makes the HUD update its slots, as after a worker has gathered something
  // Set by hand so that the gauge has a known value. It must show the player's own experience here
  // too.
  Me().Stat->FxExp = 3210;
  Pass(1);
  EXPECT_EQ(TextOf("Gauge/Rate"), "3,210/3,250");
  Touch("H/MenuBar");
  Touch("4-MailBox/BG");
  Await("MailBox Widget");
  PressBack();
  Pass(1);
  PetDetailWidget::Open(Me().GetElfPetByFollowTarget(ElfPetFollowTarget::Player, 0));
  Pass(1);
  // The pet's window opens on the guild's land, but feeding must be refused there with a message.
  Press("PetDetailWidget/Feed");
  EXPECT_TRUE(IsWritten("You can do that at home."));
}

TEST_F(Guilds, VisitTheirMembersAtHome) {
  Arrive();
  constexpr std::int64_t member = 1000000000030010000;
  SceneHelper::LeaveTown(member, false);
  WaitForAnswer("TownLoadFinishedReq", 2);
  // A member's id is also the id of that member's town.
  EXPECT_EQ(Town().ID, member);
}

}  // namespace
