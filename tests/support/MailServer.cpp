/*
 * Plays a mail server on a thread of its own, which serves one connection after another and stores
 * each mail for the test. Serve answers the client's commands line by line, and a Line carries
 * them, at first in plain text and after STARTTLS through TLS. The mutex guards received_, which
 * the server's thread fills and the test reads.
 */
#include "tests/support/MailServer.h"

#include <fmt/format.h>
#include <openssl/ssl.h>

#include <csignal>
#include <stdexcept>
#include <string_view>

#include <arpa/inet.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

namespace {

// A connection that carries text line by line, without TLS until Protect() is called.
struct Line {
  int Socket;
  SSL* Cipher = nullptr;

  ~Line() {
    SSL_free(Cipher);
    ::close(Socket);
  }
  bool Protect(SSL_CTX* context) {
    Cipher = SSL_new(context);
    SSL_set_fd(Cipher, Socket);
    return SSL_accept(Cipher) == 1;
  }
  bool Read(std::string& line) {
    line.clear();
    // Reading single bytes takes nothing beyond the line. After STARTTLS the next bytes belong to
    // the TLS handshake and must be left for SSL_accept.
    for (char letter = 0; letter != '\n'; line += letter) {
      if ((Cipher ? SSL_read(Cipher, &letter, 1) : static_cast<int>(::recv(Socket, &letter, 1, 0))) != 1) return false;
    }
    line.resize(line.size() - (line.ends_with("\r\n") ? 2 : 1));
    return true;
  }
  void Say(std::string text) {
    text += "\r\n";
    if (Cipher) {
      SSL_write(Cipher, text.data(), static_cast<int>(text.size()));
    } else {
      ::send(Socket, text.data(), text.size(), MSG_NOSIGNAL);
    }
  }
};

std::string BetweenBrackets(const std::string& line) {
  // For "MAIL FROM:<me>" the brackets are at 10 and 13, so 2 characters are taken from 11.
  return line.substr(line.find('<') + 1, line.find('>') - line.find('<') - 1);
}

}  // namespace

MailServer::MailServer() {
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  socklen_t length = sizeof address;
  listener_ = ::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
  if (::bind(listener_, reinterpret_cast<sockaddr*>(&address), length) != 0 || ::listen(listener_, 4) != 0 ||
      ::getsockname(listener_, reinterpret_cast<sockaddr*>(&address), &length) != 0) {
    throw std::runtime_error("The test's mail server cannot listen.");
  }
  port_ = ntohs(address.sin_port);
  thread_ = std::thread([this] { Serve(); });
}

MailServer::~MailServer() {
  ::shutdown(listener_, SHUT_RDWR);
  thread_.join();
  ::close(listener_);
}

std::string MailServer::Address() const { return fmt::format("127.0.0.1:{}", port_); }

std::vector<MailServer::Mail> MailServer::Received() const {
  std::lock_guard lock(mutex_);
  return received_;
}

void MailServer::Serve() {
  // SSL_write could raise SIGPIPE when the client has gone, which would end the test program.
  sigset_t broken;
  sigemptyset(&broken);
  sigaddset(&broken, SIGPIPE);
  pthread_sigmask(SIG_BLOCK, &broken, nullptr);
  for (int socket; (socket = ::accept(listener_, nullptr, nullptr)) >= 0;) Serve(socket);
}

void MailServer::Serve(int socket) {
  Line line{socket};
  Mail mail;
  line.Say("220 Ready");
  for (std::string said; line.Read(said);) {
    if (said.starts_with("EHLO")) {
      // The hyphen after 250 says that another line follows. Login is offered only once TLS is on.
      line.Say(line.Cipher ? "250-Hello\r\n250 AUTH PLAIN" : "250-Hello\r\n250 STARTTLS");
    } else if (said == "STARTTLS") {
      line.Say("220 Go on");
      if (!line.Protect(tls_.Context)) return;
    } else if (said == "AUTH PLAIN") {
      line.Say("334 ");
      // The line is kept as it arrives, without decoding.
      if (!line.Read(mail.Login)) return;
      line.Say("235 Welcome");
    } else if (said.starts_with("MAIL FROM:")) {
      mail.From = BetweenBrackets(said);
      line.Say("250 Fine");
    } else if (said.starts_with("RCPT TO:")) {
      mail.To = BetweenBrackets(said);
      line.Say("250 Fine");
    } else if (said == "DATA") {
      line.Say("354 Go on");
      while (line.Read(said) && said != ".") mail.Text += said + "\n";
      // The mail is stored before the client hears of success, so a test that waits for the client
      // finds it in Received().
      std::lock_guard lock(mutex_);
      received_.push_back(mail);
      line.Say("250 Sent");
    } else if (said == "QUIT") {
      return line.Say("221 Bye");
    } else {
      line.Say("500 What?");
    }
  }
}
