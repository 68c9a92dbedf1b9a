#include "Game/app/account/zorva_network.h"

#include <algorithm>
#include <iterator>

#include "velmora/text.h"

namespace Game {
namespace {

constexpr int conflict = 409, upgrade = 426, maintenance = 503;

/// What a status is called in messages; its number if it has no name here.
std::string NameOfStatus(int status) {
    static constexpr struct {
        int status;
        const char* name;
    } names[] = {{301, "MovedPermanently"},
                 {302, "Found"},
                 {304, "NotModified"},
                 {400, "BadRequest"},
                 {401, "Unauthorized"},
                 {403, "Forbidden"},
                 {404, "NotFound"},
                 {405, "MethodNotAllowed"},
                 {408, "RequestTimeout"},
                 {410, "Gone"},
                 {413, "RequestEntityTooLarge"},
                 {429, "TooManyRequests"},
                 {500, "InternalServerError"},
                 {501, "NotImplemented"},
                 {502, "BadGateway"},
                 {504, "GatewayTimeout"}};
    const auto* row = std::ranges::find(names, status, [](const auto& each) { return each.status; });
    return row == std::end(names) ? std::to_string(status) : row->name;
}

}  // namespace

Velmora::Async<std::vector<uint8_t>> ZorvaNetwork::Post(std::string uri, std::vector<uint8_t> bytes) {
    Platform::HttpAnswer answer = co_await _http.Post(uri, std::move(bytes));
    if (answer.status == upgrade) throw UpgradeException();
    if (answer.status == maintenance) throw MaintenanceException();
    if (answer.status != conflict && answer.status / 100 != 2)
        throw ConnectionException(Velmora::Format("Post '{0}' failed with code '{1}'", uri, NameOfStatus(answer.status)));
    co_return std::move(answer.body);
}

std::string CheckAccountAddress(std::string address) {
    if (address.empty() || address.starts_with("https://")) return address;
    for (const std::string own : {"http://localhost", "http://127.0.0.1", "http://[::1]"})
        if (address.starts_with(own) && address.find('@') == std::string::npos &&
            (address.size() == own.size() || address[own.size()] == ':' || address[own.size()] == '/'))
            return address;
    throw Velmora::ArgumentError("The account service has to have an https:// address");
}

}  // namespace Game
