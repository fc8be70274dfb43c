// Scripts in Lua. They see the classes that REFLECT describes: LuaValues.cpp tells how.
#pragma once

#include "CpuBudget.h"
#include "LuaValues.h"

namespace Engine {
struct MemoryError : LimitError { using LimitError::LimitError; };

// One state for all scripts. What they take of the processor's time and of memory has an end, and they reach files only through the
// loader.
class LuaState : public LuaHost {
public:
	// What stands under a name; nothing when there is no such file.
	using Loader = std::function<std::optional<Text>(const Text &path)>;
	explicit LuaState(Loader loader);
	~LuaState() override;

	// Names like "Rivu" before which classes stand.
	void AddNamespace(const Text &name);
	void Run(const Text &chunk, const Text &name);
	void RunFile(const Text &path);
	// From now on all files are pages: they get copies of what has a name until now, and what they name is their own.
	void Seal();
	// The prefix stands directly before the file's first letter, in its first line. What the page has named comes back, `names` among it.
	Obj<LuaRef> RunPage(const Text &path, const Text &prefix, const Json &names);
	// Nothing of it is ever called again, whoever holds it, and its memory is free.
	void End(const Obj<CpuBudget> &page);
	// Modules whose names begin so are read anew when they are next asked for.
	void Forget(const Text &prefix);

	// By names with dots between them, of a page or else of all. Functions and tables come as a LuaRef.
	Box Get(const Text &path, const Obj<LuaRef> &page = {});
	void Set(const Text &path, const Box &value);
	// False when there is no such function.
	bool Call(const Text &path, const Args &args = {}, const Obj<LuaRef> &page = {});

	// What is wrong with how it is written, nothing when it can be read.
	static std::optional<Text> FindMistake(const Text &chunk, const Text &name);

	size_t memoryLimit = 64 << 20;
	size_t Used() const { return used; }

private:
	struct Calls;

	void Do(const std::function<void(lua_State *)> &step) override;
	Text Load(const Text &path) const;
	bool Find(lua_State *L, const Text &path, const Obj<LuaRef> &page);

	Loader loader;
	lua_State *main = nullptr;
	size_t used = 0;
};
}
