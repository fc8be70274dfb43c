#pragma once

#include "SignInMessages.h"
#include "client/core/PerPlayer.h"
#include "client/core/ServerClock.h"

namespace Rivu {
struct GameData;

// The reward of a day.
struct SignInItemDate {
	int itemId = 0;
	// For wings, the hours for which they are lent.
	int count = 0;
	bool special = false;
	// VIP level from which the reward is doubled; 0 if it never is.
	int double_value = 0;
};

// The monthly calendar with its daily rewards.
struct Sign : Shared {
	static void SetSignData(const SignInUpdate &msg);
	// The player has signed in today.
	static void SetChectInData();
	static void Apply(const GameData &msg);
	static void SetFestivalDue(bool isDue) { festivalCheckIn = isDue; }
	// Whether today's reward is due.
	static bool canSign() { return nextSignInDay() && *nextSignInDay() <= ServerClock::Today(); }

	// The rewards of the period, one for each day.
	static inline PerPlayer<std::vector<SignInItemDate>, Sign> data;
	// The number of days on which the player has signed in.
	static inline PerPlayer<int, Sign> days = 0;
	// The first day, as ServerClock counts them, on which the player has yet to sign in; none before the server has told it.
	static inline PerPlayer<std::optional<int64_t>, Sign> nextSignInDay;
	// Whether the lobby opens with a film on the days of a festival.
	static inline PerPlayer<bool, Sign> showStartVideo = false;
	// Whether a reward of the festival is due.
	static inline PerPlayer<bool, Sign> festivalCheckIn = false;

private:
	static void SetSignedToday(bool isSigned) { nextSignInDay = ServerClock::Today() + (isSigned ? 1 : 0); }
};
}
