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

// The player's guild with its members. Who has none finds one here.
class GuildInfoWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Association/GuildInfo Widget";

  // The player's own guild; all the others, for who looks for one.
  static void Open();
  static void OpenSearch();

  // What it is to show; drawn once the view is set up.
  void ShowEmptGuild(bool isSeach);
  void ShowSearch();
  void ShowDetail();
  void ReqNext() { search_.AskNext(); }
  // A guild among those that were found has changed.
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
  void OnClickClose();
  void WaitingStart();
  void WaitingEnd();

  void Start() override;
  void OnUpdateView() override;

  engine::Ref<engine::InputField> AnnunInput;
  std::shared_ptr<Kivra::AssociationInfo> appliedLast;  // by the player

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
