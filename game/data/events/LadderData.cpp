/*
 * Builds a ladder board from a seed and follows walks over it. Generate() puts both ends on each
 * rail, adds rods at random heights and lastly has MakeConnection() sort and link the points. A
 * rod is a pair of points on neighbouring rails that name each other. The walks only follow these
 * links, so they need a generated board.
 */
#include "game/data/events/LadderData.h"

#include "engine/platform/log/Log.h"
#include "game/foundation/containers/Sequence.h"

#include <algorithm>
#include <cstdlib>
#include <numeric>
#include <stdexcept>

LadderData::LadderData(std::int32_t railCount, std::int32_t height, std::int32_t minRodSpace)
    : Height(height), minRodSpace(minRodSpace) {
  if (railCount < 0) throw std::invalid_argument("A ladder cannot have fewer than no rails");
  for (std::int32_t railNo = 1; railNo <= railCount; ++railNo) Rails.Add(railNo, {});
}

void LadderData::Generate(std::int32_t randomSeed, std::int32_t rodCountBetweenRails) {
  Points.clear();
  for (auto& [railNo, points] : Rails) {
    points.clear();
    AddPoint(railNo, 0);
    AddPoint(railNo, Height);
  }
  // Without any rails, the unsigned Rails.size() - 1 below would wrap around to a huge count.
  if (Rails.empty() && rodCountBetweenRails > 0) throw std::invalid_argument("A ladder without rails has no rods");

  // The search for free heights ends after this many tries in total, even on a crowded board. After that, rods are
  // placed without looking for space.
  constexpr int kMaxDraws = 100;
  int draws = 0;
  // Shuffles and heights draw from this one generator, so changing the number or order of draws
  // changes the board for a given seed.
  Random random(randomSeed);
  for (std::int32_t round = 0; round < rodCountBetweenRails; ++round) {
    std::vector<std::int32_t> gaps(Rails.size() - 1);
    std::iota(gaps.begin(), gaps.end(), 1);
    for (std::int32_t railNo : Shuffle(gaps, random.Next())) {
      std::int32_t height = 0;
      while (!HasEnoughSpace(railNo, railNo + 1, height)) {
        height = random.Next(minRodSpace, Height - minRodSpace);
        if (++draws > kMaxDraws) break;
      }
      Point left = AddPoint(railNo, height), right = AddPoint(railNo + 1, height);
      left->LinkedPointNo = right->PointNo;
      right->LinkedPointNo = left->PointNo;
    }
  }
  MakeConnection();
}

bool LadderData::HasEnoughSpace(std::int32_t railNo1, std::int32_t railNo2, std::int32_t height) const {
  // The halving drops a remainder: a minRodSpace of 5 needs a distance of more than 2, so 3 is
  // enough.
  auto isFree = [&](const Point& point) { return std::abs(point->Height - height) > minRodSpace / 2; };
  return std::ranges::all_of(Rails.At(railNo1), isFree) && std::ranges::all_of(Rails.At(railNo2), isFree);
}

LadderData::Point LadderData::AddPoint(std::int32_t railNo, std::int32_t height) {
  auto& rail = Rails.At(railNo);
  // The number is the position in Points plus 1. Walk() relies on this, so single points must not
  // be removed or reordered there.
  auto point = std::make_shared<LadderPoint>(static_cast<std::int32_t>(Points.size()) + 1, railNo, height);
  Points.push_back(point);
  rail.push_back(point);
  return point;
}

void LadderData::MakeConnection() {
  for (auto& [railNo, points] : Rails) {
    // A stable sort keeps rods at the same height in the same order on both of their rails. Otherwise a walk could go
    // in circles.
    std::ranges::stable_sort(points, std::greater(), &LadderPoint::Height);
    // The top point keeps PrevPointNo 0 and the bottom point NextPointNo 0, which is where Walk()
    // stops.
    for (std::size_t i = 1; i < points.size(); ++i) {
      points[i - 1]->NextPointNo = points[i]->PointNo;
      points[i]->PrevPointNo = points[i - 1]->PointNo;
    }
  }
}

std::vector<LadderData::Point> LadderData::GetPathPointsFromTop(std::int32_t topRailNo) const {
  return Walk(Rails.At(topRailNo).at(0), &LadderPoint::NextPointNo);
}

std::vector<LadderData::Point> LadderData::GetPathPointsFromBottom(std::int32_t bottomRailNo) const {
  auto& rail = Rails.At(bottomRailNo);
  return Walk(rail.at(rail.size() - 1), &LadderPoint::PrevPointNo);
}

std::vector<LadderData::Point> LadderData::Walk(Point point, std::int32_t LadderPoint::* onwards) const {
  std::vector<Point> path{point};
  for (bool switched = false;;) {
    // Crosses a rod unless the last step already did, since the far point links back. With two
    // rails and one rod, points 5 and 6, the walk from the top of rail 1 visits 2, 5, 6 and 3 and
    // ends on rail 2.
    switched = !switched && point->LinkedPointNo > 0;
    std::int32_t next = switched ? point->LinkedPointNo : (*point).*onwards;
    if (next == 0) return path;
    point = Points.at(next - 1);
    path.push_back(point);
  }
}

std::int32_t LadderData::GetLinkedBottomRailNo(std::int32_t topRailNo) const {
  return GetPathPointsFromTop(topRailNo).back()->RailNo;
}

std::int32_t LadderData::GetLinkedTopRailNo(std::int32_t bottomRailNo) const {
  return GetPathPointsFromBottom(bottomRailNo).back()->RailNo;
}

void LadderData::Print() const {
  for (auto& [railNo, points] : Rails) {
    engine::Log("Rail #{}", railNo);
    for (auto& point : points) engine::Log(" p[{}] @{} => p[{}]", point->PointNo, point->Height, point->LinkedPointNo);
  }
}
