/*
 * Keeps the extra links of a grid node in a list that is created with the first link, and lets
 * area filling and path search follow them. During a search, Open() offers the linked nodes, and
 * UpdateRecursiveG() passes a cheaper cost on to those reached through this one.
 */
#include "engine/pathfinding/GridNodeBase.h"

#include "engine/pathfinding/PathSearch.h"

namespace engine {

void GridNodeBase::AddConnection(GraphNode& to, std::uint32_t cost) {
  RemoveConnection(to);
  if (!connections_) connections_ = std::make_unique<std::vector<Connection>>();
  connections_->push_back({&to, cost});
}

void GridNodeBase::RemoveConnection(const GraphNode& to) {
  if (connections_) std::erase_if(*connections_, [&](const Connection& connection) { return connection.to == &to; });
}

void GridNodeBase::GetConnections(const std::function<void(GraphNode&)>& visit) {
  // Looks up the list again in each round, so the loop stays valid even if `visit` adds or removes
  // links.
  for (std::size_t i = 0; i < Connections().size(); i++) visit(*Connections()[i].to);
}

void GridNodeBase::ClearConnections(bool alsoReverse) {
  for (const Connection& connection : Connections()) {
    auto* other = alsoReverse ? dynamic_cast<GridNodeBase*>(connection.to) : nullptr;
    // A link to itself is skipped, since removing it here would change the list during the loop.
    if (other && other != this) other->RemoveConnection(*this);
  }
  connections_.reset();
}

void GridNodeBase::FloodFill(std::vector<GraphNode*>& stack, std::uint32_t area) {
  for (const Connection& connection : Connections()) {
    if (connection.to->Area() == area) continue;
    connection.to->SetArea(area);
    stack.push_back(connection.to);
  }
}

void GridNodeBase::Open(Path& path, SearchRecord& record, PathSearch& search) {
  for (const Connection& connection : Connections()) search.Offer(path, record, *connection.to, connection.cost);
}

void GridNodeBase::UpdateRecursiveG(Path& path, SearchRecord& record, PathSearch& search) {
  record.UpdateG(path);
  search.Push(record);
  for (const Connection& connection : Connections()) {
    SearchRecord& next = search.Record(*connection.to);
    // Follows only nodes whose current best way comes from here. The id is compared too, because a
    // record from another search may still name this parent.
    if (next.parent == &record && next.searchId == search.Id()) connection.to->UpdateRecursiveG(path, next, search);
  }
}

}  // namespace engine
