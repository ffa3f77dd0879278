#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// Jobs for the fruit trees of the town.
namespace Jobs {

void SetTreeData(const std::vector<std::shared_ptr<Kivra::Tree>>& treeList);
void ApplyTree();
void UpdateTreeData(const Changes<Kivra::TreeChangeBase>& changes);
void ApplyTree(const Changes<Kivra::TreeChangeBase>& changes);
engine::Routine ApplyTreeChange(Changes<Kivra::TreeChangeBase> changes);
// Lets the tree grow out of the ground, if it is on the shown land and does not stand there already.
void SproutTree(std::int64_t treeNo);

// Removes the first new state or removal of this tree from `changes` and returns it. nullptr if there is none.
std::shared_ptr<Kivra::TreeChangeBase> TakeTreeChange(Changes<Kivra::TreeChangeBase>& changes, std::int64_t treeNo);

}  // namespace Jobs
