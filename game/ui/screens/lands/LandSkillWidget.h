#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>
#include <string>

namespace engine {
class Label;
}

// Shows the advantages of the land that the player is on: those of its rarity, resources, elf and element.
class LandSkillWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Land Skill Widget";

  enum class LandMeta : std::int32_t {
    Classification,
    Rarity,
    Attribute,
    Elf,
    EnvironmentMain,
    EnvironmentSub,
    UniqueItem,
    ResourceCenter,
    ResourceRight,
    ResourceLeft,
    Name,
    Image,
    ExpirationDate,
    Description,
    None
  };

  // Returns an empty string and logs an error if the land has no such entry.
  static std::string GetLandMetaData(LandMeta meta);
  static bool IsHavingMetaData(LandMeta meta);

  void OnClickClose();

  void Start() override;
  void OnUpdateView() override;

  engine::Ref<engine::SceneObject> _landRarity;
  engine::Ref<engine::SceneObject> HT1, HT2, HT3;             // headings of resources, elf and element
  engine::Ref<engine::Label> Skill1, Skill2, Skill3, Skill4;  // resources at the centre, left and right; rarity
  engine::Ref<engine::Label> ElfDes, ElementTitle, ElementDescription;

 private:
  static void SetSkillInfo(const std::string& name, engine::Label& label);
  void SetELFInfo();
  void SetEnviromentSkill();
};
