#include "platform/window.h"

#include <SDL.h>

#include <algorithm>
#include <array>
#include <cstdlib>
#include <set>

#include "platform/clock.h"
#include "platform/painter.h"
#include "velmora/errors.h"
#include "velmora/text.h"

namespace Platform {
namespace {

/// Fingers of their own for the mouse and for the keys; touches come first.
constexpr int touches = 6, mouse = 6, stickKeys = 7, otherKeys = 8;

/// A long sleep is not played back: the game catches up by its own clock.
constexpr double longestFrame = 0.25;

/// Without a display SDL would draw to nowhere and say nothing. A desktop tells where its display is; a phone always has one.
bool HasDisplay() {
#ifdef __ANDROID__
    return true;
#else
    return std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY") || std::getenv("SDL_VIDEODRIVER");
#endif
}

[[noreturn]] void Fail(const std::string& what) { throw Velmora::InvalidOperationError(what + ": " + SDL_GetError()); }

std::optional<Stroke::Kind> StrokeOf(SDL_Keycode key) {
    switch (key) {
        case SDLK_BACKSPACE: return Stroke::Erase;
        case SDLK_DELETE: return Stroke::EraseNext;
        case SDLK_LEFT: return Stroke::Left;
        case SDLK_RIGHT: return Stroke::Right;
        case SDLK_HOME: return Stroke::Home;
        case SDLK_END: return Stroke::End;
        case SDLK_RETURN:
        case SDLK_KP_ENTER: return Stroke::Enter;
        default: return {};
    }
}

}  // namespace

struct Window::Impl {
    Impl(Window& w, Stage& s, const Screen& sc) : window(w), stage(s), screen(sc) {}
    ~Impl() {
        if (frame) SDL_DestroyWindow(frame);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }

    Window& window;
    Stage& stage;
    Screen screen;
    SDL_Window* frame = nullptr;
    Clock clock;
    double last = 0;
    bool isOpen = true, isExposed = true;
    std::optional<Rect> typing;                                // where the keyboard was last asked to leave the view
    std::array<std::optional<SDL_FingerID>, touches> fingers;  // that touch the display
    std::set<SDL_Keycode> pushed;                              // of the stick's keys

    void Take(const SDL_Event& event);
    void TakeFinger(const SDL_TouchFingerEvent& event);
    void TakeKey(const SDL_KeyboardEvent& key);
    void LetGo();
    void PushStick();
    void Press(const std::string& path, bool isDown);
    void FollowTyping();
    void Resize();
    void Show();

    /// From window points, which may be larger than pixels, to units.
    Vec2 Place(int x, int y) const {
        int width = 1, height = 1;
        SDL_GetWindowSize(frame, &width, &height);
        return Part(float(x) / float(width), float(y) / float(height));
    }
    Vec2 Part(float x, float y) const { return {x * float(screen.width) * 720 / float(screen.height), y * 720}; }
};

Window::Window(Stage& stage, const std::string& title, const Screen& screen) : _impl(std::make_unique<Impl>(*this, stage, screen)) {
    if (!HasDisplay()) throw Velmora::InvalidOperationError("There is no display");
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");  // or each touch would come twice
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO)) Fail("The display does not answer");
    if (!std::getenv("SDL_VIDEODRIVER") && std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen")
        throw Velmora::InvalidOperationError("The display does not answer");  // and SDL would go on without one
    _impl->frame =
        SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, screen.width, screen.height, SDL_WINDOW_RESIZABLE);
    if (!_impl->frame) Fail("The window does not open");
    SDL_StopTextInput();
    _impl->Resize();
}
Window::~Window() = default;

bool Window::RunFrame() {
    Impl& w = *_impl;
    const double wait = w.last + 1.0 / framesPerSecond - w.clock.realtimeSinceStartup();
    if (wait > 0) SDL_Delay(Uint32(wait * 1000));
    for (SDL_Event event; SDL_PollEvent(&event);) w.Take(event);
    const double now = w.clock.realtimeSinceStartup();
    w.stage.Frame(std::min(now - w.last, longestFrame));
    w.last = now;
    w.FollowTyping();
    w.Show();
    return w.isOpen;
}

// ---- what the player does

void Window::Impl::Take(const SDL_Event& event) {
    switch (event.type) {
        case SDL_QUIT: isOpen = false; break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP: TakeFinger(event.tfinger); break;
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.button == SDL_BUTTON_LEFT) stage.Down(mouse, Place(event.button.x, event.button.y));
            break;
        case SDL_MOUSEMOTION:
            if (event.motion.state & SDL_BUTTON_LMASK) stage.Move(mouse, Place(event.motion.x, event.motion.y));
            break;
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT) stage.Up(mouse, Place(event.button.x, event.button.y));
            break;
        case SDL_TEXTINPUT: stage.Key({Stroke::Text, event.text.text}); break;
        case SDL_TEXTEDITING: stage.Key({Stroke::Composing, event.edit.text}); break;
        case SDL_KEYDOWN:
        case SDL_KEYUP: TakeKey(event.key); break;
        case SDL_APP_WILLENTERBACKGROUND:
            LetGo();
            window.onPause(true);
            break;
        case SDL_APP_DIDENTERFOREGROUND: window.onPause(false); break;
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) LetGo();
            if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) Resize();
            if (event.window.event == SDL_WINDOWEVENT_EXPOSED) isExposed = true;
            break;
        default: break;
    }
}

/// Some displays number each touch anew, so a finger that stays down may have any number.
void Window::Impl::TakeFinger(const SDL_TouchFingerEvent& event) {
    auto found = std::find(fingers.begin(), fingers.end(), event.fingerId);
    if (event.type == SDL_FINGERDOWN && found == fingers.end()) found = std::find(fingers.begin(), fingers.end(), std::nullopt);
    if (found == fingers.end()) return;
    const int finger = int(found - fingers.begin());
    const Vec2 place = Part(event.x, event.y);
    if (event.type == SDL_FINGERMOTION) return stage.Move(finger, place);
    const bool isDown = event.type == SDL_FINGERDOWN;
    *found = isDown ? std::optional(event.fingerId) : std::nullopt;
    isDown ? stage.Down(finger, place) : stage.Up(finger, place);
}

void Window::Impl::LetGo() {
    fingers.fill({});
    stage.LetGo();
}

void Window::Impl::TakeKey(const SDL_KeyboardEvent& event) {
    const SDL_Keycode key = event.keysym.sym;
    const bool isDown = event.type == SDL_KEYDOWN;
    if (isDown && !event.repeat && (key == SDLK_ESCAPE || key == SDLK_AC_BACK)) return window.onBack();
    if (stage.Typing() && isDown) {  // a key that was held before still lets go
        if (const auto stroke = StrokeOf(key)) stage.Key({*stroke});
        if (key == SDLK_v && event.keysym.mod & KMOD_CTRL) {
            char* copied = SDL_GetClipboardText();
            stage.Key({Stroke::Text, Velmora::ToValidUtf8(copied)});
            SDL_free(copied);
        }
        return;
    }
    if (event.repeat) return;
    constexpr std::array stick{SDLK_w, SDLK_a, SDLK_s, SDLK_d};
    if (!window.stick.empty() && std::find(stick.begin(), stick.end(), key) != stick.end()) {
        isDown ? void(pushed.insert(key)) : void(pushed.erase(key));
        return PushStick();
    }
    if (const auto found = window.keys.find(SDL_GetKeyName(key)); found != window.keys.end()) Press(found->second, isDown);
}

/// A finger of its own for the stick, so that a key can be held beside it.
void Window::Impl::PushStick() {
    if (pushed.empty()) return stage.Up(stickKeys, {});
    const auto place = stage.Reachable(window.stick);
    if (!place) return;
    const auto axis = [this](SDL_Keycode less, SDL_Keycode more) { return float(pushed.contains(more)) - float(pushed.contains(less)); };
    if (pushed.size() == 1) stage.Down(stickKeys, *place);
    stage.Move(stickKeys, *place + Vec2{axis(SDLK_a, SDLK_d), axis(SDLK_w, SDLK_s)} * 100);
}

void Window::Impl::Press(const std::string& path, bool isDown) {
    if (const auto place = stage.Reachable(path))
        isDown ? stage.Down(otherKeys, *place) : stage.Up(otherKeys, *place);
    else
        stage.Up(otherKeys, {});
}

/// The phone's keyboard shows while an entry is typed into, and leaves it in sight.
void Window::Impl::FollowTyping() {
    const std::optional<Rect> entry = stage.Typing();
    if (std::exchange(typing, entry) == entry) return;
    if (!entry) return SDL_StopTextInput();
    const float scale = float(screen.height) / 720;
    const SDL_Rect place{int(entry->x * scale), int(entry->y * scale), int(entry->w * scale), int(entry->h * scale)};
    SDL_SetTextInputRect(&place);
    SDL_StartTextInput();
}

// ---- what the player sees

void Window::Impl::Resize() {
    const SDL_Surface* surface = SDL_GetWindowSurface(frame);
    if (!surface) Fail("The window shows nothing");
    screen.width = std::max(1, surface->w);
    screen.height = std::max(1, surface->h);
    stage.Resize(screen);
    isExposed = true;
}

void Window::Impl::Show() {
    const Painter& picture = stage.Picture();
    Painter::Span area = picture.Changed();
    if (std::exchange(isExposed, false)) area = {0, 0, picture.Width(), picture.Height()};
    SDL_Surface* surface = SDL_GetWindowSurface(frame);
    if (!surface || area.x0 >= area.x1 || surface->w != picture.Width() || surface->h != picture.Height()) return;
    const SDL_Rect changed{area.x0, area.y0, area.x1 - area.x0, area.y1 - area.y0};
    const size_t first = size_t(area.y0) * size_t(picture.Width()) + size_t(area.x0);
    const size_t offset = size_t(area.y0) * size_t(surface->pitch) + size_t(area.x0) * surface->format->BytesPerPixel;
    char* target = static_cast<char*>(surface->pixels) + offset;
    SDL_LockSurface(surface);
    SDL_ConvertPixels(changed.w, changed.h, SDL_PIXELFORMAT_ARGB8888, picture.Pixels().data() + first, picture.Width() * 4,
                      surface->format->format, target, surface->pitch);
    SDL_UnlockSurface(surface);
    SDL_UpdateWindowSurfaceRects(frame, &changed, 1);
}

std::vector<uint32_t> Window::Pixels() const {
    SDL_Surface* surface = SDL_GetWindowSurface(_impl->frame);
    std::vector<uint32_t> pixels(size_t(surface->w) * size_t(surface->h));
    SDL_ConvertPixels(surface->w, surface->h, surface->format->format, surface->pixels, surface->pitch, SDL_PIXELFORMAT_ARGB8888,
                      pixels.data(), surface->w * 4);
    for (uint32_t& pixel : pixels) pixel |= 0xFF000000u;
    return pixels;
}

}  // namespace Platform
