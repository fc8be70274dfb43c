/*
 * Reads the week's pigs and hammers from the server's message, one row for each kind, and marks a
 * pig as broken after a blow. MissionPigs::Read passes each row the names of its own members.
 */
#include "MissionPigs.h"

#include "client/slots/messages/SlotsDataParser.h"

using namespace std;

namespace NS_SLOTS {
void PigRow::Read(const Json &info, const char *hammersKey, const char *pigsKey)
{
	hammerCount = SlotsDataParser::Int(info, hammersKey);
	const Json *listed = SlotsDataParser::JsonObj(info, pigsKey);
	// Without a list the row keeps its pigs; only the hammers are new.
	if(!listed)
		return;
	const auto states = SlotsDataParser::Get<vector<int>>(*listed, "_list");
	auto rewards = SlotsDataParser::Get<vector<Reward>>(*listed, "_rewards");
	// The two lists are matched by position. States without a reward get an empty one, and surplus
	// rewards are dropped.
	rewards.resize(states.size());
	pigs.clear();
	for(size_t i = 0; i < states.size(); ++i)
		pigs.push_back({.isBroken = states[i] != 0, .reward = rewards[i]});
}

void PigRow::Break(int pig)
{
	// A refusal names no pig, and costs no hammer.
	if(pig < 0 || pig >= ssize(pigs))
		return;
	hammerCount = max(hammerCount - 1, 0);
	pigs[pig].isBroken = true;
}

void MissionPigs::Read(const Json &info)
{
	// -1 on the day itself.
	untilSmashDay = TimeLeft(SlotsDataParser::Int(info, "smash_day_ttl"));
	untilWeekEnd = TimeLeft(SlotsDataParser::Int(info, "week_ttl"));
	goldPiggyInfo.Read(info, "gold_hammer_count", "gold_piggy_info");
	silverPiggyInfo.Read(info, "silver_hammer_count", "silver_piggy_info");
}
}
