/*
 * Shows the chat button and decides which of its marks are lit. UpdateLastChatTime() stores the
 * time of the newest line in either chat, and UpdateNewChatIcon() treats a chat as unread if its
 * last line is later than that. The marks change only when UpdateNewChatIcon() is called, for
 * example by Show().
 */
#include "game/ui/screens/hud/parts/MainHUDRSideMenu.h"

#include "engine/animation/Animation.h"
#include "engine/scene/Declare.h"
#include "game/data/DataManager.h"
#include "game/data/chat/GlobalChatData.h"
#include "game/data/chat/TownChatData.h"
#include "game/data/social/AssoicationData.h"

#include <algorithm>

static const engine::Declares<MainHUDRSideMenu> declaredMainHUDRSideMenu("MainHUDRSideMenu");

namespace {

// A missing chat gets the default time, so the comparisons below need no check for null.
engine::DateTime LastLineAt(const ChatRing* chat) { return chat ? chat->UpdatedAt.Value() : engine::DateTime(); }

void ShowChatMark(engine::Animation* mark, bool isShown) {
  if (!isShown) mark->Stop();
  // The object is switched before Play(), so that the animation starts on an active object.
  mark->object->SetActive(isShown);
  if (isShown) mark->Play("UILevelUp");
}

}  // namespace

void MainHUDRSideMenu::Show() {
  GetChattingTarget()->SetActive(true);
  UpdateNewChatIcon();
}

void MainHUDRSideMenu::Hide() { GetChattingTarget()->SetActive(false); }

void MainHUDRSideMenu::UpdateLastChatTime() {
  DataManager& data = DataManager::Instance();
  lastChatAt = std::max(LastLineAt(data.TownChat.get()), LastLineAt(data.GlobalChat.get()));
}

void MainHUDRSideMenu::UpdateNewChatIcon() {
  DataManager& data = DataManager::Instance();
  bool inTown = lastChatAt < LastLineAt(data.TownChat.get());
  // HasApply() lights the same mark as a new global line. UpdateLastChatTime() does not clear it,
  // since it depends on no time.
  bool elsewhere =
      lastChatAt < LastLineAt(data.GlobalChat.get()) || (data.AssoicationData && data.AssoicationData->HasApply());

  SceneObject* chat = GetChattingTarget();
  ShowChatMark(chat->At<engine::Animation>("NewT"), inTown);
  // With news in both chats only NewT plays, while Dot is lit for either.
  ShowChatMark(chat->At<engine::Animation>("NewG"), elsewhere && !inTown);
  chat->At("NewF")->SetActive(false);
  chat->At("Dot")->SetActive(inTown || elsewhere);
}
