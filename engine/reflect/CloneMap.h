#pragma once

#include "engine/core/Object.h"

namespace Engine {
// Maps the nodes and components of a template to their copies.
class CloneMap {
public:
	explicit CloneMap(size_t count) : places(std::bit_ceil(count * 2 + 2)) {}
	void Add(Handle from, Handle to) { places[PlaceOf(from)] = {from, to}; }

	// An object outside the template maps to itself.
	Handle CopyOf(Handle from) const
	{
		const Pair &found = places[PlaceOf(from)];
		return found.from == from ? found.to : from;
	}

private:
	struct Pair {
		Handle from, to;
	};

	// The place of `from`, or the empty place for it.
	size_t PlaceOf(Handle from) const
	{
		const size_t mask = places.size() - 1;
		size_t at = from.slot & mask;
		while(places[at].from != from && places[at].from != Handle())
			at = (at + 1) & mask;
		return at;
	}

	std::vector<Pair> places;
};
}
