/*
 * Runs the archive cache against a small HTTP server and a temporary folder, and checks when it
 * downloads, what it accepts and what it deletes. The fixture's server hands out whatever archive_
 * holds at the moment, so a test publishes a new version by assigning to it. Load() turns the
 * cache's callback into a plain return value, and NameIn() reduces that to one string to compare.
 * The number of requests shows whether an answer came from the device or from the network. Tests
 * that plant or damage files rely on the layout: a folder named after the archive, and in it a
 * file named by hash, with ".part" added while it is unfinished.
 */
#include "engine/platform/files/ArchiveCache.h"

#include "engine/platform/crypto/Random.h"
#include "engine/platform/files/Archive.h"
#include "engine/platform/files/Files.h"
#include "engine/platform/time/Clock.h"
#include "tests/support/HttpServer.h"
#include "tests/support/RunUntil.h"
#include "tests/support/TemporaryFolder.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

class ArchiveCacheTest : public testing::Test {
 protected:
  ArchiveCacheTest() {
    EXPECT_TRUE(RunUntil([&] { return cache_.IsReady(); }));
  }

  // Random bytes cannot be compressed, so the archive is long enough for a download that breaks off in the middle.
  static std::string Pack(const std::string& text) {
    return PackArchive({{"name", "text", text}, {"noise", "data", SecureRandom(5000)}});
  }

  // Ranges are answered in full even while isBreaking_ is set, so a download that broke off can be
  // completed by the next request.
  std::string Serve(const HttpServer::Request& request) {
    if (request.Path.starts_with("/none")) return HttpServer::Answer(404, "");
    auto range = request.Headers.find("range");
    if (range != request.Headers.end()) {
      // Skips the six characters of "bytes=", which leaves the first byte wanted.
      std::size_t start = std::stoul(range->second.substr(6));
      if (start >= archive_.size()) return HttpServer::Answer(416, "");
      return HttpServer::Answer(206, archive_.substr(start), "Content-Range: bytes " + std::to_string(start) + "-\r\n");
    }
    std::string answer = HttpServer::Answer(200, archive_);
    // The archive holds more than 5000 bytes, so cutting 2000 off the end of the answer still
    // leaves over 3000 bytes of it to be kept.
    return isBreaking_ ? answer.substr(0, answer.size() - 2000) : answer;
  }

  // Leaving crc or size at 0 means that no such value is promised, and only the hash decides. The
  // callback writes into locals of this method, which is why it waits for the callback before it
  // returns.
  ArchiveCache::Answer Load(const std::string& path, const std::string& hash, std::uint32_t crc = 0,
                            std::int64_t size = 0) {
    ArchiveCache::Answer answer;
    bool done = false;
    cache_.Load(
        server_.Url(path), hash, crc, 20,
        [&](ArchiveCache::Answer received) {
          answer = std::move(received);
          done = true;
        },
        size);
    EXPECT_TRUE(RunUntil([&] { return done; }));
    return answer;
  }

  // Gives the error text when nothing was opened, so a failed comparison with "first" prints the
  // reason.
  static std::string NameIn(const ArchiveCache::Answer& answer) {
    return answer.Opened ? answer.Opened->Read(*answer.Opened->Find("name")) : answer.Error;
  }

  // The order of these members matters: version_ is computed from archive_, and the server answers
  // from both archive_ and isBreaking_. The cache comes last, so it is destroyed first, while its
  // server and folder still exist.
  TemporaryFolder folder_;
  std::string archive_ = Pack("first");
  ArchiveVersion version_ = ArchiveVersion::Of(archive_);
  std::atomic<bool> isBreaking_ = false;
  HttpServer server_{[this](const HttpServer::Request& request) { return Serve(request); }};
  ArchiveCache cache_{folder_.Path()};
};

TEST_F(ArchiveCacheTest, FetchesOnceForAllMirrors) {
  EXPECT_FALSE(cache_.IsCached(server_.Url("/1/prop_3.ttrs"), version_.Hash));
  EXPECT_EQ(NameIn(Load("/1/prop_3.ttrs", version_.Hash, version_.Crc)), "first");
  // Neither the folder in the address nor the query counts, only the file's name and the hash.
  // That lets mirrors share one copy, while prop_4 with the same hash is a different archive.
  EXPECT_TRUE(cache_.IsCached(server_.Url("/2/prop_3.ttrs?x"), version_.Hash));
  EXPECT_EQ(NameIn(Load("/2/prop_3.ttrs", version_.Hash)), "first");
  EXPECT_EQ(server_.RequestCount(), 1);
  EXPECT_FALSE(cache_.IsCached(server_.Url("/1/prop_4.ttrs"), version_.Hash));
  EXPECT_FALSE(cache_.IsCached(server_.Url("/1/prop_3.ttrs"), std::string(32, '0')));
}

TEST_F(ArchiveCacheTest, ABrokenDownloadGoesOnAndIsNeverTakenForWhole) {
  isBreaking_ = true;
  ArchiveCache::Answer answer = Load("/a.ttrs", version_.Hash);
  EXPECT_FALSE(answer.Opened);
  EXPECT_NE(answer.Error, "");
  EXPECT_FALSE(cache_.IsCached(server_.Url("/a.ttrs"), version_.Hash));
  // isBreaking_ is still set, so this succeeds only because the cache asks for the missing rest; a
  // download from the start would break off again.
  EXPECT_EQ(NameIn(Load("/a.ttrs", version_.Hash)), "first");
  EXPECT_EQ(server_.RequestCount(), 2);

  // The part that was kept of another archive is not continued: the download starts again.
  std::string old = archive_;
  archive_ = Pack("second");
  std::string hash = ArchiveVersion::Of(archive_).Hash;
  // Puts 3000 bytes of the first archive where the beginning of the second would be. Continuing
  // them gives a file with the wrong hash, which costs one request, and starting again costs
  // another: 2 + 2 = 4.
  Files::Write(folder_.Path() + "/a/" + hash + ".part", old.substr(0, 3000));
  isBreaking_ = false;
  EXPECT_EQ(NameIn(Load("/a.ttrs", hash)), "second");
  EXPECT_EQ(server_.RequestCount(), 4);
}

TEST_F(ArchiveCacheTest, WrongArchivesAreRefused) {
  ArchiveCache::Answer missing = Load("/none.ttrs", version_.Hash);
  EXPECT_EQ(missing.Status, 404);
  EXPECT_FALSE(missing.Opened);
  // In turn: a wrong hash, a wrong checksum beside the right hash, a hash that would lead out of
  // the folder, a name that is ".." without its extension, and no name at all.
  struct {
    std::string path, hash;
    std::uint32_t crc;
  } cases[] = {{"/a.ttrs", std::string(32, '0'), 0},
               {"/a.ttrs", version_.Hash, version_.Crc + 1},
               {"/a.ttrs", "../../../escape", 0},
               {"/...ttrs", version_.Hash, 0},
               {"/", version_.Hash, 0}};
  for (auto& c : cases) {
    ArchiveCache::Answer answer = Load(c.path, c.hash, c.crc);
    EXPECT_FALSE(answer.Opened) << c.path << " " << c.hash;
    EXPECT_NE(answer.Error, "");
  }

  // An archive that was damaged on the device is downloaded again.
  EXPECT_EQ(NameIn(Load("/a.ttrs", version_.Hash)), "first");
  std::string file = folder_.Path() + "/a/" + version_.Hash, damaged = archive_;
  damaged.back() ^= 1;
  Files::Write(file, damaged);
  EXPECT_EQ(NameIn(Load("/a.ttrs", version_.Hash)), "first");
  EXPECT_EQ(Files::Read(file), archive_);
}

TEST_F(ArchiveCacheTest, ForgetsOldVersionsAndWhatNobodyUses) {
  Clock::TurnByHand();
  std::string url = server_.Url("/a.ttrs"), first = version_.Hash;
  ArchiveCache::Answer open = Load("/a.ttrs", first);
  archive_ = Pack("second");
  std::string second = ArchiveVersion::Of(archive_).Hash;
  Load("/a.ttrs", second);
  Load("/b.ttrs", second);

  // Both files were last used at day 0. After 89 days a's second version is marked, and two days
  // later it has been idle for 2 days and the others for 91, so an expiry of 90 days takes just
  // those.
  Clock::Turn(89 * 86400);
  cache_.MarkAsUsed(url, second);
  Clock::Turn(2 * 86400);
  cache_.SetExpiry(90 * 86400);
  EXPECT_TRUE(
      RunUntil([&] { return !cache_.IsCached(url, first) && !cache_.IsCached(server_.Url("/b.ttrs"), second); }));
  EXPECT_TRUE(cache_.IsCached(url, second));
  // The first version's file is gone by now, yet an archive that was opened before stays readable.
  EXPECT_EQ(NameIn(open), "first");

  archive_ = Pack("third");
  std::string third = ArchiveVersion::Of(archive_).Hash;
  Load("/a.ttrs", third);
  // Takes the archive's bare name, not its address. The result is checked without waiting, unlike
  // that of SetExpiry().
  cache_.RemoveOtherVersions("a", third);
  EXPECT_FALSE(cache_.IsCached(url, second));
  EXPECT_TRUE(cache_.IsCached(url, third));
  cache_.Clear();
  EXPECT_FALSE(cache_.IsCached(url, third));
  EXPECT_EQ(NameIn(Load("/a.ttrs", third)), "third");
  // The clock is shared by the whole program, so later tests would otherwise find it standing
  // still.
  Clock::RunByItself();
}

TEST_F(ArchiveCacheTest, ManyMayFetchTheSameAtOnce) {
  // A second cache on the same folder stands for another user of the same files. Its loads are
  // requested at once, without waiting for IsReady().
  ArchiveCache other(folder_.Path());
  int opened = 0;
  bool called = false;
  for (int i = 0; i < 10; i++) {
    auto done = [&](ArchiveCache::Answer answer) { opened += NameIn(answer) == "first"; };
    (i % 2 ? other : cache_).Load(server_.Url("/a.ttrs"), version_.Hash, version_.Crc, 20, done);
  }
  // A cancelled load must not call back, even though others fetch the same file; the ten finished
  // loads give it time to do so wrongly.
  cache_.Load(server_.Url("/a.ttrs"), version_.Hash, 0, 20, [&](auto&&) { called = true; }).Cancel();
  EXPECT_TRUE(RunUntil([&] { return opened == 10; }));
  EXPECT_EQ(Files::Read(folder_.Path() + "/a/" + version_.Hash), archive_);
  EXPECT_FALSE(called);
}

TEST_F(ArchiveCacheTest, StopsAtThePromisedSize) {
  EXPECT_EQ(NameIn(Load("/a.ttrs", version_.Hash, 0, version_.Size - 1)), "The file is too long.");
  // Nothing may stay behind, not even a part, or the next load would continue from it.
  EXPECT_EQ(Files::List(folder_.Path()).size(), 0u);
  EXPECT_EQ(NameIn(Load("/a.ttrs", version_.Hash, 0, version_.Size)), "first");
}

TEST_F(ArchiveCacheTest, ClearsAwayWhatIsInTheWay) {
  ASSERT_TRUE(RunUntil([&] { return cache_.IsReady(); }));
  // In turn: a file where the archive's folder belongs, a folder where the finished file belongs,
  // and a folder where the part belongs.
  for (const std::string& stray :
       {std::string("/a"), "/a/" + version_.Hash + "/x", "/a/" + version_.Hash + ".part/x"}) {
    // Without this the archive loaded in the round before would answer, and the stray file would
    // not be in the way.
    cache_.Clear();
    Files::Write(folder_.Path() + stray, "stray");
    EXPECT_EQ(NameIn(Load("/a.ttrs", version_.Hash)), "first") << stray;
  }
}

}  // namespace
}  // namespace engine
