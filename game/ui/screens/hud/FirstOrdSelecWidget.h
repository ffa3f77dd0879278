#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>
#include <span>

class UIReuseGrid;

// A menu of large cards that leads to the rankings, or to the pages of the shop.
class FirstOrdSelecWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "FirstOrdSelec Widget";

  enum class FirstLevelEnum : std::int32_t { NONE = 0, Rank = 1, Shop = 2 };

  engine::Ref<UIReuseGrid> ItemUiGrid;

  void SetShowWindowID(int index);
  void UpdateItemsView();
  void OnClickSlot(int index) { ShowIndexWindow(index); }
  void OnClickClose();
  // Returns whether there is something new behind an entry.
  bool HasNews(int index) const;

  void Start() override;

 private:
  struct Entry {
    const char* image;
    const char* title;
  };
  static std::span<const Entry> GetEntries(FirstLevelEnum window);
  void ShowIndexWindow(int index) const;
  static void ShowShopPage(int index);
  static void ShowBattleTicket();

  FirstLevelEnum _typeWin = FirstLevelEnum::NONE;
};
