#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// The decorations and the tiles that the player has laid out in the town.
namespace Jobs {

void SetFieldDecoData(const std::vector<std::shared_ptr<Kivra::FieldDeco>>& fieldDecoList);
void ApplyFieldDeco();
engine::Routine ApplyFieldDecoChange(Changes<Kivra::FieldDecoChangeBase> changes);

}  // namespace Jobs
