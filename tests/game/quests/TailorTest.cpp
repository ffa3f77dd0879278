/*
 * Plays two visits to the tailor's shop through the real screens: handing in bread for a quest,
 * and a timed outfit order that runs out, is extended for crystals and is then filled box by box.
 * Both tests enter the shop with patched records, select an action in the tailor's menu, and
 * follow the dialogue to the reward. The clothes bag is checked only after the closing request has
 * been answered, because the reward arrives with it.
 */
#include "game/data/player/MyAvatarData.h"
#include "game/data/quests/WillowOrderData.h"
#include "game/npc/NPC.h"
#include "game/npc/NPCManager.h"
#include "game/services/quests/QuestManager.h"
#include "game/services/quests/TimedOrder.h"
#include "tests/game/rooms/PlayedRooms.h"

#include <fmt/format.h>

namespace {

constexpr int kMirabel = 4, kLoaf = 20120;

class AtTheTailors : public PlayedRooms {
 protected:
  // The shop is entered from the town, so the patch has to be in place before the arrival.
  void Visit(const std::string& patch) {
    Arrive(patch);
    GoInto(IdentifierType::Shop, 0);
  }
  void Ask(const std::string& action) {
    Tap(NPCManager::Instance().GetNPC(kMirabel));
    Touch("Target Action Widget/" + action);
    Pass(1);
  }
  void WaitForScreen(const std::string& name) {
    WaitFor(name + "/Child");
    // The child exists before the screen has finished opening, so a touch or picture right away
    // could come too early.
    Pass(0.7);
  }
  // Touches the button, and once more if it asks before spending crystals.
  void Pay(const std::string& button) {
    Touch(button);
    Pass(0.5);
    if (Find("CrystalUseConfirm Widget")) Touch(button);
    Pass(1);
  }
};

TEST_F(AtTheTailors, BreadIsHandedInForThanksAndAHat) {
  Visit(R"({"Player": {"MainQuest": {"MainQuestRef": 20002, "State": "Opened", "Value1": 0}}})");
  Ask("QuestTalk");
  Touch("0_Supply");
  WaitUntil([] { return IsWritten("take this, it suits you"); });
  Pass(1);
  Picture("quest-thanks");
  // The offer to supply must be gone once the thanks are shown, or the bread could be handed in
  // twice.
  EXPECT_FALSE(Find("0_Supply"));
  EXPECT_EQ(Me().GetStuffCount(kLoaf), 1);
  Touch("Dialog Widget/Frame");
  WaitForScreen("Quest Reward Widget");
  Picture("quest-reward");
  Touch("Take");
  WaitForAnswer("MainQuestCloseReq");
  Pass(3);
  EXPECT_EQ(Me().GetEquipmentCountInClothBag(111001), 2) << "one more than the player wears";
}

TEST_F(AtTheTailors, AnOutfitIsOrderedTooLateExtendedAndDelivered) {
  constexpr int kApron = 110003;
  // The "+" adds a ticket to the list that the player already has instead of replacing it.
  Visit(R"({"Player": {"TicketList": {"+": [{"TicketRef": 105, "Count": 1, "CreatedAt": "now"}]},
      "AvatarMoney": {"Crystal": 900, "FreeCrystal": 900}, "Barn": {"BarnCapacity": 500}}})");
  Ask("WillowOrder");
  Touch("DropDown/Grid/0");
  Touch("DropDown/Grid/1");
  Pass(0.5);
  Picture("willow-outfits");
  Touch("LView/Button");
  WaitFor("Dialog Widget/2_End");
  Pass(1);
  Picture("willow-talk");
  Touch("Dialog Widget/2_End");
  WaitForScreen("WillowOrder Supply Widget");
  // Closes the screen without supplying anything, so that the order is still unfilled when its
  // time runs out.
  Touch("WillowOrder Supply Widget/Close");

  // After a day the same menu action leads to the screen for extending the order, and after the
  // payment it leads back to the supply boxes.
  Skip(24 * 3600);
  Pass(1);
  Ask("WillowOrder");
  Picture("willow-extend");
  Pay("WillowOrder Extend Widget/Pay");
  Ask("WillowOrder");
  // Goes by the boxes of the order itself, so the test does not depend on which items are wanted.
  // Either payment screen may come up for a box, depending on what is missing.
  for (const auto& box : TimedOrder(QuestManager::Instance().WillowOrderData).Boxes()) {
    Touch(fmt::format("Grid/{}/Box", box.BoxNo));
    Touch("Tooltip/Supply");
    Pass(1);
    if (Find("CrystalPayment Widget")) Pay("CrystalPayment Widget/Crystal");
    if (Find("CropSeedConfirm Widget")) Pay("CropSeedConfirm Widget/OK");
  }
  WaitForScreen("Quest Reward Widget");
  Picture("willow-reward");
  Touch("Take");
  WaitForAnswer("WillowOrderCloseReq");
  Pass(3);
  EXPECT_EQ(Me().GetEquipmentCountInClothBag(kApron), 1);
}

}  // namespace
