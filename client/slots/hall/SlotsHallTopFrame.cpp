/*
 * Keeps the coins and conches in the top bar in step with Me, and spaces the bar's parts. While
 * IsHeldBack is true, the coin update events leave the number alone and set isStale; OnLateFrame
 * then rolls to the real balance once nothing holds it back. A normal spin shows its bet as spent
 * at once, and the end of a reward show rolls the number up. The events are bound in the table at
 * the end.
 */
#include "SlotsHallTopFrame.h"

#include "FishStore.h"
#include "HandlerPlayerProperty.h"
#include "LobbyPopGifts.h"
#include "Me.h"
#include "Numbers.h"
#include "Popup.h"
#include "RollingNumber.h"
#include "SlotsAudio.h"
#include "SlotsGoldFly.h"
#include "SlotsModel.h"
#include "SlotsMsgFactory.h"
#include "View.h"
#include "WebPictures.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	// It slides down from above.
	constexpr float COMES_IN = 0.6f;
}


// At a machine the balance may be shown only between rounds of the normal game. Otherwise the
// number would give away a win before its show.
bool SlotsHallTopFrame::IsHeldBack()
{
	return HandlerPlayerProperty::IsHolding() || (Slots::IsPlaying() && (SlotsModel::Inst().GetGameStatus() != READY || SlotsModel::Inst().GetGameType() != NORMAL_GAME));
}

void SlotsHallTopFrame::OnStart()
{
	Asset::LoadPrefab(middle_btn, "slots_hall_ui", "middle_btn_arena");
	topRight2->SetActive(Rivu::Store::isSlotsNewStoreGift >= 1);
	head->SetActive(!Slots::IsPlaying());
	btnLobby->SetActive(Slots::IsPlaying());
	// Has to follow the SetActive calls, because inactive parts on the right get no space.
	Arrange();
	OnUserChgPurl({});
	OnEventUserInfo({});
	NoteCoinPlace();
	// The bar is still sliding in, so the coin's place is taken again when it has arrived. Coin
	// flights use it as their target.
	CallIn(&SlotsHallTopFrame::NoteCoinPlace, COMES_IN);
}

void SlotsHallTopFrame::NoteCoinPlace() { SlotsEffectGoldFly::hallCoinPos = iconCoin->WorldPos(); }

void SlotsHallTopFrame::Arrange()
{
	if(!topLeft1)
		return;
	auto half = [](Ref<Node> part) { return part->Size().x / 2; };
	auto place = [](Ref<Node> part, float x) { part->SetPosFromPivot({x, part->PosFromPivot().y, 0}); };
	// From one fixed part to the other, with gaps of the same width between them.
	auto spread = [&](Ref<Node> from, Ref<Node> to, const vector<Ref<Node>> &parts) {
		// The room between the inner edges of the two fixed parts. With 500 of it and two parts of
		// 100, 300 remain and the gap is 300 / 3 = 100, which puts the centres at 150 and 350 from
		// the left edge. Parts wider than the room make the gap negative and overlap.
		float left = from->PosFromPivot().x + half(from), room = to->PosFromPivot().x - half(to) - left;
		for(Ref<Node> part : parts)
			room -= part->Size().x;
		float gap = ceil(room / float(parts.size() + 1));
		for(Ref<Node> part : parts) {
			place(part, left + gap + half(part));
			left += gap + part->Size().x;
		}
	};
	vector<Ref<Node>> right{topRight1, topRight2, topRight3};
	erase_if(right, [](Ref<Node> part) { return !part->IsActive(); });
	spread(topLeft1, middle_btn, {topLeft2, topLeft3});
	spread(middle_btn, topRight4, right);
}

void SlotsHallTopFrame::OnBtnBack()
{
	SlotsMsgFactory::GameLeave();
	SlotsAudio::PlayEffect("ui_click");
}

void SlotsHallTopFrame::OnBtnHead() { Popup::Show("slots_userinfo", "user_info"); }

void SlotsHallTopFrame::OnBtnCharge()
{
	SlotsAudio::PlayEffect("ui_click");
	LobbyPopGifts::Open(ShopType::GIFT);
}

void SlotsHallTopFrame::OnEventUserInfo(Args)
{
	// A held back amount stays as it is, unless it is still zero, as when the bar has just
	// started.
	if(!IsHeldBack() || !userChip->Amount())
		userChip->Set(Me::gold);
	OnEventConchChange({});
}

void SlotsHallTopFrame::OnEventStartSpin(Args)
{
	// The bet is taken off the display only; Me::gold does not change here. Other game types leave
	// the number alone.
	if(SlotsModel::Inst().GetGameType() == NORMAL_GAME)
		userChip->Set(Me::gold - SlotsModel::Inst().GetBetPower());
}

void SlotsHallTopFrame::OnEventCoinChg(Args)
{
	// Leaves the work to OnLateFrame, so several changes in one frame lead to a single roll.
	isStale = true;
}

// What was paid together with a show may be told before the show is known.
void SlotsHallTopFrame::OnLateFrame()
{
	if(!isStale || IsHeldBack())
		return;
	isStale = false;
	if(userChip->Amount() != Me::gold)
		userChip->Roll(Me::gold, 0.5f);
}

// Does not ask IsHeldBack: the show is over, so the win may be seen.
void SlotsHallTopFrame::OnEventRewardsShown(Args) { userChip->Roll(Me::gold, 0.8f); }

void SlotsHallTopFrame::OnEventUpdateCoin(Args args)
{
	// Showing the amount now also clears the mark, or OnLateFrame would handle the same change
	// again.
	isStale = IsHeldBack();
	// The optional argument is added to the balance: with 1000 coins and -200, the bar shows 800.
	if(!isStale)
		userChip->Set(Me::gold + (args.Size() ? args.At(0).As<int64_t>() : 0));
}

void SlotsHallTopFrame::OnEventRollAddCoin(Args args)
{
	// Here the optional argument is the duration of the roll, one second by default.
	isStale = IsHeldBack();
	if(!isStale)
		userChip->Roll(Me::gold, args.Size() ? args.At(0).As<float>() : 1);
}

void SlotsHallTopFrame::OnEventConchChange(Args) { textConch->text = Numbers::Grouped(Me::conch); }

void SlotsHallTopFrame::OnEventStoreGiftDone(Args)
{
	topRight2->SetActive(false);
	Arrange();
}

void SlotsHallTopFrame::OnGameData(Args)
{
	topRight2->SetActive(Rivu::Store::isSlotsNewStoreGift >= 1);
	Arrange();
}

void SlotsHallTopFrame::OnUserChgPurl(Args) { WebPictures::SetHeadSprite(Me::headUrl, userHead); }

REFLECT(SlotsHallTopFrame, Component)
{
	FIELDS(userHead, textConch, iconCoin, middle_btn, btnCharge, head, btnLobby, userChip, topLeft1, topLeft2, topLeft3, topRight1, topRight2,
		topRight3, topRight4);
	METHODS(OnBtnBack, OnBtnHead, OnBtnCharge);
	HEARS("user_info", OnEventUserInfo);
	HEARS("evt_start_spin", OnEventStartSpin);
	HEARS("evt_coin_change", OnEventCoinChg);
	HEARS("gold_info_change", OnEventCoinChg);
	HEARS("evt_slots_show_rewards_state_finish", OnEventRewardsShown);
	HEARS("evt_update_coin_info", OnEventUpdateCoin);
	HEARS("evt_roll_add_coin", OnEventRollAddCoin);
	HEARS("conch_info_chg", OnEventConchChange);
	HEARS("evt_slots_new_store_gift_success", OnEventStoreGiftDone);
	HEARS("user_chg_purl", OnUserChgPurl);
	HEARS("evt_get_hall_gamedata_sucess", OnGameData);
}
}
