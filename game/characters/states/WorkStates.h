#pragma once

#include "game/characters/CharacterState.h"
#include "game/foundation/scene/GOAction.h"

#include <functional>
#include <memory>

class AnimalController;
class DailyGiftController;
class FarmController;
class FieldPetController;
class LemurGemController;
class LetterAdvertController;
class LetterController;
class LivestockController;
class PackageController;
class ShellfishController;
class TreeController;

// Base of the states in which a character works on a thing in the town. Other players' characters only show the work.
// The thing may be removed meanwhile. Most states call a handler when they are left, even if the work was interrupted.
class CharacterStateWork : public CharacterState {
 public:
  // Whether this client does the work or only shows the work of another player.
  enum class ActionState { None, DoAction, SyncAction };

 protected:
  using CharacterState::CharacterState;

  // Both do nothing if `thing` is nullptr.
  void Face(const engine::SceneObject* thing);
  void Deselect(engine::SceneObject* thing);

  // Does nothing if the character already holds this tool.
  void TakeTool(std::int32_t equipmentRefID);
  void PutToolAway();
  float Play(std::string_view clip);
  // Calls the handler and clears it. Does not call it if the character is being destroyed.
  void Finish(Core::Action<>& handler);
  void Finish(GOAction<>::Pointer& handler);

  ActionState actionState = ActionState::None;
};

// -- Fields and trees.

class CharacterStateAxCut final : public CharacterStateWork {
 public:
  CharacterStateAxCut(std::weak_ptr<TreeController> treeCtrl, Core::Action<> afterActionHandler)
      : CharacterStateWork(E_CHARACTER_STATE::AX_STRIKE), treeCtrl(treeCtrl), afterActionHandler(afterActionHandler) {}
  engine::Routine Run() override;
  void Leave() override { Finish(afterActionHandler); }

 private:
  std::weak_ptr<TreeController> treeCtrl;
  Core::Action<> afterActionHandler;
};

class CharacterStateShakeTree final : public CharacterStateWork {
 public:
  CharacterStateShakeTree(std::weak_ptr<TreeController> treeCtrl, Core::Action<> actionHandler)
      : CharacterStateWork(E_CHARACTER_STATE::SHAKE_TREE), treeCtrl(treeCtrl), actionHandler(actionHandler) {}
  engine::Routine Run() override;
  void Leave() override;

 private:
  std::weak_ptr<TreeController> treeCtrl;
  Core::Action<> actionHandler;
};

class CharacterStateWateringCrop final : public CharacterStateWork {
 public:
  CharacterStateWateringCrop(std::weak_ptr<FarmController> farmCtrl, std::int32_t equipmentRefID,
                             GOAction<>::Pointer afterHandler)
      : CharacterStateWork(E_CHARACTER_STATE::WATERING_CROP),
        farmCtrl(farmCtrl),
        equipmentRefID(equipmentRefID),
        afterHandler(afterHandler) {}
  engine::Routine Run() override;
  void Leave() override;

 private:
  // Plays the clip and shows water on the plot meanwhile. Returns the seconds that this takes.
  float Spray(std::string_view clip);

  std::weak_ptr<FarmController> farmCtrl;
  std::int32_t equipmentRefID;
  GOAction<>::Pointer afterHandler;
};

// Base of the states for helping with a tree or a pet, which takes no time. The handler is only called if no other
// player has helped before.
class CharacterStateHelp : public CharacterStateWork {
 public:
  void Leave() override;

 protected:
  CharacterStateHelp(E_CHARACTER_STATE id, Core::Action<> afterHandler)
      : CharacterStateWork(id), afterHandler(afterHandler) {}
  void Help(engine::SceneObject* thing, bool needsHelp);

 private:
  Core::Action<> afterHandler;
};

class CharacterStateWateringTree final : public CharacterStateHelp {
 public:
  CharacterStateWateringTree(std::weak_ptr<TreeController> treeCtrl, std::int32_t /*equipmentRefID*/,
                             Core::Action<> afterHandler)
      : CharacterStateHelp(E_CHARACTER_STATE::WATERING_CROP, afterHandler), treeCtrl(treeCtrl) {}
  engine::Routine Run() override;

 private:
  std::weak_ptr<TreeController> treeCtrl;
};

// -- Animals.

class CharacterStatePetCare final : public CharacterStateHelp {
 public:
  CharacterStatePetCare(std::weak_ptr<FieldPetController> fieldPetCtrl, std::int32_t /*equipmentRefID*/,
                        Core::Action<> afterHandler)
      : CharacterStateHelp(E_CHARACTER_STATE::PET_CARE, afterHandler), fieldPetCtrl(fieldPetCtrl) {}
  engine::Routine Run() override;

 private:
  std::weak_ptr<FieldPetController> fieldPetCtrl;
};

// Feeds an animal of a ranch or takes its product.
class CharacterStateTendLivestock : public CharacterStateWork {
 public:
  engine::Routine Run() override;
  void Leave() override;

 protected:
  CharacterStateTendLivestock(std::weak_ptr<LivestockController> livestockCtrl, bool feeds, Core::Action<> afterHandler)
      : CharacterStateWork(E_CHARACTER_STATE::FEED_LIVESTOCK),
        livestockCtrl(livestockCtrl),
        feeds(feeds),
        afterHandler(afterHandler) {}

 private:
  // Returns false if the animal is not hungry when it is to be fed, or has no product when that is to be taken.
  bool Tend();

  std::weak_ptr<LivestockController> livestockCtrl;
  bool feeds;
  Core::Action<> afterHandler;
};

class CharacterStateFeedLivestock final : public CharacterStateTendLivestock {
 public:
  CharacterStateFeedLivestock(std::weak_ptr<LivestockController> livestockCtrl, Core::Action<> afterFeedHandler)
      : CharacterStateTendLivestock(livestockCtrl, true, afterFeedHandler) {}
};

class CharacterStateGatherLivestock final : public CharacterStateTendLivestock {
 public:
  CharacterStateGatherLivestock(std::weak_ptr<LivestockController> livestockCtrl, Core::Action<> afterGatherHandler)
      : CharacterStateTendLivestock(livestockCtrl, false, afterGatherHandler) {}
};

// Chases a wild animal away with the slingshot and tells the server.
class CharacterStateKickWildAnimal final : public CharacterStateWork {
 public:
  CharacterStateKickWildAnimal(std::weak_ptr<AnimalController> animalCtrl, std::int32_t equipmentRefID, bool uiToBasic)
      : CharacterStateWork(E_CHARACTER_STATE::KICK_WILDANIMAL),
        animalCtrl(animalCtrl),
        equipmentRefID(equipmentRefID),
        uiToBasic(uiToBasic) {}
  engine::Routine Run() override;
  void Leave() override;

 private:
  // Plays the shot and returns its length in seconds.
  float Aim();
  void Hit();

  std::weak_ptr<AnimalController> animalCtrl;
  std::int32_t equipmentRefID;
  bool uiToBasic;
};

class CharacterStateJumpOverRanch final : public CharacterStateWork {
 public:
  CharacterStateJumpOverRanch() : CharacterStateWork(E_CHARACTER_STATE::JUMP_OVER_RANCH) {}
  engine::Routine Run() override;
};

// -- Things that the player finds.

class CharacterStatePickShellfish final : public CharacterStateWork {
 public:
  CharacterStatePickShellfish(std::weak_ptr<ShellfishController> ctrl, Core::Action<> afterActionHandler)
      : CharacterStateWork(E_CHARACTER_STATE::PICK_UP), ctrl(ctrl), afterActionHandler(afterActionHandler) {}
  engine::Routine Run() override;
  void Leave() override { Finish(afterActionHandler); }

 private:
  std::weak_ptr<ShellfishController> ctrl;
  Core::Action<> afterActionHandler;
};

// Picks up a thing that lies on the ground.
class CharacterStatePickUpFind : public CharacterStateWork {
 public:
  engine::Routine Run() override;

 protected:
  CharacterStatePickUpFind() : CharacterStateWork(E_CHARACTER_STATE::PICK_UP) {}
  virtual engine::SceneObject* Find() const = 0;
  // Called when the character has picked the thing up.
  virtual void OnPicked() = 0;
};

class CharacterStatePickUpPackage final : public CharacterStatePickUpFind {
 public:
  explicit CharacterStatePickUpPackage(std::weak_ptr<PackageController> packageCtrl) : packageCtrl(packageCtrl) {}

 private:
  engine::SceneObject* Find() const override;
  void OnPicked() override;
  std::weak_ptr<PackageController> packageCtrl;
};

class CharacterStatePickUpLetter final : public CharacterStatePickUpFind {
 public:
  explicit CharacterStatePickUpLetter(std::weak_ptr<LetterController> letterCtrl) : letterCtrl(letterCtrl) {}

 private:
  engine::SceneObject* Find() const override;
  void OnPicked() override;
  std::weak_ptr<LetterController> letterCtrl;
};

class CharacterStatePickUpDailyGift final : public CharacterStatePickUpFind {
 public:
  explicit CharacterStatePickUpDailyGift(std::weak_ptr<DailyGiftController> dailyGiftCtrl)
      : dailyGiftCtrl(dailyGiftCtrl) {}

 private:
  engine::SceneObject* Find() const override;
  void OnPicked() override;
  std::weak_ptr<DailyGiftController> dailyGiftCtrl;
};

class CharacterStatePickUpLetterAd final : public CharacterStatePickUpFind {
 public:
  explicit CharacterStatePickUpLetterAd(std::weak_ptr<LetterAdvertController> letterCtrl);
  void Leave() override;

 private:
  engine::SceneObject* Find() const override;
  void OnPicked() override { picked = true; }
  std::weak_ptr<LetterAdvertController> letterCtrl;
  std::function<bool()> isStillHere;
  bool picked = false;
};

// Strikes one of the lemur's gems. The gem only breaks if there is enough time for all strikes before it vanishes.
class CharacterStatePickaxeLemurGem final : public CharacterStateWork {
 public:
  static constexpr float AnimTimeStart = 0.267f, AnimTimeIdle = 0.567f, AnimTimeEnd = 0.333f;

  CharacterStatePickaxeLemurGem(std::weak_ptr<LemurGemController> gemCtrl, GOAction<>::Pointer afterActionHandler)
      : CharacterStatePickaxeLemurGem(gemCtrl, 0, false, afterActionHandler) {}
  // Repeats the strikes of another player, with the same result.
  CharacterStatePickaxeLemurGem(std::weak_ptr<LemurGemController> gemCtrl, int hitCount, bool hitSuccess,
                                GOAction<>::Pointer afterActionHandler)
      : CharacterStateWork(E_CHARACTER_STATE::PICK_UP),
        gemCtrl(gemCtrl),
        afterActionHandler(afterActionHandler),
        hitCount(hitCount),
        canBreak(hitSuccess) {}
  engine::Routine Run() override;
  void Leave() override { Finish(afterActionHandler); }

  bool CanBreakGem(int hits) const;
  void PlayMissHitFx();

 private:
  bool IsGemAlive() const;
  void AnnounceHits();
  void ClaimGem();
  void Smash(bool broken);

  std::weak_ptr<LemurGemController> gemCtrl;
  GOAction<>::Pointer afterActionHandler;
  int hitCount;
  bool canBreak;
};
