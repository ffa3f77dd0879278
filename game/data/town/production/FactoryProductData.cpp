/*
 * Keeps a factory's products in order and decides which of them can be collected. Products are
 * found by their number, and an unknown number is ignored. Locks is a separate list of numbers:
 * IsReady() reads it, but no method here adds to it or clears it, so callers must do both.
 */
#include "game/data/town/production/FactoryProductData.h"

#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/FindBy.h"
#include "schema/wire/FactoryProduct.h"

#include <algorithm>
#include <iterator>

bool FactoryProductData::IsReady(const Kivra::FactoryProduct& product) const {
  // A product due at 10:00 is ready at exactly 10:00, unless it is on hold or its number is in
  // Locks.
  return product.State() != Kivra::FactoryProductState::Hold && product.FinishAt() <= ServerNow() &&
         !std::ranges::count(Locks, product.ProductNo());
}

std::vector<std::shared_ptr<Kivra::FactoryProduct>> FactoryProductData::GetReady() const {
  std::vector<std::shared_ptr<Kivra::FactoryProduct>> ready;
  // Copies the pointers in queue order, so the result shares its products with the queue.
  std::ranges::copy_if(Products, std::back_inserter(ready), [this](const auto& product) { return IsReady(*product); });
  return ready;
}

void FactoryProductData::Add(std::shared_ptr<Kivra::FactoryProduct> addProduct) {
  Products.push_back(std::move(addProduct));
}

void FactoryProductData::Remove(std::int64_t productID) {
  // Erases by comparing pointers, so just the product that was found goes. Its number stays in
  // Locks if it was there.
  std::erase(Products, FindBy(Products, &Kivra::FactoryProduct::ProductNo, productID));
}

void FactoryProductData::ChangeProductState(std::int64_t productID, engine::DateTime finishAt,
                                            Kivra::FactoryProductState state, std::int32_t luckyPowder,
                                            std::int32_t luckyPowderCount) {
  auto product = FindBy(Products, &Kivra::FactoryProduct::ProductNo, productID);
  if (!product) return;
  // The product is changed in place and keeps its position in the queue, even if the new finish
  // time is earlier than that of its neighbours.
  product->SetFinishAt(finishAt);
  product->SetState(state);
  product->SetLuckyPowder(luckyPowder);
  product->SetLuckyPowderCount(luckyPowderCount);
}
