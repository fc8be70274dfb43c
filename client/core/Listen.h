#pragma once

#include "Raise.h"

// Handles an event in a model, for as long as the game runs. Components use ON_EVENT instead.
//
//     LISTEN("order_transaction", Args) { StoreEx::Reset(); }
#define LISTEN(event, args) LISTEN_AS(event, args, __COUNTER__)
#define LISTEN_AS(event, args, N) LISTEN_NAMED(event, args, N)
#define LISTEN_NAMED(event, args, N) \
	namespace { \
	struct Listener##N : ::Engine::Shared { \
		void Hear(args); \
	}; \
	struct StartListener##N { \
		StartListener##N() { ::Rivu::EventCenter::Listen(event, {&::Engine::Service<Listener##N>(), &Listener##N::Hear}); } \
	}; \
	[[maybe_unused]] const StartListener##N startListener##N; \
	} \
	void Listener##N::Hear(args)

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
};
}
