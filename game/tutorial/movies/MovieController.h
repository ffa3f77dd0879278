#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/scene/GOAction.h"
#include "game/tutorial/movies/MovieSetting.h"

#include <vector>

// A short scripted scene: the camera moves, people walk and talk, effects come and go. Its steps are in its template,
// under "Movie/" in the game's data. Destroying the object ends the movie.
class MovieController final : public engine::Component {
 public:
  // Waits until the player is free, and then plays all steps.
  engine::Routine PlayMovies();
  // Plays one step. Does nothing if something that the step needs is missing.
  static engine::Routine PlayMovie(MovieSetting step);

  static void NpcMoveTo(const MovieSetting& step);
  static void NpcSetPosition(const MovieSetting& step);

  void Start() override;
  void Update() override;

  std::vector<MovieSetting> movies;
  bool playNow = false;
  GOAction<>::Pointer onFinish;
  bool multiPlay = false;  // the movie can run during a lesson, and does not keep the player from acting
};
