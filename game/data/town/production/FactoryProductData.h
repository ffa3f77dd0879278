#pragma once

#include "engine/platform/time/DateTime.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// What a factory makes and has made, in the order in which it is made.
class FactoryProductData {
 public:
  void Add(std::shared_ptr<Kivra::FactoryProduct> addProduct);
  void Remove(std::int64_t productID);
  void ChangeProductState(std::int64_t productID, engine::DateTime finishAt, Kivra::FactoryProductState state,
                          std::int32_t luckyPowder, std::int32_t luckyPowderCount);

  // Whether it can be collected: it is done, and neither held back nor being collected already.
  bool IsReady(const Kivra::FactoryProduct& product) const;
  std::vector<std::shared_ptr<Kivra::FactoryProduct>> GetReady() const;

  // The numbers of the products that are being collected: nobody shows them any more.
  std::vector<std::int64_t> Locks;
  std::vector<std::shared_ptr<Kivra::FactoryProduct>> Products;
};
