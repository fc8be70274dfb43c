#pragma once

#include "client/core/ItemId.h"
#include "client/tables/Items.h"
#include "engine/core/Variant.h"
#include "sandbox/account/Account.h"

namespace Rivu {
// The item of a request, and how many of it.
struct ItemRequest {
	int id = 0;
	int count = 0;
	// None for an unknown item, and for money, which lies in no bag.
	Obj<Config::Item> item;

	explicit ItemRequest(const Json &params)
	{
		constexpr int MAX_COUNT = 100'000;
		ServerItemId itemId{};
		READ(params, itemId, count);
		id = ItemId::FromServer(itemId);
		if(Account::IsInBag(id))
			item = Config::GetItem(id);
		count = std::clamp(count, 0, MAX_COUNT);
	}
};
}
