/*
 * FillGameInfo() calls engine::Pending() and leaves the text unchanged.
 */
#include "game/core/EntryMetaInfo.h"

#include "engine/platform/Log.h"

void EntryMetaInfo::FillGameInfo(std::string& /*text*/) const { engine::Pending("EntryMetaInfo.FillGameInfo"); }
