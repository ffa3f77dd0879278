#pragma once

#include "game/core/SceneTransitions.h"
#include "game/data/DataManager.h"
#include "game/data/chat/GlobalChatData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "sandbox/Json.h"
#include "tests/support/game/PlayedTown.h"

// A played town in which the test also acts for the neighbour, Marlow.
class AmongPeople : public PlayedTown {
 protected:
  static constexpr std::int64_t kTansy = 1000000000077770000;

  static DataManager& Data() { return DataManager::Instance(); }

  void Land(const std::string& patch = "") {
    // The chats last as long as the process.
    Data().GlobalChat->Clear();
    Data().SystemChat.clear();
    Enter(patch);
    WaitForAnswer("TownLoadFinishedReq");
    Pass(1);
  }

  // Waits until the player has arrived in a town for the `times`-th time. The journey must have begun.
  void Arrive(int times) {
    WaitUntil([&] { return servers->CountOf("TownLoadFinishedReq") >= times; }, 60);
    Pass(1);
  }

  // Sends a request as Marlow, who is in the player's town if `town` is 0.
  void Marlow(const std::string& request, const std::string& fields, std::int64_t town = 0) {
    EXPECT_EQ(servers->AskAsNeighbour(request, fields, town != 0 ? town : Data().MyAvatarID), "Success") << request;
    Pass(0.2);
  }

  void Hear(const std::string& notification, const std::string& fields) {
    servers->Notify(*sandbox::MakeRecord(sandbox::TypeNamed(notification), sandbox::Json::parse(fields)));
    Pass(0.2);
  }
};
