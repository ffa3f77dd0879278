#pragma once

#include "engine/reactive/ReactiveValue.h"
#include "engine/reactive/Subscription.h"
#include "game/net/NetMessageContext.h"
#include "tests/support/game/Records.h"
#include "tests/support/game/TownWidgetTest.h"

#include <deque>
#include <functional>
#include <string>
#include <vector>

// A test of requests without a server: it sees what is sent, gives the answer, and hears what follows.
class RequestTest : public TownWidgetTest {
 protected:
  using Record = engine::thrift::Record;
  using Effects = std::vector<std::string>;

  struct Exchange {
    const char* Name;
    std::function<void()> Send;
    std::shared_ptr<Record> Request;  // as it must be; nothing when that does not matter
    std::shared_ptr<Record> Answer;   // nothing: the request is dropped
    // In their order: "log SOURCE" for a line of the event log, "alert KEY", and what is noted or watched.
    Effects Follows;
  };

  RequestTest();
  ~RequestTest() override;

  // One after the other, with the same player.
  void Play(const std::vector<Exchange>& exchanges);
  // Answers the oldest request that waits, and lets the jobs run.
  Effects Answer(std::shared_ptr<Record> answer);

  // A callback for a request, which is heard as this text.
  Core::Action<> Note(std::string text);
  // Each change of it is heard as this text.
  template <class T>
  void Watch(std::string text, engine::ReactiveValue<T>& value) {
    value.Skip(1).Subscribe([note = Note(std::move(text))](const T&) { note(); }).EndWith(watched_);
  }

  std::deque<std::pair<std::shared_ptr<Record>, NetMessageContext::Pointer>> waiting;
  std::vector<std::string> logLines;  // all of the event log

 private:
  void Hear(std::string text);
  void HearAlert();

  Effects heard_;
  engine::SubscriptionSet watched_;
  int listener_;
};
