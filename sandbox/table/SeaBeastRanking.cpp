#include "SeaBeastRanking.h"

#include "client/core/Numbers.h"
#include "client/tables/Items.h"
#include "sandbox/shared/ConfigTables.h"
#include "sandbox/shared/Economy.h"

using namespace std;

namespace Rivu {
namespace {
	using Prizes = SeaBeastPrizes::List;

	void AddPrize(Prizes &prizes, int item, int64_t count)
	{
		auto known = ranges::find(prizes, item, &SeaBeastPrizes::Prize::item);
		if(known == prizes.end())
			prizes.push_back({item, count});
		else
			known->count += count;
	}

	// The prizes of a rank in the game's table, with the laser that fits the player's cannon.
	Prizes TablePrizes(const Account &account, int rank)
	{
		constexpr int PRIZES_PER_RANK = 3;
		Prizes prizes;
		for(int i = 1; i <= PRIZES_PER_RANK; ++i) {
			int item = ConfigTables::ReadCell("ct_big_monster_ranking", "reward_type_" + to_string(i), rank);
			const int count = ConfigTables::ReadCell("ct_big_monster_ranking", "reward_number_" + to_string(i), rank);
			if(ItemId::IsLaser(item))
				item = Economy::LaserCardForGift(account, item);
			prizes.push_back({item, count});
		}
		return prizes;
	}

	// The same as a gift, with `minCoins` or more.
	Prizes GiftOfRank(const Account &account, int rank, int64_t minCoins)
	{
		Prizes prizes = TablePrizes(account, rank);
		for(auto &[item, count] : prizes) {
			if(item == CurrencyId::COINS)
				count = max(count, minCoins);
		}
		return prizes;
	}

	// What is promised before any damage is known.
	Prizes PromisedForRank(const Account &account, int rank)
	{
		constexpr double GIFT_SHOTS = 5;
		const int64_t coins = Economy::GiftOfShots(account, GIFT_SHOTS);
		return rank > SeaBeastPrizes::RANKS_WITH_ITEMS ? Prizes{{CurrencyId::COINS, coins}} : GiftOfRank(account, rank, coins);
	}

	// The account's file has the rankings by the times of the visits.
	struct SavedRankings {
		vector<SeaBeastRanking> rankings;

		void Read(const Json &in)
		{
			for(const auto &[visitTime, saved] : in.Members()) {
				SeaBeastRanking ranking{.visitTime = stoll(visitTime)};
				ranking.Read(saved);
				rankings.push_back(ranking);
			}
		}

		Json Write() const
		{
			Json saved = Json::Object();
			for(const SeaBeastRanking &ranking : rankings)
				saved.Set(to_string(ranking.visitTime), ranking.Write());
			return saved;
		}
	};
	const SavedValue<SavedRankings> HUNTS{"beastHunts"};

	Text IconOf(int item)
	{
		if(item == CurrencyId::COINS)
			return "icon_gold";
		return item == CurrencyId::DIAMONDS ? "icon_diamond" : Config::GetItem(item)->icon;
	}
}

SeaBeastPrizes::List SeaBeastPrizes::OfRank(const Account &account, int rank, int64_t damage)
{
	// The part of the player's damage that the prize of the last rank pays.
	constexpr double DAMAGE_SHARE = 0.43;
	// How much more each better rank pays.
	constexpr double SHARE_PER_RANK = 0.005;
	if(!damage)
		return PromisedForRank(account, rank);

	const int ranksAboveLast = max(RANKS_WITH_ITEMS + 1 - rank, 0);
	const int64_t coins = Numbers::Round(double(damage) * (DAMAGE_SHARE + SHARE_PER_RANK * ranksAboveLast), 3);
	if(rank > RANKS_WITH_ITEMS)
		return {{CurrencyId::COINS, coins}};

	List prizes = TablePrizes(account, rank);
	for(auto &[item, count] : prizes) {
		if(item == CurrencyId::COINS)
			count = coins;
	}
	return prizes;
}

SeaBeastPrizes::List SeaBeastPrizes::OfLastBlow(const Account &account)
{
	constexpr double GIFT_SHOTS = 100;
	// The rank that has the same reward.
	constexpr int LAST_BLOW_RANK = 2;
	return GiftOfRank(account, LAST_BLOW_RANK, Economy::GiftOfShots(account, GIFT_SHOTS));
}

Json SeaBeastPrizes::ToJson(const List &prizes)
{
	Json list = Json::Array();
	for(auto [item, count] : prizes)
		list.Append({{"icon", IconOf(item)}, {"desc", Numbers::FormatShort(count)}, {"coins", item == CurrencyId::COINS ? count : 0}});
	return list;
}

Json SeaBeastRanking::ToJson(const Account &account) const
{
	Json rows = Json::Array();
	int rank = 0;
	for(const Hunter &hunter : hunters) {
		Prizes prizes = SeaBeastPrizes::OfRank(account, ++rank, hunter.damage);
		Json row{
			{"userName", hunter.profile.name},
			{"userIcon", ""},
			{"vip_level", hunter.profile.vip},
			{"userId", hunter.userId},
			{"hasShareBuff", 0},
			{"damage", hunter.damage},
			{"rewards", SeaBeastPrizes::ToJson(prizes)},
		};
		if(hunter.userId == killerId) {
			for(auto [item, count] : SeaBeastPrizes::OfLastBlow(account))
				AddPrize(prizes, item, count);
			row.Set("allRewards", SeaBeastPrizes::ToJson(prizes));
		}
		rows.Append(row);
	}

	return {
		{"catchUserId", killerId},
		{"catchUserVipLevel", killer.vip},
		{"catchUserName", killer.name},
		{"rewards", lastBlowPrizes},
		{"rank", rows},
	};
}

optional<int> SeaBeastRanking::RankOf(int64_t userId) const
{
	const auto hunter = ranges::find(hunters, userId, &Hunter::userId);
	return hunter == hunters.end() ? nullopt : optional(int(hunter - hunters.begin()) + 1);
}

vector<SeaBeastRanking> PastBeastHunts::Rankings(const Account &account) { return account.Read(HUNTS).rankings; }

void PastBeastHunts::Add(Account &account, const SeaBeastRanking &ranking)
{
	constexpr size_t MAX_HUNTS = 12;
	SavedRankings saved = account.Read(HUNTS);
	// A beast that is staged may come twice in a minute.
	erase_if(saved.rankings, [&](const SeaBeastRanking &known) { return known.visitTime == ranking.visitTime; });
	saved.rankings.push_back(ranking);
	while(saved.rankings.size() > MAX_HUNTS)
		saved.rankings.erase(saved.rankings.begin());
	account.Write(HUNTS, saved);
}

double PastBeastHunts::LastVisitTime(const Account &account)
{
	const vector<SeaBeastRanking> rankings = Rankings(account);
	return rankings.empty() ? 0 : double(rankings.back().visitTime);
}
}
