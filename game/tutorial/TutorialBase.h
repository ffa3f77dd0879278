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

// A lesson. CutsceneManager creates one of each class, decides when it is given, and runs Prepare(), Play() and
// Finally().
//
// Lessons move people with the functions of NTAgentHelper and PlayerHelper. CutsceneUITrigger decides what the player
// can touch in the interface, UIManager::SetExclusiveTouchTarget() what they can touch in the town.
class TutorialBase {
 public:
  // The people and things that the lessons are about, by their numbers in the design tables.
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

  // The mark at a room's exit, while nothing else can be touched there. Touching it leads the player out.
  class WarpFX final : public TouchableFX {
   public:
    void OnClick() override;
  };

  virtual ~TutorialBase() = default;

  // Gets the place where the player appears when they sign in while this lesson is due. Returns false if they come by
  // train as usual.
  virtual bool GetPlayerSpawnPointOnGameStart(engine::Vector3& position, engine::Vector3& eulerAngles) const;
  // Called before Play(), unless this lesson directly follows another. By default, leads the player out of doors.
  virtual engine::Routine Prepare();
  // Gives the lesson. Has to end with Close().
  virtual engine::Routine Play();
  virtual void Finally();
  // Whether the lesson can be given here and now.
  virtual bool IsCanPlay() const;
  // Returns false if the player has reached the lesson's level, but registered with an older version. See
  // IsSuspendTutor().
  virtual bool IsOldVersionGoOn() const { return true; }

  // Whether lessons are given in the current town: only in the player's own, on the first land. Elsewhere the player is
  // free whatever lesson is due.
  static bool IsGivenHere();
  // Whether the player registered with an older version than this one and is above level `lv`.
  static bool IsSuspendTutor(int lv);
  // Starts a movie and does not wait for its end. With `multiPlay` it can run during a lesson, and does not keep the
  // player from acting.
  static void PlayMovie(const std::string& name, bool multiPlay);

  // The parts of the HUD that this lesson has shown. They appear again after a talk or a screen.
  bool showHudShopButton = false, showHudSocialButton = false, showHudBackMyTownButton = false, showHudQuest = false;

  // Starts a demonstration with a moving finger, which runs beside the lesson. Does nothing until StopAnim() has been
  // called for the previous one.
  void StartAnim(engine::Routine playAnimation);
  void StopAnim();
  bool HasAnim() const { return animCoroutine.has_value(); }

 protected:
  // Tells the server that the lesson is over and waits for the answer. 0 stands for the lesson that is being given.
  static engine::Routine Close(std::int32_t tutorialRef = 0);
  static engine::Routine StartMovie(std::string name);
  // Leads the player out of doors. Ends when they are there.
  static engine::Routine LeaveBuilding();

  void ShowShopButton();
  void ShowSocialButton();
  void ShowHomeButton();
  void ShowQuestWidget();
  void HideWidgets();

  // Hides the exit, so that the player stays in the room. Returns the exit, or nullptr if there is none.
  Warp* HideIndoorWarp();
  // Shows the exit again and lets the player touch nothing else. If `warp` is nullptr, everything can be touched.
  static void ShowIndoorWarp(Warp* warp);

  int animIdx = 2;  // the current pass of the demonstration

 private:
  std::optional<engine::RoutineHandle> animCoroutine;  // keeps its value after the demonstration has ended
  engine::Ref<Warp> hiddenWarp_;
};

// A lesson that needs to know its number in the design tables.
class INeedTutorialId {
 public:
  virtual ~INeedTutorialId() = default;

  std::int32_t TutorialId = 0;
};
