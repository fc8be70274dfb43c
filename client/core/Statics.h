// REFLECT for classes with static members only:
//
//     REFLECT_STATICS(Logic) { STATICS(EnterRoom, CanFire); }
#pragma once

#include "engine/reflect/Reflect.h"

// Goes through two more macros because ## pastes its operands unexpanded: the detour turns
// __COUNTER__ into a number first, so that each use gets names of its own.
#define REFLECT_STATICS(T) REFLECT_STATICS_AS(T, __COUNTER__)
#define REFLECT_STATICS_AS(T, N) REFLECT_STATICS_NAMED(T, N)
#define REFLECT_STATICS_NAMED(T, N) \
	namespace { \
	struct Statics##N : ::Engine::Description<T> { \
		void Fill(); \
	}; \
	const ::Engine::Registration registration##N( \
		::Engine::ClassOf<T>(), ::Engine::ClassOf<::Engine::Shared>(), nullptr, [](::Engine::Class &c) { Statics##N{{c}}.Fill(); }, 0); \
	} \
	void Statics##N::Fill()
