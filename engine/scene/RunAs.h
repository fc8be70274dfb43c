#pragma once

#include "Shared.h"

namespace Engine {
// Adds the component and its empty fields to the error. In Lifecycle.cpp, since components include this file.
void AddOwner(NoneError &error, Shared *owner);

// Runs a step of a component. When a reference is none there, the error names the component and its empty fields.
template <class F> void RunAs(Shared *owner, F step)
{
	try {
		step();
	}
	catch(NoneError &error) {
		AddOwner(error, owner);
		throw;
	}
}
}
