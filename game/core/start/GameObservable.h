#pragma once

#include "engine/reactive/Observable.h"

#include <cstdint>
#include <exception>
#include <memory>
#include <string>

class AuthCtxStart;
class IAuthContext;
class SystemResult;

// The steps from the icon on the phone to the loaded town, as far as they belong to no scene. (The first of them, the
// entry metadata, is in EntryMetaDownload.h.) Nothing happens until a step is subscribed, and each subscription runs it
// afresh. When it has succeeded it tells SystemResult::Success once and completes; it fails with a
// SystemResultException. Some end without telling anything, which leaves the chain that they stand in pending:
// something else has taken over.
namespace GameObservable {

using Step = engine::Observable<std::shared_ptr<SystemResult>>;
using StepObserver = engine::Observer<std::shared_ptr<SystemResult>>;

// How a step ends.
void Succeed(const StepObserver& observer);
void Fail(const StepObserver& observer, std::shared_ptr<SystemResult> result);

Step GetObservable_WaitForNetworkAvailable();
// From then on the archives come from where the entry metadata says.
Step GetObservable_SetAssetUrl();
Step GetObservable_PrepareAssetBundleMeta();
// When there are new archives, tells the player so and goes to the download scene.
Step GetObservable_NotifyDownloadingNewAssets();
// Asks the entry point for the servers of a town; 0 is the player's own.
Step GetObservable_ConnectEntryServer(std::int64_t townID);
// The same once the entry point has seen that the wallet is the player's.
Step GetObservable_AuthAndConnectEntryServer(std::int64_t townID);
Step GetObservable_SaveStartUserID();
// The design tables and what hangs on them, once the archives are open.
Step GetObservable_LoadGameData();
Step GetObservable_LoadAvatarScene();
Step GetObservable_LoadTown(std::shared_ptr<AuthCtxStart> authCtx);
// The session goes on from there.
Step GetObservable_VisitTownInTown(std::shared_ptr<IAuthContext> authCtx);

// How much is to be downloaded, in tenths of a megabyte, and as players read it: "1.1MB".
std::int64_t GetDownloadSize();
std::string GetDownloadSizeText();

}  // namespace GameObservable
