#include "game/characters/displays/PropDisplay.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<PropDisplay> declaredPropDisplay("PropDisplay");

static float Show(const char* operation) {
  engine::Pending(operation);
  return 1;
}

float PropDisplay::SetPropData(const Kivra::Blueprint::Artifact&) { return Show("PropDisplay.SetPropData"); }
float PropDisplay::SetSpecialtyData(const Kivra::Blueprint::Specialty&) { return Show("PropDisplay.SetSpecialtyData"); }
float PropDisplay::SetFurnitureData(const Kivra::Blueprint::Furniture&) { return Show("PropDisplay.SetFurnitureData"); }
float PropDisplay::SetFactorySkinData(const Kivra::Blueprint::FactorySkin&) {
  return Show("PropDisplay.SetFactorySkinData");
}
void PropDisplay::DestoryProp() { engine::Pending("PropDisplay.DestoryProp"); }
