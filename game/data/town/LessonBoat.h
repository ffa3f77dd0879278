#pragma once

#include "engine/thrift/OrderedMap.h"

#include <cstdint>
#include <memory>

class BoatData;

// A boat that exists only in a lesson. While it is shown, the town's own boats are stored in Own(), and the servers'
// messages apply to those.
class LessonBoat {
 public:
  using Boats = engine::OrderedMap<std::int32_t, std::shared_ptr<BoatData>>;
  static constexpr std::int32_t kNumber = 1;

  explicit LessonBoat(std::shared_ptr<BoatData> boat);
  ~LessonBoat();
  LessonBoat(const LessonBoat&) = delete;
  LessonBoat& operator=(const LessonBoat&) = delete;

  static bool IsShown();
  // Returns the boats that the servers know.
  static Boats& Own();

 private:
  std::shared_ptr<BoatData> boat_;
  Boats own_;
};
