/*
 * Sends requests from a town that is already loaded and checks that client and servers still hold
 * the same data. Each test calls Begin to give the player the level, money and goods that the
 * requests need, then sends its requests in order, since some depend on earlier ones, and ends
 * with ExpectDone. The requests carry no checks of their own: the comparison after a new sign-in
 * is what shows that their effects were applied alike on both sides.
 */
#include "game/data/DataManager.h"
#include "game/data/player/AssetArgs.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/quests/TimeOrderData.h"
#include "game/data/quests/WillowOrderData.h"
#include "game/data/town/BoardOrderData.h"
#include "game/foundation/containers/FindBy.h"
#include "game/net/requests/BoardOrderRequests.h"
#include "game/net/requests/BoatRequests.h"
#include "game/net/requests/CraftShopRequests.h"
#include "game/net/requests/EquipmentRequests.h"
#include "game/net/requests/FacilityRequests.h"
#include "game/net/requests/FarmRequests.h"
#include "game/net/requests/FieldDecoRequests.h"
#include "game/net/requests/FriendshipRequests.h"
#include "game/net/requests/GatheringRequests.h"
#include "game/net/requests/HouseRequests.h"
#include "game/net/requests/LevelRequests.h"
#include "game/net/requests/MailRequests.h"
#include "game/net/requests/MailboxRequests.h"
#include "game/net/requests/OutfitRequests.h"
#include "game/net/requests/PackageRequests.h"
#include "game/net/requests/RoadShopRequests.h"
#include "game/net/requests/ShopRequests.h"
#include "game/net/requests/TimeOrderRequests.h"
#include "game/net/requests/TreasureBoxRequests.h"
#include "game/net/requests/TreeRequests.h"
#include "game/net/requests/WareHouseRequests.h"
#include "game/services/quests/QuestManager.h"
#include "sandbox/Json.h"
#include "schema/design/Building.h"
#include "schema/wire/Common.h"
#include "schema/wire/Equipment.h"
#include "schema/wire/Money.h"
#include "schema/wire/RoadShop.h"
#include "schema/wire/TimeOrder.h"
#include "schema/wire/WillowOrder.h"
#include "tests/support/game/PlayedTown.h"

namespace {

using namespace NetworkHelper;
using Kivra::Blueprint::Direction;

// Requests that no screen sends yet, or that no other test plays. The servers grant each, and afterwards the client's
// data is the same as the servers'.
class Errands : public PlayedTown {
 protected:
  void Begin() {
    // Level 18 with RewardLevel 17 leaves one level between the two, and
    // SendLevelRewardCollect(17, 18) in a later test asks for just that step.
    sandbox::Json patch = sandbox::Json::parse(R"({"Player": {
        "AvatarLevel": {"Level": 18, "Exp": 0, "RewardLevel": 17},
        "AvatarMoney": {"Coin": 90000, "Crystal": 5000, "FreeCrystal": 5000},
        "EquipFragmentInfo": {"ItemList": {"0": {"Count": 30}}},
        "TicketList": {"+": [{"TicketRef": 105, "Count": 9}, {"TicketRef": 108, "Count": 1}]}}})");
    // The orders ask for random goods, so the player has plenty of all.
    const sandbox::Json goods = sandbox::ReadJson("assets/data/Stuff.json");
    // The store's name is both the Type to filter by and the prefix of the keys, so "Silo" gives
    // SiloItemList, SiloItemRef, SiloItemCount and SiloCapacity.
    for (std::string store : {"Silo", "Barn"}) {
      // This refers into the patch, so each row pushed below lands in the JSON that Enter gets.
      sandbox::Json& items = patch["Player"][store][store + "ItemList"] = sandbox::Json::array();
      for (auto& [ref, row] : goods.items()) {
        if (row["Type"] == store) items.push_back({{store + "ItemRef", std::stoi(ref)}, {store + "ItemCount", 90}});
      }
      // 90 of each kind adds up quickly: 90000 equals 1000 kinds at 90 apiece.
      patch["Player"][store][store + "Capacity"] = 90'000;
    }
    Enter(patch.dump());
    // The tests read town data such as Me().BoardOrder right after Begin, so the town has to be
    // loaded first.
    WaitForAnswer("TownLoadFinishedReq");
  }

  void ExpectDone() {
    Pass(8);  // until the rewards have flown to the HUD
    ExpectSameAfterSignIn();
  }

  static std::shared_ptr<Kivra::GrPos> Cell(int x, int y) {
    auto cell = std::make_shared<Kivra::GrPos>();
    cell->SetX(x);
    cell->SetY(y);
    return cell;
  }
  static std::shared_ptr<Kivra::AvatarMoneyPay> Coins(int count) {
    auto price = std::make_shared<Kivra::AvatarMoneyPay>();
    price->SetCoin(count);
    return price;
  }
  // The tests dereference the result at once, so the slot they name must hold an order in the town
  // they start with.
  static std::shared_ptr<BoardOrderItemData> Order(int slot) {
    return FindBy(Me().BoardOrder->Orders, &BoardOrderItemData::SlotNo, slot);
  }
};

TEST_F(Errands, AtTheBoardTheFerryAndTheStall) {
  Begin();
  SendBoardOrderRefuse(*Order(3));
  SendBoardOrderSkipCoolTime(*Order(6));
  SendBoardOrderRewardCollect(*Order(5), {}, 0);
  SendBoatBoxSupply(1, {2, 3});
  SendBoatAdd(2);
  SendBoatSwitch(1);
  // The order of the stall's requests matters. This sale is advertised at once, so the cool time
  // is skipped before the next advert, and the removal further down names the same 3 as this sale.
  SendRoadShopItemSell(3, 50001, 30, 3, Kivra::RoadShopItemAdvertState::Advert);
  SendRoadShopAdvertCoolTimeSkip();
  SendRoadShopItemAdvert(1);
  SendRoadShopItemIncomeCollect(2, 51001, 5, 60, 0, {});
  SendRoadShopItemRemove(3, nullptr);
  SendRoadShopCapacityIncrease({});
  SendRoadShopNoticeModify("Fresh eggs!", {});

  // A reference to the manager's own pointer, not a copy, so the wait sees the order arrive. For
  // the same reason each request below reads TimeOrderRef anew instead of using one remembered
  // from before the switch.
  auto& time = QuestManager::Instance().TimeOrderData;
  WaitUntil([&] { return time != nullptr; });  // the client asks for the order by itself
  SendTimeOrderSwitchReward(time->TimeOrder->TimeOrderRef());
  Pass(1);
  SendTimeOrderAccept(time->TimeOrder->TimeOrderRef());
  SendTimeOrderSupply(time->TimeOrder->TimeOrderRef(), 1);
  SendWillowOrderBuy(1);
  SendWillowOrderSupply(1, 2);
  ExpectDone();
}

TEST_F(Errands, WithTheMailTheWardrobeAndTheNeighbours) {
  constexpr std::int64_t kStranger = 1000000000098760000;
  Begin();
  SendMailRead(1, {});
  SendSocialMailRead(1, {});
  SendLetterRead(1);
  SendLetterRemove(1);
  SendPackageRead(1);
  SendPackageCollect(1, 0, 0);
  SendPackageRemove(1);
  // The neighbour is removed first and then added again, so the town must start with this
  // friendship in place.
  SendFriendRemove(Sandbox::kNeighbour, nullptr);
  SendFriendAdd(Sandbox::kNeighbour, {}, nullptr);
  SendBlockAvatarRemove(kStranger, nullptr);
  SendOutfitBeautyReplace(5, 1, 100008, 2);
  SendEquipUpdateAllReq(true, 5, Kivra::EquipOwner::Player, 0);
  SendEquipSellReq({6}, {});
  SendEquipFragmentSynthesisReq(1, 1);
  SendMultiCollectBuy(1);
  SendTreasureBoxOpen(1);
  SendTreasureBoxCollect(1, nullptr);
  SendLevelRewardCollect(17, 18);
  ExpectDone();
}

TEST_F(Errands, AboutTheTown) {
  Begin();
  SendTreeAdd(20001, Cell(22, 12), nullptr, Coins(100));
  SendTreeRevive(4, 20001);
  SendFacilityComplete(3, 33005, {});
  SendFacilityInvenAdd(1, 33001);
  SendFacilityInvenRemove(33002, Cell(18, 12), Direction::South, nullptr);
  // The name plate placed next has the same ref, 41009, so it has to be bought before it can be
  // put down.
  SendArtifactItemBuy(41009, nullptr, nullptr, Coins(100));
  SendNamePlateAdd(41009, Cell(22, 8), Direction::South, nullptr);
  SendNamePlateTextChange(1, "Mind the geese");
  SendFieldDecoRemoveByRef(41004);
  SendSiteOpen(1009, nullptr);
  SendBarnCapacityIncrease(103, nullptr, nullptr);
  SendHouseMove(Cell(31, -10), Direction::East, nullptr);
  SendShellfishCollect({2}, {});
  ExpectDone();
}

}  // namespace
