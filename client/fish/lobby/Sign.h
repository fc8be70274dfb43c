#pragma once

#include "LobbyMessages.h"
#include "OnePlayer.h"

namespace Rivu {
struct SignInItemDate {
	int32_t itemId = 0, count = 0;
	bool special = false;
	// From this VIP level on it is doubled; 0 for nobody.
	int32_t double_value = 0;
};

// The month's sign-in, a reward a day.
struct Sign : Shared {

	// Opens the calendar.
	static void SetSignData(const SiginUpdate &msg);
	static void SetChectInData(const SigninCheckin &msg);

	static inline OnePlayer<std::vector<SignInItemDate>> data;
	static inline OnePlayer<int32_t> days = 0;
	static inline OnePlayer<bool> canSign = false;
	// A film opens the lobby on a feast.
	static inline OnePlayer<bool> showStartVideo = false, festivalCheckIn = false;
};
}
