/*
 * Ties a name plate's data to its scene object and keeps the text on the plate in step with the
 * data.
 */
#include "game/world/decorations/NamePlateController.h"

#include "game/data/grid/Grid.h"
#include "game/data/town/NamePlateData.h"
#include "game/world/decorations/Decorations.h"
#include "schema/design/Artifact.h"

NamePlateController::NamePlateController(std::shared_ptr<NamePlateData> data)
    : HolderController({}, GridOccupants::Prop) {
  SetData(std::move(data));
  Placement = Decorations::PlacementOf(*Data);
}

void NamePlateController::SetData(std::shared_ptr<NamePlateData> data) {
  Data = std::move(data);
  SetID({IdentifierType::NamePlate, Data->ArtifactID});
  // Has no effect in the constructor, where Object is still null. It matters when a plate that is
  // already shown gets new data.
  UpdateDesc();
}

void NamePlateController::UpdateDesc() {
  if (Object) Object->SetDescText(Data->NamePlateDesc);
}

void NamePlateController::OnLoad() {
  engine::SceneObject* container = FieldDecoObject::CreateContainer();
  if (!container) return;
  Object = GOHelper::GetOrAddComponent<NamePlateObject>(container);
  Object->SetResourceInfo(*Data->ArtifactRef);
  // Brings in the text that SetData() could not show before the object existed.
  UpdateDesc();
  Show(Data->ArtifactRef->ID());
}
