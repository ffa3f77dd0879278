#pragma once

#include "engine/reactive/Stream.h"

#include <memory>

class SystemResult;

namespace GameObservable {

// Brings GameManager::EntryMeta up to date when it is older than half an hour, and fails when this client is too old
// for the servers.
engine::Observable<std::shared_ptr<SystemResult>> GetObservable_DownloadEntryMeta();

// Rings when the player has to get a newer client.
extern engine::Stream<> OnAppVersionLowError;

}  // namespace GameObservable
