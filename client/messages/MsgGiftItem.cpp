#include "MsgGiftItem.h"

#include "HandlerPlayerProperty.h"
#include "Items.h"

namespace Rivu {
namespace {
	template <class F> void EachReward(const Json &from, F take)
	{
		auto read = [&](const Text &name, const Json &count) {
			int64_t amount = 0;
			ReadValue(count, amount);
			take(Config::GetItemId(name), amount);
		};
		if(from.IsObject())
			for(const auto &[name, count] : from.Members())
				read(name, count);
		else if(from)
			for(const Json &item : from.Items())
				read(item.At("name").ToText(), item.At("count"));
	}
}

MsgGiftItem::MsgGiftItem(int id, int64_t count) : MsgGiftItem(id, count, HandlerPlayerProperty::RegisterPropertyEvent(40, count, id)) {}

Rewards PaidRewards(const Json &from)
{
	Rewards rewards;
	EachReward(from, [&](int id, int64_t count) { rewards.Add({id, count}); });
	return rewards;
}

Rewards ListedRewards(const Json &from, int evtId)
{
	Rewards rewards;
	EachReward(from, [&](int id, int64_t count) { rewards.Add({id, count, evtId}); });
	return rewards;
}

std::optional<MsgArtifactAddition> MsgArtifactAddition::Of(const Json &result)
{
	Json from = result.At("artifact_addition");
	if(!from || !from.At("itemId"))
		return std::nullopt;
	MsgArtifactAddition read;
	int32_t &ratio = read.ratio;
	READ(from, ratio);
	read.itemId = Config::GetItemId(from.At("itemId").ToText());
	return read;
}
}
