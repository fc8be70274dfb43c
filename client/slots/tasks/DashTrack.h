// The rewards of the daily dash, along which the points of its tasks lead; the pass and the jar that add to them.
#pragma once

#include "client/core/Moment.h"
#include "client/slots/messages/SlotsDataParser.h"

namespace NS_SLOTS {
// A step of the track.
struct SlotsDailyDashPassReward {
	void Read(const Json &in);
	// The reward's sprite. Names with a path in them are refused.
	Text Icon() const;

	int index = -1;
	float points = 0;
	int reward_id = 0;
	Text reward_name;
	int64_t reward_count = 0;
	// `reward_desc` is the key of a text. `reward_icon` is "atlas|sprite".
	Text reward_desc, reward_icon;
	// A multiplier instead of an item.
	int multi = 0;
};

// A row of rewards on the track.
struct DashRow {
	std::vector<SlotsDailyDashPassReward> steps;
	// The indexes of the claimed ones.
	std::vector<int> claimed;

	// How many steps these points reach.
	int ReachedBy(float points) const
	{
		return int(std::ranges::count_if(steps, [points](const SlotsDailyDashPassReward &step) { return step.points <= points; }));
	}

	bool IsClaimed(const SlotsDailyDashPassReward &step) const { return std::ranges::count(claimed, step.index) > 0; }
};

// The rewards that the points of the tasks reach, step by step.
struct DashTrack {
	void Read(const Json &info);
	// The points alone, and the next reward.
	void ReadPoints(const Json &dash);
	// Whether the player has the points of the last step.
	bool isCompleteMissionPoints() const { return lastStepPoints > 0 && points >= lastStepPoints; }
	int ReachedFree() const { return freePassRewards.ReachedBy(points); }
	int ReachedPaid() const { return paysPassRewards.ReachedBy(points); }

	Moment endTime = Moment::NONE;
	// The player's points, and those of the last step.
	float points = 0, lastStepPoints = 0;
	// The next reward.
	SlotsDailyDashPassReward missionShowNextItem;
	// The free rewards, and those of the pass.
	DashRow freePassRewards, paysPassRewards;
};

// The pass, which opens the second row of rewards.
struct DashPass {
	void Read(const Json &info);

	bool isOwned = false;
	// The price of the pass in coupons.
	int price = 0;
	// The coins that the pass brings at once.
	int buyPassRewardCount = 0;
};

// A jar of coins, which points beyond the track fill.
struct DashJar {
	void Read(const Json &info);

	// The jar's coins at first, for each further point, and at most.
	int64_t safeBoxOriginChip = 0, perSafeBoxScoreChip = 0, maxSafeBoxChip = 0;
	bool isClaimed = false;
};
}
