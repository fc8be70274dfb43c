// The pigs of the week, and the hammers that break them on its last day.
#pragma once

#include "client/core/TimeLeft.h"
#include "client/messages/paid/MsgGiftItem.h"
#include "client/slots/messages/Reward.h"

namespace NS_SLOTS {
enum class EPiggyType { GoldPiggy = 1, SilverPiggy };

// A pig, and what is in it.
struct Pig {
	bool isBroken = false;
	Reward reward;
};

// The pigs of one kind, and their hammers.
struct PigRow {
	// Reads what the message lists under these names.
	void Read(const Json &info, const char *hammersKey, const char *pigsKey);
	bool IsBroken(int pig) const { return pig < std::ssize(pigs) && pigs[pig].isBroken; }
	// A hammer has hit the pig, and is used up.
	void Break(int pig);

	int hammerCount = 0;
	std::vector<Pig> pigs;
};
using GoldPiggyInfo = PigRow;
using SilverPiggyInfo = PigRow;

// The golden and the silver pigs, and when they can be broken.
struct MissionPigs {
	void Read(const Json &info);
	// The pigs can be broken today.
	bool IsSmashDay() const { return untilSmashDay && !*untilSmashDay; }
	int64_t SecondsToSmashDay() const { return untilSmashDay ? int64_t(*untilSmashDay) : 0; }
	const PigRow &Of(EPiggyType type) const { return type == EPiggyType::GoldPiggy ? goldPiggyInfo : silverPiggyInfo; }
	void Break(EPiggyType type, int pig) { (type == EPiggyType::GoldPiggy ? goldPiggyInfo : silverPiggyInfo).Break(pig); }

	// Until the pigs can be broken; none before the first answer.
	std::optional<TimeLeft> untilSmashDay;
	// Until the pigs are gone.
	TimeLeft untilWeekEnd;
	GoldPiggyInfo goldPiggyInfo;
	SilverPiggyInfo silverPiggyInfo;
};

// The result of a blow.
struct PiggyRewardInfo {
	// The server's codes for a blow; all others refuse it. An empty pig costs a hammer, too.
	enum { PAID, EMPTY };
	bool HasBrokenPig() const { return code == PAID || code == EMPTY; }

	int code = 0, rewardId = 0;
	EPiggyType piggyType = EPiggyType::GoldPiggy;
	Rewards rewards;
};
}
