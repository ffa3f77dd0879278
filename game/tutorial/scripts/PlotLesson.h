#pragma once

#include "game/tutorial/scripts/Lesson.h"
#include "schema/design/Forward.h"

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
    // Brings the player to open the screen at that plot, asked in each frame; and back.
    std::function<void(const FarmController&)> Invite;
    std::function<void()> StopInviting;
  };

  using PlotTest = std::function<bool(const FarmController&)>;
  Work Sow(std::int32_t seedRef, PlotTest isDue);
  static Work Harvest(PlotTest isDue);

  static std::vector<Plot> FindPlots(const Work& work);
  static int CountPlots();
  // One more, beside those that there are.
  static Purchase NextPlot(const Kivra::Blueprint::Farm& design);
  // Plot by plot, until nothing is due any more or the player cannot go on.
  Routine WorkOnAll(Work work, Condition isStuck);
  // Whoever still strokes over the plots has not even asked.
  static Routine WaitUntilAnswered();
  // Until nothing is open that the plot has brought.
  virtual Routine AfterPlot() { return WaitUntilFree(); }

 private:
  void GuideAt(const Plot& plot, const Work& work);
};
