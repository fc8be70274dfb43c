#pragma once

#include "SignInMessages.h"
#include "client/core/PerPlayer.h"

namespace Rivu {
struct GameData;

// The reward of a day.
struct SignInItemDate {
	int32_t itemId = 0;
	// For wings, the hours for which they are lent.
	int32_t count = 0;
	bool special = false;
	// VIP level from which the reward is doubled; 0 if it never is.
	int32_t double_value = 0;
};

// The monthly calendar with its daily rewards.
struct Sign : Shared {
	static void SetSignData(const SignInUpdate &msg);
	// The player has signed in today.
	static void SetChectInData();
	static void Apply(const GameData &msg);
	static void SetFestivalDue(bool isDue) { festivalCheckIn = isDue; }
	// Today's reward is due, unless the player has signed in already.
	static void BeginDay();

	// The rewards of the period, one for each day.
	static inline PerPlayer<std::vector<SignInItemDate>, Sign> data;
	// The number of days on which the player has signed in.
	static inline PerPlayer<int32_t, Sign> days = 0;
	static inline PerPlayer<bool, Sign> canSign = false;
	// Whether the lobby opens with a film on the days of a festival.
	static inline PerPlayer<bool, Sign> showStartVideo = false;
	// Whether a reward of the festival is due.
	static inline PerPlayer<bool, Sign> festivalCheckIn = false;

private:
	// The day on which the player has last signed in, if that was after the login.
	static inline PerPlayer<std::optional<int64_t>> lastSignInDay;
};
}
