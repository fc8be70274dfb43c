// The happy tycoon: draws, contracts, scratch cards and lucky rewards.
#pragma once

#include "ScriptMessage.h"

namespace Rivu {
struct MsgHappyTycoon : ScriptMessage {
	struct InfoObject {
		struct ItemListObj {
			Text name;
			int stock = 0, cost = 0;
			void Read(const Json &in) { READ(in, name, stock, cost); }
		};

		int64_t start_time = 0, end_time = 0, mine_bonus = 0;
		Map<Text, int> random_reward, scratch_off, aleatorycontract;
		std::vector<ItemListObj> huanqu_list;

		void Read(const Json &in)
		{
			READ(in, start_time, end_time, mine_bonus, huanqu_list);
			READ_REQUIRED(in, random_reward, scratch_off, aleatorycontract);
		}
	};
	InfoObject info;
	// The lobby's list of activities sends this without a "result" around it.
	void Read(const Json &msg);
};

struct HappyGetHappyScore : ScriptMessage {
	Map<Text, int> catchDict, arenaDict, treasureDict, otherDict;
	void Read(const Json &in);
};
using MsgHappyGetHappyScore = Result<HappyGetHappyScore>;

struct HappyAleatory : ScriptMessage {
	int64_t mine_bonus = 0, cathectic = 0, allCathectic = 0;
	int use = 0, remain = 0;
	void Read(const Json &in) { READ(in, mine_bonus, cathectic, allCathectic, use, remain); }
};
using MsgHappyAleatory = Result<HappyAleatory>;

struct HappyAleatoryContract : ScriptMessage {
	struct RecordObj {
		int curRound = 0, winerJoinTimes = 0, state = 0;
		Text userWinName;
		void Read(const Json &in) { READ(in, curRound, userWinName, winerJoinTimes, state); }
	};

	int64_t mine_bonus = 0, cathectic = 0, allCathectic = 0;
	int actState = 0, curRound = 0;
	std::vector<RecordObj> record;
	void Read(const Json &in) { READ(in, mine_bonus, actState, cathectic, allCathectic, curRound, record); }
};
using MsgHappyAleatoryContract = Result<HappyAleatoryContract>;

struct HappyRandomRewards : ScriptMessage {
	int64_t mine_bonus = 0, count = 0;
	Text name;
	void Read(const Json &in) { READ(in, mine_bonus, name, count); }
};
using MsgHappyRandomRewards = Result<HappyRandomRewards>;

struct HappyScratchOff : ScriptMessage {
	int64_t mine_bonus = 0, bonus = 0;
	int remain = 0;
	void Read(const Json &in) { READ(in, mine_bonus, remain, bonus); }
};
using MsgHappyScratchOff = Result<HappyScratchOff>;
}
