#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/scene/GOAction.h"
#include "game/world/movies/MovieSetting.h"

#include <vector>

// A short scripted scene in the town: the camera moves, people walk and talk, effects come and go, while the player
// only watches. Its steps stand in its template, under "Movie/" in the game's data. Destroying its object ends it.
class MovieController final : public engine::Component {
 public:
  // Waits until the player is free.
  engine::Routine PlayMovies();
  // A step that lacks what it needs does nothing.
  static engine::Routine PlayMovie(MovieSetting step);

  static void NpcMoveTo(const MovieSetting& step);
  static void NpcSetPosition(const MovieSetting& step);

  void Start() override;
  void Update() override;

  std::vector<MovieSetting> movies;
  bool playNow = false;
  GOAction<>::Pointer onFinish;
  bool multiPlay = false;  // one of several in a row: their caller keeps the player out
};
