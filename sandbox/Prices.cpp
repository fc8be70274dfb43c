/*
 * Checks the price that an order names before the order is answered. Sandbox::OnRequest calls
 * RefuseIfChanged through a pointer set at the start; true means that the refusal is already sent
 * and the answer must not run.
 */
#include "Prices.h"

#include "client/core/AtStart.h"
#include "engine/core/RunGuarded.h"

using namespace std;

namespace Rivu {
namespace {
	map<Text, Prices::Price> &PricesByRequest()
	{
		static map<Text, Prices::Price> prices;
		return prices;
	}
}

AT_START { Sandbox::refuseByPrice = &Prices::RefuseIfChanged; }

bool Prices::Register(const char *request, Price price) { return PricesByRequest().emplace(request, price).second; }

bool Prices::IsKnownFor(const Text &request) { return PricesByRequest().contains(request); }

bool Prices::RefuseIfChanged(Sandbox &server, const Text &key, const Json &request)
{
	auto known = PricesByRequest().find(key);
	const Json params = request.At("params");
	if(known == PricesByRequest().end() || !params.IsObject() || !params.Has("price"))
		return false;

	// Stays empty when reading or pricing fails, or when there is nothing to buy. The order then
	// goes on to its usual answer.
	optional<int64_t> price;
	int64_t readPrice = 0;
	RunGuarded("price", [&] {
		readPrice = params.At("price").As<int64_t>();
		price = known->second(server, params);
	});
	if(!price || *price == readPrice)
		return false;
	server.Reply(request, {{"code", Sandbox::REFUSED}, {"newPrice", *price}});
	return true;
}
}
