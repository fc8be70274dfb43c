// The money cat draws numbers.
#pragma once

#include "ScriptMessage.h"

namespace Rivu {
struct MoneyCatInfo : ScriptMessage {
	struct ActInfo {
		int leftTime = 0, payedUserCnt = 0, daysBefore = 0;
		Text numberOfPeriods;
		std::vector<int> myLotteryNumberList;

		void Read(const Json &in)
		{
			READ(in, leftTime, payedUserCnt, numberOfPeriods, daysBefore);
			READ_REQUIRED(in, myLotteryNumberList);
		}
	};
	ActInfo actInfo;
	void Read(const Json &in) { READ_REQUIRED(in, actInfo); }
};
using MsgMoneyCatInfo = Result<MoneyCatInfo>;

struct MoneyCatLotteryList : ScriptMessage {
	struct LotteryList {
		struct RankList {
			int rank = 0;
			Text name, reward, headUrl, userId, lotteryNumber, vipLevel;
			void Read(const Json &in) { READ(in, name, rank, reward, headUrl, userId, lotteryNumber, vipLevel); }
		};

		struct MyLotteryInfo {
			Text rank, name, purl;
			int64_t reward = 0;
			std::vector<int> lotteryNumberList;

			void Read(const Json &in)
			{
				READ(in, rank, reward, name, purl);
				READ_REQUIRED(in, lotteryNumberList);
			}
		};

		Text numberOfPeriods;
		// -1 before it is drawn.
		int numberA = -1;
		int payedUserCnt = 0;
		std::vector<RankList> rankList;
		MyLotteryInfo myLotteryInfo;
		void Read(const Json &in);
	};
	LotteryList lotteryList;
	void Read(const Json &in) { READ_REQUIRED(in, lotteryList); }
};
using MsgMoneyCatLotteryList = Result<MoneyCatLotteryList>;

struct MoneyCatRewardList : ScriptMessage {
	std::vector<int> rewardList;
	void Read(const Json &in) { READ_REQUIRED(in, rewardList); }
};
using MsgMoneyCatRewardList = Result<MoneyCatRewardList>;
}
