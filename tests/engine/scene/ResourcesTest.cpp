/*
 * Loads small text assets by name and checks how they are shared, replaced, unloaded and fetched
 * in the background. A maker turns the bytes of a file into a Note, which can hold a second Note
 * and so keep it in use. The same tests run on a folder and on an archive with equal contents, so
 * both kinds of source must behave alike.
 */
#include "engine/scene/Resources.h"

#include "engine/platform/files/Archive.h"
#include "engine/platform/files/Files.h"
#include "engine/platform/threads/MainThread.h"
#include "tests/support/EngineTest.h"
#include "tests/support/TemporaryFolder.h"

#include <gmock/gmock.h>

namespace engine {
namespace {

using testing::ElementsAre;

class Note : public Asset {
 public:
  explicit Note(std::string text) : Text(std::move(text)) {}
  std::string Text;
  std::shared_ptr<Asset> Next;
};
const AssetMaker<Note> note("data", [](std::string bytes, const std::string&) {
  // Stands for a file that cannot be read: a direct load throws this, while a background load
  // turns it into a complaint.
  if (bytes == "torn") throw std::runtime_error("a torn note");
  auto made = std::make_shared<Note>(bytes);
  // The prefix has 5 characters, so "next:Tip/First" loads "Tip/First" while this note is still
  // being made.
  if (bytes.starts_with("next:")) made->Next = Resources::LoadReferred(typeid(Note), bytes.substr(5));
  return made;
});

// Runs each test with the same assets in a folder and in an archive.
class ResourcesTest : public EngineTest, public testing::WithParamInterface<bool> {
 protected:
  ResourcesTest() {
    // Some entries are there to be left out: "Tips.note" begins like the folder "Tip" but lies
    // beside it, and "Tip/First.png" shares its name with a note but is a texture.
    std::vector<ArchiveFile> files = {{"Tip/tips.note", "data", "tips"},
                                      {"Tip/First.note", "data", "one"},
                                      {"Tip/Second.note", "data", "next:Tip/First"},
                                      {"Tips.note", "data", "other"},
                                      {"Torn.note", "data", "torn"},
                                      {"Tip/First.png", "texture", "no note"}};
    for (auto& file : files) Files::Write(folder_.Path() + "/all/" + file.Name, file.Bytes);
    Files::Write(folder_.Path() + "/all.ttrs", PackArchive(files));
    source_ = GetParam() ? AssetSource::OpenArchive(folder_.Path() + "/all.ttrs")
                         : AssetSource::OpenFolder(folder_.Path() + "/all");
  }

  // Declared before the source, so the files are removed only after this fixture has let go of the
  // source.
  TemporaryFolder folder_;
  std::shared_ptr<AssetSource> source_;
};

TEST_P(ResourcesTest, LoadsOneAssetOnceByName) {
  auto first = source_->Load<Note>("Tip/First");
  ASSERT_TRUE(first);
  EXPECT_EQ(first->Text, "one");
  EXPECT_EQ(first->Name(), "Tip/First");
  // Neither letter case nor the extension makes it another asset, and asking for the base type
  // finds the same object.
  EXPECT_EQ(source_->Load<Note>("tip/first.note"), first);
  EXPECT_EQ(source_->Load<Asset>("Tip/First.note"), first);
  EXPECT_EQ(source_->Load<Note>("Tip/Second")->Next, first);
  EXPECT_EQ(source_->Load<Note>("Tip/Third"), nullptr);
  EXPECT_TRUE(source_->Contains("Tip/First"));
  EXPECT_FALSE(source_->Contains("Tip/Third"));
  EXPECT_THROW(source_->Load<Note>("Torn"), std::runtime_error);
  std::vector<std::string> tips;
  for (auto& tip : source_->LoadAll<Note>("Tip")) tips.push_back(tip->Name());
  EXPECT_THAT(tips, ElementsAre("Tip/First", "Tip/Second", "Tip/tips"));
  auto other = std::make_shared<Note>("other");
  source_->Put("Tip/First", other);
  EXPECT_EQ(source_->Load<Note>("Tip/First"), other);
}

TEST_P(ResourcesTest, ForgetsWhatNobodyUses) {
  auto first = source_->Load<Note>("Tip/First");
  std::weak_ptr<Note> second = source_->Load<Note>("Tip/Second");
  first.reset();
  // The second note refers to the first one and keeps it loaded, so both are unloaded together.
  EXPECT_EQ(Resources::UnloadUnused(), 2);
  EXPECT_TRUE(second.expired());
  first = source_->Load<Note>("Tip/First");
  EXPECT_EQ(Resources::UnloadUnused(), 0);
  EXPECT_EQ(source_->Load<Note>("Tip/First"), first);
  // Drops assets that are still in use as well, so the next load makes a new object while `first`
  // keeps the old one alive.
  source_->UnloadAll();
  EXPECT_NE(source_->Load<Note>("Tip/First"), first);
  // After the reset below, two assets are unused: the note that the line above loaded afresh, and
  // the old one, which counts once although it was put twice.
  for (int i = 0; i < 2; i++) source_->Put("Mine", first);
  first.reset();
  EXPECT_EQ(Resources::UnloadUnused(), 2) << "as many as there are, however often one was put there";
}

TEST_P(ResourcesTest, LoadsInTheBackground) {
  // Runs posted work on this thread until the request is over, because a request ends only when
  // the main thread takes its result.
  auto finish = [](const std::shared_ptr<AssetRequest>& request) {
    while (!request->IsOver()) ASSERT_TRUE(MainThread::WaitAndRunPosted(10));
  };
  // The second request is made before the first one is over, and both must end with the same
  // object.
  auto request = source_->LoadAsync<Note>("Tip/First"), again = source_->LoadAsync<Note>("Tip/First");
  EXPECT_FALSE(request->IsOver());
  finish(request);
  finish(again);
  EXPECT_EQ(request->asset, source_->Load<Note>("Tip/First"));
  EXPECT_EQ(again->asset, request->asset);
  // What is already loaded, or does not exist, needs no waiting: the request is over when it is
  // returned.
  EXPECT_TRUE(source_->LoadAsync<Note>("Tip/First")->IsOver());
  auto nothing = source_->LoadAsync<Note>("Tip/Third");
  EXPECT_TRUE(nothing->IsOver() && !nothing->asset);
  // A failed load does not throw here. The request ends without an asset, and the complaint names
  // the file.
  auto torn = source_->LoadAsync<Note>("Torn");
  finish(torn);
  EXPECT_FALSE(torn->asset);
  EXPECT_THAT(TakeComplaints(), ElementsAre("[loading Torn.note] a torn note"));
}

INSTANTIATE_TEST_SUITE_P(From, ResourcesTest, testing::Bool(),
                         [](const auto& info) { return info.param ? "Archive" : "Folder"; });

}  // namespace
}  // namespace engine
