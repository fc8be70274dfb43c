// Scripts in Lua. They see the classes that REFLECT describes: LuaBox.cpp tells how.
#pragma once

#include "LuaBox.h"

namespace Engine {
// It ran for too long or took too much memory. Whoever called it should not call it again.
struct LimitError : Error { using Error::Error; };

// One state for all scripts. Each call from outside has an end: it may take so many steps and so long, and all together
// so much memory. Scripts reach files only through the loader.
class LuaState : public LuaHost {
public:
	// What stands under a name; nothing when there is no such file.
	using Loader = std::function<std::optional<Text>(const Text &path)>;
	explicit LuaState(Loader loader);
	~LuaState() override;

	// Names like "Rivu" before which classes stand.
	void AddNamespace(const Text &name);
	void Run(const Text &chunk, const Text &name);
	// The prefix stands directly before the file's first letter, in its first line.
	void RunFile(const Text &path, const Text &prefix = "");
	// By names with dots between them. Functions and tables come as a LuaRef.
	Box Get(const Text &path);
	void Set(const Text &path, const Box &value);
	// False when there is no such function.
	bool Call(const Text &path, const Args &args = {});

	// What is wrong with how it is written, nothing when it can be read.
	static std::optional<Text> FindMistake(const Text &chunk, const Text &name);

	int64_t steps = 20'000'000;
	double seconds = 1;
	size_t memory = 64 << 20;
	size_t Used() const { return used; }

private:
	struct Calls;

	void Do(const std::function<void(lua_State *)> &step) override;
	void Count(int64_t steps) override;
	bool Find(lua_State *L, const Text &path);
	void OpenLibraries(lua_State *L);

	Loader loader;
	lua_State *main = nullptr;
	int depth = 0;
	int64_t left = 0;
	size_t used = 0;
};
}
