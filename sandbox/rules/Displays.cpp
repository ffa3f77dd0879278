#include "sandbox/rules/Displays.h"

#include "sandbox/rules/Mails.h"
#include "sandbox/rules/People.h"

#include <algorithm>
#include <map>
#include <string>
#include <vector>

namespace sandbox {
namespace {

// The kind of goods that a stand in the carpenter's shop is made for. The tailor's stands are all alike.
enum class Fitting { Any, Covering, Carpet };

Fitting FittingOf(int display) {
  constexpr int kFloorSample = 3, kWallSample = 4, kCarpetRoll = 5;
  if (display == kFloorSample || display == kWallSample) return Fitting::Covering;
  return display == kCarpetRoll ? Fitting::Carpet : Fitting::Any;
}

Fitting FittingOf(const Json& furniture) {
  std::string type = furniture.value("Type", "");
  if (type == "Wallpaper" || type == "Linoleum") return Fitting::Covering;
  return type == "Furniture" && Number(furniture, "Placement") == 0 ? Fitting::Carpet : Fitting::Any;
}

bool IsForSale(const Json& row) {
  int price = Number(row, "DisplayShopCoin") + Number(row, "DisplayShopHeart") + Number(row, "DisplayShopCrystal");
  return price > 0 && !row.contains("BeautyShop");
}

class Delivery {
 public:
  Delivery(Act& act, const Json& shop) : act_(act), design_(act.Design.Row("Shop", Number(shop, "ShopRef"))) {
    sellsClothes_ = design_["ShopType"] == "EquipmentShop";
    for (const Json& shown : List(shop, "ItemList")) last_[FittingOfGoods(shown["ItemRef"])] = shown["ItemRef"];
  }

  // Returns the new goods on the shop's stands. The stands are numbered in the order in which the shop gets them. A
  // stand stays empty if no goods of its kind are sold.
  Json Stands(const Json& shop) {
    Json stands = Json::array();
    int count = 0;
    for (auto& [slot, stand] : act_.Design.Rows("ShopSchedule")) {
      if (act_.Design.Row("Shop", stand["ShopID"])["GroupID"] != design_["GroupID"]) continue;
      if (count++ == Number(design_, "StandCount")) break;
      int goods = Next(sellsClothes_ ? Fitting::Any : FittingOf(Number(stand, "Display")));
      if (goods == 0) continue;
      stands.push_back({{"ShopNo", shop["ShopNo"]}, {"SlotNo", slot}, {"ItemRef", goods}, {"State", "Selling"}});
    }
    return stands;
  }

 private:
  const char* Table() const { return sellsClothes_ ? "Equipment" : "Furniture"; }
  Fitting FittingOfGoods(int ref) const {
    const Json* row = sellsClothes_ ? nullptr : act_.Design.Find(Table(), ref);
    return row ? FittingOf(*row) : Fitting::Any;
  }

  // Returns the goods of this kind that are for sale, ordered by the level that they need.
  std::vector<int> Range(Fitting fitting) const {
    std::vector<int> goods;
    for (auto& [ref, row] : act_.Design.Rows(Table())) {
      if (IsForSale(row) && FittingOfGoods(ref) == fitting) goods.push_back(ref);
    }
    std::ranges::stable_sort(goods, {}, [&](int ref) { return Number(act_.Design.Row(Table(), ref), "LevLimit"); });
    return goods;
  }

  // Returns how many goods of a range a shop of this grade sells: half of them at the first grade, all at the third.
  static std::size_t SoldBy(int grade, std::size_t range) { return grade < 1 ? 0 : (range * (grade + 1) + 3) / 4; }

  // Returns the goods that follow those last shown on such a stand, or 0 if there are none.
  int Next(Fitting fitting) {
    std::vector<int> range = Range(fitting);
    if (range.empty()) return 0;
    int grade = Number(design_, "Grade");
    std::size_t count = std::min(SoldBy(grade, range.size()), range.size());
    auto last = std::find(range.begin(), range.end(), last_[fitting]);
    std::size_t next = last == range.end() ? SoldBy(grade - 1, range.size()) : last - range.begin() + 1;
    return last_[fitting] = range.at(next % count);
  }

  Act& act_;
  const Json& design_;
  bool sellsClothes_ = false;
  std::map<Fitting, int> last_;
};

}  // namespace

void SendShares(Act& act, const Json& shop) {
  auto sold = std::ranges::count_if(List(shop, "ItemList"),
                                    [](const Json& item) { return item.value("BuyerId", std::int64_t{0}) != 0; });
  Player* owner = act.World.FindPlayer(act.TownId);
  if (sold == 0 || !owner || !HasPerson(*owner)) return;
  SendMail(act, *owner,
           {{"MailRef", 0},
            {"Title", "Your shop"},
            {"Message", "Visitors have bought something here. This is your share!"},
            {"Coin", sold * kShareOfSale}});
}

void RenewDisplay(Act& act, Json& shop) {
  SendShares(act, shop);
  shop["ItemList"] = Delivery(act, shop).Stands(shop);
  shop["ItemExpireAt"] = Now().AddMinutes(act.Design.Constant("ShopItemUpdateCoolTimeMinute"));
  act.Show("ShopChangeItemUpdate", shop);
}

}  // namespace sandbox
