#pragma once

#include "engine/math/Vector.h"
#include "engine/routine/Routine.h"
#include "game/data/events/IndividualRankingTime.h"
#include "game/design/Contents.h"
#include "game/world/play/TouchableFX.h"

#include <cstdint>
#include <optional>
#include <string>

class Warp;

// A lesson. CutsceneManager makes one of each class, decides when it is due, and runs Prepare, Play and Finally.
//
// What happens in it is written in the words of NTAgentHelper and PlayerHelper. Of the interface the player can touch
// what CutsceneUITrigger lets through, of the town what UIManager::SetExclusiveTouchTarget does.
class TutorialBase {
 public:
  // What the lessons are about, by design.
  static constexpr std::int32_t NpcRefID_TrainStation = 1000, NpcRefID_Pierre = 1053, NpcRefID_Wiz = 2001,
                                NpcRefID_Kyle = 2007, NpcRefID_El = 5000,
                                NpcRefID_Deliver = IndividualRankingMatch::NpcID;
  static constexpr std::int32_t ItemRefID_Wheat = 20101, ItemRefID_Bread = 20120,
                                ItemRefID_CowFeed = GameConfig::Contents::ItemRefID_CowFeed,
                                ItemRefID_StarCrop = GameConfig::Contents::ItemRefID_StarCrop;
  static constexpr std::int32_t FactoryRefID_ForageMixer = 1011, FactoryRefID_Bakery = 1012,
                                PropRefID_Farm = GameConfig::Contents::PropRefID_Farm, RanchRefID = 1008,
                                LivestockRefID_Cow = 5955, FieldDecoRefID_Cart = 50012, SiteRefID = 1009,
                                DockRefID = 2010, ClosetRefID = 80002, PetShopRefId = 1;
  static constexpr std::int32_t BoatItemRefID = 9411, QuestRefID = 20000, bakeryTutorialID = 102;

  // The way out of a room, for as long as nothing else can be touched there.
  class WarpFX final : public TouchableFX {
   public:
    void OnClick() override;
  };

  virtual ~TutorialBase() = default;

  // Where the player stands who signs in while it is due. False for one who comes by train, as usual.
  virtual bool GetPlayerSpawnPointOnGameStart(engine::Vector3& position, engine::Vector3& eulerAngles) const;
  // Before the first one in a row: the player comes out of doors.
  virtual engine::Routine Prepare();
  // Ends with Close.
  virtual engine::Routine Play();
  virtual void Finally();
  // Here and now.
  virtual bool IsCanPlay() const;
  // False for players who were past it before it existed; IsSuspendTutor tells.
  virtual bool IsOldVersionGoOn() const { return true; }

  // Lessons are given at home, on the first land. Elsewhere the player is free whatever is due.
  static bool IsGivenHere();
  // The player registered with an older version than this, and is above the level.
  static bool IsSuspendTutor(int lv);
  // Does not wait for its end. With multiPlay it runs beside whatever the player does.
  static void PlayMovie(const std::string& name, bool multiPlay);

  // What it has shown of the HUD, and what is seen again after a talk or a screen.
  bool showHudShopButton = false, showHudSocialButton = false, showHudBackMyTownButton = false, showHudQuest = false;

  // A demonstration that runs beside it, with a finger that moves. Nothing is started while there is one.
  void StartAnim(engine::Routine playAnimation);
  void StopAnim();
  bool HasAnim() const { return animCoroutine.has_value(); }

 protected:
  // Tells the server that it is over, and waits until that is known. 0 for the one of the main line that the player is
  // at.
  static engine::Routine Close(std::int32_t tutorialRef = 0);
  static engine::Routine StartMovie(std::string name);
  // Ends when the player is out of doors.
  static engine::Routine LeaveBuilding();

  void ShowShopButton();
  void ShowSocialButton();
  void ShowHomeButton();
  void ShowQuestWidget();
  void HideWidgets();

  // Keeps the player in the room. Gives back the exit, if there is one.
  Warp* HideIndoorWarp();
  // Leaves the exit as the one thing that can be touched. Without one, everything can.
  static void ShowIndoorWarp(Warp* warp);

  int animIdx = 2;  // how far its demonstration is

 private:
  std::optional<engine::RoutineHandle> animCoroutine;  // stays when that has ended
  engine::Ref<Warp> hiddenWarp_;
};

// A lesson that wants to know its number: those beside the main line are closed by it.
class INeedTutorialId {
 public:
  virtual ~INeedTutorialId() = default;

  std::int32_t TutorialId = 0;
};
