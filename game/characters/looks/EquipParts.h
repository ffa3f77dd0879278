#pragma once

#include "engine/scene/Component.h"
#include "game/design/EquipmentSocket.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace engine {
class Template;
}
class CharacterBoneProxy;

struct EquipPartData {
  EquipmentSocket socket = EquipmentSocket::Undefined;
  std::shared_ptr<engine::Template> prefab;
  std::int32_t rarity = 0;
};

// Dresses a skeleton that does not belong to a character, for portraits, previews and the mannequins of shops.
class EquipParts final : public engine::Component {
 public:
  void Start() override;

  // Adds a part. It replaces a part that has exactly the same slots.
  void SetData(const Kivra::Blueprint::Equipment& equipment);
  // Puts the parts on, and default ones in slots that need a part but have none. The skeleton is created by the first
  // call.
  void Load();
  void UnLoad();
  engine::SceneObject* BoneParent() const { return boneParent.Get(); }

  std::shared_ptr<engine::Template> prefabBone;
  std::vector<EquipPartData> datas;
  engine::Ref<engine::SceneObject> partParent;  // the parent of the skeleton, or nullptr for this object
  std::int32_t linkedHairType = 0, hairColorRefID = 0, skinColorRefID = 0, faceBundleNumber = 0;
  Kivra::Blueprint::Gender gender{};
  Kivra::Blueprint::EquipmentGrade clothGrade{};
  std::int32_t rarity = 1;
  bool guiLayer = false;  // the figure is visible to the cameras of screens
  bool loadOnStart = false;

 private:
  void ChangeEquipment(const EquipPartData& part);
  void LoadClothGradeEffect();

  engine::Ref<engine::SceneObject> boneParent;
  engine::Ref<CharacterBoneProxy> characterBoneProxy;
  std::vector<engine::Ref<engine::SceneObject>> partChilds;
};
