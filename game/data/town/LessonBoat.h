#pragma once

#include "engine/thrift/OrderedMap.h"

#include <cstdint>
#include <memory>

class BoatData;

// A boat that only a lesson knows. For as long as it is there the town's own boats are put aside, and what the servers
// tell is about those.
class LessonBoat {
 public:
  using Boats = engine::OrderedMap<std::int32_t, std::shared_ptr<BoatData>>;
  static constexpr std::int32_t kNumber = 1;

  explicit LessonBoat(std::shared_ptr<BoatData> boat);
  ~LessonBoat();
  LessonBoat(const LessonBoat&) = delete;
  LessonBoat& operator=(const LessonBoat&) = delete;

  static bool IsShown();
  // Those that the servers know.
  static Boats& Own();

 private:
  std::shared_ptr<BoatData> boat_;
  Boats own_;
};
