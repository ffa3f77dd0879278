/*
 * Checks how work and failures get from other threads to the main thread. Posted work waits in a
 * queue until the main thread runs it, here through RunPosted or RunUntil. Background does its
 * work on another thread and reports the end through that same queue.
 */
#include "engine/platform/threads/MainThread.h"

#include "engine/platform/threads/Background.h"
#include "tests/support/RunUntil.h"

#include <gtest/gtest.h>

#include <thread>

namespace engine {
namespace {

TEST(MainThread, RunsWhatOtherThreadsPostInTheirOrder) {
  // Makes the calling thread the main one, which the checks of Is rely on.
  MainThread::Claim();
  std::vector<int> seen;
  std::thread other([&] {
    EXPECT_FALSE(MainThread::Is());
    for (int i = 0; i < 1000; i++) {
      MainThread::Post([&seen, i] {
        EXPECT_TRUE(MainThread::Is());
        seen.push_back(i);
      });
    }
  });
  // `seen` needs no lock: the other thread only posts, and both the posted work and this condition
  // run here.
  EXPECT_TRUE(RunUntil([&] { return seen.size() == 1000; }));
  other.join();
  EXPECT_TRUE(std::is_sorted(seen.begin(), seen.end()));
}

TEST(MainThread, WhatIsPostedMeanwhileWaitsAndAFailureStopsNobody) {
  std::string seen;
  MainThread::Post([&] {
    seen += 'a';
    // Posted while the queue is being run, so it goes behind 'c', which was already waiting.
    MainThread::Post([&] { seen += 'd'; });
  });
  MainThread::Post([] { throw std::runtime_error("expected by the test"); });
  MainThread::Post([&] {
    seen += 'b';
    // A nested call must not pull 'd' ahead of 'c', or the result would be "abdc".
    MainThread::RunPosted();
  });
  MainThread::Post([&] { seen += 'c'; });
  MainThread::RunPosted();
  EXPECT_EQ(seen, "abcd");
  // The queue is empty by now, so a wait of zero reports that nothing was run.
  EXPECT_FALSE(MainThread::WaitAndRunPosted(0));
}

TEST(Background, HandsTheEndAndTheFailureToTheMainThread) {
  std::thread::id worker;
  std::string failure;
  // The second function gets a null pointer when the work succeeded. It may start more background
  // work itself; all captured locals live on, because RunUntil waits for the inner failure.
  Background::Run([&] { worker = std::this_thread::get_id(); },
                  [&](std::exception_ptr thrown) {
                    EXPECT_TRUE(MainThread::Is());
                    EXPECT_FALSE(thrown);
                    Background::Run([] { throw std::runtime_error("no room"); },
                                    [&](std::exception_ptr later) {
                                      try {
                                        // Rethrowing is the way to read a stored exception, and it
                                        // requires a pointer that is not null.
                                        std::rethrow_exception(later);
                                      } catch (const std::exception& e) {
                                        failure = e.what();
                                      }
                                    });
                  });
  EXPECT_TRUE(RunUntil([&] { return !failure.empty(); }));
  EXPECT_EQ(failure, "no room");
  EXPECT_NE(worker, std::this_thread::get_id());
}

}  // namespace
}  // namespace engine
