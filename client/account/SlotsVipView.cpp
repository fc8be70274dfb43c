/*
 * Fills a window with a card for each VIP level and with the player's own progress, read when the
 * window starts. OnStart creates the cards and scrolls to the player's one; after that, each card
 * turns itself between the cannon and the benefits. Turning changes a card's width, so the list
 * scrolls to it only after the next layout.
 */
#include "SlotsVipView.h"

#include "VipLevels.h"
#include "client/View.h"
#include "client/core/GameRules.h"
#include "client/core/Numbers.h"
#include "client/models/Bag.h"
#include "client/player/Me.h"
#include "client/store/offers/LobbyPopGifts.h"
#include "client/tables/Readable.h"
#include "engine/anim/Tween.h"

using namespace std;

namespace NS_SLOTS {
void SlotsVipView::OnStart()
{
	for(int level = 1; level <= GameRules::HIGHEST_VIP; ++level) {
		if(Ref<SlotsVipCell> cell = Asset::LoadPrefab<SlotsVipCell>(scrollRect->content, "slots_vip", "VipCell"))
			cell->SetItemData(level);
	}

	vipHighest->SetActive(Me::vip().IsHighest());
	vipProgress->SetActive(!Me::vip().IsHighest());
	vipCurText->text = Readable::Vip(Me::vip().level);
	toVipText->text = Readable::Vip(Me::vip().level + 1);
	progress->SetValue(Me::vip().NextFraction());
	textVipExp->text = Numbers::Format(Me::vip().exp) + " / " + Numbers::Format(Me::vip().expNext);
	needPoints->text = Texts::Format(Config::Str("string_slots_vip_need"), {Numbers::Format(Me::vip().PointsToNext())});

	RebuildLayout(scrollRect->content);
	// Level 1 gives position 0 and the highest level 1: among ten levels, level 4 would give 3 /
	// 9. The max keeps a player below level 1 at the left end.
	scrollRect->SetPosition({float(max(Me::vip().level - 1, 0)) / float(GameRules::HIGHEST_VIP - 1), 1});
}

void SlotsVipView::OnBtnTopUp()
{
	CloseWindow();
	LobbyPopGifts::OpenStore(ShopType::CHIP);
}

void SlotsVipCell::SetItemData(int level)
{
	vipName->text = Readable::Vip(level);
	gunIcon->sprite = Asset::LoadSprite("atlas_slots_vip_weapon", "weapon_1" + to_string(level));
	gunName->text = VipLevels::CannonName(level);
	heading->text = Texts::Format(Config::Str("string_VvipXtexuan"), {level});
	largeIcon->sprite = gunIcon->sprite;
	largeName->text = gunName->text;
	ShowBenefits(level);
	tip->SetActive(level == Bag::trade().trade_vip_limit);
	ShowDetail(false);
}

void SlotsVipCell::OnBtnItem()
{
	ShowDetail(true);
	AfterLayout(&SlotsVipCell::ScrollIntoView);
}

void SlotsVipCell::ShowBenefits(int level)
{
	// Rows are added but not removed: if there are fewer benefits than rows, the surplus rows are
	// hidden.
	const vector<Text> benefits = VipLevels::Benefits(level);
	// The template has one row; the others are copies of it.
	const Ref<Node> first = textDescs->node->Parent();
	const Ref<Node> rows = first->Parent();
	while(rows->ChildCount() < ssize(benefits))
		Instantiate(first, rows);
	for(int i = 0; i < rows->ChildCount(); ++i) {
		const Ref<Node> row = rows->Child(i);
		row->SetActive(i < ssize(benefits));
		// A hidden row's index lies past the last benefit, so it must not read one.
		if(row->IsActive())
			row->FindFirst<LabelBase>()->text = benefits[i];
	}
	// Not before, or the copies would have the first row's sign.
	for(int i = 0; i < min(signs.Size(), int(benefits.size())); ++i)
		signs.At(i)->AttachTo(rows->Child(i)->Find("sign"));
}

void SlotsVipCell::ShowDetail(bool isShown)
{
	vipGun->SetActive(!isShown);
	gunDetail->SetActive(isShown);
}

void SlotsVipCell::ScrollIntoView()
{
	constexpr float SCROLL_SECONDS = 0.2f;
	constexpr float MARGIN = 14;
	Ref<ScrollView> cards = node->FindAbove<ScrollView>();
	const Rect visible = cards->VisiblePart();
	const float hiddenWidth = cards->content->WholeSize().x - visible.Width();
	const float middle = node->localPos.x, halfWidth = node->WholeSize().x / 2 + MARGIN;
	// Moves the left edge no further than the card and its margins need. A view from 0 to 600 and
	// a card with middle 650 and half width 114 give the limits 164 and 536, so the edge goes from
	// 0 to 164. The card with its margins must fit into the view, or the limits would change
	// places.
	const float left = clamp(visible.left, middle + halfWidth - visible.Width(), middle - halfWidth);
	// If the whole content is visible, there is nothing to scroll, and the division would have no
	// valid divisor.
	if(hiddenWidth > 0 && left != visible.left)
		Tween::ScrollTo(cards, {clamp(left / hiddenWidth, 0.f, 1.f), 1}, SCROLL_SECONDS);
}

REFLECT(SlotsVipView, WindowBase)
{
	FIELDS(scrollRect, vipProgress, vipHighest, progress, textVipExp, needPoints, vipCurText, toVipText);
	METHODS(OnBtnTopUp, OnBtnClose);
}

REFLECT(SlotsVipCell, Component)
{
	FIELDS(gunIcon, largeIcon, gunName, largeName, vipName, heading, textDescs, vipGun, gunDetail, tip, signs);
	METHODS(OnBtnItem, OnBtnBack);
}
}
