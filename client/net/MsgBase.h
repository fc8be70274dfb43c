// Messages in the classes that read them, and which class reads which message.
#pragma once

#include "Json.h"

namespace Rivu {
// A message class is a plain one with `void Read(const Json &)`. Whoever handles a message in that class makes it known
// under its key; MESSAGE does so for those that nobody handles. Here stands such a message between those who hear it.
class MsgBase : public Shared {
public:
	// Whether it waits for the end of a boss show. Its class says so: `static constexpr bool isDelayable = true;`
	virtual bool IsDelayable() const { return false; }

	template <class M> static Obj<MsgBase> Make(const Json &jobj)
	{
		auto made = New<Typed<M>>();
		made->message.Read(jobj);
		return made;
	}
	template <class M> const M &As() const
	{
		if(auto *typed = dynamic_cast<const Typed<M> *>(this))
			return typed->message;
		throw CastError("a message is read by two classes");
	}

	template <class M> static bool Know(std::initializer_list<const char *> keys)
	{
		for(const char *key : keys)
			Know(key, {typeid(M), &Make<M>});
		return true;
	}
	// None for a message that no class reads.
	static Obj<MsgBase> Convert(const Text &cmdAction, const Json &jobj);
	static std::vector<Text> Keys();

	// Single members, for those who want no class. Only Int takes null for a missing one.
	static int32_t Int(const Json &jobj, std::string_view key, int32_t defaultValue = 0) { return jobj.At(key) ? Value(jobj, key, defaultValue) : defaultValue; }
	static int64_t Long(const Json &jobj, std::string_view key, int64_t defaultValue = 0) { return Value(jobj, key, defaultValue); }
	static float Float(const Json &jobj, std::string_view key, float defaultValue = 0) { return Value(jobj, key, defaultValue); }
	static double Double(const Json &jobj, std::string_view key, float defaultValue = 0) { return Value(jobj, key, double(defaultValue)); }
	static Text String(const Json &jobj, std::string_view key, Text defaultValue = "") { return Value(jobj, key, std::move(defaultValue)); }
	static bool Bool(const Json &jobj, std::string_view key, bool defaultValue = false) { return Value(jobj, key, defaultValue); }

private:
	template <class M> struct Typed;
	struct Parser {
		std::type_index type;
		Obj<MsgBase> (*make)(const Json &);
	};

	static std::map<Text, Parser> &Parsers();
	static void Know(const Text &key, Parser parser);
	template <class T> static T Value(const Json &jobj, std::string_view key, T value)
	{
		if(const Json *member = jobj.Find(key))
			ReadValue(*member, value);
		return value;
	}
};

template <class M> struct MsgBase::Typed : MsgBase {
	bool IsDelayable() const override
	{
		if constexpr(requires { M::isDelayable; })
			return M::isDelayable;
		return false;
	}
	M message;
};

// Most messages carry their members under "result".
template <class M> struct Result : M {
	void Read(const Json &msg)
	{
		M &result = *this;
		DEMAND(msg, result);
	}
};
}

// MESSAGE(MsgLuckyTurnTable, "game_lucky_turntable_lottery")
#define MESSAGE(M, ...) MESSAGE_AS(M, __COUNTER__, __VA_ARGS__)
#define MESSAGE_AS(M, N, ...) MESSAGE_NAMED(M, N, __VA_ARGS__)
#define MESSAGE_NAMED(M, N, ...) [[maybe_unused]] static const bool isMessage##N = ::Rivu::MsgBase::Know<M>({__VA_ARGS__});
