/*
 * Checks that settings and secrets survive restarts, crashes and damage, and that the program goes
 * on where nothing can be stored. Most tests write with one object and read with a new one on the
 * same path, so the value has to come from disk. Preferences also save when they are destroyed,
 * which is why inner scopes end them before the file is looked at. Both stores keep a second copy
 * to fall back on and move damaged files aside under numbered names instead of overwriting them.
 * The last tests cover the claim that keeps two clients out of one data folder.
 */
#include "engine/platform/files/Preferences.h"

#include "engine/platform/crypto/SecretStore.h"
#include "engine/platform/files/DataFolderClaim.h"
#include "engine/platform/files/Files.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/time/Clock.h"
#include "tests/support/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <chrono>
#include <climits>
#include <future>
#include <limits>
#include <memory>
#include <thread>

#include <signal.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

namespace engine {
namespace {

class PreferencesTest : public testing::Test {
 protected:
  // Declared before file_, which is built from its path.
  TemporaryFolder folder_;
  std::string file_ = folder_.Path() + "/preferences";
};

TEST_F(PreferencesTest, KeepsEveryValueExactly) {
  // Tabs and line breaks separate fields and entries in the file, so they have to be escaped, and
  // the backslash with them. The byte 0xff is not valid UTF-8, and the zero byte is added
  // separately because a literal would end there.
  std::string text = "tab\t line\n back\\slash \\n\r caf\xc3\xa9 \xff" + std::string(1, '\0');
  {
    Preferences preferences(file_);
    preferences.SetInt("Level", std::numeric_limits<int>::min());
    preferences.SetFloat("Angle", 0.1f);
    preferences.SetFloat("Whole", 2);
    preferences.SetString("Na\tme\n", text);
    preferences.SetString("Empty", "");
    preferences.SetBool("Music", true);
    preferences.SetInt("Gone", 1);
    EXPECT_TRUE(preferences.Remove("Gone"));
  }
  Preferences preferences(file_);
  EXPECT_EQ(preferences.GetInt("Level"), std::numeric_limits<int>::min());
  EXPECT_EQ(preferences.GetFloat("Angle"), 0.1f);
  EXPECT_EQ(preferences.GetFloat("Whole"), 2);
  EXPECT_EQ(preferences.GetString("Na\tme\n"), text);
  // A stored empty string is a value, so the fallback is not used.
  EXPECT_EQ(preferences.GetString("Empty", "fallback"), "");
  EXPECT_TRUE(preferences.GetBool("Music"));
  EXPECT_FALSE(preferences.Has("Gone"));
  // Level, Angle, Whole, the name with the tab, Empty and Music; the removed one is not listed.
  EXPECT_EQ(preferences.Keys().size(), 6u);
}

TEST_F(PreferencesTest, AValueOfAnotherKindOrADamagedOneIsTheFallback) {
  // An entry is a kind, a name and a value with tabs between. "five" is no number, 99999999999
  // does not fit an int, "float" lacks its name and "rubbish" is no known kind. Such lines are
  // skipped without losing those after them, and the last one counts even without a line break.
  Files::Write(file_, "int\tGood\t5\nint\tBad\tfive\nint\tBig\t99999999999\nfloat\nrubbish\tX\t1\ntext\tLast\tend");
  Preferences preferences(file_);
  EXPECT_EQ(preferences.GetInt("Good", 7), 5);
  // Bools are read from ints: 5 counts as true and, further down, -1 as false, so being nonzero is
  // not enough.
  EXPECT_TRUE(preferences.GetBool("Good"));
  EXPECT_EQ(preferences.GetInt("Bad", 7), 7);
  EXPECT_EQ(preferences.GetInt("Big", 7), 7);
  EXPECT_EQ(preferences.GetFloat("Good", 7), 7);
  EXPECT_EQ(preferences.GetString("Good", "seven"), "seven");
  EXPECT_EQ(preferences.GetString("Last"), "end");
  preferences.SetInt("Good", -1);
  EXPECT_FALSE(preferences.GetBool("Good", true));
}

// The process is killed at random moments. `First` and `Second` must always come from the same save.
TEST_F(PreferencesTest, SurviveACrashInTheMiddleOfAWrite) {
  std::string padding(20000, 'x');
  int saved = 0;
  for (int round = 0; round < 20; round++) {
    // The child writes a byte after each save, so the parent can wait until this round has saved
    // at least once. Without that, an early kill would make the check for progress fail.
    int begun[2];
    ASSERT_EQ(pipe(begun), 0);
    pid_t child = fork();
    if (child == 0) {
      Preferences preferences(file_);
      while (true) {
        int next = preferences.GetInt("First") + 1;
        preferences.SetInt("First", next);
        // Makes the file large, so a save takes longer and is more likely to be hit.
        preferences.SetString("Padding", padding);
        preferences.SetInt("Second", next);
        preferences.Save();
        if (write(begun[1], "x", 1) != 1) _exit(1);
      }
    }
    ASSERT_GT(child, 0);
    char byte = 0;
    EXPECT_EQ(read(begun[0], &byte, 1), 1);
    // The delay grows from 0 to 377 * 19 = 7163 microseconds, so the rounds hit different moments
    // of the child's loop.
    std::this_thread::sleep_for(std::chrono::microseconds(377 * round));
    kill(child, SIGKILL);
    // Waits for the child's real end, so that it cannot still be writing when the file is read.
    waitpid(child, nullptr, 0);
    close(begun[0]);
    close(begun[1]);
    Preferences preferences(file_);
    ASSERT_EQ(preferences.GetInt("First"), preferences.GetInt("Second"));
    // At least one save of this round must have lasted, so falling back to the state of an earlier
    // round is not enough.
    ASSERT_GT(preferences.GetInt("First"), saved);
    saved = preferences.GetInt("First");
  }
}

TEST_F(PreferencesTest, AChangeIsSavedByItselfSomeSecondsLater) {
  Clock::TurnByHand();
  Preferences preferences(file_);
  preferences.SetInt("Music", 0);
  // The clock is turned on by 1, 3 and then 2 seconds: after 4 nothing may be on disk yet, after 6
  // the change must be.
  for (double seconds : {1, 3}) {
    Clock::Turn(seconds);
    preferences.SaveInTime();
    EXPECT_FALSE(Files::Exists(file_));
  }
  Clock::Turn(2);
  preferences.SaveInTime();
  // Read through a second object while the first still lives, so it is not the destructor that
  // saved it.
  EXPECT_TRUE(Preferences(file_).Has("Music"));
  Clock::RunByItself();
}

TEST_F(PreferencesTest, SecretsAreReadableHereOnly) {
  {
    SecretStore secrets(folder_.Path());
    // A missing secret is nullopt, which stays distinct from a stored empty one such as "token"
    // below.
    EXPECT_EQ(secrets.Get("wallet"), std::nullopt);
    secrets.Set("wallet", "twelve words");
    secrets.Set("token", "");
    secrets.Set("old", "x");
    EXPECT_TRUE(secrets.Remove("old"));
  }
  // Goes through every file in the folder, so a key or a copy is held to the same rules: access
  // for the owner only, and neither name nor value in plain text.
  for (const std::string& name : Files::List(folder_.Path())) {
    struct stat about{};
    std::string path = folder_.Path() + "/" + name;
    ASSERT_EQ(stat(path.c_str(), &about), 0);
    EXPECT_EQ(about.st_mode & 0777, 0600u) << name;
    std::string bytes = Files::Read(path).value();
    EXPECT_EQ(bytes.find("wallet"), bytes.npos);
    EXPECT_EQ(bytes.find("twelve"), bytes.npos);
    EXPECT_EQ(bytes.find("dHdlbHZl"), bytes.npos);
  }
  SecretStore secrets(folder_.Path());
  EXPECT_EQ(secrets.Get("wallet"), "twelve words");
  EXPECT_EQ(secrets.Get("token"), "");
  EXPECT_EQ(secrets.Get("old"), std::nullopt);
}

TEST_F(PreferencesTest, ChangedSecretsAreRefusedAndKept) {
  SecretStore(folder_.Path()).Set("wallet", "twelve words");
  std::string path = folder_.Path() + "/secrets", bytes = Files::Read(path).value();
  // One flipped bit has to be noticed. Both the file and its copy get it, so there is no intact
  // one to fall back on.
  bytes.back() ^= 1;
  Files::Write(path, bytes);
  Files::Write(path + ".copy", bytes);
  SecretStore secrets(folder_.Path());
  EXPECT_EQ(secrets.Get("wallet"), std::nullopt);
  EXPECT_EQ(Files::Read(path + ".damaged"), bytes);
  // After the damaged file is put aside, the store starts empty and can be used again.
  secrets.Set("wallet", "new");
  EXPECT_EQ(SecretStore(folder_.Path()).Get("wallet"), "new");

  std::string later = Files::Read(path).value();
  // Without its key the intact file cannot be read either. It is put aside under the next free
  // name, and the earlier damaged file stays as it was.
  Files::Remove(path + ".key");
  EXPECT_EQ(SecretStore(folder_.Path()).Get("wallet"), std::nullopt);
  EXPECT_EQ(Files::Read(path + ".damaged"), bytes);
  EXPECT_EQ(Files::Read(path + ".damaged2"), later);
}

TEST_F(PreferencesTest, AFullDeviceForgetsSecrets) {
  SecretStore(folder_.Path()).Set("wallet", "twelve words");
  SecretStore(folder_.Path()).Set("token", "abc");
  SecretStore(folder_.Path()).Set("old", "x");
  {
    // With a folder name this long, no new file can be created beside the store, so only removing secrets works.
    std::string folder = folder_.Path() + "/";
    while (folder.size() < PATH_MAX - 15) folder += "./";
    // Repeating "./" makes the path longer but names the same folder, so this store works on the
    // files written above.
    SecretStore secrets(folder);
    // Setting needs a new file and has to fail here, while removing must manage with the files
    // that exist.
    EXPECT_THROW(secrets.Set("more", ""), std::runtime_error);
    EXPECT_TRUE(secrets.Remove("wallet"));
    EXPECT_TRUE(secrets.Remove("old"));
  }
  SecretStore secrets(folder_.Path());
  EXPECT_EQ(secrets.Get("wallet"), std::nullopt);
  EXPECT_EQ(secrets.Get("old"), std::nullopt);
  EXPECT_EQ(secrets.Get("token"), "abc");
  // What was removed in place must leave a valid store behind, not one that looks damaged.
  EXPECT_FALSE(Files::Exists(folder_.Path() + "/secrets.damaged"));
}

TEST_F(PreferencesTest, SecretsOutliveAPowerCutWhileOthersAreForgotten) {
  for (const char* name : {"token", "first", "second", "third"}) SecretStore(folder_.Path()).Set(name, "abc");
  constexpr struct {
    const char *forgotten, *torn;
  } cases[] = {{"first", "/secrets"}, {"second", "/secrets.copy"}, {"third", "/secrets"}};
  // Each round ruins one of the two files, so the secrets have to come from the other. Removing
  // must then write both afresh: the second round ruins the copy and relies on the file ruined in
  // the first.
  for (const auto& c : cases) {
    std::string path = folder_.Path() + c.torn;
    Files::Overwrite(path, std::string(Files::Read(path)->size() / 2, 'x'));
    SecretStore secrets(folder_.Path());
    EXPECT_EQ(secrets.Get("token"), "abc") << c.forgotten;
    EXPECT_TRUE(secrets.Remove(c.forgotten));
  }
}

TEST_F(PreferencesTest, SecretsNeedNoFolderBeforeThereIsOne) {
  Files::Write(folder_.Path() + "/plain", "");
  // "plain" is a file, so no folder can be made below it. Opening and reading go on as if the
  // store were empty; only setting fails.
  SecretStore secrets(folder_.Path() + "/plain/data");
  EXPECT_EQ(secrets.Get("wallet"), std::nullopt);
  EXPECT_THROW(secrets.Set("wallet", "twelve words"), std::runtime_error);
}

TEST_F(PreferencesTest, UnreadableSecretsAreLeftAlone) {
  // A folder in the place of the key file cannot be read as a file. That is not taken for damage,
  // so nothing is replaced or put aside.
  Files::MakeFolder(folder_.Path() + "/secrets.key");
  SecretStore secrets(folder_.Path());
  EXPECT_EQ(secrets.Get("wallet"), std::nullopt);
  EXPECT_THROW(secrets.Set("wallet", "twelve words"), std::runtime_error);
  // List does not name the folder made above, so an empty list means that no file was created.
  EXPECT_EQ(Files::List(folder_.Path()), std::vector<std::string>());
}

TEST_F(PreferencesTest, ADamagedFileIsKeptAsideAndItsCopyUsed) {
  {
    Preferences preferences(file_);
    preferences.SetInt("Agreed", 1);
    preferences.SetString("Guest", "the only key");
  }
  std::string whole = Files::Read(file_).value(), changed = whole;
  // Keeps the length and the form of the entry, so only a check of the content can notice it.
  changed[whole.find("only")] = 'O';
  // An empty file, only the first line, a cut in the middle of a value, and the changed letter.
  // Each must be kept under the next number.
  struct {
    std::string bytes;
    const char* aside;
  } cases[] = {{"", ".damaged"},
               {whole.substr(0, whole.find('\n') + 1), ".damaged2"},
               {whole.substr(0, whole.find("key")), ".damaged3"},
               {changed, ".damaged4"}};
  for (auto& c : cases) {
    Files::Write(file_, c.bytes);
    // Opening is enough to restore the file from the copy, as the comparison with `whole` shows,
    // and the copy has to survive for the next round.
    EXPECT_EQ(Preferences(file_).GetString("Guest"), "the only key") << c.aside;
    EXPECT_EQ(Files::Read(file_ + c.aside), c.bytes);
    EXPECT_EQ(Files::Read(file_), whole);
  }
}

TEST_F(PreferencesTest, GoOnInMemoryWhereNothingCanBeReadOrWritten) {
  Files::MakeFolder(file_);
  Files::Write(folder_.Path() + "/plain", "");
  // The first path is itself a folder, the second lies below a plain file.
  for (const std::string& path : {file_, folder_.Path() + "/plain/preferences"}) {
    int complaints = 0;
    int listener = AddLogListener([&](LogLevel, std::string_view) { complaints++; });
    {
      Preferences preferences(path);
      for (int level : {1, 2}) {
        preferences.SetInt("Level", level);
        preferences.Save();
        EXPECT_EQ(preferences.GetInt("Level"), level);
      }
    }
    RemoveLogListener(listener);
    // Two failed saves and the destructor make one complaint together, not one each. The listener
    // stays until the object is gone, so it hears the destructor too.
    EXPECT_EQ(complaints, 1) << path;
  }
}

TEST_F(PreferencesTest, TheirFolderIsOneClientsAndOneUsers) {
  // Looks like a half-written file that a crashed client left behind; taking the claim has to
  // clear it away.
  std::string data = folder_.Path() + "/data", draft = data + "/sandbox/Village.json.77.1.new";
  Files::Write(draft, "half a to");
  {
    DataFolderClaim first(data);
    EXPECT_THROW(DataFolderClaim second(data), std::runtime_error);
    EXPECT_FALSE(Files::Exists(draft));
    Preferences(data + "/preferences").SetString("Guest", "the only key");
  }
  // The claim ends with its object, so the next client gets in without a wait.
  EXPECT_NO_THROW(DataFolderClaim next(data));
  for (const char* name : {"", "/preferences", "/preferences.copy"}) {
    struct stat about{};
    ASSERT_EQ(stat((data + name).c_str(), &about), 0);
    // 077 covers the rights of the group and of others; an empty name stands for the folder
    // itself.
    EXPECT_EQ(about.st_mode & 077, 0u) << name;
  }
}

// Players often start the game again while its old window is still closing.
TEST_F(PreferencesTest, WhoComesBackAtOnceWaitsForTheOldClientToEnd) {
  std::string data = folder_.Path() + "/data";
  auto old = std::make_unique<DataFolderClaim>(data);
  old->BeginToLeave();
  // The constructor blocks while the old client is leaving, so it needs a thread of its own.
  auto next = std::async(std::launch::async, [&] { return std::make_unique<DataFolderClaim>(data); });
  // Still waiting after 100 milliseconds, which shows that it neither failed nor got in too early.
  EXPECT_EQ(next.wait_for(std::chrono::milliseconds(100)), std::future_status::timeout);
  old.reset();
  auto claim = next.get();
  // Only a client that has begun to leave is waited for. The new one has not, so a third is
  // refused.
  EXPECT_THROW(DataFolderClaim third(data), std::runtime_error);
}

}  // namespace
}  // namespace engine
