/*
 * Packs files into archives, writes them to a temporary folder and opens them again, to check the
 * contents, the search by name and the handling of damage. PackArchive() works in memory while
 * Archive::Open() needs a path, and the fixture's Open() joins the two. The last test opens
 * hundreds of altered copies, so that helper has to be quick.
 */
#include "engine/platform/files/Archive.h"

#include "engine/platform/crypto/Random.h"
#include "tests/support/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <fstream>

namespace engine {
namespace {

class ArchiveTest : public testing::Test {
 protected:
  // Each call takes a new number as file name, so an archive that is still open never has its file
  // overwritten. The stream is a temporary and closes at the end of its statement, which puts the
  // bytes in the file before it is opened.
  std::shared_ptr<const Archive> Open(const std::string& bytes) {
    // Files::Write() is not used here, because it waits each time until the device has stored the file.
    std::string path = folder_.Path() + "/" + std::to_string(++count_);
    std::ofstream(path, std::ios::binary) << bytes;
    return Archive::Open(path);
  }

  TemporaryFolder folder_;
  int count_ = 0;
};

TEST_F(ArchiveTest, GivesBackWhatWasPackedAndNoMoreBytesThanNeeded) {
  std::string text(100000, 'a'), noise = SecureRandom(1000);
  std::vector<ArchiveFile> files = {{"text", "text", text}, {"noise", "data", noise}, {"empty", "", ""}};
  std::string bytes = PackArchive(files);
  // The 100000 equal letters shrink to almost nothing, while the 1000 random bytes cannot shrink
  // and must not grow much either.
  EXPECT_LT(bytes.size(), 2000u);
  std::reverse(files.begin(), files.end());
  // The order of the input must not matter, or the same files would get a different hash each time
  // they are listed differently.
  EXPECT_EQ(PackArchive(files), bytes);

  auto archive = Open(bytes);
  ASSERT_EQ(archive->Entries().size(), 3u);
  for (auto& file : files) {
    const Archive::Entry* entry = archive->Find(file.Name);
    ASSERT_TRUE(entry);
    EXPECT_EQ(entry->Kind, file.Kind);
    EXPECT_EQ(archive->Read(*entry), file.Bytes);
  }
  EXPECT_EQ(archive->Version().Hash, ArchiveVersion::Of(bytes).Hash);
  EXPECT_EQ(archive->Version().Hash.size(), 32u);
  EXPECT_TRUE(Open(PackArchive({}))->Entries().empty());
}

TEST_F(ArchiveTest, FindsAnAssetByAnyEndOfItsName) {
  auto archive = Open(PackArchive({{"Assets/Abs/GUITex/Misc/Bell.png", "texture", ""},
                                   {"Assets/Abs/GUITex/Misc/Bell.mat", "material", ""},
                                   {"Assets/Abs/GUITex/Misc/Door.Bell.png", "texture", ""},
                                   {"Assets/Abs/GUITex/Bell.png", "texture", ""}}));
  // Case is ignored and the extension may be left off, but the rest must start at a folder's name
  // and be complete: "sc/Bell" and "Bel" find nothing. The kind chooses between Bell.png and
  // Bell.mat. An empty result means that Find() gave null.
  struct {
    std::string_view name, kind, found;
  } cases[] = {
      {"assets/ABS/guitex/misc/BELL.PNG", "", "Assets/Abs/GUITex/Misc/Bell.png"},
      {"Misc/Bell", "texture", "Assets/Abs/GUITex/Misc/Bell.png"},
      {"Misc/Bell", "material", "Assets/Abs/GUITex/Misc/Bell.mat"},
      {"Bell", "", "Assets/Abs/GUITex/Bell.png"},
      {"Bell.mat", "", "Assets/Abs/GUITex/Misc/Bell.mat"},
      {"Door.Bell", "", "Assets/Abs/GUITex/Misc/Door.Bell.png"},
      {"sc/Bell", "", ""},
      {"Bel", "", ""},
      {"Bell", "sound", ""},
      {"", "", ""},
  };
  for (auto& c : cases) {
    const Archive::Entry* entry = archive->Find(c.name, c.kind);
    EXPECT_EQ(entry ? entry->Name : "", c.found) << c.name << " " << c.kind;
  }
  EXPECT_EQ(archive->FindAll("assets/abs/guitex/MISC/").size(), 3u);
  // As the search ignores case, two names that differ only in case could not be told apart.
  EXPECT_THROW(PackArchive({{"a", "", ""}, {"A", "", ""}}), std::invalid_argument);
}

// With any byte changed or cut off, opening and reading either work or throw std::runtime_error. The sanitizers find
// memory errors.
TEST_F(ArchiveTest, DamagedFilesAreRefused) {
  std::string whole = PackArchive({{"one.txt", "text", std::string(500, 'x')}, {"two", "data", "bytes"}});
  EXPECT_THROW(Archive::Open(folder_.Path() + "/none"), std::runtime_error);
  EXPECT_THROW(Open(""), std::runtime_error);
  for (std::size_t i = 1; i < whole.size(); i++) EXPECT_THROW(Open(whole.substr(0, i)), std::runtime_error) << i;
  for (std::size_t i = 0; i < whole.size(); i++) {
    // Flips all bits, the highest or the lowest: 0x05 becomes 0xFA, 0x85 or 0x04. Lengths and
    // offsets thus get both wildly wrong values and values that are off by one.
    for (int change : {0xFF, 0x80, 1}) {
      std::string changed = whole;
      changed[i] = static_cast<char>(changed[i] ^ change);
      try {
        auto archive = Open(changed);
        for (auto& entry : archive->Entries()) archive->Read(entry);
      } catch (const std::runtime_error&) {
      }
    }
  }
}

}  // namespace
}  // namespace engine
