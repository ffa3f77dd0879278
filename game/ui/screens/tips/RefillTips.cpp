/*
 * Shows for several refilling supplies either that they are full or how long the next unit takes.
 * Most tips here count a token, whose limit and waiting time come from its design, and go through
 * ShowToken(). Water and fish feed have their own records and constants and call ShowRefill()
 * directly. The base class calls Refresh() every second, which makes the countdown run.
 */
#include "game/ui/screens/tips/RefillTips.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/text/StringUtil.h"
#include "game/ui/screens/hud/HUDSupport.h"
#include "schema/design/Ticket.h"
#include "schema/wire/Aquarium.h"
#include "schema/wire/FarmCrop.h"
#include "schema/wire/Money.h"

using Kivra::Blueprint::TokenType;

static const engine::Declares<HudtipArtifactMixer, PopupBaseTooltip> declaredHudtipArtifactMixer("HudtipArtifactMixer");
static const engine::Declares<HudtipLemurGame, PopupBaseTooltip> declaredHudtipLemurGame("HudtipLemurGame");
static const engine::Declares<HudtipPetCare, PopupBaseTooltip> declaredHudtipPetCare("HudtipPetCare");
static const engine::Declares<HudtipTreeFertilize, PopupBaseTooltip> declaredHudtipTreeFertilize("HudtipTreeFertilize");
static const engine::Declares<HudtipWatering, PopupBaseTooltip> declaredHudtipWatering("HudtipWatering");
static const engine::Declares<HudtipFishFeed, PopupBaseTooltip> declaredHudtipFishFeed("HudtipFishFeed");

// When full, `nextAt` is not used, so it may lie in the past. The field's node must carry a sprite
// and have a child "Label".
void RefillHudtip::ShowRefill(const Field& field, bool isFull, engine::DateTime nextAt) {
  auto* back = viewTransform->At<engine::Sprite>(field.path);
  back->object->At<engine::Label>("Label")->text =
      isFull ? StringUtil::GetUIString(field.fullText) : StringUtil::GetShortTimeSpanString(nextAt - ServerNow());
  // Some templates have a separate picture for the full state, the others are only tinted: black
  // when full, white otherwise.
  if (field.hasSprites) {
    back->spriteName = isFull ? "Main_ContentBg_InBallo5Off" : "Main_ContentBg_InBallo5";
  } else {
    back->color = isFull ? engine::Color(0, 0, 0, 1) : engine::Color::White();
  }
}

void RefillHudtip::ShowToken(const Field& field, TokenType type) {
  auto design = BlueprintStorage::Instance().GetTokenByType(type);
  auto* held = Me().TokenList.Find(type);
  // The token may have no entry or an empty one. In both cases the field keeps its present text.
  if (!design || !held || !*held) return;
  const Kivra::AvatarToken& token = **held;
  // The waiting time is in minutes and counts from the last update. With 30 minutes and an update
  // at 10:00, the next unit is due at 10:30, so at 10:12 the field shows 18 minutes. A count above
  // the maximum is also full.
  ShowRefill(field, token.TokenCount() >= design->MaxQty(), token.TokenLastUpdateAt().AddMinutes(design->CoolTime()));
}

void RefillHudtip::DescribeToken(std::string_view key, TokenType type) {
  auto design = BlueprintStorage::Instance().GetTokenByType(type);
  if (!design) return;
  viewTransform->At<engine::Label>("Frame/Desc2")->text =
      StringUtil::GetUIString(key, std::to_string(design->CoolTime() / 60), std::to_string(design->MaxQty()));
}

void HudtipArtifactMixer::OnSetupView() {
  Hudtip::OnSetupView();
  // Done once at setup because these numbers come from the design and do not run down. They
  // therefore also appear in the player's own town, where Refresh() is not called.
  DescribeToken("HudArtifactMixer_Desc2", TokenType::ArtifiactMixerHelp);
}

void HudtipArtifactMixer::Refresh() {
  ShowToken({"Frame/Inner1/BG", "HudArtifactMixer_MaxCount", true}, TokenType::ArtifiactMixerHelp);
}

void HudtipLemurGame::OnSetupView() {
  // The base call is needed too, since it sets up the closing by touch.
  Hudtip::OnSetupView();
  DescribeToken("HudLuckyLemur_Desc2", TokenType::Lemur);
}

void HudtipLemurGame::Refresh() { ShowToken({"Frame/Inner1/BG", "HudLuckyLemur_MaxCount", true}, TokenType::Lemur); }

void HudtipPetCare::Refresh() { ShowToken({"Frame/Inner1/Button", "Pet_Care_MaxCount", true}, TokenType::PetCare); }

void HudtipTreeFertilize::Refresh() {
  ShowToken({"Frame/Inner1/Button", "HudWater_MaxCount", false}, TokenType::TreeWater);
}

void HudtipWatering::Refresh() {
  auto bucket = Me().WaterBucket;
  // Without a bucket record there is neither a count nor a start time, so the field is left as it
  // is.
  if (!bucket) return;
  ShowRefill({"Frame/Inner1/Button", "HudWater_MaxCount", false},
             bucket->FarmWaterBucketCount() >= BlueprintStorage::Const.MaxWaterCount,
             bucket->FarmWaterBucketLastUpdateAt() + BlueprintStorage::Const.WaterCoolTimeMin);
}

// Works like the watering tip, but this field changes its sprite instead of its color.
void HudtipFishFeed::Refresh() {
  auto feed = Me().AquariumFeed;
  if (!feed) return;
  ShowRefill({"Frame/Inner1/Button", "HudFishFeed_MaxCount", true},
             feed->AquariumFishFeedCount() >= BlueprintStorage::Const.MaxFeedCount,
             feed->AquariumFishFeedLastUpdateAt() + BlueprintStorage::Const.FeedCoolTime);
}
