// Scripts in Lua. They see the classes that REFLECT describes: LuaValues.h tells how.
#pragma once

#include "LuaValues.h"
#include "engine/core/CpuBudget.h"
#include "engine/core/Limits.h"

namespace Engine {
struct MemoryError : LimitError {
	using LimitError::LimitError;
};

// One Lua state for all scripts. Their processor time and memory are limited, and they read files only through the loader.
class LuaState : public LuaHost {
public:
	// Returns the text of a file; nothing when there is no such file.
	using Loader = std::function<std::optional<Text>(const Text &path)>;
	explicit LuaState(Loader loader);
	~LuaState() override;

	// Lets scripts use the classes of a namespace such as "Rivu".
	void AddNamespace(const Text &name);
	void Run(const Text &chunk, const Text &name);
	void RunFile(const Text &path);
	// From now on each file is a page: it gets copies of the current globals, and its own globals are private.
	void Seal();
	// `prefix` is put directly before the file's first line. Returns the page's globals, among them `names`.
	Obj<LuaRef> RunPage(const Text &path, const Text &prefix, const Json &names);
	// Ends a page: none of its functions is called again, and its memory is freed.
	void End(const Obj<CpuBudget> &page);
	// Modules whose names begin with `prefix` are read again when they are next required.
	void Forget(const Text &prefix);

	// Paths such as "shop.items", in the globals of a page or in the shared ones. Functions and tables are returned as a LuaRef.
	Variant Get(const Text &path, const Obj<LuaRef> &page = {});
	void Set(const Text &path, const Variant &value);
	// False when there is no such function.
	bool Call(const Text &path, const Args &args = {}, const Obj<LuaRef> &page = {});

	// The syntax error of a script; nothing when there is none.
	static std::optional<Text> FindMistake(const Text &chunk, const Text &name);

	size_t UsedBytes() const { return used; }

	size_t memoryLimit = Limits::SCRIPTS_BYTES;

private:
	struct Calls;

	Variant CallStored(int registryIndex, const Args &args) override;
	// Every use of the state runs in here: errors of Lua become exceptions, and exceptions become errors of Lua.
	void RunProtected(const std::function<void(lua_State *)> &step);
	Text Load(const Text &path) const;
	bool Find(lua_State *L, const Text &path, const Obj<LuaRef> &page);

	Loader loader;
	lua_State *main = nullptr;
	size_t used = 0;
};
}
