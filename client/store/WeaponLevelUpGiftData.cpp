/*
 * Receives the cannon offers from the server, stores them and decides when the offer's window
 * opens. A tap goes through RequestOffer, which shows a current offer at once, or else asks the
 * server and leaves it to ReadLevelUp to open a window when the answer arrives. OpenNewOffer is
 * the way without a tap, and relies on the mark that ShowOffer leaves in `seen`.
 */
#include "WeaponLevelUpGiftData.h"

#include "EventCenter.h"
#include "GiftAction.h"
#include "Me.h"
#include "NetCenter.h"
#include "NetSender.h"
#include "Popup.h"
#include "Reflect.h"
#include "RequestTracker.h"
#include "ServerClock.h"
#include "StoreWindow.h"

namespace Rivu {
namespace {
	PerPlayer<bool> isWanted = false;
	// The last offer that the player has seen.
	PerPlayer<Text> seen;
	// Includes the end time, so the same product offered again with another end counts as new.
	Text NameOf(const WeaponLevelUpInfo::Info &info) { return info.productId + std::to_string(info.endTime); }

	void ReadLevelUp(const WeaponLevelUpInfo &msg)
	{
		WeaponLevelUpGiftData::info = msg.infos;
		EventCenter::Trigger("weapon_upgrade_gift_update");
		// The wish is cleared as it is read, so one tap leads to one window at most.
		if(std::exchange(isWanted, false) && RequestTracker::isAnswer)
			WeaponLevelUpGiftData::CurrentOffer() ? WeaponLevelUpGiftData::ShowOffer() : NS_SLOTS::SlotsStore::AskForDiamonds();
	}
}

const WeaponLevelUpInfo::Info *WeaponLevelUpGiftData::CurrentOffer()
{
	return !info.empty() && info[0].endTime > ServerClock::GetTimeStamp() ? &info[0] : nullptr;
}

void WeaponLevelUpGiftData::ShowOffer()
{
	const WeaponLevelUpInfo::Info *info = CurrentOffer();
	if(!info)
		return;
	seen = NameOf(*info);
	Popup::Show("slots_weapon_upgrade_gift", "weaponUpgradeGiftPanel" + std::to_string(info->giftLevelId));
}

bool WeaponLevelUpGiftData::IsNews()
{
	const WeaponLevelUpInfo::Info *info = CurrentOffer();
	return info && NameOf(*info) != seen && Me::conch >= info->newPrice;
}

void WeaponLevelUpGiftData::OpenNewOffer()
{
	// IsNews has just found a current offer, so its price can be read without another check.
	if(IsNews())
		NS_SLOTS::GiftAction::OpenByItself(&WeaponLevelUpGiftData::ShowOffer, CurrentOffer()->newPrice);
}

void WeaponLevelUpGiftData::RequestOffer()
{
	if(CurrentOffer())
		ShowOffer();
	else {
		isWanted = true;
		NetSender::SendFishMsg("game", "gift_level_up_get_info");
	}
}

HANDLE("game_gift_level_up_get_info", const MsgWeaponLevelUpInfo &msg) { ReadLevelUp(msg); }
HANDLE("table_call2_gift_level_up_get_info", const MsgWeaponLevelUpInfo &msg) { ReadLevelUp(msg); }

REFLECT(WeaponLevelUpGiftData, Shared) { STATICS(isNewLevelUpGift, isGoNextRoom, isForgeShowGift); }
}
