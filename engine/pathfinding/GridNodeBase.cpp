#include "engine/pathfinding/GridNodeBase.h"

#include "engine/pathfinding/PathSearch.h"

namespace engine {

void GridNodeBase::AddConnection(GraphNode& to, std::uint32_t cost) {
  RemoveConnection(to);
  connections_.push_back({&to, cost});
}

void GridNodeBase::RemoveConnection(const GraphNode& to) {
  std::erase_if(connections_, [&](const Connection& connection) { return connection.to == &to; });
}

void GridNodeBase::GetConnections(const std::function<void(GraphNode&)>& visit) {
  for (std::size_t i = 0; i < connections_.size(); i++) visit(*connections_[i].to);
}

void GridNodeBase::ClearConnections(bool alsoReverse) {
  for (const Connection& connection : connections_) {
    auto* other = alsoReverse ? dynamic_cast<GridNodeBase*>(connection.to) : nullptr;
    if (other && other != this) other->RemoveConnection(*this);
  }
  connections_.clear();
}

void GridNodeBase::FloodFill(std::vector<GraphNode*>& stack, std::uint32_t area) {
  for (const Connection& connection : connections_) {
    if (connection.to->Area() == area) continue;
    connection.to->SetArea(area);
    stack.push_back(connection.to);
  }
}

void GridNodeBase::Open(Path& path, SearchRecord& record, PathSearch& search) {
  for (const Connection& connection : connections_) search.Offer(path, record, *connection.to, connection.cost);
}

void GridNodeBase::UpdateRecursiveG(Path& path, SearchRecord& record, PathSearch& search) {
  record.UpdateG(path);
  search.Push(record);
  for (const Connection& connection : connections_) {
    SearchRecord& next = search.Record(*connection.to);
    if (next.parent == &record && next.searchId == search.Id()) connection.to->UpdateRecursiveG(path, next, search);
  }
}

}  // namespace engine
