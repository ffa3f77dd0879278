/*
 * Keeps the client's requests in a queue instead of sending them, so that a test can answer them
 * from the front. Log lines, warnings and callbacks gather in one list in the order they are
 * heard; Answer() hands that list over and leaves it empty for the next exchange.
 */
#include "tests/support/game/RequestTest.h"

#include "engine/platform/log/Log.h"
#include "engine/thrift/RecordType.h"
#include "game/foundation/Debug.h"
#include "game/net/requests/RequestFrame.h"
#include "schema/wire/Roles.h"

#include <utility>

RequestTest::RequestTest() {
  GameConfig::Logging::UserLogToDebug = true;
  widgets.lastWarningMessage.clear();
  // The sender gets the same context that stays in the queue, so this is what Answer() later runs
  // or disposes.
  NetworkHelper::SendInstead = [this](std::shared_ptr<Kivra::ReqBase> request) {
    return waiting.emplace_back(std::move(request), std::make_shared<NetMessageContext>()).second;
  };
  listener_ = engine::AddLogListener([this](engine::LogLevel, std::string_view line) {
    if (!line.starts_with(R"({"Seq":)")) return;
    logLines.emplace_back(line);
    Hear("log " + nlohmann::json::parse(line)["Source"].get<std::string>());
  });
}

RequestTest::~RequestTest() {
  for (const auto& [request, context] : std::exchange(waiting, {})) context->Dispose();
  engine::RemoveLogListener(listener_);
  NetworkHelper::SendInstead = nullptr;
  GameConfig::Logging::UserLogToDebug = false;
}

// Warnings are only polled, so Hear() calls this first to put an earlier warning ahead of the new
// effect.
void RequestTest::HearAlert() {
  if (auto key = std::exchange(widgets.lastWarningMessage, {}); !key.empty()) heard_.push_back("alert " + key);
}

void RequestTest::Hear(std::string text) {
  HearAlert();
  heard_.push_back(std::move(text));
}

Core::Action<> RequestTest::Note(std::string text) {
  return [this, text] { Hear(text); };
}

RequestTest::Effects RequestTest::Answer(std::shared_ptr<Record> answer) {
  if (waiting.empty()) return {"nothing was sent"};
  auto context = waiting.front().second;
  // Leaves the queue before its callback runs, so a request sent in reply waits for the next call.
  waiting.pop_front();
  answer ? context->Run(std::move(answer)) : context->Dispose();
  Run(0.2);
  HearAlert();
  return std::exchange(heard_, {});
}

void RequestTest::Play(const std::vector<Exchange>& exchanges) {
  for (const auto& exchange : exchanges) {
    SCOPED_TRACE(exchange.Name);
    for (const auto& [request, context] : std::exchange(waiting, {})) context->Dispose();
    exchange.Send();
    if (exchange.Request && !waiting.empty()) {
      const Record& sent = *waiting.front().first;
      EXPECT_EQ(sent.GetRecordType().name, exchange.Request->GetRecordType().name);
      EXPECT_EQ(engine::thrift::ToJson(sent), engine::thrift::ToJson(*exchange.Request));
    }
    // An exchange that must send nothing expects "nothing was sent" as its only effect.
    EXPECT_EQ(Answer(exchange.Answer), exchange.Follows);
  }
}
