/*
 * Reads a race message from JSON: the action by its name, the ranks by their number, the counts by
 * their key. Ranks and rewards are optional, and stay empty when missing.
 */
#include "TreasureMessages.h"

#include "engine/core/Texts.h"

namespace Rivu {
namespace {
	template <class T> void ReadCounts(const Json &from, Map<Text, T> &counts)
	{
		for(const auto &[name, count] : from.Members()) {
			T read = 0;
			ReadValue(count, read);
			counts.Set(name, read);
		}
	}
}

void MsgTreasureTask::Ranks::Read(const Json &in)
{
	READ(in, uid);
	ReadCounts(in.At("catch"), catchDic);
}

void MsgTreasureTask::Read(const Json &in)
{
	static const std::map<Text, Action> ACTIONS{{"ready", READY}, {"start", START}, {"rank", RANK}, {"finish", FINISH}};
	// A name that is not in the table throws here.
	action = ACTIONS.at(in.At("action").ToText());
	READ(in, gameId, taskId, timeLong);
	if(Json players = in.At("ranks")) {
		for(const auto &[rank, player] : players.Members())
			ReadValue(player, ranks[Texts::ToInt32(rank)]);
	}
	if(Json paid = in.At("reward"))
		ReadCounts(paid, reward);
}
}
