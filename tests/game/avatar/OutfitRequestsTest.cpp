/*
 * Checks that the answers to two clothing requests reach the player's bag. A test sends a request,
 * answers it by hand with a record made from JSON, and then reads the count of the item.
 */
#include "game/net/requests/OutfitRequests.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "schema/design/Clothing.h"
#include "schema/wire/ClothBag.h"
#include "schema/wire/Collection.h"
#include "tests/support/game/RequestTest.h"

#include <gmock/gmock.h>

class OutfitRequests : public RequestTest {
 protected:
  // The answers below change a bag of the type HeadAcc, so the player is given one first.
  OutfitRequests() {
    me.ClothBagList = RecordsOf<Kivra::ClothBag>(R"([{"ClothBagType": "HeadAcc", "ClothBagRef": 1}])");
  }

  MyAvatarData& me = Me();
};

TEST_F(OutfitRequests, TakingClothesFromTheCabinetPutsThemIntoTheirBag) {
  NetworkHelper::SendClothBagAddItem(111001);
  // The cast gives null for a request of another type, and the test then stops before answering
  // it.
  ASSERT_TRUE(std::dynamic_pointer_cast<Kivra::ClothCabinetItemRemoveReq>(waiting.at(0).first));
  Answer(RecordOf<Kivra::ClothCabinetItemRemoveAck>(R"({"ClothBagChangeList": [{"ClothBagChangeItemCount":
      {"ClothBagType": "HeadAcc", "EquipmentRef": 111001, "NewItemCount": 1, "DeltaItemCount": 1}}]})"));
  EXPECT_EQ(me.GetEquipmentCountInClothBag(111001), 1);
}

TEST_F(OutfitRequests, ASetsRewardArrivesAlsoWithoutMoney) {
  NetworkHelper::SendClothCollectionReward(1, GOAction<>::New()->OnAlways(Note("claimed")));
  // The answer names clothes but no money, and the OnAlways callback must still leave its note
  // among the effects.
  Effects follows = Answer(RecordOf<Kivra::ClothCollectionRewardCollectAck>(R"({"ClothBagChangeList": [
      {"ClothBagChangeItemCount": {"ClothBagType": "HeadAcc", "EquipmentRef": 111001, "NewItemCount": 1, "DeltaItemCount": 1}}]})"));
  EXPECT_THAT(follows, testing::Contains("claimed"));
  EXPECT_EQ(me.GetEquipmentCountInClothBag(111001), 1);
}
