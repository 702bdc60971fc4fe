#include "support/LocalServer.h"

#include "engine/base/Text.h"
#include "engine/platform/CurlTransport.h"
#include "support/Testing.h"

#include <arpa/inet.h>
#include <fmt/core.h>
#include <sys/socket.h>
#include <unistd.h>

namespace {

/// False when the other side has hung up.
bool ReceiveMore(int socket, std::string& bytes) {
    char buffer[4096];
    ssize_t count = recv(socket, buffer, sizeof buffer, 0);
    if (count > 0) bytes.append(buffer, count);
    return count > 0;
}

std::optional<LocalServer::Heard> ReceiveRequest(int socket) {
    std::string bytes;
    size_t headEnd;
    while ((headEnd = bytes.find("\r\n\r\n")) == bytes.npos) {
        if (!ReceiveMore(socket, bytes)) return std::nullopt;
    }
    LocalServer::Heard request{bytes.substr(0, headEnd), bytes.substr(headEnd + 4)};
    std::vector<std::string> atLength = engine::Split(request.head, "Content-Length: ");
    size_t length = atLength.size() > 1 ? std::stoul(atLength[1]) : 0;
    while (request.body.size() < length) {
        if (!ReceiveMore(socket, request.body)) return std::nullopt;
    }
    return request;
}

}  // namespace

LocalServer::LocalServer() : listener_(socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    auto* general = reinterpret_cast<sockaddr*>(&address);
    socklen_t size = sizeof address;
    if (bind(listener_, general, size) || listen(listener_, 16) || getsockname(listener_, general, &size))
        throw std::runtime_error("cannot listen on 127.0.0.1");
    port_ = ntohs(address.sin_port);
    setenv("no_proxy", "127.0.0.1", true);
    engine::WebTransport::Use(engine::MakeCurlTransport());
    acceptor_ = std::thread(&LocalServer::Accept, this);
}

LocalServer::~LocalServer() {
    shutdown(listener_, SHUT_RDWR);
    acceptor_.join();
    close(listener_);
    for (auto& [socket, thread] : talks_) {
        shutdown(socket, SHUT_RDWR);
        thread.join();
        close(socket);
    }
}

std::string LocalServer::Serve(const std::string& path, std::deque<Reply> replies) {
    std::lock_guard lock(mutex_);
    replies_[path] = std::move(replies);
    return fmt::format("http://127.0.0.1:{}{}", port_, path);
}

std::vector<LocalServer::Heard> LocalServer::heard() const {
    std::lock_guard lock(mutex_);
    return heard_;
}

void LocalServer::Accept() {
    for (int socket; (socket = accept(listener_, nullptr, nullptr)) >= 0;)
        talks_.emplace_back(socket, std::thread(&LocalServer::Talk, this, socket));
}

void LocalServer::Talk(int socket) {
    std::optional<Heard> request = ReceiveRequest(socket);
    if (!request) return;
    Reply reply = ReplyTo(*request);
    std::string bytes = fmt::format("HTTP/1.1 {} \r\nConnection: close\r\nContent-Length: {}\r\n{}\r\n", reply.status,
                                    reply.body.size(), reply.header.empty() ? "" : reply.header + "\r\n");
    bytes += reply.kind == Reply::whole ? reply.body : reply.body.substr(0, reply.body.size() / 2);
    send(socket, bytes.data(), bytes.size(), MSG_NOSIGNAL);
    if (reply.kind == Reply::stalled && !ReceiveMore(socket, bytes)) ++hangUps_;
    shutdown(socket, SHUT_RDWR);
}

LocalServer::Reply LocalServer::ReplyTo(const Heard& request) {
    std::lock_guard lock(mutex_);
    heard_.push_back(request);
    std::deque<Reply>& replies = replies_[engine::Split(request.head, " ").at(1)];
    if (replies.empty()) return {404};
    Reply reply = replies.front();
    if (replies.size() > 1) replies.pop_front();
    return reply;
}

void RunUntil(const std::function<bool()>& condition) {
    auto end = std::chrono::steady_clock::now() + std::chrono::seconds(30);
    while (!condition()) {
        if (std::chrono::steady_clock::now() > end) FAIL() << "waited in vain";
        RunFrames();
    }
}
