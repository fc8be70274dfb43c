#include "Vip.h"

#include "GameRules.h"
#include "Mailbox.h"
#include "Numbers.h"
#include "ReadNote.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	// Things can be given away from that level on. game_data.json tells the game (trade_vip_limit).
	constexpr int GIVES_FROM = 4;
	// In dollars, what each level takes in all. The first one opens the first; packs cost a little less than round sums, and none leaves
	// him two points short.
	constexpr int64_t LEVELS[GameRules::HIGHEST_VIP] = {1, 90, 290, 580, 980, 1950, 4900, 9800, 19'500};

	// Each level brings the coins that the store has for so many coupons, about a third of what it took. Its text tells how many.
	int64_t Gift(const Books &books, int level)
	{
		constexpr int COINS = 1, COUPONS[GameRules::HIGHEST_VIP] = {20, 300, 600, 1000, 1200, 3000, 9000, 15'000, 30'000};
		return Numbers::Rounded(double(Worth::Bought(books, llround(Worth::OnShelf(COINS, COUPONS[level - 1])))), 2);
	}

	// He reads first of what he has bought with the coupons that raised him.
	class VipGift : public ServerFeature {
	public:
		explicit VipGift(Sandbox &server) : ServerFeature(server) { Owe(0); }
		void Owe(int64_t coins)
		{
			constexpr double READS = 3;
			due = server.Now() + READS;
			if(coins)
				server.books.notes.Set(OWED, coins + ReadNote<int64_t>(server.books, OWED));
		}
		void Update() override
		{
			if(server.Now() < due || !server.books.notes.Has(OWED))
				return;
			const int64_t coins = ReadNote<int64_t>(server.books, OWED);
			server.books.notes.Remove(OWED);
			Mailbox::HandOver(server, "string_dock_vip", "string_vip_gift", Books::Rewards({{Books::COINS, coins}}));
		}

	private:
		static constexpr const char *OWED = "vipGift";
		double due = 0;
	};
}

void Vip::Pay(Sandbox &server, int64_t dollars)
{
	Json &notes = server.books.notes;
	int64_t exp = 0;
	ReadMember(notes, "vipPoints", exp);
	notes.Set("vipPoints", exp += dollars);
	int level = int(ranges::upper_bound(LEVELS, exp) - begin(LEVELS)), before = ReadNote<int>(server.books, "vipLevel", level);
	notes.Set("vipLevel", level);
	notes.Set("trades", int(level >= GIVES_FROM));
	notes.Set("vipInfo", {{"level", level}, {"name", "VIP" + to_string(level)}, {"exp", exp}, {"expCurrent", exp - (level ? LEVELS[level - 1] : 0)},
		{"expNext", LEVELS[min(level, int(size(LEVELS)) - 1)]}});
	VipGift &owed = server.At<VipGift>();
	if(level <= before)
		return;
	server.Say("game", {{"action", "vip_level_up"}, {"userId", Books::USER}, {"vipLevel", level}});
	int64_t gift = 0;
	for(int reached = before + 1; reached <= level; ++reached)
		gift += Gift(server.books, reached);
	owed.Owe(gift);
	server.Say("update_notify", {{"changes", Json::Array({"udata", "gdata"})}});
}
}
