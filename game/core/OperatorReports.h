#pragma once

#include "engine/reactive/Observable.h"

#include <string>

// Short messages to the operators, outside of the game's own protocol. The game does not wait for them and goes on if
// they do not arrive.
namespace GameObservable {

// Sends the player's token for push messages to the entry point.
void SendWWWFirebase();

// Reports to the operators' chat room that a sign-in has failed or that the player was disconnected. Does nothing if
// the settings have no chat room (GameConfig::Build::ErrorReportUrl).
void SendToLark(const std::string& message);
// Posts a text to the address of a chat room. The observable sends a value when the text has arrived. Errors are only
// logged.
engine::Observable<engine::Unit> SendText(const std::string& url, const std::string& text);

}  // namespace GameObservable
