#pragma once

#include "Raise.h"

// Handles an event in a model, for as long as the game runs. Components use ON_EVENT instead.
//
//     LISTEN("order_transaction") { StoreEx::Reset(); }
//     LISTEN("evt_enter_scene", const Text &scene) { Greet(scene); }
#define LISTEN(event, ...) LISTEN_AS(event, __COUNTER__, __VA_ARGS__)
#define LISTEN_AS(event, N, ...) LISTEN_NAMED(event, N, __VA_ARGS__)
#define LISTEN_NAMED(event, N, ...) \
	namespace { \
	struct Listener##N : ::Engine::Shared { \
		void Hear(__VA_ARGS__); \
	}; \
	[[maybe_unused]] const ::Rivu::StartListening startListener##N(event, &Listener##N::Hear); \
	} \
	void Listener##N::Hear(__VA_ARGS__)

// Likewise for an event whose values are a struct:
//
//     LISTEN_TO(const LotteryDrawn &drawn) { Lottery::Show(drawn.reward); }
#define LISTEN_TO(event) LISTEN_TO_AS(event, __COUNTER__)
#define LISTEN_TO_AS(event, N) LISTEN_TO_NAMED(event, N)
#define LISTEN_TO_NAMED(event, N) \
	namespace { \
	struct Listener##N { \
		static void Hear(event); \
	}; \
	[[maybe_unused]] const ::Rivu::StartListening startListener##N(&Listener##N::Hear); \
	} \
	void Listener##N::Hear(event)

namespace Rivu {
struct StartListening {
	template <class T> explicit StartListening(void (*hear)(const T &))
	{
		EventCenter::Listen(T::EVENT, [hear](const Args &args) { hear(ReadArgs<T>(args)); });
	}

	template <class T, class... A> StartListening(const char *event, void (T::*hear)(A...))
	{
		EventCenter::Listen(event, [hear](const Args &args) { CallHandler(Service<T>(), hear, args); });
	}
};
}
