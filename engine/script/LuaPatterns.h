// Lua's pattern matching with a time limit: the original functions can search for hours, and nothing ends them.
#pragma once

struct lua_State;

namespace Engine::LuaPatterns {
// Puts find, match, gmatch and gsub in the place of those of the string library.
void Open(lua_State *L);
}
