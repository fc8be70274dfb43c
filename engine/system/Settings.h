#pragma once

#include "engine/core/Json.h"

namespace Engine {
// Settings that this device keeps between runs. Each value keeps its type: read as another type, it counts as missing.
class Settings {
public:
	static int64_t GetInt(const Text &key, int64_t defaultValue = 0);
	static float GetFloat(const Text &key, float defaultValue = 0);
	static Text GetText(const Text &key, const Text &defaultValue = "");
	static void SetInt(const Text &key, int64_t value) { Set(key, value); }
	static void SetFloat(const Text &key, float value) { Set(key, value); }
	static void SetText(const Text &key, const Text &value) { Set(key, value); }

	// For tokens and the like: encrypted with a key that only this user of the device can read.
	static Text GetSecret(const Text &key);
	static void SetSecret(const Text &key, const Text &value);
	// Encrypts a secret that an older version has left in plain text.
	static void EncryptOldSecret(const Text &key);

	static bool Has(const Text &key);
	static void Remove(const Text &key);
	// Values that were set before this call survive any crash. When the disk cannot be written, the game goes on with the values in
	// memory, and the next call retries.
	static void Save();
	// Reads the file again, as after a new start.
	static void Load();

private:
	static void Set(const Text &key, Json value);
};
}
