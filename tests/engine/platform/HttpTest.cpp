/*
 * Runs the HTTP client against a small server inside the test process and checks what goes over
 * the wire, how failures are told from answers, and how transfers are cancelled or resumed. Most
 * tests go through Ask, which turns the callback interface into a plain call by letting the main
 * thread's queue run until the answer is in. The server's handlers choose their answer by path, so
 * one server can play several broken ones. Variables captured by reference, such as `seen` and
 * `canResume`, carry observations out of a handler and switches into it.
 */
#include "engine/platform/net/Http.h"

#include "engine/platform/files/Files.h"
#include "engine/platform/threads/MainThread.h"
#include "tests/support/HttpServer.h"
#include "tests/support/RunUntil.h"
#include "tests/support/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <cstdlib>

namespace engine {
namespace {

// Waits because the callback fills locals of this function by reference. An answer that carries an
// error ends the wait too, so the failure tests can use the same helper.
HttpAnswer Ask(HttpRequest request) {
  HttpAnswer answer;
  bool done = false;
  Http::Send(std::move(request), [&](HttpAnswer received) {
    EXPECT_TRUE(MainThread::Is());
    answer = std::move(received);
    done = true;
  });
  EXPECT_TRUE(RunUntil([&] { return done; }));
  return answer;
}

TEST(Http, SendsWhatItIsGivenAndNothingElse) {
  HttpServer::Request seen;
  HttpServer server([&](const HttpServer::Request& request) {
    seen = request;
    // The length is given because the body holds a zero byte; without it the string would end
    // after "a".
    return HttpServer::Answer(200, std::string("a\0b", 3), "X-MessageId: -12\r\n");
  });
  HttpAnswer answer = Ask({.Url = server.Url("/entry?a=b"),
                           .Method = "POST",
                           .Headers = {{"X-MessageId", "-5"}, {"Accept", "application/x-thrift"}, {"X-Empty", ""}},
                           .Body = std::string("\0\x01", 2)});
  EXPECT_EQ(answer.Error, "");
  EXPECT_EQ(answer.Status, 200);
  EXPECT_EQ(answer.Body, std::string("a\0b", 3));
  // Header names are looked up without regard to case, and a name that did not arrive reads as an
  // empty string.
  EXPECT_EQ(answer.Header("x-messageid"), "-12");
  EXPECT_EQ(answer.Header("None"), "");
  EXPECT_EQ(seen.Method + " " + seen.Path, "POST /entry?a=b");
  EXPECT_EQ(seen.Body, std::string("\0\x01", 2));
  EXPECT_EQ(seen.Headers["x-messageid"], "-5");
  EXPECT_EQ(seen.Headers["accept"], "application/x-thrift");
  // A header with an empty value is still sent, not dropped.
  EXPECT_TRUE(seen.Headers.contains("x-empty"));
  // Even a POST with a body gets no header that the caller did not set, though HTTP libraries may
  // like to add these two.
  EXPECT_FALSE(seen.Headers.contains("content-type"));
  EXPECT_FALSE(seen.Headers.contains("expect"));
}

TEST(Http, TellsErrorStatusesAndFailuresApart) {
  HttpServer server([&](const HttpServer::Request& request) {
    // No bytes are answered, so only the request's own time-out of 0.05 can end the wait.
    if (request.Path == "/silent") return std::string();
    // Promises 100 bytes and delivers 9. The status line says 200, yet the transfer has to count
    // as failed.
    if (request.Path == "/torn") return std::string("HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nonly this");
    // Leads back to itself, so following redirects has to stop at some limit.
    if (request.Path == "/loop") return HttpServer::Answer(302, "", "Location: /loop\r\n");
    if (request.Path == "/old") return HttpServer::Answer(301, "moved", "Location: /new\r\nX-Old: 1\r\n");
    if (request.Path == "/file") return HttpServer::Answer(302, "", "Location: file:///etc/hostname\r\n");
    return HttpServer::Answer(request.Path == "/new" ? 200 : 404, "text");
  });
  // A 404 is a complete answer: status and body are there and Error stays empty. Only Succeeded
  // tells it from a good one.
  HttpAnswer missing = Ask({.Url = server.Url("/none")});
  EXPECT_EQ(missing.Error, "");
  EXPECT_EQ(missing.Status, 404);
  EXPECT_EQ(missing.Body, "text");
  EXPECT_FALSE(missing.Succeeded());

  HttpAnswer moved = Ask({.Url = server.Url("/old")});
  EXPECT_TRUE(moved.Succeeded());
  // Url is where the redirects ended, and the headers are those of the last answer alone: X-Old
  // came with the 301 and is gone.
  EXPECT_EQ(moved.Url, server.Url("/new"));
  EXPECT_EQ(moved.Header("X-Old"), "");

  // Each of these must set Error. The body "text" has 4 bytes where 3 are allowed, a line break in
  // a header value would start a second header, and a local file must be refused both as a direct
  // address and as the target of a redirect.
  HttpRequest failing[] = {{.Url = server.Url("/silent"), .TimeOut = 0.05},
                           {.Url = server.Url("/torn")},
                           {.Url = server.Url("/loop")},
                           {.Url = server.Url("/file")},
                           {.Url = server.Url("/new"), .MaxLength = 3},
                           {.Url = server.Url("/new"), .Headers = {{"A", "b\r\nC: d"}}},
                           {.Url = "http://127.0.0.1:1/"},
                           {.Url = "file:///etc/hostname"},
                           {.Url = "nonsense"}};
  for (auto& request : failing) {
    // Ask gets a copy, so the address is still there for the failure message.
    HttpAnswer answer = Ask(request);
    EXPECT_NE(answer.Error, "") << request.Url;
    EXPECT_FALSE(answer.Succeeded());
  }
}

TEST(Http, ServersOnThisMachineNeedNoProxy) {
  HttpServer server([](auto&) { return HttpServer::Answer(200, "text"); });
  ::setenv("http_proxy", "http://127.0.0.1:1", 1);
  // The proxy leads to port 1, where no server is expected, so the text arrives only if the local
  // address goes past the proxy.
  EXPECT_EQ(Ask({.Url = server.Url("/")}).Body, "text");
  ::unsetenv("http_proxy");
}

TEST(Http, ServersMustProveWhoTheyAre) {
  HttpServer server([](auto&) { return HttpServer::Answer(200, "secret"); }, true);
  HttpAnswer answer = Ask({.Url = server.Url("/")});
  EXPECT_NE(answer.Error, "");
  EXPECT_EQ(answer.Body, "");
  // The connection has to end before the request is sent, not merely before the answer is used.
  EXPECT_EQ(server.RequestCount(), 0);

  TemporaryFolder folder;
  Files::Write(folder.Path() + "/authority", server.Certificate());
  Http::SetAuthorities(folder.Path() + "/authority");
  answer = Ask({.Url = server.Url("/")});
  // The authorities are shared by all requests of the process, so they are changed back before the
  // checks.
  Http::SetAuthorities("");
  EXPECT_EQ(answer.Error, "");
  EXPECT_EQ(answer.Body, "secret");
}

TEST(Http, CancelledRequestsNeverAnswer) {
  HttpServer server([](const HttpServer::Request& request) {
    return request.Path == "/silent" ? std::string() : HttpServer::Answer(200, "text");
  });
  bool called = false;
  auto never = [&](auto&&) { called = true; };
  Transfer silent = Http::Send({.Url = server.Url("/silent")}, never);
  // The body "text" has 4 bytes. The loop below waits for them without running the queue, so the
  // callback cannot have been called yet.
  Transfer answered = Http::Send({.Url = server.Url("/quick")}, never);
  // Cancelling still works when the answer has arrived and waits in the main thread's queue.
  while (answered.Received() < 4) std::this_thread::yield();
  answered.Cancel();
  silent.Cancel();
  // A whole further request keeps the queue running, which gives a callback that slipped through
  // the time to show itself.
  Ask({.Url = server.Url("/after")});
  EXPECT_FALSE(called);
}

TEST(Http, AFileGoesOnWhereItBroke) {
  std::string whole = "0123456789";
  bool canResume = true;
  HttpServer server([&](const HttpServer::Request& request) {
    auto range = request.Headers.find("range");
    if (request.Path == "/none") return HttpServer::Answer(404, "no such file");
    if (range == request.Headers.end()) {
      // The first time, 10 bytes are promised and 4 arrive, so "0123" is left in the file.
      return "HTTP/1.1 200 OK\r\nContent-Length: 10\r\n\r\n" + (canResume ? whole.substr(0, 4) : whole);
    }
    if (!canResume) return HttpServer::Answer(200, whole);
    // The range starts at the length of the file on disk: 4 bytes are there, so the fifth, number
    // 4, is next.
    EXPECT_EQ(range->second, "bytes=4-");
    return HttpServer::Answer(206, whole.substr(4), "Content-Range: bytes 4-9/10\r\n");
  });
  TemporaryFolder folder;
  HttpRequest request{.Url = server.Url("/file"), .File = folder.Path() + "/file", .Resume = true};
  EXPECT_NE(Ask(request).Error, "");
  EXPECT_EQ(Files::Read(request.File), "0123");

  Transfer transfer;
  bool done = false;
  // This overload takes the Transfer from outside, so its counts can still be read once the
  // request is over.
  Http::Send(request, [&](HttpAnswer answer) { done = answer.Succeeded(); }, transfer);
  EXPECT_TRUE(RunUntil([&] { return done; }));
  EXPECT_EQ(Files::Read(request.File), whole);
  // Bytes from the earlier attempt count as well: 4 from the file and 6 from this answer.
  EXPECT_EQ(transfer.Received(), 10);
  EXPECT_EQ(transfer.Progress(), 1);

  // From now on the server sends all ten bytes, asked for a range or not. They must replace the
  // file's content, not be added to it.
  canResume = false;
  EXPECT_TRUE(Ask(request).Succeeded());
  EXPECT_EQ(Files::Read(request.File), whole);

  request.Url = server.Url("/none");
  HttpAnswer missing = Ask(request);
  // The text of an error answer goes to Body, so it cannot overwrite a good file.
  EXPECT_EQ(missing.Body, "no such file");
  EXPECT_EQ(Files::Read(request.File), whole);
}

}  // namespace
}  // namespace engine
