// Lua's standard library, without functions that reach beyond the game, may never end, or harm other scripts.
#pragma once

#include "engine/core/Text.h"

struct lua_State;

namespace Engine::LuaLibrary {
// `search` finds modules, `load` compiles text for scripts.
void Open(lua_State *L, int (*search)(lua_State *), int (*load)(lua_State *));
// From now on each page and module gets copies of the current globals, so that none can change them for the others.
void Seal(lua_State *L);
// Modules whose names begin with `prefix` are read again when they are next required.
void ForgetModules(lua_State *L, const Text &prefix);
// Pushes a new table of globals for a page or module.
void PushPageGlobals(lua_State *L);
// The message handler of xpcall. When a script was ended, its own handler is not called.
int HandleError(lua_State *L);
}
