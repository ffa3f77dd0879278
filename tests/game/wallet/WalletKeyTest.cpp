/*
 * Checks the wallet's key handling and the addresses of its login pages by direct calls, without a
 * service. The first half follows a key from its entropy through splitting and encryption to the
 * account address, and back from fragments and passcode. Fixed bytes replace the random ones where
 * exact results are compared. The second half compares login and logout addresses with their full
 * text and reads the errors that come back in a query.
 */
#include "engine/platform/crypto/Hash.h"
#include "engine/platform/crypto/Signature.h"
#include "game/wallet/WalletAccount.h"
#include "game/wallet/library/Exceptions.h"
#include "game/wallet/library/HostedLogin.h"
#include "game/wallet/library/KeyDerivation.h"
#include "game/wallet/library/ShamirSecretSharing.h"
#include "game/wallet/library/Util.h"
#include "game/wallet/library/VembrikCrypto.h"

#include <gtest/gtest.h>

using namespace VembrikSDK;
namespace Hash = engine::Hash;

namespace {

const Password kPasscode("123456", PasswordType::SixDigits);
// These are 32 bytes as 64 hex digits. The recovered text is compared exactly, so the capital
// letters count too.
constexpr const char* kEntropy = "000102030405060708090A0B0C0D0E0F101112131415161718191A1B1C1D1E1F";

// The expected values were computed with another program. Players lose their keys if any step changes.
TEST(WalletKey, IsSplitLockedAndDerivedAsItIsStored) {
  // The last argument supplies the random bytes. With a constant 0x57 the two parts are the same
  // in every run.
  auto parts = ShamirSecretSharing::Split(std::string(R"({"entropy":")") + kEntropy + R"("})", 2,
                                          [](std::size_t count) { return std::string(count, '\x57'); });
  std::vector<std::string> fragments;
  for (char fill : {'\x0F', '\xF0'}) {
    // The number of fragments made so far picks the part, 0 and then 1. The 16 fixed bytes make
    // the encryption repeatable.
    std::string secret = VembrikCrypto::Encrypt(parts[fragments.size()], kPasscode.value, std::string(16, fill));
    fragments.push_back(Util::BytesToHexString(secret));
  }
  // The first 16 hex digits of the hash are enough to notice any change in the stored form.
  EXPECT_EQ(Hash::ToHex(Hash::Sha256(fragments[0])).substr(0, 16), "5d7eb3cf0c3fce26");
  EXPECT_EQ(Hash::ToHex(Hash::Sha256(fragments[1])).substr(0, 16), "b772e7eedd0d1e16");

  std::string entropy = ShamirSecretSharing::recoverSecretFromFragments(fragments, kPasscode);
  EXPECT_EQ(entropy, kEntropy);
  auto root = KeyDerivation::GetEcdsaBip32FromEntropy(entropy);
  auto account = KeyDerivation::makeSignerFromKey(KeyDerivation::deriveEvmPrivateKey(root));
  EXPECT_EQ(account->Address, "0x8Bfcc0855a242188f2549e37B81de8432dB03023");
}

TEST(WalletKey, NeedsAllFragmentsAndThePasscode) {
  for (std::size_t count : {2, 3}) {
    auto fragments = ShamirSecretSharing::generateKeyAndSplit(count, kPasscode);
    ASSERT_EQ(fragments.size(), count);
    // The locked text, {"entropy":"..."} with 64 digits, has 78 characters. Filled up to 80 and
    // joined by 16 more bytes it gives 96 bytes, which fits 192 hex digits.
    for (auto& fragment : fragments) EXPECT_EQ(fragment.size(), 192u);
    EXPECT_EQ(ShamirSecretSharing::recoverSecretFromFragments(fragments, kPasscode).size(), 64u);
    // About one wrong passcode in 65,000 passes the cipher's own check, and is only refused because the key then has no
    // valid form.
    EXPECT_THROW(
        ShamirSecretSharing::recoverSecretFromFragments(fragments, Password("654321", PasswordType::SixDigits)),
        WalletRecoverFailedException);
    // Fragments of two keys with the same passcode can each be unlocked, but together they make no
    // valid key.
    auto others = ShamirSecretSharing::generateKeyAndSplit(count, kPasscode);
    EXPECT_THROW(ShamirSecretSharing::recoverSecretFromFragments({fragments[0], others[1]}, kPasscode),
                 WalletRecoverFailedException);
    // An empty fragment counts as missing, which is reported differently from a wrong passcode.
    // This comes last because it spoils the set.
    fragments[1].clear();
    EXPECT_THROW(ShamirSecretSharing::recoverSecretFromFragments(fragments, kPasscode), KeyRecoverFailedException);
  }
  // A single fragment would be the whole key, so it is refused.
  EXPECT_THROW(ShamirSecretSharing::generateKeyAndSplit(1, kPasscode), std::invalid_argument);
}

TEST(WalletKey, LocksWithSixDigits) {
  // Four of these have exactly six characters, so checking the length alone would let them
  // through.
  for (std::string wrong : {"", "12345", "1234567", "12345a", " 12345", "12345 ", "12345\n"}) {
    EXPECT_FALSE(Password::isValid(wrong, PasswordType::SixDigits)) << wrong;
    EXPECT_THROW(Password(wrong, PasswordType::SixDigits), ConfigException);
    EXPECT_TRUE(Password::isValid(wrong, PasswordType::Text));
  }
}

// Has no key infos, which the Vembrik constructor would refuse, but the page addresses do not need
// them.
VembrikSDKConfig MakeConfig() {
  VembrikSDKConfig config{.clientId = "kivra", .redirectUri = "app://cb"};
  config.envConfig.domain = "login.example.com";
  return config;
}

// The example of RFC 7636, appendix B.
TEST(HostedLogin, ChallengesAsPublished) {
  // PkceCode takes raw bytes and encodes them itself, so the published verifier is decoded first
  // and must come out unchanged.
  std::string verifier = "dBjftJeZ4CVP-mB92K27uhbUJU1p1r_wW1gFWFOEjXk";
  auto pkce = HostedLogin::PkceCode(*Hash::FromBase64Url(verifier));
  EXPECT_EQ(pkce.verifier, verifier);
  EXPECT_EQ(pkce.challenge, "E9Melhoa2OwvFrEMTJguCHaoeK1t8URWbuGJSstw-cM");
}

TEST(HostedLogin, MakesTheAddressesOfItsPages) {
  VembrikSDKConfig config = MakeConfig();
  std::string plain =
      "https://login.example.com/oauth2/authorize?client_id=kivra&response_type=code&scope=email+openid+phone"
      "&redirect_uri=app%3A%2F%2Fcb";
  // An unknown provider adds no identity_provider, and without PKCE the verifier stays empty.
  auto output = HostedLogin::GetLoginUrl(config, {.identityProvider = LoginProvider::Unknown});
  EXPECT_EQ(output.url, plain);
  EXPECT_EQ(output.codeVerifier, "");
  output = HostedLogin::GetLoginUrl(config, {.identityProvider = LoginProvider::Google, .enablePkce = true});
  // 16 bytes are 128 bits, and at 6 bits a character they take 22 characters without padding.
  EXPECT_EQ(output.codeVerifier.size(), 22u);
  EXPECT_EQ(output.url, plain + "&identity_provider=Google&code_challenge=" +
                            Hash::ToBase64Url(Hash::Sha256(output.codeVerifier)) + "&code_challenge_method=S256");

  config.envConfig.fusionauthUrl = "https://id.example.com/oauth2/logout?client_id=1";
  // The configured address has a query already, so the parameter is joined with "&". The player's
  // final address is nested in another one and escaped twice: ":" becomes %3A and then %253A.
  EXPECT_EQ(HostedLogin::GetLogoutUrl(config, {.logoutUri = "app://out", .logoutFusionAuth = true}).url,
            "https://id.example.com/oauth2/logout?client_id=1&post_logout_redirect_uri="
            "https%3A%2F%2Flogin.example.com%2Flogout%3Fclient_id%3Dkivra%26response_type%3Dcode%26logout_uri%3D"
            "app%253A%252F%252Fout");

  // Only this machine may be asked without encryption.
  for (std::string host : {"127.0.0.1.example.com", "127.0.0.1@example.com", "localhost:80"}) {
    // The first two only begin like this machine's address. In the second, the part before "@" is
    // a user name and the host is example.com.
    config.envConfig.domain = host;
    EXPECT_EQ(HostedLogin::GetLoginUrl(config, {}).url.starts_with("https://"), host != "localhost:80") << host;
  }
  config.envConfig.domain.clear();
  EXPECT_THROW(HostedLogin::GetLoginUrl(config, {}), NotEnoughParameterException);
}

TEST(HostedLogin, TellsWhyItSentThePlayerBack) {
  // A bare access_denied stays unknown. It takes the description beside it to recognise a banned
  // player.
  struct {
    std::string query;
    SignInError error;
  } cases[] = {
      {"error=access_denied&error_description=User+is+not+enabled", SignInError::USER_BANNED},
      {"error_description=PreSignUp+failed+with+error+email+not+registered.", SignInError::NO_EMAIL},
      {"error_description=User%20is%20not%20enabled", SignInError::UNKNOWN_ERROR},
      {"error=access_denied", SignInError::UNKNOWN_ERROR},
  };
  for (auto& c : cases) {
    EXPECT_EQ(HostedLogin::ParseSignInError({"http://127.0.0.1:3000/?" + c.query}).signInError, c.error) << c.query;
  }
  // Without an error in the query there is nothing to tell, and an address without scheme and host
  // is refused even if it names one.
  EXPECT_THROW(HostedLogin::ParseSignInError({"http://127.0.0.1:3000/?code=1"}), ParseFailException);
  EXPECT_THROW(HostedLogin::ParseSignInError({"/?error=access_denied"}), ParseFailException);
}

}  // namespace
