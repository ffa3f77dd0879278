#pragma once

#include "engine/reactive/Stream.h"

#include <memory>

class SystemResult;

namespace GameObservable {

// Downloads GameManager::EntryMeta again if it is older than half an hour. Fails if this client is too old for the
// servers.
engine::Observable<std::shared_ptr<SystemResult>> GetObservable_DownloadEntryMeta();

// Sent when the player has to install a newer client.
extern engine::Stream<> OnAppVersionLowError;

}  // namespace GameObservable
