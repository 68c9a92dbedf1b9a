#pragma once
#include <chrono>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "velmora/errors.h"
#include "velmora/tasks/async.h"

namespace Platform {

/// No answer came: no connection, no trust, too late or too long.
struct HttpError : Velmora::Error {
    using Error::Error;
};

struct HttpAnswer {
    int status = 0;  // 200 and its like, or what else the server thinks
    std::vector<uint8_t> body;
};

struct HttpLimits {
    std::chrono::seconds connect{10}, whole{60};
    size_t size = 64 << 20;  // of an answer
};

/// Asks web servers in the background; answers come on the main thread. What has none yet when this goes is cancelled.
class Http {
public:
    explicit Http(const HttpLimits& limits = {});
    ~Http();

    Velmora::Async<HttpAnswer> Get(std::string url);
    Velmora::Async<HttpAnswer> Post(std::string url, std::vector<uint8_t> body);

private:
    struct Worker;
    std::unique_ptr<Worker> _worker;
};

}  // namespace Platform
