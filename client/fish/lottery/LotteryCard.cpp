/*
 * Shows a lottery prize on a card that flips open. As a button, the card sends its index when
 * tapped, and SetCardButtonInfo uncovers it as the chosen card or as another one. SetCardData
 * presents the player's prize without a button: the card rests, then flies to the player's seat,
 * and the wallet's hold on the prize ends as the flight begins.
 */
#include "LotteryCard.h"

#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/fish/table/Position.h"
#include "client/rewards/RewardWorth.h"
#include "client/tables/Items.h"
#include "client/tables/Readable.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/wallet/Wallet.h"

using namespace std;

namespace Rivu {
void LotteryCard::OnClick()
{
	if(!isTouch)
		EventCenter::Trigger("evt_lottery_card_btn", {cardIndex});
}

void LotteryCard::SetCardButtonInfo(const Config::Lottery::Prize &prize, Role role)
{
	const int64_t count = prize.number;
	pName->text = Config::ItemName(prize.id);
	// Only the chosen card has room for the exact amount, and for the name.
	num->text = role == CHOSEN ? Numbers::Format(count) : Readable::FormatNumber(count);
	// A single thing needs no number above its name, which moves up between both lines.
	if(role == CHOSEN && count == 1) {
		num->text = "";
		pName->node->pivot.y = 0;
	}
	sum->text = Numbers::Format(count);
	icon->sprite = Asset::LoadSprite("atlas_icon", prize.icon);
	// Only coins can count as great, however many pieces another prize has.
	ShowCardFlip(role, prize.id == CurrencyId::COINS && RewardWorth::AreManyCoins(count));
}

void LotteryCard::SetCardData(const Config::Lottery::Prize &prize, int holdId)
{
	constexpr float SHOWN_SECONDS = 2;
	constexpr float FLIGHT_SECONDS = 0.5f;
	constexpr float REST_SECONDS = 6;

	// Kept for ReleasePrize, which runs two seconds later and must name the same hold.
	evtId = holdId;
	Wallet::HandTo(node, evtId);
	NoticeQueue::BlockWhileShown(node);
	Destroy(cardBtn);
	SetCardButtonInfo(prize, CHOSEN);

	const Vec2 seat = Position::GetSeatPositionUI(Position::GetOwnRelativeSeat());
	// Shrinking and moving run together, the other steps in turn: the prize is released after 2
	// seconds, the flight ends at 2.5, and ReportEnd and the removal follow at 8.5.
	RunAction(node,
		Sequence({
			DelayTime(SHOWN_SECONDS),
			CallFunc(this, &LotteryCard::ReleasePrize),
			Spawn({ScaleTo(FLIGHT_SECONDS, 0), MoveTo(FLIGHT_SECONDS, seat)}),
			DelayTime(REST_SECONDS),
			CallFunc(this, &LotteryCard::ReportEnd),
			RemoveSelf(),
		}));
}

void LotteryCard::ShowCardFlip(Role role, bool isGreat)
{
	const char *chosenClip = isGreat ? "lottery_card_flip_great" : "lottery_card_flip_select";
	ani->Play(role == CHOSEN ? chosenClip : "lottery_card_flip_other");
}

void LotteryCard::ReleasePrize() { Wallet::Release(evtId); }

REFLECT(LotteryCard, Component)
{
	FIELDS(cardIndex, ani, num, pName, sum, icon, cardBtn);
	METHODS(OnClick);
}
}
