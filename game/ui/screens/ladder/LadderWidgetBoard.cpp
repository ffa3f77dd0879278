/*
 * Draws the rods and the players' ways, either at once for a finished game or bit by bit after a
 * countdown. Reveal() runs the countdown, shows the rods and sets a timer for each way.
 * PlayLineFill() then lays out the segments hidden, and FillPath() uncovers them by name and
 * unlocks the reward at the bottom. Running routines are kept in walks and timers in disposables,
 * and Reset() ends both before it destroys the segments they work on.
 */
#include "engine/platform/time/Clock.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "game/data/events/LadderData.h"
#include "game/data/events/LadderGameData.h"
#include "game/services/SoundManager.h"
#include "game/ui/screens/ladder/LadderWidget.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

// Draws the rods and the ways down the ladder. A way is a chain of segments, some along the rails and some along the
// rods. One unit of the ladder's height is one unit of the interface; heights are measured from the rails' positions.

using engine::SceneObject;
using engine::Vector3;

static constexpr float kThick = 11, kHalf = kThick / 2;

static bool IsOriginal(const SceneObject* part) { return part->Name().starts_with("prefab"); }

// Destroys the drawn parts at once, because the next ones get the same names.
static void ClearDrawn(SceneObject* drawn) {
  // The prefabs are the templates that DrawSegment() copies, so they are hidden and kept.
  for (SceneObject* part : drawn->Children()) IsOriginal(part) ? part->SetActive(false) : part->DestroyNow();
}

static SceneObject* DrawSegment(SceneObject* original, std::string name, const Vector3& place, float angle,
                                float length) {
  SceneObject* segment = SceneObject::Instantiate(*original, original->Parent());
  segment->SetName(std::move(name));
  segment->SetLocalPosition(place);
  segment->SetLocalAngles({0, 0, angle});
  segment->GetComponent<engine::Widget>()->SetHeight(length);
  return segment;
}

void LadderWidget::Run(engine::Routine routine) {
  std::erase_if(walks, [](const engine::RoutineHandle& walk) { return !walk.IsRunning(); });
  // GetLineFiller() takes its handle from walks.back(), so the new routine must be the last entry.
  walks.push_back(StartRoutine(std::move(routine)));
}

void LadderWidget::Reset() {
  disposables.Clear();
  coolTimer_.End();
  noticeTimer_.End();
  // Stopped before the parts are destroyed, because FillLine() keeps a plain pointer to its
  // segment's widget between frames.
  for (engine::RoutineHandle& walk : std::exchange(walks, {})) walk.Stop();
  viewTransform->At("countdown")->SetActive(false);
  ClearDrawn(viewTransform->At("ladder/rods"));
  for (SceneObject* path : viewTransform->At("ladder/path")->Children()) ClearDrawn(path);
  viewTransform->At("ladder/rods")->SetActive(false);
}

std::vector<LadderWidget::Slot> LadderWidget::SlotsByTopRail() const {
  std::vector<Slot> slots = Slots();
  std::ranges::stable_sort(slots, {}, [this](const Slot& slot) { return data->GetLinkedTopRailNo(slot->SlotNo); });
  return slots;
}

void LadderWidget::ShowFinishedPaths() {
  for (int order = 0; const Slot& slot : SlotsByTopRail()) {
    int rail = data->GetLinkedTopRailNo(slot->SlotNo);
    // My ways lie above the others: the third way gets 212 if it is mine and 203 if not. For other
    // players, orders 0 to 8 give 201 to 209, which is below DepthForMe.
    SetPathDepth(rail, order++ + (IsMine(*slot) ? DepthForMe : DepthForOthers));
    DrawPathForPreview(rail);
    DrawPath(rail, IsMine(*slot), false);
  }
  UpdateCommission();
  TryCollectRewards();
}

void LadderWidget::DrawPathForPreview(int rail) {
  SceneObject* rods = viewTransform->At("ladder/rods");
  rods->SetActive(true);
  auto path = data->GetPathPointsFromTop(rail);
  for (const auto& left : path) {
    // A link of 0 means that no rod starts here. Point numbers start at 1, so point 7 is found at
    // index 6.
    if (left->LinkedPointNo == 0) continue;
    const auto& right = data->Points.at(left->LinkedPointNo - 1);
    // A rod is drawn from its left end, and only if this way includes both ends.
    if (right->RailNo < left->RailNo || std::ranges::find(path, right) == path.end()) continue;
    std::string name = fmt::format("rod-{}-{}", left->PointNo, right->PointNo);
    // The way from another rail may cross the same rod, which then already exists under this name.
    if (rods->Find(name)) continue;
    Vector3 from = PlaceOf("rails", left->RailNo)->LocalPosition();
    float to = PlaceOf("rails", right->RailNo)->LocalPosition().x;
    Vector3 middle((from.x + to) / 2, from.y - static_cast<float>(data->Height - left->Height), 0);
    DrawSegment(rods->At("prefab"), std::move(name), middle, 90, std::trunc(to - from.x))->SetActive(true);
  }
}

void LadderWidget::SetPathDepth(int rail, int depth) {
  PlaceOf("path", rail)->GetComponent<engine::Panel>()->depth = depth;
}

void LadderWidget::DrawPath(int rail, bool isMine, bool isInvisible) {
  SceneObject* path = PlaceOf("path", rail);
  std::string line = isMine ? fmt::format("ZovOvu_MLine0{}", rail - 1) : fmt::format("ZovOvu_Line0{}", rail);
  DrawPathInternal(path->At("prefab"), line, "", rail, isInvisible);
  DrawPathInternal(path->At("prefab-outline"), line + "_Out", "_outline", rail, isInvisible);
}

void LadderWidget::DrawPathInternal(SceneObject* original, const std::string& sprite, std::string_view suffix, int rail,
                                    bool isInvisible) {
  auto path = data->GetPathPointsFromTop(rail);
  // Each segment is lengthened by the thickness and shifted by half of it, so that it reaches 5.5
  // past both points and the corners close. A fall from height 220 to 145 is 75 long and is drawn
  // with 86, starting 5.5 above the upper point. Along a rod, the segment is turned by 90 degrees
  // to run right or by -90 to run left.
  for (std::size_t i = 0; i + 1 < path.size(); i++) {
    const LadderPoint &from = *path[i], &to = *path[i + 1];
    Vector3 top = PlaceOf("rails", from.RailNo)->LocalPosition();
    float y = top.y - static_cast<float>(data->Height - from.Height);
    float angle = 0, length = static_cast<float>(from.Height - to.Height);
    Vector3 place(top.x - kHalf, y + kHalf, 0);
    if (from.RailNo != to.RailNo) {
      float end = PlaceOf("rails", to.RailNo)->LocalPosition().x, side = top.x <= end ? 1 : -1;
      angle = 90 * side;
      length = std::trunc(std::abs(end - top.x));
      place = {top.x - kHalf * side, y - kHalf * side, 0};
    }
    SceneObject* segment = DrawSegment(original, fmt::format("{}{}", i, suffix), place, angle, length + kThick);
    segment->GetComponent<engine::Sprite>()->spriteName = sprite;
    segment->SetActive(!isInvisible);
  }
}

// ---- Drawing the ways bit by bit

engine::Routine LadderWidget::FillLine(engine::Ref<SceneObject> segment) {
  constexpr float kSpeed = 600;
  auto* line = segment->GetComponent<engine::Widget>();
  // Read before the loop, which overwrites the height. At 600 units a second, a segment of 86
  // takes about 0.14 seconds, whatever the frame rate.
  float whole = line->Height();
  segment->SetActive(true);
  for (float height = 0; height < whole;) {
    line->SetHeight(std::trunc(height));
    co_yield nullptr;
    height += kSpeed * engine::Clock::DeltaTime();
  }
  line->SetHeight(whole);
  SoundManager::Instance().PlayUI(0, "2D-Gacha-Step", 0.6f, false);
}

engine::Routine LadderWidget::GetLineFiller(int rail) {
  SceneObject* path = PlaceOf("path", rail);
  // Goes through segments "0", "1" and so on until a name is missing. The outline runs as a
  // routine of its own beside the line, and both must end before the next segment begins.
  for (int number = 0; SceneObject* line = path->Find(std::to_string(number)); number++) {
    Run(FillLine(path->At(fmt::format("{}_outline", number))));
    engine::RoutineHandle outline = walks.back();
    co_yield FillLine(line);
    while (outline.IsRunning()) co_yield nullptr;
  }
}

void LadderWidget::PlayLineFill(const Slot& slot, std::function<void()> finished) {
  int rail = data->GetLinkedTopRailNo(slot->SlotNo);
  SetPathDepth(rail, rail + (IsMine(*slot) ? DepthForMe : DepthForOthers));
  DrawPath(rail, IsMine(*slot), true);
  SoundManager::Instance().PlayUI(0, "2D-Gacha-Bubble", 0.6f, false);
  Run(FillPath(rail, slot, std::move(finished)));
}

engine::Routine LadderWidget::FillPath(int rail, Slot slot, std::function<void()> finished) {
  co_yield GetLineFiller(rail);
  // Takes the lock off the reward. OnClickRewardSlot() requires this, so it comes before
  // finished() starts the collecting.
  UpdateRewardSlot(*slot);
  SoundManager::Instance().PlayUI(0, "2D-Gacha-Stop", 0.2f, false);
  if (finished) finished();
}

engine::Routine LadderWidget::PlayCountdown() {
  auto ring = [] { SoundManager::Instance().PlayUI(-1, "2D-Alert-Prohibition", 0.8f, false); };
  SceneObject* countdown = viewTransform->At("countdown");
  countdown->SetActive(true);
  // Reset() hides only the parent, so a countdown that was stopped halfway can leave a number
  // switched on.
  for (const char* number : {"1", "2", "3"}) countdown->At(number)->SetActive(false);
  for (const char* name : {"3", "2", "1"}) {
    SceneObject* number = countdown->At(name);
    number->SetActive(true);
    number->SetLocalScale({});
    engine::Tweens::Scale(number, Vector3::One(), countdownTweenDuration).Ease(countdownTweenType);
    ring();
    co_yield engine::WaitForSeconds(1);
    number->SetActive(false);
  }
  ring();
  countdown->SetActive(false);
}

engine::Routine LadderWidget::Reveal() {
  co_yield PlayCountdown();
  for (int rail = 1; rail <= game->SlotCount; rail++) DrawPathForPreview(rail);
  for (const Slot& slot : Slots()) {
    if (slot->PlayerID.Value() == 0) UpdatePlayerSlot(*slot);
  }
  constexpr double kSecondsBetweenPaths = 1.5;
  std::vector<Slot> slots = SlotsByTopRail();
  for (std::size_t order = 0; order < slots.size(); order++) {
    std::function<void()> finished;
    // With four slots the ways start after 0, 1.5, 3 and 4.5 seconds and may overlap. Collecting
    // starts when the last one is done; if an earlier way is still being drawn, CollectRewards()
    // waits until its reward is unlocked.
    if (order + 1 == slots.size()) finished = [this] { TryCollectRewards(); };
    engine::Timer(kSecondsBetweenPaths * static_cast<double>(order))
        .Subscribe([this, slot = slots[order], finished] { PlayLineFill(slot, finished); })
        .EndWith(disposables);
  }
  UpdateCommission();
  UpdateNoticeButton();
}
