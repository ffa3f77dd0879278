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

// A test of requests without a server. It sees the requests that the client sends, gives the answers, and notes what
// happens then.
class RequestTest : public TownWidgetTest {
 protected:
  using Record = engine::thrift::Record;
  using Effects = std::vector<std::string>;

  struct Exchange {
    const char* Name;
    std::function<void()> Send;
    std::shared_ptr<Record> Request;  // the expected request; nullptr if any will do
    std::shared_ptr<Record> Answer;   // if nullptr, the request gets no answer and is dropped
    // The expected effects in their order: "log SOURCE" for a line of the event log, "alert KEY" for a warning on the
    // screen, and the texts given to Note() and Watch().
    Effects Follows;
  };

  RequestTest();
  ~RequestTest() override;

  // Plays the exchanges one after the other, with the same player.
  void Play(const std::vector<Exchange>& exchanges);
  // Answers the oldest waiting request and lets the jobs run. Returns the effects.
  Effects Answer(std::shared_ptr<Record> answer);

  // Returns a callback for a request. Each call of it is noted as an effect with this text.
  Core::Action<> Note(std::string text);
  // Notes each change of the value as an effect with this text.
  template <class T>
  void Watch(std::string text, engine::ReactiveValue<T>& value) {
    value.Skip(1).Subscribe([note = Note(std::move(text))](const T&) { note(); }).EndWith(watched_);
  }

  std::deque<std::pair<std::shared_ptr<Record>, NetMessageContext::Pointer>> waiting;
  std::vector<std::string> logLines;  // all lines of the event log

 private:
  void Hear(std::string text);
  void HearAlert();

  Effects heard_;
  engine::SubscriptionSet watched_;
  int listener_;
};
