/*
 * Selects a visitor and the broken bridge in the played town without a tap, and checks which
 * buttons, messages and widgets follow.
 */
#include "game/data/avatar/AvatarData.h"
#include "game/interaction/TargetActionBase.h"
#include "game/interaction/TargetActionController.h"
#include "tests/game/rooms/PlayedRooms.h"

namespace {

using Touched = PlayedRooms;

TEST_F(Touched, AVisitorOffersProfileChatAndATradeThatNeedsAFreeSlot) {
  // A road shop with a capacity of 0 has no slot to offer, so the trade must be refused with a
  // message.
  Arrive(R"({"Operators": {"Visitors": 1}, "Town": {"RoadShop": {"Capacity": 0, "RoadShopItemList": []}}})");
  auto& visitors = AvatarManager::Instance().OnlineFriends;
  WaitUntil([&] { return !visitors.empty() && visitors[0]->Character; });
  Pass(1);
  // Set by hand, so that the check below proves that selecting the visitor clears it.
  visitors[0]->IsNew = true;
  UIManager::Instance().SelectTarget(visitors[0]->Character->object);
  for (const char* button : {"AvatarInfo", "AvatarChat"}) WaitFor(button);
  EXPECT_FALSE(visitors[0]->IsNew);
  Touch("AvatarTrade");
  WaitUntil([] { return IsWritten("no free place"); });
}

TEST_F(Touched, TheBrokenBridgeTellsItsLevel) {
  Arrive(R"({"Player": {"AvatarLevel": {"Level": 2, "RewardLevel": 2}}})");
  UIManager::Instance().SelectTarget(Find(InstanceID{IdentifierType::BrokenBridge}));
  WaitFor("LevelLock Widget");
}

}  // namespace
