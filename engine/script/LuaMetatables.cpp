#include "LuaMetatables.h"

#include <lua.hpp>

using namespace std;

namespace Engine {
namespace {
	constexpr array EVENTS{"__index", "__newindex", "__call", "__metatable", "__name", "__tostring", "__pairs", "__len", "__eq", "__lt",
		"__le", "__concat", "__close", "__unm", "__add", "__sub", "__mul", "__div", "__mod", "__pow", "__idiv", "__band", "__bor", "__bxor",
		"__bnot", "__shl", "__shr"};

	// The registry has the guard, which is the metatable of all metatables in use, under the address of this variable. The guard itself
	// and its copies have a value there, too.
	char guardKey;
	// The library's original functions.
	lua_CFunction setOriginally, getOriginally;

	void RefuseField(lua_State *L, int table, const char *field)
	{
		lua_pushstring(L, field);
		if(lua_rawget(L, table) != LUA_TNIL)
			luaL_error(L, "a table cannot have %s", field);
		lua_pop(L, 1);
	}

	// As rawset, and for new fields of a guarded metatable.
	int SetField(lua_State *L)
	{
		luaL_checktype(L, 1, LUA_TTABLE);
		lua_settop(L, 3);
		if(lua_type(L, 2) == LUA_TSTRING && !strcmp(lua_tostring(L, 2), "__mode"))
			return luaL_error(L, "a table cannot have __mode");
		lua_rawset(L, 1);
		return 1;
	}

	void MakeGuard(lua_State *L)
	{
		lua_createtable(L, 0, 1);
		lua_pushcfunction(L, &SetField);
		lua_setfield(L, -2, "__newindex");
		lua_pushboolean(L, 1);
		lua_rawsetp(L, -2, &guardKey);
		lua_rawsetp(L, LUA_REGISTRYINDEX, &guardKey);
	}

	// Pushes a copy of a metatable that no script can reach. The guard handles the events that the original leaves out.
	void PushGuardedCopy(lua_State *L, int original)
	{
		lua_rawgetp(L, LUA_REGISTRYINDEX, &guardKey);
		const int guard = lua_gettop(L);
		lua_createtable(L, 0, int(size(EVENTS)) + 1);
		const int copy = lua_gettop(L);

		for(const char *event : EVENTS) {
			lua_pushstring(L, event);
			if(lua_rawget(L, original) == LUA_TNIL) {
				lua_pop(L, 1);
				// getmetatable still returns the original.
				if(!strcmp(event, "__metatable"))
					lua_pushvalue(L, original);
				else
					lua_getfield(L, guard, event);
			}
			lua_setfield(L, copy, event);
		}

		lua_pushboolean(L, 1);
		lua_rawsetp(L, copy, &guardKey);
		lua_remove(L, guard);
	}

	// Keeps scripts from adding the refused fields to a metatable that is in use.
	void Guard(lua_State *L, int meta)
	{
		if(!lua_getmetatable(L, meta)) {
			lua_rawgetp(L, LUA_REGISTRYINDEX, &guardKey);
			lua_setmetatable(L, meta);
			return;
		}

		const int ownMeta = lua_gettop(L);
		if(lua_rawgetp(L, ownMeta, &guardKey) == LUA_TNIL) {
			PushGuardedCopy(L, ownMeta);
			lua_setmetatable(L, meta);
		}
		lua_settop(L, ownMeta - 1);
	}

	bool HasGuard(lua_State *L, int table)
	{
		if(!lua_getmetatable(L, table))
			return false;
		lua_rawgetp(L, LUA_REGISTRYINDEX, &guardKey);
		const bool hasGuard = lua_rawequal(L, -1, -2);
		lua_pop(L, 2);
		return hasGuard;
	}

	int SetMetatable(lua_State *L)
	{
		if(lua_istable(L, 2)) {
			RefuseField(L, 2, "__gc");
			RefuseField(L, 2, "__mode");
			Guard(L, 2);
		}
		// Whether the table itself is in use as a metatable, also as its own.
		const bool isInUse = lua_istable(L, 1) && HasGuard(L, 1);
		const int count = setOriginally(L);
		if(isInUse)
			Guard(L, 1);
		return count;
	}

	int GetMetatable(lua_State *L)
	{
		if(lua_istable(L, 1) && !HasGuard(L, 1))
			return getOriginally(L);
		lua_pushnil(L);
		return 1;
	}
}

void LuaMetatables::Open(lua_State *L)
{
	lua_getglobal(L, "setmetatable");
	lua_getglobal(L, "getmetatable");
	setOriginally = lua_tocfunction(L, -2);
	getOriginally = lua_tocfunction(L, -1);
	lua_pop(L, 2);

	MakeGuard(L);
	lua_register(L, "setmetatable", &SetMetatable);
	lua_register(L, "getmetatable", &GetMetatable);
	lua_register(L, "rawset", &SetField);
}
}
