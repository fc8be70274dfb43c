#include "WeaponUpgradeGift.h"

#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/Listen.h"
#include "client/core/Numbers.h"
#include "client/core/ServerClock.h"
#include "client/fish/table/Game.h"
#include "client/player/Me.h"
#include "client/player/Where.h"
#include "client/rewards/GameReward.h"
#include "client/store/BoughtGoods.h"
#include "client/store/CouponSale.h"
#include "client/store/StoreGoods.h"
#include "client/store/StoreSender.h"
#include "client/store/offers/WeaponLevelUpOffer.h"
#include "client/tables/Items.h"
#include "client/tables/Readable.h"
#include "client/tables/Weapons.h"
#include "client/ui/widgets/ShowAmount.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	constexpr const char *BUNDLE = "slots_weapon_upgrade_gift";

	// The multiple of the cannon that the gift brings, 0 for an unknown gift.
	int MultipleOf(UpgradeGift gift)
	{
		switch(gift) {
			case GIFT_3000: return 3000;
			case GIFT_10000: return 10000;
			case GIFT_50000: return 50000;
			case GIFT_100000: return 100000;
			default: return 0;
		}
	}

	// None for a cannon that is in no gift.
	optional<UpgradeGift> GiftWith(int multiple)
	{
		for(UpgradeGift gift : {GIFT_3000, GIFT_10000, GIFT_50000, GIFT_100000}) {
			if(MultipleOf(gift) == multiple)
				return gift;
		}
		return nullopt;
	}

	int64_t SecondsLeft(const CannonOffers::Info &info) { return info.endTime - ServerClock::NowSeconds(); }

	Text IconOf(int itemId)
	{
		if(itemId == CurrencyId::COINS)
			return "icon_gold2";
		return ItemId::IsCrystal(itemId) ? "icon_crystal" : Config::GetItemIcon(itemId);
	}
}

void WeaponUpgradeGiftBtn::OnClickGift() { WeaponLevelUpOffer::Show(); }

bool WeaponUpgradeGiftBtn::IsUseful()
{
	const CannonOffers::Info *info = WeaponLevelUpGiftData::CurrentOffer();
	const PlayerInfo *me = Game::players.Me();
	return info && me && info->gunLevel >= me->maxWeapon().multiple;
}

void WeaponUpgradeGiftBtn::CountDown()
{
	const CannonOffers::Info *info = WeaponLevelUpGiftData::CurrentOffer();
	if(info)
		timeText->text = Readable::FormatCountdown(SecondsLeft(*info));
	else if(!WeaponLevelUpGiftData::info().empty())
		giftBtn->SetActive(false);
}

void WeaponUpgradeGiftPanel::OnStart()
{
	if(const CannonOffers::Info *offer = WeaponLevelUpGiftData::CurrentOffer())
		info = *offer;

	multipleText->text = Numbers::Format(Config::weapons.Get(info.gunId, &Config::Weapon::multiple));
	unlockedRoom->text = StoreGoods::DescribeNewRoom(Me::weaponId, info.gunId);
	newPriceContentText->text = Config::Str("string_weapon_up_gift_current");
	newPriceText->text = Numbers::Format(info.newPrice);
	oldPriceText->text = Texts::Format(Config::Str("string_weapon_up_gift_consume"), {Numbers::Format(info.oldPrice)});

	for(int i = 0; i < rewardsTrans.Size(); ++i) {
		Ref<Node> slot = rewardsTrans.At(i);
		const bool isUsed = i < info.rewards.Size();
		slot->SetActive(isUsed);
		if(!isUsed)
			continue;
		slot->Find("iconImg")->Get<Image>()->sprite = Asset::LoadSprite("atlas_icon", IconOf(info.rewards.At(i)._id));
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
	EventCenter::Trigger("weapon_upgrade_gift_panel_close");
}

void WeaponUpgradeGiftPanel::CountDown()
{
	if(SecondsLeft(info) < 1)
		return CloseWindow();
	timeText->text = Readable::FormatCountdown(SecondsLeft(info));
}

// A payment may complete after the window has closed. The unlocked rooms and features are announced after the rewards,
// in whichever scene the player is then.
LISTEN("weapon_upgrade_gift_buy", Args args)
{
	using Data = WeaponLevelUpGiftData;
	auto bought = ranges::find(Data::info(), args.At(0).ToText(), &CannonOffers::Info::productId);
	if(bought == Data::info().end())
		return BoughtGoods::ShowPack();

	GameReward::ShowReward(bought->rewards);
	EventCenter::Trigger("weapon_upgrade_gift_buy_done", {bought->gunId});
	Me::SetBestCannon(bought->gunId);

	const int multiple = Config::weapons.Get(bought->gunId, &Config::Weapon::multiple);
	const optional<UpgradeGift> gift = GiftWith(multiple);
	if(gift)
		Data::MarkBought(*gift);
	// This cannon brings new goods into the store.
	if(gift == GIFT_10000)
		NetSender::RequestStoreConfig();

	if(Where::IsInLobby())
		EventCenter::Trigger("evt_get_hall_gamedata_sucess");
	NetSender::RequestWeaponLevelUpGift();
}

void WeaponUpgradeGiftUnlock::Open(UpgradeGift gift)
{
	if(Ref<WeaponUpgradeGiftUnlock> notice = Popup::Show<WeaponUpgradeGiftUnlock>(BUNDLE, "weaponUpgradeGiftPanelUnlock"))
		notice->Init(gift);
}

void WeaponUpgradeGiftUnlock::Init(UpgradeGift gift)
{
	if(!MultipleOf(gift))
		return CloseWindow();
	multipeImg->text = Numbers::Format(MultipleOf(gift));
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
	ON_EVENT("weapon_upgrade_gift_buy", OnGiftBuy);
}

REFLECT(WeaponUpgradeGiftUnlock, WindowBase)
{
	FIELDS(multipeImg, hintImg, OKText);
	METHODS(Init, OnBtnClose);
}
}
