#pragma once

#include "game/world/finds/FadingFind.h"
#include "schema/wire/Forward.h"

// A letter on the ground: sealed, or open until its time is over.
class LetterObject final : public FadingFind {
 public:
  void SetLetterStatus(Kivra::LetterState state, engine::DateTime willRemoveAt);
  void UpdateLetterStatus();

  Kivra::LetterState state{};

 protected:
  engine::SceneObject* FadingPart() const override;
  void OnDisappeared() override;
};

// The letter that offers an advert.
class LetterAdvertObject final : public FadingFind {
 public:
  void DisappearAndDestroy() { EnqueueDisappear(); }

 protected:
  engine::SceneObject* FadingPart() const override;
  void OnDisappeared() override;
};
