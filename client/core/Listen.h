#pragma once

#include "EventCenter.h"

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
