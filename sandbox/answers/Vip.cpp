#include "Vip.h"

#include "GameRules.h"
#include "Mailbox.h"
#include "Numbers.h"
#include "Products.h"
#include "ReadNote.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	// The level from which on items can be given away. game_data.json tells it to the client (trade_vip_limit).
	constexpr int FIRST_GIVING_LEVEL = 4;
	// The sum of purchases for each level, in dollars. It is a little below round sums, as the prices of packs are.
	constexpr int64_t LEVELS[GameRules::HIGHEST_VIP] = {1, 90, 290, 580, 980, 1950, 4900, 9800, 19'500};

	// Each level pays about a third of its price in coins. The level's text says how many.
	int64_t Gift(const Account &account, int level)
	{
		constexpr int COUPONS[GameRules::HIGHEST_VIP] = {20, 300, 600, 1000, 1200, 3000, 9000, 15'000, 30'000};
		return Numbers::Round(double(Worth::PurchaseCoins(account,
								  llround(Worth::AmountForCoupons(Config::ConfigShop::COINS, COUPONS[level - 1])))),
			2);
	}

	// Pays the gift after the client has shown the purchase that has raised the level.
	class VipGift : public ServerFeature {
	public:
		explicit VipGift(Sandbox &server) : ServerFeature(server) { Owe(0); }

		void Owe(int64_t coins)
		{
			constexpr double READ_SECONDS = 3;
			due = server.Now() + READ_SECONDS;
			if(coins)
				server.account.notes.Set(OWED, coins + ReadNote<int64_t>(server.account, OWED));
		}

		void Update() override
		{
			if(server.Now() < due || !server.account.notes.Has(OWED))
				return;
			const int64_t coins = ReadNote<int64_t>(server.account, OWED);
			server.account.notes.Remove(OWED);
			Mailbox::SendPaidLetter(server, "string_dock_vip", "string_vip_gift", Account::Rewards({{Account::COINS, coins}}));
		}

	private:
		static constexpr const char *OWED = "vipGift";
		double due = 0;
	};
}

void Vip::AddPurchase(Sandbox &server, int64_t dollars)
{
	Json &notes = server.account.notes;
	int64_t exp = 0;
	ReadMember(notes, "vipPoints", exp);
	notes.Set("vipPoints", exp += dollars);
	int level = int(ranges::upper_bound(LEVELS, exp) - begin(LEVELS)), before = ReadNote<int>(server.account, "vipLevel", level);
	notes.Set("vipLevel", level);
	notes.Set("trades", int(level >= FIRST_GIVING_LEVEL));
	notes.Set("vipInfo",
		{{"level", level}, {"name", "VIP" + to_string(level)}, {"exp", exp}, {"expCurrent", exp - (level ? LEVELS[level - 1] : 0)},
			{"expNext", LEVELS[min(level, int(size(LEVELS)) - 1)]}});
	VipGift &owed = server.Feature<VipGift>();
	if(level <= before)
		return;
	server.Send("game", {{"action", "vip_level_up"}, {"userId", Account::USER}, {"vipLevel", level}});
	int64_t gift = 0;
	for(int reached = before + 1; reached <= level; ++reached)
		gift += Gift(server.account, reached);
	owed.Owe(gift);
	server.Send("update_notify", {{"changes", Json::Array({"udata", "gdata"})}});
}
}
