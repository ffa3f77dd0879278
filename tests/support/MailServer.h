#pragma once

#include "tests/support/TestCertificate.h"

#include <mutex>
#include <string>
#include <thread>
#include <vector>

// A mail server on this machine. It speaks TLS when it is asked to, and keeps what it gets.
class MailServer {
 public:
  struct Mail {
    std::string Login;  // as it was sent, in Base64
    std::string From, To;
    std::string Text;  // with its headers
  };

  MailServer();
  ~MailServer();

  // "127.0.0.1:2525"
  std::string Address() const;
  std::string Certificate() const { return tls_.Text(); }
  std::vector<Mail> Received() const;

 private:
  void Serve();
  void Serve(int socket);

  TestCertificate tls_;
  int listener_ = -1, port_ = 0;
  mutable std::mutex mutex_;
  std::vector<Mail> received_;
  std::thread thread_;
};
