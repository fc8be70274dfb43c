/*
 * Reads the activity messages, dropping activities without an id and replacing an `info` that is
 * not an object.
 */
#include "ActivityMessages.h"

using namespace std;

namespace Rivu {
void ActivityItemData::Read(const Json &in)
{
	READ(in, info, Id, name, icon, isNew, isOpen);
	// The flag can come under either spelling.
	ReadMember(in, "isopen", isOpen);
	if(!info.IsObject())
		info = Json();
}

void ActivityUpdate::Read(const Json &in)
{
	READ_REQUIRED(in, info);
	erase_if(info, [](const ActivityItemData &item) { return item.Id.empty(); });
}

void ActivityReward::Read(const Json &in)
{
	READ(in, code, activityId);
	if(activityId == "charge")
		rewards = ReadRewards(in.At("rwx"));
}
}
