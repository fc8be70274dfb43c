#pragma once

#include "client/core/PerPlayer.h"
#include "client/slots/messages/SlotsDataParser.h"
#include "engine/core/DateTime.h"

namespace Rivu {
struct GameData;
}

namespace NS_SLOTS {
// The rankings, in the order of their tabs.
enum class ERankingType { user_chip, user_level, laser_num };

// A player in a ranking.
struct RankingUserInfo {
	// The best is 1.
	int Rank = 0;
	int64_t UserID = 0;
	Text Name;
	int Level = 0, VIP = 0;
	int64_t Value = 0;
	Text HeadURL;
};

// The players with the most coins, levels and lasers. One reply has all lists, and is valid for the day.
struct SlotsRankingModel : SlotsDataParser {
	static void Apply(const GameData &msg);
	static void PraseRankingInfo(const Json &result);
	static bool HasValidData();
	static const std::vector<RankingUserInfo> &GetRankingUserInfos(ERankingType type);
	static int Count(int type) { return int(GetRankingUserInfos(ERankingType(type)).size()); }

	static inline PerPlayer<bool, SlotsRankingModel> RankingSystemOpen = true;

private:
	static std::vector<RankingUserInfo> ParseUserInfo(const Json &rows);

	struct RankingWrapper {
		Text RankName;
		std::vector<RankingUserInfo> UserInfos;
	};

	// All lists, and the day for which they are valid.
	struct Answer {
		std::vector<RankingWrapper> _rankingWrappers;
		DateTime _requestDay;
	};
	static inline PerPlayer<Answer> lastAnswer;
};
}
