#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// The fruit trees of the town.
namespace Jobs {

void SetTreeData(const std::vector<std::shared_ptr<Kivra::Tree>>& treeList);
void ApplyTree();
engine::Routine ApplyTreeChange(Changes<Kivra::TreeChangeBase> changes);

}  // namespace Jobs
