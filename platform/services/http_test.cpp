#include "platform/services/http.h"

#include <arpa/inet.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

namespace Platform {
namespace {

using testing::HasSubstr;

/// Answers so many connections on this machine, one after another; "/slow" gets none.
class Server {
public:
    explicit Server(int connections) {
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        bind(_socket, reinterpret_cast<sockaddr*>(&address), size);
        listen(_socket, 8);
        getsockname(_socket, reinterpret_cast<sockaddr*>(&address), &size);
        url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
        _thread = std::thread([this, connections] {
            for (int i = 0; i < connections; ++i) Serve(accept(_socket, nullptr, nullptr));
        });
    }
    ~Server() {
        shutdown(_socket, SHUT_RDWR);
        _thread.join();
        close(_socket);
    }
    std::string url;

private:
    static void Serve(int client) {
        std::string asked(2000, ' ');
        const ssize_t got = recv(client, asked.data(), asked.size(), 0);
        asked.resize(size_t(std::max<ssize_t>(got, 0)));
        if (asked.find("/slow") != asked.npos) {
            (void)recv(client, asked.data(), 1, 0);  // until the other side gives up
        } else {
            const bool isPost = asked.starts_with("POST");
            const std::string body = isPost ? "got " + asked.substr(asked.find("\r\n\r\n") + 4) : "hello";
            const std::string answer = (isPost ? "HTTP/1.1 409 Conflict" : "HTTP/1.1 200 OK") +
                                       ("\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size())) + "\r\n\r\n" + body;
            send(client, answer.data(), answer.size(), MSG_NOSIGNAL);
        }
        close(client);
    }

    int _socket = socket(AF_INET, SOCK_STREAM, 0);
    std::thread _thread;
};

/// The status and the body, or why there is none.
Velmora::Async<> Read(Velmora::Async<HttpAnswer> asked, std::string& told) {
    try {
        const HttpAnswer answer = co_await asked;
        told = std::to_string(answer.status) + " " + std::string(answer.body.begin(), answer.body.end());
    } catch (const Velmora::Error& error) {
        told = error.what();
    }
}

std::string Wait(Velmora::Async<HttpAnswer> asked) {
    std::string told;
    Read(std::move(asked), told);
    for (int i = 0; i < 1000 && told.empty(); ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
        Velmora::ResumeAsync();
    }
    return told;
}

TEST(Http, AnswersOrSaysWhyNot) {
    Server server(5);
    Http http({.whole = std::chrono::seconds(1), .size = 8});
    EXPECT_EQ(Wait(http.Get(server.url + "/page")), "200 hello");
    EXPECT_EQ(Wait(http.Post(server.url + "/bind", {'a', 'b'})), "409 got ab");
    EXPECT_THAT(Wait(http.Post(server.url + "/bind", {'a', 'b', 'c', 'd', 'e'})), HasSubstr("No answer from"));  // too long
    EXPECT_THAT(Wait(http.Get(server.url + "/slow")), HasSubstr("timed out"));
    EXPECT_THAT(Wait(http.Get("file:///etc/hostname")), HasSubstr("No answer from"));

    std::string told;
    {
        Http closing;
        Read(closing.Get(server.url + "/slow"), told);
    }
    Velmora::ResumeAsync();
    EXPECT_EQ(told, "Operation was cancelled");
}

}  // namespace
}  // namespace Platform
