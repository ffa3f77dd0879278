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

// A component in the models of parts that bring bones of their own, such as a tail or a braid.
class ReplaceBones final : public engine::Component {
 public:
  struct BoneData {
    std::string bone;
    std::string parent;  // in the character's skeleton
  };
  std::vector<BoneData> bones;
};

// A component of a skeleton's root. It knows the bones by name and binds clothes and other parts to them.
class CharacterBoneProxy final : public engine::Component {
 public:
  using Bones = std::vector<engine::Ref<engine::SceneObject>>;

  void Init(engine::SceneObject* rootBone);
  // Puts copies of the part's own bones into the skeleton, and adds them to `grafted`. They have to be destroyed
  // together with the part.
  void ReplaceBones(engine::SceneObject& part, Bones& grafted);
  void ShareBones(engine::SceneObject& part);
  // Returns the bone that holds things, or nullptr if the socket is not a hand.
  engine::SceneObject* GetSocketAcc(EquipmentSocket socket) const;
  engine::SceneObject* GetHips() const;

  // Called by events in the clips of the body. They are passed on to the tool in its hand.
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
