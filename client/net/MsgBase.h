// Typed messages, and the registry of their classes.
#pragma once

#include "engine/core/JsonFields.h"

namespace Rivu {
// Wraps a message for its listeners. A message class is a plain class with `void Read(const Json &)`. HANDLE registers the class
// for its key; MESSAGE does so for messages without a handler.
class MsgBase : public Shared {
public:
	// Whether the message waits for the end of a boss animation. Its class declares: `static constexpr bool isDelayable = true;`
	virtual bool IsDelayable() const { return false; }

	template <class M> static Obj<MsgBase> Make(const Json &jobj)
	{
		auto typed = New<Typed<M>>();
		typed->message.Read(jobj);
		return typed;
	}

	template <class M> const M &As() const
	{
		if(auto *typed = dynamic_cast<const Typed<M> *>(this))
			return typed->message;
		throw CastError("a message is read by two classes");
	}

	template <class M> static bool Register(std::initializer_list<const char *> keys)
	{
		for(const char *key : keys)
			Register(key, {typeid(M), &Make<M>});
		return true;
	}

	// Null for messages without a class.
	static Obj<MsgBase> Convert(const Text &cmdAction, const Json &jobj);
	static std::vector<Text> Keys();

	// Read single members without a message class. Only Int accepts null as a missing member.
	static int Int(const Json &jobj, std::string_view key, int defaultValue = 0)
	{
		return jobj.At(key) ? Value(jobj, key, defaultValue) : defaultValue;
	}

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
	static void Register(const Text &key, Parser parser);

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

// Reads a message, or its "result" alone, into an object that events can pass on.
template <class M> Obj<M> ReadAs(const Json &msg)
{
	Obj<M> read = New<M>();
	read->Read(msg);
	return read;
}

// Most messages carry their members under "result". `ReadHead` reads those that a family of messages has in common.
template <class M> struct Result : M {
	void Read(const Json &msg)
	{
		M &result = *this;
		if constexpr(requires { result.ReadHead(msg); })
			result.ReadHead(msg.At("result"));
		READ_REQUIRED(msg, result);
	}
};
}

// MESSAGE(MsgLuckyTurnTable, "game_lucky_turntable_lottery")
#define MESSAGE(M, ...) MESSAGE_AS(M, __COUNTER__, __VA_ARGS__)
#define MESSAGE_AS(M, N, ...) MESSAGE_NAMED(M, N, __VA_ARGS__)
#define MESSAGE_NAMED(M, N, ...) [[maybe_unused]] static const bool isMessage##N = ::Rivu::MsgBase::Register<M>({__VA_ARGS__});
