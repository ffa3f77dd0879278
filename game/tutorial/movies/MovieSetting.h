#pragma once

#include "engine/math/Vector.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <string>

enum class E_EMOTION_STATE : std::int32_t;

// The `value` of a step is a number or not used, unless a comment says otherwise.
enum class E_MOVIE_ACTION : std::int32_t {
  Player_MoveTo,
  Player_Emotion,
  Npc_MoveTo,       // walks if the value is below 2, else runs
  Npc_SetPosition,  // design of a shop; empty for outdoors
  Npc_Train,
  Npc_Emotion,
  Npc_Disappear,
  Camera_Zoom,
  Camera_Player,
  Camera_Npc,
  Camera_LookAt,
  Camera_Angle,
  TalkAndWait,  // tag of a dialogue, also for the next two
  SpeakAndWait,
  Speak,
  Wait_ForSecond,
  Wait_PlayerArrive,
  Wait_NpcArrive,
  Player_LookCamera,
  Npc_LookCamera,
  Camera_Speed,
  ShopOpen,      // design of a shop that is still a ruin
  Npc_Style,     // designs of clothes, separated by semicolons
  Npc_Anim,      // name of a clip
  Camera_Shake,  // seconds for each swing; `position` is how far the camera swings
  Effect_Load,   // name of the effect, also for the next one
  Effect_Unload,
  Npc_Enter_Building,  // design of the building; `position` is inside
  Camera_SetPositionAndZoom,
  Player_SetPosition,
  Camera_ZoomSpeed,
  Camera_LookUp,
  Touch_Guide,
  Move_Outdoor
};

// One step of a movie.
struct MovieSetting {
  E_MOVIE_ACTION action{};
  std::int32_t npcRefID = 0;
  engine::Vector3 position;
  std::string value;
  E_EMOTION_STATE emotion{};
  Kivra::Blueprint::FacialExpressions face{};
};
