#pragma once

#include "game/ui/screens/people/ProfileWidget.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace engine {
class Texture;
}
class NetMessageContext;
class TranslatedText;

// Another player, and what the two have to do with each other: friends, visits, and who wants to be left in peace.
class SocialInfoWidget final : public ProfileWidget {
 public:
  static constexpr std::string_view kID = "SocialInfo Widget";

  void UpdateMyProfileThumbnail(const std::shared_ptr<engine::Texture>& picture);

  void OnClickVisitTown() { Visit(false); }
  void OnClickVisitHome() { Visit(true); }
  void OnClickAddFriend();
  void OnClickDelFriend();
  void OnClickBan();
  void OnClickFameInfo();
  void OnClickGuildInfo() {}  // a badge for now

  engine::Ref<engine::SceneObject> relationFriend, guildView;
  engine::Ref<TranslatedText> greeting;

 private:
  void ShowData() override;
  void ShowNothing() override;
  std::shared_ptr<ElfPetData> FindElf() const override;

  void ShowRelation();
  void ShowGuilds();
  void Visit(bool tryVisitHouse);
  bool IsBlocked() const;
  bool IsFriend() const;  // of the player
  void SetBlocked(bool blocks);
  // Around a request that changes the friendship.
  void LockFriendship(const std::shared_ptr<NetMessageContext>& request);

  bool friendBtnLock = false;  // such a request is on its way
};
