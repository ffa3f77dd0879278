#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>
#include <string>

namespace engine {
class Label;
}

// What the land on which the player stands is good for, by its rarity, its resources, its elf and its element.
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

  // Empty, with a line in the log, when the land does not say.
  static std::string GetLandMetaData(LandMeta meta);
  static bool IsHavingMetaData(LandMeta meta);

  void OnClickClose();

  void Start() override;
  void OnUpdateView() override;

  engine::Ref<engine::SceneObject> _landRarity;
  engine::Ref<engine::SceneObject> HT1, HT2, HT3;             // the headings: resources, elf, element
  engine::Ref<engine::Label> Skill1, Skill2, Skill3, Skill4;  // centre, left, right, rarity
  engine::Ref<engine::Label> ElfDes, ElementTitle, ElementDescription;

 private:
  static void SetSkillInfo(const std::string& name, engine::Label& label);
  void SetELFInfo();
  void SetEnviromentSkill();
};
