#pragma once

#include "engine/platform/time/DateTime.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// The queue of a factory: finished and unfinished products, in the order in which they are made.
class FactoryProductData {
 public:
  void Add(std::shared_ptr<Kivra::FactoryProduct> addProduct);
  void Remove(std::int64_t productID);
  void ChangeProductState(std::int64_t productID, engine::DateTime finishAt, Kivra::FactoryProductState state,
                          std::int32_t luckyPowder, std::int32_t luckyPowderCount);

  // Whether the product can be collected: it is finished, not on hold, and no request to collect it waits for its
  // answer.
  bool IsReady(const Kivra::FactoryProduct& product) const;
  std::vector<std::shared_ptr<Kivra::FactoryProduct>> GetReady() const;

  // The numbers of the products that the player is collecting. Screens and factories no longer show them.
  std::vector<std::int64_t> Locks;
  std::vector<std::shared_ptr<Kivra::FactoryProduct>> Products;
};
