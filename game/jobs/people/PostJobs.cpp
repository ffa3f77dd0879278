#include "game/jobs/people/PostJobs.h"

#include "game/ui/framework/UIManager.h"

#include <utility>

void Jobs::ReadPost(std::string_view screen, PickedUpPost post) {
  PickedUpPost::Last = std::move(post);
  UIManager::Instance().ChangeToGUIView(screen, GUIViewOption::Default);
}
