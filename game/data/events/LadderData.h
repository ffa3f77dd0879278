#pragma once

#include "engine/thrift/OrderedMap.h"

#include <cstdint>
#include <memory>
#include <vector>

// A point on a rail of the ladder: an end of the rail, or the place where a rod meets it.
struct LadderPoint {
  LadderPoint(std::int32_t pointNo, std::int32_t railNo, std::int32_t height)
      : PointNo(pointNo), RailNo(railNo), Height(height) {}

  std::int32_t PointNo, RailNo;  // both counted from 1
  std::int32_t Height;           // 0 is the bottom
  // These are numbers of points. 0 means that there is no such point.
  std::int32_t LinkedPointNo = 0;  // the other end of the rod
  std::int32_t NextPointNo = 0;    // the next point below
  std::int32_t PrevPointNo = 0;    // the next point above
};

// The board of the ladder game. It has upright rails with rods between them. A player walks down from the top of a
// rail, crosses every rod on the way, and ends at the bottom of a rail on which no other walk ends. Each player's
// device builds the board from the same seed, so the result has to be the same on all devices.
class LadderData {
 public:
  using Point = std::shared_ptr<LadderPoint>;

  // Throws std::invalid_argument if railCount is negative.
  LadderData(std::int32_t railCount, std::int32_t height, std::int32_t minRodSpace);

  // Generate() throws std::invalid_argument if there is no room for a rod.
  void Generate(std::int32_t randomSeed, std::int32_t rodCountBetweenRails);
  bool HasEnoughSpace(std::int32_t railNo1, std::int32_t railNo2, std::int32_t height) const;
  Point AddPoint(std::int32_t railNo, std::int32_t height);
  // Sorts the points of each rail from top to bottom and links them.
  void MakeConnection();

  // Return the points of a walk, with both ends, or the rail where it ends. Throw std::out_of_range for an unknown
  // rail.
  std::vector<Point> GetPathPointsFromTop(std::int32_t topRailNo) const;
  std::vector<Point> GetPathPointsFromBottom(std::int32_t bottomRailNo) const;
  std::int32_t GetLinkedBottomRailNo(std::int32_t topRailNo) const;
  std::int32_t GetLinkedTopRailNo(std::int32_t bottomRailNo) const;

  void Print() const;

  std::vector<Point> Points;  // point number 1 is Points[0]
  engine::OrderedMap<std::int32_t, std::vector<Point>> Rails;
  std::int32_t Height;

 private:
  std::vector<Point> Walk(Point point, std::int32_t LadderPoint::* onwards) const;

  std::int32_t minRodSpace;
};
