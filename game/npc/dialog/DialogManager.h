#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/scene/Ref.h"
#include "game/core/events/EventListener.h"
#include "game/foundation/ManagerBase.h"
#include "game/foundation/grid/InstanceID.h"

#include <array>
#include <cstdint>
#include <memory>
#include <string_view>
#include <utility>
#include <vector>

class CharacterBase;
class DialogTriggerStatus;
class EventStorage;
class IDialog;
class Talk;
enum class ChatType : std::int32_t;
namespace BehaviorTree {
class IBVariable;
}

// Decides who speaks. In each frame it offers the events to the system talker and to the talkers near the player, whose
// triggers queue conversations and bubbles; one of those runs at a time, the newest first.
class DialogManager final : public ManagerBase<DialogManager>, public IUpdatable, public EventListener {
 public:
  using Dialog = std::shared_ptr<IDialog>;

  void Awake() override;
  void Start() override;
  void Update() override;
  void UnloadTown(bool switchTown) override;
  bool OnMessage(const std::shared_ptr<const EventBase>& msg) override;

  // -- What is being said.
  const Dialog& Current() const { return current; }
  bool DialogNow() const { return current != nullptr; }
  // It is said in passing: nobody has to answer.
  bool IsBubbleTalkNow() const;
  bool IsCameraZoomIn() const { return dialogOpened; }

  // At once, or next when another one runs.
  void Open(Dialog dialog);
  // Bubbles give way to it.
  void Enqueue(Dialog dialog);
  void Stop();
  void StopBubbleTalk();
  // With its box. What waits comes later all the same.
  void Close();
  // Who has come near the player is noticed anew.
  void ResetRangeEvents();

  // -- Whoever near the player has a line for this says it.
  void SpeakMessage(std::string_view messageID, std::shared_ptr<BehaviorTree::IBVariable> target = {});
  void PlayerSpeak(std::string_view message);

  // -- For scripts. A signal is there once.
  bool TestForSignal() { return std::exchange(eventSignal, false); }
  // A script's <Event>, or the EventID of an option. The game has no use for any of them.
  void RequestEvent(std::string_view /*eventID*/, std::string_view /*actor*/, std::string_view /*param*/) {}

  // -- Talkers.
  void AddTalk(Talk& talk);
  void RemoveTalk(Talk& talk);
  // The voice that belongs to nobody.
  void SpawnSystemTalk();

  // -- Somebody has written something: it is filed, and floats over the writer.
  void ChattingNormal(std::int64_t speakerID, std::string_view nickname, std::int16_t level, std::string_view message,
                      ChatType chatType, engine::DateTime sendAt, std::int32_t frameStatus = 0,
                      std::int32_t frameType = 0);
  void ChattingMeagaphone(std::int64_t speakerID, std::string_view nickname, std::int16_t level,
                          std::string_view message, ChatType chatType, std::int32_t frameStatus = 0,
                          std::int32_t frameType = 0);
  // Over that avatar, or with 0 over the first there is; without a timeout for the usual time.
  void BubbleTalk(std::int64_t speakerID, std::string_view message, float timeout = 0);
  void OnChatBubbleShow() { chatBubbleCount++; }
  void OnChatBubbleHide() { chatBubbleCount--; }

  InstanceID DialogTalkerID;  // whom the box has shown last

 private:
  using Trigger = std::shared_ptr<DialogTriggerStatus>;
  struct TriggeredCandidate {
    engine::Ref<Talk> candidate;
    Trigger triggerStatus;
  };

  void ExecuteSystemTriggers();
  // True when a trigger has run.
  bool TriggerDialogEvents(EventStorage& events, bool onlyForcedTrigger, bool mandatoryEvent);
  void Offer(Talk& talk, const EventStorage& events, bool onlyForcedTrigger, bool mandatoryEvent);
  bool IsWithinEarshot(const Talk& talk) const;
  bool ComesBefore(const TriggeredCandidate& a, const TriggeredCandidate& b) const;
  static bool CanExecuteDialog(const IDialog* dialog);
  void Begin(Dialog dialog);
  // One that throws is over.
  void Step(const Dialog& dialog, void (IDialog::*step)());

  std::vector<Dialog> pendingDialogs;  // a stack
  Dialog current, delayedCurrent;
  std::vector<engine::Ref<Talk>> talks;
  std::array<std::vector<engine::Ref<Talk>>, 23> eventListeners;  // by the bit that they wait for
  bool dialogOpened = false;
  engine::Ref<CharacterBase> playerCharacter;
  engine::Ref<Talk> sysTalk;
  int chatBubbleCount = 0;
  bool eventSignal = false;
  // Kept for their memory only.
  std::vector<Trigger> matchedTriggers;
  std::vector<TriggeredCandidate> matchedCandidates;
};
