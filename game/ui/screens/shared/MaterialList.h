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

// The goods from the player's barn that something costs: what is there, what is missing, and for how many crystals that
// can be bought. It counts anew whenever it is asked. A material that is absent or names no item asks for nothing.
class MaterialList {
 public:
  using Material = std::shared_ptr<Kivra::MaterialItem>;
  // Goods without a price are not for sale, but some screens ask for them all the same.
  enum class Missing { ForSale, All };

  static constexpr engine::Color kDarkRedOutline{77 / 255.f, 0, 5 / 255.f, 1};

  MaterialList() = default;
  // Each keeps its place, which is the name of its slot.
  explicit MaterialList(std::vector<Material> materials) : materials_(std::move(materials)) {}
  template <class Design>
  static MaterialList Of(const Design& design) {
    return MaterialList({design.Material1(), design.Material2(), design.Material3()});
  }
  // Those that ask for something, from the first place on.
  MaterialList WithoutGaps() const;
  const std::vector<Material>& Materials() const { return materials_; }

  bool IsHeld() const;
  std::vector<Material> Shortfall(Missing which = Missing::ForSale) const;
  std::int32_t Price() const;

  // "3/10", with the 3 in red.
  static std::string HeldOfNeeded(std::int64_t held, std::int64_t needed);
  // Fills the children "0", "1", ... of the view, each with the texture "Icon" and that label, and hides those that
  // have no material.
  void Show(engine::SceneObject* view, std::string_view countLabel = "Qtys",
            std::optional<engine::Color> outline = kDarkRedOutline) const;
  // Explains the material of one of those slots.
  void ShowTooltip(engine::SceneObject* slot) const;

  // Buys what is missing, and holds the lock until the answer: the handlers for success find it free again. Too few
  // crystals open the shop. When the lock is taken nothing is sent, and no handler ever runs.
  NetworkHelper::Context BuyShortfall(std::shared_ptr<LockableBase> lock, Missing which = Missing::ForSale) const;

 private:
  std::vector<Material> materials_;
};
