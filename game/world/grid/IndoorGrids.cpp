/*
 * Registers the floor layer as a kind of IndoorLayer and words its size warning.
 */
#include "game/world/grid/IndoorGrids.h"

#include "engine/platform/log/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<IndoorGrids, IndoorLayer> declaredIndoorGrids("IndoorGrids");

void IndoorGrids::WarnOfMismatch() const { engine::LogWarning("IndoorGrid dimension mismatched."); }
