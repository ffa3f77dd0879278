/*
 * Ties one decoration's data to its identity, its placement and its scene object, which OnLoad()
 * builds from an empty container.
 */
#include "game/world/decorations/FieldDecoController.h"

#include "game/data/grid/Grid.h"
#include "game/data/town/ArtifactData.h"
#include "game/world/decorations/Decorations.h"
#include "schema/design/Artifact.h"

FieldDecoController::FieldDecoController(std::shared_ptr<ArtifactData> data)
    : HolderController({}, GridOccupants::Prop) {
  // Must come first, because the placement is worked out from Data.
  SetData(std::move(data));
  Placement = Decorations::PlacementOf(*Data);
}

void FieldDecoController::SetData(std::shared_ptr<ArtifactData> data) {
  Data = std::move(data);
  SetID({IdentifierType::FieldDeco, Data->ArtifactID});
}

void FieldDecoController::OnLoad() {
  engine::SceneObject* container = FieldDecoObject::CreateContainer();
  if (!container) return;
  Object = GOHelper::GetOrAddComponent<FieldDecoObject>(container);
  // Gives the object the model name and bundle number that its CreateModel() reads, so it has to
  // come before Show().
  Object->SetResourceInfo(*Data->ArtifactRef);
  Show(Data->ArtifactRef->ID());
}
