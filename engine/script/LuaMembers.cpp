/*
 * Connects scripts to the game's classes through two metatables, one for objects and values and
 * one for classes, and adds some global functions. A read looks the name up in the Class at that
 * moment: data comes back as a value, while a method or static function comes back as a closure
 * that holds the name and looks it up again when called. ObjectIn turns a script's value into an
 * object, and ArgsFrom collects the arguments of a call. Mistakes are thrown as C++ exceptions, so
 * Lua gets these functions wrapped in LuaValues::Protected.
 */
#include "LuaMembers.h"

#include "LuaValues.h"
#include "engine/core/Limits.h"
#include "engine/core/RunGuarded.h"
#include "engine/scene/Lifecycle.h"

#include <lua.hpp>

using namespace std;

namespace Engine {
namespace {
	// Returns a single value to the script.
	int PushResult(lua_State *L, const Variant &value)
	{
		LuaValues::Push(L, value);
		return 1;
	}

	// A Handle is looked up anew on each use, since its object may have gone in the meantime.
	// Vectors, colours and other plain values are no objects and end in the CastError.
	Shared &ObjectIn(const Variant &variant)
	{
		if(variant.Is<Handle>())
			return Object::Require(variant.As<Handle>());
		if(!variant.Is<Obj<Shared>>())
			throw CastError("expected an object, got " + variant.ToText());
		return *variant.As<Obj<Shared>>();
	}

	// Takes the stack from `first` to the top. With `first` 2 and `least` 3, a call like
	// object:Method(7) gives 7, nil, nil. Arguments beyond `least` are passed on as well.
	Args ArgsFrom(lua_State *L, int first, int least)
	{
		Args args;
		for(int i = first; i <= lua_gettop(L); ++i)
			args.Add(LuaValues::ToVariant(L, i));
		// Missing arguments are nil.
		while(args.Size() < least)
			args.Add({});
		return args;
	}

	// Finds the method by name, since a script may call it on any object.
	int CallObject(lua_State *L)
	{
		const Text name = LuaValues::TextAt(L, lua_upvalueindex(1));
		Shared &target = ObjectIn(LuaValues::VariantAt(L, 1));
		// Keeps the target alive until the call returns, even if the method drops the last other
		// reference to it.
		Obj<Shared> held(&target);
		const Class &type = Class::Of(target);

		// The object is argument 1 and does not count: node:Find("a/b") has a top of 2 and looks
		// for a method with one argument.
		const Method *method = type.FindMethod(name, lua_gettop(L) - 1);
		if(!method)
			throw KeyError(type.Name() + " has no method " + name);

		return PushResult(L, method->call(target, method->method, ArgsFrom(L, 2, method->parameters)));
	}

	int CallClass(lua_State *L)
	{
		// The call gets no number of parameters from the member, so the arguments are filled up
		// with nil to this many: three given ones are followed by five nils.
		constexpr int MAX_PARAMETERS = 8;
		const Class &type = **static_cast<const Class **>(lua_touserdata(L, lua_upvalueindex(1)));
		// Is not checked for nullptr, because PushMember makes this closure only for a member that
		// was found.
		const StaticMember *member = type.FindStatic(LuaValues::TextAt(L, lua_upvalueindex(2)));
		// In Rivu.Bag.inst:CanSell(3101) the class is the first argument.
		const int first = LuaValues::FindClass(L, 1) == &type ? 2 : 1;
		return PushResult(L, member->call(ArgsFrom(L, first, MAX_PARAMETERS)));
	}

	int PushMember(lua_State *L, const Class &c, const StaticMember &member)
	{
		if(member.call) {
			// CallClass relies on this order: the class is upvalue 1 and the name upvalue 2.
			LuaValues::Push(L, c);
			lua_pushstring(L, member.name.c_str());
			lua_pushcclosure(L, LuaValues::Protected<&CallClass>, 2);
		}
		else
			LuaValues::Push(L, member.get());
		return 1;
	}

	// There is no overload for Vec2. IndexObject passes one here by conversion, so its z is read
	// from the converted vector and raises no KeyError.
	float PartOf(const Vec3 &v, const Text &key)
	{
		if(key == "x")
			return v.x;
		if(key == "y")
			return v.y;
		if(key == "z")
			return v.z;
		throw KeyError("a vector has no " + key);
	}

	float PartOf(const Color &c, const Text &key)
	{
		if(key == "r")
			return c.r;
		if(key == "g")
			return c.g;
		if(key == "b")
			return c.b;
		if(key == "a")
			return c.a;
		throw KeyError("a colour has no " + key);
	}

	int IndexObject(lua_State *L)
	{
		const Variant &variant = LuaValues::VariantAt(L, 1);
		const Text key = LuaValues::TextAt(L, 2);
		// Vectors and colours have to be handled before ObjectIn, which would refuse them.
		if(variant.Is<Vec2>())
			return PushResult(L, PartOf(variant.As<Vec2>(), key));
		if(variant.Is<Vec3>())
			return PushResult(L, PartOf(variant.As<Vec3>(), key));
		if(variant.Is<Color>())
			return PushResult(L, PartOf(variant.As<Color>(), key));

		Shared &target = ObjectIn(variant);
		const Class &type = Class::Of(target);
		const Field *field = nullptr;

		// The first hit wins: property, readable field, method, static member, then the node of a
		// component. A field whose kind has no `get` is passed over, so the later lookups still
		// get their turn. An unknown name reads as nil, while WriteObject raises an error for it.
		if(const Accessor *property = type.FindProperty(key))
			LuaValues::Push(L, property->get.call(target, property->get.method, {}));
		else if((field = type.FindField(key)) && field->kind->get)
			LuaValues::Push(L, field->Get(target));
		else if(type.FindMethod(key)) {
			// The closure holds the name but not the object, so after local find = node.Find the
			// call find(other, "a") works on `other`.
			lua_pushvalue(L, 2);
			lua_pushcclosure(L, LuaValues::Protected<&CallObject>, 1);
		}
		else if(const StaticMember *member = type.FindStatic(key))
			PushMember(L, type, *member);
		else if(auto *component = dynamic_cast<Component *>(&target); component && key == "node")
			LuaValues::Push(L, component->node);
		else
			lua_pushnil(L);
		return 1;
	}

	// button.onClick = function() .. end adds a listener, nil removes all.
	void SetListener(lua_State *L, Shared &target, const Field &event)
	{
		if(lua_isnil(L, 3))
			return event.kind->clear(target, event.field);
		luaL_checktype(L, 3, LUA_TFUNCTION);
		Obj<LuaRef> function = LuaRef::Make(L, 3);
		// The LuaRef is handed to Callback beside the lambda. It is the same object for the same
		// function, which makes callbacks to that function equal.
		event.kind->bind(target, event.field, Callback<void(Args)>(function.Get(), [function = function.Get()](Args args) {
			// Call passes on an error of the script, and the event that triggers it is not the
			// place to receive it.
			RunGuarded("script", [&] { function->Call(args); });
		}));
	}

	int WriteObject(lua_State *L)
	{
		const Variant &variant = LuaValues::VariantAt(L, 1);
		const Text key = LuaValues::TextAt(L, 2);
		// Parts of vectors and colours cannot be written: v.x = 1 fails here, so a script assigns
		// a whole new vector.
		Shared &target = ObjectIn(variant);
		const Class &type = Class::Of(target);

		const Field *field = type.FindField(key);
		// Events come first, since they take a function to bind and not a value to store. Methods
		// are not among the names below, so a script cannot replace them.
		if(field && field->kind->tag == ValueKind::EVENT)
			SetListener(L, target, *field);
		else if(type.FindProperty(key) || field || type.FindStatic(key))
			SetMember(variant, key, LuaValues::ToVariant(L, 3));
		else
			throw KeyError(type.Name() + " has no " + key);
		return 0;
	}

	// Lua calls this for two userdata that are not the same one. They are equal when their
	// variants are, but as keys of a table they stay different, since Lua does not use __eq there.
	int AreSame(lua_State *L)
	{
		auto *a = LuaValues::FindVariant(L, 1);
		auto *b = LuaValues::FindVariant(L, 2);
		return PushResult(L, a && b && *a == *b);
	}

	int DescribeObject(lua_State *L)
	{
		const Variant &variant = LuaValues::VariantAt(L, 1);
		// Has to come before ObjectIn, which requires that the object still exists.
		if(variant.Is<Handle>() && !Object::Find(variant.As<Handle>()))
			return PushResult(L, "gone");
		const bool isObject = variant.Is<Handle>() || variant.Is<Obj<Shared>>();
		return PushResult(L, isObject ? Class::Of(ObjectIn(variant)).Name() : variant.ToText());
	}

	int IndexClass(lua_State *L)
	{
		const Class &type = LuaValues::ClassAt(L, 1);
		const Text name = LuaValues::TextAt(L, 2);
		const StaticMember *member = type.FindStatic(name);
		// Scripts use the class itself as the instance of a singleton.
		if(member)
			return PushMember(L, type, *member);

		// A static member of this name was found above and takes precedence. Otherwise
		// Rivu.Bag.inst is Rivu.Bag itself, and CallClass later skips it as the first argument of
		// inst:CanSell(3101).
		if(name == "inst" || name == "Inst")
			lua_pushvalue(L, 1);
		else if(const Class *nested = Class::ByName(type.Name() + "." + name))
			LuaValues::Push(L, *nested);
		else
			throw KeyError(type.Name() + " has no " + name);
		return 1;
	}

	int WriteClass(lua_State *L)
	{
		const Text name = LuaValues::TextAt(L, 2);
		if(name == "inst")
			throw KeyError("no script replaces the " + LuaValues::ClassAt(L, 1).Name());
		SetStatic(LuaValues::ClassAt(L, 1).Name(), name, LuaValues::ToVariant(L, 3));
		return 0;
	}

	// Creates a record: Rivu.MonoPolyRewardItem(). Nodes and components come from templates only.
	int MakeRecord(lua_State *L)
	{
		const Class &type = LuaValues::ClassAt(L, 1);
		// Lua passes the called class as argument 1. Further arguments of the call are ignored.
		if(type.IsA(ClassOf<Component>()) || type.IsA(ClassOf<Node>()))
			throw KeyError("no script makes a " + type.Name());
		return PushResult(L, type.Create());
	}

	int DescribeClass(lua_State *L) { return PushResult(L, LuaValues::ClassAt(L, 1).Name()); }

	int FindClass(lua_State *L)
	{
		const Class *type = Class::ByName(LuaValues::TextAt(L, 1));
		if(!type)
			return PushResult(L, nullptr);
		LuaValues::Push(L, *type);
		return 1;
	}

	// FindPart(node, "btnTake", "Button"), FindPart(node, "btnTake") for the node itself; nil when it isn't there.
	int FindPart(lua_State *L)
	{
		Shared &target = ObjectIn(LuaValues::VariantAt(L, 1));
		auto *component = dynamic_cast<Component *>(&target);
		// A component stands for its node, so a search can begin at either.
		Ref<Node> node = component ? component->node : Ref<Node>(dynamic_cast<Node *>(&target));
		if(Text path = luaL_optstring(L, 2, ""); !path.empty())
			node = node->Find(path);
		if(!node || lua_isnoneornil(L, 3))
			return PushResult(L, node);

		const Class *type = Class::ByName(LuaValues::TextAt(L, 3));
		// An unknown class is an error, while a part that is missing was answered with nil above.
		if(!type)
			throw KeyError("no class " + LuaValues::TextAt(L, 3));
		return PushResult(L, FindComponent(*node, *type));
	}

	int IsDestroyed(lua_State *L)
	{
		auto *variant = LuaValues::FindVariant(L, 1);
		const bool wasDestroyed = variant && variant->Is<Handle>() && !Object::Find(variant->As<Handle>());
		// nil counts as destroyed because a gone object reads as nil. Numbers, texts and records
		// give false.
		return PushResult(L, wasDestroyed || lua_isnil(L, 1));
	}

	int DestroyObject(lua_State *L)
	{
		auto *variant = LuaValues::FindVariant(L, 1);
		// nil and values that are no variants leave this null, and then nothing happens.
		Ref<Object> object = variant ? variant->As<Ref<Object>>() : nullptr;
		auto *component = dynamic_cast<Component *>(object.Get());
		const Ref<Node> node = component ? component->node : Ref<Node>(dynamic_cast<Node *>(object.Get()));
		// A component is judged by its node. Nodes outside of the scene and those that the scene
		// itself owns are refused; objects that are neither node nor component skip this check.
		if(node && (!node->BelongsToScene() || Lifecycle::IsScenesOwn(*node)))
			throw KeyError("no script ends " + (component ? Class::Of(*component).Name() : node->name));
		if(object)
			Destroy(object, float(luaL_optnumber(L, 2, 0)));
		return 0;
	}

	// Vec(1, 2), Vec(1, 2, 3)
	int MakeVec(lua_State *L)
	{
		auto number = [&](int i) { return float(luaL_checknumber(L, i)); };
		const float x = number(1);
		const float y = number(2);
		// The number of arguments decides and not their values: Vec(1, 2, nil) has three and fails
		// at the third.
		return lua_gettop(L) > 2 ? PushResult(L, Vec3{x, y, number(3)}) : PushResult(L, Vec2{x, y});
	}

	int MakeColor(lua_State *L)
	{
		// Missing parts are 1, so Colour(1, 0, 0) is an opaque red and Colour() is white.
		auto part = [&](int i) { return float(luaL_optnumber(L, i, 1)); };
		return PushResult(L, Color{part(1), part(2), part(3), part(4)});
	}

	// Parses a JSON text, such as a message of the server; WriteJson does the reverse.
	int ReadJson(lua_State *L)
	{
		size_t size;
		const char *text = luaL_checklstring(L, 1, &size);
		// The size is checked before parsing, so a text that is too long costs no work.
		if(size > Limits::GIVEN_DOCUMENT_BYTES)
			throw RangeError("expected a shorter document");
		return PushResult(L, Json::Parse({text, size}));
	}

	int WriteJson(lua_State *L) { return PushResult(L, Json::FromValue(LuaValues::ToVariant(L, 1)).Dump()); }
}

void LuaMembers::Open(lua_State *L)
{
	// Lua frees the memory of a userdata without running C++ destructors, so objects need __gc. A
	// class userdata holds a mere pointer and has none.
	constexpr luaL_Reg OBJECTS[] = {
		{"__index", LuaValues::Protected<&IndexObject>},
		{"__newindex", LuaValues::Protected<&WriteObject>},
		{"__eq", LuaValues::Protected<&AreSame>},
		{"__tostring", LuaValues::Protected<&DescribeObject>},
		{"__gc", LuaValues::Protected<&LuaValues::Free>},
		{nullptr, nullptr},
	};
	constexpr luaL_Reg CLASSES[] = {
		{"__index", LuaValues::Protected<&IndexClass>},
		{"__newindex", LuaValues::Protected<&WriteClass>},
		{"__call", LuaValues::Protected<&MakeRecord>},
		{"__tostring", LuaValues::Protected<&DescribeClass>},
		{nullptr, nullptr},
	};

	// luaL_newmetatable stores each table in the registry under its name, where it can be found
	// again for new userdata.
	for(const auto &[name, functions] : {pair{LuaValues::OBJECT, OBJECTS}, pair{LuaValues::CLASS, CLASSES}}) {
		luaL_newmetatable(L, name);
		luaL_setfuncs(L, functions, 0);
		// Hides the metatables from scripts.
		lua_pushboolean(L, 0);
		lua_setfield(L, -2, "__metatable");
		lua_pop(L, 1);
	}

	constexpr luaL_Reg GLOBALS[] = {
		{"FindClass", LuaValues::Protected<&FindClass>},
		{"FindPart", LuaValues::Protected<&FindPart>},
		{"IsDestroyed", LuaValues::Protected<&IsDestroyed>},
		{"Destroy", LuaValues::Protected<&DestroyObject>},
		{"Vec", LuaValues::Protected<&MakeVec>},
		{"Colour", LuaValues::Protected<&MakeColor>},
		{"ReadJson", LuaValues::Protected<&ReadJson>},
		{"WriteJson", LuaValues::Protected<&WriteJson>},
		{nullptr, nullptr},
	};
	// Has to happen before LuaLibrary::Seal for each page to get its own copies of these names.
	lua_pushglobaltable(L);
	luaL_setfuncs(L, GLOBALS, 0);
	lua_pop(L, 1);
}
}
