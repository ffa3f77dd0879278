/*
 * Fills the bar above a ranking from a table with one row for each page, and moves its parts to
 * fit a narrow or a wide list. ShowTab empties the time, so ShowTime has to be called after it.
 * GetTrophyName and HasTurns read the same table for other parts of the screen.
 */
#include "game/ui/screens/ranking/board/RankingHeader.h"

#include "engine/physics/Collider2D.h"
#include "engine/reactive/Observable.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/text/StringUtil.h"

#include <array>
#include <utility>

static const engine::Declares<RankingHeader> declaredRankingHeader("RankingHeader", [](auto& type) {
  type.Field("bar", &RankingHeader::bar);
  type.Field("icon", &RankingHeader::icon);
  type.Field("label", &RankingHeader::label);
  type.Field("time", &RankingHeader::time);
  type.Field("rewardButton", &RankingHeader::rewardButton);
});

namespace {

struct TabHeader {
  const char *trophy, *icon, *description;
  bool hasReward, hasTurns;
};
// The value of UIRankingTab is the index, so the rows must keep the order of the enum:
// EncasementMonth = 3 reads the fourth row. A new page needs a row at its own value.
constexpr TabHeader kHeaders[] = {
    {"FameIcon_4_50", "LargeLeaderboardIcon_02", "FameRanking_Desc", false, true},
    {"", "", "", false, false},
    {"LargeLeaderboardIcon_05", "LargeLeaderboardIcon_05", "Ranking_DescVisitor", true, true},
    {"LargeLeaderboardIcon_03", "LargeLeaderboardIcon_03", "Desc_Packaging_Leaderboard_02", true, true},
    {"LargeLeaderboardIcon_03", "LargeLeaderboardIcon_03", "Desc_Packaging_Leaderboard_03", false, false},
    {"LargeLeaderboardIcon_04", "LargeLeaderboardIcon_04", "Desc_Prosperity_Leaderboard_01", true, false}};

// None is -1 and would read in front of the table, so it shares the empty row of FameHall.
const TabHeader& HeaderOf(UIRankingTab tab) { return kHeaders[tab == UIRankingTab::None ? 1 : static_cast<int>(tab)]; }

}  // namespace

const char* GetTrophyName(UIRankingTab tab) { return HeaderOf(tab).trophy; }
bool HasTurns(UIRankingTab tab) { return HeaderOf(tab).hasTurns; }

void RankingHeader::ShowTab(UIRankingTab tab) const {
  const TabHeader& header = HeaderOf(tab);
  label->text = StringUtil::GetUIString(header.description);
  icon->spriteName = header.icon;
  time->text = "";
  rewardButton->SetActive(header.hasReward);

  // The description is narrower beside a button, and in the middle of the bar if there is neither a button nor a time.
  constexpr float kBesideButton = 650, kAlone = 720, kAboveTime = 18;
  label->SetWidth(header.hasReward ? kBesideButton : kAlone);
  // Fame has turns but no reward, so its description is 720 wide and raised by 18; EncasementAll
  // has neither and stays at height 0.
  float height = header.hasReward || header.hasTurns ? kAboveTime : 0;
  struct Layout {
    float width;
    std::array<float, 5> x;
  };
  // The numbers in `x` follow the order of `parts` below. If x is the middle of the bar, both
  // layouts end at the same right edge, 55 + 942 / 2 = 526 and -62 + 1176 / 2 = 526, so the wide
  // bar grows to the left.
  constexpr Layout kNarrow{942, {55, -370, -290, -290, 325}}, kWide{1176, {-62, -558, -472, -472, 410}};
  const Layout& layout = IsWide(tab) ? kWide : kNarrow;
  bar->SetWidth(layout.width);
  engine::SceneObject* parts[] = {bar->object, icon->object, label->object, time->object, rewardButton.Get()};
  for (std::size_t i = 0; i < std::size(parts); i++) {
    engine::Vector3 place = parts[i]->LocalPosition();
    parts[i]->SetLocalPosition({layout.x[i], parts[i] == label->object ? height : place.y, place.z});
  }
}

void RankingHeader::ShowTime(const std::string& text) const { time->text = text; }

void RankingHeader::PauseButton(engine::SceneObject* button) {
  constexpr double kSeconds = 0.8;
  auto* collider = button->GetComponent<engine::Collider2D>();
  collider->SetEnabled(false);
  engine::Timer(kSeconds)
      .Subscribe([touched = engine::Ref<engine::Collider2D>(collider)] {
        if (touched) touched->SetEnabled(true);
      })
      .EndWith(this);
}
