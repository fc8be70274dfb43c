#include "LuaValues.h"

#include "engine/core/Limits.h"
#include "engine/reflect/Class.h"

#include <lua.hpp>

using namespace std;

namespace Engine {
namespace {
	// The registry has a table under the address of each of these variables.
	// The userdata of objects.
	char objectTableKey;
	// The userdata of classes.
	char classTableKey;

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
	template <class Values> void PushList(lua_State *L, const Values &values, int depth);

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

	template <class Values> void PushList(lua_State *L, const Values &values, int depth)
	{
		if(depth > Limits::GIVEN_DEPTH)
			throw RangeError("expected a list that does not hold itself");
		luaL_checkstack(L, 10, nullptr);
		lua_createtable(L, values.Size(), 0);
		int i = 0;
		for(const auto &value : values) {
			PushAny(L, value, depth + 1);
			lua_rawseti(L, -2, ++i);
		}
	}

	// Converts a script's value for the game. A table that occurs several times becomes several copies.
	class LuaReader {
	public:
		explicit LuaReader(lua_State *L) : L(L) {}

		Variant Read(int i)
		{
			if(depth > Limits::GIVEN_DEPTH)
				throw RangeError("expected a table that does not hold itself");
			if(++count > Limits::GIVEN_VALUES)
				throw RangeError("expected a smaller table");

			switch(lua_type(L, i)) {
				case LUA_TBOOLEAN: return bool(lua_toboolean(L, i));
				case LUA_TNUMBER: return ReadNumber(i);
				case LUA_TSTRING: return LuaValues::TextAt(L, i);
				case LUA_TFUNCTION: return LuaRef::Make(L, i);
				case LUA_TUSERDATA:
					if(const Variant *variant = LuaValues::FindVariant(L, i))
						return *variant;
					if(const Class *type = LuaValues::FindClass(L, i))
						return type->Name();
					throw CastError("expected a value of the game");
				case LUA_TTABLE: return ReadTable(lua_absindex(L, i));
				default: return {};
			}
		}

	private:
		Variant ReadNumber(int i) const
		{
			// 6 / 2 is 3.0 in Lua, but the game wants the whole number 3.
			int isWhole;
			const int64_t whole = lua_tointegerx(L, i, &isWhole);
			if(!isWhole)
				return lua_tonumber(L, i);
			// Scripts do not tell whether they mean a short or a long number.
			const bool isShort = whole <= Limits::INT32_FROM_OUTSIDE && whole >= -Limits::INT32_FROM_OUTSIDE;
			return isShort ? Variant(int32_t(whole)) : Variant(Limits::RequireInRange(whole));
		}

		Variant ReadTable(int i)
		{
			luaL_checkstack(L, 10, nullptr);
			++depth;
			Variant table = IsList(i) ? Variant(ReadList(i)) : Variant(ReadDocument(i));
			--depth;
			return table;
		}

		// An empty table is a list, too.
		bool IsList(int i) const
		{
			if(lua_rawlen(L, i))
				return true;
			lua_pushnil(L);
			if(!lua_next(L, i))
				return true;
			lua_pop(L, 2);
			return false;
		}

		Args ReadList(int i)
		{
			Args list;
			const lua_Unsigned size = lua_rawlen(L, i);
			for(lua_Unsigned n = 1; n <= size; ++n) {
				lua_rawgeti(L, i, lua_Integer(n));
				list.Add(Read(-1));
				lua_pop(L, 1);
			}
			return list;
		}

		Json ReadDocument(int i)
		{
			// Sorted by name, so that the same request always has the same text.
			map<Text, Json> members;
			for(lua_pushnil(L); lua_next(L, i);) {
				// Reads a copy of the key: lua_tolstring would change the key itself, and break the loop.
				lua_pushvalue(L, -2);
				members[LuaValues::TextAt(L, -1)] = Json::FromValue(Read(-2));
				lua_pop(L, 2);
			}

			vector<Json::Member> fields;
			for(auto &[name, value] : members)
				fields.push_back({name, std::move(value)});
			return Json::Object(std::move(fields));
		}

		lua_State *L;
		// The tables around the value that is being read.
		int depth = 0;
		// The values read so far.
		int count = 0;
	};
}

void LuaValues::Open(lua_State *L)
{
	// Weak: it keeps no object alive.
	lua_newtable(L);
	lua_newtable(L);
	lua_pushstring(L, "v");
	lua_setfield(L, -2, "__mode");
	lua_setmetatable(L, -2);
	lua_rawsetp(L, LUA_REGISTRYINDEX, &objectTableKey);

	lua_newtable(L);
	lua_rawsetp(L, LUA_REGISTRYINDEX, &classTableKey);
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
		if(auto *reference = dynamic_cast<LuaRef *>(object.Get()); reference && reference->host.Get() == &LuaHost::Of(L)) {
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

Variant LuaValues::ToVariant(lua_State *L, int index) { return LuaReader(L).Read(index); }

Variant *LuaValues::FindVariant(lua_State *L, int index) { return static_cast<Variant *>(luaL_testudata(L, index, OBJECT)); }

const Class *LuaValues::FindClass(lua_State *L, int index)
{
	auto *found = static_cast<const Class **>(luaL_testudata(L, index, CLASS));
	return found ? *found : nullptr;
}

Variant &LuaValues::VariantAt(lua_State *L, int index) { return *static_cast<Variant *>(luaL_checkudata(L, index, OBJECT)); }
const Class &LuaValues::ClassAt(lua_State *L, int index) { return **static_cast<const Class **>(luaL_checkudata(L, index, CLASS)); }

Text LuaValues::TextAt(lua_State *L, int index)
{
	size_t size;
	const char *text = luaL_checklstring(L, index, &size);
	if(size > Limits::GIVEN_TEXT_BYTES)
		throw RangeError("expected a shorter text");
	return {text, size};
}

int LuaValues::Free(lua_State *L)
{
	VariantAt(L, 1).~Variant();
	return 0;
}

int LuaValues::Guard(lua_State *L, int (*function)(lua_State *))
{
	struct Turn {
		Turn(LuaHost &host, lua_State *L) : host(host), before(exchange(host.runningState, L)) {}
		~Turn() { host.runningState = before; }
		LuaHost &host;
		lua_State *before;
	} turn(LuaHost::Of(L), L);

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
}
