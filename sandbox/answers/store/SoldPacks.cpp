#include "SoldPacks.h"

#include "sandbox/calendar/ServerDay.h"

using namespace std;

namespace Rivu {
namespace {
	// The coins that sold packs have paid, under the names of MarkOf. Accounts of older versions have a 1 there.
	const SavedValue<Json> SOLD_PACKS{"soldPacks", Json::Object()};

	// A daily pack has a mark for each day.
	Text MarkOf(const Config::ConfigShop &pack, double now)
	{
		return to_string(pack.goods_id) + (pack.IsDaily() ? "." + to_string(ServerDay::DayNumber(now)) : "");
	}
}

bool SoldPacks::Has(const Account &account, const Config::ConfigShop &pack, double now)
{
	return account.Read(SOLD_PACKS).Has(MarkOf(pack, now));
}

void SoldPacks::Add(Account &account, const Config::ConfigShop &pack, double now, int64_t coins)
{
	Json packs = account.Read(SOLD_PACKS);
	packs.Set(MarkOf(pack, now), coins);
	account.Write(SOLD_PACKS, packs);
}

optional<int64_t> SoldPacks::PaidCoins(const Account &account, const Config::ConfigShop &pack, double now)
{
	int64_t coins = 0;
	ReadMember(account.Read(SOLD_PACKS), MarkOf(pack, now), coins);
	return coins > 1 ? optional(coins) : nullopt;
}
}
