#include "game/jobs/GuildJobs.h"

#include "engine/platform/Log.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/social/AssoicationData.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/ground/Ground.h"
#include "schema/wire/Association.h"
#include "schema/wire/Barn.h"
#include "schema/wire/Silo.h"

engine::Routine Jobs::ApplyMyAssoicaData(std::shared_ptr<Kivra::AssociationBag> bag) {
  AssoicationData& guild = *DataManager::Instance().AssoicationData;
  guild.SetAssociationId(bag->AssociationId());
  guild.AssociationBag = bag;
  bool isMember = bag->AssociationId() != 0;
  guild.AssBarn = std::make_shared<StorageStuffData>(isMember ? bag->Barn() : nullptr, false);
  guild.AssSilo = std::make_shared<StorageStuffData>(isMember ? bag->Silo() : nullptr);
  guild.MyPermissions = bag->AssociationPermissions();
  guild.SyncApplyData();
  co_return;
}

engine::Routine Jobs::ChangeGuildIcon() {
  co_yield engine::WaitForSeconds(1);
  if (Ground* ground = GameManager::Scene->GetGround()) ground->ChangeGuildBoardValue();
}
