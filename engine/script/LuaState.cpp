/*
 * Runs scripts in one Lua state and carries values between them and compiled code. Whatever
 * touches that state is handed as a step to RunProtected, which runs it under lua_pcall: a C++
 * exception is kept until Lua has returned and then thrown again, and a Lua error is thrown with
 * its trace. Meanwhile Allocate counts the memory and CheckTime ends scripts whose time is over. A
 * page's globals are the first upvalue of its chunk, and its LuaRefs carry the budget by which End
 * finds them.
 */
#include "LuaState.h"

#include "LuaLibrary.h"

#include <lua.hpp>

using namespace std;

namespace Engine {
namespace {
	// The message ends with a trace of the calls.
	void ThrowLuaError(int status, const Text &message)
	{
		// "a:1: bad\nstack traceback:\n..." gives the message "a:1: bad" and a trace that starts
		// at "stack traceback:", without the line break.
		const size_t trace = message.find("\nstack traceback:");
		auto raise = [&]<class E>(E error) {
			if(trace != Text::npos)
				error.trace = message.substr(trace + 1);
			throw error;
		};

		if(status == LUA_ERRMEM)
			raise(MemoryError("expected less memory"));
		// To Lua, the error of CheckTime is a runtime error like others; only the budget tells
		// them apart.
		if(CpuBudget::IsOver())
			raise(LimitError(message.substr(0, trace)));
		raise(Error(message.substr(0, trace)));
	}
}

struct LuaState::Calls {
	static void *Allocate(void *owner, void *old, size_t oldSize, size_t size)
	{
		auto &state = *static_cast<LuaState *>(owner);
		const size_t before = old ? oldSize : 0;
		// For a new block, Lua passes the kind of object instead of the old size.
		const bool isLongText = !old && oldSize == LUA_TSTRING && size > Limits::SCRIPT_TEXT_BYTES + 100;
		// Only growth is refused, since Lua relies on shrinking to succeed. After a refusal Lua
		// collects garbage and tries again before it reports LUA_ERRMEM.
		if(size > before && (isLongText || state.used + size - before > state.memoryLimit))
			return nullptr;

		void *block = nullptr;
		if(size)
			block = realloc(old, size);
		else
			free(old);
		if(size && !block)
			return nullptr;

		// The unsigned difference may wrap, which still adds up: from 100 to 40 bytes, `used`
		// falls by 60.
		state.used += size - before;
		return block;
	}

	// Called after steps and at calls, since library functions can call each other without a step.
	static void CheckTime(lua_State *L, lua_Debug *event)
	{
		if(event->event == LUA_HOOKCOUNT ? !CpuBudget::IsOver() : !CpuBudget::CountStep())
			return;

		// The functions that report the error may still run.
		lua_getinfo(L, "f", event);
		lua_CFunction called = lua_tocfunction(L, -1);
		lua_pop(L, 1);
		if(event->event != LUA_HOOKCOUNT && (called == &Explain || called == &LuaLibrary::HandleError))
			return;

		luaL_where(L, 0);
		lua_pushstring(L, "expected an end: it has run for too long");
		lua_concat(L, 2);
		lua_error(L);
	}

	// The message handler of lua_pcall. It runs before the stack is unwound, so the failed calls
	// can still be listed; level 1 leaves out this function itself.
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

	// Reads source code only, since compiled code could do anything. The size is limited, since long code takes long to compile.
	static int Read(lua_State *L, string_view chunk, const Text &name)
	{
		if(chunk.size() > Limits::SCRIPT_TEXT_BYTES) {
			lua_pushstring(L, "expected a shorter script");
			// Fails just as lua_load does, with a status and a message on the stack, so callers
			// treat both alike.
			return LUA_ERRSYNTAX;
		}
		return lua_load(L, &ReadPiece, &chunk, name.c_str(), "t");
	}

	static const char *ReadPiece(lua_State *L, void *rest, size_t *size)
	{
		// The hook does not run while Lua compiles, so the time is checked before each piece.
		// 10000 bytes come as 4096, 4096 and 1808; an empty piece then ends the text.
		constexpr size_t PIECE_BYTES = 4096;
		if(CpuBudget::IsOver())
			luaL_error(L, "expected a simpler script");
		auto &text = *static_cast<string_view *>(rest);
		const string_view piece = text.substr(0, PIECE_BYTES);
		text.remove_prefix(piece.size());
		*size = piece.size();
		return piece.data();
	}

	static void GiveOwnGlobals(lua_State *L)
	{
		LuaLibrary::PushPageGlobals(L);
		// The first upvalue of a compiled chunk is _ENV, the table in which it looks up its
		// globals.
		lua_setupvalue(L, -2, 1);
	}

	// "app.Shop" is the file "app/Shop".
	static int Search(lua_State *L)
	{
		const Text name = luaL_checkstring(L, 1);
		Text path = name;
		ranges::replace(path, '.', '/');
		optional<Text> chunk = static_cast<LuaState &>(LuaHost::Of(L)).loader(path);
		if(!chunk) {
			// As a searcher of `require`, it returns a text when it finds nothing, and otherwise
			// the chunk with a value that is passed to it.
			lua_pushfstring(L, "no file '%s'", path.c_str());
			return 1;
		}

		if(Read(L, *chunk, "@" + path))
			return lua_error(L);
		GiveOwnGlobals(L);
		lua_pushstring(L, path.c_str());
		return 2;
	}

	static int Load(lua_State *L)
	{
		size_t size;
		const char *chunk = luaL_checklstring(L, 1, &size);
		// Must be known before Read pushes its result: after three arguments, the compiled chunk
		// itself would be at index 4.
		const bool hasGlobals = !lua_isnoneornil(L, 4);

		if(Read(L, {chunk, size}, luaL_optstring(L, 2, chunk))) {
			// The script gets nil and the mistake.
			luaL_pushfail(L);
			lua_insert(L, -2);
			return 2;
		}
		if(hasGlobals) {
			lua_pushvalue(L, 4);
			lua_setupvalue(L, -2, 1);
		}
		return 1;
	}
};

LuaState::LuaState(Loader loader) : loader(std::move(loader))
{
	// The steps between two looks at the clock. A single step may compare texts of the maximum length.
	constexpr int STEPS_PER_CHECK = 1000;
	main = lua_newstate(&Calls::Allocate, this);
	if(!main)
		throw Error("no memory for scripts");
	runningState = main;
	*static_cast<LuaHost **>(lua_getextraspace(main)) = this;
	// New coroutines inherit this hook and a copy of the extra space, through which LuaHost::Of
	// finds this object. Both are therefore set before any script runs.
	lua_sethook(main, &Calls::CheckTime, LUA_MASKCOUNT | LUA_MASKCALL, STEPS_PER_CHECK);
	RunProtected([](lua_State *L) { LuaLibrary::Open(L, LuaValues::Protected<&Calls::Search>, LuaValues::Protected<&Calls::Load>); });
}

// Each LuaRef holds its host, so the state closes only after the last of them is gone. Closing
// still calls Allocate, which needs `used`.
LuaState::~LuaState() { lua_close(main); }

void LuaState::AddNamespace(const Text &name)
{
	// With "Rivu", the first use of Rivu.Node calls FindClass('Rivu.Node') and stores the result
	// in the table, so later uses skip __index. The name is pasted into the code and must be a
	// valid Lua name.
	Run(name +
			" = setmetatable({}, { __metatable = false, __index = function(self, key)\n"
			"local found = FindClass('" +
			name + ".' .. key) or error('no class " + name + ".' .. key, 2)\nrawset(self, key, found) return found end })",
		"=" + name);
}

void LuaState::Run(const Text &chunk, const Text &name)
{
	RunProtected([&](lua_State *L) {
		if(Calls::Read(L, chunk, name))
			lua_error(L);
		lua_call(L, 0, 0);
	});
}

void LuaState::RunFile(const Text &path) { Run(Load(path), "@" + path); }

void LuaState::Seal() { RunProtected(&LuaLibrary::Seal); }

Obj<LuaRef> LuaState::RunPage(const Text &path, const Text &prefix, const Json &names)
{
	Text chunk = prefix + Load(path);
	Obj<LuaRef> page;
	RunProtected([&](lua_State *L) {
		if(Calls::Read(L, chunk, "@" + path))
			lua_error(L);

		LuaLibrary::PushPageGlobals(L);
		for(const Json::Member &member : names.Members()) {
			LuaValues::Push(L, member.value);
			lua_setfield(L, -2, member.name.c_str());
		}

		// Made before the chunk runs, while the table is still on the stack. Its owner is the
		// budget that the host has now; End needs the same one.
		page = LuaRef::Make(L, -1);
		lua_setupvalue(L, -2, 1);
		lua_call(L, 0, 0);
	});
	return page;
}

void LuaState::End(const Obj<CpuBudget> &page)
{
	RunProtected([&](lua_State *L) {
		// Comes first, since the registry would otherwise keep the page's functions, and the
		// globals they use, alive through both collections.
		LuaRef::ReleaseAll(L, page);
		// The first round releases the game's objects, the second one frees the userdata that held them.
		lua_gc(L, LUA_GCCOLLECT);
		lua_gc(L, LUA_GCCOLLECT);
	});
}

void LuaState::Forget(const Text &prefix)
{
	RunProtected([&](lua_State *L) { LuaLibrary::ForgetModules(L, prefix); });
}

Variant LuaState::Get(const Text &path, const Obj<LuaRef> &page)
{
	Variant found;
	RunProtected([&](lua_State *L) {
		// ToVariant would copy a table; a LuaRef leads to the table itself.
		if(Find(L, path, page))
			found = lua_istable(L, -1) ? Variant(LuaRef::Make(L, -1)) : LuaValues::ToVariant(L, -1);
	});
	return found;
}

void LuaState::Set(const Text &path, const Variant &value)
{
	RunProtected([&](lua_State *L) {
		// "shop.items" finds "shop" and sets "items" in it. Without a dot, npos + 1 is 0, so the
		// whole path is the name.
		const size_t dot = path.rfind('.');
		if(dot == Text::npos)
			lua_pushglobaltable(L);
		else if(!Find(L, path.substr(0, dot), {}))
			throw KeyError("no table " + path.substr(0, dot));
		LuaValues::Push(L, value);
		lua_setfield(L, -2, path.substr(dot + 1).c_str());
	});
}

bool LuaState::Call(const Text &path, const Args &args, const Obj<LuaRef> &page)
{
	bool isThere = false;
	RunProtected([&](lua_State *L) {
		// A table with __call does not count as a function here. Errors inside the function are
		// thrown, not returned as false.
		isThere = Find(L, path, page) && lua_isfunction(L, -1);
		if(!isThere)
			return;
		luaL_checkstack(L, args.Size() + 5, nullptr);
		for(const Variant &arg : args)
			LuaValues::Push(L, arg);
		lua_call(L, args.Size(), 0);
	});
	return isThere;
}

Variant LuaState::CallStored(int registryIndex, const Args &args)
{
	Variant result;
	RunProtected([&](lua_State *L) {
		lua_rawgeti(L, LUA_REGISTRYINDEX, registryIndex);
		luaL_checkstack(L, args.Size() + 5, nullptr);
		for(const Variant &arg : args)
			LuaValues::Push(L, arg);
		lua_call(L, args.Size(), 1);
		result = LuaValues::ToVariant(L, -1);
	});
	return result;
}

optional<Text> LuaState::FindMistake(const Text &chunk, const Text &name)
{
	// Compiles in a separate state and runs nothing, so the scripts' memory count and globals stay
	// as they are.
	unique_ptr<lua_State, void (*)(lua_State *)> L(luaL_newstate(), &lua_close);
	if(!L || !luaL_loadbufferx(L.get(), chunk.data(), chunk.size(), ("@" + name).c_str(), "t"))
		return nullopt;
	return lua_tostring(L.get(), -1);
}

void LuaState::RunProtected(const function<void(lua_State *)> &step)
{
	// The step may drop the last other reference to this state. Declared first, this one is
	// released last, after `running` has written to the state.
	Obj<LuaState> held(this);
	struct RunningCall {
		explicit RunningCall(LuaState &state) : state(state), L(state.runningState), call(*state.budget) {}
		// Restores the outer call's state however this one ends, even if an error left
		// runningState at a coroutine.
		~RunningCall() { state.runningState = L; }
		LuaState &state;
		lua_State *L;
		CpuBudget::ScriptCall call;
	} running(*this);

	lua_State *L = runningState;
	exception_ptr failure;
	function<void(lua_State *)> guarded = [&](lua_State *in) {
		try {
			step(in);
		}
		catch(const exception &) {
			// An exception must not pass through Lua's own frames, so it waits here until
			// lua_pcall has returned.
			failure = current_exception();
		}
	};

	// Reports failure by its result. luaL_checkstack would raise a Lua error, which may have no
	// handler before lua_pcall.
	if(!lua_checkstack(L, 20))
		throw LimitError("expected an end of calls within calls");
	lua_pushcfunction(L, &Calls::Explain);
	lua_pushcfunction(L, &Calls::Step);
	lua_pushlightuserdata(L, &guarded);
	const int status = lua_pcall(L, 1, 0, -3);

	Text message;
	if(status)
		message = lua_tostring(L, -1) ? lua_tostring(L, -1) : "no memory";
	// Explain is still on the stack, and after a failure the message too. The message was copied
	// first, since Lua may free a popped text.
	lua_pop(L, status ? 2 : 1);
	if(failure)
		rethrow_exception(failure);
	if(status)
		ThrowLuaError(status, message);
}

Text LuaState::Load(const Text &path) const
{
	optional<Text> chunk = loader(path);
	if(!chunk)
		throw NoneError("no script " + path);
	return *chunk;
}

// Pushes the value; false when a part of the path is missing.
bool LuaState::Find(lua_State *L, const Text &path, const Obj<LuaRef> &page)
{
	// The globals of an ended page are pushed as nil, so nothing is found in them.
	if(page)
		LuaValues::Push(L, page);
	else
		lua_pushglobaltable(L);

	// For "shop.items", the parts are 0 to 4 and 5 to 10; then `from` is 11 and the loop ends. The
	// tables passed on the way stay below the value until the step returns.
	for(size_t from = 0, to; from <= path.size(); from = to + 1) {
		to = min(path.find('.', from), path.size());
		if(!lua_istable(L, -1) && !lua_isuserdata(L, -1))
			return false;
		lua_pushlstring(L, path.data() + from, to - from);
		lua_gettable(L, -2);
	}
	return !lua_isnil(L, -1);
}
}
