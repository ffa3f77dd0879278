/*
 * Compares the times that the tooltips promise for crops and recipes with those that the servers
 * then grant. Plenty() builds a town in which everything can be planted or made and every bonus
 * applies, so a gain that client and servers reckon differently shows up as another time. The test
 * reads a tooltip first, then sends the request through Ask(), and takes the difference between
 * the end in the client's data and the start.
 */
#include "game/data/town/production/FactoryData.h"
#include "game/data/town/production/FactoryProductData.h"
#include "game/data/town/production/FarmData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/net/requests/FactoryProductRequests.h"
#include "game/net/requests/FarmRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/actionmenu/ActionTooltips.h"
#include "game/ui/screens/factory/FactoryRecipeSlot.h"
#include "game/ui/screens/factory/FactoryWidget.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "game/world/workshops/FactoryController.h"
#include "game/world/workshops/FactoryManager.h"
#include "sandbox/Json.h"
#include "schema/design/Crop.h"
#include "schema/design/Factory.h"
#include "schema/wire/FactoryProduct.h"
#include "tests/game/factories/AtTheFactories.h"

#include <algorithm>
#include <cmath>
#include <string>
#include <vector>

namespace {

using sandbox::Json;

class Gains : public AtTheFactories {
 protected:
  // The test plants each crop in a field of its own and stops if there are more crops than this.
  static constexpr int kFields = 10;

  // Returns the designs of all workshops. The town has one of each, numbered from 1 in this order.
  static std::vector<int> Workshops() {
    // Plenty() numbers the workshops by this order and the test finds them by it, so both have to
    // use this list.
    std::vector<int> kinds;
    const Json rows = sandbox::ReadJson("assets/data/Factory.json");
    for (auto& [id, row] : rows.items()) kinds.push_back(std::stoi(id));
    return kinds;
  }

  // Returns a patch with empty fields and workshops and all goods that can go into them. The player has everything that
  // raises gains: energy, a rank, a land with a bonus and an elf.
  static std::string Plenty() {
    Json player = Json::parse(R"({"AvatarLevel": {"Level": 20, "RewardLevel": 20}, "EnergyInfo": {"Energy": 70},
        "EquityChangeBase": {"Ranking": 3, "EquityID": 3, "ExpireAt": "now+01:00:00"},
        "ElfList": [{"Id": 1, "Level": 3, "Skills": [2001], "FollowLead": true, "ActionModel": "Elf_Ember"}]})");
    Json town = Json::parse(R"({"TownRefList": {"0": {"MetaData": {"Rarity": "UR", "Resource-Center": "Sunny"}}}})");
    const Json stuff = sandbox::ReadJson("assets/data/Stuff.json");
    for (auto& [id, row] : stuff.items()) {
      // The type gives the names of the list and its fields. Wheat, of type Silo, becomes
      // {"SiloItemRef": 20101, "SiloItemCount": 20} in the SiloItemList.
      std::string store = row["Type"];
      if (store == "Nft") continue;
      player[store][store + "ItemList"].push_back({{store + "ItemRef", std::stoi(id)}, {store + "ItemCount", 20}});
    }
    // Keys such as FarmNo=1 change single fields of the town, while the array of workshops below
    // replaces the whole list.
    for (int no = 1; no <= kFields; ++no) town["FarmList"]["FarmNo=" + std::to_string(no)] = {{"CropRef", 0}};
    for (int no = 1; int ref : Workshops()) {
      // Places three workshops in a row. Number 5, for example, gets X = -4 - 6 * 2 = -16 and, as
      // 4 / 3 is 1, Y = 6 + 7 = 13. Nothing is collected during the test, so the capacity must
      // hold all recipes of a workshop.
      town["FactoryList"].push_back({{"FactoryNo", no},
                                     {"FactoryRef", ref},
                                     {"TownRef", 1},
                                     {"Capacity", 9},
                                     {"State", "Normal"},
                                     {"Direction", "South"},
                                     {"Pos", {{"X", -4 - 6 * (no % 3)}, {"Y", 6 + (no - 1) / 3 * 7}}}});
      ++no;
    }
    return Json{{"Player", player}, {"Town", town}}.dump();
  }

  // Sends the request in the middle of a second, because the servers' dates have whole seconds only. Returns the time
  // of the request, without the fraction.
  engine::DateTime Ask(const std::string& request, const std::function<void()>& ask) {
    // Waits for a fraction between 0.4 and 0.6. A request sent at 7.5 seconds is noted as 7 on
    // both sides, even if either clock is a little off. Near a full second, one side could note 8.
    WaitUntil([] { return std::abs(std::fmod(ServerNow().TimeOfDay().TotalSeconds(), 1) - 0.5) < 0.1; });
    // The way through Json drops the fraction, as it does for the servers' dates.
    auto asked = Json(ServerNow()).get<engine::DateTime>();
    // Earlier requests of the same name have been answered already, so the wait is for one answer
    // more than before.
    int before = servers->CountOf(request);
    ask();
    WaitForAnswer(request, before + 1);
    return asked;
  }
};

TEST_F(Gains, AreWhatTheScreensSay) {
  Begin(Plenty());
  const BlueprintTables& tables = Designs();
  for (int no = 0; const auto& [id, crop] : tables.Crop->Records()) {
    // Planting here is paid with crystals, so crops without such a price are left out and use up
    // no field.
    if (crop->Crystal() == 0) continue;
    SCOPED_TRACE(id);
    ASSERT_LE(++no, kFields);
    WidgetManager::Instance().Show<TooltipActionButton>()->UpdateView(Find("Profile"), id, no);
    std::string said = TextOf("Sub/Time");
    engine::DateTime asked = Ask("FarmCropAddNowReq", [&] { NetworkHelper::SendFarmCropAddByDia(id, no); });
    EXPECT_EQ(said, StringUtil::GetFullTimeSpanString(FarmManager::Instance().Ctrls.Find(no)->Data->GrowAt - asked));
  }

  Open(kOven, "Factory Widget");
  const std::vector<int> workshops = Workshops();
  // The oven is number 2, so the second design in Workshops() has to be the one that bakes bread.
  // The bread's slot is then lent to every recipe, also to those of other workshops.
  auto* slot = FactoryWidget::Find()->GetButton(kBread)->GetComponent<FactoryRecipeSlot>();
  for (const auto& [id, recipe] : tables.FactoryRecipe->Records()) {
    SCOPED_TRACE(id);
    slot->recipe = recipe;
    FactoryWidget::Find()->ShowTooltipView(slot);
    std::string said = TextOf("Tooltip/Time");
    // The numbers start at 1, hence the added one.
    auto no = std::ranges::find(workshops, recipe->Factory()) - workshops.begin() + 1;
    const FactoryData& workshop = *FactoryManager::Instance().Ctrls.Find(no)->Data;
    engine::DateTime begins = Ask("FactoryProductAddReq", [&] { NetworkHelper::SendFactoryProductAdd(workshop, id); });
    const auto& made = DataManager::Instance().FactoryProducts.Find(no)->Products;
    // Only the first product starts at the request. A later one starts when the one before it
    // ends: if these end at 10:10 and 10:25, it took 15 minutes.
    if (made.size() > 1) begins = made[made.size() - 2]->FinishAt();
    EXPECT_EQ(said, StringUtil::GetShortTimeSpanString(made.back()->FinishAt() - begins));
  }
}

}  // namespace
