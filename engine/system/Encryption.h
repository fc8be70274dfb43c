// Encrypts texts so that only this player on this device can read them.
#pragma once

#include "engine/core/Error.h"

namespace Engine::Encryption {
// The result can only be decrypted for the same purpose.
Text Encrypt(const Text &plain, const Text &purpose);
// Empty when it was changed, or encrypted with another key.
Text Decrypt(const Text &encrypted, const Text &purpose);
}
