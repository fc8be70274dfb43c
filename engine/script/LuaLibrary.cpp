/*
 * Opens Lua's standard library for the game's scripts with limits on what could outlast the CPU
 * budget. Open takes the original functions into variables, puts wrappers of the same names in
 * their place, and then runs a Lua chunk that hides more of the library and returns two functions,
 * which the registry keeps. Seal calls one of them to take a snapshot of the globals, and
 * PushPageGlobals calls the other to copy from that snapshot. An error that comes once the budget
 * is spent is raised again by pcall, xpcall and coroutine.resume, so it passes through all three.
 */
#include "LuaLibrary.h"

#include "LuaMembers.h"
#include "LuaMetatables.h"
#include "LuaPatterns.h"
#include "LuaValues.h"
#include "engine/core/Clock.h"
#include "engine/core/CpuBudget.h"
#include "engine/core/Log.h"

#include <lua.hpp>

using namespace std;

namespace Engine {
namespace {
	// The registry has the two functions that LUA_FUNCTIONS returns under the addresses of these variables.
	char sealKey, ownKey;
	// The library's original functions, which ours of the same names call.
	lua_CFunction resume, move, insert, remove, repeat;

	// Serves as the plain end of a protected call and also as its continuation, which Lua enters
	// with LUA_YIELD when the call yielded and finished later. `first` counts the stack slots
	// below the results.
	int ReturnFromCall(lua_State *L, int status, lua_KContext first)
	{
		if(status == LUA_OK || status == LUA_YIELD)
			return lua_gettop(L) - int(first);
		// A script cannot catch the error that ends it.
		if(CpuBudget::IsOver())
			return lua_error(L);
		// A failed call leaves its message on top, so the script gets false and the message.
		lua_pushboolean(L, 0);
		lua_insert(L, -2);
		return 2;
	}

	int CallCaught(lua_State *L)
	{
		luaL_checkany(L, 1);
		lua_pushboolean(L, 1);
		// pcall(f, 1, 2) makes the stack true, f, 1, 2. The top of 4 less 2 gives two arguments,
		// and true already stands in front of the results.
		lua_insert(L, 1);
		return ReturnFromCall(L, lua_pcallk(L, lua_gettop(L) - 2, LUA_MULTRET, 0, 0, &ReturnFromCall), 0);
	}

	int CallHandled(lua_State *L)
	{
		luaL_checktype(L, 2, LUA_TFUNCTION);
		lua_pushvalue(L, 2);
		lua_pushcclosure(L, &LuaLibrary::HandleError, 1);
		lua_replace(L, 2);
		// The stack becomes: function, handler, true, function, arguments. The results follow behind true.
		lua_pushboolean(L, 1);
		lua_pushvalue(L, 1);
		// For xpcall(f, h, 1, 2) this turns f, h, 1, 2, true, f into f, h, true, f, 1, 2. The top
		// of 6 less 4 gives two arguments.
		lua_rotate(L, 3, 2);
		return ReturnFromCall(L, lua_pcallk(L, lua_gettop(L) - 4, LUA_MULTRET, 2, 2, &ReturnFromCall), 2);
	}

	int Resume(lua_State *L)
	{
		const int count = resume(L);
		// The first result lies at -count and is false on failure. The message is then on top,
		// where lua_error takes it from.
		return !lua_toboolean(L, -count) && CpuBudget::IsOver() ? lua_error(L) : count;
	}

	// In place of collectgarbage: scripts may only ask for the used memory, in kilobytes.
	int CountMemory(lua_State *L)
	{
		const bool asksForCount = !strcmp(luaL_optstring(L, 1, ""), "count");
		lua_pushnumber(L, asksForCount ? lua_gc(L, LUA_GCCOUNT) + lua_gc(L, LUA_GCCOUNTB) / 1024. : 0);
		return 1;
	}

	// For functions that loop up to the length of a table, which a script could forge with __len.
	template <lua_CFunction &FUNCTION> int OfLength(lua_State *L)
	{
		// Nothing is pushed when the field is missing, so the original finds its arguments as they
		// were.
		if(luaL_getmetafield(L, 1, "__len") != LUA_TNIL)
			return luaL_error(L, "expected a table without __len");
		return FUNCTION(L);
	}

	int MoveElements(lua_State *L)
	{
		constexpr lua_Number MAX_COUNT = 1'000'000;
		// Compared as floating point, the distance between two extreme integers cannot overflow.
		// From 1 to 1000001 is exactly the limit and still passes.
		if(luaL_checknumber(L, 3) - luaL_checknumber(L, 2) > MAX_COUNT)
			return luaL_error(L, "expected fewer to move");
		return move(L);
	}

	int RepeatText(lua_State *L)
	{
		// An empty result needs no memory however high the count is, so its size would not stop
		// the original from looping that often.
		const bool isEmpty = !luaL_len(L, 1) && (lua_isnoneornil(L, 3) || !luaL_len(L, 3));
		if(!isEmpty)
			return repeat(L);
		lua_pushliteral(L, "");
		return 1;
	}

	// The game's own clock, which tests can stop.
	int PushNow(lua_State *L)
	{
		lua_pushinteger(L, Clock::UnixSeconds());
		return 1;
	}

	int Print(lua_State *L)
	{
		constexpr size_t MAX_LENGTH = 1000;
		Text line;
		// The line is checked before an argument is added and each argument is cut by itself, so
		// 999 characters, a tab and 1000 more make the longest line, 2000.
		for(int i = 1; i <= lua_gettop(L) && line.size() < MAX_LENGTH; ++i) {
			line += (i > 1 ? "\t" : "") + Text(luaL_tolstring(L, i, nullptr)).substr(0, MAX_LENGTH);
			lua_pop(L, 1);
		}
		Log::Info(line);
		return 0;
	}

	// Keeps the originals it needs as locals and returns the functions for Seal and
	// PushPageGlobals, in this order. The sort merges runs of width 1, 2, 4 and so on: {3, 1, 2}
	// becomes {1, 3, 2}, then {1, 2, 3}. It takes from the right run only what is less, so equal
	// elements keep their order, and it writes to the list at the very end, so an error in `less`
	// leaves the list unsorted but whole. `known` lets copy end although _G contains itself.
	// Copies share the metatables of their originals.
	constexpr const char *LUA_FUNCTIONS = R"lua(
		local get, set = debug.getmetatable, debug.setmetatable
		local time, date, now = os.time, os.date, Now
		os = { clock = os.clock, difftime = os.difftime }
		function os.time(moment) return moment and time(moment) or now() end
		function os.date(pattern, moment) return date(pattern, moment or now()) end
		debug = { traceback = debug.traceback }
		io, dofile, loadfile, package, Now = nil

		-- Closing a failed coroutine would run its pending __close functions without a limit.
		local close, resume, create, status = coroutine.close, coroutine.resume, coroutine.create, coroutine.status
		function coroutine.close(routine) return status(routine) == "dead" or close(routine) end
		function coroutine.wrap(run)
			local routine = create(run)
			local function pass(good, ...)
				if not good then error((...), 0) end
				return ...
			end
			return function(...) return pass(resume(routine, ...)) end
		end

		-- A merge sort in Lua, so that each comparison counts as a step.
		local function isLess(a, b) return a < b end
		function table.sort(list, less)
			less = less or isLess
			local size, from, to, width = #list, list, {}, 1
			while width < size do
				for left = 1, size, 2 * width do
					local a, middle = left, math.min(left + width, size + 1)
					local b, last = middle, math.min(left + 2 * width, size + 1)
					for i = left, last - 1 do
						if a < middle and (b >= last or not less(from[b], from[a])) then
							to[i], a = from[a], a + 1
						else
							to[i], b = from[b], b + 1
						end
					end
				end
				from, to, width = to, from == list and {} or from, 2 * width
			end
			if from ~= list then for i = 1, size do list[i] = from[i] end end
		end

		local globals, sealed = _G, {}
		local function copy(value, known)
			if type(value) ~= "table" then return value end
			if not known[value] then
				local to = {}
				known[value] = to
				for key, part in next, value do to[key] = copy(part, known) end
				set(to, get(value))
			end
			return known[value]
		end
		-- Globals that are defined after Seal are shared by all.
		local ofAll = { __metatable = false, __index = function(_, name) if sealed[name] == nil then return globals[name] end end }
		local load, require = load, require
		return function() sealed = copy(globals, {}) end, function()
			local own = set(copy(sealed, {}), ofAll)
			function own.load(chunk, name, mode, with) return load(chunk, name, mode, with or own) end
			function own.require(name) return type(sealed[name]) == "table" and own[name] or require(name) end
			return own
		end
	)lua";

	// `require` holds the package table itself, so it still finds this search after the chunk has
	// removed the global `package`. This has to run before the chunk does.
	void SetModuleSearch(lua_State *L, lua_CFunction search)
	{
		lua_getglobal(L, "package");
		lua_createtable(L, 1, 0);
		lua_pushcfunction(L, search);
		lua_rawseti(L, -2, 1);
		lua_setfield(L, -2, "searchers");
		lua_pop(L, 1);
	}

	void ReplaceFunctions(lua_State *L, lua_CFunction load)
	{
		auto replace = [&](const char *library, const char *name, lua_CFunction ours, lua_CFunction *theirs = nullptr) {
			lua_getglobal(L, library);
			lua_getfield(L, -1, name);
			// Has to be read before ours takes the place, or ours would call itself.
			if(theirs)
				*theirs = lua_tocfunction(L, -1);
			lua_pushcfunction(L, ours);
			lua_setfield(L, -3, name);
			lua_pop(L, 2);
		};

		replace("_G", "pcall", &CallCaught);
		replace("_G", "xpcall", &CallHandled);
		replace("_G", "collectgarbage", &CountMemory);
		replace("_G", "load", load);
		replace("_G", "print", LuaValues::Protected<&Print>);
		replace("_G", "Now", &PushNow);
		replace("coroutine", "resume", &Resume, &resume);
		replace("table", "insert", &OfLength<insert>, &insert);
		replace("table", "remove", &OfLength<remove>, &remove);
		replace("table", "move", &MoveElements, &move);
		replace("string", "rep", &RepeatText, &repeat);
	}
}

void LuaLibrary::Open(lua_State *L, lua_CFunction search, lua_CFunction load)
{
	luaL_openlibs(L);
	SetModuleSearch(L, search);
	ReplaceFunctions(L, load);
	LuaMetatables::Open(L);
	LuaPatterns::Open(L);
	LuaRef::Open(L);
	LuaValues::Open(L);
	LuaMembers::Open(L);

	// The chunk picks up Now, load and coroutine.resume as it finds them, so it has to run after
	// ReplaceFunctions.
	if(luaL_loadbufferx(L, LUA_FUNCTIONS, strlen(LUA_FUNCTIONS), "=library", "t") || lua_pcall(L, 0, 2, 0))
		lua_error(L);
	// The second result lies on top and is stored first.
	lua_rawsetp(L, LUA_REGISTRYINDEX, &ownKey);
	lua_rawsetp(L, LUA_REGISTRYINDEX, &sealKey);

	// `require` returns the game's modules only.
	ForgetModules(L, "");
}

void LuaLibrary::ForgetModules(lua_State *L, const Text &prefix)
{
	luaL_getsubtable(L, LUA_REGISTRYINDEX, LUA_LOADED_TABLE);
	for(lua_pushnil(L); lua_next(L, -2);) {
		lua_pop(L, 1);
		if(!string_view(lua_tostring(L, -1)).starts_with(prefix))
			continue;
		// lua_rawset pops the key that lua_next needs to go on, so it gets a copy. Lua allows
		// clearing an existing field during the traversal.
		lua_pushvalue(L, -1);
		lua_pushnil(L);
		lua_rawset(L, -4);
	}
	lua_pop(L, 1);
}

int LuaLibrary::HandleError(lua_State *L)
{
	if(!CpuBudget::IsOver()) {
		lua_pushvalue(L, lua_upvalueindex(1));
		lua_insert(L, 1);
		lua_call(L, 1, 1);
	}
	return 1;
}

void LuaLibrary::Seal(lua_State *L)
{
	lua_rawgetp(L, LUA_REGISTRYINDEX, &sealKey);
	lua_call(L, 0, 0);
}

void LuaLibrary::PushPageGlobals(lua_State *L)
{
	// Before Seal the snapshot is empty, so the new table holds just its own load and require and
	// reads the rest from the shared globals.
	lua_rawgetp(L, LUA_REGISTRYINDEX, &ownKey);
	lua_call(L, 0, 1);
}
}
