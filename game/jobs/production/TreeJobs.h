#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// The fruit trees of the town.
namespace Jobs {

void SetTreeData(const std::vector<std::shared_ptr<Kivra::Tree>>& treeList);
void ApplyTree();
void UpdateTreeData(const Changes<Kivra::TreeChangeBase>& changes);
void ApplyTree(const Changes<Kivra::TreeChangeBase>& changes);
engine::Routine ApplyTreeChange(Changes<Kivra::TreeChangeBase> changes);
// Lets a tree of the page that is shown grow out of the ground, unless it stands there already.
void SproutTree(std::int64_t treeNo);

// Out of a list that is applied tree by tree: the first new state or removal of that one, if there is any.
std::shared_ptr<Kivra::TreeChangeBase> TakeTreeChange(Changes<Kivra::TreeChangeBase>& changes, std::int64_t treeNo);

}  // namespace Jobs
