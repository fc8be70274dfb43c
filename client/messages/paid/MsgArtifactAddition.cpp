/*
 * Reads a relic's bonus from a reward message: without the object or its item there is no bonus,
 * otherwise the item's text is turned into a table id.
 */
#include "MsgArtifactAddition.h"

#include "client/net/MessageReading.h"
#include "client/tables/Items.h"

using namespace std;

namespace Rivu {
optional<MsgArtifactAddition> MsgArtifactAddition::FromJson(const Json &result)
{
	Json from = result.At("artifact_addition");
	if(!from || !from.At("itemId"))
		return nullopt;
	MsgArtifactAddition addition;
	ReadMember(from, "ratio", addition.ratio);
	ReadMember(from, "add_chip", addition.add_chip);
	addition.itemId = Config::GetItemId(from.At("itemId").ToText());
	return addition;
}
}
