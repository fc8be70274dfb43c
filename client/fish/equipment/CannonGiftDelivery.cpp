// What happens when the player has bought a better cannon for coupons.
#include "client/core/EventCenter.h"
#include "client/core/Listen.h"
#include "client/player/Me.h"
#include "client/player/Where.h"
#include "client/rewards/GameReward.h"
#include "client/store/BoughtGoods.h"
#include "client/store/StoreSender.h"
#include "client/store/offers/WeaponLevelUpGiftData.h"
#include "client/tables/Weapons.h"

using namespace std;

namespace Rivu {
// A payment may complete after the window has closed. The unlocked rooms and features are announced after the rewards,
// in whichever scene the player is then.
LISTEN("weapon_upgrade_gift_buy", const Text &productId)
{
	using Data = WeaponLevelUpGiftData;
	auto bought = ranges::find(Data::info(), productId, &CannonOffers::Info::productId);
	if(bought == Data::info().end())
		return BoughtGoods::ShowPack();

	GameReward::ShowReward(bought->rewards);
	EventCenter::Trigger("weapon_upgrade_gift_buy_done", {bought->gunId});
	Me::SetBestCannon(bought->gunId);

	const int multiple = Config::weapons.Get(bought->gunId, &Config::Weapon::multiple);
	const optional<UpgradeGift> gift = Data::GiftWith(multiple);
	if(gift)
		Data::MarkBought(*gift);
	// The cannon of this gift brings new goods into the store.
	if(gift == GIFT_10000)
		NetSender::RequestStoreConfig();

	if(Where::IsInLobby())
		EventCenter::Trigger("evt_get_hall_gamedata_sucess");
	NetSender::RequestWeaponLevelUpGift();
}
}
