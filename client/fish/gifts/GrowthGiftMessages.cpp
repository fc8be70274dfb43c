/*
 * Turns the server's JSON into packs, levels and claimed rewards. Levels and claims share one
 * reader for their item lists, which also converts the item ids.
 */
#include "GrowthGiftMessages.h"

#include "client/core/ItemId.h"
#include "client/net/MessageReading.h"

using namespace std;

namespace Rivu {
namespace {
	// [{"itemId": 13101, "count": 5}]: items have the server's ids, currencies do not.
	Rewards ReadNumberedRewards(const Json &from)
	{
		Rewards rewards;
		// Anything other than an array counts as no rewards.
		if(!from.IsArray())
			return rewards;
		for(const Json &item : from.Items()) {
			ServerItemId itemId{};
			int64_t count = 0;
			READ(item, itemId, count);
			rewards.Add({ItemId::FromServer(itemId), count, WalletChange::WHEN_SHOWN});
		}
		return rewards;
	}
}

void GrowthGiftInfo::Level::Read(const Json &in)
{
	READ(in, levelId, multiple, stat);
	items = ReadNumberedRewards(in.At("items"));
}

void GrowthGiftInfo::Read(const Json &in)
{
	// Cleared so that a repeated read does not append. The member names are ignored, as each pack
	// has its packageId.
	packs.clear();
	for(const auto &[name, pack] : RequiredMember(in, "packages").Members())
		ReadValue(pack, packs.emplace_back());
}

void GrowthGiftGet::Read(const Json &in)
{
	READ(in, code);
	if(!code)
		items = ReadNumberedRewards(in.At("rwd"));
}
}
