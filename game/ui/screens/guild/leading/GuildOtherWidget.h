/*
 * Declares the screen that searches for guilds: search_ keeps the progress of the paged search,
 * while the rows already shown live in OtherReuseGrid.
 */
#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/screens/guild/GuildSearch.h"

#include <string>
#include <string_view>

namespace engine {
class InputField;
}

// Lists the guilds, for a player who is already in one.
class GuildOtherWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Association/Guild Other Widget";

  static void Open();

  void RefreshOtherGuild();
  // Called by the list watcher that RefreshOtherGuild() starts, once per page at most one watcher
  // being active.
  void ReqNext() { search_.AskNext(); }
  void OnChangeInput();
  void OnClickSeach();
  void OnClickClose();
  void WaitingStart();
  void WaitingEnd();

  void Start() override;
  void OnUpdateView() override;

  engine::Ref<UIReuseGrid> OtherReuseGrid;
  engine::Ref<engine::InputField> NameInput;

 private:
  void BeginSearch(std::string name);

  GuildSearch search_;
};
