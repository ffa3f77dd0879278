/*
 * Turns random numbers into prizes. Every draw here goes through Draw, which takes its number from
 * the world's Chance. DrawOne picks a row by weight, and DrawPrizes uses it to choose prizes,
 * which GivePrize books for the player at once.
 */
#include "sandbox/rules/Luck.h"

#include "sandbox/rules/Ledger.h"

#include <stdexcept>

namespace sandbox {
namespace {

// Wear and fragments have functions of their own. Coin, Crystal and Heart are plain amounts under
// their own name, while other types become a list of items under the type's name plus "Reward".
void GivePrize(Act& act, const Json& prize) {
  std::string type = prize.value("ContentType", "None");
  int ref = Number(prize, "ArticleID"), amount = Number(prize, "Amount");
  if (type == "Equipment") return GiveWear(act, ref, amount);
  if (type == "EquipmentFragment") return GiveFragments(act, ref, amount);
  if (type == "Coin" || type == "Crystal" || type == "Heart") return Reward(act, {{type, amount}});
  Reward(act, {{type + "Reward", Json::array({{{"ItemRef", ref}, {"Count", amount}}})}});
}

}  // namespace

int Draw(Act& act, std::int64_t count) {
  // Without this check a count of 0, such as the sum of an empty list of rows, would lead to a
  // division by zero.
  if (count < 1) throw std::logic_error("There is nothing to draw");
  return static_cast<int>(act.World.Chance() % count);
}

// Both ends can come up: 3 and 5 give 3 + Draw(3), so 3, 4 or 5. The sum is made in 64 bits so
// that a wide range does not overflow.
int DrawBetween(Act& act, int least, int most) { return least + Draw(act, std::int64_t{most} - least + 1); }

const Json& DrawOne(Act& act, const Json& rows, const char* weight) {
  std::int64_t sum = 0;
  for (const Json& row : rows) sum += Number(row, weight);
  // With the weights 2, 3 and 5, a 4 becomes 2 after the first row and -1 after the second, which
  // is returned. A row of weight 0 is never drawn, because it cannot push the number below 0.
  int drawn = Draw(act, sum);
  for (const Json& row : rows) {
    if ((drawn -= Number(row, weight)) < 0) return row;
  }
  return rows.back();
}

Json DrawPrizes(Act& act, int card, int count) {
  // The rows are copied so that each can carry its own number as ID, which the caller gets back.
  Json prizes = Json::array(), won = Json::array();
  for (auto& [id, row] : act.Design.Rows("CardBagContent")) {
    if (Number(row, "CardID") != card) continue;
    prizes.push_back(row);
    prizes.back()["ID"] = id;
  }
  for (int i = 0; i < count; i++) {
    const Json& prize = DrawOne(act, prizes, "Probability");
    GivePrize(act, prize);
    won.push_back(prize.at("ID"));
  }
  // Some card bags give one more prize for ten draws. Its row has the card bag's negative number.
  for (auto& [id, row] : act.Design.Rows("CardBagContent")) {
    if (count == 10 && Number(row, "CardID") == -card) GivePrize(act, row);
  }
  return won;
}

}  // namespace sandbox
