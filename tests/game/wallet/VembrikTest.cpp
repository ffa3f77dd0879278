/*
 * Runs the wallet library against a sandboxed service, from a browser sign-in to opening a key
 * with its passcode. A test signs in one or more managers, makes the service misbehave for chosen
 * requests, and checks that the player ends up with the key that was made first or with an error,
 * but not with a second key. Library calls are coroutines, so Await drives them to their end and
 * turns failures back into exceptions. The fixture gathers the log as well, because secrets must
 * not appear in it.
 */
#include "game/wallet/library/Vembrik.h"

#include "engine/platform/crypto/SecretStore.h"
#include "engine/platform/files/Files.h"
#include "engine/platform/net/Url.h"
#include "game/core/config/GameConfig.h"
#include "game/core/config/GameSetting.h"
#include "game/wallet/WalletAccount.h"
#include "game/wallet/library/Exceptions.h"
#include "game/wallet/signin/VembrikSDKManager.h"
#include "sandbox/Sandbox.h"
#include "tests/support/Browser.h"
#include "tests/support/EngineTest.h"
#include "tests/support/RunUntil.h"
#include "tests/support/TemporaryFolder.h"

#include <fmt/format.h>
#include <gmock/gmock.h>
#include <nlohmann/json.hpp>

#include <optional>

using namespace VembrikSDK;
using GameWallet::SettingEnvironment;
using GameWallet::VembrikSDKManager;

namespace {

// Catches whatever the task throws, so that the waiting coroutine ends in either case and Await
// finds the outcome behind the pointers. Both targets must outlive this coroutine.
template <class T>
engine::Task<> Hear(engine::Task<T> task, std::optional<T>* result, std::exception_ptr* failure) {
  try {
    *result = co_await task;
  } catch (...) {
    *failure = std::current_exception();
  }
}

template <class T>
T Await(engine::Task<T> task) {
  // Both stand before the coroutine that writes to them, so they are destroyed after it.
  std::optional<T> result;
  std::exception_ptr failure;
  engine::Task<> hearing = Hear(std::move(task), &result, &failure);
  // A task that hangs becomes a std::logic_error, which the test with nonsense answers tells apart
  // from failures that a player may be shown.
  if (!RunUntil([&] { return hearing.IsDone(); })) throw std::logic_error("It does not end");
  // Must come before result is read, which is empty when the task has thrown.
  if (failure) std::rethrow_exception(failure);
  return *result;
}

// Lets players use a wallet service that runs on this machine.
class VembrikTest : public engine::EngineTest {
 protected:
  VembrikTest() {
    // The members, log among them, are initialised before this body runs, so the listener can
    // write to log from the start.
    listener_ = engine::AddLogListener([this](auto, std::string_view text) { log += text; });
  }
  ~VembrikTest() override {
    // The listener holds a pointer to this fixture, so it must be gone before the members are
    // destroyed.
    engine::RemoveLogListener(listener_);
    GameConfig::Build::EntryMetaUrl.clear();
    EXPECT_THAT(sandbox->Complaints(), testing::IsEmpty());
  }

  // Signs in on a device. Each manager is a device of its own.
  static VembrikSDKLoginOutput SignIn(VembrikSDKManager& device, const std::string& who = "Somebody new") {
    // Unknown leaves the choice of provider to the page, where the browser then follows "Google"
    // and the name of the account.
    auto login = device.GetLoginUrlOutput(LoginProvider::Unknown);
    Browser browser;
    browser.Open(VembrikSDKManager::GetSetting(SettingEnvironment::Dev).commonUiBaseUrl +
                 "?mode=login&login_url=" + engine::Url::EscapeForm(login.url));
    browser.Follow("Google");
    browser.Follow(who);
    // The service sends the browser back to redirectUri with a one-time code in the query.
    // LoginAsync needs that code together with the verifier from the same GetLoginUrlOutput call,
    // because the login address was made for that verifier.
    auto back = engine::Url::Parse(browser.Address());
    return Await(device.LoginAsync(login.codeVerifier, std::string(engine::Url::FindRaw(back->Query, "code").value())));
  }

  // Sets global settings, so a service that is started later takes the place of the earlier one
  // for the whole process.
  static std::unique_ptr<Sandbox> StartService(const Sandbox::Options& options = {}) {
    auto sandbox = Sandbox::Start(options);
    GameConfig::Build::EntryMetaUrl = sandbox->EntryMetaUrl();
    // No program listens at this address; the test only reads it from the browser.
    GameSetting::Instance().Wallet[1].redirectUri = "http://127.0.0.1:1/";
    return sandbox;
  }

  // Declared before the managers, so the service runs and the settings point to it when they are
  // made, and it is still there when they are destroyed.
  std::unique_ptr<Sandbox> sandbox = StartService();
  VembrikSDKManager phone{SettingEnvironment::Dev, false}, tablet{SettingEnvironment::Dev, false};
  std::string log;

 private:
  int listener_;
};

TEST_F(VembrikTest, AKeyOpensOnEveryDeviceWithItsPasscodeOnly) {
  VembrikSDKLoginOutput login = SignIn(phone);
  EXPECT_FALSE(login.doesKeyExist);
  EXPECT_EQ(login.userEmail, "newcomer@lantern.example");
  EXPECT_THAT(login.loginProviders, testing::ElementsAre(LoginProvider::Google));
  auto made = Await(phone.SignUpAsync("135790"));
  ASSERT_TRUE(made);

  EXPECT_TRUE(SignIn(tablet).doesKeyExist);
  // The account has a key already, so signing up gives nothing instead of replacing it.
  EXPECT_FALSE(Await(tablet.SignUpAsync("135790")));
  EXPECT_THROW(Await(tablet.DecryptAsync("135791")), WalletRecoverFailedException);
  // Five digits are no passcode at all, which is a different error from six digits that do not
  // fit.
  EXPECT_THROW(Await(tablet.DecryptAsync("13579")), ConfigException);
  auto opened = Await(tablet.DecryptAsync("135790"));
  ASSERT_TRUE(opened);
  EXPECT_EQ(opened->Address, made->Address);
  EXPECT_EQ(opened->PrivateKey, made->PrivateKey);
  // One binding belongs to the phone's sign-up, so the tablet's four calls have added just one
  // between them.
  EXPECT_EQ(sandbox->CountOf("bind-eth-address-to-user"), 2);
  // A wrong passcode is still refused after the right one has opened the key.
  EXPECT_THROW(Await(tablet.DecryptAsync("135791")), WalletRecoverFailedException);

  // Another account on the same device must not see the key that was just opened.
  EXPECT_FALSE(SignIn(tablet, "Wren").doesKeyExist);
  for (const std::string& secret : {made->PrivateKey, std::string("135790"), std::string("newcomer@")}) {
    EXPECT_THAT(log, testing::Not(testing::HasSubstr(secret)));
  }
}

// Both devices sign in before there is a key, so the tablet's knowledge is out of date when it
// signs up. It must notice the phone's key at that moment and leave it alone.
TEST_F(VembrikTest, OfTwoDevicesTheFirstMakesTheKey) {
  EXPECT_FALSE(SignIn(phone).doesKeyExist);
  EXPECT_FALSE(SignIn(tablet).doesKeyExist);
  auto made = Await(phone.SignUpAsync("135790"));
  SignIn(phone);  // clears the key's fragments, which both devices share in this process
  EXPECT_FALSE(Await(tablet.SignUpAsync("246802")));
  EXPECT_EQ(Await(tablet.DecryptAsync("135790"))->Address, made->Address);
}

// If a failed read counted as "no key", the player would be offered a sign-up that replaces the
// real one. Refusals, a missing file and an empty success must therefore all end the sign-in with
// an error.
TEST_F(VembrikTest, NobodyGetsANewKeyWhileTheOldOneCannotBeRead) {
  SignIn(phone);
  auto made = Await(phone.SignUpAsync("135790"));
  const sandbox::Mischief cases[] = {
      {.Status = 500}, {.Status = 403}, {.Status = 404}, {.Bytes = "HTTP/1.1 200 OK\r\n\r\n"}};
  for (auto& mischief : cases) {
    sandbox->Misbehave("key-backup.txt", mischief);  // one of the key's two fragments
    EXPECT_THROW(SignIn(tablet), LoginFailedException) << mischief.Status;
    EXPECT_FALSE(Await(tablet.SignUpAsync("246802"))) << mischief.Status;
  }
  // The mischief is used up by now, and the old key opens with its first passcode.
  EXPECT_TRUE(SignIn(tablet).doesKeyExist);
  EXPECT_EQ(Await(tablet.DecryptAsync("135790"))->Address, made->Address);
}

// Breaks the sign-up at one step after another, in a single session. The first three cases give an
// empty result, while the failed binding may throw.
TEST_F(VembrikTest, ASignUpThatBreaksGoesOnWithTheSameKey) {
  struct {
    const char* where;
    sandbox::Mischief mischief;
  } cases[] = {{"presigned-url.json", {.Status = 500}},
               {"fragments-2", {.Status = 500}},
               {"fragments-2", {.Status = 204}},  // reports success, but has stored nothing
               {"bind-eth-address-to-user", {.IsCut = true}}};
  SignIn(phone);
  for (auto& c : cases) {
    sandbox->Misbehave(c.where, c.mischief);
    try {
      EXPECT_FALSE(Await(phone.SignUpAsync("135790"))) << c.where;
    } catch (const LoginFailedException&) {
      EXPECT_STREQ(c.where, "bind-eth-address-to-user");
    }
    // The key kept from the broken attempt is locked with 135790. A freshly made key would have
    // accepted 246802, so this refusal proves that the old one is still in use.
    EXPECT_THROW(Await(phone.SignUpAsync("246802")), WalletRecoverFailedException) << c.where;
    // A player who goes back and signs in again continues with the same key.
    if (c.where == std::string_view("presigned-url.json")) EXPECT_FALSE(SignIn(phone).doesKeyExist);
  }
  auto made = Await(phone.SignUpAsync("135790"));
  ASSERT_TRUE(made);
  EXPECT_TRUE(SignIn(tablet).doesKeyExist);
  EXPECT_EQ(Await(tablet.DecryptAsync("135790"))->Address, made->Address);
}

// The game is killed between the two uploads, so the next sign-in has only what the device keeps.
TEST_F(VembrikTest, ASignUpThatWasCutOffIsFinishedByTheNextSignIn) {
  SignIn(phone);
  // Two requests fail: the upload during the sign-up, and the one with which the next sign-in
  // tries to finish it. The sign-in after that succeeds.
  sandbox->Misbehave("fragments-2", {.Status = 500}, 2);
  EXPECT_FALSE(Await(phone.SignUpAsync("135790")));
  EXPECT_THROW(SignIn(phone), LoginFailedException) << "it does not say that all is well before it is";
  EXPECT_TRUE(SignIn(phone).doesKeyExist);
  auto made = Await(phone.DecryptAsync("135790"));
  EXPECT_EQ(sandbox->CountOf("fragments-1"), 1) << "what is stored is not touched";
  // Once both fragments are stored, the device must not keep its own copy of the key.
  EXPECT_FALSE(engine::SecretStore::Instance().Get("unfinished_key/newcomer"));
  SignIn(tablet);
  EXPECT_EQ(Await(tablet.DecryptAsync("135790"))->Address, made->Address);
}

TEST_F(VembrikTest, NothingTakesThePlaceOfHalfAKey) {
  TemporaryFolder folder;
  std::string world = folder.Path() + "/world.json";
  sandbox = StartService({.Kept = world});
  // A new device, because the fixture's managers were made while the first service ran.
  VembrikSDKManager device(SettingEnvironment::Dev, false);
  SignIn(device);
  // The device keeps an unfinished key of its own, which does not fit the one in the service's storage.
  sandbox->Misbehave("fragments-2", {.Status = 500});
  EXPECT_FALSE(Await(device.SignUpAsync("135790")));
  // The service has to end before its file is edited, and it is started again from the edited file
  // below.
  sandbox = nullptr;
  auto kept = nlohmann::json::parse(*engine::Files::Read(world));
  auto& files = kept["WalletService"]["Files"];
  files.erase("fragments-2/newcomer/key-backup.txt");
  // It has the length of a real fragment, 192 hex digits, but belongs to no key of this device.
  files["fragments-1/newcomer/key-backup.txt"] = std::string(192, 'A');  // a fragment that another device has made
  engine::Files::Write(world, kept.dump());

  sandbox = StartService({.Kept = world});
  VembrikSDKManager other(SettingEnvironment::Dev, false);
  // A single fragment is enough for a key to count as existing, which blocks the sign-up. Opening
  // it then reports a missing part, not a wrong passcode.
  EXPECT_TRUE(SignIn(other).doesKeyExist);
  EXPECT_FALSE(Await(other.SignUpAsync("135790")));
  EXPECT_THROW(Await(other.DecryptAsync("135790")), KeyRecoverFailedException);
}

// The service's pages, its storage and its identity pool answer with nonsense.
TEST_F(VembrikTest, AKeyOutlivesWhateverTheServiceSays) {
  SignIn(phone);
  auto made = Await(phone.SignUpAsync("135790"));
  // Mixes wrong types, cut-off text, invalid UTF-8 and line breaks inside values. The 50,000
  // brackets would exhaust the stack of a parser that calls itself for each one, and the 192
  // letters pass for a fragment by their length.
  const std::string kNonsense[] = {"",
                                   "null",
                                   "[]",
                                   "{",
                                   "\"text\"",
                                   "\xff\xfe",
                                   std::string(50'000, '['),
                                   std::string(192, 'A'),
                                   R"({"sub": 5, "email": [], "username": {}})",
                                   R"({"sub": "../wren", "email": "a@b.c", "username": "W"})",
                                   R"({"id_token": "...", "access_token": "a\r\nX: b"})",
                                   R"({"id_token": ".eyJpZGVudGl0aWVzIjogWzUsIHt9LCBudWxsXX0.", "access_token": ""})",
                                   R"({"IdentityId": 7, "Credentials": []})",
                                   R"({"Credentials": {"AccessKeyId": "a", "SecretKey": null, "SessionToken": "\n"}})",
                                   R"({"url": "file:///etc/passwd", "fields": {}})",
                                   R"({"url": "http://127.0.0.1:1/", "fields": {"key": 5}})",
                                   "<Error><Code>NoSuchKey</Code></Error>",
                                   "<Error><Code>RequestTimeTooSkewed</Code></Error>"};
  const char* kQuestions[] = {"token",          "userInfo",           "identity",
                              "key-backup.txt", "presigned-url.json", "bind-eth-address-to-user"};
  for (const char* question : kQuestions) {
    for (const std::string& nonsense : kNonsense) {
      // With 18 answers to 6 questions this makes 216 rounds. A 404 matters because it could be
      // taken for "no key yet".
      for (int status : {200, 404}) {
        SCOPED_TRACE(fmt::format("{} {}: {}", question, status, nonsense.substr(0, 50)));
        sandbox->Misbehave(question, {.Bytes = fmt::format("HTTP/1.1 {} X\r\nContent-Length: {}\r\n\r\n{}", status,
                                                           nonsense.size(), nonsense)});
        try {
          // Any of these steps may throw. If one does not, it must neither make a new key nor open
          // a different one.
          SignIn(tablet);
          EXPECT_FALSE(Await(tablet.SignUpAsync("246802")));
          EXPECT_EQ(Await(tablet.DecryptAsync("135790"))->PrivateKey, made->PrivateKey);
        } catch (const std::logic_error& error) {
          // Must be caught before std::exception, its base class, or a task that hangs would pass
          // for an ordinary failure.
          FAIL() << error.what();
        } catch (const std::exception&) {
          // The player is told of the failure.
        }
      }
    }
    // A round that broke off early may have left its mischief unused, which would disturb the
    // requests that follow.
    sandbox->Misbehave(question, {});
  }
  EXPECT_TRUE(SignIn(tablet).doesKeyExist);
  EXPECT_EQ(Await(tablet.DecryptAsync("135790"))->PrivateKey, made->PrivateKey);
  for (const std::string& secret : {made->PrivateKey, std::string("135790")}) {
    EXPECT_THAT(log, testing::Not(testing::HasSubstr(secret)));
  }
  // The service complains about the nonsense that it was sent.
  sandbox = StartService();
  TakeComplaints();
}

TEST_F(VembrikTest, SettingsThatMakeNoSenseAreRefused) {
  VembrikSDKConfig sound = VembrikSDKManager::GetApiSettings(SettingEnvironment::Dev);
  // Gives the message of the refusal, or an empty string if the library accepts the settings.
  // Other exceptions pass through and fail the test.
  auto refusal = [](const VembrikSDKConfig& config) -> std::string {
    try {
      Vembrik library(config);
      return "";
    } catch (const ConfigException& error) {
      return error.what();
    }
  };
  EXPECT_EQ(refusal(sound), "");
  VembrikSDKConfig config = sound;
  // There are two key infos, so three fragments could not be gathered.
  config.threshold = 3;
  EXPECT_EQ(refusal(config), "threshold must be less than key count");
  config = sound;
  // Starts from the sound settings again, so that only the doubled bucket can be the reason.
  config.envConfig.keyInfoList[1] = config.envConfig.keyInfoList[0];
  EXPECT_EQ(refusal(config), "bucket names must be unique");
  config.envConfig.keyInfoList.clear();
  EXPECT_EQ(refusal(config), "at least one key info must be set");
  // A key info of the kind S3 needs its S3 details, and the local ones do not stand in for them.
  EXPECT_THROW(KeyInfo("S3", LocalKeyInfo{"AB"}, std::nullopt), NotEnoughParameterException);
}

}  // namespace
