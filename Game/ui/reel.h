#pragma once
#include <functional>
#include <vector>

#include "platform/ui/stage.h"
#include "velmora/random/random.h"
#include "velmora/tasks/async_owner.h"

namespace Game {

using namespace Platform;

/// A highlight that runs over things like the lamp of a slot machine, first fast and then slower, and stops on one that was chosen before.
/// A slot shows it with `.alpha = reel.Alpha(i), .glow = reel.Glow(i)`.
class Reel : public Velmora::AsyncOwner {
public:
    explicit Reel(Stage& stage) : _stage(stage) {}
    ~Reel() { EndAsync(); }

    /// `holds` tells which of so many things can be passed. A run that is still going ends without a result.
    void Start(int count, std::function<bool(int)> holds, int result);
    void Stop();
    bool IsRunning() const { return _isRunning; }

    float Alpha(int thing) const;
    float Glow(int thing) const;

    std::function<void()> onStep = [] {};    // for its sound
    std::function<void()> onResult = [] {};  // the run has ended; the result shines a little longer

private:
    Velmora::Async<> Run(int result);
    void Light(int thing);
    int PickNext();

    Stage& _stage;
    Velmora::QXRandom _random;
    std::function<bool(int)> _holds;
    std::vector<double> _leftAt;  // when the highlight left each thing
    int _lit = -1;
    bool _isRunning = false, _isDimmed = false;
};

}  // namespace Game
