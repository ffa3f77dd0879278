#include "game/jobs/AssetJobs.h"

#include "engine/platform/Log.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/ui/framework/WidgetManager.h"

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

engine::Routine Jobs::ApplyBarnItemSync(std::shared_ptr<Kivra::BarnInfo> barn) {
  DataManager::Instance().MyAvatar->SetStuffData(std::make_shared<StorageStuffData>(barn, true));
  if (WidgetManager::Instance().IsActive("Storage Widget")) engine::Pending("StorageWidget.UpdateStorageUpgrade");
  co_return;
}

engine::Routine Jobs::ApplyAvatarMoneyChange(std::vector<std::shared_ptr<Kivra::AvatarMoneyChangeBase>>) {
  engine::Pending("Jobs.ApplyAvatarMoneyChange");
  co_return;
}
