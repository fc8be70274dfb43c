// Tables that the server keeps: texts for VIP levels, the cannons and wings in the shop windows, the rewards of the Sea Beast.
#include "client/core/SkinId.h"
#include "sandbox/Answer.h"
#include "sandbox/table/SeaBeastRanking.h"

namespace Rivu {
ANSWER("game_get_game_config")
{
	// Built at the first request and kept for all later ones, so nothing in it may depend on the
	// account. The prizes of the Sea Beast do, and are therefore worked out anew for each request
	// below.
	static const Json configs{
		{"vip_desc",
			{{"0", "string_vip0"}, {"1", "string_vip1_desc"}, {"2", "string_vip2_desc"}, {"3", "string_vip3_desc"},
				{"4", "string_vip4_desc"}, {"5", "string_vip5_desc"}, {"6", "string_vip6_desc"}, {"7", "string_vip7_desc"},
				{"8", "string_vip8_desc"}, {"9", "string_vip9_desc"}}},
		{"display_gun_crg",
			Json::Array({SkinId::FIRST, SkinId::SECOND, SkinId::VIOLET_WAVE, SkinId::BLUE_TIDE, SkinId::OfVip(1), SkinId::OfVip(2),
				SkinId::OfVip(3), SkinId::OfVip(4), SkinId::OfVip(5), SkinId::OfVip(6), SkinId::OfVip(7), SkinId::OfVip(8),
				SkinId::OfVip(9), SkinId::OF_FIRST_PURCHASE, SkinId::DRAGONHEAD, SkinId::GUARDIAN, SkinId::HORNET, SkinId::GOD_OF_WEALTH,
				SkinId::THUNDERER})},
		{"display_wing",
			Json::Array({ItemId::WING_TIME, ItemId::WING_WIND, ItemId::WING_LIGHT, ItemId::WING_FIRE, ItemId::WING_ICE, ItemId::WING_ROYAL,
				ItemId::WING_BUTTERFLY, ItemId::WING_DRAGON, ItemId::WING_ANGEL, ItemId::WING_PHOENIX})},
	};

	Text config_type;
	// The variable bears the name of the parameter, because the macro gets no other key.
	READ_REQUIRED(params, config_type);
	// This type has no entry in the table, so it is tested apart. Any other name that the table
	// lacks is refused.
	if(config_type == "big_nian")
		Reply({{"config_type", config_type}, {"config", SeaBeastRanking::PromisedPrizes(account)}});
	else if(configs.Has(config_type))
		Reply({{"config_type", config_type}, {"config", configs.At(config_type)}});
	else
		Refuse();
}
}
