// The pigs of the week, and the hammers that break them on its last day.
#pragma once

#include "client/core/TimeLeft.h"
#include "client/messages/paid/MsgGiftItem.h"
#include "client/slots/messages/Reward.h"

namespace NS_SLOTS {
enum class EPiggyType { GoldPiggy = 1, SilverPiggy };

// A pig, and what is in it.
struct Pig {
	// 0 while it is whole.
	int32_t state = 0;
	Reward reward;
};

// The pigs of one kind, and their hammers.
struct PiggyInfo {
	// Reads what the message lists under these names.
	void Read(const Json &info, const char *hammersKey, const char *pigsKey);
	bool IsBroken(int pig) const { return pig < std::ssize(pigs) && pigs[pig].state; }
	// A hammer has hit the pig, and is used up.
	void Break(int pig);

	int32_t hammerCount = 0;
	std::vector<Pig> pigs;
};
using GoldPiggyInfo = PiggyInfo;
using SilverPiggyInfo = PiggyInfo;

// Both kinds, and when they can be broken.
struct LuckyPiggies {
	void Read(const Json &info);
	// The pigs can be broken today.
	bool IsSmashDay() const { return smash_day_ttl && !*smash_day_ttl; }
	int64_t SecondsToSmashDay() const { return smash_day_ttl ? int64_t(*smash_day_ttl) : 0; }
	const PiggyInfo &Of(EPiggyType type) const { return type == EPiggyType::GoldPiggy ? goldPiggyInfo : silverPiggyInfo; }
	PiggyInfo &Of(EPiggyType type) { return const_cast<PiggyInfo &>(std::as_const(*this).Of(type)); }

	// Until they can be broken; none before the first answer.
	std::optional<TimeLeft> smash_day_ttl;
	// Until they are gone.
	TimeLeft week_ttl;
	GoldPiggyInfo goldPiggyInfo;
	SilverPiggyInfo silverPiggyInfo;
};

// The result of a blow.
struct PiggyRewardInfo {
	// The server's codes for a blow; all others refuse it. An empty pig costs a hammer, too.
	enum { PAID, EMPTY };
	bool HasBrokenPig() const { return code == PAID || code == EMPTY; }

	int32_t code = 0, rewardId = 0;
	EPiggyType piggyType = EPiggyType::GoldPiggy;
	Rewards rewards;
};
}
