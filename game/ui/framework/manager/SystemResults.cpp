// The messages about failures of the network, the servers and the platform, and what their buttons do.

#include "game/data/SystemResult.h"

#include "engine/platform/device/Window.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/SceneObject.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/core/config/GameConfig.h"
#include "game/core/jobs/JobHelper.h"
#include "game/core/start/GameFlow.h"
#include "game/design/AppBlueprintStorage.h"
#include "game/foundation/Debug.h"
#include "game/net/NetworkManager.h"
#include "game/net/signin/AuthCtxRecoverToMyTown.h"
#include "game/npc/behaviortree/Blackboard.h"
#include "game/scenes/FrontendSceneMain.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/SystemMessageWidget.h"

#include <algorithm>
#include <iterator>

using Code = SystemResultCode;

namespace {

// Phones cut the connections of a game in the background. So a connection that is lost this soon after the player's
// return needs no message.
constexpr auto kBackInFront = engine::TimeSpan::FromSeconds(3);

// Hub and HubMessage need a SystemResultOnLudrinHub. For other results TextOf uses the generic
// text instead.
enum class Text {
  Generic,     // the text for the result's code
  Hub,         // the same, with the platform's own status number
  HubMessage,  // the platform's own message
  AppVersion,
  CannotVisit  // says that the town cannot be visited, without the reason
};

// What the message's button does.
enum class Okay {
  Default,  // ends the game, or only closes the message if the player stays in the town
  Quit,
  Frontend,
  FrontendByDefault,  // goes to the title, or only closes the message if the player stays in the town
  FrontendIfDisconnected,
  StorePage,
  HubPage
};

// One row of kReactions. A row that leaves out its text or button gets the defaults given here.
struct Reaction {
  Code code;
  Text text = Text::Generic;
  Okay okay = Okay::Default;
};

// Codes that are not listed get the generic text and the default button.
constexpr Reaction kReactions[] = {
    {Code::LudrinHub_InitFailed, Text::Hub, Okay::Frontend},
    {Code::LudrinHub_LoginFailed, Text::Hub, Okay::Frontend},
    {Code::LudrinHub_TesterCodeFailed, Text::Generic, Okay::Frontend},
    {Code::LudrinHub_Failed, Text::Hub, Okay::Frontend},
    {Code::LudrinHub_ClientVersionMessage, Text::HubMessage, Okay::HubPage},
    {Code::LudrinHub_LoginPopupMessage, Text::HubMessage, Okay::HubPage},
    {Code::LudrinHub_Login_BlockedSignIn, Text::Generic, Okay::Frontend},
    {Code::LudrinHub_Login_BlockedLogin, Text::HubMessage},
    {Code::LudrinHub_Login_UnsupportedDevice, Text::Hub},
    {Code::EntryMeta_NetworkFailed, Text::Generic, Okay::Frontend},
    {Code::EntryMeta_HttpFailed, Text::Generic, Okay::Frontend},
    {Code::EntryMeta_Exception, Text::Generic, Okay::Frontend},
    {Code::Appversion_Low, Text::AppVersion, Okay::StorePage},
    {Code::EntryPoint_NetworkFailed, Text::Generic, Okay::FrontendByDefault},
    {Code::EntryPoint_HttpFailed, Text::Generic, Okay::FrontendByDefault},
    {Code::EntryPoint_BadClientVer, Text::Generic, Okay::Quit},
    {Code::EntryPoint_BadProtocolVersion, Text::Generic, Okay::Quit},
    {Code::EntryPoint_BadAssetBundleVersion, Text::Generic, Okay::Quit},
    {Code::EntryPoint_BadRevision, Text::Generic, Okay::Quit},
    {Code::Meta_NetworkFailed, Text::Generic, Okay::Frontend},
    {Code::Meta_HttpFailed, Text::Generic, Okay::Frontend},
    {Code::AssetBundle_NetworkFailed, Text::Generic, Okay::Frontend},
    {Code::AssetBundle_HttpFailed, Text::Generic, Okay::Frontend},
    {Code::Network_NetweorkError, Text::Generic, Okay::Frontend},
    {Code::Network_NotResponding, Text::Generic, Okay::Frontend},
    {Code::Network_ConnectionFailed, Text::Generic, Okay::Frontend},
    {Code::Network_Disconnected, Text::Generic, Okay::FrontendIfDisconnected},
    {Code::DS_BadClientVer, Text::Generic, Okay::Quit},
    {Code::DS_BadProtocolVersion, Text::Generic, Okay::Quit},
    {Code::DS_BadAssetBundleVersion, Text::Generic, Okay::Quit},
    {Code::DS_BadRevision, Text::Generic, Okay::Quit},
    {Code::TS_BadClientVer, Text::Generic, Okay::Quit},
    {Code::TS_BadProtocolVersion, Text::Generic, Okay::Quit},
    {Code::TS_BadAssetBundleVersion, Text::Generic, Okay::Quit},
    {Code::TS_BadRevision, Text::Generic, Okay::Quit},
};

// The first match wins, so a second row for the same code would have no effect.
// EntryPoint_Exception, for instance, has no row and gets Generic and Default.
Reaction ReactionTo(Code code) {
  auto found = std::ranges::find(kReactions, code, &Reaction::code);
  return found == std::end(kReactions) ? Reaction{code} : *found;
}

const SystemResultOnLudrinHub* OfHub(const SystemResult& result) {
  return dynamic_cast<const SystemResultOnLudrinHub*>(&result);
}

std::string NumberOf(const SystemResult& result) {
  return std::to_string(static_cast<std::int32_t>(result.ResultCode));
}

// Finds the text by its key and fills in the parameter. An empty result tells TextOf to go on to
// its next choice.
std::string SystemText(std::string_view key, const std::string& parameter) {
  std::string text = AppBlueprintStorage::Instance().GetSystemString(key);
  return text.empty() ? text : BehaviorTree::Blackboard().GetStringFromExpr(text, parameter);
}

// Tries the chosen special text, then the text stored under the code's name, and at last the bare
// name. So a code without any text still gives the player something to report.
std::string TextOf(const SystemResult& result, Text text) {
  std::string name = NameOf(result.ResultCode);
  const SystemResultOnLudrinHub* hub = OfHub(result);
  std::string said;
  if (text == Text::Hub && hub) {
    // A result code of 12 with a platform status of 7 gives the parameter "12-S7", and a status of
    // -3 gives "12-S-3".
    said = SystemText(name, NumberOf(result) + "-S" + std::to_string(hub->StatusCode));
  } else if (text == Text::HubMessage && hub) {
    said = hub->Message;
  } else if (text == Text::CannotVisit) {
    said = SystemText("TS_CannotVisitTown", NumberOf(result));
  } else if (text == Text::AppVersion) {
    said = BehaviorTree::Blackboard().GetStringFromExpr(AppBlueprintStorage::Instance().GetUIString("App_Version_Low"));
  }
  if (said.empty()) said = SystemText(name, NumberOf(result));
  return said.empty() ? name : said;
}

bool IsDisconnected() {
  return NetworkManager::Instance().GetConnectionState(TSocketType::TS) == ConnectionState::Disconnected;
}

void BackToMyTown() {
  NetworkManager::Instance().EndAuthSessions();
  GameFlow::VisitAnotherTown(std::make_shared<AuthCtxRecoverToMyTown>());
}

// Opens the store's page with the newer version of the game. Without a store, ends the game.
void OpenStorePage() {
  using GameConfig::Build::Platform;
  // Needs EntryMeta to be loaded, because it holds the addresses of the store pages.
  const EntryMetaInfo& entryMeta = *GameManager::EntryMeta;
  switch (GameConfig::Build::Target) {
    case Platform::IOS:
      return engine::Window::OpenPage(entryMeta.AppstoreUrl);
    case Platform::Android:
      return engine::Window::OpenPage(entryMeta.GoogleplayUrl);
    default:
      return GameManager::Quit();
  }
}

// An empty url opens no page, but the game ends all the same. The quit is handed to JobHelper
// after the page has been requested.
void OpenHubPageAndQuit(const std::string& url) {
  if (!url.empty()) engine::Window::OpenPage(url);
  JobHelper::Push([] { GameManager::Quit(); });
}

// Turns the choice from the table into the button's action. For RemainTown isDefault is false:
// Default and FrontendByDefault then give an empty action, which only closes the message. The
// other choices ignore isDefault, so a wrong client version still quits.
Core::Action<> ActionOf(const SystemResult& result, Okay okay, bool isDefault) {
  switch (okay) {
    case Okay::Frontend:
      return [] { SceneHelper::BackToFrontendMenu(); };
    case Okay::FrontendIfDisconnected:
      return [] {
        // Asked when the button is pressed. If the connection has come back while the message was
        // open, the player stays where they are.
        if (IsDisconnected()) SceneHelper::BackToFrontendMenu();
      };
    case Okay::StorePage:
      return OpenStorePage;
    case Okay::HubPage:
      // The url is copied into the action, because the button may be pressed when the reference to
      // the result is no longer valid.
      return [url = OfHub(result) ? OfHub(result)->Url : ""] { OpenHubPageAndQuit(url); };
    case Okay::Quit:
      return [] { GameManager::Quit(); };
    case Okay::FrontendByDefault:
      if (isDefault) return [] { SceneHelper::BackToFrontendMenu(); };
      return {};
    case Okay::Default:
      if (isDefault) return [] { GameManager::Quit(); };
      return {};
  }
  return {};
}

void ShowPopup(std::shared_ptr<SystemResult> result, std::string_view text, Core::Action<> okay,
               Core::Action<> cancel = {}, bool hideClose = false) {
  auto handler = [](Core::Action<> action) {
    using Handler = GOAction<engine::SceneObject*>;
    // An empty action becomes nullptr instead of a handler, so there is no handler that would call
    // an empty action.
    return action ? Handler::New()->OnAlways([action](engine::SceneObject*) { action(); }) : nullptr;
  };
  WidgetManager::Instance().SysMessagePopup(std::move(result), SystemMessageType::Info, text, 0, 0, handler(okay),
                                            handler(cancel), hideClose);
}

// Returns true if the player need not be told of the lost connection: another message gives the reason, or the player
// has just returned to the game. In the second case they are sent to the title, unless they are making an avatar.
bool IsLossSettled() {
  auto& last = WidgetManager::Instance().lastSysMessage;
  if (last && last->systemResult && last->systemResult->ResultCode == Code::TS_DuplicatedLogin) return true;
  // With the limit of 3 seconds, a loss 1.2 seconds after the return is settled here, while one
  // after exactly 3 seconds gets the message.
  bool isBack = engine::Clock::UtcNow() - GameManager::applicationFocusedAt < kBackInFront;
  // If the connection is up again, the message is shown after all. Its button then only closes it,
  // as FrontendIfDisconnected asks for the state once more.
  if (!isBack || !IsDisconnected()) return false;
  if (GameManager::CurrentScene != SceneType::Avatar) SceneHelper::BackToFrontendMenu();
  return true;
}

// Returns the message of the exception that has caused this one, or its own if there is none.
std::string MessageOf(const std::exception_ptr& exception) {
  // Looks one level deep. rethrow_if_nested simply returns if nothing is nested, and a nested
  // object that is not a std::exception is ignored; both cases end at outer.what(). An outer
  // exception of a foreign type gives "?". The pointer must not be null, which the caller tests.
  try {
    std::rethrow_exception(exception);
  } catch (const std::exception& outer) {
    try {
      std::rethrow_if_nested(outer);
    } catch (const std::exception& inner) {
      return inner.what();
    } catch (...) {
    }
    return outer.what();
  } catch (...) {
    return "?";
  }
}

}  // namespace

// Returns whether the result is a failure, and logs it if so. It shows nothing to the player. The
// first kind of detail that is found decides the form of the line, from the attached message down
// to the bare name and source.
bool UIManager::PrecheckSystemResult(const SystemResult& result) const {
  if (result.ResultCode == Code::Success) return false;
  std::string name = NameOf(result.ResultCode), source = GetSource(&result);
  auto* withHttp = dynamic_cast<const SystemResultWithHttp*>(&result);
  if (auto* withMessage = dynamic_cast<const SystemResultWithMessage*>(&result)) {
    LCon::LogWarning("[ERR] {0} ==> {1}", name, withMessage->Message);
  } else if (withHttp && withHttp->HttpErrorCode >= 1) {
    // A result with an HttpErrorCode of 0 or less is logged by one of the branches below, where
    // GetSource still supplies its url.
    LCon::LogWarning("[ERR] {0} ==> [HttpStatus:{1}] @{2}", name, withHttp->HttpErrorCode, withHttp->Url);
  } else if (result.Exception) {
    LCon::LogWarning("[ERR] {0} ==> {1} @{2}", name, MessageOf(result.Exception), source);
    if (!result.LogMessage.empty()) LCon::LogWarning("    --> {0} ", result.LogMessage);
  } else if (!result.LogMessage.empty()) {
    LCon::LogWarning("[ERR] {0} ==> {1} @{2}", name, result.LogMessage, source);
  } else {
    LCon::LogWarning("[ERR] {0} ==> @{1} ", name, source);
  }
  return true;
}

// The order matters. A listener takes over each result, even a success, before anything is logged.
// Next, a success ends the call. Then an attempted visit is cleaned up, and only after that is a
// message chosen. BackToMyTown always ends in its own branch, while RemainTown goes on to the
// common message unless the network is to blame.
void UIManager::ProcessSystemResult(std::shared_ptr<SystemResult> result, ResultAction action) {
  if (ResultListener) return ResultListener(*result, action);
  if (!PrecheckSystemResult(*result)) return;

  const Code code = result->ResultCode;
  bool isNetworkToBlame = IsFailedToConnectDueToNetwork(static_cast<std::int32_t>(code));
  if (action == ResultAction::BackToMyTown) {
    GameFlow::DisposeVisitTown();
    // Other failures wait for the button before the way home begins. A failure of the network
    // shows a passing alert and starts it at once.
    if (!isNetworkToBlame) return ShowPopup(result, TextOf(*result, Text::CannotVisit), BackToMyTown);
    WidgetManager::Instance().Alert(AlertMessageType::Guidance, "alert_cannot_visit_town");
    return BackToMyTown();
  }
  if (action == ResultAction::RemainTown) {
    SceneHelper::RollbackLoadingScreen();
    NetworkManager::Instance().ReleaseAuthSessions();
    GameFlow::DisposeVisitTown();
    if (isNetworkToBlame) return WidgetManager::Instance().Alert(AlertMessageType::Info, "alert_cannot_visit_town");
  }

  if (code == Code::Network_Disconnected && IsLossSettled()) return;
  if (code == Code::SyncNFTData) {
    static constexpr std::string_view kWidget = "SyncNFTDataMessageWidget";
    auto* shown = WidgetManager::Instance().Get<WidgetBaseEx>(kWidget);
    // The same result may arrive again while the widget is open, and must not open it twice.
    if (!shown || !shown->IsExpanded()) WidgetManager::Instance().Show(kWidget);
    return;
  }
  Reaction reaction = ReactionTo(code);
  Core::Action<> cancel;
  // A negative status means that the player may go on without visiting the platform's page.
  if (reaction.okay == Okay::HubPage && OfHub(*result) && OfHub(*result)->StatusCode < 0) {
    // A status of -1, for example, adds this way past the page. With 0 or more there is no cancel
    // action, and the okay button opens the page and quits.
    cancel = [] { FrontendSceneMain::continueOnCheckVersion = true; };
  }
  // Text and action are made before the call because both read *result, and the call moves result
  // away. The order in which arguments are evaluated is not fixed, so they must not be made inside
  // it.
  std::string text = TextOf(*result, reaction.text);
  Core::Action<> okay = ActionOf(*result, reaction.okay, action == ResultAction::Default);
  ShowPopup(std::move(result), text, std::move(okay), std::move(cancel), code == Code::Appversion_Low);
}

// Besides the three EntryPoint codes, each code whose name begins with "Network_" counts. Naming a
// new code therefore also decides whether a failed visit ends in a short alert or in a message.
bool UIManager::IsFailedToConnectDueToNetwork(std::int32_t resultCode) {
  auto code = static_cast<Code>(resultCode);
  return code == Code::EntryPoint_NetworkFailed || code == Code::EntryPoint_HttpFailed ||
         code == Code::EntryPoint_Exception || NameOf(code).starts_with("Network_");
}

// Gives the url, or address and port in the form "host:7000". A null pointer fails both casts and
// gives an empty string, as does a result that has neither.
std::string UIManager::GetSource(const SystemResult* result) {
  if (auto* withHttp = dynamic_cast<const SystemResultWithHttp*>(result)) return withHttp->Url;
  if (auto* withNetwork = dynamic_cast<const SystemResultWithNetwork*>(result)) {
    return withNetwork->ServerAddr + ":" + std::to_string(withNetwork->ServerPort);
  }
  return {};
}
