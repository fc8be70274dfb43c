#pragma once

#include "DateTime.h"
#include "PerPlayer.h"
#include "SlotsDataParser.h"

namespace NS_SLOTS {
enum class ERankingType { user_chip, user_level, laser_num };

struct RankingUserInfo {
	// From 1 on.
	int32_t Rank = 0;
	int64_t UserID = 0;
	Text Name;
	int32_t Level = 0, VIP = 0;
	int64_t Value = 0;
	Text HeadURL;
};

// Who has most: coins, levels, lasers. One answer holds all three, and serves for the rest of the day.
struct SlotsRankingModel : SlotsDataParser {
	struct RankingWrapper {
		Text RankName;
		std::vector<RankingUserInfo> UserInfos;
	};

	static void PraseRankingInfo(const Json &result);
	static std::vector<RankingUserInfo> ParseUserInfo(const Json &from);
	static bool HasValidData();
	static const std::vector<RankingUserInfo> &GetRankingUserInfos(ERankingType type);
	static int32_t Count(int32_t type) { return int32_t(GetRankingUserInfos(ERankingType(type)).size()); }

	static inline PerPlayer<bool> RankingSystemOpen = true;

private:
	static inline PerPlayer<std::vector<RankingWrapper>> _rankingWrappers;
	static inline PerPlayer<DateTime> _requestDay;
};
}
