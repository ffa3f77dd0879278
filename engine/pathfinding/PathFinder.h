#pragma once

#include "engine/pathfinding/NodeFilter.h"
#include "engine/pathfinding/Path.h"
#include "engine/pathfinding/PathGraph.h"
#include "engine/pathfinding/PathSearch.h"

#include <array>
#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace engine {

// Keeps the graphs and finds the ways that are asked for, one after the other and each frame a part. How far it gets in
// a frame is counted in nodes, not measured in time, so that every device gives the answer in the same frame.
class PathFinder {
 public:
  using Callback = std::function<void(Path& path)>;

  static PathFinder& Active();

  // A graph takes the first free place in the list.
  template <class Graph>
  Graph& AddGraph(std::unique_ptr<Graph> graph) {
    Graph& added = *graph;
    Add(std::move(graph));
    return added;
  }
  // Destroys it and its nodes.
  void RemoveGraph(PathGraph& graph);
  // Free places are empty.
  const std::vector<std::unique_ptr<PathGraph>>& Graphs() const { return graphs_; }

  // Scans all graphs and tells those who wait for it.
  void Scan();
  // The same for one graph; the others stay as they are.
  void Scan(PathGraph& graph);
  // Finds out what can be reached from where in those of the graphs that have changed since, and numbers the areas.
  // Each search begins with it: while a town is being built up, ways close all the time.
  void UpdateAreas(int graphs = -1);
  int AddAfterScan(std::function<void()> handler);
  void RemoveAfterScan(int handler);

  // The nearest node that the filter accepts, in any of its graphs.
  NearestNode GetNearest(const Vector3& point, const NodeFilter& filter = {});

  // Calls back in one of the next frames, never from here. A path that nobody else holds any more is not looked for.
  void Request(const std::shared_ptr<Path>& path, Callback done);
  // One frame's part of the work.
  void Step();
  void Reset();

  float maxNearestNodeDistance = 100;
  std::array<std::string, 32> tagNames;
  int nodesPerFrame = 5000;  // about a millisecond

  // For the drawing of graphs: the tree of the last search instead of the links.
  bool showSearchTree = false;
  const SearchRecord* FindInSearchTree(GraphNode& node);

 private:
  friend class GraphNode;

  struct Waiting {
    std::weak_ptr<Path> path;
    Callback done;
  };

  void Add(std::unique_ptr<PathGraph> graph);
  int TakeNodeIndex();
  void GiveBackNodeIndex(int index);
  void FinishScan();
  // False when the numbers ran out.
  bool FindAreas(PathGraph& graph);

  void Begin(Path& path);
  // False when there is work left for the next frame.
  bool Search(Path& path, int& budget);
  void Finish(Path& path);

  std::vector<std::unique_ptr<PathGraph>> graphs_;
  std::vector<std::pair<int, std::function<void()>>> afterScan_;
  int lastAfterScan_ = 0;
  std::uint32_t lastArea_ = 0;  // no two graphs use the same number

  std::vector<int> freeNodeIndices_;
  std::size_t nodeCount_ = 0;
  std::uint32_t nodeChanges_ = 0;  // counts up when nodes come or go

  std::deque<Waiting> waiting_;  // the first one is under way when `searching_`
  PathSearch search_;
  bool searching_ = false;
  std::uint32_t searchedChanges_ = 0;
  GraphNode* goalNode_ = nullptr;
  Vector3 clampedStart_, clampedEnd_;
};

}  // namespace engine
