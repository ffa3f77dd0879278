#pragma once

#include "engine/thrift/OrderedMap.h"

#include <cstdint>
#include <memory>
#include <vector>

// A point of a ladder's rail: one of its ends, or where a rod meets it.
struct LadderPoint {
  LadderPoint(std::int32_t pointNo, std::int32_t railNo, std::int32_t height)
      : PointNo(pointNo), RailNo(railNo), Height(height) {}

  std::int32_t PointNo, RailNo;  // from 1
  std::int32_t Height;           // 0 is the bottom
  // Points by their numbers; 0 for none.
  std::int32_t LinkedPointNo = 0;  // the other end of the rod
  std::int32_t NextPointNo = 0;    // the next one below
  std::int32_t PrevPointNo = 0;    // the next one above
};

// The board of a ladder game: upright rails, and between them rods that lead whoever walks down from the top of a rail
// to the bottom of another one. No two walks end on the same rail. Everybody who looks at the game lays the board out
// of the same seed, so it has to come out the same on every device.
class LadderData {
 public:
  using Point = std::shared_ptr<LadderPoint>;

  // Throws std::invalid_argument for a negative number of rails.
  LadderData(std::int32_t railCount, std::int32_t height, std::int32_t minRodSpace);

  // Throws std::invalid_argument when there is no room for a rod.
  void Generate(std::int32_t randomSeed, std::int32_t rodCountBetweenRails);
  bool HasEnoughSpace(std::int32_t railNo1, std::int32_t railNo2, std::int32_t height) const;
  Point AddPoint(std::int32_t railNo, std::int32_t height);
  // Orders the points of each rail from the top down.
  void MakeConnection();

  // The walks, with both ends. These throw std::out_of_range when there is no such rail.
  std::vector<Point> GetPathPointsFromTop(std::int32_t topRailNo) const;
  std::vector<Point> GetPathPointsFromBottom(std::int32_t bottomRailNo) const;
  std::int32_t GetLinkedBottomRailNo(std::int32_t topRailNo) const;
  std::int32_t GetLinkedTopRailNo(std::int32_t bottomRailNo) const;

  void Print() const;

  std::vector<Point> Points;  // point 1 comes first
  engine::OrderedMap<std::int32_t, std::vector<Point>> Rails;
  std::int32_t Height;

 private:
  std::vector<Point> Walk(Point point, std::int32_t LadderPoint::* onwards) const;

  std::int32_t minRodSpace;
};
