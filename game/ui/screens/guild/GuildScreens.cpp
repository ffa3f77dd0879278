/*
 * Small helpers with which the guild screens write texts, show emblems and close themselves when
 * membership changes.
 */
#include "game/ui/screens/guild/GuildScreens.h"

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/social/AssoicationData.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetBase.h"

#include <fmt/format.h>

void GuildScreens::HideWithMembership(WidgetBase& popUp) {
  // The first notification is skipped and hides nothing. The lambda holds a bare reference to the
  // pop-up, so the subscription is tied to whileShown.
  Guild().MembershipChangedAt.Skip(1).Subscribe([&popUp] { popUp.Hide(); }).EndWith(popUp.whileShown);
}

void GuildScreens::ShowEmblem(engine::SceneObject* view, std::string_view path, std::string_view icon) {
  // An empty name clears the texture, so a reused row does not keep the emblem of the guild it
  // showed before.
  view->At<engine::TextureWidget>(path)->texture =
      icon.empty() ? nullptr : ResourceHelper::GetItemIconTextureByName(icon);
}

void GuildScreens::Write(engine::SceneObject* view, std::string_view path, std::string text) {
  view->At<engine::Label>(path)->text = std::move(text);
}

std::string GuildScreens::Named(std::string_view key, std::string_view value) {
  return fmt::format("{}:{}", StringUtil::GetUIString(key), value);
}

std::string GuildScreens::Named(std::string_view key, std::int64_t value) { return Named(key, std::to_string(value)); }
