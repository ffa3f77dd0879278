// How a player signs in on the title screen: as a guest, with a wallet, or with a developer's address.

#include "engine/platform/crypto/Hash.h"
#include "engine/platform/crypto/Random.h"
#include "engine/platform/files/Preferences.h"
#include "engine/routine/Routine.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "game/core/AdjustUtilities.h"
#include "game/core/SceneTransitions.h"
#include "game/core/config/GameSetting.h"
#include "game/data/AccountInfo.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AccountData.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/net/signin/LoginManager.h"
#include "game/scenes/FrontendSceneMain.h"
#include "game/scenes/PlayersAnswer.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/settings/SamePrivacyPoicyWidget.h"
#include "game/wallet/signin/VembrikConnectPage.h"

#include <memory>

using engine::Routine;
using GameObservable::Succeed;
using Key = PlayerLocalData::Key;

namespace {

// Returns a random UUID, such as "0f8fad5b-d9cb-469f-a165-70867728950e".
std::string MakeUuid() {
  // A UUID of version 4 is random except for six bits, which the next two lines fix.
  std::string bytes = engine::SecureRandom(16);
  // Puts the version 4 into the upper half of the byte: 0xA7 becomes 0x47.
  bytes[6] = static_cast<char>((bytes[6] & 0x0F) | 0x40);
  // Sets the two highest bits to 10, the standard variant: 0xF1 becomes 0xB1.
  bytes[8] = static_cast<char>((bytes[8] & 0x3F) | 0x80);
  std::string text = engine::Hash::ToHex(bytes);
  // Goes from back to front, so that a dash doesn't shift the places still to come. The 32 digits
  // become 36 characters.
  for (int place : {20, 16, 12, 8}) text.insert(place, "-");
  return text;
}

// Must give the same result on every device and in every version, because guests' towns belong to this number.
std::uint64_t HashOf(std::string_view guestID) {
  std::uint64_t hash = 0;
  // Takes the first eight bytes, the first one ending up in the highest bits. They are read as
  // unsigned, because a negative char would overwrite the bits collected so far.
  for (unsigned char byte : engine::Hash::Sha256(guestID).substr(0, 8)) hash = hash << 8 | byte;
  return hash;
}

bool HasAgreed() { return engine::Preferences::Instance().GetInt(SamePrivacyPoicyWidget::SamePrivacyPoicy_key) != 0; }

// Opens the wallet's sign-in page, which sets one of the two flags when it closes.
void SignInWithWallet(const std::shared_ptr<bool>& isDone, const std::shared_ptr<bool>& isGivenUp) {
  AdjustUtilities::LoginWalletStart();
  // The handlers share ownership of the flags, so they can still set them after the waiting
  // routine has ended.
  LoginManager::Instance().SetupLoginTop([isDone](auto&&...) { *isDone = true; }, [isGivenUp] { *isGivenUp = true; });
}

// With a wallet's address, a developer can sign in as its owner. The private key is optional.
void TakeDevelopersWallet() {
  const GameSetting& setting = GameSetting::Instance();
  AccountData& account = *DataManager::Instance().Account;
  account.WalletAddress = setting.WalletAddress;
  // Without a key only the address is set, and no wallet account is handed to LoginManager.
  if (setting.WalletPrivateKey.empty()) return;
  GameWallet::UserWallet wallet{.PrivateKey = setting.WalletPrivateKey};
  LoginManager::Instance().SignInWith(
      std::make_shared<GameWallet::WalletAccount>(GameWallet::WalletAccount{wallet.Address(), wallet.PrivateKey}));
}

Routine AskWhetherToGoOn(std::string message) {
  auto answer = std::make_shared<PlayersAnswer>(std::move(message));
  co_yield answer;
  // If the question disappears without an answer, neither line applies and the routine just ends.
  if (answer->IsNo()) GameManager::Quit();
  if (answer->IsYes()) SceneHelper::BackToFrontendMenu();  // the sign-in is tried again there
}

}  // namespace

void FrontendSceneMain::MakeAndSetGuestId() {
  PlayerLocalData& local = *DataManager::Instance().Local;
  std::string guestID = local.Get(Key::Temp_UserID);
  // With GuestLogin, the text of the input field replaces the stored ID on each sign-in.
  if (GameSetting::Instance().GuestLogin) {
    guestID = inputUserID->text;
    local.Set(Key::Temp_UserID, guestID);
  } else if (guestID.empty()) {
    guestID = MakeUuid();
    local.Set(Key::Temp_UserID, guestID);
    // Saved at once, because without this ID the player would lose their town.
    local.Save();
  }
  AccountInfo& account = *GameManager::Account;
  // An account that already has a number keeps it. Otherwise the number follows from the ID alone,
  // so the same ID leads back to the same town.
  if (account.UserID() == 0) account.SetUserID(GetGuestUserID(HashOf(guestID)));
}

// Maps a hash to a guest's number. Read as signed, the hash loses its sign first: with all 64 bits
// set it counts as -1, so the size is 1 and the result 100'000'000'000'002. Sizes below 2^63 give
// numbers from kFirst to 922'337'203'685'475. Changing either constant would give existing guests
// other numbers.
std::int64_t FrontendSceneMain::GetGuestUserID(std::uint64_t hash) {
  constexpr std::int64_t kCount = 822'337'203'685'475, kFirst = 100'000'000'000'001;
  // The subtraction is done unsigned, where wrapping around is defined. Negating the smallest
  // signed value would overflow.
  std::uint64_t size = static_cast<std::int64_t>(hash) < 0 ? 0 - hash : hash;
  return static_cast<std::int64_t>(size) % kCount + kFirst;
}

void FrontendSceneMain::ShowLoginErrMSg(std::string message) {
  GameManager::GameMain->StartRoutine(AskWhetherToGoOn(std::move(message)));
}

FrontendSceneMain::Step FrontendSceneMain::GetObservable_LoginGuest() { return Run(LoginGuest); }
FrontendSceneMain::Step FrontendSceneMain::GetObservable_LoginWallet() { return Run(LoginWallet); }

Routine FrontendSceneMain::LoginGuest(Scene scene, StepObserver observer) {
  if (!scene) co_return;
  if (!HasAgreed()) {
    Routine question = ShowPrivacyPolicy(scene, false, observer);
    co_yield std::move(question);
    // The question's routine has reported to the observer itself, so Succeed must not be called
    // here as well.
    co_return;
  }
  scene->MakeAndSetGuestId();
  Succeed(observer);
}

Routine FrontendSceneMain::LoginWallet(Scene scene, StepObserver observer) {
  if (!scene) co_return;
  GameManager::StartState = GameManager::LoginTipType::LoginWallet;
  // A developer's address needs neither the wallet's page nor the question about privacy.
  if (addressLogin) {
    TakeDevelopersWallet();
  } else if (!HasAgreed()) {
    Routine question = ShowPrivacyPolicy(scene, true, observer);
    co_yield std::move(question);
    co_return;
  } else {
    auto isSignedIn = std::make_shared<bool>(false), isGivenUp = std::make_shared<bool>(false);
    SignInWithWallet(isSignedIn, isGivenUp);
    // Looks at the flags once per frame. If the player gives up, the routine ends without
    // reporting success, so the chain's next steps don't run.
    while (!*isSignedIn) {
      co_yield nullptr;
      if (observer.HasEnded()) co_return;
      if (!*isGivenUp) continue;
      if (scene) scene->OfferSignInAgain();
      co_return;
    }
    // Otherwise MakeAndSetGuestId would find the old ID at the next guest sign-in and use it
    // again.
    DataManager::Instance().Local->Delete(Key::Temp_UserID);  // the player is no longer a guest
  }
  Succeed(observer);
}

Routine FrontendSceneMain::ShowPrivacyPolicy(Scene scene, bool isWallet, StepObserver observer) {
  auto hasAgreed = std::make_shared<bool>(false), hasDeclined = std::make_shared<bool>(false);
  auto* widget = WidgetManager::Instance().Show<SamePrivacyPoicyWidget>();
  if (!widget) throw std::runtime_error("There is no way to ask for the player's consent.");
  widget->SetAgrrNextFn([scene, isWallet, hasAgreed] {
    if (scene && !isWallet) scene->MakeAndSetGuestId();
    *hasAgreed = true;
  });
  widget->OnClickUnAgreeAction = [hasDeclined] { *hasDeclined = true; };
  while (!*hasAgreed && !*hasDeclined) {
    co_yield nullptr;
    if (observer.HasEnded()) co_return;
  }
  // LoginWallet starts from the top and calls HasAgreed again. The consent must be stored by then,
  // or the question would be shown a second time.
  if (*hasAgreed && isWallet) {
    co_yield LoginWallet(scene, observer);
  } else if (*hasAgreed) {
    Succeed(observer);
  } else if (scene) {
    scene->OfferSignInAgain();
  }
}

// Brings the title screen back to where the player can choose, after declining or giving up. The
// progress bar goes, because the chain that moved it has stopped.
void FrontendSceneMain::OfferSignInAgain() {
  GameManager::StartState = GameManager::LoginTipType::Start;
  loginButtonObj->SetActive(true);
  progressView->object->SetActive(false);
}
