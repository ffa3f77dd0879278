/*
 * Links a scene object to the identifier of what it shows and derives a display name from that.
 * The identifier is either fixed or copied from a reactive value whenever that value reports a
 * change.
 */
#include "game/world/helpers/Identity.h"

#include "engine/scene/Declare.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "schema/design/Npc.h"
#include "schema/text/World.h"

static const engine::Declares<Identity> declaredIdentity("Identity", [](auto& type) {
  type.Field("refID", &Identity::refID);
  type.Field("objectTag", &Identity::objectTag);
});

InstanceID Identity::Of(const engine::SceneObject* object) {
  auto* identity = object ? object->GetComponent<Identity>() : nullptr;
  return identity ? identity->ID() : InstanceID();
}

void Identity::Set(const InstanceID& id, std::int32_t designId) {
  // Ended first, so that a value followed earlier cannot overwrite the new identifier.
  following_.End();
  instanceID = id;
  refID = designId;
}

void Identity::Set(const engine::ReactiveValue<InstanceID>& id, std::int32_t designId) {
  // The lambda may hold `this` because the subscription is a member and ends with the component.
  following_ = id.Subscribe([this](const InstanceID& current) { instanceID = current; });
  refID = designId;
}

std::string Identity::GetUIName() const {
  if (instanceID.idType == IdentifierType::Avatar) {
    // An avatar without data falls through to "Unnamed".
    if (auto avatar = GetOrNull(DataManager::Instance().Avatars, instanceID.id)) return avatar->Nickname.Value();
  }
  if (instanceID.idType == IdentifierType::Npc && refID != 0) {
    auto& npcs = Designs().Npc;
    return BlueprintExtensions::L10N(npcs ? npcs->Item(refID) : nullptr)->ExtName();
  }
  return "Unnamed";
}
