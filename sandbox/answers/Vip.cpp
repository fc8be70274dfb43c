#include "Vip.h"

#include "GameRules.h"
#include "Mailbox.h"
#include "Numbers.h"
#include "Products.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	// The level from which on items can be given away. game_data.json tells it to the client (trade_vip_limit).
	constexpr int FIRST_GIVING_LEVEL = 4;
	// The sum of purchases for each level, in dollars. It is a little below round sums, as the prices of packs are.
	constexpr int64_t LEVELS[GameRules::HIGHEST_VIP] = {1, 90, 290, 580, 980, 1950, 4900, 9800, 19'500};

	// Each level pays about a third of its price in coins. The level's text says how many.
	int64_t GiftOf(const Account &account, int level)
	{
		constexpr int COUPONS[GameRules::HIGHEST_VIP] = {20, 300, 600, 1000, 1200, 3000, 9000, 15'000, 30'000};
		const int64_t onShelf = llround(Worth::AmountForCoupons(Config::ConfigShop::COINS, COUPONS[level - 1]));
		return Numbers::Round(double(Worth::PurchaseCoins(account, onShelf)), 2);
	}

	// The coins for new levels that were not paid yet.
	const Note<int64_t> VIP_GIFT_COINS{"vipGift"};

	// Pays the gift after the client has shown the purchase that has raised the level.
	class VipGift : public ServerFeature {
	public:
		using ServerFeature::ServerFeature;

		void AddUnpaid(int64_t coins)
		{
			if(coins)
				server.account.Increase(VIP_GIFT_COINS, coins);
			payTime = server.Now() + DELAY_SECONDS;
		}

		void Update() override
		{
			if(server.Now() < payTime || !server.account.Has(VIP_GIFT_COINS))
				return;
			const int64_t coins = server.account.Read(VIP_GIFT_COINS);
			server.account.Remove(VIP_GIFT_COINS);
			Mailbox::SendPaidLetter(server, "string_dock_vip", "string_vip_gift", Account::Rewards({{Account::COINS, coins}}));
		}

	private:
		static constexpr double DELAY_SECONDS = 3;
		double payTime = server.Now() + DELAY_SECONDS;
	};
}

void Vip::Refresh(Sandbox &server)
{
	Account &account = server.account;
	const int64_t paid = account.Read(Notes::DOLLARS_PAID);
	const int level = int(ranges::upper_bound(LEVELS, paid) - begin(LEVELS));
	const int before = account.Has(Notes::VIP_LEVEL) ? account.Read(Notes::VIP_LEVEL) : level;

	account.Write(Notes::VIP_LEVEL, level);
	account.Write(Notes::CAN_GIVE, level >= FIRST_GIVING_LEVEL);
	account.Write(Notes::VIP,
		{
			.level = level,
			.name = "VIP" + to_string(level),
			.exp = paid,
			.expCurrent = paid - (level ? LEVELS[level - 1] : 0),
			.expNext = LEVELS[min(level, int(size(LEVELS)) - 1)],
		});

	// It also pays what an earlier visit has left owed, so it starts even when no new level is reached.
	server.Start<VipGift>();
	if(level <= before)
		return;
	server.Send("game", {{"action", "vip_level_up"}, {"userId", Account::USER_ID}, {"vipLevel", level}});

	int64_t coins = 0;
	for(int reached = before + 1; reached <= level; ++reached)
		coins += GiftOf(account, reached);
	server.Feature<VipGift>().AddUnpaid(coins);
	server.Send("update_notify", {{"changes", Json::Array({"udata", "gdata"})}});
}
}
