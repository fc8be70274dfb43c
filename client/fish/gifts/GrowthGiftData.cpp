/*
 * Decides when packs are used up, from their purchase and their levels' states.
 */
#include "GrowthGiftData.h"

#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
bool GrowthGiftData::IsOver(const GrowthGiftInfo::Pack &pack)
{
	using Level = GrowthGiftInfo::Level;
	return pack.bought && ranges::all_of(pack.levels, [](const Level &level) { return level.stat == Level::CLAIMED; });
}

// Also true without packs, since all_of holds for an empty list.
bool GrowthGiftData::finished() { return ranges::all_of(packs(), &GrowthGiftData::IsOver); }

REFLECT(GrowthGiftData, Shared)
{
	STATICS(Count);
	STATIC_VALUES(finished);
}
}
