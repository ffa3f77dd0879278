/*
 * Tracks the furniture above a room cell as half-unit slots plus the running height of the stack.
 * Placing a piece adds its slots and may raise the stack; removing it reverses both, so it needs
 * the same height and placement type as before. The overlap test uses the height for stacked
 * pieces and the slots for hanging ones.
 */
#include "game/data/grid/GridIndoorPlace.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr bool IsFurniture(FurniturePlacement type) {
  return type == FurniturePlacement::Standing || type == FurniturePlacement::Table;
}
// Carpets leave the height unchanged, so a table on a carpet still starts at 0.
constexpr bool AddsHeight(FurniturePlacement type) { return type != FurniturePlacement::Carpet && !Hangs(type); }

// Rounds up, so a partly filled slot counts as taken: a height of 0.7 needs 2 slots.
int SlotsOf(float height) { return static_cast<int>(std::ceil(height / GridIndoorPlace::UnitGridHeight)); }

}  // namespace

void GridIndoorPlace::SetOccupyAttribute(const InstanceID& propId, float objHeight, float targetHeight,
                                         std::int16_t placementType) {
  auto type = static_cast<FurniturePlacement>(placementType);
  // On a stack 0.5 high, a standing piece of height 1 starts at slot 1, fills slots 1 and 2, and
  // raises the stack to 1.5.
  int first = SlotsOf(Hangs(type) ? targetHeight : currentHeight);
  for (int i = 0; i < SlotsOf(objHeight); ++i) gridObjAttibute.push_back({type, first + i, propId});
  if (AddsHeight(type)) currentHeight += objHeight;
}

void GridIndoorPlace::RemoveOccupyAttribute(const InstanceID& propId, float objHeight, float /*targetHeight*/,
                                            std::int16_t placementType) {
  auto removed = std::erase_if(gridObjAttibute, [&](auto& slot) { return slot.propId == propId; });
  bool addedHeight = AddsHeight(static_cast<FurniturePlacement>(placementType));
  // Lowers the stack only if slots were really erased, so removing an absent piece changes
  // nothing.
  if (removed > 0 && addedHeight) currentHeight = std::max(currentHeight - objHeight, 0.f);
}

bool GridIndoorPlace::IsIntersectIndex(float objHeight, float targetHeight) const {
  int first = SlotsOf(targetHeight), end = first + SlotsOf(objHeight);
  return first < end && std::ranges::any_of(
                            gridObjAttibute,
                            [&](auto& slot) {
                              // Anything below the top of the stack collides, whichever slot it is
                              // in. Hanging pieces are compared by slot: a piece of height 1 at 1
                              // covers slots 2 and 3, so a picture in slot 4 is clear of it.
                              if (!Hangs(slot.placementType)) return targetHeight < currentHeight;
                              return first <= slot.occupyIndex && slot.occupyIndex < end;
                            });
}

std::int64_t GridIndoorPlace::IsIntersectFurniture() const {
  auto found = std::ranges::find_if(gridObjAttibute, [](auto& slot) { return IsFurniture(slot.placementType); });
  return found == gridObjAttibute.end() ? 0 : found->propId.id;
}
