// Encodings and hashes that servers ask for.
#pragma once

#include "Texts.h"

namespace Engine::Encodings {
// `digits` holds the characters for the values from 0 to 15.
Text Md5(const Text &bytes, const char *digits = "0123456789ABCDEF");
Text Base64(const Text &bytes);
// Throws when the text is not Base64; an empty text has no bytes.
Text FromBase64(const Text &text);
Text UrlEncode(const Text &text);
// Encrypts whole blocks of eight bytes, each by itself.
Text DesEcb(const Text &blocks, const Text &key);
// Text from outside: drops the byte order mark, and puts U+FFFD in place of invalid bytes.
Text ToValidUtf8(const Text &bytes);
}
