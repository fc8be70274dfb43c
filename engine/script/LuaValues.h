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
// IsDestroyed(object) tells beforehand.
#pragma once

#include "LuaRef.h"
#include "engine/scene/Node.h"

namespace Engine {
class Class;

class LuaValues {
public:
	// Once for each state.
	static void Open(lua_State *L);
	static void Push(lua_State *L, const Variant &variant);
	static void Push(lua_State *L, const Class &c);
	static Variant ToVariant(lua_State *L, int index);

	// The userdata of the game's values and classes; none when the script's value is something else.
	static Variant *FindVariant(lua_State *L, int index);
	static const Class *FindClass(lua_State *L, int index);
	// Like FindVariant and FindClass, but anything else is an error.
	static Variant &VariantAt(lua_State *L, int index);
	static const Class &ClassAt(lua_State *L, int index);
	static Text TextAt(lua_State *L, int index);

	// The metatables of both kinds of userdata.
	static constexpr const char *OBJECT = "object", *CLASS = "class";
	// Ends a value that Lua has collected.
	static int Free(lua_State *L);

	// Wraps a function for scripts: its exceptions become errors of Lua.
	template <int (*FUNCTION)(lua_State *)> static int Protected(lua_State *L) { return Guard(L, FUNCTION); }

private:
	static int Guard(lua_State *L, int (*function)(lua_State *));
};
}
