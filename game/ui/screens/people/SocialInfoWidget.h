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

// The profile of another player. From here the player can visit their town, add or remove them as a friend, or block
// them.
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
  void OnClickGuildInfo() {}  // the guild's badge does nothing yet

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
  bool IsFriend() const;  // whether this avatar is a friend of the player
  void SetBlocked(bool blocks);
  // Sets `friendBtnLock` until the request has ended.
  void LockFriendship(const std::shared_ptr<NetMessageContext>& request);

  bool friendBtnLock = false;  // a request that changes the friendship waits for its answer
};
