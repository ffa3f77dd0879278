/*
 * Ties a piece of equipment to its design row and works out its slots once, when it is created.
 */
#include "game/characters/looks/EquipmentResource.h"

#include "schema/design/Clothing.h"

// The row must not be null. Socket reads EquipmentRef, not the parameter, which has been moved
// from by then; this relies on EquipmentRef being declared before Socket.
EquipmentResource::EquipmentResource(std::shared_ptr<const Kivra::Blueprint::Equipment> equipment)
    : EquipmentRef(std::move(equipment)), Socket(EquipmentExtensionMethods::GetSocket(*EquipmentRef)) {}

const std::string& EquipmentResource::ModelName() const { return EquipmentRef->Name(); }
const std::string& EquipmentResource::AnimSet() const { return EquipmentRef->AnimSet(); }
