#pragma once

#include <cstdint>

// What the player is doing. It decides what a touch on the town means.
enum class UIState : std::int32_t {
  Idle = 0,
  Transition = 1,
  TransitionPre = 2,
  TransitionPost = 3,
  Normal = 4,
  Cinematic = 5,
  Tutorial = 6,
  TownLeave = 7,
  GUIView = 8,
  FullScreenView = 9,
  Dialog = 10,
  Emotion = 11,
  WebView = 12,
  BirdsEyeView = 13,
  SelectMultiTarget = 14,
  FocusTargetAndMoveTo = 15,
  ChangeAvatar = 16,
  MyCostume = 17,
  TryOn = 18,
  BeautyShop = 19,
  PlaceOutdoorReady = 20,
  PlaceOutdoor = 21,
  PlaceOutdoorSelect = 22,
  PlaceIndoorReadey = 23,
  PlaceIndoor = 24,
  PlaceIndoorSelect = 25,
  TreeHarvest = 26,
  TreeCut = 27,
  TreePlant = 28,
  CropSeed = 29,
  CropHarvest = 30,
  LivestockFeed = 31,
  LivestockGather = 32,
  WildGather = 33,
  PetFeed = 34,
  Lucky = 35,
  FishingFloatThrow = 36,
  FishingResult = 37,
  PondFishing = 38,
  DisplayFurnitre = 39,
  KickAnimal = 40,
  FarmWater = 41,
  ScreenShot = 42,
  WaterTank = 43,
  CraftShop = 44,
  TreeWater = 45,
  PetCare = 46,
  PetItemCollect = 47,
  LemurGameReady = 48,
  LemurGame = 49,
  Joystick = 50,
  FarmRangeSelect = 51
};

// Which parts of the HUD stay visible while a view is open, and how the view treats its background.
enum class GUIViewOption : std::int32_t {
  NoHUD = 0,
  NoDim = 1,
  TopHUD = 2,
  BottomHUD = 4,
  Quest = 8,
  CloseOnTouchBG = 16,
  Chat = 32,
  Default = TopHUD,
  HUD = TopHUD | Quest,
  KeepHUD = TopHUD | BottomHUD | Quest,
};

constexpr bool HasOption(GUIViewOption options, GUIViewOption option) {
  return (static_cast<std::int32_t>(options) & static_cast<std::int32_t>(option)) != 0;
}
constexpr GUIViewOption operator|(GUIViewOption a, GUIViewOption b) {
  return static_cast<GUIViewOption>(static_cast<std::int32_t>(a) | static_cast<std::int32_t>(b));
}
