/*
 * Shows the progress to the next VIP level, and below it either a card for each level or the
 * benefits of a single one. OnStart makes the cards once; after that, ShowCards and ShowLevel
 * switch between the two nodes. A tapped card sends its level in "click_vip_item", which leads to
 * ShowLevel, as do the buttons for the neighbouring levels. The event "user_info" redraws the
 * progress alone.
 */
#include "VipView.h"

#include "client/View.h"
#include "client/account/VipLevels.h"
#include "client/core/GameRules.h"
#include "client/core/Numbers.h"
#include "client/platform/BI.h"
#include "client/player/Me.h"
#include "client/store/offers/LobbyPopGifts.h"
#include "client/tables/Readable.h"

using namespace std;

namespace Rivu {
namespace {
	Text HeadingOf(int level) { return Texts::Format(Config::Str("string_VvipXtexuan"), {level}); }
	// The level is appended as text: level 3 gives "weapon_13", and level 10 would give
	// "weapon_110".
	Text CannonPictureOf(int level) { return Asset::LoadSprite("atlas_weapon", "weapon_1" + to_string(level)); }
}

void VipCell::SetItemData(int level)
{
	idx = level;
	vipName->text = Readable::Vip(level);
	gunIcon->sprite = CannonPictureOf(level);
	gunName->text = VipLevels::CannonName(level);
	own->SetActive(level == Me::vip().level);
}

void VipCell::OnBtnItem() { EventCenter::Trigger("click_vip_item", {idx}); }

void VipView::OnStart()
{
	for(int level = 1; level <= GameRules::HIGHEST_VIP; ++level) {
		if(Ref<VipCell> cell = Asset::LoadPrefab<VipCell>(scrollView->content, "ui_lobby", "vip_cell"))
			cell->SetItemData(level);
	}
	ShowProgress();
	ShowCards();
	AfterLayout(&VipView::ScrollToOwnLevel);
}

void VipView::OnClickVipItem(int level) { ShowLevel(level); }

// Buying coupons raises the VIP level.
void VipView::OnBtnShop()
{
	CloseWindow();
	LobbyPopGifts::OpenStore(ShopType::CONCH);
	BI::Report(POP_SHOP_VIP);
}

void VipView::ShowProgress()
{
	vipInfo->SetActive(!Me::vip().IsHighest());
	textHigh->SetActive(Me::vip().IsHighest());
	textCurVip->text = Readable::Vip(Me::vip().level);
	textNextVip->text = Readable::Vip(Me::vip().level + 1);
	textVipExp->text = Numbers::Format(Me::vip().exp) + " / " + Numbers::Format(Me::vip().expNext);
	textMoreCharge->text = Texts::Format(Config::Str("string_slots_vip_need"), {Numbers::Format(Me::vip().PointsToNext())});
	slideVip->SetValue(Me::vip().NextFraction());
}

void VipView::ShowCards()
{
	scrollView->node->SetActive(true);
	vipDetail->SetActive(false);
}

void VipView::ShowLevel(int level)
{
	// OnBtnAdd and OnBtnSub pass the next or previous level unchecked, so the range is kept here.
	vipId = clamp(level, 1, GameRules::HIGHEST_VIP);
	scrollView->node->SetActive(false);
	vipDetail->SetActive(true);
	vipName->text = HeadingOf(vipId);
	gunIcon->sprite = CannonPictureOf(vipId);
	gunName->text = VipLevels::CannonName(vipId);

	vector<Text> lines = VipLevels::Benefits(vipId);
	// The number of rows is fixed. With 5 benefits and 8 rows, the last three are hidden together
	// with their parents; benefits beyond the last row are left out.
	for(int i = 0; i < textDes.Size(); ++i) {
		textDes.At(i)->node->Parent()->SetActive(i < ssize(lines));
		textDes.At(i)->text = i < ssize(lines) ? lines[i] : "";
	}

	btnLeft->SetActive(vipId > 1);
	btnRight->SetActive(vipId < GameRules::HIGHEST_VIP);
}

// Four cards are in view; the player's own becomes the second.
void VipView::ScrollToOwnLevel()
{
	constexpr int VISIBLE_CARDS = 4, OWN_CARD = 2;
	// The position runs from 0 to 1 over the cards that do not fit. If the highest level were 10,
	// level 5 would give (5 - 2) / (10 - 4) = 0.5. Level 1 would be negative and is clamped to 0;
	// the highest levels are clamped to 1.
	const float position = float(Me::vip().level - OWN_CARD) / float(GameRules::HIGHEST_VIP - VISIBLE_CARDS);
	scrollView->SetPosition({clamp(position, 0.f, 1.f), 0});
}

REFLECT(VipCell, Component)
{
	FIELDS(vipName, gunName, gunIcon, own);
	METHODS(OnBtnItem);
}

REFLECT(VipView, WindowBase)
{
	FIELDS(scrollView, slideVip, textCurVip, textNextVip, textMoreCharge, textVipExp, vipName, gunName, vipInfo, textHigh, vipDetail,
		btnLeft, btnRight, gunIcon, textDes);
	METHODS(OnBtnAdd, OnBtnSub, OnBtnBack, OnBtnShop);
	ON_EVENT("click_vip_item", OnClickVipItem);
	ON_EVENT("user_info", ShowProgress);
}

REFLECT(VipBtn, PopupButton) {}
}
