/*
 * Drives AsyncLoaderManager frame by frame with requests that the test itself completes. Load
 * queues a request, Update begins waiting requests and delivers finished ones, and the fixture
 * records both in begun_ and delivered_. This shows how beginnings are spread over frames and that
 * deliveries keep the order of the calls.
 */
#include "engine/scene/Resources.h"
#include "engine/scene/TextAsset.h"
#include "game/core/assets/AsyncLoaderManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "tests/support/EngineTest.h"

namespace {

class AsyncLoaderTest : public engine::EngineTest {
 protected:
  AsyncLoaderTest() { loader_.Activate(); }

  std::int64_t Load() {
    // Runs when the loader really begins the request, so the size of begun_ tells how many have
    // left the queue.
    auto begin = [this] {
      begun_.push_back(std::make_shared<engine::AssetRequest>());
      return begun_.back();
    };
    return loader_.Load(begin, [this](std::int64_t id, auto&) { delivered_.push_back(id); });
  }
  static void Finish(engine::AssetRequest& request) {
    request.asset = std::make_shared<engine::TextAsset>("");
    request.isDone = true;
  }

  AsyncLoaderManager loader_;
  std::vector<std::shared_ptr<engine::AssetRequest>> begun_;
  std::vector<std::int64_t> delivered_;
};

}  // namespace

TEST_F(AsyncLoaderTest, SpreadsACrowdOverFrames) {
  ResourceHelper::UnloadUnusedAssets(true);
  for (int i = 0; i < 5; i++) Load();
  loader_.Update();
  EXPECT_EQ(begun_.size(), 0u) << "the memory is purged first";
  // After the purge one update begins three requests, and each later one begins one more.
  for (std::size_t expected : {3, 4, 5}) {
    loader_.Update();
    EXPECT_EQ(begun_.size(), expected);
  }
}

TEST_F(AsyncLoaderTest, DeliversInOrderOneAFrame) {
  std::int64_t first = Load(), second = Load(), third = Load(), fourth = Load();
  while (begun_.size() < 4) loader_.Update();
  // The third request has already begun. Cancelling also sets the caller's id to 0.
  loader_.CancelAsyncOperation(third);
  EXPECT_EQ(third, 0);
  for (int i : {1, 2, 3}) Finish(*begun_[static_cast<std::size_t>(i)]);
  loader_.Update();
  EXPECT_TRUE(delivered_.empty()) << "the first one is not there yet";
  Finish(*begun_[0]);
  loader_.Update();
  EXPECT_EQ(delivered_, std::vector{first});
  loader_.Update();
  loader_.Update();
  // Two updates deliver the second and the fourth, so the cancelled third does not cost a frame.
  EXPECT_EQ(delivered_, (std::vector{first, second, fourth}));
}

TEST_F(AsyncLoaderTest, ForgetsWhatStillWaits) {
  Load();
  std::int64_t waiting = Load();
  loader_.CancelAsyncOperation(waiting);
  while (begun_.empty()) loader_.Update();  // an earlier test may have left memory to purge first
  EXPECT_EQ(begun_.size(), 1u);

  // The request is done but has no asset, which must lead to a complaint.
  begun_[0]->isDone = true;
  loader_.Update();
  EXPECT_EQ(TakeComplaints().size(), 1u) << "there is no such asset";
  loader_.UnloadGame();
  // After UnloadGame nothing is accepted, and the id is 0 as for a cancelled request.
  EXPECT_EQ(Load(), 0);
}
