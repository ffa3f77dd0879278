#include "game/data/town/production/FactorySkinData.h"

#include "game/design/BlueprintStorage.h"
#include "schema/design/Factory.h"

void FactorySkinData::SetSkinData(std::int32_t skinRef, bool apply) {
  FactorySkinID = skinRef;
  Apply = apply;
  FactorySkinRef = BlueprintStorage::Instance().Tables.FactorySkin->Item(skinRef);
}
