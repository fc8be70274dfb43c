/*
 * Draws the top-up gift from the activity's JSON and sends its claim. `Init` sets the progress,
 * the dates and which of the two buttons is seen. Claiming only sends a request; the button turns
 * to claimed when the reward event arrives. A change of the VIP info asks for the activities again
 * and alters nothing in the view itself.
 */
#include "ChargeGift.h"

#include "ActivitySender.h"
#include "client/View.h"
#include "client/core/GameRules.h"
#include "client/net/CommonSender.h"
#include "client/store/offers/LobbyPopGifts.h"
#include "client/tables/ItemPicture.h"
#include "client/tables/Readable.h"
#include "engine/core/DateTime.h"
#include "engine/core/JsonFields.h"

using namespace std;

namespace Rivu {
namespace {
	// The server sends UTC.
	Text LocalTime(const Text &moment)
	{
		// The format has 16 characters, so the cut drops the seconds and whatever follows them.
		constexpr const char *TIME_FORMAT = "yyyy-MM-dd HH:mm";
		return DateTime::Local(DateTime::Parse(moment.substr(0, 16), TIME_FORMAT).UtcToUnix()).Format(TIME_FORMAT);
	}
}

void ChargeGift::Init(const Json &data)
{
	Text startTime, endTs;
	// The sum that the player has topped up.
	int64_t rmbs = 0;
	// Whether the gift was claimed.
	bool rw = false;
	// 1 when the gift can be claimed, 0 while something is missing.
	int satisfy = 0;
	int laserLevel = 1;
	if(data) {
		READ(data, startTime, endTs, rmbs, rw, satisfy);
		ReadMember(data, "laser", laserLevel);
	}

	laser->sprite = ItemPicture::Of(ItemId::LaserWithNumber(clamp(laserLevel, 1, 4)));
	date->text = endTs.empty() ? "" : Readable::FormatDate(LocalTime(startTime), LocalTime(endTs));
	// Bar and text both stop at the goal: were it 20, a sum of 5 would fill 0.25 and read 5/20, a
	// sum of 30 would fill 1 and read 20/20.
	slider->fillAmount = clamp(float(rmbs) / GameRules::TOP_UP_GIFT_DOLLARS, 0.f, 1.f);
	percent->text = to_string(min<int64_t>(rmbs, GameRules::TOP_UP_GIFT_DOLLARS)) + "/" + to_string(GameRules::TOP_UP_GIFT_DOLLARS);

	// Has to be set before `WriteOnButton`, which derives the grey from it. A claimed gift shows
	// `btnGet` greyed, a `satisfy` of 0 shows the shop instead.
	btnGet->interactable = !rw && satisfy == 1;
	btnShop->SetActive(!rw && !satisfy);
	btnGet->node->SetActive(!btnShop->IsActive());
	if(rw)
		WriteOnButton("string_yilingqu");
	else
		WriteOnButton(satisfy ? "string_lingqu" : "string_weidacheng");
}

void ChargeGift::OnBtnGet() { NetSender::ClaimTopUpGift(); }

void ChargeGift::OnBtnShop() { LobbyPopGifts::OpenStore(ShopType::CONCH); }

void ChargeGift::OnReward()
{
	btnGet->interactable = false;
	WriteOnButton("string_yilingqu");
}

void ChargeGift::OnPurchase() { NetSender::RequestActivities(); }

void ChargeGift::WriteOnButton(const char *textKey)
{
	btnLabel->text = Config::Str(textKey);
	btnImage->grey = btnLabel->grey = !btnGet->interactable;
}

REFLECT(ChargeGift, ActivityBase)
{
	FIELDS(btnGet, btnShop, btnImage, slider, laser, btnLabel, date, percent);
	METHODS(OnBtnGet, OnBtnShop);
	ON_EVENT("evt_activity_fish_reward", OnReward);
	ON_EVENT("evt_vip_info_change", OnPurchase);
}
}
