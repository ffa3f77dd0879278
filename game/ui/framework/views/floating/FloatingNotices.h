#pragma once

#include "engine/routine/Routine.h"
#include "game/ui/framework/WidgetBase.h"
#include "game/ui/framework/views/floating/RisingText.h"

#include <cstdint>
#include <string>

// A short notice about another player. The next notice of its kind replaces it.
class FloatingNotice : public WidgetBase, public RisingText {
 public:
  void Awake() override { FindParts(object); }

 protected:
  // `stringID` is the key of a text with a place for the name.
  void PlayName(const char* stringID, const std::string& userName);

 private:
  engine::Routine Animate();
};

// Tells that another player follows the player from now on.
class FloatingFollower final : public FloatingNotice {
 public:
  static constexpr std::string_view kID = "Floating Follower";

  void PlayWithMsg(const std::string& userName, std::int64_t avatarID);
};

// Tells that another player has come to the town or has left it.
class FloatingVisitor final : public FloatingNotice {
 public:
  static constexpr std::string_view kID = "Floating Visitor";

  void PlayWithMsg(const std::string& userName, std::int64_t avatarID, bool isLeaving);
};
