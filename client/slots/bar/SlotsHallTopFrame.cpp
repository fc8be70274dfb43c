/*
 * Fills the bar on start, then refreshes single parts as events report changes to coins, conch,
 * head picture, gift or competition. Changes that can alter the row end in Arrange, which spreads
 * the visible parts between the two fixed ones and then passes on the place of the wallet's icon,
 * where flying coins end. The hall and the machines share this bar: Where decides whether the head
 * or the lobby button is shown.
 */
#include "SlotsHallTopFrame.h"

#include "client/View.h"
#include "client/assets/WebPictures.h"
#include "client/core/Numbers.h"
#include "client/player/Me.h"
#include "client/player/Where.h"
#include "client/rewards/SlotsEffectGoldFly.h"
#include "client/slots/framework/SceneSlotsLoading.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/store/Store.h"
#include "client/store/offers/LobbyPopGifts.h"
#include "client/ui/widgets/CountUpLabel.h"
#include "client/ui/windows/Popup.h"
#include "client/wallet/HandlerPlayerProperty.h"

using namespace std;

namespace NS_SLOTS {
void SlotsHallTopFrame::OnStart()
{
	constexpr float SLIDE_SECONDS = 0.6f;
	Asset::LoadPrefab(middle_btn, "slots_hall_ui", "middle_btn_arena");
	head->SetActive(!Where::IsAtMachine());
	btnLobby->SetActive(Where::IsAtMachine());

	ShowGift();
	ShowHead();
	userChip->Set(HandlerPlayerProperty::gold());
	ShowCoupons();
	// Needed besides the call in Arrange, which returns early on a bar without topLeft1, and which
	// ShowGift has run before these 0.6 seconds are over.
	CallIn(&SlotsHallTopFrame::SetCoinTarget, SLIDE_SECONDS);
}

void SlotsHallTopFrame::OnBtnBack()
{
	constexpr float LEAVE_TIMEOUT_SECONDS = 8;
	SlotsMsgFactory::GameLeave();
	CallIn(&SlotsHallTopFrame::LeaveWithoutAnswer, LEAVE_TIMEOUT_SECONDS);
}

void SlotsHallTopFrame::OnBtnHead() { Popup::Show("slots_userinfo", "user_info"); }

void SlotsHallTopFrame::OnBtnCharge() { LobbyPopGifts::OpenStore(ShopType::GIFT); }

void SlotsHallTopFrame::OnEventCoinChg() { userChip->ShowBalance(HandlerPlayerProperty::gold()); }

void SlotsHallTopFrame::ShowCoupons() { textConch->text = Numbers::Format(HandlerPlayerProperty::conch()); }
void SlotsHallTopFrame::ShowHead() { WebPictures::SetHeadSprite(Me::headUrl(), userHead); }

void SlotsHallTopFrame::ShowGift()
{
	topRight2->SetActive(Rivu::Store::OffersSlotsPack());
	Arrange();
}

// The player can leave a machine whose server does not reply.
void SlotsHallTopFrame::LeaveWithoutAnswer() { SceneSlotsLoading::LoadScene(SceneSlotsLoading::HALL); }

void SlotsHallTopFrame::Arrange()
{
	if(!topLeft1)
		return;

	vector<Ref<Node>> parts{topLeft2, topLeft3, middle_btn, topRight1, topRight2, topRight3};
	// middle_btn is the holder of a loaded prefab, so it counts only if a Button is found in it;
	// the others count while they are active. A hidden part left in the list would take up width
	// and a gap.
	erase_if(parts, [&](Ref<Node> part) { return part == middle_btn ? !part->FindFirst<Button>() : !part->IsActive(); });

	auto half = [](Ref<Node> part) { return part->WholeSize().x / 2; };
	float left = topLeft1->PosFromPivot().x + half(topLeft1);
	float freeWidth = topRight4->PosFromPivot().x - half(topRight4) - left;
	for(Ref<Node> part : parts)
		freeWidth -= part->WholeSize().x;
	// With 600 between the fixed parts and two parts of 150 and 210, the remaining 240 makes three
	// gaps of 80, and the centres lie 155 and 415 from the left edge. The extra gap also keeps the
	// divisor above 0 when no part is visible.
	const float gap = freeWidth / float(parts.size() + 1);
	for(Ref<Node> part : parts) {
		left += gap;
		// Only the written position is rounded; `left` keeps its fraction, so rounding errors do
		// not add up along the row.
		part->SetPosFromPivot({round(left + half(part)), part->PosFromPivot().y, 0});
		left += part->WholeSize().x;
	}
	SetCoinTarget();
}

void SlotsHallTopFrame::SetCoinTarget() { SlotsEffectGoldFly::SetWalletPosition(iconCoin->WorldPos()); }

REFLECT(SlotsHallTopFrame, Component)
{
	FIELDS(userHead, textConch, iconCoin, middle_btn, btnCharge, head, btnLobby, userChip, topLeft1, topLeft2, topLeft3, topRight1,
		topRight2, topRight3, topRight4);
	METHODS(OnBtnBack, OnBtnHead, OnBtnCharge);
	HEARS(CoinsChanged, OnEventCoinChg);
	ON_EVENT("conch_info_chg", OnEventConchChange);
	ON_EVENT("evt_slots_new_store_gift_success", OnEventStoreGiftDone);
	ON_EVENT("user_chg_purl", OnUserChgPurl);
	ON_EVENT("evt_hall_data", ShowGift);
	ON_EVENT("competition_get_base_info", OnCompetitionChange);
	ON_EVENT("ZHENZHU_ACTIVITY_OVER", OnCompetitionChange);
}
}
