/*
 * Delivers a letter over SMTP with libcurl. Send hands the blocking Deliver to Background::Run,
 * and the outcome comes back as an exception pointer that is turned into a text, empty on success.
 * Each delivery builds its own curl handle and shares only the name of the authorities file, which
 * a mutex guards.
 */
#include "engine/platform/net/Mail.h"

#include "engine/platform/crypto/Hash.h"
#include "engine/platform/threads/Background.h"

#include <curl/curl.h>
#include <fmt/chrono.h>
#include <fmt/format.h>

#include <ctime>
#include <exception>
#include <memory>
#include <mutex>
#include <stdexcept>
#include <utility>

namespace engine::Mail {
namespace {

std::mutex authoritiesMutex;
std::string authorities;

struct Free {
  void operator()(CURL* handle) const { curl_easy_cleanup(handle); }
  void operator()(curl_slist* list) const { curl_slist_free_all(list); }
  void operator()(curl_mime* mime) const { curl_mime_free(mime); }
};

// Returns a copy, so that the lock is not held during a transfer that can take many seconds.
std::string Trusted() {
  std::lock_guard lock(authoritiesMutex);
  return authorities;
}

// Throws if the server has not accepted the letter.
void Deliver(const Letter& letter) {
  constexpr long kMostSeconds = 30;
  // The game does not end before this function does. So this must be shorter than the time for which a new client waits
  // for one that is ending (see DataFolderClaim): many networks block mail servers and give no answer.
  constexpr long kMostSecondsToConnect = 10;
  std::unique_ptr<CURL, Free> handle(curl_easy_init());
  if (!handle) throw std::runtime_error("There is no memory for a letter.");
  // curl copies text options, so temporary strings may be passed. It only keeps pointers to the
  // error buffer, the lists and the mime parts, which must therefore outlive the transfer.
  auto set = [&](CURLoption option, auto value) { curl_easy_setopt(handle.get(), option, value); };
  char error[CURL_ERROR_SIZE] = "";
  std::string trusted = Trusted();
  bool hasPort = letter.Server.find(':') != std::string::npos;
  set(CURLOPT_URL, fmt::format("smtp://{}{}", letter.Server, hasPort ? "" : ":587").c_str());
  set(CURLOPT_PROTOCOLS_STR, "smtp");
  set(CURLOPT_USE_SSL, static_cast<long>(CURLUSESSL_ALL));
  set(CURLOPT_SSLVERSION, static_cast<long>(CURL_SSLVERSION_TLSv1_2));
  if (!trusted.empty()) set(CURLOPT_CAINFO, trusted.c_str());
  set(CURLOPT_ERRORBUFFER, error);
  set(CURLOPT_NOSIGNAL, 1L);
  set(CURLOPT_QUICK_EXIT, 1L);  // do not wait for a silent name server either
  set(CURLOPT_TIMEOUT, kMostSeconds);
  set(CURLOPT_CONNECTTIMEOUT, kMostSecondsToConnect);
  set(CURLOPT_USERNAME, letter.From.c_str());
  set(CURLOPT_PASSWORD, letter.Password.c_str());
  set(CURLOPT_MAIL_FROM, fmt::format("<{}>", letter.From).c_str());
  std::unique_ptr<curl_slist, Free> receivers(curl_slist_append(nullptr, fmt::format("<{}>", letter.To).c_str()));
  set(CURLOPT_MAIL_RCPT, receivers.get());

  std::unique_ptr<curl_slist, Free> headers;
  // Base64 lets the subject hold line breaks and any characters without breaking its header line:
  // "Hi!" becomes "=?UTF-8?B?SGkh?=".
  for (const std::string& header :
       {fmt::format("From: <{}>", letter.From), fmt::format("To: <{}>", letter.To),
        fmt::format("Date: {:%a, %d %b %Y %H:%M:%S +0000}", fmt::gmtime(std::time(nullptr))),
        fmt::format("Subject: =?UTF-8?B?{}?=", Hash::ToBase64(letter.Subject))}) {
    // The append returns the head of the list, so ownership is released first; otherwise reset
    // would free a list that is still in use.
    headers.reset(curl_slist_append(headers.release(), header.c_str()));
  }
  set(CURLOPT_HTTPHEADER, headers.get());
  std::unique_ptr<curl_mime, Free> mime(curl_mime_init(handle.get()));
  curl_mimepart* text = curl_mime_addpart(mime.get());
  curl_mime_data(text, letter.Text.data(), letter.Text.size());
  curl_mime_type(text, "text/plain; charset=utf-8");
  curl_mime_encoder(text, "base64");
  set(CURLOPT_MIMEPOST, mime.get());

  CURLcode result = curl_easy_perform(handle.get());
  // The buffer can stay empty on a failure; then the general text for the code is used.
  if (result != CURLE_OK) throw std::runtime_error(error[0] ? error : curl_easy_strerror(result));
}

}  // namespace

void Send(Letter letter, std::function<void(const std::string& error)> done) {
  auto report = [done = std::move(done)](const std::exception_ptr& failure) {
    std::string error;
    try {
      // Rethrowing gives access to the message; a null pointer means success and leaves `error`
      // empty.
      if (failure) std::rethrow_exception(failure);
    } catch (const std::exception& reason) {
      error = reason.what();
    }
    if (done) done(error);
  };
  Background::Run([letter = std::move(letter)] { Deliver(letter); }, report);
}

// Applies to letters whose delivery starts later, since Deliver copies the name before its
// transfer.
void SetAuthorities(const std::string& file) {
  std::lock_guard lock(authoritiesMutex);
  authorities = file;
}

}  // namespace engine::Mail
