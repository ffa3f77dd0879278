/*
 * Compares the requests that the client's source names with those that the schema lists and the
 * sandbox answers. A request that the client names needs an answer, either by code in one of the
 * three servers or from a fixed answer, and no request may have both. Source and data are found by
 * relative paths, so the test has to run from the folder that holds them.
 */
#include "sandbox/Sandbox.h"
#include "sandbox/Servers.h"
#include "schema/Registry.h"

#include <fmt/ranges.h>
#include <gtest/gtest.h>

#include <cctype>
#include <cstring>
#include <filesystem>
#include <set>

#include "engine/platform/files/Files.h"

namespace {

// Returns the names of all requests in the client's code. The client cannot send a request without naming its type.
std::set<std::string, std::less<>> RequestsNamedByTheClient() {
  auto isInName = [](char letter) { return std::isalnum(static_cast<unsigned char>(letter)) != 0; };
  std::set<std::string, std::less<>> names;
  for (const auto& file : std::filesystem::recursive_directory_iterator("game")) {
    if (!file.is_regular_file()) continue;
    const std::string code = engine::Files::Read(file.path()).value();
    for (const char* at = code.c_str(); (at = std::strstr(at, "Req")); at += 3) {
      const char* first = at;
      while (first > code.c_str() && isInName(first[-1])) --first;
      // From "MailReq(" this takes "MailReq", while "Request" is passed over because the word goes
      // on. At the end of the text at[3] is the closing zero, which ends a name too.
      if (!isInName(at[3])) names.emplace(first, at + 3);
    }
  }
  return names;
}

TEST(SandboxCoverage, EveryRequestOfTheClientHasOneAnswer) {
  sandbox::Servers servers({.Folder = "sandbox/world", .Tables = "assets/data", .Archives = Sandbox::ArchivesFolder()});
  const auto named = RequestsNamedByTheClient();
  std::vector<std::string_view> unanswered, answeredTwice;
  int sent = 0;
  for (const engine::thrift::RecordType* type : Kivra::AllRecordTypes()) {
    if (type->role != engine::thrift::Role::Request) continue;
    bool isByCode = servers.EntryPoint.Find(*type) || servers.Dispatch.Find(*type) || servers.Town.Find(*type);
    bool isFixed = false;
    // A fixed answer that cannot be built is reported with its type, and the loop goes on as if
    // there were none.
    EXPECT_NO_THROW(isFixed = servers.FixedAnswerTo(*type) != nullptr) << type->name;
    if (isByCode && isFixed) answeredTwice.push_back(type->ShortName());
    if (!named.contains(type->ShortName())) continue;
    sent++;
    if (!isByCode && !isFixed) unanswered.push_back(type->ShortName());
  }
  // Guards against a search that finds hardly any names, with which the checks below would pass
  // without testing much.
  EXPECT_GT(sent, 300);
  EXPECT_EQ(fmt::format("{}", fmt::join(unanswered, " ")), "") << "need a place in sandbox/answers/ or world/answers/";
  EXPECT_EQ(fmt::format("{}", fmt::join(answeredTwice, " ")), "") << "no longer need their fixed answers";
}

}  // namespace
