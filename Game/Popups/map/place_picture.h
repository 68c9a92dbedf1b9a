#pragma once
#include "Game/app/flow.h"
#include "Game/names.h"
#include "platform/paint/pictures.h"

namespace Game {

/// How it looks where a pin leads to, so that one knows the place again on arriving: a file of its picture, or else its field. That is
/// painted once, which takes some milliseconds.
class PlacePicture {
public:
    PlacePicture(ZorvaAppFlow& flow, uint32_t pin) : _flow(flow), _pin(pin) {}

    void Paint(Painter& painter, const Rect& box);

private:
    Bitmap PaintField(Painter& like, const Rect& box) const;

    ZorvaAppFlow& _flow;
    const uint32_t _pin;
    Bitmap _field;
};

}  // namespace Game
