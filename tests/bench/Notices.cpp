// The cost of the servers' notifications in the big town, through the real handlers. Jobs have no time limit per frame,
// so a burst slows down the frames in which it arrives: compare the longest frame with Notifications_LongestFrame and
// Answers_Decode of Network.cpp. The cost of a harvest must grow no faster than the number of its plots, and no request
// may be left behind.
#include "game/characters/AvatarManager.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/production/FarmData.h"
#include "game/net/NetMessageContext.h"
#include "game/net/requests/FarmRequests.h"
#include "schema/wire/Farm.h"
#include "schema/wire/Invitation.h"
#include "schema/wire/Peer.h"
#include "schema/wire/Town.h"
#include "tests/bench/Measuring.h"
#include "tests/support/OtherThreads.h"
#include "tests/support/game/PlayedTown.h"
#include "tests/support/game/Records.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <algorithm>

namespace {

constexpr int kPeers = 30, kMasters = 30, kBurst = 1000, kFirstPeer = 5000;

// Returns a master at work, whose plot has the master's own number.
std::string Master(int id) {
  return fmt::format(R"({{"MasterId": {0}, "Name": "Hollis", "Rarity": 1, "Level": 1, "Vit": 30,
      "MountingsList": [100026, 2, 110001], "WorkInfo": {{"MasterId": {0}, "WorkKind": "Farm", "WorkTarget": 50001,
      "WorkStatus": "Working", "EndTime": "2026-01-02T12:00:00", "ManPosNoList": [{0}], "LastPosId": {0},
      "WorkStore": {{"ReapItemDic": {{}}}}}}}})",
                     id);
}

class BusyTown final : public PlayedTown {
 public:
  struct Cost {
    double Longest = 0, All = 0;
    int Frames = 0;
  };

  explicit BusyTown(int masters) {
    std::string list;
    for (int id = 1; id <= masters; id++) list += (id > 1 ? "," : "") + Master(id);
    situation = "BigTown";
    Enter(R"({"Operators": {"Visitors": 0}, "Player": {"Silo": {"SiloCapacity": 5000}, "AvatarMasterList": [)" + list +
          "]}}");
    WaitForAnswer("TownLoadFinishedReq");
    Pass(10);
  }

  void LetPeersIn() {
    for (int peer = kFirstPeer; peer < kFirstPeer + kPeers; peer++) {
      Tell<Kivra::TownRoomJoinNoti>(fmt::format(R"({{"AvatarId": {}}})", peer));
      Tell<Kivra::PositionSpawnRoute>(fmt::format(R"({{"ActorId": {}, "TownRef": 1, "CurPos": {{"X": -9, "Y": 0}},
          "PeerInfo": {{"Nickname": "Tansy", "Gender": "Female", "Outfit": {{"EquipRefList": [100009, 5, 110004]}}}}}})",
                                                  peer));
    }
    Pass(5);
  }

  // Sends notifications, in turns: another player walks, and a master has worked on a plot.
  Cost HearBurst() {
    for (int i = 0; i < kBurst / 2; i++) {
      Tell<Kivra::PositionMoveRoute>(fmt::format(R"({{"ActorId": {}, "SyncId": {}, "TarPos": {{"X": {}, "Y": 0}}}})",
                                                 kFirstPeer + i % kPeers, ++syncId_, i % 7 - 9));
      Tell<Kivra::FarmMasterAutoWorkNoti>(fmt::format(R"({{"MasterID": {0}, "MasterInfo": {1},
          "FarmChangeList": [{{"FarmChangeCropState": {{"FarmNo": {0}, "CropRef": {2}, "GrowAt": "2026-01-02"}}}}],
          "SiloChangeList": [{{"SiloItemChangeCount": {{"SiloItemRef": 50001, "NewItemCount": {3},
                                                        "DeltaItemCount": -1, "NewTypeCount": {3}}}}}]}})",
                                                      i % kMasters + 1, Master(i % kMasters + 1),
                                                      i / kMasters % 2 ? 50001 : 0, kBurst - i));
    }
    // The last notification shows that all have arrived.
    bool mark = !Me().OpenDrop;
    Tell<Kivra::IsOpenDropNoti>(fmt::format(R"({{"IsOpenDrop": {}}})", mark));
    return PlayUntilDone([mark] { return Me().OpenDrop == mark; });
  }

  void LetAllRipen() { Skip(3600); }

  Cost Harvest(int count) {
    NetworkHelper::FarmNumbers ripe;
    for (const auto& [no, plot] : DataManager::Instance().Farms) {
      if (plot->HasCrop() && std::ssize(ripe) < count) ripe.push_back(static_cast<std::int32_t>(no));
    }
    harvested = std::ssize(ripe);
    request = NetworkHelper::SendFarmCropCollectMulti(ripe)->OnFailure([](std::string) { std::abort(); });
    return PlayUntilDone([this] { return request.expired() || request.lock()->IsDisposed(); });
  }

  std::weak_ptr<NetMessageContext> request;
  std::ptrdiff_t harvested = 0;

 private:
  void TestBody() override {}

  template <class Notice>
  void Tell(const std::string& json) {
    servers->Notify(*RecordOf<Notice>(json));
  }

  // Runs frames until `hasCome` returns true and the jobs have run.
  Cost PlayUntilDone(const std::function<bool()>& hasCome) {
    Cost cost;
    auto isDone = std::make_shared<bool>();
    while (!*isDone) {
      if (hasCome()) JobHelper::Push([isDone] { *isDone = true; });
      WaitForOtherThreads();
      double begin = Worked();
      QuietFrame();
      double frame = Worked() - begin;
      cost = {std::max(cost.Longest, frame), cost.All + frame, cost.Frames + 1};
    }
    return cost;
  }

  int syncId_ = 0;
};

void Burst_LongestFrame(benchmark::State& state) {
  BusyTown town(kMasters);
  town.LetPeersIn();
  for (auto _ : state) {
    auto cost = town.HearBurst();
    state.SetIterationTime(cost.Longest);
    state.counters["frames"] = cost.Frames;
    state.counters["ms_in_all"] = cost.All * 1000;
  }
  state.counters["peers"] = static_cast<double>(AvatarManager::Instance().OnlineFriends.size());
}
BENCHMARK(Burst_LongestFrame)->UseManualTime()->Iterations(3)->Unit(benchmark::kMillisecond);

// The run with one plot shows what the frames cost by themselves.
void Harvest(benchmark::State& state) {
  BusyTown town(0);
  town.LetAllRipen();
  town.Harvest(1);  // loads the templates and icons
  for (auto _ : state) {
    auto cost = town.Harvest(static_cast<int>(state.range(0)));
    state.SetIterationTime(cost.All);
    state.counters["frames"] = cost.Frames;
  }
  state.counters["harvested"] = static_cast<double>(town.harvested);
  state.counters["live_contexts"] = town.request.expired() ? 0 : 1;
}
BENCHMARK(Harvest)->ArgName("plots")->Arg(1)->Arg(20)->Arg(200)->UseManualTime()->Iterations(1)->Unit(
    benchmark::kMillisecond);

}  // namespace

BENCHMARK_MAIN();
