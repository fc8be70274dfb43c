/*
 * Looks up multiples in a map that starts with defaults and is overwritten entry by entry from
 * replies.
 */
#include "JackpotMultiples.h"

namespace NS_SLOTS {
JackpotMultiples JackpotMultiples::Usual()
{
	return {{Jackpot::MINI, 50}, {Jackpot::MINOR, 100}, {Jackpot::MAJOR, 500}, {Jackpot::GRAND, 5000}};
}

int64_t JackpotMultiples::GetJackpotMultiple(Jackpot jackpot) const
{
	auto found = multiples.find(jackpot);
	return found == multiples.end() ? 0 : found->second;
}

void JackpotMultiples::Read(const Json &reply)
{
	const Json *sent = SlotsDataParser::JsonObj(reply, "jackpot_multiple");
	if(!sent)
		return;
	for(const Json::Member &payout : sent->Members()) {
		// Unknown names are skipped. A jackpot without a default gets its entry here, through
		// operator[].
		if(const std::optional<Jackpot> jackpot = Jackpots::Find(payout.name))
			ReadMember(*sent, payout.name, multiples[*jackpot]);
	}
}
}
