// Achievements and their rewards. A `code` other than 0 is a refusal.
#pragma once

#include "client/core/ItemId.h"
#include "client/core/RewardState.h"
#include "client/messages/paid/MsgGiftItem.h"
#include "client/net/MessageReading.h"
#include "client/net/MsgBase.h"

namespace Rivu {
// One of the main groups of achievements, with its content.
struct AchievementInfo {
	struct AchieveMain {
		Text name, achievement_icon;
		int main_id = 0, main_reward_id = ItemId::RELIC_BELL;
		float process = 0, total = 0;
		void Read(const Json &in);
	};

	struct AchieveSub {
		struct AchieveDetail : Shared {
			using State = RewardState;
			using enum RewardState;

			int64_t achievement_id = 0, count = 0;
			int achievement_point = 0, process = 0, total = 0;
			int itemId = 0, subId = 0;
			State state = CLOSED;
			// Keys of texts, or the texts themselves.
			Text title, desc, longDesc;
			Text icon;
			// Without the time.
			Text completions_date;

			// The catalogue has each achievement as a list of thirteen values.
			static Obj<AchieveDetail> FromList(const Json &values);
			// The answer to a claim names the values.
			void Read(const Json &in);
		};

		Text name;
		int sub_id = 0, main_id = 0;
		void Read(const Json &in) { READ(in, name, sub_id, main_id); }
	};
	using Row = Obj<AchieveSub::AchieveDetail>;
	using Rows = SharedList<Row>;

	int gameId = 0, main_id = 0, sub_id = 1;
	int64_t active_achievement_id = 0;
	// Progress towards the great reward; none where there is no such reward.
	Row legend{};
	std::vector<AchieveMain> achieveMains{};
	std::vector<AchieveSub> achieveSubs{};
	Rows mainAchieveDetails{};
	void Read(const Json &in);
	// The achievements by their `subId`.
	static Map<int, Rows> detailsDict(const Rows &rows);
};
using MsgAchievementInfo = Result<AchievementInfo>;

struct AchievementReward {
	int gameId = 0, code = 0, addAchievementPoint = 0;
	// The achievement that replaces the claimed one.
	AchievementInfo::Row achieveDetail;
	int64_t curAchievementId = 0;
	Rewards rewards;
	void Read(const Json &in);
};
using MsgAchievementReward = Result<AchievementReward>;

// The player has just reached an achievement.
struct AchievementNews {
	static constexpr bool isDelayable = true;
	int gameId = 0;
	int main_id = 0, sub_id = 0, achievement_point = 0;
	int64_t active_achievement_id = 0;
	Text title, icon;
	void Read(const Json &in);
};
using MsgAchievementUnlock = Result<AchievementNews>;

struct MsgAchievementOpen {
	void Read(const Json &) {}
};
}
