// The draw for VIPs: messages/game_slot_chip_lottery_get_info.json has its prizes. On the whole they are worth what was staked.
#include "Answer.h"
#include "News.h"
#include "Random.h"
#include "ServerDay.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *NOTE = "chipLottery";
	constexpr int64_t STAKES[] = {20000, 100000, 300000};
	constexpr int LEAST = 3;

	// A VIP of level 2 may draw 5 times a day.
	int Limit(const Books &books) { return LEAST + books.notes.At("vipInfo").At("level").As<int>(); }
	int Drawn(const Books &books, double now)
	{
		int32_t drawn = 0;
		ReadMember(ServerDay::Notes(books, now), false, NOTE, drawn);
		return drawn;
	}
	// In laser cards, and what the bomb counts.
	double Worth(const Json &prize)
	{
		static const map<Text, double> each{{Books::LASER1, 15000}, {Books::LASER2, 25000}, {Books::LASER3, 50000}, {Books::LASER4, 90000}, {Books::NBOMB, 10000}};
		auto found = each.find(prize.At("item").At("name").ToText());
		// An item without a known worth counts as 1e9, which makes it extremely rare in Odds as
		// long as the rarity there is positive.
		return found == each.end() ? 1e9 : found->second * prize.At("item").At("count").As<double>();
	}
	// The rarer the more they are worth: so much so that a draw gives back what it should.
	vector<double> Odds(const Json &pool, double stake)
	{
		// The average prize to aim for: 19,000 for a stake of 20,000.
		constexpr double GIVES_BACK = 0.95;
		vector<double> odds;
		double least = -4, most = 12;
		// Searches by halving. A greater rarity shifts weight to cheap prizes and lowers the
		// average, so an average above the aim raises the lower bound. Forty rounds shrink the
		// range of 16 to about 1.5e-11; an aim out of reach ends at one of its edges.
		for(int i = 0; i < 40; ++i) {
			double rarity = (least + most) / 2, sum = 0, all = 0;
			odds.clear();
			for(const Json &prize : pool.Items()) {
				// At rarity 1 a prize worth twice the stake weighs 0.5, one worth half of it
				// weighs 2.
				odds.push_back(pow(Worth(prize) / stake, -rarity));
				sum += odds.back() * Worth(prize);
				all += odds.back();
			}
			(sum / all > stake * GIVES_BACK ? least : most) = rarity;
		}
		// These are weights, not shares: they don't add up to 1, so the caller scales its random
		// number by their sum.
		return odds;
	}
	Json Pool(Sandbox &server) { return server.Message("game_slot_chip_lottery_get_info").At("result").At("info").At("lottery_pool"); }
}

ANSWER("game_slot_chip_lottery_get_info")
{
	Json info = server.Message("game_slot_chip_lottery_get_info").At("result").At("info").Clone();
	int64_t stake = params.At("bet_chip").As<int64_t>();
	info.Set("bet_scope", vector<int64_t>(begin(STAKES), end(STAKES)));
	// An unknown stake falls back to the lowest one here, while the draw itself refuses it.
	info.Set("bet_chip", ranges::find(STAKES, stake) == end(STAKES) ? STAKES[0] : stake);
	info.Set("lottery_count", Drawn(books, Now()));
	info.Set("lottery_count_limit", Limit(books));
	Reply({{"info", info}});
}

ANSWER("game_slot_chip_lottery_do_lottery")
{
	// NO_SUCH_STAKE follows UP_TO_LIMIT and is thus -3.
	enum { UP_TO_LIMIT = -4, NO_SUCH_STAKE, NOT_ENOUGH = -5 };
	int64_t stake = params.At("bet_chip").As<int64_t>();
	int drawn = Drawn(books, Now());
	if(ranges::find(STAKES, stake) == end(STAKES))
		return Reply({{"code", NO_SUCH_STAKE}});
	if(drawn >= Limit(books))
		return Reply({{"code", UP_TO_LIMIT}});
	// Paying is the last check, so a refused draw costs nothing.
	if(!books.Pay(Books::COINS, stake))
		return Reply({{"code", NOT_ENOUGH}});
	Json today = ServerDay::Notes(books, Now()), pool = Pool(server);
	today.Set(NOTE, drawn + 1);
	ServerDay::Keep(books, today);
	vector<double> odds = Odds(pool, double(stake));
	double luck = double(Random::Range(0.f, 1.f)) * accumulate(odds.begin(), odds.end(), 0.);
	int place = 0;
	// Walks along the weights until the luck is used up: with weights 1, 2, 1 and luck 2.5, 1.5 is
	// left after the first and -0.5 after the second, so place 1 wins. The bound gives what
	// rounding leaves over to the last prize.
	while(place + 1 < pool.Size() && (luck -= odds[size_t(place)]) >= 0)
		++place;
	Json prize = pool.At(place).At("item");
	books.Add(prize.At("name").ToText(), prize.At("count").As<int64_t>());
	Reply({{"idx", place}, {"show_type", 1}, {"bet_chip", stake}, {"rewards", Json::Array({prize})}});
	constexpr double TURNS = 6, GREAT = 1.5;
	// At a stake of 20,000 a prize makes the news from a worth of 30,000.
	if(Worth(pool.At(place)) >= GREAT * double(stake))
		News::Tell(server, "chip_lottery", {{"name", books.notes.At("name")}, {"rewards", Json::Array({prize})}}, TURNS);
}
}
