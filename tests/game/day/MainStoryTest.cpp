/*
 * Plays the main quests 20000 to 20006 in order, with touches on the screen as a player would make
 * them. PlayToTheEnd is the script, and its helpers build on the state that the one before has
 * left: Accept checks which quest is due and takes it, other helpers do the task, and TakeReward
 * closes the quest so that the next one can come. Helpers that send something wait for the
 * servers' answer, and many end with WaitUntilFree, so that the next touch does not land on a
 * menu. Two tests run the script from different towns; the third starts just before the last
 * reward.
 */
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/quests/MainQuestData.h"
#include "game/design/EquipmentSocket.h"
#include "game/npc/NPC.h"
#include "game/npc/NPCManager.h"
#include "game/services/quests/QuestManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/avatar/EquipmentSlots.h"
#include "game/ui/screens/people/MySocialInfoWidget.h"
#include "game/ui/screens/placing/PropSelectWidget.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "game/world/props/OrderBoard.h"
#include "schema/design/Crop.h"
#include "tests/game/day/NewPlayer.h"

#include <map>
#include <optional>

namespace {

using engine::SceneObject;

// A player who has finished the lessons, with levels and much money, but without any finished quests.
class MainStory : public NewPlayer {
 protected:
  // 50001 and 20101 also stand as plain numbers in the JSON that fills the silos below, so a
  // change here has to be made there too.
  static constexpr std::int32_t kCarrot = 50001, kBread = 20120, kWheat = 20101, kLantern = 54041, kGazebo = 41007,
                                kHen = 32001;
  static constexpr std::int32_t kFenwick = 2001, kOda = 5000, kMirabel = 4, kBram = 1000, kTobin = 1054, kOdette = 1371,
                                kPip = 2007;
  static constexpr InstanceID kTailor{IdentifierType::Shop, 1}, kCarpenter{IdentifierType::Shop, 2},
      kHairdresser{IdentifierType::BeautyShop, 331};

  MainStory() { situation = "Newcomer"; }

  // `quest` is pasted into the JSON as it is and must be a complete object. The board holds three
  // orders in slots 2 to 4 for two carrots each, so the 60 carrots in the silo easily cover the
  // six that FillOrder delivers.
  void Arrive(const std::string& quest = "{}") {
    SignInAsGuest(R"({"Player": {"MainQuest": )" + quest + R"(, "Tutorials": null,
        "AvatarLevel": {"Level": 14, "RewardLevel": 14}, "NicknameChangeCount": 1,
        "AvatarMoney": {"Coin": 30000, "Heart": 90, "Crystal": 500, "FreeCrystal": 500},
        "Silo": {"SiloCapacity": 300, "SiloItemList": [{"SiloItemRef": 50001, "SiloItemCount": 60},
                                                       {"SiloItemRef": 20101, "SiloItemCount": 60}]},
        "BoardOrderItemList": [
          {"SlotNo": 2, "State": "Normal", "MaterialList": [{"ItemRef": 50001, "Count": 2}]},
          {"SlotNo": 3, "State": "Normal", "MaterialList": [{"ItemRef": 50001, "Count": 2}]},
          {"SlotNo": 4, "State": "Normal", "MaterialList": [{"ItemRef": 50001, "Count": 2}]}],
        "Barn": {"BarnCapacity": 300, "BarnItemList": [{"BarnItemRef": 54031, "BarnItemCount": 5},
                                                       {"BarnItemRef": 55005, "BarnItemCount": 5}]}}})");
    WaitFor("Random");
    Pass(1.5);
    Press("Start");
    Touch("B2/Yes");
    WaitForTown();
    WaitUntilFree();
  }

  // Looks the villager up anew at each call and uses the result at once, so the villager must
  // already be in the town.
  static SceneObject* Villager(std::int32_t id) { return NPCManager::Instance().GetNPC(id)->object; }
  static const MainQuestData& Quest() { return *QuestManager::Instance().MainQuestData; }

  // Touches the quest's icon, which shows the way to the person or thing that the quest is about.
  void FollowTheQuest() {
    // The icon can only be touched when no menu or scene is in the way.
    WaitUntilFree();
    Touch("Slots/Main/Icon");
    Pass(1.5);
    Look("next");
  }

  // Copes with the different places where the quest's icon can lead. If it opens the quest's
  // window, the link there leads on; if the villager's menu is still not open after that, a tap on
  // the villager opens it.
  void TalkAboutTheQuest(std::int32_t villager) {
    FollowTheQuest();
    if (Find("Quest Info Widget")) {
      Touch("Quest Info Widget/ShortCut");
      Pass(1.5);
    }
    if (!Find("Target Action Widget/QuestTalk")) Tap(Aim(Villager(villager)));
    Touch("Target Action Widget/QuestTalk");
  }

  // Talks to the villager, which completes this quest's task.
  void TellOfTheQuest(std::int32_t villager) {
    TalkAboutTheQuest(villager);
    ReadUntil("QuestButtons/0_Quest");
    Look("told");
    Press("QuestButtons/0_Quest");
  }

  void Accept(std::int32_t quest, std::int32_t giver) {
    // The same steps run for seven quests, so a failure has to name the one it belongs to.
    SCOPED_TRACE(quest);
    ASSERT_EQ(Quest().refId, quest);
    TalkAboutTheQuest(giver);
    ReadUntil("QuestButtons/0_Quest");
    Look("offer");
    Press("QuestButtons/0_Quest");
    Look("tasks");
    GoThere();
  }

  // Touches the quest's link to the place of its next task, and closes the menus that open there.
  void GoThere() {
    Touch("Quest Info Widget/ShortCut");
    Pass(1.5);
    Look("there");
    // These two menus are closed by name, and only if they have opened, before the loop below
    // deals with whatever else is left.
    for (const char* menu : {"Crop Seed Widget", "Target Action Widget"}) {
      if (Find(menu)) PressBack();
    }
    // The link may open several screens on top of each other. The pause lets one close before the
    // state is read again, so that back is not pressed once too often.
    while (!UIManager::Instance().IsBasicState()) {
      PressBack();
      Pass(0.7);
    }
    WaitUntilFree();
  }

  // Harvests all ripe crops, then sows and harvests carrots.
  void WorkTheFields() {
    std::vector<engine::Ref<SceneObject>> plots;
    // Groups the plots by crop, because Harvest takes one kind of crop at a time. A plot with any
    // crop counts as ripe here, so the caller must see to that; the neighbour's test skips an hour
    // first.
    std::map<std::int32_t, std::vector<engine::Ref<SceneObject>>> crops;
    for (const auto& plot : FarmManager::Instance().FindAll({})) {
      plots.emplace_back(plot->GetSceneObject());
      if (plot->Data->HasCrop()) crops[plot->Data->CropRef->ID()].push_back(plots.back());
    }
    // Stands a little away from the first plot before working. There must be at least one plot.
    WalkTo({plots[0]->Position().x, plots[0]->Position().z + 6});
    for (const auto& [crop, ripe] : crops) Harvest(crop, ripe);
    // Sows on all plots, including those that were empty at the start, which is why they are
    // collected apart from the crops.
    Sow(kCarrot, plots);
    Skip(300);
    Pass(2);
    Harvest(kCarrot, plots);
  }

  void TakeReward() {
    // Earlier quests have already sent this request. For the third quest the count is 2, so the
    // wait below is for the third answer and does not end at once with an old one.
    int closed = servers->CountOf("MainQuestCloseReq");
    // The reward window may already have opened by itself. The icon is touched only if it has not.
    if (!Find("Quest Reward Widget")) {
      WaitUntilFree();
      Touch("Slots/Main/Icon");
    }
    WaitFor("Quest Reward Widget/Take");
    Pass(1);
    Look("reward");
    Touch("Take");
    WaitForAnswer("MainQuestCloseReq", closed + 1);
    Pass(3);
    WaitUntilFree();
  }

  // The hat is the first piece of clothing that the player gets as a present.
  void PutOnTheHat() {
    constexpr std::int32_t kStrawHat = 111001;
    Press("Profile/ForeFrame");
    Pass(0.5);
    auto places = Shown<MySocialInfoWidget>().object->GetComponentsInChildren<EquipmentSlot>();
    // Looks for the slot by its socket rather than by its position in the window, so the order of
    // the slots does not matter.
    auto head = std::ranges::find(places, EquipmentSocket::HeadAcc, &EquipmentSlot::SlotSocket);
    ASSERT_NE(head, places.end());
    PressAt(*head);
    Look("hats");
    PressAt(AllActive<EquipmentSelectItemSlot>().at(0));
    Pass(1);
    Look("hat");
    Touch("MySocialInfoWidget/Close");
    WaitUntilFree();
    EXPECT_TRUE(Me().Appearence->IsEquipped(kStrawHat));
  }

  void OpenCatalogue(int tab) {
    Press("FieldDeco");
    // This part is only found on a tab that is closed. For tab 3 the path is "Tabs/3/Off/Back"; if
    // it is missing, the tab is already open and is left alone.
    std::string closedTab = "Tabs/" + std::to_string(tab) + "/Off/Back";
    if (Find(closedTab)) Press(closedTab);
  }

  // Scrolls the catalogue until the card is in sight.
  engine::Vector2 FindCard(std::int32_t design) {
    constexpr float kHeight = 110, kRightEdge = 1080;
    // A card is in sight when it has a point on the screen to the left of kRightEdge. Otherwise
    // the list is pulled 400 to the left and gets a moment to settle. The limit of eight pulls
    // keeps a missing card from holding the test forever.
    for (int pulls = 0; pulls < 8; pulls++) {
      SceneObject* card = Shown<PropSelectWidget>().FindSlot(design);
      auto place = card ? engine::Finger::PointOf(*card) : std::nullopt;
      if (place && place->x < kRightEdge) break;
      Drag(engine::Vector2(900, kHeight), engine::Vector2(500, kHeight));
      Pass(0.7);
    }
    return PointOf(Shown<PropSelectWidget>().FindSlot(design));
  }

  // Drags a card from the catalogue onto the cell, and confirms the place.
  void Place(int tab, std::int32_t design, GridPos cell, const char* request) {
    // The cell must be on the screen when the card is dropped, so the player goes there before the
    // catalogue opens.
    WalkTo({static_cast<float>(cell.gridX), static_cast<float>(cell.gridY)});
    // Moves the cell up, because the catalogue covers the lower half of the screen.
    Drag(engine::Vector2(640, 280), engine::Vector2(640, 380));
    WaitUntilFree();
    OpenCatalogue(tab);
    engine::Vector2 card = FindCard(design);
    finger.Press(card);
    // Lifts the card straight up out of the list first, as a sideways move is what scrolls the
    // catalogue in FindCard. Only then does it go to the cell.
    finger.Move(card + engine::Vector2(0, 120));
    finger.Move(PointOf(cell));
    finger.Release();
    Pass(0.5);
    Look("held");
    // Taken before the touch, so that the wait is for this request and not for one from an earlier
    // call, as when two hens are bought in a row.
    int asked = servers->CountOf(request);
    Touch("00_Place");
    WaitForAnswer(request, asked + 1);
    // The pause comes before the first check as well as after each press, so menus that are still
    // opening or closing are not missed.
    for (Pass(1); !UIManager::Instance().IsBasicState(); Pass(1)) PressBack();
    WaitUntilFree();
  }

  void FinishSite(const InstanceID& site, const char* request) {
    // Lets the building time run out. The finished building then needs a tap, which sends
    // `request`.
    Skip(3600);
    Pass(2);
    Tap(Aim(Find(site)));
    WaitForAnswer(request);
    Pass(2);
    WaitUntilFree();
  }

  // Must be called with 1, 2 and 3 in this order, because `nth` is also the number of answers to
  // wait for. Only the first call walks to the board, since the player stays there afterwards.
  void FillOrder(int nth) {
    if (nth == 1) WalkUpTo(OrderBoard::Find()->object);
    Tap(Aim(OrderBoard::Find()->object));
    WaitFor("Board Order Widget");
    Pass(1.5);
    Look("orders");
    // For the first order this gives "2/Deliver", which fits the board's slot 2 in Arrive.
    std::string deliver = std::to_string(nth + 1) + "/Deliver";  // the first slot is for special orders
    // The third order lies too far to the right, so the list is pulled before its button is
    // touched.
    if (nth == 3) Drag(engine::Vector2(900, 350), engine::Vector2(500, 350));
    Pass(1);
    Touch(deliver);
    Press(deliver);
    WaitForAnswer("BoardOrderItemSupplyReq", nth);
    WaitUntilFree();
    // The reward is not ready at once after the delivery. When the sign above the board shows that
    // it is, a second tap on the board fetches it.
    Skip(60);
    WaitFor("BoardOrderTipsWidget/Acceptable");
    Tap(Aim(OrderBoard::Find()->object));
    Pass(2);
    WaitUntilFree();
    WaitForAnswer("BoardOrderItemCollectReq", nth);
  }

  // The tailor's and the carpenter's can be entered right after this. The hairdresser's still has
  // to be built, so the script calls FinishSite before going in.
  void OpenShop() {
    FollowTheQuest();
    // The quest's link leads to a building that is still boarded up, and the game offers to open it.
    Touch("Quest Info Widget/ShortCut");
    WaitFor("Building Open Widget");
    Pass(1);
    Look("build");
    Touch("Building Open Widget/Button");
    Pass(3);
    WaitUntilFree();
  }

  // `bakery` is the number that the next workshop gets.
  void PlayToTheEnd(int bakery) {
    Accept(20000, kFenwick);
    WorkTheFields();
    TakeReward();

    Accept(20001, kOda);
    TellOfTheQuest(kOda);
    WaitUntilFree();
    Place(PropSelectWidget::TabFactory, 1012, {-10, 6}, "FactoryAddReq");
    FinishSite({IdentifierType::Factory, bakery}, "FactoryCompleteReq");
    TakeReward();

    // Baked before the quest is taken, so there is no need to return to the bakery before
    // Mirabel's order is supplied.
    Make(kBread, bakery, 3);
    Accept(20002, kPip);
    OpenShop();
    GoThroughDoor(kTailor);
    TalkAboutTheQuest(kMirabel);
    ReadUntil("0_Supply");
    Touch("0_Supply");
    WaitForAnswer("MainQuestFixedNpcOrderSupplyReq");
    Pass(2);
    Touch("Dialog Widget/Frame");
    TakeReward();
    PutOnTheHat();
    GoOut();

    // The ranch has to stand before the hens are bought, because they are dropped onto it.
    Place(PropSelectWidget::TabRanch, 31001, {-5, 20}, "RanchAddReq");
    FinishSite({IdentifierType::Ranch, 1}, "RanchCompleteReq");
    Accept(20003, kBram);
    for (int x : {-5, -6}) Place(PropSelectWidget::TabRanch, kHen, {x, 20}, "LivestockBuyReq");
    TakeReward();

    Accept(20004, kPip);
    for (int order = 1; order <= 3; order++) FillOrder(order);
    OpenShop();
    GoThroughDoor(kCarpenter);
    TellOfTheQuest(kTobin);
    TakeReward();
    GoOut();

    Accept(20005, kPip);
    Place(PropSelectWidget::TabArtifactShop, kGazebo, {8, 10}, "FieldDecoAddReq");
    OpenShop();
    FinishSite(kHairdresser, "BeautyShopCompleteReq");
    GoThroughDoor(kHairdresser);
    TellOfTheQuest(kOdette);
    TakeReward();
    GoOut();

    // The previous quest needed only 60 field points, but the next workshop needs 100.
    Place(PropSelectWidget::TabArtifactShop, kGazebo, {14, 10}, "FieldDecoAddReq");
    Place(PropSelectWidget::TabFactory, 30006, {-10, 13}, "FactoryAddReq");
    // Workshops are numbered on from the bakery: if that was 2, this one is 3.
    FinishSite({IdentifierType::Factory, bakery + 1}, "FactoryCompleteReq");
    Accept(20006, kFenwick);
    Make(kLantern, bakery + 1, 5);
    TakeReward();
    // One for each quest from 20000 to 20006. With no quest left, the icon must be gone as well.
    EXPECT_EQ(servers->CountOf("MainQuestCloseReq"), 7);
    EXPECT_FALSE(Find("Slots/Main"));
  }
};

TEST_F(MainStory, IsPlayedFromTheFerryToItsEnd) {
  Arrive();
  PlayToTheEnd(2);
}

TEST_F(MainStory, IsPlayedToItsEndByTheNeighbourToo) {
  // Replaces the constructor's choice, and has to come before Enter.
  situation = "Village";
  Enter(R"({"Neighbour": {
      "AvatarLevel": {"Level": 14, "RewardLevel": 14}, "AvatarMoney": {"Coin": 30000, "Crystal": 500, "FreeCrystal": 500},
      "Silo": {"SiloCapacity": 300, "SiloItemList": {"SiloItemRef=50001": {"SiloItemCount": 60},
                                                     "SiloItemRef=20101": {"SiloItemCount": 60}}},
      "Barn": {"BarnCapacity": 300, "BarnItemList": {"+": [{"BarnItemRef": 54031, "BarnItemCount": 5},
                                                           {"BarnItemRef": 55005, "BarnItemCount": 5}]}}}})");
  SignInAsNeighbour();
  WaitUntilFree();
  Skip(3600);  // until the neighbour's fields are ripe
  PlayToTheEnd(1);
}

TEST_F(MainStory, IsToldBeforeAnythingIsOffered) {
  // The last quest with its work already done, five lanterns as in PlayToTheEnd, so only the
  // reward is left to take.
  Arrive(R"({"MainQuestRef": 20006, "State": "WaitForClose", "Cond1": true, "Value1": 5})");
  Touch("Slots/Main/Icon");
  WaitFor("Quest Reward Widget/Take");
  Pass(1);
  Touch("Take");
  WaitFor("Dialog Widget/Frame");
  // Gives the offer time to show up too early. Without this pause the check that it is not there
  // would prove little.
  Pass(3);
  Look("told");
  EXPECT_TRUE(IsWritten("the whole story"));
  // The shop's offer has already been requested at this point, yet it must stay hidden until the
  // dialog is closed.
  EXPECT_EQ(servers->CountOf("ChanceShopOpenReq"), 1);
  EXPECT_FALSE(Find("ChanceShop Widget"));
  Touch("Dialog Widget/Frame");
  WaitFor("ChanceShop Widget");
  Pass(1);
  PressBack();
  WaitUntilFree();
  EXPECT_FALSE(Find("Slots/Main"));
}

}  // namespace
