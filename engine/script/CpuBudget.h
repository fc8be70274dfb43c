// Scripts come from outside, and must not keep the game from its frames. All of them together have a second of the processor's
// time, which comes back at a quarter of the time that passes. When it is used up, those are ended that had more than a small
// share of it.
#pragma once

#include "Shared.h"

namespace Engine {
// It ran for too long or took too much memory. Whoever called it should not call it again.
struct LimitError : Error { using Error::Error; };

// What one page or template has used of it.
class CpuBudget : public Shared {
public:
	// It runs. What runs within is on the account of whoever called it, unless it has to be ended itself.
	class Turn {
	public:
		explicit Turn(CpuBudget &owner);
		Turn(const Turn &) = delete;
		~Turn();

	private:
		friend class CpuBudget;
		double Spent(double now) const;

		Obj<CpuBudget> owner;
		Turn *const outer;
		double since, processor;
		// By those that were ended within.
		double others = 0;
		bool isOver = false;
	};

	// Whether the script that runs has to end. That stays so until its turn does: nobody catches it and goes on.
	static bool IsOver();
	// For what happens in every step: it looks at the clock now and then.
	static bool IsOverByNow() { return --unasked < 0 && IsOver(); }
	// Fails when it is over.
	static void Look();

	// For tests: how much there is, all of it unused.
	static void Grant(double seconds);

private:
	double Used(double since) const;
	void Charge(const Turn &turn, double now, double spent);

	double used = 0, charged = 0;

	static CpuBudget &All();
	static inline double limit = 1;
	static inline Turn *current = nullptr;
	static inline int unasked = 0;
	// Nothing can be over before.
	static inline double next = 0;
};
}
