#pragma once

#include "tests/game/day/NewPlayer.h"

// Somebody who does what a lesson shows, and nothing else: reads on, touches what the arrow points at, and drags what
// the hand drags to where it drags it.
class Pupil : public NewPlayer {
 protected:
  // Until the lesson of that number is over. Each new step is looked at.
  void Follow(std::int32_t lesson, Line line = Line::current());
  static bool IsOver(std::int32_t lesson);
  // Until no lesson is left for today.
  void FollowAll(Line line = Line::current());
  // Nothing holds the player: a tap on the ground moves them.
  void ExpectFree(Line line = Line::current());

 private:
  void FollowUntil(const std::function<bool()>& isOver, Line line);
  // Whether there was something to do.
  bool Obey();
  bool ReadOn();
  bool TellName();
  bool DragAlong();
  bool TouchWhatTheArrowMeans();
  bool LeaveScreen();

  std::string lastStep_;
  void Note(const std::string& step);
};
