/*
 * Takes the player's relics and their texts from the server, stores them and tells the rest of the
 * client. The list is stored before the event and the refresh, so that listeners read the new
 * state. An accepted use asks for the relics again instead of changing the list here.
 */
#include "ArtifactData.h"

#include "client/core/EventCenter.h"
#include "client/core/ItemId.h"
#include "client/models/GameNotify.h"
#include "client/net/CommonSender.h"
#include "client/net/NetCenter.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
void ArtifactData::Apply(const RelicList &msg)
{
	items = msg.items;
	for(const RelicList::Item &item : items) {
		// States are compared by rank, so those above IN_USE count as well.
		if(item.state >= RelicList::IN_USE) {
			if(item.itemId == ItemId::RELIC_WING)
				buy_addition = item.addition;
			else if(item.itemId == ItemId::RELIC_BASIN)
				reward_addition = item.addition;
		}
	}
}

void ArtifactData::Apply(const RelicTexts &msg)
{
	config = msg.effects;
	desc = msg.descriptions;
}

LOCAL_RED_DOT("artifact") { return ranges::any_of(ArtifactData::items(), &RelicList::Item::CanUpgrade); }

HANDLE("game_get_artifact_upgrade_conf", const MsgArtifactConfig &msg) { ArtifactData::Apply(msg); }

HANDLE("game_get_artifact_info", const MsgGetArtifactInfo &msg)
{
	ArtifactData::Apply(msg);
	EventCenter::Trigger("artifact_update");
	GameNotify::Refresh();
}

HANDLE("game_use_artifact", const MsgArtifactUse &msg)
{
	// A refused use neither asks for data nor plays the effect.
	if(msg.code)
		return;
	NetSender::RequestOwnRelics();
	EventCenter::Trigger("artifact_use");
}

REFLECT(ArtifactData, Shared) { STATICS(LevelTexts, reward_addition, buy_addition); }
}
