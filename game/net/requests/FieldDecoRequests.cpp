/*
 * Turns each change to a placed decoration or name plate into a request and brings the client up
 * to date from the answer. A sender fills the request and gives Ask a handler, so nothing shown
 * here changes before the server has replied. Adding and removing also change assets and field
 * points; their handlers apply those first, then the list of placed objects, and log last. Moving
 * an object or changing its text touches only that list.
 */
#include "game/net/requests/FieldDecoRequests.h"

#include "game/foundation/grid/InstanceID.h"
#include "game/net/requests/RequestFrame.h"
#include "schema/wire/FieldDeco.h"
#include "schema/wire/NamePlate.h"

namespace NetworkHelper {

Context SendFieldDecoAdd(std::int32_t artifactRefId, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir,
                         GOAction<bool>::Pointer nextFun) {
  auto request = New<Kivra::FieldDecoAddReq>();
  SetPlace(*request, pos, dir);
  request->SetArtifactRef(artifactRefId);
  // Copies what it captures, because the handler runs after this function has returned and its
  // parameters are gone.
  auto onSuccess = [=](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    // The points are applied together with the design that was placed. The removal handlers pass 0
    // instead, even the one that knows the design.
    Apply(ack.FieldPointChangeList(), artifactRefId, IdentifierType::FieldDeco);
    Apply(ack.FieldDecoChangeList());
    Log(&EventLogManager::OnFieldDecoAdd, {assets, nonAssets});
  };
  return Ask<Kivra::FieldDecoAddAck>(request, onSuccess)->Then(nextFun);
}

Context SendFieldDecoMove(std::int64_t fieldDecoId, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir,
                          GOAction<bool>::Pointer nextFun) {
  auto request = New<Kivra::FieldDecoMoveReq>();
  SetPlace(*request, pos, dir);
  // The wire field has 32 bits, so the id must fit in them: 4294967301 would be sent as 5.
  request->SetFieldDecoNo(static_cast<std::int32_t>(fieldDecoId));
  // The header lets callers leave `nextFun` out, so an empty pointer can arrive here.
  return Ask<Kivra::FieldDecoMoveAck>(request, [](auto& ack) { Apply(ack.FieldDecoChangeList()); })->Then(nextFun);
}

Context SendFieldDecoRemove(std::int64_t fieldDecoId) {
  auto request = New<Kivra::FieldDecoRemoveReq>();
  request->SetFieldDecoNo(static_cast<std::int32_t>(fieldDecoId));
  return Ask<Kivra::FieldDecoRemoveAck>(request, [](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    Apply(ack.FieldPointChangeList(), 0, IdentifierType::FieldDeco);
    Apply(ack.FieldDecoChangeList());
    Log(&EventLogManager::OnFieldDecoRemove, assets);
  });
}

Context SendFieldDecoRemoveByRef(std::int32_t artifactRef) {
  auto request = New<Kivra::FieldDecoRemoveByRefReq>();
  request->SetArtifactRef(artifactRef);
  // Read when the request is built, so the removal concerns the land shown at the call, even if
  // the player has gone elsewhere before the answer.
  request->SetTownRef(ShownTownRef());
  return Ask<Kivra::FieldDecoRemoveByRefAck>(request, [](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    Apply(ack.FieldPointChangeList(), 0, IdentifierType::FieldDeco);
    Apply(ack.FieldDecoChangeList());
    Log(&EventLogManager::OnFieldDecoRemoveByRef, assets);
  });
}

Context SendNamePlateAdd(std::int32_t artifactRefId, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir,
                         GOAction<bool>::Pointer nextFun) {
  auto request = New<Kivra::NamePlateAddReq>();
  SetPlace(*request, pos, dir);
  request->SetArtifactRef(artifactRefId);
  auto onSuccess = [=](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    // Name plates have their own change list but share the decorations' identifier type for field
    // points.
    Apply(ack.FieldPointChangeList(), artifactRefId, IdentifierType::FieldDeco);
    Apply(ack.NamePlateChangeList());
    // This handler applies no non-asset changes, so the second half of the log arguments stays
    // empty.
    Log(&EventLogManager::OnFieldDecoAdd, {assets, {}});
  };
  return Ask<Kivra::NamePlateAddAck>(request, onSuccess)->Then(nextFun);
}

Context SendNamePlateMove(std::int64_t fieldDecoNo, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir,
                          GOAction<bool>::Pointer nextFun) {
  auto request = New<Kivra::NamePlateMoveReq>();
  SetPlace(*request, pos, dir);
  request->SetNamePlateNo(static_cast<std::int32_t>(fieldDecoNo));
  return Ask<Kivra::NamePlateMoveAck>(request, [](auto& ack) { Apply(ack.NamePlateChangeList()); })->Then(nextFun);
}

Context SendNamePlateRemove(std::int64_t fieldDecoNo) {
  auto request = New<Kivra::NamePlateRemoveReq>();
  request->SetNamePlateNo(static_cast<std::int32_t>(fieldDecoNo));
  return Ask<Kivra::NamePlateRemoveAck>(request, [](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    Apply(ack.FieldPointChangeList(), 0, IdentifierType::FieldDeco);
    Apply(ack.NamePlateChangeList());
    Log(&EventLogManager::OnFieldDecoRemove, assets);
  });
}

Context SendNamePlateTextChange(std::int64_t fieldDecoNo, std::string text) {
  auto request = New<Kivra::NamePlateTextChangeReq>();
  request->SetNamePlateNo(static_cast<std::int32_t>(fieldDecoNo));
  request->SetText(std::move(text));
  return Ask<Kivra::NamePlateTextChangeAck>(request, [](auto& ack) { Apply(ack.NamePlateChangeList()); });
}

}  // namespace NetworkHelper
