#pragma once

#include "engine/platform/DateTime.h"
#include "engine/platform/Log.h"
#include "game/foundation/ManagerBase.h"

#include <cstdint>
#include <memory>
#include <string_view>

enum class ChatType : std::int32_t;

// What somebody in the town says to the player at the moment.
class DialogBase {
 public:
  virtual ~DialogBase() = default;
};

// Said in passing, in a bubble above the head: nobody has to answer.
class BubbleTalkDialog final : public DialogBase {};

// The conversations with the townsfolk, one at a time. (The beginning of it.)
class DialogManager final : public ManagerBase<DialogManager>, public IUpdatable {
 public:
  void Update() override {}
  // Who has come near the player is noticed anew.
  void ResetRangeEvents();
  void Close() { currentDialog = nullptr; }
  // The player says what the scripts have under this name.
  void SpeakMessage(std::string_view /*messageID*/) { engine::Pending("DialogManager.SpeakMessage"); }
  void BubbleTalk(std::int64_t /*avatarID*/, std::string_view /*message*/, float /*duration*/) {
    engine::Pending("DialogManager.BubbleTalk");
  }
  // Somebody has written something.
  void ChattingNormal(std::int64_t speakerID, std::string_view nickname, std::int16_t level, std::string_view message,
                      ChatType chatType, engine::DateTime sendAt, std::int32_t frameStatus = 0,
                      std::int32_t frameType = 0);

  std::shared_ptr<DialogBase> currentDialog;
};
