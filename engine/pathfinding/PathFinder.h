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

// Has the graphs and searches the requested paths one after the other, a part in each frame. The work of a frame is
// limited by a number of nodes, not by time, so that every device gives the answer in the same frame.
class PathFinder {
 public:
  using Callback = std::function<void(Path& path)>;

  static PathFinder& Active();

  // Puts the graph into the first free place of Graphs().
  template <class Graph>
  Graph& AddGraph(std::unique_ptr<Graph> graph) {
    Graph& added = *graph;
    Add(std::move(graph));
    return added;
  }
  // Destroys the graph and its nodes.
  void RemoveGraph(PathGraph& graph);
  // The places of removed graphs are nullptr.
  const std::vector<std::unique_ptr<PathGraph>>& Graphs() const { return graphs_; }

  // Scans all graphs, then calls the handlers of AddAfterScan().
  void Scan();
  // Scans only this graph, then calls the handlers of AddAfterScan().
  void Scan(PathGraph& graph);
  // Finds the areas, within which all walkable nodes can be reached from each other, and numbers them. Skips graphs
  // that have not changed or whose bit in `graphs` is 0. Called before each search, because ways often close while a
  // town is being built.
  void UpdateAreas(int graphs = -1);
  int AddAfterScan(std::function<void()> handler);
  void RemoveAfterScan(int handler);

  // Returns the nearest node that the filter accepts, in any of the filter's graphs.
  NearestNode GetNearest(const Vector3& point, const NodeFilter& filter = {});

  // Calls `done` later, never during this call. Drops the request without calling `done` when nobody holds `path` any
  // more.
  void Request(const std::shared_ptr<Path>& path, Callback done);
  // Called every frame. Continues the search for the requested paths.
  void Step();
  void Reset();

  float maxNearestNodeDistance = 100;
  std::array<std::string, 32> tagNames;
  int nodesPerFrame = 5000;  // about a millisecond

  // For drawing the graphs: shows the tree of the last search instead of the links.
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
  // Returns false if there are no more numbers for areas.
  bool FindAreas(PathGraph& graph);

  void Begin(Path& path);
  // Returns false if some of the search is left for the next frame.
  bool Search(Path& path, int& budget);
  void Finish(Path& path);

  std::vector<std::unique_ptr<PathGraph>> graphs_;
  std::vector<std::pair<int, std::function<void()>>> afterScan_;
  int lastAfterScan_ = 0;
  std::uint32_t lastArea_ = 0;  // the last number given to an area; graphs do not share numbers

  std::vector<int> freeNodeIndices_;
  std::size_t nodeCount_ = 0;
  std::uint32_t nodeChanges_ = 0;  // increases when nodes are created or destroyed

  std::deque<Waiting> waiting_;  // if `searching_`, the search for the first one has begun
  PathSearch search_;
  bool searching_ = false;
  std::uint32_t searchedChanges_ = 0;
  GraphNode* goalNode_ = nullptr;
  Vector3 clampedStart_, clampedEnd_;
};

}  // namespace engine
