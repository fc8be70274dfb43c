#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
class Walk;

// Something lies above the node that a step wants to touch.
struct CoveredError : Error {
	using Error::Error;
};

// The bad connection over which a walk is played. A failed step is tried again for a while, and in the end the player has to be well.
class BadConnection {
public:
	enum class Kind {
		// The walk is played as over a good connection, without patience.
		NONE,
		// The server sends all messages twice at once.
		TWICE,
		// The server sends some answers again, seconds later.
		LATE_COPIES,
		// Answers come late.
		LATE,
		// Some messages are lost, there or back.
		LOSSY,
		// The server's day changes in the middle of the walk.
		MIDNIGHT,
		// The connection breaks when the walk or a tester ends it.
		CUT,
		// Nothing goes wrong, but steps have patience: every bad connection becomes such a one in the end.
		PATIENT
	};

	explicit BadConnection(Walk &walk) : walk(walk) {}

	// The kind that the option --connection names; an empty name is NONE. No result when there is no such connection.
	static std::optional<Kind> KindByName(const Text &name);
	void Use(Kind newKind);
	// A lossy connection loses no messages before this call.
	void BeginLosses() const;
	Kind GetKind() const { return kind; }
	// Whether a failed step is tried again for a while.
	bool HasPatience() const { return kind != Kind::NONE; }

	// Call this with all steps before the first one is played.
	void Prepare(const std::vector<Text> &steps);
	// Whether this step ends walks over such a connection, as "ends over late" does.
	bool EndsAt(const Text &step) const;
	void TryStep(const std::vector<Text> &steps, size_t index);
	// From now on a player must find his way home in the end.
	void NoteTap() { hasTapped = true; }

	// The damage that is left after the faults have ended.
	struct Damage {
		// Whether the player cannot find his way home.
		bool isStuck = false;
		// Empty when all is well.
		Text description{};
	};

	// Ends the faults. Afterwards the player must find his way home, and his wallet must match the account.
	Damage RepairAndCheck();

private:
	bool FindsHome();
	bool IsWalletSettledInTime();

	Walk &walk;
	Kind kind = Kind::NONE;
	bool hasTapped = false;
	// The index of the step at which midnight comes.
	size_t midnightStep = 0;
};
}
