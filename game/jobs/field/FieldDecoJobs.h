#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// Jobs for the decorations and tiles in the town.
namespace Jobs {

void SetFieldDecoData(const std::vector<std::shared_ptr<Kivra::FieldDeco>>& fieldDecoList);
void ApplyFieldDeco();
engine::Routine ApplyFieldDecoChange(Changes<Kivra::FieldDecoChangeBase> changes);

}  // namespace Jobs
