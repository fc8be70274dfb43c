#pragma once

#include "client/tables/Items.h"
#include "sandbox/account/Account.h"

namespace Rivu {
struct SignInReward {
	int itemId = 0;
	int64_t count = 0;

	void Read(const Json &in)
	{
		itemId = Config::GetItemId(in.At("itemName").ToText());
		ReadMember(in, "count", count);
	}

	Json Write() const { return {{"itemName", Account::NameOf(itemId)}, {"count", count}}; }
};

// The days of a month that the player has signed.
struct SignInCalendar {
	int signedDays = 0;
	// The number of the last signed day, as ServerDay counts them.
	int lastSignedDay = 0;
	// The rewards of the signed days.
	std::vector<SignInReward> givenRewards{};
	SAVED(signedDays, lastSignedDay, givenRewards);
};

namespace Saved {
	inline const SavedValue<SignInCalendar> SIGN_IN_CALENDAR{"signInCalendar"};
}
}
