/*
 * Saves the state of a tutorial on the server and keeps the player's own list of side tutorials in
 * step with it. After success the rewards are applied, the state is noted, CutsceneManager is told
 * and the caller's handler follows. After a failure the outcome depends on the state that was to
 * be saved: a closing tutorial is ended all the same, another one is put off.
 */
#include "game/net/requests/TutorialRequests.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/Debug.h"
#include "game/net/requests/RequestFrame.h"
#include "game/tutorial/CutsceneManager.h"
#include "schema/design/Level.h"
#include "schema/wire/Tutorial.h"

namespace NetworkHelper {

// Records the state of a side tutorial. The main tutorial has a record of its own.
static void NoteSideTutorial(std::int32_t tutorialRef, Kivra::TutorialState state) {
  auto design = Designs().Tutorial->Item(tutorialRef);
  // Tutorials without a design, or of a type other than 1, are not noted here.
  if (!design || static_cast<int>(design->TutorialType()) != 1) return;
  auto& all = Me().TutorialList;
  auto found = std::ranges::find(all, tutorialRef, &Kivra::Tutorial::TutorialRef);
  // Keeps one record for each tutorial: saving the same `tutorialRef` twice changes the state of
  // the first record, and only an unknown one adds to the list.
  auto record = found != all.end() ? *found : all.emplace_back(New<Kivra::Tutorial>());
  record->SetTutorialRef(tutorialRef);
  record->SetState(state);
}

Context SendTutorialSave(std::int32_t tutorialRef, Kivra::TutorialState state, Core::Action<> ackHandler) {
  const auto& current = Me().Tutorial;
  // Must come before the request and the lambdas below, which copy the number. If no main tutorial
  // is under way, 0 is sent as it is.
  if (tutorialRef == 0 && current) tutorialRef = current->TutorialRef();
  auto request = New<Kivra::TutorialSaveReq>();
  request->SetTutorialRef(tutorialRef);
  request->SetState(state);

  bool closes = state == Kivra::TutorialState::Closed;
  Core::Action<> tellChange = [=] { CutsceneManager::Instance().OnTutorialChanged(tutorialRef, state); };
  auto onSuccess = [=](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    NoteSideTutorial(tutorialRef, state);
    Follow(tellChange);
    if (closes) {
      JobHelper::Push([=] {
        EventLogManager::Instance().FirstTimeExperience("tutorial_completed_" + std::to_string(tutorialRef));
      });
    }
    Log(&EventLogManager::OnTutorialSave, tutorialRef, state, {assets, nonAssets});
    Follow(ackHandler);
  };
  // Ends the tutorial after a failure, too, so that the player is not left in it.
  Core::Action<> closeAnyway = [=] {
    CutsceneManager::Instance().Stop();
    // Without a handler only the cutscene is stopped; the state is not noted, and nobody is told
    // of a change.
    if (!ackHandler) return;
    NoteSideTutorial(tutorialRef, state);  // otherwise the tutorial would begin again at once
    Follow(tellChange);
    ackHandler();
  };
  auto onFailure = [=](const std::string& result) {
    // A tutorial that is not being closed keeps its old state in the player's data, as nothing is
    // noted on this path.
    closes ? closeAnyway() : CutsceneManager::Instance().PutOff();
    DCon::LogError("{}", result);
  };
  return Ask<Kivra::TutorialSaveAck>(request, onSuccess)->NoAutoWarning()->OnFailure(onFailure);
}

}  // namespace NetworkHelper
