#pragma once

#include "Shared.h"

namespace Engine {
// Runs a step of a component. When a reference is none there, the error names the component and its empty fields.
struct StepOwner {
	template <class F> static void Run(Shared *owner, F step)
	{
		try {
			step();
		}
		catch(NoneError &error) {
			AddTo(error, owner);
			throw;
		}
	}

private:
	// In Lifecycle.cpp: timers and routines, which components use, include this file.
	static void AddTo(NoneError &error, Shared *owner);
};
}
