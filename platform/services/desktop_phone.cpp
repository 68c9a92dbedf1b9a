#include "platform/services/desktop_phone.h"

#include <SDL.h>

#include "velmora/errors.h"
#include "velmora/logs.h"

namespace Platform {

void DesktopService::Do(std::string call) {
    Velmora::Tracer::Trace(std::string(_name) + ": " + call);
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

/// A test opens no browser.
void DesktopDevice::OpenPage(std::string address) {
    Do("OpenPage " + address);
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_OpenURL(address.c_str());
}

}  // namespace Platform
