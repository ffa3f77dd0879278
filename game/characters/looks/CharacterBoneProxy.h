#pragma once

#include "engine/scene/Component.h"
#include "game/design/EquipmentSocket.h"

#include <map>
#include <string>
#include <vector>

namespace engine {
class SkinnedMeshRenderer;
}
class SkinnedMeshBones;

// In the model of a part that brings bones of its own: a tail, a braid.
class ReplaceBones final : public engine::Component {
 public:
  struct BoneData {
    std::string bone;
    std::string parent;  // in the skeleton
  };
  std::vector<BoneData> bones;
};

// On the root of a skeleton: knows its bones by name, and binds to them what is worn.
class CharacterBoneProxy final : public engine::Component {
 public:
  using Bones = std::vector<engine::Ref<engine::SceneObject>>;

  void Init(engine::SceneObject* rootBone);
  // Puts copies of the part's own bones into the skeleton. They are to go when the part goes.
  void ReplaceBones(engine::SceneObject& part, Bones& grafted);
  void ShareBones(engine::SceneObject& part);
  // The bone that holds things; only the hands have one.
  engine::SceneObject* GetSocketAcc(EquipmentSocket socket) const;
  engine::SceneObject* GetHips() const;

  // Events of the body's clips that are meant for the tool in its hand.
  void OnReady() { TellTools("OnReady"); }
  void OnSpray() { TellTools("OnSpray"); }
  void OnReturn() { TellTools("OnReturn"); }

  engine::Ref<engine::SceneObject> RootBone;

 private:
  void Index(engine::SceneObject& bone);
  void TellTools(const char* operation) const;
  void Bind(engine::SkinnedMeshRenderer& mesh, const SkinnedMeshBones& names) const;
  engine::SceneObject* FindBone(const std::string& name) const;

  std::map<EquipmentSocket, engine::Ref<engine::SceneObject>> socketAccs;
  std::map<std::string, engine::Ref<engine::SceneObject>> allBones;
};
