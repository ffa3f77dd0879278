/*
 * Declares the clips, speeds, shadow sizes and house sockets that pet models carry, and looks up a
 * house's sockets by name. An InPetHouseAnim names its place by `socketName`, the same kind of
 * name that GetSocket() compares with the names of the objects in `sockets`.
 */
#include "game/world/traits/marks/PetTraits.h"

#include "engine/animation/Animation.h"
#include "engine/platform/log/Log.h"
#include "engine/scene/Declare.h"

// This is a record within TraitPetAnim and not a component. Statics of one source file are
// initialized from top to bottom, so it is declared before TraitPetAnim, whose `restSet` and `eat`
// consist of it.
static const engine::DeclaresRecord<TraitPetAnim::InPetHouseAnim> declaredInPetHouseAnim(
    "InPetHouseAnim", [](auto& type) {
      using Record = TraitPetAnim::InPetHouseAnim;
      type.Field("socketName", &Record::socketName);
      type.Field("startClip", &Record::startClip);
      type.Field("idleClip", &Record::idleClip);
      type.Field("endClip", &Record::endClip);
      type.Field("loop", &Record::loop);
      type.Field("idleRange", &Record::idleRange);
    });

static const engine::Declares<TraitPetAnim> declaredTraitPetAnim("TraitPetAnim", [](auto& type) {
  type.Field("restSet", &TraitPetAnim::restSet);
  type.Field("eat", &TraitPetAnim::eat);
  type.Field("idleClip", &TraitPetAnim::idleClip);
  type.Field("walkClip", &TraitPetAnim::walkClip);
  type.Field("runClip", &TraitPetAnim::runClip);
  type.Field("skillClips", &TraitPetAnim::skillClips);
  type.Field("turnSpeed", &TraitPetAnim::turnSpeed);
  type.Field("walkSpeed", &TraitPetAnim::walkSpeed);
  type.Field("runSpeed", &TraitPetAnim::runSpeed);
});

static const engine::Declares<TraitPetFX> declaredTraitPetFX("TraitPetFX", [](auto& type) {
  type.Field("shadowWidth", &TraitPetFX::shadowWidth);
  type.Field("shadowHeight", &TraitPetFX::shadowHeight);
  type.Field("fxOffsetOnHead", &TraitPetFX::fxOffsetOnHead);
});

static const engine::Declares<TraitPetHouse> declaredTraitPetHouse("TraitPetHouse", [](auto& type) {
  type.Field("sockets", &TraitPetHouse::sockets);
  type.Field("shadowPlay", &TraitPetHouse::shadowPlay);
  type.Field("anim", &TraitPetHouse::anim);
  type.Field("fallbackClip", &TraitPetHouse::fallbackClip);
});

// Searches the list in order, so the first of several sockets with the same name wins. Entries
// without an object are skipped, and an empty list ends in the error as well.
engine::SceneObject* TraitPetHouse::GetSocket(std::string_view socketName) const {
  for (const auto& socket : sockets) {
    if (socket && socket->Name() == socketName) return socket.Get();
  }
  engine::LogError("Cannot find socket {0} in PetHouse {1}", socketName, object->Name());
  return nullptr;
}
