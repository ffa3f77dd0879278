#pragma once

// Something that a character can be doing. (The beginning of it.)
class CharacterStateBase {
 public:
  virtual ~CharacterStateBase() = default;
};

// Rejoices at a new level.
class CharacterStateLevelUp final : public CharacterStateBase {};
