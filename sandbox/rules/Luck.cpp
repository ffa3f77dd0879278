#include "sandbox/rules/Luck.h"

#include "sandbox/rules/Ledger.h"

#include <random>
#include <stdexcept>

namespace sandbox {
namespace {

void GivePrize(Act& act, const Json& prize) {
  std::string type = prize.value("ContentType", "None");
  int ref = Number(prize, "ArticleID"), amount = Number(prize, "Amount");
  if (type == "Equipment") return GiveWear(act, ref, amount);
  if (type == "EquipmentFragment") return GiveFragments(act, ref, amount);
  if (type == "Coin" || type == "Crystal" || type == "Heart") return Reward(act, {{type, amount}});
  Reward(act, {{type + "Reward", Json::array({{{"ItemRef", ref}, {"Count", amount}}})}});
}

}  // namespace

unsigned NextLuck() {
  static engine::DateTime last;
  static std::mt19937 luck;
  // The clock is a test's own, so that it finds the same luck whatever was played before.
  if (Now() != last) luck.seed(static_cast<unsigned>(Now().Ticks / 10000 % 1'000'000'007));
  last = Now();
  return static_cast<unsigned>(luck());
}

const Json& DrawOne(const Json& rows, const char* weight, unsigned luck) {
  unsigned sum = 0;
  for (const Json& row : rows) sum += static_cast<unsigned>(Number(row, weight));
  if (sum == 0) throw std::logic_error("There is nothing to draw");
  auto drawn = static_cast<int>(luck % sum);
  for (const Json& row : rows) {
    if ((drawn -= Number(row, weight)) < 0) return row;
  }
  return rows.back();
}

Json DrawPrizes(Act& act, int card, int count) {
  Json prizes = Json::array(), won = Json::array();
  for (auto& [id, row] : act.Design.Rows("CardBagContent")) {
    if (Number(row, "CardID") != card) continue;
    prizes.push_back(row);
    prizes.back()["ID"] = id;
  }
  for (int i = 0; i < count; i++) {
    const Json& prize = DrawOne(prizes, "Probability", NextLuck());
    GivePrize(act, prize);
    won.push_back(prize.at("ID"));
  }
  // Some give something on top of ten.
  for (auto& [id, row] : act.Design.Rows("CardBagContent")) {
    if (count == 10 && Number(row, "CardID") == -card) GivePrize(act, row);
  }
  return won;
}

}  // namespace sandbox
