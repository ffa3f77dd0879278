#pragma once

#include "engine/reactive/Observable.h"

#include <cstdint>
#include <exception>
#include <memory>
#include <string>

class AuthCtxStart;
class IAuthContext;
class SystemResult;

// The steps from the start of the application to the loaded town, except those that belong to a scene. The first step,
// the entry metadata, is in EntryMetaDownload.h. A step runs when it is subscribed, and again for each subscription. If
// it succeeds, it sends SystemResult::Success once and completes. If it fails, it sends a SystemResultException. Some
// steps do neither, because another scene or a question to the player takes over. The rest of the chain then never
// runs.
namespace GameObservable {

using Step = engine::Observable<std::shared_ptr<SystemResult>>;
using StepObserver = engine::Observer<std::shared_ptr<SystemResult>>;

// A step calls one of these when it has succeeded or failed.
void Succeed(const StepObserver& observer);
void Fail(const StepObserver& observer, std::shared_ptr<SystemResult> result);

Step GetObservable_WaitForNetworkAvailable();
// Set the address of the archives to the one in the entry metadata, and read their manifest.
Step GetObservable_SetAssetUrl();
Step GetObservable_PrepareAssetBundleMeta();
// If there are new archives, tells the player and then loads the download scene.
Step GetObservable_NotifyDownloadingNewAssets();
// Asks the entry point for the servers of a town. 0 is the player's own town.
Step GetObservable_ConnectEntryServer(std::int64_t townID);
// Asks the entry point for the servers of a town, after it has checked that the wallet belongs to the player.
Step GetObservable_AuthAndConnectEntryServer(std::int64_t townID);
Step GetObservable_SaveStartUserID();
// Loads the design tables and the data that depend on them, after the archives have been opened.
Step GetObservable_LoadGameData();
Step GetObservable_LoadAvatarScene();
Step GetObservable_LoadTown(std::shared_ptr<AuthCtxStart> authCtx);
// Begins a session with the dispatch server, which continues the visit.
Step GetObservable_VisitTownInTown(std::shared_ptr<IAuthContext> authCtx);

// Returns the size of the download in tenths of a megabyte, and as a text for the player: "1.1MB".
std::int64_t GetDownloadSize();
std::string GetDownloadSizeText();

}  // namespace GameObservable
