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

// Shows everything about one elf, beside the master or player whom it follows or is to follow.
class PetDetailWidget final : public PopupBaseType1 {
 public:
  enum class State : std::int32_t {
    None = 0,
    SetFollow = 1,  // the player may let the elf follow a master or themselves
    Packing = 2     // opened from the list of tokens; nothing about the elf can be changed
  };
  static constexpr std::string_view kID = "Pet/PetDetailWidget";

  static void Open(std::shared_ptr<ElfPetData> elf, State state = State::None,
                   std::shared_ptr<ChooseFollowPetData> choice = nullptr);
  // Opens the screen of the master or player whom the elf follows.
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

  // Set when this screen opens the list of masters. Closing that list then leads back into the town.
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
  // MayAct() and IsLeaderInScene() tell the player the reason if they return false.
  bool MayAct() const;
  bool IsLeaderInScene() const;
  engine::SceneObject* FindPetInTown() const;

  engine::SubscriptionSet subscribe;
};
