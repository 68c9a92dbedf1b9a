#include "platform/services/desktop_phone.h"

#include <SDL.h>

#include <cstdlib>

#include "velmora/errors.h"
#include "velmora/logs.h"

namespace Platform {

void DesktopService::Do(std::string call, std::string_view logged) {
    Velmora::Tracer::Trace(std::string(_name) + ": " + (logged.empty() ? call : std::string(logged)));
    if (calls.size() == 100) calls.erase(calls.begin());
    calls.push_back(std::move(call));
    if (mood == Mood::Broken) throw Velmora::InvalidOperationError(std::string(_name) + " is broken");
}

Velmora::Async<bool> DesktopService::Ask(std::string call) {
    const Velmora::AsyncSource<bool> source(Velmora::AsyncResume::Later);
    try {
        Do(std::move(call));
        if (mood == Mood::Absent)
            _unanswered.push_back(source);
        else
            source.Complete(mood == Mood::Yes);
    } catch (const Velmora::Error&) {
        source.Fail(std::current_exception());
    }
    return source.task();
}

DesktopSignIn::DesktopSignIn() : DesktopService("SignIn") {
    const char* const name = std::getenv("USER");
    user = name && *name ? name : "desktop";
}

void DesktopNotifications::Schedule(int id, std::string title, std::string text, int seconds) {
    Do("Schedule " + std::to_string(id) + " in " + std::to_string(seconds) + " s: " + title + ": " + text);
}

void DesktopAnalytics::Send(std::string_view event, std::span<const Value> values) {
    std::string call(event);
    for (const auto& [name, value] : values) {
        call += " " + std::string(name) + "=";
        if (const auto* text = std::get_if<std::string_view>(&value))
            call += *text;
        else if (const auto* whole = std::get_if<int64_t>(&value))
            call += std::to_string(*whole);
        else
            call += std::to_string(std::get<double>(value));
    }
    Do(std::move(call));
}

void DesktopClipboard::Set(std::string copied) {
    text = std::move(copied);
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(text.c_str());
    Do("Set " + std::to_string(text.size()) + " bytes");
}

std::string DesktopDevice::language() const {
    SDL_Locale* const liked = SDL_GetPreferredLocales();
    const std::string first = liked && liked->language ? liked->language : "en";
    SDL_free(liked);
    return first;
}

IAndroidPlugin::Result DesktopAndroidPlugin::Call(On, std::string_view method, std::vector<Argument> arguments) {
    struct Told {
        std::string operator()(Activity) const { return "activity"; }
        std::string operator()(const std::string& text) const { return text; }
        std::string operator()(const std::vector<int64_t>& numbers) const { return std::to_string(numbers.size()) + " numbers"; }
        std::string operator()(const Velmora::AsyncSource<bool>& answer) const {
            answer.Complete(true);
            return "callback";
        }
        std::string operator()(bool flag) const { return flag ? "true" : "false"; }
        std::string operator()(int32_t number) const { return std::to_string(number); }
        std::string operator()(int64_t number) const { return std::to_string(number); }
    };
    std::string call(method);
    for (const Argument& each : arguments) call += " " + std::visit(Told(), each);
    Do(std::move(call), method);  // what is copied or shared may be a secret
    const auto found = results.find(method);
    return found == results.end() ? true : found->second;
}

/// A test opens no browser.
void DesktopDevice::OpenPage(std::string address) {
    Do("OpenPage " + address);
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_OpenURL(address.c_str());
}

}  // namespace Platform
