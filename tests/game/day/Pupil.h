#pragma once

#include "tests/game/day/NewPlayer.h"

// Somebody who does what a lesson shows, and nothing else: reads on, touches what the arrow points at, and drags what
// the hand drags to where it drags it.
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

  // Who has come so far, with these things besides.
  void EnterAfter(Lesson lesson, const std::string& player, const std::string& town = "");
  // Until the lesson of that number is over. Each new step is looked at.
  void Follow(std::int32_t lesson, Line line = Line::current());
  static bool IsOver(std::int32_t lesson);
  void FollowUntil(const std::function<bool()>& isOver, Line line = Line::current());
  // Until no lesson is left for today.
  void FollowAll(Line line = Line::current());
  // Comes before each look at what the lesson shows.
  virtual void Interfere() {}
  // What the arrow or the hand shows now; empty when there is none.
  static std::string WhatIsShown();
  // Nothing holds the player: a tap on the ground moves them.
  void ExpectFree(Line line = Line::current());

  // The seconds between a hint and the touch, by turns. Without any, as long as it takes to see what is meant.
  std::vector<double> pace;

 private:
  void Think(double usual);
  // Whether there was something to do.
  bool Obey();
  bool Decline();  // an invitation to something else, or a word that wants no answer
  bool ReadOn();
  bool TellName();
  bool DragAlong();
  bool ReelIn();
  bool TouchWhatTheArrowMeans();
  bool LeaveScreen();

  std::string lastStep_;
  void Note(const std::string& step);
};
