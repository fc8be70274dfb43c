/*
 * Presents the offer held by WeaponLevelUpGiftData in three places: a button with the remaining
 * time, a window that sells it, and a notice of what was unlocked. The button asks for the current
 * offer at every tick, while the window works on the copy it took in OnStart. A purchase goes
 * through CouponSale, and the "weapon_upgrade_gift_buy" event closes the window.
 */
#include "WeaponUpgradeGift.h"

#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/core/ServerClock.h"
#include "client/fish/table/Game.h"
#include "client/player/Me.h"
#include "client/store/CouponSale.h"
#include "client/store/Unlocks.h"
#include "client/store/offers/WeaponLevelUpOffer.h"
#include "client/tables/ItemPicture.h"
#include "client/tables/Readable.h"
#include "client/tables/Weapons.h"
#include "client/ui/widgets/ShowAmount.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	constexpr const char *BUNDLE = "slots_weapon_upgrade_gift";

	// Turns negative once endTime has passed, which is why the window tests for less than 1 and
	// not for 0.
	int64_t SecondsLeft(const CannonOffers::Info &info) { return info.endTime - ServerClock::NowSeconds(); }
}

void WeaponUpgradeGiftBtn::OnClickGift() { WeaponLevelUpOffer::Show(); }

bool WeaponUpgradeGiftBtn::IsUseful()
{
	const CannonOffers::Info *info = WeaponLevelUpGiftData::CurrentOffer();
	const PlayerInfo *me = Game::players.Me();
	// An equal cannon still counts: an offer of 1000 is useful to a player whose best is 1000, but
	// not to one with 2000. Without an offer or player data the answer is false.
	return info && me && info->gunLevel >= me->maxWeapon().multiple;
}

void WeaponUpgradeGiftBtn::CountDown()
{
	const CannonOffers::Info *info = WeaponLevelUpGiftData::CurrentOffer();
	// Without a current offer the button is hidden only if info() has entries; while that is
	// empty, the button stays as it is.
	if(info)
		timeText->text = Readable::FormatCountdown(SecondsLeft(*info));
	else if(!WeaponLevelUpGiftData::info().empty())
		giftBtn->SetActive(false);
}

void WeaponUpgradeGiftPanel::OnStart()
{
	// A copy, so that price, rewards and end time stay the same for as long as the window is open.
	if(const CannonOffers::Info *offer = WeaponLevelUpGiftData::CurrentOffer())
		info = *offer;

	multipleText->text = Numbers::Format(Config::weapons.Get(info.gunId, &Config::Weapon::multiple));
	unlockedRoom->text = Unlocks::DescribeNewRoom(Me::weaponId(), info.gunId);
	newPriceContentText->text = Config::Str("string_weapon_up_gift_current");
	newPriceText->text = Numbers::Format(info.newPrice);
	oldPriceText->text = Texts::Format(Config::Str("string_weapon_up_gift_consume"), {Numbers::Format(info.oldPrice)});

	for(int i = 0; i < rewardsTrans.Size(); ++i) {
		Ref<Node> slot = rewardsTrans.At(i);
		// Slots beyond the last reward are hidden: with 5 slots and 3 rewards, slots 3 and 4 go.
		const bool isUsed = i < info.rewards.Size();
		slot->SetActive(isUsed);
		if(!isUsed)
			continue;
		slot->Find("iconImg")->Get<Image>()->sprite = ItemPicture::InPack(info.rewards.At(i)._id, Heap::SMALL);
		ShowAmount(slot->Find("numText")->Get<LabelBase>(), info.rewards.At(i)._count);
	}

	CallNowAndEvery(&WeaponUpgradeGiftPanel::CountDown, 1);
}

void WeaponUpgradeGiftPanel::OnGetRewardBtnClick()
{
	CouponSale::Offer({.order = info.productId,
						  .count = "1",
						  .name = "string_weapon_up_gift",
						  .price = info.newPrice,
						  .subject = {.picture = cannonPicture->sprite}},
		"string_spendcoupon");
}

void WeaponUpgradeGiftPanel::OnBtnClose()
{
	CloseWindow();
	// The countdown and the purchase event call CloseWindow directly, so this event stands for a
	// close by the button.
	EventCenter::Trigger("weapon_upgrade_gift_panel_close");
}

void WeaponUpgradeGiftPanel::CountDown()
{
	if(SecondsLeft(info) < 1)
		return CloseWindow();
	timeText->text = Readable::FormatCountdown(SecondsLeft(info));
}

void WeaponUpgradeGiftUnlock::Open(UpgradeGift gift)
{
	if(Ref<WeaponUpgradeGiftUnlock> notice = Popup::Show<WeaponUpgradeGiftUnlock>(BUNDLE, "weaponUpgradeGiftPanelUnlock"))
		notice->Init(gift);
}

void WeaponUpgradeGiftUnlock::Init(UpgradeGift gift)
{
	// A gift without a multiple has nothing to announce, so the window closes before any text is
	// set.
	if(!WeaponLevelUpGiftData::MultipleOf(gift))
		return CloseWindow();
	multipeImg->text = Numbers::Format(WeaponLevelUpGiftData::MultipleOf(gift));
	// The gift's number completes the key: a gift with value 2 reads
	// "string_weapon_up_gift_unlock2". A new UpgradeGift value therefore needs a string of its
	// own.
	hintImg->text = Config::Str("string_weapon_up_gift_unlock" + to_string(gift));
	OKText->text = Config::Str("string_ok");
}

void WeaponUpgradeGiftUnlock::OnBtnClose()
{
	CloseWindow();
	EventCenter::Trigger("weapon_upgrade_gift_unlockpanel_close");
}

REFLECT(WeaponUpgradeGiftBtn, Component)
{
	FIELDS(giftBtn, timeText);
	METHODS(OnClickGift);
}

REFLECT(WeaponUpgradeGiftPanel, WindowBase)
{
	FIELDS(unlockedRoom, cannonPicture, newPriceContentText, newPriceText, oldPriceText, timeText, multipleText, rewardsTrans);
	METHODS(OnGetRewardBtnClick, OnBtnClose);
	ON_EVENT("weapon_upgrade_gift_buy", CloseWindow);
}

REFLECT(WeaponUpgradeGiftUnlock, WindowBase)
{
	FIELDS(multipeImg, hintImg, OKText);
	METHODS(Init, OnBtnClose);
}
}
