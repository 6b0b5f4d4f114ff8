#pragma once

namespace Plotwright {

// A component that stops the game while it is registered with the GameManager: a menu, a shop.
class IGamePauser {
public:
    virtual ~IGamePauser() = default;
    virtual void OnForceUnpause() {}  // all pause sources are being removed at once
};

}  // namespace Plotwright
