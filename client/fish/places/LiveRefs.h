#pragma once

#include "engine/core/Ref.h"

namespace Rivu {
// Nodes or components of which several may be there at once. One that is destroyed drops out.
template <class T> class LiveRefs {
public:
	void Add(Ref<T> added) { refs.push_back(added); }
	void Remove(Ref<T> removed) { std::erase(refs, removed); }

	// The oldest first.
	const std::vector<Ref<T>> &All()
	{
		std::erase(refs, nullptr);
		return refs;
	}

	bool IsEmpty() { return All().empty(); }

private:
	std::vector<Ref<T>> refs;
};
}
