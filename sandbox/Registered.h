#pragma once

#include "engine/core/Text.h"

namespace Rivu {
// Adds what has a name of its own: an answer, a red dot. One of two would never be used, so the program tells it at its start, and ends.
template <class T> bool AddNamed(std::map<Text, T> &known, const char *name, std::type_identity_t<T> added)
{
	if(known.emplace(name, added).second)
		return true;
	fprintf(stderr, "error: the sandbox has two of one kind that are called \"%s\"\n", name);
	std::_Exit(1);
}
}

// Defines a function, and registers it before the program starts. RED_DOT, ON_SPIN and the like are made of it:
//
//     #define RED_DOT(name, ...) REGISTERED(bool, (__VA_ARGS__), ::Rivu::RedDots::Register, name)
//
// The registering function gets what follows it here, and last the new function: Register("gift", &function).
#define REGISTERED(Result, parameters, ...) REGISTERED_AS(Result, parameters, __COUNTER__, __VA_ARGS__)
#define REGISTERED_AS(Result, parameters, N, ...) REGISTERED_NAMED(Result, parameters, N, __VA_ARGS__)
#define REGISTERED_NAMED(Result, parameters, N, registerFunction, ...) \
	static Result Registered##N parameters; \
	[[maybe_unused]] static const bool isRegistered##N = registerFunction(__VA_ARGS__ __VA_OPT__(, ) Registered##N); \
	static Result Registered##N parameters
