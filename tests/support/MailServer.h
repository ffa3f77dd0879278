#pragma once

#include "tests/support/TestCertificate.h"

#include <mutex>
#include <string>
#include <thread>
#include <vector>

// A mail server on this machine. It switches to TLS when the client asks for it, and keeps the mails that it receives.
class MailServer {
 public:
  struct Mail {
    std::string Login;  // in Base64, as the client has sent it
    std::string From, To;
    std::string Text;  // with the mail's headers
  };

  MailServer();
  ~MailServer();

  // Returns the server's address, such as "127.0.0.1:2525".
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
