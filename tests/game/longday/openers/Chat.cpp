/*
 * Registers the chat screens of the village. Those for private talks first write a request or
 * messages into the shared PrivateTalk and then open, as the widget itself is handed nothing but
 * its name.
 */
#include "schema/wire/Chat.h"
#include "game/data/chat/PrivateTalk.h"
#include "game/foundation/ServerTime.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kChat[] = {
    {"Chat Widget", AsPopUp},
    {"Megaphone Widget", AsPopUp},
    {"OneToOneWait Widget",
     [](auto id) {
       // Lies 30 seconds ahead, so the request has not run out when the screen opens.
       PrivateTalk::Instance().Asking = {false, ServerNow().AddSeconds(30)};
       AsView(id);
     }},
    {"OneToOneNoti Widget",
     [](auto id) {
       PrivateTalk::Instance().Asked = {1, "Wilhelmina", ServerNow().AddSeconds(30)};
       AsPopUp(id);
     }},
    {"OneToOneChat Widget",
     [](auto id) {
       PrivateTalk& talk = PrivateTalk::Instance();
       talk.Begin(1);
       // A short and a long message, so that a text needing more room is looked at too.
       for (const char* text : {"Good morning!", "Would you like to see the lake before the ferry goes back again?"}) {
         auto line = std::make_shared<Kivra::OneToOneChatMessage>();
         line->SetSendMessage(text);
         talk.Add(line);
       }
       AsView(id);
     }},
};
const ScreenOpeners kChatScreens(OpenedIn::Village, kChat);

}  // namespace
