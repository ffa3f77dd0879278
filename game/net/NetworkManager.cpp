#include "game/net/NetworkManager.h"

#include "engine/platform/Clock.h"

engine::DateTime NetworkManager::Now() const { return engine::Clock::UtcNow() + engine::Clock::TimeZone() - Diff; }
