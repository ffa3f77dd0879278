// The cost of a message for the main thread, on its way from the socket to the code that has asked for it, compared
// with the decoding alone; and what a flood of messages does to a frame. Everything goes over real sockets; waiting
// does not count.
#include "engine/platform/log/Log.h"
#include "engine/platform/threads/MainThread.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Scene.h"
#include "engine/thrift/RecordType.h"
#include "game/core/config/GameConfig.h"
#include "game/core/jobs/JobManager.h"
#include "game/net/NetworkManager.h"
#include "game/net/requests/RequestFrame.h"
#include "game/net/transport/ThriftSerializer.h"
#include "schema/wire/Farm.h"
#include "schema/wire/Login.h"
#include "schema/wire/Town.h"
#include "tests/support/game/GamePeer.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <cstdlib>
#include <ctime>

namespace {

constexpr int kAnswers = 1000, kNotifications = 10'000;

// Returns the CPU time of this thread in seconds.
double Worked() {
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
}

// Returns an answer that changes so many plots.
std::shared_ptr<Kivra::TownSelectAck> MakeAnswer(int changes) {
  auto ack = std::make_shared<Kivra::TownSelectAck>();
  ack->SetResult(Kivra::TownResult::Success);
  for (int i = 0; i < changes; i++) {
    auto move = std::make_shared<Kivra::FarmChangeMove>();
    move->SetFarmNo(i);
    auto change = std::make_shared<Kivra::FarmChangeBase>();
    change->SetFarmChangeMove(move);
    ack->FarmChangeList().push_back(change);
  }
  ack->isset.FarmChangeList = changes > 0;
  return ack;
}

void Answers_Decode(benchmark::State& state) {
  std::string payload = GamePeer::Payload(*MakeAnswer(static_cast<int>(state.range(0))));
  for (auto _ : state) {
    double begin = Worked();
    for (int i = 0; i < kAnswers; i++) {
      auto answer =
          ProtocolSerializerFactory::Create()->Deserialize<Kivra::TownSelectAck>(std::string_view(payload).substr(4));
      benchmark::DoNotOptimize(answer);
    }
    state.SetIterationTime(Worked() - begin);
  }
  state.SetItemsProcessed(state.iterations() * kAnswers);
  state.counters["bytes"] = static_cast<double>(payload.size());
}

// A town server, and the game connected to it.
struct Connection {
  Connection() {
    peer.BecomeTownServer();
    while (peer.ConnectionCount() == 0) engine::MainThread::WaitAndRunPosted(0.01);
  }
  ~Connection() { manager.CloseTownServer(); }

  GamePeer peer;
  NetworkManager& manager = NetworkManager::Instance();
};

// All answers arrive at once. When an answer has found its request, the next request is sent.
void Answers_TakeIn(benchmark::State& state) {
  Connection connection;
  std::string frame = GamePeer::Frame(GamePeer::Payload(*MakeAnswer(static_cast<int>(state.range(0))))), flood;
  for (int i = 0; i < kAnswers; i++) flood += frame;
  for (auto _ : state) {
    int taken = 0;
    for (int i = 0; i < kAnswers; i++) {
      auto request = std::make_shared<Kivra::TownSelectReq>();
      request->SetSelectTownRefList({i});  // a request that equals the last one would not be sent
      NetworkHelper::Ask<Kivra::TownSelectAck>(request, [&taken](auto&) { taken++; });
    }
    connection.peer.SendBytes(flood);
    double begin = Worked();
    while (taken < kAnswers) engine::MainThread::WaitAndRunPosted(1);
    state.SetIterationTime(Worked() - begin);
  }
  state.SetItemsProcessed(state.iterations() * kAnswers);
}

BENCHMARK(Answers_Decode)->Arg(0)->Arg(10)->Arg(100)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK(Answers_TakeIn)->Arg(0)->Arg(10)->Arg(100)->UseManualTime()->Unit(benchmark::kMillisecond);

// Measures the longest of the frames in which the notifications arrive, and checks that none is lost or out of order.
void Notifications_LongestFrame(benchmark::State& state) {
  Connection connection;
  int next = 0;
  connection.manager.MessageHandlers[&Kivra::TSAccountSyncNFTDataNoti::kRecordType] = [&](auto& record, auto&) {
    auto& noti = static_cast<Kivra::TSAccountSyncNFTDataNoti&>(*record);
    if (static_cast<int>(noti.Op()) != next++) std::abort();
    JobManager::Instance().Enqueue([] {});
  };
  std::string flood;
  for (int i = 0; i < kNotifications; i++) {
    Kivra::TSAccountSyncNFTDataNoti noti;
    noti.SetOp(static_cast<Kivra::SyncNFTOperate>(i));
    flood += GamePeer::Frame(GamePeer::Payload(noti));
  }
  int frames = 0;
  for (auto _ : state) {
    next = 0;
    double longest = 0;
    connection.peer.SendBytes(flood);
    while (next < kNotifications) {
      double begin = Worked();
      engine::MainThread::RunPosted();
      engine::Scenes::RunFrame();
      longest = std::max(longest, Worked() - begin);
      frames++;
    }
    state.SetIterationTime(longest);
  }
  state.counters["frames"] = static_cast<double>(frames) / static_cast<double>(state.iterations());
}
BENCHMARK(Notifications_LongestFrame)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace

int main(int argc, char** argv) {
  engine::MainThread::Claim();
  GameConfig::Network::PendingMsgCountForBadNetwork = kAnswers * 2;
  JobManager::Instance().Awake();
  benchmark::Initialize(&argc, argv);
  benchmark::RunSpecifiedBenchmarks();
}
