#include "LuaState.h"

#include "Clock.h"
#include "LuaPatterns.h"

#include <lua.hpp>

using namespace std;

namespace Engine {
namespace {
	// How many steps go by between two looks at what is left. One may compare texts as long as they get.
	constexpr int STRIDE = 100;
	constexpr size_t LONGEST = 4 << 20;
	constexpr const char *TOO_LONG = "expected an end: it has run for too long";
}

struct LuaState::Calls {
	static void *Allocate(void *owner, void *old, size_t oldSize, size_t size)
	{
		auto &state = *static_cast<LuaState *>(owner);
		size_t had = old ? oldSize : 0;
		// What is new tells its kind in place of its old size.
		bool isLongText = !old && oldSize == LUA_TSTRING && size > LONGEST;
		if(size > had && (isLongText || state.used + size - had > state.memory))
			return nullptr;
		void *fresh = nullptr;
		if(!size)
			free(old);
		else if(!(fresh = realloc(old, size)))
			return nullptr;
		state.used += size - had;
		return fresh;
	}

	// From then on each step fails, so that no script can catch the error and go on.
	static void Count(lua_State *L, lua_Debug *)
	{
		auto &state = static_cast<LuaState &>(LuaBox::StateOf(L));
		state.left -= STRIDE;
		state.Pass(true);
		if(state.left > 0 && state.spent < state.seconds) {
			if(lua_gethookcount(L) != STRIDE)
				lua_sethook(L, &Count, LUA_MASKCOUNT, STRIDE);
			return;
		}
		state.left = 0;
		Stop(state, L);
		luaL_where(L, 0);
		lua_pushstring(L, TOO_LONG);
		lua_concat(L, 2);
		lua_error(L);
	}

	static void Stop(LuaState &state, lua_State *L)
	{
		lua_sethook(L, &Count, LUA_MASKCOUNT, 1);
		lua_sethook(state.main, &Count, LUA_MASKCOUNT, 1);
	}

	static int Explain(lua_State *L)
	{
		if(!lua_isstring(L, 1))
			luaL_tolstring(L, 1, nullptr);
		luaL_traceback(L, L, lua_tostring(L, -1), 1);
		return 1;
	}

	static int Step(lua_State *L)
	{
		auto &step = *static_cast<const function<void(lua_State *)> *>(lua_touserdata(L, 1));
		lua_settop(L, 0);
		step(L);
		return 0;
	}

	// Only what people can read: code that was compiled elsewhere may do anything. What is long can take hours to compile.
	static int Read(lua_State *L, string_view chunk, const Text &name)
	{
		constexpr size_t MOST = 128 << 10;
		if(chunk.size() <= MOST)
			return luaL_loadbufferx(L, chunk.data(), chunk.size(), name.c_str(), "t");
		lua_pushstring(L, "expected a shorter script");
		return LUA_ERRSYNTAX;
	}

	// "app.Shop" is the file "app/Shop".
	static int Search(lua_State *L)
	{
		Text name = luaL_checkstring(L, 1), path = name;
		ranges::replace(path, '.', '/');
		optional<Text> chunk = static_cast<LuaState &>(LuaBox::StateOf(L)).loader(path);
		if(!chunk)
			return lua_pushfstring(L, "no file '%s'", path.c_str()), 1;
		if(Read(L, *chunk, "@" + path))
			return lua_error(L);
		lua_pushstring(L, path.c_str());
		return 2;
	}

	static int Load(lua_State *L)
	{
		size_t size;
		const char *chunk = luaL_checklstring(L, 1, &size);
		bool hasWorld = !lua_isnoneornil(L, 4);
		if(Read(L, {chunk, size}, luaL_optstring(L, 2, chunk)))
			return luaL_pushfail(L), lua_insert(L, -2), 2;
		if(hasWorld) {
			lua_pushvalue(L, 4);
			lua_setupvalue(L, -2, 1);
		}
		return 1;
	}

	// What the libraries do in one go counts like the steps that it takes.
	static int CountSteps(lua_State *L)
	{
		LuaBox::StateOf(L).Count(int64_t(clamp(lua_tonumber(L, 1), 0., 1e18)));
		return 0;
	}

	static int IsOver(lua_State *L) { return lua_pushboolean(L, static_cast<LuaState &>(LuaBox::StateOf(L)).left <= 0), 1; }

	// Of a table, as it is: a script may make up another.
	static int Length(lua_State *L)
	{
		if(lua_istable(L, 1) && luaL_getmetafield(L, 1, "__len") != LUA_TNIL)
			throw CastError("expected a table without __len");
		return lua_pushinteger(L, lua_istable(L, 1) ? lua_Integer(lua_rawlen(L, 1)) : luaL_len(L, 1)), 1;
	}

	// A table that stands in a text in many places counts in each of them.
	static void Weigh(lua_State *L, int i, int depth)
	{
		constexpr int DEEPEST = 1000;
		size_t size = 0;
		if(lua_type(L, i) == LUA_TSTRING)
			lua_tolstring(L, i, &size);
		LuaBox::StateOf(L).Count(int64_t(1 + size / 4));
		if(!lua_istable(L, i) || depth > DEEPEST)
			return;
		luaL_checkstack(L, 5, nullptr);
		i = lua_absindex(L, i);
		for(lua_pushnil(L); lua_next(L, i); lua_pop(L, 1))
			Weigh(L, -1, depth + 1);
	}
	static int WeighAll(lua_State *L) { return Weigh(L, 1, 0), 0; }

	static int Now(lua_State *L) { return lua_pushinteger(L, Clock::UnixSeconds()), 1; }

	static int Print(lua_State *L)
	{
		Text line;
		for(int i = 1; i <= lua_gettop(L); ++i) {
			line += (i > 1 ? "\t" : "") + Text(luaL_tolstring(L, i, nullptr));
			lua_pop(L, 1);
		}
		Log::Info(line);
		return 0;
	}
};

LuaState::LuaState(Loader loader) : loader(std::move(loader))
{
	main = now = lua_newstate(&Calls::Allocate, this);
	if(!main)
		throw Error("no memory for scripts");
	*static_cast<LuaHost **>(lua_getextraspace(main)) = this;
	Do([this](lua_State *L) { OpenLibraries(L); });
}

LuaState::~LuaState() { lua_close(main); }

void LuaState::OpenLibraries(lua_State *L)
{
	luaL_openlibs(L);
	// Modules of the system's own are only taken now. What reaches beyond the game is none of a script's business.
	constexpr const char *PREPARE = R"(
		for _, name in ipairs { "lpeg", "socket.core", "mime.core", "cjson", "cjson.safe" } do
			local good, what = pcall(require, name)
			if not good then print("no module " .. name) end
		end
		package.loadlib, package.searchpath, package.cpath, package.path = nil, nil, "", ""
		for i = #package.searchers, 2, -1 do package.searchers[i] = nil end
		io, dofile, loadfile = nil, nil, nil
		package.loaded.io = nil
		debug = { traceback = debug.traceback }
		package.loaded.debug = debug
		local time, date, now = os.time, os.date, Now
		os = { clock = os.clock, difftime = os.difftime }
		function os.time(moment) return moment and time(moment) or now() end
		function os.date(pattern, moment) return date(pattern, moment or now()) end
		Now = nil
		-- What runs while memory is freed cannot be ended.
		local set = setmetatable
		function setmetatable(table, meta)
			if type(meta) == "table" and rawget(meta, "__gc") ~= nil then error("a table cannot have __gc", 2) end
			return set(table, meta)
		end
		local get = getmetatable
		function getmetatable(value)
			return type(value) ~= "userdata" and get(value) or nil
		end
		package.loaded.os = os

		-- What still runs in a script that was ended is not counted: neither handlers of errors nor what closes a coroutine may.
		local isOver, guard = IsOver, xpcall
		function xpcall(run, handler, ...)
			return guard(run, function(what) if isOver() then return what end return handler(what) end, ...)
		end
		local close, resume, create, status = coroutine.close, coroutine.resume, coroutine.create, coroutine.status
		function coroutine.close(routine)
			return status(routine) == "dead" or close(routine)
		end
		function coroutine.wrap(run)
			local routine = create(run)
			local function pass(good, ...)
				if not good then error((...), 0) end
				return ...
			end
			return function(...) return pass(resume(routine, ...)) end
		end

		-- A grammar can go back and forth for ever: each of its rules and rounds counts as a step.
		local lpeg = package.loaded.lpeg
		if lpeg then
			local meta, make = get(lpeg.P(true)), lpeg.P
			local mul, pow, step = meta.__mul, meta.__pow, lpeg.Cmt(true, function() return true end)
			local function counted(rules)
				if type(rules) ~= "table" then return rules end
				local all = {}
				for name, rule in pairs(rules) do
					local isFirst = name == 1 and (type(rule) == "string" or type(rule) == "number")
					all[name] = isFirst and rule or mul(step, make(rule))
				end
				return make(all)
			end
			for _, name in ipairs { "match", "P", "B", "C", "Cf", "Cg", "Cs", "Ct", "Cmt" } do
				local with = lpeg[name]
				if with then lpeg[name] = function(pattern, ...) return with(counted(pattern), ...) end end
			end
			for _, name in ipairs { "__mul", "__add", "__sub" } do
				local join = meta[name]
				meta[name] = function(a, b) return join(counted(a), counted(b)) end
			end
			function meta.__pow(pattern, times) return pow(mul(step, pattern), times) end
		end

		-- These run to their end, however far that is.
		local count, length, weigh = CountSteps, Length, Weigh
		local insert, remove, concat, move, sort, rep = table.insert, table.remove, table.concat, table.move, table.sort, string.rep
		function table.insert(list, ...)
			local size = length(list)
			if select("#", ...) > 1 then count(size - (tonumber((...)) or size)) end
			return insert(list, ...)
		end
		function table.remove(list, ...)
			local size = length(list)
			if select("#", ...) > 0 then count(size - (tonumber((...)) or size)) end
			return remove(list, ...)
		end
		function table.concat(list, between, from, to)
			count((to or length(list)) + 0.0 - (from or 1))
			return concat(list, between, from or 1, to or length(list))
		end
		function table.move(list, from, to, ...)
			count(to + 0.0 - from)
			return move(list, from, to, ...)
		end
		function table.sort(list, ...)
			count(length(list))
			return sort(list, ...)
		end
		function string.rep(text, times, between)
			if text == "" and (between or "") == "" then return "" end
			return rep(text, times, between)
		end

		-- A page tells the time by them and writes documents; the net is the game's, and so is how deep they go.
		local function keep(name, ...)
			local module, kept = package.loaded[name] or {}, {}
			for _, key in ipairs { ... } do kept[key] = module[key] end
			for key in pairs(module) do module[key] = kept[key] end
			return module
		end
		keep("socket.core", "gettime", "_VERSION")
		for _, name in ipairs { "cjson", "cjson.safe" } do
			local module = keep(name, "encode", "decode", "null", "_NAME", "_VERSION")
			local encode = module.encode
			function module.encode(value)
				weigh(value)
				return encode(value)
			end
		end
		CountSteps, IsOver, Length, Weigh = nil, nil, nil, nil
	)";
	lua_register(L, "print", LuaBox::Safe<&Calls::Print>);
	// The game's own clock, which tests hold.
	lua_register(L, "Now", &Calls::Now);
	lua_register(L, "CountSteps", LuaBox::Safe<&Calls::CountSteps>);
	lua_register(L, "IsOver", LuaBox::Safe<&Calls::IsOver>);
	lua_register(L, "Length", LuaBox::Safe<&Calls::Length>);
	lua_register(L, "Weigh", LuaBox::Safe<&Calls::WeighAll>);
	if(luaL_dostring(L, PREPARE))
		lua_error(L);
	lua_register(L, "load", LuaBox::Safe<&Calls::Load>);
	lua_getglobal(L, "package");
	lua_getfield(L, -1, "searchers");
	lua_pushcfunction(L, LuaBox::Safe<&Calls::Search>);
	lua_rawseti(L, -2, 2);
	lua_settop(L, 0);
	LuaPatterns::Open(L);
	LuaBox::Open(L);
}

void LuaState::Count(int64_t steps)
{
	left -= min(steps, left);
	if(left > 0)
		return;
	Calls::Stop(*this, now);
	throw LimitError(TOO_LONG);
}

void LuaState::Do(const function<void(lua_State *)> &step)
{
	Obj<LuaState> held(this);
	struct Turn {
		explicit Turn(LuaState &state) : state(state), L(state.now)
		{
			state.Pass(false);
			if(state.depth++ == 0) {
				state.left = state.steps;
				state.spent = 0;
				lua_sethook(state.main, &Calls::Count, LUA_MASKCOUNT, STRIDE);
			}
		}
		~Turn()
		{
			state.Pass(true);
			--state.depth;
			state.now = L;
		}
		LuaState &state;
		lua_State *L;
	} turn(*this);
	lua_State *L = now;
	exception_ptr failure;
	function<void(lua_State *)> guarded = [&](lua_State *in) {
		try {
			step(in);
		}
		catch(const exception &) {
			failure = current_exception();
		}
	};
	if(!lua_checkstack(L, 20))
		throw LimitError("expected an end of calls within calls");
	lua_pushcfunction(L, &Calls::Explain);
	lua_pushcfunction(L, &Calls::Step);
	lua_pushlightuserdata(L, &guarded);
	int status = lua_pcall(L, 1, 0, -3);
	Text message = status ? lua_tostring(L, -1) ? lua_tostring(L, -1) : "no memory" : "";
	lua_pop(L, status ? 2 : 1);
	if(failure)
		rethrow_exception(failure);
	if(!status)
		return;
	size_t trace = message.find("\nstack traceback:");
	auto raise = [&]<class E>(E error) {
		if(trace != Text::npos)
			error.trace = message.substr(trace + 1);
		throw error;
	};
	if(left <= 0 || status == LUA_ERRMEM) {
		if(depth == 1)
			lua_gc(L, LUA_GCCOLLECT);
		raise(LimitError(status == LUA_ERRMEM ? "expected less memory" : message.substr(0, trace)));
	}
	raise(Error(message.substr(0, trace)));
}

void LuaState::AddNamespace(const Text &name)
{
	Run(name + " = setmetatable({}, { __index = function(self, key)\n"
		"local found = FindClass('" + name + ".' .. key) or error('no class " + name + ".' .. key, 2)\nrawset(self, key, found) return found end })", "=" + name);
}

void LuaState::Run(const Text &chunk, const Text &name)
{
	Do([&](lua_State *L) {
		if(Calls::Read(L, chunk, name))
			lua_error(L);
		lua_call(L, 0, 0);
	});
}

void LuaState::RunFile(const Text &path, const Text &prefix)
{
	optional<Text> chunk = loader(path);
	if(!chunk)
		throw NoneError("no script " + path);
	Run(prefix + *chunk, "@" + path);
}

// Leaves what it has found on the stack; false when there is nothing on the way.
bool LuaState::Find(lua_State *L, const Text &path)
{
	lua_pushglobaltable(L);
	for(size_t from = 0, to; from <= path.size(); from = to + 1) {
		to = min(path.find('.', from), path.size());
		if(!lua_istable(L, -1) && !lua_isuserdata(L, -1))
			return false;
		lua_pushlstring(L, path.data() + from, to - from);
		lua_gettable(L, -2);
	}
	return !lua_isnil(L, -1);
}

Box LuaState::Get(const Text &path)
{
	Box found;
	Do([&](lua_State *L) {
		if(Find(L, path))
			found = lua_istable(L, -1) ? Box(LuaBox::Keep(L, -1)) : LuaBox::At(L, -1);
	});
	return found;
}

void LuaState::Set(const Text &path, const Box &value)
{
	Do([&](lua_State *L) {
		size_t dot = path.rfind('.');
		if(dot == Text::npos)
			lua_pushglobaltable(L);
		else if(!Find(L, path.substr(0, dot)))
			throw KeyError("no table " + path.substr(0, dot));
		LuaBox::Push(L, value);
		lua_setfield(L, -2, path.substr(dot + 1).c_str());
	});
}

bool LuaState::Call(const Text &path, const Args &args)
{
	bool isThere = false;
	Do([&](lua_State *L) {
		isThere = Find(L, path) && lua_isfunction(L, -1);
		if(!isThere)
			return;
		luaL_checkstack(L, args.Size() + 5, nullptr);
		for(const Box &arg : args)
			LuaBox::Push(L, arg);
		lua_call(L, args.Size(), 0);
	});
	return isThere;
}

optional<Text> LuaState::FindMistake(const Text &chunk, const Text &name)
{
	unique_ptr<lua_State, void (*)(lua_State *)> L(luaL_newstate(), &lua_close);
	bool isGood = !L || !luaL_loadbufferx(L.get(), chunk.data(), chunk.size(), ("@" + name).c_str(), "t");
	return isGood ? nullopt : optional<Text>(lua_tostring(L.get(), -1));
}
}
