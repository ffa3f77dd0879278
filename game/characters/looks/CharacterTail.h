#pragma once

#include "game/world/traits/PoolableComponent.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <unordered_map>

namespace engine {
class Animation;
class SkinnedMeshRenderer;
}  // namespace engine
class CharacterBase;
class TraitCharacterTail;
enum class CharacterAnimState : std::int32_t;

// A tail with its own clips, which follow those of the character that wears it. It is hidden while the character rests
// on a prop, such as a seat.
class CharacterTail final : public PoolableComponent {
 public:
  void OnLoadPool() override;
  void OnFreePool() override { actor = nullptr; }
  void Update() override;

  void PlayAnim(std::string_view clip);

 private:
  void LoadClips(const TraitCharacterTail& trait);

  engine::Ref<CharacterBase> actor;
  engine::Ref<engine::Animation> tailAnim;
  engine::Ref<engine::SkinnedMeshRenderer> meshRenderer;
  CharacterAnimState lastAnimState{};
  Kivra::Blueprint::Gender gender{};
  std::unordered_map<std::string, std::string> clipNames;
};
