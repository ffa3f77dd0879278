#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>
#include <memory>
#include <string_view>

namespace engine {
class Grid;
class Label;
class ProgressBar;
class Sprite;
}  // namespace engine
class ElfPetData;
class ElfPetLookView;
class MasterLookView;
class PlayerLookView;
class TButtonEnabler;
enum class ElfPetFollowTarget;
struct ChooseFollowPetData;

// All about one elf, beside the one whom it follows or is to follow.
class PetDetailWidget final : public PopupBaseType1 {
 public:
  enum class State : std::int32_t {
    None = 0,
    SetFollow = 1,  // it is offered to somebody
    Packing = 2     // it is only to be looked at
  };
  static constexpr std::string_view kID = "Pet/PetDetailWidget";

  static void Open(std::shared_ptr<ElfPetData> elf, State state = State::None,
                   std::shared_ptr<ChooseFollowPetData> choice = nullptr);
  // To the master's screen, or to the player's own.
  static void ChangeToFollowTargetUI(ElfPetFollowTarget followTarget, std::int64_t masterId);

  void UpdateView();
  void OnClickClose() { Hide(); }
  void OnClickSetFollow();
  void OnClickCancelFollow();
  void OnClickGoPet();
  void OnClickFeed();
  void OnClickCharacterAppearence();

  void Start() override;
  void OnUpdateView() override;
  void OnBeginShrink() override;

  // The list of masters was opened from here: when it closes, the player is back in the town.
  static inline bool IsHideMater = false;

  engine::Ref<engine::Label> Name, NFTID, ExpCount, Level;
  engine::Ref<engine::Sprite> Quality, Attr;
  engine::Ref<engine::ProgressBar> ExpBar;
  engine::Ref<engine::Grid> SkillGrid;
  engine::Ref<TButtonEnabler> BtnSetFollow, BtnGoPet, BtnCancelFollow, BtnFeed;
  engine::Ref<ElfPetLookView> lookView;
  engine::Ref<PlayerLookView> playerLookView;
  engine::Ref<MasterLookView> masterLookView;
  engine::Ref<engine::SceneObject> targetCharacterEmpty;

  State state = State::None;
  std::shared_ptr<ElfPetData> elfPet;
  std::shared_ptr<ChooseFollowPetData> chooseFollowPetData;

 private:
  bool IsOffered() const { return state == State::SetFollow && chooseFollowPetData; }
  void UpdateCharacterAppearence();
  void UpdateSkillPage();
  void UpdateButtonState();
  // These tell the player why not.
  bool MayAct() const;
  bool IsLeaderInScene() const;
  engine::SceneObject* FindPetInTown() const;

  engine::SubscriptionSet subscribe;
};
