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

// Decides who speaks. Offers new events to the system talker and to the talkers near the player. Their triggers queue
// conversations and speech bubbles. One of those runs at a time, the newest first.
class DialogManager final : public ManagerBase<DialogManager>, public IUpdatable, public EventListener {
 public:
  using Dialog = std::shared_ptr<IDialog>;

  void Awake() override;
  void Start() override;
  void Update() override;
  void UnloadTown(bool switchTown) override;
  bool OnMessage(const std::shared_ptr<const EventBase>& msg) override;

  // -- The current dialogue, and those that wait.
  const Dialog& Current() const { return current; }
  bool DialogNow() const { return current != nullptr; }
  bool IsDialogWaiting() const { return !pendingDialogs.empty(); }
  // Returns whether the current dialogue is only a bubble, which the player does not have to answer.
  bool IsBubbleTalkNow() const;
  bool IsCameraZoomIn() const { return dialogOpened; }

  // Starts the dialogue now, or next if another one is running.
  void Open(Dialog dialog);
  // Adds the dialogue to those that wait, and drops bubbles that wait. If no other conversation waits, a new one also
  // ends the current bubble.
  void Enqueue(Dialog dialog);
  void Stop();
  void StopBubbleTalk();
  // Ends the current dialogue and hides the dialogue box. Dialogues that wait still start afterwards.
  void Close();
  // Drops the waiting events about who is near the player, and ends the current bubble.
  void ResetRangeEvents();

  // -- Talkers near the player who have a line for the message say it.
  void SpeakMessage(std::string_view messageID, std::shared_ptr<BehaviorTree::IBVariable> target = {});
  void PlayerSpeak(std::string_view message);

  // -- For scripts. After a signal, TestForSignal() returns true once.
  bool TestForSignal() { return std::exchange(eventSignal, false); }
  // Called for a script's <Event> and for the EventID of an option. The game does nothing with them.
  void RequestEvent(std::string_view /*eventID*/, std::string_view /*actor*/, std::string_view /*param*/) {}

  // -- Talkers.
  void AddTalk(Talk& talk);
  void RemoveTalk(Talk& talk);
  // Creates the system talker, a voice that belongs to no character.
  void SpawnSystemTalk();

  // -- Called when somebody has written in the chat. Stores the message, and shows it in a bubble over the writer.
  void ChattingNormal(std::int64_t speakerID, std::string_view nickname, std::int16_t level, std::string_view message,
                      ChatType chatType, engine::DateTime sendAt, std::int32_t frameStatus = 0,
                      std::int32_t frameType = 0);
  void ChattingMeagaphone(std::int64_t speakerID, std::string_view nickname, std::int16_t level,
                          std::string_view message, ChatType chatType, std::int32_t frameStatus = 0,
                          std::int32_t frameType = 0);
  // Shows a bubble over the avatar with the ID `speakerID`, or over the first talker that reacts to chat if it is 0. If
  // `timeout` is 0, the bubble stays for the usual time.
  void BubbleTalk(std::int64_t speakerID, std::string_view message, float timeout = 0);
  void OnChatBubbleShow() { chatBubbleCount++; }
  void OnChatBubbleHide() { chatBubbleCount--; }

  InstanceID DialogTalkerID;  // the speaker that the dialogue box showed last

 private:
  using Trigger = std::shared_ptr<DialogTriggerStatus>;
  struct TriggeredCandidate {
    engine::Ref<Talk> candidate;
    Trigger triggerStatus;
  };

  void ExecuteSystemTriggers();
  // Returns true if a trigger has run.
  bool TriggerDialogEvents(EventStorage& events, bool onlyForcedTrigger, bool mandatoryEvent);
  void Offer(Talk& talk, const EventStorage& events, bool onlyForcedTrigger, bool mandatoryEvent);
  bool IsWithinEarshot(const Talk& talk) const;
  bool ComesBefore(const TriggeredCandidate& a, const TriggeredCandidate& b) const;
  static bool CanExecuteDialog(const IDialog* dialog);
  void Begin(Dialog dialog);
  // Calls `step` unless the dialogue is over. A dialogue that throws an exception is ended.
  void Step(const Dialog& dialog, void (IDialog::*step)());

  std::vector<Dialog> pendingDialogs;  // the last one starts first
  Dialog current, delayedCurrent;
  std::vector<engine::Ref<Talk>> talks;
  std::array<std::vector<engine::Ref<Talk>>, 23> eventListeners;  // talkers by the event bit that they wait for
  bool dialogOpened = false;
  engine::Ref<CharacterBase> playerCharacter;
  engine::Ref<Talk> sysTalk;
  int chatBubbleCount = 0;
  bool eventSignal = false;
  // These are only members so that their memory can be used again.
  std::vector<Trigger> matchedTriggers;
  std::vector<TriggeredCandidate> matchedCandidates;
};
