#include "game/jobs/people/PostJobs.h"

#include "game/core/timers/TimerManager.h"
#include "game/ui/framework/UIManager.h"

#include <utility>

void Jobs::ReadPost(std::string_view screen, PickedUpPost post) {
  // If the player is busy with something else by now, the screen opens afterwards.
  if (!UIManager::Instance().HudCanOpenUIWithTutotial()) {
    TimerManager::Instance().RunAfter(1, [=] { ReadPost(screen, post); });
    return;
  }
  PickedUpPost::Last = std::move(post);
  UIManager::Instance().ChangeToGUIView(screen, GUIViewOption::Default);
}
