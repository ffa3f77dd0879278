/*
 * Ties a site's data to its scene object: the constructor fixes the cells, OnLoad() makes the
 * container and shows the model, and UpdatePhysics() sets it at ground height. Object is null
 * until OnLoad() succeeds and again after ForgetHolder(), so the methods that use it later test it
 * first.
 */
#include "game/world/decorations/SiteController.h"

#include "game/core/GameManager.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/grid/Grid.h"
#include "game/data/town/SiteData.h"
#include "game/foundation/LayerDef.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/decorations/SiteManager.h"
#include "game/world/helpers/MathFunctions.h"
#include "schema/design/Building.h"

SiteController::SiteController(std::shared_ptr<SiteData> data)
    : HolderController({IdentifierType::Site, data->SlotId}, GridOccupants::Site), Data(std::move(data)) {
  Placement = PlacementData(true, Data->GridPos, Data->Direction, 0);
  Placement.SetSizeOffset(Data->SiteRef->Area(), Data->SiteRef->PivotOffset());
}

void SiteController::OnLoad() {
  engine::SceneObject* container = ResourceHelper::CreateSite(0, "+Site", GameManager::Scene->WildGroup.Get());
  if (!container) return;
  Object = GOHelper::GetOrAddComponent<SiteObject>(container);
  Object->modelName = Data->SiteRef->Name();
  Object->modelID = Data->SiteRef->ID();
  Object->modelAsyncLoad = true;
  Show(Data->SiteRef->ID());
}

void SiteController::UpdatePhysics(bool) {
  if (!Object) return;
  engine::Vector2 place = Placement.GetLogicPos();
  Put(*Object, place, MathFunctions::GetRaycastHeightByLogicPos(place, LayerDef::maskForGroundHeight, Object->object));
}

// Without a scene object there is nothing to sink, so the opening is finished at once. Otherwise
// the object calls FinishOpening() itself when it is done.
void SiteController::OpenSite() { Object ? Object->OpenSite() : SiteManager::Instance().FinishOpening(ID()); }

void SiteController::ApplyQualitySetting() {
  if (Object) Object->ApplyQualitySetting();
}
