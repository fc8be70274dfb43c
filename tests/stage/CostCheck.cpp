// With the game and its server in one program, each answer shows whether the game has declared the costs of the request.
#include "client/net/MessageNames.h"
#include "client/net/RequestTracker.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"
#include "engine/ui/Button.h"
#include "sandbox/Prices.h"

#include <regex>

using namespace std;

namespace Rivu {
namespace {
	// Plain queries may be repeated, and must not change the account. Spins, skills and cards are played each time, and some gifts come
	// with the first query when they are due.
	bool MayPay(const Text &request)
	{
		static const set<Text> DUE{"bind_user", "user_info", "game_quick_start", "game_monopoly_map", "game_update_wing_info",
			"fish_benefits_login", "table_call2_get_benefits", "table_call2_miniGame"};
		return request.starts_with("table_call_") || DUE.contains(request) || !RequestTracker::HasOpenQuery(request);
	}

	// The line of this source that sends a request; 0 when there is none.
	ptrdiff_t LineOfSender(const filesystem::path &source, const Text &request)
	{
		static const regex SENDER{"Send\\w*\\(\"(\\w+)\", \"(\\w+)\""};
		const Text text = Files::ReadBytes(source);
		for(sregex_iterator sender(text.begin(), text.end(), SENDER), none; sender != none; ++sender) {
			if((*sender)[1].str() + "_" + (*sender)[2].str() == request)
				return 1 + count(text.begin(), text.begin() + sender->position(), '\n');
		}
		return 0;
	}

	// Where the client or a script sends a request: "client/net/CommonSender.cpp:98: ", or nothing.
	Text PlaceOfSender(const Text &request)
	{
		for(const char *folder : {"client", "content/lua_app"}) {
			for(const auto &entry : filesystem::recursive_directory_iterator(Paths::Root() + folder)) {
				const bool isSource = entry.path().extension() == ".cpp" || entry.path().extension() == ".lua";
				if(const ptrdiff_t line = isSource ? LineOfSender(entry.path(), request) : 0)
					return filesystem::relative(entry.path(), Paths::Root()).string() + ":" + to_string(line) + ": ";
			}
		}
		return {};
	}

	void CheckCosts(const Text &request, Account &account, const Account::Counts &before)
	{
		auto isLess = [&](int itemId) { return before.contains(itemId) && account.Count(itemId) < before.at(itemId); };
		const bool hasCost = isLess(CurrencyId::COUPONS) || isLess(CurrencyId::DIAMONDS);
		// An order may be paid for with money, which the account does not show.
		const bool mayCost = hasCost || request.ends_with("order_transaction");

		if(mayCost && Button::Pressed() && !Button::Pressed()->costs)
			Log::Error(Button::Pressed()->node->name + " costs something by " + request + ", and its Button does not say so: costs");
		if(hasCost && !MessageNames::CanCost(request))
			Log::Error(request + " costs something, and MessageNames::CanCost does not know it");
		// After an order the server has told the price.
		if(hasCost && request != "store_fish_buy" && !Prices::IsKnownFor(request))
			Log::Error(request + " costs something at once, and no PRICE(\"" + request + "\", ..) tells how much");
		if(!MayPay(request) && before != account.ItemCounts()) {
			Log::Error(PlaceOfSender(request) + request + " pays or costs something, and is not sent as OnceOnly(..)");
			for(const auto &[itemId, count] : map(account.ItemCounts()))
				account.Set(itemId, before.contains(itemId) ? before.at(itemId) : 0);
		}
	}

	[[maybe_unused]] const bool isChecked = Sandbox::WatchAnswers(&CheckCosts);
}
}
