#pragma once

#include "Json.h"

namespace Engine {
// What this device remembers of the game. Each value keeps its type: read as another one, it counts as absent.
class Settings {
public:
	static int64_t GetInt(const Text &key, int64_t otherwise = 0);
	static float GetFloat(const Text &key, float otherwise = 0);
	static Text GetText(const Text &key, const Text &otherwise = "");
	static void SetInt(const Text &key, int64_t value) { Set(key, value); }
	static void SetFloat(const Text &key, float value) { Set(key, value); }
	static void SetText(const Text &key, const Text &value) { Set(key, value); }

	// Tokens and the like: the file holds them sealed with a key that only the player's account on this device can
	// read. One that an older version wrote in the clear is taken, and sealed at the next save.
	static Text GetSecret(const Text &key);
	static void SetSecret(const Text &key, const Text &value);

	static bool Has(const Text &key);
	static void Remove(const Text &key);
	// What was there when this returned outlives any crash. A disk that takes nothing holds up nobody: the game goes on
	// with what it knows, and the next call retries.
	static void Save();
	// Reads the file again, as after a new start.
	static void Load();

private:
	static void Set(const Text &key, Json value);
};
}
