/*
 * Fills a panel with the comments of one hall and lets the player add one between waits. ShowHall
 * starts everything over: it stops the running fill and countdown, sets the button, and asks for
 * the comments unless those in the hall are still fresh. Answers come later, so each callback
 * holds the hall it was sent for and adds to the panel only if that hall is still shown.
 */
#include "game/ui/screens/ranking/fame/FameHallWall.h"

#include "engine/platform/time/Clock.h"
#include "engine/reactive/Observable.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Label.h"
#include "game/data/DataManager.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/net/requests/RankingRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/screens/chat/CommentSlot.h"
#include "game/ui/screens/fame/DoddleWidget.h"
#include "game/ui/screens/ranking/RankingWidget.h"
#include "game/ui/screens/shared/Countdown.h"
#include "schema/design/Constant.h"
#include "schema/wire/Fame.h"

#include <utility>

using engine::TimeSpan;
using Kivra::Blueprint::ConstantType;

static const engine::Declares<FameHallWall> declaredFameHallWall("FameHallWall", [](auto& type) {
  type.Field("panel", &FameHallWall::panel);
  type.Field("button", &FameHallWall::button);
  type.Field("buttonLabel", &FameHallWall::buttonLabel);
  type.Field("commentSlot", &FameHallWall::commentSlot);
  type.Operation("OnClickFameHallComment", &FameHallWall::OnClickFameHallComment);
});

void FameHallWall::ShowHall(std::shared_ptr<Kivra::FameHall> hall, std::int32_t number) {
  // SetFameHallCommentBtn reads hall_, so the new hall has to be in place before it runs.
  hall_ = std::move(hall);
  hallNo_ = number;
  RemoveAllComment();
  SetFameHallCommentBtn();
  if (hall_) SendFameHallCommentRefresh();
}

// ---- Comments on the wall

void FameHallWall::SendFameHallCommentRefresh() {
  const auto& known = hall_->Comment();
  // Comments that have at least a second left before they expire are shown without a request.
  if (known && known->ExpireAt() - ServerNow() >= TimeSpan::FromSeconds(1)) return UpdateFameHallComment();
  auto show = [this, hall = hall_] {
    // The captured pointer keeps its hall alive, so an equal address can only mean the same hall.
    if (hall == hall_) UpdateFameHallComment();
  };
  NetworkHelper::SendFameHallRefreshComment(hall_->TurnId(), hallNo_, {})
      ->Releasing(GetComponentInParent<RankingWidget>(true)->Wait())
      ->OnSuccess(object, show);
}

void FameHallWall::UpdateFameHallComment() {
  constexpr double kPause = 0.3;
  RemoveAllComment();
  if (!hall_->Comment()) return;
  // A copy, because the player may add a comment meanwhile.
  const auto comments = hall_->Comment()->CommentList();
  // Take ends the timer after as many ticks as there are comments, which keeps `next` within the
  // list: four comments use 0 to 3. Clearing filling_ stops it sooner.
  engine::Timer(0, kPause)
      .Take(static_cast<int>(comments.size()))
      .Subscribe([this, comments, next = std::size_t{0}](auto) mutable {
        const auto& comment = comments[next++];
        FameHallAddComment(comment->WriterId(), comment->Text());
      })
      .EndWith(filling_);
}

static void Remove(engine::SceneObject* bubble) {
  bubble->SetActive(false);
  bubble->SetParent(nullptr);
  bubble->Destroy();
}

void FameHallWall::FameHallAddComment(std::int64_t writerId, const std::string& text) {
  int most = ConstantOf(ConstantType::FameHallCommentMax);
  // A full panel loses its first bubble before the new one comes in, so the count does not grow
  // past the limit. The test against 0 keeps FirstChild from being asked of an empty panel if the
  // limit is 0 or less.
  if (panel->ChildCount() > 0 && panel->ChildCount() >= most) Remove(panel->FirstChild());
  auto* bubble = engine::SceneObject::Instantiate(commentSlot->Root(), panel.Get());
  bubble->SetName(std::to_string(commentDepth_));
  auto* slot = bubble->GetComponent<CommentSlot>();
  slot->strComment = text;
  slot->avatarId = writerId;
  slot->depth = commentDepth_++;
}

void FameHallWall::RemoveAllComment() {
  filling_.Clear();
  commentDepth_ = 0;
  for (engine::SceneObject* bubble : panel->Children()) Remove(bubble);
}

// ---- Writing a comment

// Returns the time until the player may write again. If more than a whole wait seems to be left, the device's clock was
// set back, and the wait ends.
static TimeSpan CoolDownLeft() {
  auto whole = TimeSpan::FromSeconds(ConstantOf(ConstantType::FameHallCommentAddCoolTimeSec));
  TimeSpan left =
      DataManager::Instance().Local->GetTime(PlayerLocalData::Key::Timestamp_FameComment) - engine::Clock::UtcNow();
  // If the whole wait is 60 seconds, 40 seconds left are returned as they are, but 3640 become -1,
  // which SetFameHallCommentBtn takes as a wait that is over.
  return left > whole ? TimeSpan::FromSeconds(-1) : left;
}

void FameHallWall::SetFameHallCommentBtn() {
  coolDown_.Clear();
  auto invite = [this] {
    buttonLabel->text = StringUtil::GetUIString("FameHall_Write_Btn");
    button->enableButton = hall_ && !hall_->RecordList().empty();
  };
  // Puts the button into its normal state first. This also finds out whether the hall can be
  // written on at all; only then does the wait matter.
  invite();
  if (!button->enableButton || CoolDownLeft() <= TimeSpan()) return;
  button->enableButton = false;
  auto showTime = [this](TimeSpan left) { buttonLabel->text = StringUtil::GetColonTimeSpanString(left); };
  // The time left is measured on the device's clock and then added to the server's time, which
  // gives Countdown an end in server time.
  Countdown([] { return ServerNow() + CoolDownLeft(); }, 1, showTime, invite).EndWith(coolDown_);
}

void FameHallWall::OnClickFameHallComment() {
  if (WidgetManager::Instance().IsActive(DoddleWidget::kID)) return;
  DoddleWidget::Open([self = engine::Ref<FameHallWall>(this)](const std::string& text) {
    // By the time the text is entered, the wall may be gone or emptied. The text goes to the hall
    // that is shown then, which need not be the one that was clicked.
    if (self && self->hall_) self->SubmitComment(text);
  });
}

void FameHallWall::SubmitComment(const std::string& text) {
  auto show = [this, text, hall = hall_] {
    if (hall == hall_) FameHallAddComment(DataManager::Instance().MyAvatarID, text);
    // Runs even if another hall is shown by now, because the one stored time holds for all halls.
    SetFameHallCommentBtn();
  };
  NetworkHelper::SendFameHallComment(hall_->TurnId(), hallNo_, text, {})
      ->Releasing(GetComponentInParent<RankingWidget>(true)->Wait())
      ->OnSuccess(object, show);
}
