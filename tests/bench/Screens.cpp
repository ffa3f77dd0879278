// The cost of the HUD and of the screens. Each figure is compared with the same screen with fewer things, or with bare
// copies of a template.
#include "engine/platform/formats/Image.h"
#include "engine/platform/log/Census.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "game/core/GameManager.h"
#include "game/core/InGameTools.h"
#include "game/data/DataManager.h"
#include "game/data/events/AvatarEventData.h"
#include "game/data/player/AssetBasketData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/social/FriendListData.h"
#include "game/data/social/MailBoxData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/services/ImageDownloader.h"
#include "game/services/ImageStorage.h"
#include "game/services/rewards/AssetChangesetManager.h"
#include "game/ui/flyins/FlyIns.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/placement/TFollowObject.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/lists/UIReuseScrollView.h"
#include "game/ui/screens/collections/AchieveView.h"
#include "game/ui/screens/collections/AchieveWidget.h"
#include "game/ui/screens/factory/FactoryCompleteWidget.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/people/FriendWidget.h"
#include "game/ui/screens/post/MailBoxWidget.h"
#include "game/ui/screens/roadshop/TradeWidget.h"
#include "game/ui/screens/shop/NewAllShopWidget.h"
#include "game/ui/screens/storage/StorageWidget.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Achievement.h"
#include "schema/wire/Friend.h"
#include "schema/wire/Mail.h"
#include "tests/bench/Measuring.h"
#include "tests/game/factories/AtTheFactories.h"

#include <benchmark/benchmark.h>

namespace {

// Sets up a town with two empty factories and looks at the oven. It borrows the fixture of the
// factory tests, and makes the needed helpers public so that the benchmarks can call them on a
// local object.
class TownWithScreens final : public AtTheFactories {
 public:
  TownWithScreens() {
    Begin(R"({"Town": {"FactoryList": {"FactoryNo=1": {"ProductList": []}, "FactoryNo=2": {"ProductList": []}}}})");
    LookAt(kOven);
  }

  using AtTheFactories::Find;
  using AtTheFactories::kBread;
  using AtTheFactories::kOven;
  using AtTheFactories::Pass;
  using AtTheFactories::WaitUntil;

  // Adds goods to the barn until it has so many kinds. The tables do not have as many, so the added kinds are bread
  // under other numbers.
  void FillBarn(std::size_t kinds) {
    // The barn must already hold bread, because the result of Find is used unchecked. If it has
    // enough kinds already, nothing is added.
    auto& items = Me().Stuff->Items;
    auto bread = *items.Find(kBread);
    for (std::int32_t id = 900'000; items.size() < kinds; id++) items.Add(id, bread->Copy());
  }

 private:
  // Lets the fixture be created directly, without being run as a test.
  void TestBody() override {}
};

void Frame_Idle(benchmark::State& state) {
  TownWithScreens town;
  // The runs with 0 and 1 differ only in whether the HUD is active, so their difference is what
  // the HUD costs in an idle frame.
  MainHUDWidget::Find()->object->SetActive(state.range(0) != 0);
  for (auto _ : state) QuietFrame();
}
BENCHMARK(Frame_Idle)->ArgName("hud")->Arg(0)->Arg(1)->Iterations(1000)->Unit(benchmark::kMicrosecond);

constexpr int kCloud = 200;

void PassFlight() {
  for (int frame = 0; frame < 4 * 60; frame++) QuietFrame();
}

// Both measurements of a cloud make coins, and then run as many frames as the coins' longest flight takes.
void Cloud_OfCopies(benchmark::State& state) {
  // The lower bound for Cloud_OfRewards: the same number of coins is copied from the same
  // template, but nothing moves them.
  TownWithScreens town;
  auto coin = WidgetManager::Instance().GetPrefab("Magnet Coin");
  for (auto _ : state) {
    engine::SceneObject* shelf = engine::SceneObject::New("Shelf");
    // The shelf is switched off before the copies are put in it, so they are never active and cost
    // little beyond the copying.
    shelf->SetActive(false);
    for (int i = 0; i < kCloud; i++) engine::SceneObject::Instantiate(coin->Root(), shelf);
    PassFlight();
    // Removes the 200 copies with their parent, so each iteration starts without coins from the
    // one before.
    shelf->DestroyNow();
  }
}
BENCHMARK(Cloud_OfCopies)->Iterations(5)->Unit(benchmark::kMillisecond);

void Cloud_OfRewards(benchmark::State& state) {
  TownWithScreens town;
  for (auto _ : state) {
    for (int i = 0; i < kCloud; i++) FlyIns::Amount("Magnet Coin", 1)->HoldFX();
    PassFlight();
  }
  // Coins left over would mean that the frames did not cover the flights, and that later
  // iterations also paid for earlier coins. The result is then reported as an error.
  if (town.Find("Magnet Coin")) state.SkipWithError("Some are still flying");
}
BENCHMARK(Cloud_OfRewards)->Iterations(5)->Unit(benchmark::kMillisecond);

// Measures the frames in which the rewards for a harvest of so many plots fly in.
void Sweep(benchmark::State& state) {
  TownWithScreens town;
  const auto& wheat = *Designs().Stuff->Item(20101);
  for (auto _ : state) {
    // A new basket for each iteration, so that rewards do not pile up across iterations.
    AssetBasketData basket;
    // The rewards are queued before the first frame runs. With 0 plots only the 240 frames remain,
    // which is the figure to subtract from the others.
    for (int plot = 0; plot < state.range(0); ++plot) {
      AssetChangesetManager::Instance().EnqueueRewardEffectStuff(basket, 0, 0, wheat, 2, 0, 0);
    }
    PassFlight();
  }
}
BENCHMARK(Sweep)->ArgName("plots")->Arg(0)->Arg(20)->Arg(200)->Iterations(3)->Unit(benchmark::kMillisecond);

void Frame_StorageChanges(benchmark::State& state) {
  TownWithScreens town;
  // The barn is filled before the screen opens, and the screen gets time to settle, so neither is
  // part of the measured frames.
  town.FillBarn(static_cast<std::size_t>(state.range(0)));
  StorageWidget::OpenStore(false, false);
  town.Pass(1);
  for (auto _ : state) {
    StorageWidget::Find()->UpdateStorageUpgrade();
    QuietFrame();
  }
}
BENCHMARK(Frame_StorageChanges)->ArgName("kinds")->Arg(20)->Arg(1000)->Iterations(300)->Unit(benchmark::kMicrosecond);

// In a trade, the player chooses the wanted goods and switches between silo and barn, which list all goods that there
// are.
void Frame_TradeTabs(benchmark::State& state) {
  TownWithScreens town;
  auto& goods = Designs().Stuff->Records();
  auto bread = *goods.Find(TownWithScreens::kBread);
  // The added entries share the bread's record and differ only in their key. The loop stops when
  // the table has as many goods as the argument says.
  for (std::int32_t id = 900'000; std::ssize(goods) < state.range(0); id++) goods.Add(id, bread);
  TradeWidget::Open(DataManager::Instance().MyAvatar);
  town.WaitUntil([] { return WidgetManager::Instance().IsActive(TradeWidget::kID); });
  town.Pass(1);
  auto* screen = WidgetManager::Instance().Get<TradeWidget>();
  screen->OnClickTradeItemSlot(screen->rightChildView->At("Buy"));
  int tab = 0;
  for (auto _ : state) {
    // Alternates between 1 and 0, so successive iterations ask for different tabs and a list has
    // to be filled again.
    tab = 1 - tab;
    screen->OnClickTab(screen->tabs->At(std::to_string(tab)));
    QuietFrame();
  }
}
BENCHMARK(Frame_TradeTabs)->ArgName("goods")->Arg(50)->Arg(5000)->Iterations(300)->Unit(benchmark::kMicrosecond);

// Opens a screen 200 times. The label tells what the screen has left behind. The store is measured, too, because it has
// four pages in one template.
void Open(benchmark::State& state, void (*open)()) {
  TownWithScreens town;
  // Lets the screen run for a while before it is closed and again afterwards, so that the next
  // opening starts from the basic state.
  auto close = [&town] {
    town.Pass(0.6);
    UIManager::Instance().ChangeToBasicState();
    town.Pass(0.6);
  };
  // The first openings may load things that stay for good. They happen before the census, so that
  // these do not count as left behind.
  for (int warmUp = 0; warmUp < 3; warmUp++) open(), close();
  auto before = engine::Census::Take();
  for (auto _ : state) {
    open();
    QuietFrame();
    // Closing is not timed. The figure covers the opening and the first frame after it.
    state.PauseTiming();
    close();
    state.ResumeTiming();
  }
  // Covers all the timed openings, so something left behind by each of them shows up about 200
  // times.
  state.SetLabel(engine::Census::GrowthSince(before));
}
BENCHMARK_CAPTURE(Open, Storage, [] { StorageWidget::OpenStore(false, false); })
    ->Iterations(200)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Open, Store, [] { UIManager::Instance().ShowHeartShopWidget(); })
    ->Iterations(200)
    ->Unit(benchmark::kMillisecond);

// Adds a mail at the end of the box. It expires in seven days, so it stays valid during the
// measurement.
void ReceiveMail(std::int32_t number) {
  auto mail = std::make_shared<Kivra::Mail>();
  mail->SetMailNo(number);
  mail->SetMailRef(4);
  mail->SetCoin(10);
  mail->SetExpireAt(ServerNow().AddDays(7));
  Me().MailBox->Items.push_back(mail);
}

// Replaces the contents of the mailbox with mails numbered from 1. OpenAndDrag uses it as well, to
// fill its list.
void FillMailbox(std::int64_t mails) {
  Me().MailBox->Items.clear();
  for (std::int32_t number = 1; number <= mails; number++) ReceiveMail(number);
}

// In each frame one mail is taken out, and another one comes.
void Frame_MailTaken(benchmark::State& state) {
  TownWithScreens town;
  FillMailbox(state.range(0));
  MailBoxData& box = *Me().MailBox;
  MailBoxWidget::Open();
  town.Pass(1);
  for (auto _ : state) {
    // Takes the last mail but one, so the box needs at least two. The last one has to stay because
    // the next number comes from it: with mails 1 to 20, mail 19 goes and 21 comes, then 20 goes
    // and 22 comes. If the last were taken, 20 would go and come back as 20.
    box.Items.erase(box.Items.end() - 2);
    ReceiveMail(box.Items.back()->MailNo() + 1);
    // Reports the change after both edits, when the box has its old size again.
    box.UpdatedAt.Touch();
    QuietFrame();
  }
}
BENCHMARK(Frame_MailTaken)->ArgName("mails")->Arg(20)->Arg(1000)->Iterations(300)->Unit(benchmark::kMicrosecond);

void Frame_WithMarkers(benchmark::State& state) {
  TownWithScreens town;
  for (int i = 0; i < state.range(0); i++) {
    engine::SceneObject* marker = WidgetManager::Instance().Spawn("FactoryComplete Widget");
    marker->GetComponent<FactoryCompleteWidget>()->ShowCompleteProducts({TownWithScreens::kBread});
    auto* follow = marker->GetComponent<TFollowObject>();
    // The markers follow the same oven, so they lie over each other and differ in nothing but
    // their number.
    follow->SetTarget(town.Find(TownWithScreens::kOven));
    follow->selfTarget = marker;
  }
  town.Pass(1);
  // Nothing changes in these frames, so the difference between 0 and 50 markers is the cost of
  // keeping them in place.
  for (auto _ : state) QuietFrame();
}
BENCHMARK(Frame_WithMarkers)->ArgName("markers")->Arg(0)->Arg(50)->Iterations(1000)->Unit(benchmark::kMicrosecond);

// Does what the answer to a claimed achievement does, and runs the frame after it.
void Frame_AchievementClaimed(benchmark::State& state) {
  TownWithScreens town;
  auto& groups = Me().Achievements;
  // Holds on to the record while the list is cleared, because the new groups are copied from it.
  // The player must have at least one achievement to begin with.
  auto first = groups.front();
  groups.clear();
  for (std::int32_t group = 1; group <= state.range(0); group++) {
    // Each group gets its own copy, so that setting its number and state does not change the
    // others.
    auto record = std::make_shared<Kivra::Achievement>(*first);
    record->SetGroupRef(group);
    record->SetState(Kivra::AchievementState::Closed);
    groups.push_back(record);
  }
  UIManager::Instance().ChangeToGUIView(AchieveWidget::kID, GUIViewOption::Default);
  town.Pass(2);
  auto* list = WidgetManager::Instance().Get<AchieveWidget>()->object->GetComponentInChildren<AchieveView>();
  for (std::int32_t claimed = 0; auto _ : state) {
    // Goes through the groups from 1 on and starts again after the last: with 40 groups, the 41st
    // iteration claims group 1. With 400 groups, the 300 iterations do not reach the end.
    list->SetupView(1 + claimed++ % static_cast<std::int32_t>(state.range(0)));
    QuietFrame();
  }
}
BENCHMARK(Frame_AchievementClaimed)
    ->ArgName("groups")
    ->Arg(40)
    ->Arg(400)
    ->Iterations(300)
    ->Unit(benchmark::kMicrosecond);

void Frame_EventsChanged(benchmark::State& state) {
  TownWithScreens town;
  NewAllShopWidget::Open(NewAllShopWidget::kEventPage, [](NewAllShopWidget&) {});
  town.Pass(2);
  auto before = engine::Census::Take();
  for (auto _ : state) {
    // The changes come within one frame. If the page gathers them, 200 cost about as much as one;
    // if it answers each, the time grows with their number.
    for (int change = 0; change < state.range(0); change++) Me().EventData->ChangedAt.Touch();
    QuietFrame();
  }
  state.SetLabel(engine::Census::GrowthSince(before));
}
BENCHMARK(Frame_EventsChanged)->ArgName("changes")->Arg(1)->Arg(200)->Iterations(300)->Unit(benchmark::kMicrosecond);

// Drags a list of followers whose pictures lie on the disk. Reports the eleventh longest frame, because visitors may
// arrive in the ten longest.
void Drag_Followers(benchmark::State& state) {
  constexpr std::int64_t kFollowers = 1000, kFirst = 800'000;
  TownWithScreens town;
  FriendWidget::Open();
  town.Pass(2);
  std::vector<std::shared_ptr<FriendCellData>> rows;
  // The picture is encoded once, and the same bytes are written for each follower.
  std::string picture = engine::Image{128, 128, std::vector<std::uint8_t>(128 * 128 * 4, 200)}.EncodePng();
  for (std::int64_t id = kFirst; id < kFirst + kFollowers; id++) {
    // In the run without pictures as many files lie there, but they belong to other players.
    std::int64_t owner = state.range(0) != 0 ? id : id + kFollowers;
    // Without pictures, the files carry the numbers 801,000 to 801,999, while the rows have
    // 800,000 to 800,999. The rows find no picture, yet the folder is as full as in the other run.
    GameManager::Tools->profileDownloader->storage->WriteImage(std::to_string(owner), picture, "");
    auto follower = std::make_shared<Kivra::FriendPaperItem>();
    follower->SetAvatarId(id);
    follower->SetNickname("Follower");
    rows.push_back(std::make_shared<FriendCellData>(follower));
  }
  auto& list = *WidgetManager::Instance().Get<FriendWidget>()->uiGrid;
  list.Fill(rows);
  town.Pass(1);
  std::vector<double> frames;
  for (auto _ : state) {
    list.m_ReuseScrollView->MoveRelative({-40, 0});
    // Begins after the list was moved, so the noted time is that of the frame which follows from
    // the move. The benchmark's own time includes both.
    double begin = Worked();
    QuietFrame();
    frames.push_back(Worked() - begin);
  }
  std::ranges::sort(frames, std::greater());
  // The frames are sorted from the longest down, so index 10 is the eleventh. At least 11
  // iterations are needed for it to exist.
  state.counters["long_ms"] = frames[10] * 1000;
}
BENCHMARK(Drag_Followers)->ArgName("pictures")->Arg(0)->Arg(1)->Iterations(600)->Unit(benchmark::kMicrosecond);

// Puts the friends into a single page that is valid for a day, so the list has its rows without
// asking for more.
void MakeFriends(std::int64_t friends) {
  constexpr std::int64_t kFirst = 700'000;
  auto page = std::make_shared<Kivra::FriendPaper>();
  std::vector<std::shared_ptr<Kivra::FriendPaperItem>> items;
  for (std::int64_t id = kFirst; id < kFirst + friends; id++) {
    auto& one = items.emplace_back(std::make_shared<Kivra::FriendPaperItem>());
    one->SetAvatarId(id);
    one->SetNickname("Friend");
    one->SetLevelPoint(12);
  }
  page->SetItemList(std::move(items));
  page->SetPageNo(1);
  page->SetExpireAt(ServerNow().AddDays(1));
  auto& list = *DataManager::Instance().Friend;
  list.IsReqFriend = true;  // or the servers would send their own list
  list.AddPaper(page);
}

// Opens a list, and drags it on and back again with a finger. A thousand rows may cost at most twice as much as ten.
void OpenAndDrag(benchmark::State& state, void (*fill)(std::int64_t), void (*open)(), engine::Vector2 from,
                 engine::Vector2 to) {
  constexpr int kTimes = 5;
  TownWithScreens town;
  fill(state.range(0));
  // The finger runs the frames itself while it rests or drags, which is why it gets the function
  // for a frame.
  engine::Finger finger(QuietFrame);
  double opening = 0, dragging = 0;
  for (auto _ : state) {
    double begin = Worked();
    open();
    finger.Rest(1);
    double opened = Worked();
    // Five drags one way and five back bring the list about where it began, and rows come into
    // view in both directions.
    for (int i = 0; i < kTimes; i++) finger.Drag(from, to), finger.Rest(0.5);
    for (int i = 0; i < kTimes; i++) finger.Drag(to, from), finger.Rest(0.5);
    opening += opened - begin;
    dragging += Worked() - opened;
    // Closing comes after both times were taken, so it counts in the benchmark's own time but not
    // in the two counters.
    UIManager::Instance().ChangeToBasicState();
    finger.Rest(1);
  }
  using benchmark::Counter;
  state.counters["opening_ms"] = Counter(opening * 1000, Counter::kAvgIterations);
  state.counters["dragging_ms"] = Counter(dragging * 1000, Counter::kAvgIterations);
}
// This list is dragged sideways, 700 units to the left and back.
BENCHMARK_CAPTURE(OpenAndDrag, Friends, MakeFriends, FriendWidget::Open, {1000, 150}, {300, 150})
    ->ArgName("rows")
    ->Arg(10)
    ->Arg(1000)
    ->Iterations(20)
    ->Unit(benchmark::kMillisecond);
// This list is dragged up and down, with x staying at 640.
BENCHMARK_CAPTURE(OpenAndDrag, Mail, FillMailbox, MailBoxWidget::Open, {640, 200}, {640, 420})
    ->ArgName("rows")
    ->Arg(10)
    ->Arg(1000)
    ->Iterations(20)
    ->Unit(benchmark::kMillisecond);

}  // namespace

BENCHMARK_MAIN();
