#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "Game/app/runner.h"
#include "platform/services/http.h"
#include "velmora/errors.h"

/// The line to the account service, and all that it can say instead of an answer.
namespace Game {

struct ZorvaException : Velmora::Error {
    using Error::Error;
};
struct ConnectionException : ZorvaException {
    using ZorvaException::ZorvaException;
};
struct ConflictException : ZorvaException {
    explicit ConflictException(ServerConflict accounts) : ZorvaException("Server conflict"), conflict(std::move(accounts)) {}
    ServerConflict conflict;
};
struct UpgradeException : ZorvaException {
    UpgradeException() : ZorvaException("Upgrade required") {}
};
struct MaintenanceException : ZorvaException {
    MaintenanceException() : ZorvaException("Server undergoing maintenance") {}
};
struct ChecksumException : ZorvaException {
    ChecksumException() : ZorvaException("Checksum does not match") {}
};

class ZorvaNetwork {
public:
    static constexpr Platform::HttpLimits usualLimits{.whole = std::chrono::seconds(30), .size = 64 << 10};

    explicit ZorvaNetwork(const Platform::HttpLimits& limits) : _http(limits) {}

    /// The answer's bytes, also those of a conflict. Any other refusal raises an error.
    Velmora::Async<std::vector<uint8_t>> Post(std::string uri, std::vector<uint8_t> bytes);

private:
    Platform::Http _http;
};

/// The address of the account service, as the environment variable "ZORVA_SERVER" gives it; empty if there is none. Secrets travel there,
/// so that what is neither "https://" nor on this computer raises an error.
std::string CheckAccountAddress(std::string address);

}  // namespace Game
