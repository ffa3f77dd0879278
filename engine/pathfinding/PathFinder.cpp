/*
 * Answers path requests in the order they came, one search at a time, spread over frames. Step()
 * takes the first waiting request. Begin() updates the areas and finds nodes for both ends,
 * Search() opens nodes until the goal comes up or the budget is gone, and Finish() follows the
 * parents back to build the path. The search state belongs to the front entry of waiting_, so that
 * entry stays there until its search ends.
 */
#include "engine/pathfinding/PathFinder.h"

#include "engine/platform/log/Log.h"
#include "engine/scene/Scene.h"

#include <algorithm>

namespace engine {

namespace {

const bool joinedFrame = Scenes::AddToFrame(Scenes::Phase::Update, [] { PathFinder::Active().Step(); }) &&
                         Scenes::AddToReset([] { PathFinder::Active().Reset(); });

}  // namespace

PathFinder& PathFinder::Active() {
  // Never deleted, so it can still be used while other static objects are being destroyed.
  static PathFinder& finder = *new PathFinder;
  return finder;
}

// Graphs and nodes.

void PathFinder::Add(std::unique_ptr<PathGraph> graph) {
  // Filling a gap leaves the indices of the other graphs as they are, so bits in Path::graphs keep
  // their meaning. With places {A, nullptr, C}, the new graph gets index 1.
  auto place = std::find(graphs_.begin(), graphs_.end(), nullptr);
  if (place == graphs_.end()) place = graphs_.emplace(graphs_.end());
  graph->graphIndex_ = static_cast<std::uint32_t>(place - graphs_.begin());
  *place = std::move(graph);
}

void PathFinder::RemoveGraph(PathGraph& graph) {
  auto place = std::find_if(graphs_.begin(), graphs_.end(), [&](auto& other) { return other.get() == &graph; });
  if (place != graphs_.end()) place->reset();
}

int PathFinder::TakeNodeIndex() {
  // Creating and destroying both count upwards. A plain number of nodes would look unchanged after
  // one node had replaced another, and a running search would go on with a destroyed node.
  nodeChanges_++;
  if (freeNodeIndices_.empty()) return static_cast<int>(nodeCount_++);
  int index = freeNodeIndices_.back();
  freeNodeIndices_.pop_back();
  return index;
}

void PathFinder::GiveBackNodeIndex(int index) {
  nodeChanges_++;
  freeNodeIndices_.push_back(index);
}

int PathFinder::AddAfterScan(std::function<void()> handler) {
  afterScan_.emplace_back(++lastAfterScan_, std::move(handler));
  return lastAfterScan_;
}

void PathFinder::RemoveAfterScan(int handler) {
  std::erase_if(afterScan_, [&](auto& entry) { return entry.first == handler; });
}

void PathFinder::Scan() {
  for (std::size_t i = 0; i < graphs_.size(); i++) {
    if (!graphs_[i]) continue;
    graphs_[i]->Scan();
    graphs_[i]->ForgetAreas();
  }
  FinishScan();
}

void PathFinder::Scan(PathGraph& graph) {
  graph.Scan();
  graph.ForgetAreas();
  FinishScan();
}

void PathFinder::FinishScan() {
  auto handlers = afterScan_;  // a copy, because handlers may remove themselves
  for (auto& [number, handler] : handlers) {
    // A handler that throws is logged, and the remaining ones are still called.
    try {
      handler();
    } catch (...) {
      LogException("PathFinder.Scan");
    }
  }
}

void PathFinder::UpdateAreas(int graphs) {
  auto clear = [](PathGraph& graph) {
    graph.GetNodes([](GraphNode& node) {
      node.SetArea(0);
      return true;
    });
  };
  std::vector<PathGraph*> all, changed;
  for (auto& graph : graphs_) {
    if (!graph) continue;
    all.push_back(graph.get());
    // With `graphs` = 5, binary 101, only the graphs with index 0 and 2 qualify. A changed graph
    // that is left out keeps knowsAreas_ false, so a later request for it still numbers it.
    if (!graph->knowsAreas_ && (graphs >> graph->graphIndex_ & 1)) changed.push_back(graph.get());
  }
  // FindAreas() passes over nodes that already have a number, so the old ones must go first.
  for (PathGraph* graph : changed) clear(*graph);
  if (std::ranges::all_of(changed, [this](PathGraph* graph) { return FindAreas(*graph); })) return;
  // The numbers have run out. Most belonged to areas that no longer exist, so all areas are numbered again from 1.
  lastArea_ = 0;
  for (PathGraph* graph : all) clear(*graph);
  for (PathGraph* graph : all) FindAreas(*graph);
}

bool PathFinder::FindAreas(PathGraph& graph) {
  graph.knowsAreas_ = true;
  std::vector<GraphNode*> stack;
  graph.GetNodes([&](GraphNode& node) {
    if (lastArea_ == GraphNode::kMostAreas) return false;
    if (!node.Walkable() || node.Area()) return true;
    node.SetArea(++lastArea_);
    stack.push_back(&node);
    // The explicit stack keeps a large area from needing deep recursion.
    while (!stack.empty()) {
      GraphNode* next = stack.back();
      stack.pop_back();
      next->FloodFill(stack, lastArea_);
    }
    return true;
  });
  return lastArea_ < GraphNode::kMostAreas;
}

NearestNode PathFinder::GetNearest(const Vector3& point, const NodeFilter& filter) {
  NearestNode best;
  float least = filter.limitsDistance ? maxNearestNodeDistance : std::numeric_limits<float>::infinity();
  for (auto& graph : graphs_) {
    if (!graph || !(filter.graphs >> graph->graphIndex_ & 1)) continue;
    NearestNode found = graph->GetNearest(point, filter);
    // The slower exact query runs only if the quick one returned a node that the filter refuses.
    if (found.node && !filter.Accepts(*found.node)) found = graph->GetNearestForce(point, filter);
    if (!found.node) continue;
    float distance = Distance(point, found.clampedPosition);
    // A node exactly at the limit still counts if nothing has been found yet. At equal distances,
    // the graph with the lower index wins.
    if (distance > least || (best.node && distance == least)) continue;
    least = distance;
    best = found;
  }
  return best;
}

const SearchRecord* PathFinder::FindInSearchTree(GraphNode& node) {
  return search_.Knows(node) ? &search_.Record(node) : nullptr;
}

// Requests.

void PathFinder::Request(const std::shared_ptr<Path>& path, Callback done) {
  waiting_.push_back({path, std::move(done)});
}

void PathFinder::Reset() {
  // Waiting requests are dropped without calling their callbacks.
  waiting_.clear();
  searching_ = false;
  graphs_.clear();
  afterScan_.clear();
  lastArea_ = 0;
}

void PathFinder::Step() {
  int budget = nodesPerFrame;
  while (budget > 0 && !waiting_.empty()) {
    auto path = waiting_.front().path.lock();
    if (path) {
      // The search also begins again if nodes have come or gone since it began.
      if (!searching_ || searchedChanges_ != nodeChanges_) Begin(*path);
      // The request stays at the front with searching_ set, so the next frame continues here.
      if (!Search(*path, budget)) return;
    }
    searching_ = false;
    // The entry leaves the queue before the callback runs, because the callback may call Request()
    // or Reset(), which change waiting_.
    Callback done = std::move(waiting_.front().done);
    waiting_.pop_front();
    if (!path) continue;
    try {
      done(*path);
    } catch (...) {
      LogException("PathFinder.Step");
    }
  }
}

// After an early return nothing has been pushed, and the first call of Search() ends the request.
void PathFinder::Begin(Path& path) {
  searching_ = true;
  searchedChanges_ = nodeChanges_;
  search_.Begin(nodeCount_);
  path.error.clear();
  UpdateAreas(path.graphs);
  NodeFilter filter;
  filter.graphs = path.graphs;
  filter.tags = path.traversableTags;
  NearestNode from = GetNearest(path.start, filter);
  if (!from.node) {
    path.error = "There is nothing to walk on near the start";
    return;
  }
  // If the end of the path cannot be reached, the path leads as near to it as possible.
  filter.area = from.node->Area();
  NearestNode to = GetNearest(path.end, filter);
  if (!to.node) {
    path.error = "There is nothing to walk on near the end";
    return;
  }
  clampedStart_ = GraphPoint(from.clampedPosition).ToWorld();
  clampedEnd_ = GraphPoint(to.clampedPosition).ToWorld();
  goalNode_ = to.node;
  path.goal = to.node->position;
  SearchRecord& first = search_.Record(*from.node);
  first.parent = nullptr;
  // Marks the record as belonging to this search. Otherwise a neighbour's Offer() would treat the
  // start as a node not yet reached.
  first.searchId = search_.Id();
  first.cost = 0;
  first.G = 0;
  first.H = path.Estimate(*from.node);
  search_.Push(first);
}

bool PathFinder::Search(Path& path, int& budget) {
  // Each request costs something, even if its path is short.
  budget -= 50;
  if (path.Failed()) return true;
  while (SearchRecord* record = search_.Pop()) {
    // Tested when the goal is popped, not when it is first reached, because a cheaper way to it
    // may turn up in between.
    if (record->node == goalNode_) {
      Finish(path);
      return true;
    }
    record->node->Open(path, *record, search_);
    // Checked only after opening: the popped node is no longer queued, and stopping before Open()
    // would lose its neighbours.
    if (--budget <= 0) return false;
  }
  path.error = "There is no way";
  return true;
}

void PathFinder::Finish(Path& path) {
  path.nodes.clear();
  for (SearchRecord* record = &search_.Record(*goalNode_); record; record = record->parent) {
    path.nodes.push_back(record->node);
  }
  std::reverse(path.nodes.begin(), path.nodes.end());
  path.points.clear();
  path.points.push_back(clampedStart_);
  // The clamped ends replace the first and last node: nodes A, B, C, D give start, B, C, end. A
  // single node gives just start and end.
  for (std::size_t i = 1; i + 1 < path.nodes.size(); i++) path.points.push_back(path.nodes[i]->position.ToWorld());
  path.points.push_back(clampedEnd_);
}

}  // namespace engine
