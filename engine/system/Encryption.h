// Makes texts unreadable for everybody but this player on this device.
#pragma once

#include "Error.h"

namespace Engine::Encryption {
// It opens only for the purpose that it was closed for.
Text Close(const Text &plain, const Text &purpose);
// Nothing when it was changed, or closed with another key.
Text Open(const Text &sealed, const Text &purpose);
}
