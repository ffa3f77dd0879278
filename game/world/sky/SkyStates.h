#pragma once

#include "engine/scene/EnumTable.h"

#include <cstdint>

// The states of the sky. Three kinds of places have four weathers, each by day and by night. The last two places always
// have the same sky.
enum class E_SKY_STATE : std::int32_t {
  None = 0,
  Indoor_ClearDay = 1,
  Indoor_ClearNight,
  Indoor_RainyDay,
  Indoor_RainyNight,
  Indoor_SnowyDay,
  Indoor_SnowyNight,
  Indoor_SakuraDay,
  Indoor_SakuraNight,
  Outdoor_ClearDay = 9,
  Outdoor_ClearNight,
  Outdoor_RainyDay,
  Outdoor_RainyNight,
  Outdoor_SnowyDay,
  Outdoor_SnowyNight,
  Outdoor_SakuraDay,
  Outdoor_SakuraNight,
  WizardHouse_ClearDay = 17,
  WizardHouse_ClearNight,
  WizardHouse_RainyDay,
  WizardHouse_RainyNight,
  WizardHouse_SnowyDay,
  WizardHouse_SnowyNight,
  WizardHouse_SakuraDay,
  WizardHouse_SakuraNight,
  CameraBooth = 40,
  SceneAvatar = 50,
  Max = 51
};
ENUM_NAMES(E_SKY_STATE, None, Indoor_ClearDay, Indoor_ClearNight, Indoor_RainyDay, Indoor_RainyNight, Indoor_SnowyDay,
           Indoor_SnowyNight, Indoor_SakuraDay, Indoor_SakuraNight, Outdoor_ClearDay, Outdoor_ClearNight,
           Outdoor_RainyDay, Outdoor_RainyNight, Outdoor_SnowyDay, Outdoor_SnowyNight, Outdoor_SakuraDay,
           Outdoor_SakuraNight, WizardHouse_ClearDay, WizardHouse_ClearNight, WizardHouse_RainyDay,
           WizardHouse_RainyNight, WizardHouse_SnowyDay, WizardHouse_SnowyNight, WizardHouse_SakuraDay,
           WizardHouse_SakuraNight, CameraBooth, SceneAvatar, Max)
