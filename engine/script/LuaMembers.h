// What scripts do with the game's objects and classes: they read, write and call members, and find and make objects.
#pragma once

struct lua_State;

namespace Engine::LuaMembers {
// Lets scripts use the members, and adds the global functions such as FindPart and Destroy.
void Open(lua_State *L);
}
