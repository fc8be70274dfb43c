// How values pass between Lua and the game.
//
// Numbers, truths, texts and nil are the same on both sides. Lists, documents and objects stay where they are, and a
// script works on the very same ones:
//
//     args[1]   #args   for i, v in ipairs(args)       lists count from 1
//     message.result.count                             documents
//     label.text = "Hello"   node:Find("a/b")          fields, properties and methods of objects
//     Rivu.Me.userId   Rivu.Popup.Show("a", "b")       what belongs to a class itself
//     button.onClick = function() ... end              adds a listener; nil removes all
//
// An object that is gone reads as nil; one that was kept and went since then is an error when it is touched, which
// IsGone(object) tells before. A table goes over as a copy: a list when it counts from 1, else a document.
#pragma once

#include "LuaState.h"

namespace Engine {
class LuaBox {
public:
	static void Push(lua_State *L, const Box &box);
	static void Push(lua_State *L, const class Class &c);
	static Box At(lua_State *L, int index, int depth = 0);
	static Obj<LuaRef> Keep(lua_State *L, int index);
	static void Open(lua_State *L);

	static LuaState &StateOf(lua_State *L);
	// A function for scripts: what fails in it is an error of theirs.
	template <int (*FUNCTION)(lua_State *)> static int Safe(lua_State *L) { return Guard(L, FUNCTION); }

	// Where the state keeps what compiled code holds.
	static inline char kept;

private:
	static int Guard(lua_State *L, int (*function)(lua_State *));
};
}
