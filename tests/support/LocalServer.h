// A web server on 127.0.0.1 that says what it is told to. Making one puts the session on the real transport.
#pragma once

#include <atomic>
#include <deque>
#include <functional>
#include <map>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

class LocalServer {
public:
    struct Reply {
        enum Kind {
            whole,
            cutOff,  // hangs up after half of the body
            stalled  // falls silent after half of the body
        };

        int status = 200;
        std::string body;
        Kind kind = whole;
        std::string header;  // one more line: "Location: /elsewhere"
    };
    struct Heard {
        std::string head;  // from "GET /path HTTP/1.1" to the last header
        std::string body;
    };

    LocalServer();
    ~LocalServer();

    /// The replies are given in turn, the last one again and again. Returns the address. Other paths are not found.
    std::string Serve(const std::string& path, std::deque<Reply> replies);

    std::vector<Heard> heard() const;
    /// How many stalled replies the client has given up on.
    int hangUps() const { return hangUps_; }

private:
    void Accept();
    void Talk(int socket);
    Reply ReplyTo(const Heard& request);

    int listener_;
    int port_ = 0;
    std::thread acceptor_;
    std::vector<std::pair<int, std::thread>> talks_;  // each with its socket
    std::atomic<int> hangUps_ = 0;

    mutable std::mutex mutex_;
    std::map<std::string, std::deque<Reply>> replies_;
    std::vector<Heard> heard_;
};

/// Runs frames until the condition holds, and fails the test if it does not within half a minute on the wall.
void RunUntil(const std::function<bool()>& condition);
