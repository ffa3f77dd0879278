#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/screens/guild/GuildSearch.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace engine {
class InputField;
}
struct GuildMemberCellData;

enum class GuildState : std::int32_t { NoGuild = 0, Search = 1, Joined = 2 };

// The player's guild with its members. Players without a guild can find one here.
class GuildInfoWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Association/GuildInfo Widget";

  // Open() shows the player's own guild, OpenSearch() all guilds, for players who want to join one.
  static void Open();
  static void OpenSearch();

  // ShowEmptGuild() and ShowDetail() may be called before the view is set up. They choose what it shows then.
  void ShowEmptGuild(bool isSeach);
  void ShowSearch();
  void ShowDetail();
  void ReqNext() { search_.AskNext(); }
  // Updates the row of a guild in the search results.
  void ShowAgain(const Kivra::AssociationInfo& guild);

  void OnClickSearch();
  void OnChangeInput();
  void OnInputChange();
  void OnInputSubmit();
  void DetailUpdateAnnouncement(const std::string& announcement);
  void SetAnnoumnet();
  void OnShowSet(const GuildMemberCellData& member);
  void OnClickShowAnnoument();
  void OnClickManage();
  void CreateGuild();
  void OnClickGo();
  void OnClickClose() { CloseView(); }
  void WaitingStart();
  void WaitingEnd();

  void Start() override;
  void OnUpdateView() override;

  engine::Ref<engine::InputField> AnnunInput;
  std::shared_ptr<Kivra::AssociationInfo> appliedLast;  // the guild that the player applied to last

 private:
  void ShowState(GuildState state);
  void BeginSearch();
  void OnFound();
  void OnNotFound();
  UIReuseGrid* FoundList() const;
  void AskForDetail();
  void ShowMembers();
  void ShowGuild();

  engine::Ref<engine::SceneObject> _emptyWin, _searchWin, _detailWin;
  engine::Ref<engine::InputField> _input;
  GuildState _guildState = GuildState::Joined;
  GuildSearch search_;
  std::string _searcName;
  bool searchesAtOnce_ = false;
};
