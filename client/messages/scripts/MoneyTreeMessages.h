// The money tree: donations bring rewards, and places in a ranking.
#pragma once

#include "ScriptMessage.h"

namespace Rivu {
// Each donation of coins brings one reward.
struct MoneyTreeDonateChip : ScriptMessage {
	int id = 0;
	Rewards rewards;
	void Read(const Json &in);
};
using MsgMoneyTreeDonateChip = Result<MoneyTreeDonateChip>;
using MsgMoneyTreeHuanquReward = Result<MoneyTreeDonateChip>;

struct MoneyTreeDonateMaterial : ScriptMessage {
	Rewards giftItems;
	void Read(const Json &in);
};
using MsgMoneyTreeDonateMaterial = Result<MoneyTreeDonateMaterial>;
using MsgMoneyTreeDonateMaterialFree = Result<MoneyTreeDonateMaterial>;

struct MoneyTreeHuanquList : ScriptMessage {
	Map<int, Text> inventory;
	void Read(const Json &in) { ReadRequiredMember(in, "res", inventory); }
};
using MsgMoneyTreeHuanquList = Result<MoneyTreeHuanquList>;

struct MoneyTreeRank : ScriptMessage {
	struct Res {
		struct Info {
			int64_t ts = 0;
			int id = 0;
			std::vector<Text> ranks;

			void Read(const Json &in)
			{
				READ(in, ts, id);
				READ_REQUIRED(in, ranks);
			}
		};
		std::vector<Info> infoList;
	};
	Res res;
	void Read(const Json &in) { ReadRequiredMember(in, "res", res.infoList); }
};
using MsgMoneyTreeRank = Result<MoneyTreeRank>;

struct MoneyTreeTotal : ScriptMessage {
	struct Res {
		struct Info {
			Text name;
			int64_t uid = 0, score = 0;
			int rank = 0;

			void Read(const Json &in)
			{
				ReadMember(in, "userName", name);
				READ(in, uid, score, rank);
			}
		};

		int64_t donated_values = 0, nextTs = 0;
		int donated_times = 0, free_flag = 0, self_rank = 0;
		int left_donate_times = 0, left_donate_money_times = 0;
		std::vector<Info> ranks;

		void Read(const Json &in)
		{
			READ(in, donated_times, donated_values, left_donate_money_times, left_donate_times, nextTs, free_flag, self_rank);
			READ_REQUIRED(in, ranks);
		}
	};
	Res res;
	void Read(const Json &in) { READ_REQUIRED(in, res); }
};
using MsgMoneyTreeTotal = Result<MoneyTreeTotal>;
}
