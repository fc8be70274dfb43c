#include "ActivityHuntShark.h"

#include "SharkHuntSender.h"
#include "client/core/EventCenter.h"
#include "client/core/ItemId.h"
#include "client/core/Raise.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/rewards/GameReward.h"
#include "client/rewards/Gifts.h"
#include "client/tables/Items.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/tips/MessageTip.h"
#include "engine/core/DateTime.h"
#include "engine/core/Format.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int32_t HUNT_IS_OVER = 99;

	// Tells why the server has refused, and unlocks the window for another try.
	void ShowRefusal(int32_t reason, const map<int32_t, const char *> &textKeys)
	{
		auto explanation = textKeys.find(reason);
		MessageTip::ShowText(explanation == textKeys.end() ? "string_neibucuowu" : explanation->second);
		EventCenter::Trigger("evt_activity_unlock");
	}

	// Both texts begin with a date like 20261231.
	Text Period(const Text &from, const Text &to)
	{
		constexpr size_t DATE_LENGTH = 8;
		if(from.size() < DATE_LENGTH || to.size() < DATE_LENGTH)
			return "";
		auto monthOf = [](const Text &date) { return date.substr(4, 2); };
		auto dayOf = [](const Text &date) { return date.substr(6, 2); };
		return Texts::Format(Config::Str("string_huodongshijianX"), {monthOf(from), dayOf(from), monthOf(to), dayOf(to)});
	}

	// Ranks without a reward have no row, and the last ones share theirs.
	vector<HurtItem> RowsWithRewards(const vector<HeroRankData::ResClass::UserInfoClass> &users,
		const vector<HeroRankData::ResClass::RewardInfoClass> &rewards)
	{
		constexpr int32_t SHARED_ROW = 6, LAST_RANK = 10;
		vector<HurtItem> rows;
		for(size_t i = 0; i < min({users.size(), rewards.size(), size_t(SHARED_ROW)}); ++i) {
			const int32_t rank = int32_t(i) + 1;
			const bool isShared = rank == SHARED_ROW;
			rows.push_back({
				.rank = rank,
				.lastRank = isShared ? LAST_RANK : rank,
				.itemIcon = Config::GetItemIcon(rewards[i].name),
				.itemCount = rewards[i].count,
				.userName = isShared ? Config::Str("string_qian10ming") : users[i].un,
				.score = users[i].score,
				.isMe = users[i].uid == Me::userId,
			});
		}

		return rows;
	}
}

void ActivityHuntShark::ChangeData(const PlayerChange &msg)
{
	auto changed = msg.itm.find(ItemId::TORPEDO_SHARK);
	if(msg.userId != Me::userId || changed == msg.itm.end())
		return;
	torpedo = changed->second;
	EventCenter::Trigger("update_new_year_data");
}

void ActivityHuntShark::RequestState() { NetSender::RequestSharkHunt(); }

void ActivityHuntShark::Apply(const HeroRankData::ResClass &res)
{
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
	if(info)
		READ(info, startTime, endData);
	date = Period(startTime, endData);
}

void ActivityHuntShark::Apply(const NewYearBattle &msg)
{
	can_get_bfirecracker = msg.can_get_bfirecracker;
	isReceived = msg.isReceived == 1;
	torpedo = msg.big_firecrackers;
	currHp = msg.nian_hp;
	fullHp = msg.nian_full_hp;
}

void ActivityHuntShark::Apply(const SeckillingRank &msg)
{
	SharkDamageRanking ranking{.myRank = msg.myself.rank, .myScore = msg.myself.score, .heros = msg.rankDatas, .heroItems = {}};
	for(const auto &tier : msg.rankRewardForClientShow)
		ranges::copy(tier, back_inserter(ranking.heroItems));
	damageRanking = ranking;
}

GIFT("dbs_charge") { Gifts::ClaimAfter("dbs_charge", &NetSender::RequestTorpedoGift); }

HANDLE("chg", const MsgChg &msg) { ActivityHuntShark::ChangeData(msg); }

HANDLE("game_enterCNYDefend", const MsgNewYearBattle &msg)
{
	ActivityHuntShark::Apply(msg);
	EventCenter::Trigger("update_new_year_data");
}

HANDLE("game_hitNian", const MsgNewYearHitNian &msg)
{
	constexpr int32_t NO_TORPEDOES = 1, NO_DIAMONDS = 2;
	if(msg.reason) {
		return ShowRefusal(msg.reason,
			{{NO_TORPEDOES, "string_daojushuliangbugou"}, {NO_DIAMONDS, "string_zuanshibuzu"},
				{HUNT_IS_OVER, "string_buzaihuodongshijiannei"}});
	}
	SharkHit hit{.rewards = New<WrappedValue<Rewards>>(BookRewards(msg.rwx)), .damage = msg.damage};
	if(msg.artifactAddition)
		hit.relic = New<WrappedValue<MsgArtifactAddition>>(*msg.artifactAddition);
	Raise(hit);
}

HANDLE("game_getFirecracker", const MsgGetFireCracker &msg)
{
	constexpr int32_t TAKEN_TODAY = 1;
	if(msg.reason)
		return ShowRefusal(msg.reason, {{TAKEN_TODAY, "string_jinriyilingquguopaozhu"}, {HUNT_IS_OVER, "string_buzaihuodongshijiannei"}});
	ActivityHuntShark::RequestState();
}

HANDLE("game_buyFirecrackerByConch", const Json &msg)
{
	int32_t code = 0;
	READ_REQUIRED(msg.At("result"), code);
	if(code)
		return;
	EventCenter::Trigger("get_fire_result");
	ActivityHuntShark::RequestState();
}

HANDLE("game_getCNYRank", const MsgSeckillingRank &msg)
{
	ActivityHuntShark::Apply(msg);
	EventCenter::Trigger("update_ranking_data");
}

HANDLE("game_getCNYSingleDamageRank", const MsgHeroRankData &msg)
{
	ActivityHuntShark::Apply(msg.res);
	EventCenter::Trigger("activity_cnysingdamagerank");
}

HANDLE("game_dbs_get_info_by_charge", const MsgHuntSharkChargeInfo &msg)
{
	EventCenter::Trigger("evt_hunt_torpedoes", {Wrap<HuntSharkChargeInfo>(msg)});
	if(Gifts::TakeClaim("dbs_charge") && msg.can_receive_nums > 0)
		NetSender::ClaimTorpedoGift();
}

HANDLE("game_dbs_get_reward_by_charge", const MsgHuntSharkChargeReward &msg)
{
	NetSender::RequestTorpedoGift();
	if(msg.code)
		return MessageBox::ShowText("string_lingqushibai");
	GameReward::ShowReward(BookRewards(msg.rewards));
	ActivityHuntShark::RequestState();
}

REFLECT(ActivityHuntShark, Shared)
{
	STATICS(can_get_bfirecracker, isReceived, torpedo, fullHp, currHp, date, hitCount);
	STATICS(HitRankingSize, DamageRankingSize, DamageRewardCount);
	AddStatic("month", &Writable(ActivityHuntShark::hitRanking).month);
	AddStatic("day", &Writable(ActivityHuntShark::hitRanking).day);
	AddStatic("maxHurt", &Writable(ActivityHuntShark::hitRanking).maxHurt);
	AddStatic("rank", &Writable(ActivityHuntShark::hitRanking).rank);
	AddStatic("myRank", &Writable(ActivityHuntShark::damageRanking).myRank);
	AddStatic("myScore", &Writable(ActivityHuntShark::damageRanking).myScore);
}
}
