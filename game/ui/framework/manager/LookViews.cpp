#include "game/ui/framework/manager/LookViews.h"

#include "engine/platform/Log.h"

void LookViews::DownloadResidentPicture(std::int64_t) { engine::Pending("UIManager.DownloadResidentPicture"); }
