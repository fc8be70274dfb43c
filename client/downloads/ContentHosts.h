#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
// The two hosts with the same content.
class ContentHosts {
public:
	enum Host { MAIN, FALLBACK };
	// The host that worked last. Downloads begin with it, so that only one file waits for a timeout.
	static Host First() { return first; }
	static void BeginWith(Host host) { first = host; }
	static Host Other(Host host) { return host == MAIN ? FALLBACK : MAIN; }
	static bool AreTwo() { return AddressOf(MAIN) != AddressOf(FALLBACK); }
	static const Text &AddressOf(Host host);
	// Each address is unique, so that no cache answers.
	static Text UrlOf(Host host, const Text &file);

private:
	static inline Host first = MAIN;
};
}
