#pragma once

#include "engine/core/Shared.h"

namespace Engine {
// Adds the component and its empty fields to the error. In Hooks.cpp.
void AddOwner(EmptyReferenceError &error, Shared *owner);

// Runs a step of a component. When it uses an empty reference, the error names the component and its empty fields.
template <class F> void RunAs(Shared *owner, F step)
{
	try {
		step();
	}
	catch(EmptyReferenceError &error) {
		AddOwner(error, owner);
		throw;
	}
}
}
