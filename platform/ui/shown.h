#pragma once
#include <cstdint>

namespace Platform {

class Ui;

/// Told by the screen when it comes and goes. Presenters derive from it; `Ui::Show` calls it, nobody else.
class Shown {
public:
    Shown() = default;
    Shown(const Shown&) = delete;
    Shown& operator=(const Shown&) = delete;

    bool IsShown() const { return _ui != nullptr; }

protected:
    virtual ~Shown();
    /// Before the first pass that draws it.
    virtual void OnShown() = 0;
    /// After the first frame that no longer draws it, and at the end of the stage. Not called when it is destroyed while it is shown.
    virtual void OnHidden() = 0;
    /// Before every pass that draws it: the moment to work out anew what has changed.
    virtual void BeforeDrawing() = 0;
    /// Something that may have been drawn already has changed: if that happens in the last pass of a frame, there is one more.
    void DrawAgain();

private:
    friend class Ui;
    Ui* _ui = nullptr;
    uint64_t _lastPass = 0;
};

}  // namespace Platform
