// How values pass between Lua and the game.
//
// Numbers, truths, texts and nil are the same on both sides. Lists and documents go over as tables, which are copies; a table goes back
// as a list when it counts from 1 or is empty, else as a document. Objects stay where they are, and a script works on the very same ones:
//
//     label.text = "Hello"   node:Find("a/b")          fields, properties and methods of objects
//     Rivu.Me.userId   Rivu.Popup.Show("a", "b")       what belongs to a class itself
//     Rivu.MonoPolyRewardItem()                        makes a record
//     button.onClick = function() ... end              adds a listener; nil removes all
//
// An object that is gone reads as nil; one that was kept and went since then is an error when it is touched, which
// IsGone(object) tells before.
#pragma once

#include "CpuBudget.h"
#include "Box.h"
#include "Node.h"

struct lua_State;

namespace Engine {
// The state that values pass into.
class LuaHost : public Shared {
public:
	// Every touch of the state happens in here: Lua's errors become ours, and ours Lua's.
	virtual void Do(const std::function<void(lua_State *)> &step) = 0;

	// The one that runs: a script may have begun another one beside it.
	lua_State *now = nullptr;
	// Whoever runs now pays for it.
	Obj<CpuBudget> budget = New<CpuBudget>();
};

// A function or a table of a script, for as long as compiled code needs it. The same one is always the same object, so
// callbacks to it are equal.
class LuaRef : public Shared {
public:
	~LuaRef() override;
	// An error in the script is an error of the call. Nothing comes of it when its script was ended.
	Box Call(const Args &args) const;

private:
	friend class LuaValues;
	LuaRef(LuaHost &state, int place) : state(&state), owner(state.budget), place(place) {}
	Obj<LuaHost> state;
	// Who gave it away.
	Obj<CpuBudget> owner;
	int place;
};

class LuaValues {
public:
	static void Push(lua_State *L, const Box &box);
	static void Push(lua_State *L, const class Class &c);
	static Box At(lua_State *L, int index);
	static Obj<LuaRef> Keep(lua_State *L, int index);
	// All that a script has given away, whoever holds it.
	static void Drop(lua_State *L, const Obj<CpuBudget> &owner);
	static void Open(lua_State *L);
	// Neither what outlives the scenes nor the scene itself, which are none of a script's business.
	static bool BelongsToScene(const Node &node);

	static LuaHost &StateOf(lua_State *L);
	// A function for scripts: what fails in it is an error of theirs.
	template <int (*FUNCTION)(lua_State *)> static int Safe(lua_State *L) { return Guard(L, FUNCTION); }

private:
	static int Guard(lua_State *L, int (*function)(lua_State *));
};
}
