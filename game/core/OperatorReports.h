#pragma once

#include "engine/reactive/Observable.h"

#include <string>

// Short messages to the operators, beside the game's own protocol. Nothing waits for them, and whether they arrive
// changes nothing in the game.
namespace GameObservable {

// Tells the entry point under which token the push service reaches this player.
void SendWWWFirebase();

// Writes into the operators' chat room that a sign-in has failed or that the player was thrown out. Without a chat room
// in the settings (GameConfig::Build::ErrorReportUrl) nothing is sent.
void SendToLark(const std::string& message);
// Posts a text to the address of a chat room. Rings when it has arrived; what goes wrong stands in the log.
engine::Observable<engine::Unit> SendText(const std::string& url, const std::string& text);

}  // namespace GameObservable
