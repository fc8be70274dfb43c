// How values pass between Lua and the game.
//
// Numbers, truths, texts and nil are the same on both sides. Lists, documents and objects stay where they are, and a
// script works on the very same ones:
//
//     args[1]   #args   for i, v in ipairs(args)       lists count from 1
//     message.result.count                             documents
//     label.text = "Hello"   node:Find("a/b")          fields, properties and methods of objects
//     Rivu.Me.userId   Rivu.Popup.Show("a", "b")       what belongs to a class itself
//     Rivu.MonoPolyRewardItem()                        makes a record
//     button.onClick = function() ... end              adds a listener; nil removes all
//
// An object that is gone reads as nil; one that was kept and went since then is an error when it is touched, which
// IsGone(object) tells before. A table goes over as a copy: a list when it counts from 1, else a document.
#pragma once

#include "Box.h"

struct lua_State;

namespace Engine {
// The state that values pass into.
class LuaHost : public Shared {
public:
	// Every touch of the state happens in here: Lua's errors become ours, and ours Lua's.
	virtual void Do(const std::function<void(lua_State *)> &step) = 0;
	// Work that a script has done outside of its own steps. Fails when it has done enough.
	virtual void Count(int64_t steps) = 0;

	// The one that runs: a script may have begun another one beside it.
	lua_State *now = nullptr;

	// The time until now was the script's own, or that of what it has called: a window that opens may take its time.
	void Pass(bool isOwn);
	double spent = 0;

protected:
	std::chrono::steady_clock::time_point since;
};

// A function or a table of a script, for as long as compiled code needs it. The same one is always the same object, so
// callbacks to it are equal.
class LuaRef : public Shared {
public:
	~LuaRef() override;
	// An error in the script is an error of the call.
	Box Call(const Args &args) const;

private:
	friend class LuaBox;
	LuaRef(LuaHost &state, int place) : state(&state), place(place) {}
	Obj<LuaHost> state;
	int place;
};

class LuaBox {
public:
	static void Push(lua_State *L, const Box &box);
	static void Push(lua_State *L, const class Class &c);
	static Box At(lua_State *L, int index, int depth = 0);
	static Obj<LuaRef> Keep(lua_State *L, int index);
	static void Open(lua_State *L);

	static LuaHost &StateOf(lua_State *L);
	// A function for scripts: what fails in it is an error of theirs.
	template <int (*FUNCTION)(lua_State *)> static int Safe(lua_State *L) { return Guard(L, FUNCTION); }

private:
	static int Guard(lua_State *L, int (*function)(lua_State *));
};
}
