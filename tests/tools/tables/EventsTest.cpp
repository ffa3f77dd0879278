/*
 * Passes small event files to events::FaultsOf and compares the whole text that comes back, which
 * is empty for a file without faults.
 */
#include "tools/table-compiler/Events.h"

#include <gtest/gtest.h>

TEST(EventsOfTheWorld, AreToldWhenTheyCannotComeAgainOrBeBought) {
  const struct {
    const char *events, *faults;
  } cases[] = {
      {R"({"SaleItemList": [{"ID": 5}],
           "LuckyBagEventList": [{"StartAt": "today-1.00:00:00", "EndAt": "today+00:30:00", "SaleItemRef": 5}],
           "MultiCollectList": [{"EndAt": "now"}]})",
       ""},
      {"{\"SaleItemList\": [],\n\"GoalItemEventList\": [{\"SaleItemRef\": 7}]}",
       "Events.json:2: SaleItemList has no 7, so nobody can buy it\n"},
      {R"({"PetShopEventList": [{"StartAt": "today+2.00:00:00", "EndAt": "today+1.00:00:00"}]})",
       "Events.json:1: it ends before it begins\n"},
      {R"({"PeriodItemEventList": [{"StartAt": "today", "SaleEndAt": "today", "EndAt": "today+1.00:00:00"}]})",
       "Events.json:1: it ends before it begins\n"},
  };
  for (auto& c : cases) EXPECT_EQ(events::FaultsOf(LinedJson("Events.json", c.events)), c.faults) << c.events;
}
