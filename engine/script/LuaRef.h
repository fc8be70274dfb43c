// Functions and tables of scripts that compiled code keeps.
#pragma once

#include "engine/core/CpuBudget.h"
#include "engine/core/Variant.h"

struct lua_State;

namespace Engine {
// What values of scripts need of the LuaState that they belong to.
class LuaHost : public Shared {
public:
	static LuaHost &Of(lua_State *L);
	// Calls the function that Lua's registry has at this index.
	virtual Variant CallStored(int registryIndex, const Args &args) = 0;

	// The running coroutine, or the main state.
	lua_State *runningState = nullptr;
	// The processor time that is left for the page whose script runs.
	Obj<CpuBudget> budget = New<CpuBudget>();
};

// Keeps a function or table of a script alive for compiled code. The same value always has the same LuaRef, so that
// callbacks to it are equal.
class LuaRef : public Shared {
public:
	~LuaRef() override;
	// Once for each state.
	static void Open(lua_State *L);
	static Obj<LuaRef> Make(lua_State *L, int index);
	// Releases all values that a page has given away.
	static void ReleaseAll(lua_State *L, const Obj<CpuBudget> &owner);

	// An error in the script is thrown here. Does nothing when the script was ended.
	Variant Call(const Args &args) const;

private:
	friend class LuaValues;
	LuaRef(LuaHost &host, int registryIndex) : host(&host), owner(host.budget), registryIndex(registryIndex) {}
	Obj<LuaHost> host;
	// The budget of the page that the value comes from; it stands for that page.
	Obj<CpuBudget> owner;
	int registryIndex;
};
}
