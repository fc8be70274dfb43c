#pragma once

struct lua_State;

namespace Engine::LuaMetatables {
// Puts setmetatable, getmetatable and rawset in the place of the library's. Scripts cannot give a metatable __gc, since finalizers run
// where nothing can end them, nor __mode, since chains of weak tables block the collector.
void Open(lua_State *L);
}
