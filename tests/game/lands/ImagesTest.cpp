/*
 * Runs the picture services against small HTTP servers inside the test: download, storage on disk,
 * memory cache, upload and address lookup. Callbacks note their results in heard, while Hear runs
 * the scenes until enough have come and hands them over. The tests compare these notes with the
 * number of requests, which shows when an answer came from a cache. Time is moved by turning the
 * clock, so that nothing has to wait for a picture to grow old.
 */
#include "engine/platform/files/Files.h"
#include "engine/platform/formats/Image.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/GameManager.h"
#include "game/core/InGameTools.h"
#include "game/data/ConnectionInfo.h"
#include "game/services/ImageDownloader.h"
#include "game/services/ImageMemoryCache.h"
#include "game/services/ImageStorage.h"
#include "game/services/ImageUploader.h"
#include "game/services/ImageUrlFetcher.h"
#include "game/ui/screens/shared/ProfilePicture.h"
#include "tests/support/EngineTest.h"
#include "tests/support/HttpServer.h"
#include "tests/support/RunUntil.h"
#include "tests/support/TemporaryFolder.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;

class Images : public engine::EngineTest {
 protected:
  Images() {
    // The folder and the storage are set before the scenes run for the first time, so the
    // components start with them in place.
    storage->storageDir = folder.Path() + "/images";
    downloader->storage = storage;
    engine::Scenes::Run(0.1);
  }

  // Downloads the picture and notes "KEY" when it has come, or "no KEY" after a failure.
  void Ask(std::int64_t key, engine::SceneObject* asker) {
    auto note = [this, key](auto texture) { heard.push_back((texture ? "" : "no ") + std::to_string(key)); };
    // The query holds dots and slashes, none of which turn up in the file names checked below.
    downloader->Download(key, web.Url("/picture.png?v=1.0/../x"), ImageDownloader::Answer::New(asker)->OnLive(note));
  }
  std::vector<std::string> Hear(std::size_t count) {
    // Waits for at least count notes but returns all of them, so a surplus note that has come by
    // then fails the comparison. Emptying heard lets the next call count from zero.
    EXPECT_TRUE(RunUntil([&] { return engine::Scenes::Run(0.001), heard.size() >= count; }));
    return std::exchange(heard, {});
  }
  std::vector<std::string> Files() const { return engine::Files::List(storage->storageDir); }

  TemporaryFolder folder;
  // Atomic, so that the server may answer on another thread while the test changes or reads them.
  std::atomic<int> status = 200, confirmations = 0;
  std::string tag = "a:b";
  // Declared after the status and the tag that its handler reads, so it is destroyed before them.
  HttpServer web{[this](const HttpServer::Request& request) {
    auto known = request.Headers.find("if-none-match");
    if (status != 200) return HttpServer::Answer(status, "");
    // Matches the tag in its full form "a:b", though the file name carries a_b. A client that sent
    // back the name's form would get the whole picture instead of a 304.
    if (known != request.Headers.end() && known->second == '"' + tag + '"') {
      confirmations++;
      return HttpServer::Answer(304, "");
    }
    return HttpServer::Answer(200, engine::Image{1, 1, {1, 2, 3, 255}}.EncodePng(), "ETag: W/\"" + tag + "\"\r\n");
  }};
  engine::SceneObject* tools = engine::SceneObject::New("Tools");
  ImageStorage* storage = tools->AddComponent<ImageStorage>();
  ImageDownloader* downloader = tools->AddComponent<ImageDownloader>();
  std::vector<std::string> heard;
};

TEST_F(Images, ComeOneAtATimeAndOnceForAllWhoStillWantThem) {
  auto* other = engine::SceneObject::New("Other");
  auto* gone = engine::SceneObject::New("Gone");
  // Of the three requests for 1, the two from the same asker count as one, which leaves two notes.
  // Picture 2 has lost its asker and 3 is cancelled while waiting, so the server sees just 1 and
  // 4.
  Ask(1, tools);
  Ask(1, tools);
  Ask(1, other);
  Ask(2, gone);
  Ask(3, other);
  Ask(4, other);
  gone->DestroyNow();
  downloader->Cancel(3, other);
  EXPECT_THAT(Hear(3), ElementsAre("1", "1", "4"));
  EXPECT_EQ(web.RequestCount(), 2);
}

TEST_F(Images, ARowThatIsUsedAgainShowsNobodyElse) {
  GameManager::Tools = tools->AddComponent<InGameTools>();
  GameManager::Tools->profileDownloader = downloader;
  GameManager::Tools->profileDownloadUrl = web.Url("/people");
  auto* face = engine::SceneObject::New("Row")->AddComponent<engine::TextureWidget>();
  ShowProfilePicture(face, 1);
  ShowProfilePicture(face, 0);
  // ShowProfilePicture leaves no note, so Hear waits for 7 alone. Pictures come one at a time, so
  // by then picture 1 has had its turn, and an empty row proves that it wasn't shown late.
  Ask(7, tools);  // downloaded after the profile picture
  Hear(1);
  EXPECT_EQ(web.RequestCount(), 2);
  EXPECT_FALSE(face->texture);
  ShowProfilePicture(face, 2);
  EXPECT_TRUE(RunUntil([&] { return engine::Scenes::Run(0.001), face->texture != nullptr; }));
  // The pointer is global and would otherwise lead later tests to the tools of this one.
  GameManager::Tools = nullptr;
}

TEST_F(Images, AreKeptOnTheDiskUntilTheServerHasThemNoMore) {
  Ask(1, tools);
  Hear(1);
  EXPECT_THAT(Files(), ElementsAre(".nomedia", "1_a_b.png", "1_a_b.png.ts"));
  storage->ScanLocalStorage();
  // After 30 seconds the disk suffices. After 70 the server is asked and confirms, which starts
  // the time anew: 40 later there is no request, 80 later there is one. That one fails with 500,
  // and the stored picture still serves. The failure doesn't count as a confirmation, so the next
  // call asks again at once, and the 404 removes the picture.
  struct {
    int secondsLater, status;
    const char* heard;
    int requests;
  } steps[] = {{30, 200, "1", 1}, {40, 200, "1", 2}, {40, 200, "1", 2}, {40, 500, "1", 3}, {0, 404, "no 1", 4}};
  for (auto& step : steps) {
    engine::Clock::Turn(step.secondsLater);
    status = step.status;
    Ask(1, tools);
    EXPECT_THAT(Hear(1), ElementsAre(step.heard));
    EXPECT_EQ(web.RequestCount(), step.requests);
  }
  EXPECT_EQ(confirmations, 1);
  EXPECT_THAT(Files(), ElementsAre(".nomedia"));

  // Nothing of this tag remains but the underscore, so the file stays inside the storage folder.
  storage->WriteImage("2.png", "bytes", "/../../elsewhere");
  EXPECT_THAT(Files(), ElementsAre(".nomedia", "2_.png", "2_.png.ts"));
}

TEST_F(Images, ThoseUnusedForLongestMakeRoom) {
  storage->cacheSize = 100;
  for (std::string key : {"1", "2", "3", "4"}) {
    storage->WriteImage(key + ".png", std::string(20, 'x'), "");
    // Gives each picture a time of its own, so that their order by age is certain.
    engine::Clock::Turn(5);
  }
  // Picture 1 is the oldest but in use, and 2 has just been renewed. The fifth picture brings the
  // total to 5 * 20 = 100, the size of the cache, so 3 and 4 go and 60 bytes remain.
  storage->GetCachedImage("1")->refCount = 1;
  storage->RenewCache(storage->GetCachedImage("2"));
  storage->WriteImage("5.png", std::string(20, 'x'), "");
  std::string kept;
  for (std::string key : {"1", "2", "3", "4", "5"}) kept += storage->IsCached(key) ? key : "";
  EXPECT_EQ(kept, "125");

  auto* memory = tools->AddComponent<ImageMemoryCache>();
  memory->keyRingBufferSize = 2;
  // Adding 1 again makes it newer than 2, so 2 gives way to 3. By the order of first arrival, 1
  // would have gone.
  for (int key : {1, 2, 1, 3}) memory->Add(key, std::make_shared<engine::Texture>());
  EXPECT_TRUE(memory->Load(1) && memory->Load(3) && !memory->Load(2));
}

TEST_F(Images, GoUpAndDownUnderThePlayersKey) {
  std::vector<std::string> asked;
  std::string body = "{}";
  HttpServer service([&](const HttpServer::Request& request) {
    asked.push_back(request.Method + " " + request.Path);
    return HttpServer::Answer(request.Method == "DELETE" ? 404 : 200, body);
  });
  GameManager::Connection = std::make_shared<ConnectionInfo>();
  GameManager::Connection->GlobalSessionKey = -31;
  auto* uploader = tools->AddComponent<ImageUploader>();
  uploader->apiUrl = service.Url("/ProfileImage");
  auto note = [&](bool isDone) { heard.push_back(isDone ? "done" : "refused"); };
  auto answer = [&] { return ImageUploader::Answer::New(tools)->OnLive(note); };
  uploader->Upload(7, "picture", answer());
  EXPECT_THAT(Hear(1), ElementsAre("done"));
  // Status 200 isn't enough: an upload with an empty reply counts as refused. The body may change
  // here because Hear has already waited for the earlier answer.
  body = "";
  uploader->Upload(7, "picture", answer(), "postfix=h");
  EXPECT_THAT(Hear(1), ElementsAre("refused"));
  uploader->Delete(7, answer());
  EXPECT_THAT(Hear(1), ElementsAre("refused"));
  // The query ends with an ampersand even without a postfix, so a postfix is simply appended. The
  // session key keeps its minus sign.
  EXPECT_THAT(asked, ElementsAre("PUT /ProfileImage/7?sessionKey=-31&", "PUT /ProfileImage/7?sessionKey=-31&postfix=h",
                                 "DELETE /ProfileImage/7?sessionKey=-31&"));
}

TEST_F(Images, TellTheirAddressOnceAndAFailureAsOneEachTime) {
  std::string body = R"({"Url": "http://faces/7"})";
  HttpServer service([&](const HttpServer::Request&) { return HttpServer::Answer(200, body); });
  auto* fetcher = tools->AddComponent<ImageUrlFetcher>();
  fetcher->apiUrl = service.Url("/where");
  auto note = [&](bool isFound, const std::string& url) { heard.push_back(isFound ? url : "nowhere"); };
  auto fetch = [&](std::int64_t key) { fetcher->Fetch(key, ImageUrlFetcher::Answer::New()->OnAlways(note)); };
  // The second call needs no request of its own, yet both callers get the address.
  fetch(7);
  fetch(7);
  EXPECT_THAT(Hear(2), ElementsAre("http://faces/7", "http://faces/7"));
  EXPECT_EQ(service.RequestCount(), 1);
  // Stands for an empty reply, a list instead of an object, an address that is no text, and JSON
  // that breaks off. The callback must come for each, or Hear would wait in vain.
  for (const char* broken : {"", "[1]", R"({"Url": 5})", "{"}) {
    body = broken;
    fetcher->RemoveUrl(8);
    fetch(8);
    fetch(9);
    EXPECT_THAT(Hear(2), ElementsAre("nowhere", "nowhere")) << broken;
    // Asked again without RemoveUrl: a failure must be told as one the second time too, not as an
    // empty address that was found.
    fetch(8);
    EXPECT_THAT(Hear(1), ElementsAre("nowhere"));
  }
}

}  // namespace
