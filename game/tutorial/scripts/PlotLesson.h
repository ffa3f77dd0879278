#pragma once

#include "game/tutorial/scripts/Lesson.h"
#include "schema/design/Forward.h"

class FarmController;

// A lesson in which the player draws a tool over their plots.
class PlotLesson : public Lesson {
 public:
  using Lesson::Lesson;

 protected:
  using Plot = std::shared_ptr<FarmController>;

  struct Work {
    std::function<bool(const FarmController&)> IsDue;
    std::string Screen;  // the screen that has the tool
    std::function<SceneObject*()> Tool;
    std::function<SceneObject*(const FarmController&)> Goal;
    // Invite leads the player to open the screen at this plot. It is called repeatedly until the screen is open.
    // StopInviting removes what Invite has shown.
    std::function<void(const FarmController&)> Invite;
    std::function<void()> StopInviting;
  };

  using PlotTest = std::function<bool(const FarmController&)>;
  Work Sow(std::int32_t seedRef, PlotTest isDue);
  static Work Harvest(PlotTest isDue);

  static std::vector<Plot> FindPlots(const Work& work);
  static int CountPlots();
  // Returns the purchase of one more plot, on free ground near LessonPlaces::kNewField.
  static Purchase NextPlot(const Kivra::Blueprint::Farm& design);
  // Has the player work on one plot after the other until none is due any more or `isStuck` returns true.
  Routine WorkOnAll(Work work, Condition isStuck);
  // Waits until no plot is locked any more, that is, until the servers have answered.
  static Routine WaitUntilAnswered();
  // Called after each plot. Waits until everything is closed that the work there has opened.
  virtual Routine AfterPlot() { return WaitUntilFree(); }

 private:
  void GuideAt(const Plot& plot, const Work& work);
};
