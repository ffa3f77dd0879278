/*
 * Stores the workshops in DataManager and keeps their controllers in SpecialtyMakerManager in line
 * with that data. A batch of changes is walked twice: UpdateSpecialtyMakerData writes the new
 * values, then ApplySpecialtyMaker passes each change to ShowMakerChange, which uses it mainly to
 * find the workshop. The second walk relies on the first, because places are read from the data.
 * When the workshops have been shown, the manager's ChangeCtrlState() runs once for the whole
 * batch. The player's hand info is set apart from all this and does not touch the workshops.
 */
#include "game/jobs/production/SpecialtyMakerJobs.h"

#include "game/data/player/MyAvatarData.h"
#include "game/data/town/production/SpecialtyMakerData.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/jobs/town/TownObjects.h"
#include "game/world/workshops/SpecialtyMakerController.h"
#include "game/world/workshops/SpecialtyMakerManager.h"
#include "schema/wire/Specialty.h"

namespace {

// Returns nullptr if the number is taken.
std::shared_ptr<SpecialtyMakerData> AddMakerData(const Kivra::SpecialtyMaker& maker) {
  auto data = TownObjects::AddNew(DataManager::Instance().SpecialtyMakers, maker.SpecialtyMakerNo());
  if (!data) return nullptr;
  data->Set(maker.SpecialtyMakerNo(), maker.SpecialtyRef(), maker.TownRef());
  data->SetPos(TownObjects::PlaceOf(maker), maker.Direction());
  data->SetFinishAt(maker.FinishAt());
  data->SetHanderTarget(maker.HanderTarget());
  data->SetHanderId(maker.HanderId());
  data->SetProductRef(maker.ProductRef());
  data->SetProductCount(maker.ProductCount());
  return data;
}

// Finds the data whether or not the workshop is on the shown land, and gives nullptr for an
// unknown number.
template <class Change>
std::shared_ptr<SpecialtyMakerData> KnownMaker(const Change& change) {
  return GetOrNull(DataManager::Instance().SpecialtyMakers, change->SpecialtyMakerNo());
}

// Asks only for SpecialtyMakerNo(), so it also accepts the new workshop inside an add change.
template <class Change>
std::shared_ptr<SpecialtyMakerController> ShownMaker(const Change& change) {
  return TownObjects::ShownController(SpecialtyMakerManager::Instance(), DataManager::Instance().SpecialtyMakers,
                                      change->SpecialtyMakerNo());
}

// Serves the state and grade changes, which both carry a product, its count and the finish time.
template <class Change>
void TakeMakerProduct(SpecialtyMakerData& maker, const Change& change) {
  maker.SetProductRef(change->ProductRef());
  maker.SetProductCount(change->ProductCount());
  maker.SetFinishAt(change->FinishAt());
}

// Updates the workshop's helper, signs and screen. Returns its controller, or nullptr if it is not shown.
template <class Change>
std::shared_ptr<SpecialtyMakerController> RefreshSocialMarks(const Change& change) {
  auto maker = ShownMaker(change);
  // A null result also tells the caller to leave out its own further steps, such as
  // ChangeProductState().
  if (!maker) return nullptr;
  maker->Data->UpdatedAt.Touch();
  maker->SpawnHander();
  maker->ShowHandPossible();
  return maker;
}

// Used both when the whole land is shown and when a single workshop is added later.
void PutMakerDown(const std::shared_ptr<SpecialtyMakerData>& data) {
  TownObjects::PutDown(SpecialtyMakerManager::Instance().Spawn(data), data->GridPos, data->Direction);
}

// Moves the workshop in the scene. One that comes from another land shows its signs and its product when it is loaded.
void FollowMaker(const std::shared_ptr<SpecialtyMakerData>& data) {
  auto& manager = SpecialtyMakerManager::Instance();
  // The target comes from the data, which must already hold the new place. The controller may be
  // missing, as for a workshop that arrives from another land.
  TownObjects::FollowMove(
      manager.Ctrls.Find(data->SpecialtyMakerID), {data->TownRefID, data->GridPos, data->Direction},
      [&] { return manager.Spawn(data); }, [&] { manager.Despawn(data->SpecialtyMakerID); });
}

void ShowMakerChange(const Kivra::SpecialtyMakerChangeBase& change) {
  if (const auto& add = change.SpecialtyMakerChangeAdd()) {
    const auto& added = add->NewSpecialtyMaker();
    // A workshop that is already in the scene is not put down a second time.
    if (!added || ShownMaker(added)) return;
    if (auto data = TownObjects::Shown(DataManager::Instance().SpecialtyMakers, added->SpecialtyMakerNo()))
      PutMakerDown(data);
  } else if (const auto& move = change.SpecialtyMakerChangeMove()) {
    // ShownMaker would not do here: once the data has moved, a workshop that left the shown land
    // no longer counts as shown, yet its controller still has to go.
    if (auto data = KnownMaker(move)) FollowMaker(data);
  } else if (const auto& remove = change.SpecialtyMakerChangeRemove()) {
    // The number is enough, and the data has already been removed.
    SpecialtyMakerManager::Instance().Despawn(remove->SpecialtyMakerNo());
  } else if (const auto& hand = change.SpecialtyMakerChangeHand()) {
    RefreshSocialMarks(hand);
  } else if (const auto& state = change.SpecialtyMakerChangeState()) {
    if (auto maker = RefreshSocialMarks(state)) maker->ChangeProductState();
  } else if (const auto& target = change.SpecialtyMakerChangeHanderTarget()) {
    RefreshSocialMarks(target);
  } else if (const auto& confirm = change.SpecialtyMakerChangeHanderConfirm()) {
    // A visitor whose help has been accepted waits for the product from now on.
    if (auto maker = RefreshSocialMarks(confirm)) maker->ChangeProductState();
  } else if (const auto& level = change.SpecialtyMakerChangeLevel()) {
    if (auto maker = RefreshSocialMarks(level)) maker->UpgradeFx(false);
  } else if (const auto& grade = change.SpecialtyMakerChangeGrade()) {
    // A grade change does not go through RefreshSocialMarks. The controller gets its data again
    // and is rebuilt, and only then is the effect played.
    auto maker = ShownMaker(grade);
    if (!maker) return;
    maker->Data->UpdatedAt.Touch();
    maker->SetData(maker->Data);  // its size may have changed
    maker->Rebuild();
    maker->UpgradeFx(true);
  }
}

}  // namespace

void Jobs::SetSpecialtyMakerData(const std::vector<std::shared_ptr<Kivra::SpecialtyMaker>>& specialtyMakerList) {
  for (const auto& maker : specialtyMakerList) {
    // AddMakerData leaves the acceptance out, so it is set here, and only for workshops that were
    // newly stored.
    if (auto data = AddMakerData(*maker)) data->SetHanderAccept(maker->HanderAccept());
  }
}

void Jobs::ApplySpecialtyMaker() {
  TownObjects::ForEachShown(DataManager::Instance().SpecialtyMakers, PutMakerDown);
  SpecialtyMakerManager::Instance().ChangeCtrlState();
}

// Edits only the data. A change for an unknown workshop is skipped, and the rest of the batch
// still applies.
void Jobs::UpdateSpecialtyMakerData(const Changes<Kivra::SpecialtyMakerChangeBase>& changes) {
  for (const auto& change : changes) {
    if (const auto& add = change->SpecialtyMakerChangeAdd()) {
      if (add->NewSpecialtyMaker()) AddMakerData(*add->NewSpecialtyMaker());
    } else if (const auto& move = change->SpecialtyMakerChangeMove()) {
      auto maker = KnownMaker(move);
      if (!maker) continue;
      // The town is written along with the place, so FollowMaker can tell a move within the land
      // from one to another land.
      maker->SetTownRefID(move->TownRef());
      maker->SetPos(TownObjects::PlaceOf(*move), move->Direction());
    } else if (const auto& remove = change->SpecialtyMakerChangeRemove()) {
      DataManager::Instance().SpecialtyMakers.Remove(remove->SpecialtyMakerNo());
    } else if (const auto& hand = change->SpecialtyMakerChangeHand()) {
      if (auto maker = KnownMaker(hand)) maker->SetHanderId(hand->HanderId());
    } else if (const auto& state = change->SpecialtyMakerChangeState()) {
      auto maker = KnownMaker(state);
      if (!maker) continue;
      maker->SetHanderId(state->HanderId());
      maker->SetHanderAccept(state->HanderAccept());
      TakeMakerProduct(*maker, state);
    } else if (const auto& target = change->SpecialtyMakerChangeHanderTarget()) {
      if (auto maker = KnownMaker(target)) maker->SetHanderTarget(target->HanderTarget());
    } else if (const auto& confirm = change->SpecialtyMakerChangeHanderConfirm()) {
      auto maker = KnownMaker(confirm);
      if (!maker) continue;
      // A confirmation changes only the helper and the acceptance; the product and finish time
      // stay as they were.
      maker->SetHanderId(confirm->HanderId());
      maker->SetHanderAccept(confirm->HanderAccept());
    } else if (const auto& level = change->SpecialtyMakerChangeLevel()) {
      // Set() takes the number, the reference and the town together. Only the reference is new, so
      // the other two are passed back unchanged.
      if (auto maker = KnownMaker(level)) maker->Set(maker->SpecialtyMakerID, level->SpecialtyRef(), maker->TownRefID);
    } else if (const auto& grade = change->SpecialtyMakerChangeGrade()) {
      auto maker = KnownMaker(grade);
      if (!maker) continue;
      maker->Set(maker->SpecialtyMakerID, grade->SpecialtyRef(), maker->TownRefID);
      // Unlike a level change, a grade change brings product values too.
      TakeMakerProduct(*maker, grade);
    }
  }
}

void Jobs::ApplySpecialtyMaker(const Changes<Kivra::SpecialtyMakerChangeBase>& changes) {
  auto& manager = SpecialtyMakerManager::Instance();
  // ChangeCtrlState() has to run even if one change throws, because the changes before it may
  // already have altered controllers. The exception is then passed on to the caller.
  try {
    for (const auto& change : changes) ShowMakerChange(*change);
  } catch (...) {
    manager.ChangeCtrlState();
    throw;
  }
  manager.ChangeCtrlState();
}

engine::Routine Jobs::ApplySpecialtyMakerChange(Changes<Kivra::SpecialtyMakerChangeBase> changes) {
  // The data goes first, since ShowMakerChange reads the new places from it.
  UpdateSpecialtyMakerData(changes);
  ApplySpecialtyMaker(changes);
  co_return;
}

engine::Routine Jobs::ApplySpecialtyHandInfo(std::shared_ptr<Kivra::AvatarSpecialtyMakerHandInfo> handInfo) {
  const auto& me = DataManager::Instance().MyAvatar;
  // If the player's own data does not exist yet, the info is dropped and not kept for later.
  if (me && handInfo) me->MyHandInfo = handInfo;
  co_return;
}
