#pragma once
#include <arpa/inet.h>
#include <fcntl.h>
#include <sys/socket.h>
#include <unistd.h>

#include <functional>
#include <map>
#include <string>
#include <system_error>

namespace Platform {

/// A small web server for tests, on this machine. It works whenever a test lets it: once a frame.
class TestHttpServer {
public:
    struct Question {
        std::string path, body;
        bool isPost = false;
    };
    /// A cut answer ends before its announced end. One that is late is asked for again in each frame.
    enum class Manner : uint8_t { Good, Silent, Late, Cut, Endless };
    struct Answer {
        int status = 200;
        std::string body;
        Manner manner = Manner::Good;
    };

    explicit TestHttpServer(std::function<Answer(const Question&)> answer) : _answer(std::move(answer)) {
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        if (bind(_socket, reinterpret_cast<sockaddr*>(&address), size) || listen(_socket, 8))
            throw std::system_error(errno, std::generic_category(), "No port for a web server");
        getsockname(_socket, reinterpret_cast<sockaddr*>(&address), &size);
        url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
    }
    TestHttpServer(const TestHttpServer&) = delete;
    ~TestHttpServer() {
        for (const auto& [client, asked] : _clients) close(client);
        close(_socket);
    }

    void Frame() {
        for (int client; (client = accept4(_socket, nullptr, nullptr, SOCK_NONBLOCK)) >= 0;) _clients[client] = {};
        for (auto each = _clients.begin(); each != _clients.end();) {
            const auto now = each++;
            if (!Serve(now->first, now->second)) continue;
            close(now->first);
            _clients.erase(now);
        }
    }

    std::string url;

private:
    struct Client {
        std::string asked;
        Manner manner = Manner::Good;
    };

    /// Whether this one is done with.
    bool Serve(int socket, Client& client) {
        char bytes[4096];
        const ssize_t got = recv(socket, bytes, sizeof bytes, 0);
        if (got == 0 || (got < 0 && errno != EAGAIN)) return true;
        if (client.manner == Manner::Endless) send(socket, bytes, sizeof bytes, MSG_NOSIGNAL);
        if (client.manner != Manner::Good) return false;
        if (got > 0) client.asked.append(bytes, size_t(got));

        const size_t head = client.asked.find("\r\n\r\n"), length = client.asked.find("Content-Length: ");
        if (head == std::string::npos) return false;
        Question question{.body = client.asked.substr(head + 4), .isPost = client.asked.starts_with("POST")};
        if (length < head && question.body.size() < std::stoul(client.asked.substr(length + 16))) return false;
        const size_t path = client.asked.find(' ') + 1;
        question.path = client.asked.substr(path, client.asked.find(' ', path) - path);

        const Answer answer = _answer(question);
        if (answer.manner == Manner::Late) return false;
        client.manner = answer.manner;
        if (answer.manner == Manner::Silent) return false;
        std::string text = "HTTP/1.1 " + std::to_string(answer.status) + " So\r\nConnection: close\r\n";
        if (answer.manner != Manner::Endless)
            text += "Content-Length: " + std::to_string(answer.body.size() + (answer.manner == Manner::Cut)) + "\r\n";
        text += "\r\n" + answer.body;
        send(socket, text.data(), text.size(), MSG_NOSIGNAL);
        return answer.manner != Manner::Endless;
    }

    const std::function<Answer(const Question&)> _answer;
    const int _socket = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK, 0);
    std::map<int, Client> _clients;
};

}  // namespace Platform
