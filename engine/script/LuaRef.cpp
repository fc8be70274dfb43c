/*
 * Keeps one LuaRef for each script value in use. The registry holds the value twice: under a
 * number from luaL_ref, by which it is called, and as a key in the table of refs, whose entry is
 * the plain address of the LuaRef. That address keeps no LuaRef alive, so the destructor has to
 * remove both entries. ReleaseAll removes them for a whole page and sets LUA_NOREF, after which
 * Call and the destructor do nothing.
 */
#include "LuaRef.h"

#include <lua.hpp>

using namespace std;

namespace Engine {
namespace {
	// The registry has a table of all LuaRefs, each by its value, under the address of this variable.
	char tableOfRefsKey;
}

LuaHost &LuaHost::Of(lua_State *L) { return **static_cast<LuaHost **>(lua_getextraspace(L)); }

void LuaRef::Open(lua_State *L)
{
	lua_newtable(L);
	lua_rawsetp(L, LUA_REGISTRYINDEX, &tableOfRefsKey);
}

Obj<LuaRef> LuaRef::Make(lua_State *L, int index)
{
	luaL_checkstack(L, 10, nullptr);
	// A relative index such as -1 would mean another value after the pushes below.
	index = lua_absindex(L, index);

	lua_rawgetp(L, LUA_REGISTRYINDEX, &tableOfRefsKey);
	lua_pushvalue(L, index);
	lua_rawget(L, -2);
	Obj<LuaRef> found(static_cast<LuaRef *>(lua_touserdata(L, -1)));
	lua_pop(L, 1);

	if(!found) {
		lua_pushvalue(L, index);
		found = Obj<LuaRef>(new LuaRef(LuaHost::Of(L), luaL_ref(L, LUA_REGISTRYINDEX)));
		found->Release();
		lua_pushvalue(L, index);
		lua_pushlightuserdata(L, found.Get());
		lua_rawset(L, -3);
	}

	lua_pop(L, 1);
	return found;
}

void LuaRef::ReleaseAll(lua_State *L, const Obj<CpuBudget> &owner)
{
	lua_rawgetp(L, LUA_REGISTRYINDEX, &tableOfRefsKey);
	for(lua_pushnil(L); lua_next(L, -2);) {
		auto &ref = *static_cast<LuaRef *>(lua_touserdata(L, -1));
		lua_pop(L, 1);
		if(ref.owner != owner)
			continue;

		luaL_unref(L, LUA_REGISTRYINDEX, exchange(ref.registryIndex, LUA_NOREF));
		// lua_next allows existing fields to be cleared during the loop. The key is copied, since
		// the next step needs it.
		lua_pushvalue(L, -1);
		lua_pushnil(L);
		lua_rawset(L, -4);
	}
	lua_pop(L, 1);
}

LuaRef::~LuaRef()
{
	if(registryIndex == LUA_NOREF)
		return;

	lua_State *L = host->runningState;
	lua_checkstack(L, 5);
	lua_rawgetp(L, LUA_REGISTRYINDEX, &tableOfRefsKey);
	lua_rawgeti(L, LUA_REGISTRYINDEX, registryIndex);
	// Without this, Make would find the address of a deleted LuaRef for the same value.
	lua_pushnil(L);
	lua_rawset(L, -3);
	lua_pop(L, 1);
	luaL_unref(L, LUA_REGISTRYINDEX, registryIndex);
}

Variant LuaRef::Call(const Args &args) const
{
	if(registryIndex == LUA_NOREF)
		return {};
	// The reference may be released during the call.
	Obj<LuaRef> held(const_cast<LuaRef *>(this));
	return host->CallStored(registryIndex, args);
}
}
