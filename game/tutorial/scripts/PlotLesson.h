#pragma once

#include "game/tutorial/scripts/Lesson.h"

class FarmController;

// Something that is done with the player's plots, one stroke of a tool over all of them.
class PlotLesson : public Lesson {
 public:
  using Lesson::Lesson;

 protected:
  using Plot = std::shared_ptr<FarmController>;

  struct Work {
    std::function<bool(const FarmController&)> IsDue;
    std::string Screen;  // has the tool
    std::function<SceneObject*()> Tool;
    std::function<SceneObject*(const FarmController&)> Goal;
    // Brings the player to open the screen at that plot; and back.
    std::function<void(const FarmController&)> Invite;
    std::function<void()> StopInviting;
  };

  static std::vector<Plot> FindPlots(const Work& work);
  // Plot by plot, until nothing is due any more or the player cannot go on.
  Routine WorkOnAll(Work work, Condition isStuck);

 private:
  void GuideAt(const Plot& plot, const Work& work, bool& isInvited);
};
