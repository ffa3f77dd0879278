#pragma once

#include "engine/math/Vector.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <string>

enum class E_EMOTION_STATE : std::int32_t;

// The value of a step is a number unless something else is said.
enum class E_MOVIE_ACTION : std::int32_t {
  Player_MoveTo,
  Player_Emotion,
  Npc_MoveTo,       // below 2 it walks; otherwise it runs
  Npc_SetPosition,  // outdoors, or in the shop of that design
  Npc_Train,
  Npc_Emotion,
  Npc_Disappear,
  Camera_Zoom,
  Camera_Player,
  Camera_Npc,
  Camera_LookAt,
  Camera_Angle,
  TalkAndWait,  // these three take the tag of a dialogue
  SpeakAndWait,
  Speak,
  Wait_ForSecond,
  Wait_PlayerArrive,
  Wait_NpcArrive,
  Player_LookCamera,
  Npc_LookCamera,
  Camera_Speed,
  ShopOpen,      // the design of a shop that is still a ruin
  Npc_Style,     // designs of clothes, between semicolons
  Npc_Anim,      // a clip
  Camera_Shake,  // seconds; the position is how far
  Effect_Load,   // these two take the effect's name
  Effect_Unload,
  Npc_Enter_Building,  // its design; the position is inside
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
