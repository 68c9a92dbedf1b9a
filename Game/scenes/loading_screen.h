#pragma once
#include "Game/scenes/scene.h"

namespace Game {

/// One bar, whatever is shown above it. Within a stage it creeps forward by itself; the next stage begins at the end of the last one.
class LoadingScreenPresenter : public ILoadingScreen {
public:
    explicit LoadingScreenPresenter(ZorvaAppFlow& appFlow);

    void ShowImmediate() override;
    Async<> Show() override;
    Async<> Hide() override;
    void SetProgress(float newProgress) override;
    void SetStage(float maxProgress, float speed) override;
    bool isVisible() const override { return _isVisible; }
    float progress() const { return _progress; }
    void Draw(Ui& ui) final;

protected:
    /// Makes ready what is shown, before anything is seen of it. The screen comes even if this fails, with what it has.
    virtual Async<> OnShow() { return {}; }
    virtual void DrawPicture(Ui& ui) = 0;
    /// Ends with the bar.
    virtual void DrawContent(Ui& ui) = 0;
    void DrawBar(Ui& ui) const;

    ZorvaAppFlow& flow;

private:
    Async<> FadeTo(float alpha);
    void Creep();

    float _progress = 0, _speed = 0.015f, _stageEnd = 0.97f;
    float _alpha = 0, _wished = 0;
    bool _isVisible = false;
    double _time = 0;
    std::shared_ptr<void> _everyFrame;
};

}  // namespace Game
