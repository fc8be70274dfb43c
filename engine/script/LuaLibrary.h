// What Lua brings along, without what reaches beyond the game, has no end or harms other scripts.
#pragma once

struct lua_State;

namespace Engine::LuaLibrary {
// `search` finds modules, `load` compiles what a script has put together.
void Open(lua_State *L, int (*search)(lua_State *), int (*load)(lua_State *));
// From now on each page and module gets copies of all that has a name until now: nothing that it changes is anybody else's.
void Seal(lua_State *L);
// A table for what one of them names.
void PushOwn(lua_State *L);
// What xpcall calls first: a script that is over has no say any more.
int HandleError(lua_State *L);
}
