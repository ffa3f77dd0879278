/*
 * Checks how failures reach the player, how waiting flows are cancelled and how a download size is
 * written. A failed step passes its error to a named observer, which turns it into a result code
 * and an action for the interface. Flows registered with GameFlow's disposable end together on
 * Dispose, and new ones can be registered afterwards.
 */
#include "engine/platform/device/Device.h"
#include "game/core/assets/AssetBundleLoader.h"
#include "game/core/assets/AssetBundleUrl.h"
#include "game/core/start/GameFlow.h"
#include "game/core/start/GameObservable.h"
#include "game/core/start/GameObserver.h"
#include "tests/support/game/GameTest.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include <stdexcept>

using GameObservable::Step;
using testing::ElementsAre;
using testing::Pair;

namespace {

class GameFlowTest : public GameTest {};

}  // namespace

TEST_F(GameFlowTest, ThePlayerHearsOfEveryFailure) {
  using enum UIManager::ResultAction;
  auto refusal = std::make_exception_ptr(SystemResultException(SystemResult::New(SystemResultCode::DS_BadTownId)));
  Step::Failed(refusal).Subscribe(GameObserver::GetGameObserver("a")).End();
  Step::Failed(refusal).Subscribe(GameObserver::GetGameObserverInTown("b")).End();
  EXPECT_THAT(TakeResults(), ElementsAre(Pair(6100, Default), Pair(6100, RemainTown)));

  // An exception that carries no result code is shown as 9999, and its text becomes a complaint
  // under the observer's name.
  Step::Failed(std::make_exception_ptr(std::runtime_error("torn"))).Subscribe(GameObserver::GetGameObserver("c")).End();
  EXPECT_THAT(TakeResults(), ElementsAre(Pair(9999, Default)));
  EXPECT_THAT(TakeComplaints(), ElementsAre("c: torn"));
}

TEST_F(GameFlowTest, AFlowStopsWhenAllAreEnded) {
  engine::Device::SetNetworkState(engine::Device::Network::None);
  int successes = 0;
  auto wait = [&] {
    GameObservable::GetObservable_WaitForNetworkAvailable()
        .Subscribe([&] { successes++; })
        .EndWith(GameFlow::GetDisposable());
  };
  // This wait is cancelled before the network returns, so just the second one counts.
  wait();
  RunGame(1);
  GameFlow::Dispose();
  wait();  // the game starts again
  engine::Device::SetNetworkState(engine::Device::Network::Wifi);
  RunGame(1);
  EXPECT_EQ(successes, 1);
}

TEST_F(GameFlowTest, WritesTheSizeOfADownloadWithOneDecimal) {
  // The size is cut, not rounded: 1.1MB is 1'153'433.6 bytes, so 1'153'433 still reads 1MB, and
  // one byte less than 50MB reads 49.9MB. A zero decimal is dropped.
  const std::pair<std::int64_t, const char*> cases[] = {
      {0, "0MB"}, {1'153'433, "1MB"}, {1'153'434, "1.1MB"}, {10'485'760, "10MB"}, {52'428'799, "49.9MB"}};
  for (auto& [bytes, text] : cases) {
    std::string manifest = fmt::format(
        R"({{"AssetBundles":{{"prop.ttrs":{{"hash":"00112233445566778899aabbccddeeff","size":"{}","crc":1}}}}}})",
        bytes);
    auto url = std::make_shared<AssetBundleUrl>();
    ASSERT_TRUE(AssetBundleLoader::Instance().ProcessMetaData(url, manifest, false, false));
    EXPECT_EQ(GameObservable::GetDownloadSizeText(), text) << bytes;
  }
  AssetBundleLoader::Instance().ClearAll();
}
