// The draw for VIPs, with prizes from messages/game_slot_chip_lottery_get_info.json. It pays back less than the stakes.
#include "Answer.h"
#include "GameRules.h"
#include "Items.h"
#include "News.h"
#include "Random.h"
#include "ReadNote.h"
#include "ServerDay.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *NOTE = "chipLottery";

	// Stakes follow the player's cannon, as far as the worth of cards does.
	vector<int64_t> Stakes(const Account &account)
	{
		constexpr int64_t SHOTS[] = {300, 800, 2000}, WEAKEST = 100, STRONGEST = 10'000;
		vector<int64_t> stakes;
		for(int64_t shots : SHOTS)
			stakes.push_back(shots * clamp(Worth::ShotCost(account), WEAKEST, STRONGEST));
		return stakes;
	}

	int Vip(const Account &account) { return account.notes.At("vipInfo").At("level").As<int>(); }
	int Limit(const Account &account) { return GameRules::VIP_DRAWS + Vip(account); }

	int Drawn(const Account &account, double now)
	{
		int32_t drawn = 0;
		ReadMember(ServerDay::NotesOfToday(account, now), NOTE, drawn);
		return drawn;
	}

	double WorthOf(const Account &account, const Json &prize)
	{
		const Json item = prize.At("item");
		return Worth::ValueOfItem(account, Config::GetItemId(item.At("name").ToText()), item.At("count").As<double>());
	}

	// Prizes are rarer the more they are worth. The search finds how much rarer, so that a draw gives back its share.
	vector<double> Odds(const Account &account, const Json &pool, double stake)
	{
		constexpr double PAYBACK = 0.85;
		vector<double> odds;
		double least = -4, most = 12;
		for(int i = 0; i < 40; ++i) {
			double rarity = (least + most) / 2, sum = 0, all = 0;
			odds.clear();
			for(const Json &prize : pool.Items()) {
				odds.push_back(pow(WorthOf(account, prize) / stake, -rarity));
				sum += odds.back() * WorthOf(account, prize);
				all += odds.back();
			}
			(sum / all > stake * PAYBACK ? least : most) = rarity;
		}
		return odds;
	}

	Json Pool(Sandbox &server)
	{
		return server.ReadMessageFile("game_slot_chip_lottery_get_info").At("result").At("info").At("lottery_pool");
	}
}

ANSWER("game_slot_chip_lottery_get_info")
{
	Json info = server.ReadMessageFile("game_slot_chip_lottery_get_info").At("result").At("info").Clone();
	int64_t stake = params.At("bet_chip").As<int64_t>();
	vector<int64_t> stakes = Stakes(account);
	info.Set("bet_scope", stakes);
	info.Set("bet_chip", ranges::find(stakes, stake) == stakes.end() ? stakes[0] : stake);
	info.Set("lottery_count", Drawn(account, Now()));
	info.Set("lottery_count_limit", Limit(account));
	Reply({{"info", info}});
}

ANSWER("game_slot_chip_lottery_do_lottery")
{
	enum { NOT_ENOUGH = -5, UP_TO_LIMIT, NO_SUCH_STAKE, NOT_OPEN };
	int64_t stake = params.At("bet_chip").As<int64_t>();
	int drawn = Drawn(account, Now());
	if(!Vip(account))
		return Reply({{"code", NOT_OPEN}});
	if(vector<int64_t> stakes = Stakes(account); ranges::find(stakes, stake) == stakes.end())
		return Reply({{"code", NO_SUCH_STAKE}});
	if(drawn >= Limit(account))
		return Reply({{"code", UP_TO_LIMIT}});
	if(!account.Charge(Account::COINS, stake))
		return Reply({{"code", NOT_ENOUGH}});
	Json today = ServerDay::NotesOfToday(account, Now()), pool = Pool(server);
	today.Set(NOTE, drawn + 1);
	ServerDay::SaveNotes(account, today);
	vector<double> odds = Odds(account, pool, double(stake));
	double luck = double(Random::Range(0.f, 1.f)) * accumulate(odds.begin(), odds.end(), 0.);
	int place = 0;
	while(place + 1 < pool.Size() && (luck -= odds[size_t(place)]) >= 0)
		++place;
	Json prize = pool.At(place).At("item");
	account.Add(prize.At("name").ToText(), prize.At("count").As<int64_t>());
	Reply({{"idx", place}, {"show_type", 1}, {"bet_chip", stake}, {"rewards", Json::Array({prize})}});
	constexpr double TURNS = 6, GREAT = 1.5;
	if(WorthOf(account, pool.At(place)) >= GREAT * double(stake))
		News::Announce(server, "chip_lottery", {{"name", account.notes.At("name")}, {"rewards", Json::Array({prize})}}, TURNS);
}
}
