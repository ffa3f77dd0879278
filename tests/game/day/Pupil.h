#pragma once

#include "tests/game/day/NewPlayer.h"

// A player who only does what a lesson shows: reads on, touches what the arrow points at, and drags things as the hand
// shows.
class Pupil : public NewPlayer {
 protected:
  enum Lesson {
    GreetJames = 3010,
    MeetWiz = 3020,
    HarvestCrop = 3030,
    SeedCrop = 3040,
    BuyFarm = 3050,
    ChangeName = 3060,
    Quest = 3070,
    BuyBakery = 3080,
    ProduceBread = 3090,
    OrderBoard = 3100,
    FieldDeco = 3110,
    House = 3120,
    WildObject = 3130,
    Equipment = 3140,
    RoadShop = 3150,
    OpenInvitationCodeWidget = 3160,
    BuyRanch = 3200,
    BuyLivestock = 3210,
    ProduceFeed = 3220,
    FeedLivestock = 3230,
    ProduceMilk = 3240,
    GatherMilk = 3250,
    Fishing = 3300,
    SiteOpen = 3310,
    Boat = 3320,
    PondFishing = 3330,
    Animal = 3350,
    RailroadCrossing = 3400,
    Guild = 3410,
    Puzzle = 3420,
    PetReal = 3425,
    Elf = 3430,
    Master = 3440,
    MultiTown = 3450,
    Packing = 4011,
    GardenPartyInfo = 4102,
    IndividualRanking = 4103,
    StarSeedCrop = 4104
  };

  // Enters the town as a player who has finished the lessons up to this one. `player` and `town` add to their data.
  void EnterAfter(Lesson lesson, const std::string& player, const std::string& town = "");
  // Plays until the lesson of that number is over, with a picture of each new step.
  void Follow(std::int32_t lesson, Line line = Line::current());
  static bool IsOver(std::int32_t lesson);
  void FollowUntil(const std::function<bool()>& isOver, Line line = Line::current());
  // Plays until no lesson is left for now.
  void FollowAll(Line line = Line::current());
  // Called each time before the player looks at what the lesson shows.
  virtual void Interfere() {}
  // Returns what the arrow or the hand points at, or an empty string if neither is shown.
  static std::string WhatIsShown();
  // Expects that no lesson holds the player: a tap on the ground moves them.
  void ExpectFree(Line line = Line::current());

  // The seconds between a hint and the touch, used in turn. If empty, each kind of hint has its usual delay.
  std::vector<double> pace;

 private:
  void Think(double usual);
  // Does the next thing that is shown. Returns false if there was nothing to do.
  bool Obey();
  bool Decline();  // declines an invitation, or closes a message that needs no answer
  bool ReadOn();
  bool TellName();
  bool DragAlong();
  bool ReelIn();
  bool TouchWhatTheArrowMeans();
  bool LeaveScreen();

  std::string lastStep_;
  void Note(const std::string& step);
};
