// How values pass between Lua and the game.
//
// Numbers, booleans, texts and nil are the same on both sides. Lists and documents become tables, which are copies; a table becomes a
// list when its keys count from 1 or it is empty, else a document. Objects are not copied:
//
//     label.text = "Hello"   node:Find("a/b")          fields, properties and methods of objects
//     Rivu.Me.userId   Rivu.Popup.Show("a", "b")       static members of a class
//     Rivu.MonoPolyRewardItem()                        creates a record
//     button.onClick = function() ... end              adds a listener; nil removes all
//
// A destroyed object reads as nil. Using one that a script has kept is an error;
// IsGone(object) tells beforehand.
#pragma once

#include "CpuBudget.h"
#include "Node.h"
#include "Variant.h"

struct lua_State;

namespace Engine {
class LuaHost : public Shared {
public:
	// Every use of the state runs in here: errors of Lua become exceptions, and exceptions become errors of Lua.
	virtual void RunProtected(const std::function<void(lua_State *)> &step) = 0;

	// The running coroutine, or the main state.
	lua_State *runningState = nullptr;
	// The processor time that is left for the page whose script runs.
	Obj<CpuBudget> budget = New<CpuBudget>();
};

// Keeps a function or table of a script alive for compiled code. The same value always has the same LuaRef, so that
// callbacks to it are equal.
class LuaRef : public Shared {
public:
	~LuaRef() override;
	// An error in the script is thrown here. Does nothing when the script was ended.
	Variant Call(const Args &args) const;

private:
	friend class LuaValues;
	LuaRef(LuaHost &host, int registryIndex) : host(&host), owner(host.budget), registryIndex(registryIndex) {}
	Obj<LuaHost> host;
	// The budget of the page that the value comes from; it stands for that page.
	Obj<CpuBudget> owner;
	int registryIndex;
};

class LuaValues {
public:
	static void Push(lua_State *L, const Variant &variant);
	static void Push(lua_State *L, const class Class &c);
	static Variant ToVariant(lua_State *L, int index);
	static Obj<LuaRef> MakeRef(lua_State *L, int index);
	// Releases all values that a page has given away.
	static void ReleaseRefs(lua_State *L, const Obj<CpuBudget> &owner);
	static void RegisterGlobals(lua_State *L);

	static LuaHost &HostOf(lua_State *L);
	// Wraps a function for scripts: its exceptions become errors of Lua.
	template <int (*FUNCTION)(lua_State *)> static int Protected(lua_State *L) { return Guard(L, FUNCTION); }

private:
	static int Guard(lua_State *L, int (*function)(lua_State *));
};
}
