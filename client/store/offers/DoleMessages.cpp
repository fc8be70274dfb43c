/*
 * Reads the offer and the draw from the server's JSON into their structs. The offer arrives as
 * flat fields, where the prefix `old_` marks the earlier pack, and prices are turned from dollars
 * into coupons on the way.
 */
#include "DoleMessages.h"

#include "client/core/GameRules.h"

using namespace std;

namespace Rivu {
namespace {
	int PriceInCoupons(int64_t dollars)
	{
		constexpr int64_t MAX_PRICE = 100'000'000;
		// The limits apply before the multiplication: -5 dollars become 0, and 200 million count
		// as 100 million.
		return int(clamp<int64_t>(dollars, 0, MAX_PRICE) * GameRules::COUPONS_PER_DOLLAR);
	}

	template <class T> void ReadPair(const Json &from, array<T, 2> &pair)
	{
		// Further entries are ignored, and a shorter list leaves the remaining defaults as they
		// are.
		for(int i = 0; i < min(from.Size(), 2); ++i)
			ReadValue(from.At(i), pair[i]);
	}
}

void DoleUpdate::Read(const Json &in)
{
	Json gift_info;
	READ(in, code);
	READ_REQUIRED(in, gift_info);
	ReadMember(gift_info, "end_ts", endTime);
	ReadMember(gift_info, "show_type", showType);
	ReadMember(gift_info, "need_to_lottery", needLottery);

	int64_t prodPrice = 0, oldPrice = 0;
	READ(gift_info, prodPrice);
	ReadMember(gift_info, "prodId", gift2.prodId);
	ReadMember(gift_info, "chips", gift2.gold);
	ReadMember(gift_info, "max_multiple", gift2.maxMultiple);
	gift2.price = PriceInCoupons(prodPrice);

	ReadMember(gift_info, "old_prod_id", gift1.prodId);
	ReadMember(gift_info, "old_prod_price", oldPrice);
	ReadMember(gift_info, "old_chips", gift1.gold);
	ReadMember(gift_info, "old_max_multiple", gift1.maxMultiple);
	gift1.price = PriceInCoupons(oldPrice);

	// Has to follow the reading of gift2, price included, since it copies the whole pack.
	if(gift1.prodId.empty())
		gift1 = gift2;
}

void DoleLottery::Read(const Json &in)
{
	ReadPair(in.At("index"), index);
	ReadPair(in.At("multiple"), multiple);
	ReadMember(in, "chip", goldTotal);
	artifactAddition = MsgArtifactAddition::FromJson(in);
}
}
