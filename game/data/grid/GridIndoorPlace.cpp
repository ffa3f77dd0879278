#include "game/data/grid/GridIndoorPlace.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int kFlat = 0;  // carpets and the like add no height
constexpr bool IsFurniture(int placementType) { return placementType == 1 || placementType == 2; }
constexpr bool Hangs(int placementType) { return placementType == 3 || placementType == 6; }
constexpr bool AddsHeight(int placementType) { return placementType != kFlat && !Hangs(placementType); }

int SlotsOf(float height) { return static_cast<int>(std::ceil(height / GridIndoorPlace::UnitGridHeight)); }

}  // namespace

void GridIndoorPlace::SetOccupyAttribute(const InstanceID& propId, float objHeight, float targetHeight,
                                         std::int16_t placementType) {
  int first = SlotsOf(Hangs(placementType) ? targetHeight : currentHeight);
  for (int i = 0; i < SlotsOf(objHeight); ++i) gridObjAttibute.push_back({placementType, first + i, propId});
  if (AddsHeight(placementType)) currentHeight += objHeight;
}

void GridIndoorPlace::RemoveOccupyAttribute(const InstanceID& propId, float objHeight, float /*targetHeight*/,
                                            std::int16_t placementType) {
  auto removed = std::erase_if(gridObjAttibute, [&](auto& slot) { return slot.propId == propId; });
  if (removed > 0 && AddsHeight(placementType)) currentHeight = std::max(currentHeight - objHeight, 0.f);
}

bool GridIndoorPlace::IsIntersectIndex(float objHeight, float targetHeight) const {
  int first = SlotsOf(targetHeight), end = first + SlotsOf(objHeight);
  return first < end && std::ranges::any_of(gridObjAttibute, [&](auto& slot) {
           if (!Hangs(slot.placementType)) return targetHeight < currentHeight;
           return first <= slot.occupyIndex && slot.occupyIndex < end;
         });
}

std::int64_t GridIndoorPlace::IsIntersectFurniture() const {
  auto found = std::ranges::find_if(gridObjAttibute, [](auto& slot) { return IsFurniture(slot.placementType); });
  return found == gridObjAttibute.end() ? 0 : found->propId.id;
}
