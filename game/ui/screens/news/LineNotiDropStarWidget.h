#pragma once

#include "game/ui/screens/news/LineNotice.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <string>
#include <string_view>

namespace engine {
class TextureWidget;
}

// A message to everyone in the town: what a player got from a falling star, or other news.
class LineNotiDropStarWidget final : public LineNotice {
 public:
  static constexpr std::string_view kID = "Line Noti Drop Star Widget";

  void SetDropStarInfo(std::shared_ptr<Kivra::DropStarInfo> dropStarInfo);
  void BuildCustomizeMessage(std::string message, float seconds);

  engine::Ref<engine::TextureWidget> icon;
};
