#include "tests/game/strain/Monkey.h"

#include "engine/platform/device/Window.h"
#include "engine/platform/time/Clock.h"
#include "engine/thrift/RecordType.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/net/requests/MailRequests.h"
#include "game/ui/framework/UIManager.h"
#include "tests/game/longday/ScreenOpeners.h"

#include <algorithm>
#include <mutex>
#include <set>

namespace {

// After so many steps the monkey goes home, and the client's data are compared with the servers'.
constexpr int kStepsOfARound = 500;

// What the client logs when a connection is lost or a request is not answered.
constexpr std::string_view kReportsOfABadLine[] = {"[ERR] Network_", "[ERR] EntryPoint_NetworkFailed",
                                                   "transfer closed with", "[OnServerLeave]"};

constexpr std::string_view kReportsOfNoFault[] = {
    // A neighbour may have finished the work that the player wants to help with before the request arrives.
    R"(BadArtifactMixerState {"Result":"BadArtifactMixerState"} (@WarningMessage))",
    R"(NeedToCollectItem {"Result":"NeedToCollectItem"} (@WarningMessage))",
    // The screen for inviting friends tells the player this limit.
    R"(BadSnsInvitationCountMax {"Result":"BadSnsInvitationCountMax"} (@WarningMessage))",
    // The second of two quick touches is refused if there was only one thing to buy or one day to attend.
    R"(BadSlot {"Result":"BadSlot"} (@WarningMessage))", R"(BadDayNo {"Result":"BadDayNo"} (@WarningMessage))",
    // The shop has renewed its goods, but the client has not been told yet.
    R"(BadShopItemRef {"Result":"BadShopItemRef"} (@WarningMessage))",
    // Only the servers know what a new tree costs once the dead one is felled.
    R"(UnderflowCoinCrystal {"Result":"UnderflowCoinCrystal"} (@WarningMessage))",
    // The title has a button that clears the downloads.
    "The downloads are cleared.",
    // The joystick is used while the player's avatar is getting off a seat.
    "Can not ReleaseProp and change to idle"};

// Answers of the web servers ("ES...") are not delayed, because the delay would follow the machine's clock.
bool CanBeLate(const engine::thrift::RecordType& answer) { return !answer.ShortName().starts_with("ES"); }
// If it came late, the monkey could skip an hour before, and the game's clock would be an hour slow.
bool TellsTheTime(const engine::thrift::RecordType& answer) { return answer.ShortName() == "AvatarQueryTimeAck"; }

// Makes one answer in six late, as on an ordinary connection, so that a hasty finger can touch twice.
sandbox::Mischief Slow(const engine::thrift::RecordType& answer, Random& chance) {
  if (chance.Next(6) > 0 || !CanBeLate(answer) || TellsTheTime(answer)) return {};
  return {.Delay = chance.Next(3, 15) / 10.0};
}

// Makes one request in ten fail.
class BadMood {
 public:
  explicit BadMood(int seed) : chance_(seed) {}

  sandbox::Mischief For(const engine::thrift::RecordType& answer) {
    std::lock_guard guard(lock_);
    // A reward or an item that is refused now comes with the next sign-in, and the comparison would find a difference.
    if (answer.ShortName() == "LevelRewardCollectAck" || answer.ShortName() == "ShopItemUpdateAck") return {};
    if (&answer == late_) repeats_++;
    int draw = chance_.Next(200);
    if (draw < 11) return {.Result = AnyRefusal(answer)};
    if (draw >= 20 || (draw < 18 && TellsTheTime(answer))) return {};
    if (!CanBeLate(answer)) draw = 19;
    engine::Log("monkey: {} is {}", answer.ShortName(), draw < 18 ? "late" : draw == 18 ? "withheld" : "cut");
    if (draw >= 18) return {.IsSilent = draw == 18, .IsCut = draw == 19};
    late_ = &answer;
    return {.Delay = static_cast<double>(chance_.Next(1, 8))};
  }

  // Whether the complaint only reports a failure that this class has made.
  bool Explains(std::string_view complaint) {
    std::lock_guard guard(lock_);
    auto isNamed = [&](std::string_view word) { return complaint.find(word) != complaint.npos; };
    if (complaint.starts_with("[Sandbox]")) return false;
    if (std::ranges::any_of(kReportsOfABadLine, isNamed) || std::ranges::any_of(refusals_, isNamed)) return true;
    // A request that is repeated while its answer is late is rightly refused.
    if (repeats_ == 0 || !complaint.ends_with("(@WarningMessage)")) return false;
    repeats_--;
    return true;
  }
  void ForgetRefusals() {
    std::lock_guard guard(lock_);
    refusals_.clear();
    late_ = nullptr;
    repeats_ = 0;
  }

 private:
  // Returns a random result of the answer, or an empty optional if it is "Success" or there is none.
  std::optional<int> AnyRefusal(const engine::thrift::RecordType& answer) {
    for (const engine::thrift::Field& field : answer.fields) {
      if (field.name != std::string_view("Result") || field.type.kind != engine::thrift::Kind::Enum) continue;
      auto results = field.type.Names().members;
      const auto& result = results[chance_.Next(static_cast<int>(results.size()))];
      if (result.name == "Success") break;
      engine::Log("monkey: {} is {}", answer.ShortName(), result.name);
      refusals_.emplace(result.name);
      // The client logs refusals on the way into a town with texts of its own.
      for (std::string_view way : {"ES", "DS", "TS", "AvatarTownLogin"}) {
        if (answer.ShortName().starts_with(way)) refusals_.emplace("[ERR] ");
      }
      return result.value;
    }
    return std::nullopt;
  }

  std::mutex lock_;  // the servers call For on their own thread
  Random chance_;
  std::set<std::string> refusals_;
  const engine::thrift::RecordType* late_ = nullptr;
  int repeats_ = 0;
};

class MonkeyAtPlay : public Monkey {
 protected:
  void Play(std::shared_ptr<BadMood> mood) {
    SCOPED_TRACE(fmt::format("KIVRA_MONKEY_SEED={}", seed));
    mood_ = std::move(mood);
    ArriveSomewhere();
    while (step_ < steps) {
      SetServersBad(true);
      do {
        Note(fmt::format("step {} at {:.3f} in state {}", step_, engine::Clock::RealTime(),
                         static_cast<int>(UIManager::Instance().GetCurrentState())));
        Act();
        if (engine::Window::IsEnding()) StartAnew();
        ExpectNoComplaints();
      } while (++step_ < steps && step_ % kStepsOfARound != 0);
      SetServersBad(false);
      GoHomeAndCompare();
    }
    TellOfTheJourney();
  }

  // Opens screens, also those that are seldom due. They show invented goods and people, so the test only checks that
  // the monkey finds the way out.
  void LookIntoScreens() {
    SCOPED_TRACE(fmt::format("KIVRA_MONKEY_SEED={}", seed));
    constexpr int kTouches = 4;
    ArriveInAHurry();
    const std::vector<ScreenOpener> screens = ScreenOpeners::Of(OpenedIn::Village);
    for (int visit = 0; visit < steps / kTouches; visit++) {
      const ScreenOpener& screen = screens[static_cast<std::size_t>(seed * 31 + visit) % screens.size()];
      if (screen.WidgetID == "Pay Lock Widget") continue;  // only an answer closes this screen
      Note(fmt::format("opens {}", screen.WidgetID));
      try {
        screen.Open(screen.WidgetID);
      } catch (const std::runtime_error&) {
        continue;  // the thing that the screen belongs to has been sold or felled
      }
      for (int touch = 0; touch < kTouches && !engine::Window::IsEnding(); touch++) Act();
      if (!engine::Window::IsEnding()) FindTheWayHome();
      if (engine::Window::IsEnding()) StartAnew();
      EXPECT_TRUE(IsWalkingAtHome()) << "from " << screen.WidgetID;
      TakeComplaints();
    }
    TellOfTheJourney();
  }

 private:
  void SetServersBad(bool isBad) {
    if (!isBad) return SetServersMood(nullptr);
    if (mood_) return SetServersMood([mood = mood_](auto& answer) { return mood->For(answer); });
    SetServersMood([slowness = std::make_shared<Random>(seed)](auto& answer) { return Slow(answer, *slowness); });
  }

  // Called when the monkey has agreed to leave the game, or a failure has ended it. Signs in again.
  void StartAnew() {
    engine::Log("monkey: starts the game anew");
    engine::Window::Close();
    SetServersBad(false);
    SignInAgain();
    SetServersBad(true);
  }

  void GoHomeAndCompare() {
    SCOPED_TRACE(fmt::format("after step {}", step_));
    if (mood_) {
      Pass(8);    // late answers arrive
      Skip(130);  // unanswered requests are given up
      Pass(3);
    }
    FindTheWayHome();
    if (engine::Window::IsEnding()) {
      engine::Window::Close();
      SignInAgain();
    } else if (IsAtALesson()) {
      SignInAgain();  // a lesson has a boat of its own, which the servers do not know
    } else if (IsWalkingAtHome()) {
      NetworkHelper::SendSocialMail();  // the servers do not tell the client of new social mail
      Pass(1);
      ExpectSameAfterSignIn();
    } else {
      ADD_FAILURE() << "No way home from state " << static_cast<int>(UIManager::Instance().GetCurrentState())
                    << (GameManager::IsTownActive() ? ", in a town" : "")
                    << (SceneHelper::FindSceneTransition() ? ", behind the curtain" : "");
      Picture(fmt::format("stuck-{}-{}", seed, step_));
      SignInAgain();
    }
    ExpectNoComplaints();
    if (mood_) mood_->ForgetRefusals();
  }

  void ExpectNoComplaints() {
    for (const std::string& complaint : TakeComplaints()) {
      if (std::ranges::count(kReportsOfNoFault, complaint) > 0) continue;
      if (mood_ && mood_->Explains(complaint)) continue;
      if (told_.insert(complaint).second) ADD_FAILURE() << "Logged at step " << step_ << ": " << complaint;
    }
  }

  std::shared_ptr<BadMood> mood_;
  int step_ = 0;
  std::set<std::string> told_;
};

TEST_F(MonkeyAtPlay, BreaksNothingAndCanWalkAgain) { Play(nullptr); }
TEST_F(MonkeyAtPlay, GetsOutOfEveryScreen) { LookIntoScreens(); }
TEST_F(MonkeyAtPlay, LosesNothingToABadServer) { Play(std::make_shared<BadMood>(seed)); }

}  // namespace
