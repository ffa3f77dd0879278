#include "game/jobs/AssetJobs.h"

#include "engine/platform/Log.h"

engine::Routine Jobs::AcquireAssets(engine::Vector2, AssetArgs, bool) {
  engine::Pending("Jobs.AcquireAssets");
  co_return;
}

engine::Routine Jobs::AcquireAssetsInField(engine::Vector3, float, AssetArgs, bool) {
  engine::Pending("Jobs.AcquireAssetsInField");
  co_return;
}

engine::Routine Jobs::ApplyAssets(AssetArgs) {
  engine::Pending("Jobs.ApplyAssets");
  co_return;
}

engine::Routine Jobs::ApplyNonAssets(NonAssetArgs) {
  engine::Pending("Jobs.ApplyNonAssets");
  co_return;
}
