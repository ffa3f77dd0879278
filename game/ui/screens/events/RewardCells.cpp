/*
 * Turns a reward record into a list of items sorted by type, and shows such a list in a row of
 * numbered cells. ListOf decides which types appear and in what order; Fill keeps the order it is
 * given.
 */
#include "game/ui/screens/events/RewardCells.h"

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Grid.h"
#include "game/ui/framework/views/items/TItemView.h"

#include <algorithm>
#include <iterator>
#include <string>

std::vector<TItem> RewardCells::ListOf(const engine::thrift::Record& record) {
  using enum TItemType;
  static constexpr TItemType kOrder[] = {Equipment, Furniture, Artifact, Stuff,       Ticket,
                                         Specialty, Coin,      Crystal,  FreeCrystal, Heart};
  // A type that is missing from kOrder gets place 10, the size of the array, and is dropped below;
  // a Ticket gets 4.
  auto place = [](const TItem& item) { return std::ranges::find(kOrder, item.type) - std::begin(kOrder); };
  std::vector<TItem> items = TItem::ListOf(record);
  std::erase_if(items, [&](const TItem& item) { return place(item) == std::ssize(kOrder); });
  // The sort is stable, so items of one type keep the record's order.
  std::ranges::stable_sort(items, {}, place);
  return items;
}

void RewardCells::Fill(const engine::SceneObject& cells, const std::vector<TItem>& items,
                       const std::function<bool(const TItem&)>& isBonus) {
  for (engine::SceneObject* cell : cells.Children()) cell->SetActive(false);
  int number = 0;
  for (const TItem& item : items) {
    engine::SceneObject* cell = cells.Find(std::to_string(++number));
    if (!cell) break;
    cell->SetActive(true);
    // Calling an empty std::function throws, so isBonus is tested first.
    cell->At<TItemView>("BG")->SetItem(item.type, item.itemRef, item.count, isBonus && isBonus(item));
  }
  if (auto* grid = cells.GetComponent<engine::Grid>()) grid->Reposition();
}
