/*
 * Turns the server's messages about the shark hunt into the shared state that its windows read.
 * Each Apply replaces its whole part, so nothing of an earlier message remains in it. They trigger
 * no event themselves; only ChangeData does, after it has altered the torpedo count alone.
 */
#include "ActivityHuntShark.h"

#include "client/core/EventCenter.h"
#include "client/core/ItemId.h"
#include "client/player/Me.h"
#include "client/tables/Config.h"
#include "client/tables/ItemPicture.h"
#include "client/tables/Items.h"
#include "engine/core/DateTime.h"
#include "engine/core/Format.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
namespace {
	// Both texts begin with a date like 20261231.
	Text Period(const Text &from, const Text &to)
	{
		constexpr size_t DATE_LENGTH = 8;
		// A shorter text, such as the empty one of a missing period, would make substr throw or
		// give half a date.
		if(from.size() < DATE_LENGTH || to.size() < DATE_LENGTH)
			return "";
		// For 20261231 this gives "12", and dayOf gives "31".
		auto monthOf = [](const Text &date) { return date.substr(4, 2); };
		auto dayOf = [](const Text &date) { return date.substr(6, 2); };
		return Texts::Format(Config::Str("string_huodongshijianX"), {monthOf(from), dayOf(from), monthOf(to), dayOf(to)});
	}

	// Ranks without a reward have no row, and the last ones share theirs.
	vector<HurtItem> RowsWithRewards(const vector<HeroRankData::ResClass::UserInfoClass> &users,
		const vector<HeroRankData::ResClass::RewardInfoClass> &rewards)
	{
		constexpr int SHARED_ROW = 6, LAST_RANK = 10;
		vector<HurtItem> rows;
		// The shortest list decides: 8 users with 4 rewards give 4 rows. With enough of both, the
		// row for i = 5 has rank 6 and stands for ranks 6 to 10.
		for(size_t i = 0; i < min({users.size(), rewards.size(), size_t(SHARED_ROW)}); ++i) {
			const int rank = int(i) + 1;
			const bool isShared = rank == SHARED_ROW;
			rows.push_back({
				.rank = rank,
				.lastRank = isShared ? LAST_RANK : rank,
				.itemIcon = ItemPicture::Of(Config::GetItemId(rewards[i].name)),
				.itemCount = rewards[i].count,
				.userName = isShared ? Config::Str("string_qian10ming") : users[i].un,
				.score = users[i].score,
				.isMe = users[i].uid == Me::userId(),
			});
		}

		return rows;
	}
}

void ActivityHuntShark::ChangeData(const PlayerChange &msg)
{
	auto changed = msg.itm.find(ItemId::TORPEDO_SHARK);
	// Updates of other players, and those that don't mention the torpedoes, change nothing.
	if(msg.userId != Me::userId() || changed == msg.itm.end())
		return;
	// Set before the event, since its listeners read the count from here.
	state.torpedo = changed->second;
	EventCenter::Trigger("update_new_year_data");
}

void ActivityHuntShark::Apply(const HeroRankData::ResClass &res)
{
	// The day comes from the server's time stamp, not from the device's clock.
	const DateTime today = DateTime::Local(double(res.nowTs));
	hitRanking = SharkHitRanking{
		.month = today.month,
		.day = today.day,
		.maxHurt = res.ownScore,
		.rank = res.ownRank,
		.hurtItems = RowsWithRewards(res.nowRanks, res.everydaySuperRewardForClientShow),
		.yesterday = RowsWithRewards(res.ysRanks, res.everydaySuperRewardForClientShow),
	};
}

void ActivityHuntShark::ApplyPeriod(const Json &info)
{
	Text startTime, endData;
	// Without info both texts stay empty, and Period then clears the date.
	if(info)
		READ(info, startTime, endData);
	date = Period(startTime, endData);
}

void ActivityHuntShark::Apply(const NewYearBattle &msg)
{
	state = HuntStatus{
		.can_get_bfirecracker = msg.can_get_bfirecracker,
		.isReceived = msg.isReceived == 1,
		.torpedo = msg.big_firecrackers,
		.fullHp = msg.nian_full_hp,
		.currHp = msg.nian_hp,
	};
}

void ActivityHuntShark::Apply(const SeckillingRank &msg)
{
	SharkDamageRanking ranking{.myRank = msg.myself.rank, .myScore = msg.myself.score, .heros = msg.rankDatas, .heroItems = {}};
	// The rewards come as a list of lists and are joined in order: {a, b} and {c} become a, b, c.
	for(const auto &tier : msg.rankRewardForClientShow)
		ranges::copy(tier, back_inserter(ranking.heroItems));
	damageRanking = ranking;
}

REFLECT(ActivityHuntShark, Shared)
{
	STATICS_OF(state, can_get_bfirecracker, isReceived, torpedo, fullHp, currHp);
	STATICS(date, hitCount, HitRankingSize, DamageRankingSize, DamageRewardCount);
	STATICS_OF(hitRanking, month, day, maxHurt, rank);
	STATICS_OF(damageRanking, myRank, myScore);
}
}
