#pragma once

#include "engine/math/Color.h"
#include "game/net/requests/Context.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class SceneObject;
}

// The goods from the player's barn that something costs: which are missing, and for how many crystals they can be
// bought. The functions look into the barn at each call. A material that is nullptr or names no item is ignored.
class MaterialList {
 public:
  using Material = std::shared_ptr<Kivra::MaterialItem>;
  // Which of the missing goods are meant. Goods without a price are not for sale, but some screens request them all the
  // same.
  enum class Missing { ForSale, All };

  static constexpr engine::Color kDarkRedOutline{77 / 255.f, 0, 5 / 255.f, 1};

  MaterialList() = default;
  // Each material keeps its place in the list, which is also the name of its slot.
  explicit MaterialList(std::vector<Material> materials) : materials_(std::move(materials)) {}
  template <class Design>
  static MaterialList Of(const Design& design) {
    return MaterialList({design.Material1(), design.Material2(), design.Material3()});
  }
  // Returns the list without the materials that are nullptr or name no item.
  MaterialList WithoutGaps() const;
  const std::vector<Material>& Materials() const { return materials_; }

  bool IsHeld() const;
  std::vector<Material> Shortfall(Missing which = Missing::ForSale) const;
  std::int32_t Price() const;

  // Returns a text such as "3/10". The first number is red if it is too low.
  static std::string HeldOfNeeded(std::int64_t held, std::int64_t needed);
  // Fills the children "0", "1", ... of `view`, which have a texture "Icon" and a label `countLabel`. Hides those that
  // have no material.
  void Show(engine::SceneObject* view, std::string_view countLabel = "Qtys",
            std::optional<engine::Color> outline = kDarkRedOutline) const;
  // Shows a tooltip for the material in a slot that Show() has filled.
  void ShowTooltip(engine::SceneObject* slot) const;

  // Buys the missing goods and holds `lock` until the answer; handlers for success find it free again. If the player
  // has too few crystals, the shop opens. If the lock is taken, nothing is sent and no handler is called.
  NetworkHelper::Context BuyShortfall(std::shared_ptr<LockableBase> lock, Missing which = Missing::ForSale) const;

 private:
  std::vector<Material> materials_;
};
