/*
 * Shows notices with the name of another player on a widget that is hidden after use and not
 * destroyed. The derived classes choose the text key, PlayName fills in the name and restarts the
 * animation, and Animate hides the widget at the end.
 */
#include "game/ui/framework/views/floating/FloatingNotices.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/data/DataManager.h"
#include "game/data/town/ResidentData.h"
#include "game/text/StringUtil.h"

static const engine::Declares<FloatingFollower, WidgetBase> follower("FloatingFollower", [](auto& type) {
  type.Field("scaleCurve", &FloatingFollower::scaleCurve);
  type.Field("yCurve", &FloatingFollower::yCurve);
  type.Field("alphaCurve", &FloatingFollower::alphaCurve);
});
static const engine::Declares<FloatingVisitor, WidgetBase> visitor("FloatingVisitor", [](auto& type) {
  type.Field("scaleCurve", &FloatingVisitor::scaleCurve);
  type.Field("yCurve", &FloatingVisitor::yCurve);
  type.Field("alphaCurve", &FloatingVisitor::alphaCurve);
});

void FloatingNotice::PlayName(const char* stringID, const std::string& userName) {
  Show();  // the notice before may just be closing
  // Without this the animation of the notice before would go on as well, and would hide the new
  // notice too early.
  StopAllRoutines();
  messageLabel->text = StringUtil::GetUIString(stringID, "[00b080]" + userName + "[-]");
  StartRoutine(Animate());
}

engine::Routine FloatingNotice::Animate() {
  for (float seconds = 0; seconds <= kSeconds; seconds += engine::Clock::DeltaTime()) {
    Pose(seconds);
    co_yield nullptr;
  }
  Hide();
}

void FloatingFollower::PlayWithMsg(const std::string& userName, std::int64_t /*avatarID*/) {
  PlayName("Alert_Follower_Added", userName);
}

void FloatingVisitor::PlayWithMsg(const std::string& userName, std::int64_t avatarID, bool isLeaving) {
  const auto& resident = DataManager::Instance().Resident;
  // While no resident is loaded, nobody counts as the resident.
  bool isResident = resident && resident->ID == avatarID;
  // Leaving is tested first, so a resident who leaves gets the ordinary leave notice.
  PlayName(isLeaving ? "Visitor_LeaveNotice" : isResident ? "Visitor_OwnerNotice" : "Visitor_JoinNotice", userName);
}
