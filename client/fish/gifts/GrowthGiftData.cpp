#include "GrowthGiftData.h"

#include "client/core/EventCenter.h"
#include "client/net/NetCenter.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
bool GrowthGiftData::IsOver(const GrowthGiftInfo::Pack &pack)
{
	using Level = GrowthGiftInfo::Level;
	return pack.bought && ranges::all_of(pack.levels, [](const Level &level) { return level.stat == Level::COLLECTED; });
}

bool GrowthGiftData::finished() { return ranges::all_of(packs(), &GrowthGiftData::IsOver); }

HANDLE("growth_gift_info", const MsgGrowthGiftInfo &msg)
{
	GrowthGiftData::Apply(msg);
	EventCenter::Trigger("growth_gift_info");
}

REFLECT(GrowthGiftData, Shared)
{
	STATICS(Count);
	STATIC_VALUES(finished);
}
}
