#include "LuaValues.h"

#include "Component.h"
#include "Limits.h"

#include <lua.hpp>

using namespace std;

namespace Engine {
namespace {
	// The kinds of userdata.
	constexpr const char *OBJECT = "object";
	constexpr const char *CLASS = "class";

	// The registry has three tables, each under the address of one of these variables.
	// The userdata of objects.
	char objectTableKey;
	// The userdata of classes.
	char classTableKey;
	// Each LuaRef, by its value.
	char refTableKey;

	// Returns a single value to the script.
	int PushResult(lua_State *L, const Variant &value)
	{
		LuaValues::Push(L, value);
		return 1;
	}

	Variant &VariantAt(lua_State *L, int i) { return *static_cast<Variant *>(luaL_checkudata(L, i, OBJECT)); }
	const Class &ClassAt(lua_State *L, int i) { return **static_cast<const Class **>(luaL_checkudata(L, i, CLASS)); }

	Text TextAt(lua_State *L, int i)
	{
		size_t size;
		const char *text = luaL_checklstring(L, i, &size);
		if(size > Limits::GIVEN_TEXT_BYTES)
			throw RangeError("expected a shorter text");
		return {text, size};
	}

	Shared &ObjectIn(const Variant &variant)
	{
		if(variant.Is<Handle>())
			return Object::Demand(variant.As<Handle>());
		if(!variant.Is<Obj<Shared>>())
			throw CastError("expected an object, got " + variant.ToText());
		return *variant.As<Obj<Shared>>();
	}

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
		const Text name = TextAt(L, lua_upvalueindex(1));
		Shared &target = ObjectIn(VariantAt(L, 1));
		Obj<Shared> held(&target);
		const Class &type = Class::Of(target);

		const Method *method = type.FindMethod(name, lua_gettop(L) - 1);
		if(!method)
			throw KeyError(type.Name() + " has no method " + name);

		return PushResult(L, method->call(target, method->method, ArgsFrom(L, 2, method->parameters)));
	}

	int CallClass(lua_State *L)
	{
		constexpr int MAX_PARAMETERS = 8;
		const Class &type = **static_cast<const Class **>(lua_touserdata(L, lua_upvalueindex(1)));
		const StaticMember *member = type.FindStatic(TextAt(L, lua_upvalueindex(2)));
		// In Rivu.Bag.inst:CanSell(3101) the class is the first argument.
		auto *self = static_cast<const Class **>(luaL_testudata(L, 1, CLASS));
		return PushResult(L, member->call(member->function, ArgsFrom(L, self && *self == &type ? 2 : 1, MAX_PARAMETERS)));
	}

	int PushMember(lua_State *L, const Class &c, const StaticMember &member)
	{
		if(member.call) {
			LuaValues::Push(L, c);
			lua_pushstring(L, member.name.c_str());
			lua_pushcclosure(L, LuaValues::Protected<&CallClass>, 2);
		}
		else
			LuaValues::Push(L, member.get(member.address));
		return 1;
	}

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
		const Variant &variant = VariantAt(L, 1);
		const Text key = TextAt(L, 2);
		if(variant.Is<Vec2>())
			return PushResult(L, PartOf(variant.As<Vec2>(), key));
		if(variant.Is<Vec3>())
			return PushResult(L, PartOf(variant.As<Vec3>(), key));
		if(variant.Is<Color>())
			return PushResult(L, PartOf(variant.As<Color>(), key));

		Shared &target = ObjectIn(variant);
		const Class &type = Class::Of(target);
		const Field *field = nullptr;

		if(const Accessor *property = type.FindProperty(key))
			LuaValues::Push(L, property->get.call(target, property->get.method, {}));
		else if((field = type.FindField(key)) && field->kind->get)
			LuaValues::Push(L, field->Get(target));
		else if(type.FindMethod(key)) {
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

	int WriteObject(lua_State *L)
	{
		const Variant &variant = VariantAt(L, 1);
		const Text key = TextAt(L, 2);
		Shared &target = ObjectIn(variant);
		const Class &type = Class::Of(target);

		if(const Field *event = type.FindField(key); event && event->kind->tag == ValueKind::EVENT) {
			if(lua_isnil(L, 3))
				event->kind->clear(target, event->field);
			else {
				luaL_checktype(L, 3, LUA_TFUNCTION);
				Obj<LuaRef> function = LuaValues::MakeRef(L, 3);
				event->kind->bind(target, event->field, Callback<void(Args)>(function.Get(), [function = function.Get()](Args args) {
					RunGuarded("script", [&] { function->Call(args); });
				}));
			}
		}
		else if(type.FindProperty(key) || event || type.FindStatic(key))
			SetMember(variant, key, LuaValues::ToVariant(L, 3));
		else
			throw KeyError(type.Name() + " has no " + key);
		return 0;
	}

	int AreSame(lua_State *L)
	{
		auto *a = static_cast<Variant *>(luaL_testudata(L, 1, OBJECT));
		auto *b = static_cast<Variant *>(luaL_testudata(L, 2, OBJECT));
		return PushResult(L, a && b && *a == *b);
	}

	int DescribeObject(lua_State *L)
	{
		const Variant &variant = VariantAt(L, 1);
		if(variant.Is<Handle>() && !Object::Find(variant.As<Handle>()))
			return PushResult(L, "gone");
		const bool isObject = variant.Is<Handle>() || variant.Is<Obj<Shared>>();
		return PushResult(L, isObject ? Class::Of(ObjectIn(variant)).Name() : variant.ToText());
	}

	int Free(lua_State *L)
	{
		VariantAt(L, 1).~Variant();
		return 0;
	}

	int IndexClass(lua_State *L)
	{
		const Class &type = ClassAt(L, 1);
		const Text name = TextAt(L, 2);
		const StaticMember *member = type.FindStatic(name);
		// Scripts use the class itself as the instance of a singleton.
		if(member)
			return PushMember(L, type, *member);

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
		const Text name = TextAt(L, 2);
		if(name == "inst")
			throw KeyError("no script replaces the " + ClassAt(L, 1).Name());
		SetStatic(ClassAt(L, 1).Name(), name, LuaValues::ToVariant(L, 3));
		return 0;
	}

	// Creates a record: Rivu.MonoPolyRewardItem(). Nodes and components come from templates only.
	int MakeRecord(lua_State *L)
	{
		const Class &type = ClassAt(L, 1);
		if(type.IsA(ClassOf<Component>()) || type.IsA(ClassOf<Node>()))
			throw KeyError("no script makes a " + type.Name());
		Shared *created = type.Create();
		Variant record{Obj<Shared>(created)};
		created->Release();
		return PushResult(L, record);
	}

	int DescribeClass(lua_State *L) { return PushResult(L, ClassAt(L, 1).Name()); }

	int FindClass(lua_State *L)
	{
		const Class *type = Class::ByName(TextAt(L, 1));
		if(!type)
			return PushResult(L, nullptr);
		LuaValues::Push(L, *type);
		return 1;
	}

	// FindPart(node, "btnTake", "Button"), FindPart(node, "btnTake") for the node itself; nil when it isn't there.
	int FindPart(lua_State *L)
	{
		Shared &target = ObjectIn(VariantAt(L, 1));
		auto *component = dynamic_cast<Component *>(&target);
		Ref<Node> node = component ? component->node : Ref<Node>(dynamic_cast<Node *>(&target));
		if(Text path = luaL_optstring(L, 2, ""); !path.empty())
			node = node->Find(path);
		if(!node || lua_isnoneornil(L, 3))
			return PushResult(L, node);

		const Class *type = Class::ByName(TextAt(L, 3));
		if(!type)
			throw KeyError("no class " + TextAt(L, 3));
		for(Ref<Component> found : node->GetAll<Component>()) {
			if(Class::Of(*found).IsA(*type))
				return PushResult(L, found);
		}
		return PushResult(L, nullptr);
	}

	int IsGone(lua_State *L)
	{
		auto *variant = static_cast<Variant *>(luaL_testudata(L, 1, OBJECT));
		const bool wasDestroyed = variant && variant->Is<Handle>() && !Object::Find(variant->As<Handle>());
		return PushResult(L, wasDestroyed || lua_isnil(L, 1));
	}

	int DestroyObject(lua_State *L)
	{
		auto *variant = static_cast<Variant *>(luaL_testudata(L, 1, OBJECT));
		Ref<Object> object = variant ? variant->As<Ref<Object>>() : nullptr;
		auto *component = dynamic_cast<Component *>(object.Get());
		if(component && !component->node->BelongsToScene())
			throw KeyError("no script ends " + Class::Of(*component).Name());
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
		return lua_gettop(L) > 2 ? PushResult(L, Vec3{x, y, number(3)}) : PushResult(L, Vec2{x, y});
	}

	int MakeColor(lua_State *L)
	{
		auto part = [&](int i) { return float(luaL_optnumber(L, i, 1)); };
		return PushResult(L, Color{part(1), part(2), part(3), part(4)});
	}

	// Parses a JSON text, such as a message of the server; WriteJson does the reverse.
	int ReadJson(lua_State *L)
	{
		size_t size;
		const char *text = luaL_checklstring(L, 1, &size);
		if(size > Limits::GIVEN_DOCUMENT_BYTES)
			throw RangeError("expected a shorter document");
		return PushResult(L, Json::Parse({text, size}));
	}

	int WriteJson(lua_State *L) { return PushResult(L, Json::FromValue(LuaValues::ToVariant(L, 1)).Dump()); }

	// Tells whose userdata it is: a weak reference by its handle, anything else by its address.
	struct UserdataKey {
		const void *address = nullptr;
		Handle handle{};

		bool IsEmpty() const { return !address && handle == Handle{}; }

		void Push(lua_State *L) const
		{
			if(address)
				lua_pushlightuserdata(L, const_cast<void *>(address));
			else
				lua_pushinteger(L, lua_Integer(uint64_t(handle.generation) << 32 | handle.slot));
		}
	};

	// Pushes the userdata that is stored in a registry table. False when there is none.
	bool PushStored(lua_State *L, const char &tableKey, const UserdataKey &key)
	{
		lua_rawgetp(L, LUA_REGISTRYINDEX, &tableKey);
		key.Push(L);
		const bool isStored = lua_rawget(L, -2) != LUA_TNIL;
		lua_remove(L, -2);
		if(!isStored)
			lua_pop(L, 1);
		return isStored;
	}

	// Stores the userdata on top of the stack, which stays there.
	void StoreLast(lua_State *L, const char &tableKey, const UserdataKey &key)
	{
		lua_rawgetp(L, LUA_REGISTRYINDEX, &tableKey);
		key.Push(L);
		lua_pushvalue(L, -3);
		lua_rawset(L, -3);
		lua_pop(L, 1);
	}

	void PushText(lua_State *L, const Text &text) { lua_pushlstring(L, text.data(), text.size()); }

	// Pushes a list or document as a table, with everything in it.
	template <class V> void PushList(lua_State *L, const List<V> &values, int depth);

	void PushAny(lua_State *L, const Json &value, int depth)
	{
		switch(value.GetKind()) {
			case Json::BOOL: return lua_pushboolean(L, value.As<bool>());
			case Json::INT: return lua_pushinteger(L, value.As<int64_t>());
			case Json::REAL: return lua_pushnumber(L, value.As<double>());
			case Json::TEXT: return PushText(L, value.ToText());
			case Json::ARRAY: return PushList(L, value.Items(), depth);
			case Json::OBJECT: break;
			default: return lua_pushnil(L);
		}

		if(depth > Limits::GIVEN_DEPTH)
			throw RangeError("expected a document that does not hold itself");
		luaL_checkstack(L, 10, nullptr);
		lua_createtable(L, 0, value.Size());
		for(const Json::Member &member : value.Members()) {
			PushText(L, member.name);
			PushAny(L, member.value, depth + 1);
			lua_rawset(L, -3);
		}
	}

	void PushAny(lua_State *L, const Variant &value, int depth)
	{
		if(value.Is<Args>())
			PushList(L, value.As<Args>(), depth);
		else
			LuaValues::Push(L, value);
	}

	template <class V> void PushList(lua_State *L, const List<V> &values, int depth)
	{
		if(depth > Limits::GIVEN_DEPTH)
			throw RangeError("expected a list that does not hold itself");
		luaL_checkstack(L, 10, nullptr);
		lua_createtable(L, values.Size(), 0);
		int i = 0;
		for(const V &value : values) {
			PushAny(L, value, depth + 1);
			lua_rawseti(L, -2, ++i);
		}
	}

	Variant ReadValue(lua_State *L, int i, int depth, int &count);

	// An empty table is a list, too.
	bool IsListTable(lua_State *L, int i)
	{
		if(lua_rawlen(L, i))
			return true;
		lua_pushnil(L);
		if(!lua_next(L, i))
			return true;
		lua_pop(L, 2);
		return false;
	}

	Args ReadListTable(lua_State *L, int i, int depth, int &count)
	{
		Args list;
		const lua_Unsigned size = lua_rawlen(L, i);
		for(lua_Unsigned n = 1; n <= size; ++n) {
			lua_rawgeti(L, i, lua_Integer(n));
			list.Add(ReadValue(L, -1, depth, count));
			lua_pop(L, 1);
		}
		return list;
	}

	Json ReadDocumentTable(lua_State *L, int i, int depth, int &count)
	{
		// Sorted by name, so that the same request always has the same text.
		map<Text, Json> members;
		for(lua_pushnil(L); lua_next(L, i);) {
			// Reads a copy of the key: lua_tolstring would change the key itself, and break the loop.
			lua_pushvalue(L, -2);
			members[TextAt(L, -1)] = Json::FromValue(ReadValue(L, -2, depth, count));
			lua_pop(L, 2);
		}

		List<Json::Member> fields;
		for(auto &[name, value] : members)
			fields.Add({name, std::move(value)});
		return Json::Holding(fields);
	}

	// Converts a value for the game. A table that occurs several times becomes several copies.
	Variant ReadValue(lua_State *L, int i, int depth, int &count)
	{
		if(depth > Limits::GIVEN_DEPTH)
			throw RangeError("expected a table that does not hold itself");
		if(++count > Limits::GIVEN_VALUES)
			throw RangeError("expected a smaller table");

		switch(lua_type(L, i)) {
			case LUA_TBOOLEAN: return bool(lua_toboolean(L, i));
			case LUA_TNUMBER: {
				// 6 / 2 is 3.0 in Lua, but the game wants the whole number 3.
				int isWhole;
				const int64_t whole = lua_tointegerx(L, i, &isWhole);
				if(!isWhole)
					return lua_tonumber(L, i);
				// Scripts do not tell whether they mean a short or a long number.
				const bool isShort = whole <= Limits::INT32_FROM_OUTSIDE && whole >= -Limits::INT32_FROM_OUTSIDE;
				return isShort ? Variant(int32_t(whole)) : Variant(Limits::RequireInRange(whole));
			}
			case LUA_TSTRING: return TextAt(L, i);
			case LUA_TFUNCTION: return LuaValues::MakeRef(L, i);
			case LUA_TUSERDATA:
				if(auto *variant = static_cast<Variant *>(luaL_testudata(L, i, OBJECT)))
					return *variant;
				if(auto *c = static_cast<const Class **>(luaL_testudata(L, i, CLASS)))
					return (*c)->Name();
				throw CastError("expected a value of the game");
			case LUA_TTABLE: break;
			default: return {};
		}

		luaL_checkstack(L, 10, nullptr);
		i = lua_absindex(L, i);
		if(IsListTable(L, i))
			return ReadListTable(L, i, depth + 1, count);
		return ReadDocumentTable(L, i, depth + 1, count);
	}
}

void LuaValues::Push(lua_State *L, const Variant &variant)
{
	luaL_checkstack(L, 10, nullptr);
	if(variant.IsNone())
		return lua_pushnil(L);

	if(variant.Is<Handle>()) {
		Object *object = Object::Find(variant.As<Handle>());
		auto *node = dynamic_cast<Node *>(object);
		if(!object || (node && !node->BelongsToScene()))
			return lua_pushnil(L);
	}

	if(variant.Is<bool>())
		return lua_pushboolean(L, variant.As<bool>());
	if(variant.Is<int32_t>() || variant.Is<int64_t>())
		return lua_pushinteger(L, variant.As<int64_t>());
	if(variant.Is<float>() || variant.Is<double>())
		return lua_pushnumber(L, variant.As<double>());
	if(variant.Is<Text>())
		return PushText(L, variant.As<Text>());
	if(variant.Is<Args>())
		return PushList(L, variant.As<Args>(), 0);
	if(variant.Is<Json>())
		return PushAny(L, variant.As<Json>(), 0);

	// The same object is always the same value, so that it can be a key.
	UserdataKey key;
	if(variant.Is<Obj<Shared>>()) {
		Obj<Shared> object = variant.As<Obj<Shared>>();
		if(!object)
			return lua_pushnil(L);
		if(auto *reference = dynamic_cast<LuaRef *>(object.Get()); reference && reference->host.Get() == &HostOf(L)) {
			lua_rawgeti(L, LUA_REGISTRYINDEX, reference->registryIndex);
			return;
		}
		key.address = object.Get();
	}
	else if(variant.Is<Handle>())
		key.handle = variant.As<Handle>();

	if(!key.IsEmpty() && PushStored(L, objectTableKey, key))
		return;
	new(lua_newuserdatauv(L, sizeof(Variant), 0)) Variant(variant);
	luaL_setmetatable(L, OBJECT);
	if(!key.IsEmpty())
		StoreLast(L, objectTableKey, key);
}

void LuaValues::Push(lua_State *L, const Class &c)
{
	luaL_checkstack(L, 10, nullptr);
	if(PushStored(L, classTableKey, {.address = &c}))
		return;
	*static_cast<const Class **>(lua_newuserdatauv(L, sizeof(void *), 0)) = &c;
	luaL_setmetatable(L, CLASS);
	StoreLast(L, classTableKey, {.address = &c});
}

Variant LuaValues::ToVariant(lua_State *L, int index)
{
	int count = 0;
	return ReadValue(L, index, 0, count);
}

Obj<LuaRef> LuaValues::MakeRef(lua_State *L, int index)
{
	luaL_checkstack(L, 10, nullptr);
	index = lua_absindex(L, index);

	lua_rawgetp(L, LUA_REGISTRYINDEX, &refTableKey);
	lua_pushvalue(L, index);
	lua_rawget(L, -2);
	Obj<LuaRef> found(static_cast<LuaRef *>(lua_touserdata(L, -1)));
	lua_pop(L, 1);

	if(!found) {
		lua_pushvalue(L, index);
		found = Obj<LuaRef>(new LuaRef(HostOf(L), luaL_ref(L, LUA_REGISTRYINDEX)));
		found->Release();
		lua_pushvalue(L, index);
		lua_pushlightuserdata(L, found.Get());
		lua_rawset(L, -3);
	}

	lua_pop(L, 1);
	return found;
}

void LuaValues::ReleaseRefs(lua_State *L, const Obj<CpuBudget> &owner)
{
	lua_rawgetp(L, LUA_REGISTRYINDEX, &refTableKey);
	for(lua_pushnil(L); lua_next(L, -2);) {
		auto &ref = *static_cast<LuaRef *>(lua_touserdata(L, -1));
		lua_pop(L, 1);
		if(ref.owner != owner)
			continue;

		luaL_unref(L, LUA_REGISTRYINDEX, exchange(ref.registryIndex, LUA_NOREF));
		lua_pushvalue(L, -1);
		lua_pushnil(L);
		lua_rawset(L, -4);
	}
	lua_pop(L, 1);
}

void LuaValues::RegisterGlobals(lua_State *L)
{
	auto addTable = [&](const char &tableKey, const char *weak) {
		lua_newtable(L);
		if(weak) {
			lua_newtable(L);
			lua_pushstring(L, weak);
			lua_setfield(L, -2, "__mode");
			lua_setmetatable(L, -2);
		}
		lua_rawsetp(L, LUA_REGISTRYINDEX, &tableKey);
	};

	addTable(objectTableKey, "v");
	addTable(classTableKey, nullptr);
	addTable(refTableKey, nullptr);

	constexpr luaL_Reg OBJECTS[] = {
		{"__index", Protected<&IndexObject>},
		{"__newindex", Protected<&WriteObject>},
		{"__eq", Protected<&AreSame>},
		{"__tostring", Protected<&DescribeObject>},
		{"__gc", Protected<&Free>},
		{nullptr, nullptr},
	};
	constexpr luaL_Reg CLASSES[] = {
		{"__index", Protected<&IndexClass>},
		{"__newindex", Protected<&WriteClass>},
		{"__call", Protected<&MakeRecord>},
		{"__tostring", Protected<&DescribeClass>},
		{nullptr, nullptr},
	};

	for(const auto &[name, functions] : {pair{OBJECT, OBJECTS}, pair{CLASS, CLASSES}}) {
		luaL_newmetatable(L, name);
		luaL_setfuncs(L, functions, 0);
		// Hides the metatables from scripts.
		lua_pushboolean(L, 0);
		lua_setfield(L, -2, "__metatable");
		lua_pop(L, 1);
	}

	constexpr luaL_Reg GLOBALS[] = {
		{"FindClass", Protected<&FindClass>},
		{"FindPart", Protected<&FindPart>},
		{"IsGone", Protected<&IsGone>},
		{"Destroy", Protected<&DestroyObject>},
		{"Vec", Protected<&MakeVec>},
		{"Colour", Protected<&MakeColor>},
		{"ReadJson", Protected<&ReadJson>},
		{"WriteJson", Protected<&WriteJson>},
		{nullptr, nullptr},
	};
	lua_pushglobaltable(L);
	luaL_setfuncs(L, GLOBALS, 0);
	lua_pop(L, 1);
}

LuaHost &LuaValues::HostOf(lua_State *L) { return **static_cast<LuaHost **>(lua_getextraspace(L)); }

int LuaValues::Guard(lua_State *L, int (*function)(lua_State *))
{
	struct Turn {
		Turn(LuaHost &host, lua_State *L) : host(host), before(exchange(host.runningState, L)) {}
		~Turn() { host.runningState = before; }
		LuaHost &host;
		lua_State *before;
	} turn(HostOf(L), L);

	Text failure;
	try {
		// Values that Lua collects are always freed, however long the script has run.
		if(function != &Free)
			CpuBudget::Check();
		return function(L);
	}
	catch(const exception &e) {
		failure = e.what();
	}
	return luaL_error(L, "%s", failure.c_str());
}

LuaRef::~LuaRef()
{
	if(registryIndex == LUA_NOREF)
		return;

	lua_State *L = host->runningState;
	lua_checkstack(L, 5);
	lua_rawgetp(L, LUA_REGISTRYINDEX, &refTableKey);
	lua_rawgeti(L, LUA_REGISTRYINDEX, registryIndex);
	lua_pushnil(L);
	lua_rawset(L, -3);
	lua_pop(L, 1);
	luaL_unref(L, LUA_REGISTRYINDEX, registryIndex);
}

Variant LuaRef::Call(const Args &args) const
{
	Variant result;
	if(registryIndex == LUA_NOREF)
		return result;

	// The reference may be released during the call.
	Obj<LuaRef> held(const_cast<LuaRef *>(this));
	host->RunProtected([&](lua_State *L) {
		lua_rawgeti(L, LUA_REGISTRYINDEX, registryIndex);
		luaL_checkstack(L, args.Size() + 5, nullptr);
		for(const Variant &arg : args)
			LuaValues::Push(L, arg);
		lua_call(L, args.Size(), 1);
		result = LuaValues::ToVariant(L, -1);
	});

	return result;
}
}
