#include "VipGifts.h"

#include "client/core/GameRules.h"
#include "client/core/Numbers.h"
#include "client/tables/Products.h"
#include "sandbox/Answer.h"
#include "sandbox/DataFiller.h"
#include "sandbox/account/VipStatus.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/Mailbox.h"

using namespace std;

namespace Rivu {
namespace {
	// Each level pays about a third of its price in coins. The level's text says how many.
	int64_t GiftOf(const Account &account, int level)
	{
		constexpr int COUPONS[GameRules::HIGHEST_VIP] = {20, 300, 600, 1000, 1200, 3000, 9000, 15'000, 30'000};
		const int64_t onShelf = llround(Economy::AmountForCoupons(Config::ConfigShop::COINS, COUPONS[level - 1]));
		return Numbers::RoundToSignificant(double(Economy::PurchaseCoins(account, onShelf)), 2);
	}

	// The coins for new levels that were not paid yet.
	const SavedValue<int64_t> UNPAID_VIP_GIFT_COINS{"unpaidVipGiftCoins"};

	// Pays the gift after the client has shown the purchase that has raised the level.
	class UnpaidVipGift : public ServerFeature {
	public:
		using ServerFeature::ServerFeature;

		void AddUnpaid(int64_t coins)
		{
			if(coins)
				server.account.Increase(UNPAID_VIP_GIFT_COINS, coins);
			payTime = server.Now() + DELAY_SECONDS;
		}

		void Update() override
		{
			if(server.Now() < payTime || !server.account.Has(UNPAID_VIP_GIFT_COINS))
				return;
			const int64_t coins = server.account.Read(UNPAID_VIP_GIFT_COINS);
			server.account.Remove(UNPAID_VIP_GIFT_COINS);
			Mailbox::SendPaidMail(server, "string_dock_vip", "string_vip_gift", Account::Rewards({{CurrencyId::COINS, coins}}));
		}

	private:
		static constexpr double DELAY_SECONDS = 3;
		double payTime = server.Now() + DELAY_SECONDS;
	};
}

void VipGifts::PayNewLevels(Sandbox &server)
{
	Account &account = server.account;
	const int level = VipStatus(account).level;
	// An account without this value has begun with its level.
	const int paidLevel = account.Find(Saved::PAID_VIP_LEVEL).value_or(level);
	account.Write(Saved::PAID_VIP_LEVEL, max(level, paidLevel));

	// UnpaidVipGift also pays what an earlier visit has left owed, so it starts even when no new level is reached.
	server.Start<UnpaidVipGift>();
	if(level <= paidLevel)
		return;
	server.Send("game", {{"action", "vip_level_up"}, {"userId", Account::USER_ID}, {"vipLevel", level}});

	int64_t coins = 0;
	for(int reached = paidLevel + 1; reached <= level; ++reached)
		coins += GiftOf(account, reached);
	server.Feature<UnpaidVipGift>().AddUnpaid(coins);
	server.Send("update_notify", {{"changes", Json::Array({"udata", "gdata"})}});
}

DATA_VALUE("vipInfo", const Account &account, double) { return VipStatus(account).ToJson(); }
DATA_VALUE("trades", const Account &account, double) { return VipStatus(account).CanGive(); }
}
