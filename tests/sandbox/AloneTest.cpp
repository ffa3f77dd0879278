#include "tests/sandbox/PlayTest.h"

namespace {

// What somebody begins who plays alone does not wait for others for ever.
class Alone : public PlayTest {
 protected:
  Client EnterHome() {
    Client wren = Enter();
    wren.Ask("TownLoadFinishedReq");
    return wren;
  }
};

TEST_F(Alone, WhatIsUsedUpIsThereAgainTheNextDay) {
  Begin({.Patch = R"({"Player": {"HandInfo": {"HandCount": 0, "LastUpdateAt": "now"}},
                      "Events": {"GachaNewChangeList": {"ID=1003": {"Amount": 0}}}})"});
  Pass(24 * 3600);
  Json bag = Enter().State["AvatarBag"];
  EXPECT_EQ(bag["HandInfo"]["HandCount"], 5);
  EXPECT_EQ(sandbox::Find(bag["GachaNewChangeList"], "ID", 1003)->at("Amount"), 5);
  EXPECT_GT(sandbox::Date(bag["TreasureBoxNew"], "ExpirationAt"), sandbox::Now());
}

}  // namespace
