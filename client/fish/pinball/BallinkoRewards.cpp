/*
 * Presents the winnings at the end of a game and waits for the player to confirm them. Confirm
 * then signals the game's window, which closes or goes on to the offer of golden balls, and
 * removes this one. The Pro version adds the filled prizes.
 */
#include "BallinkoRewards.h"

#include "Ballinko.h"
#include "BallinkoSender.h"
#include "client/View.h"
#include "client/player/Where.h"
#include "client/rewards/RewardWorth.h"
#include "client/tables/ItemPicture.h"
#include "client/tables/Readable.h"

using namespace std;

namespace Rivu {
void BallinkoReward::OnStart()
{
	constexpr float COUNT_SECONDS = 0.8f;
	// The game only goes on after a confirmation.
	DelBackKey();
	Audio::PlayEffect("reward");
	const BallinkoGame &game = Ballinko::CurrentGame();
	// Coins already told are left out: 5000 won with 2000 told shows 3000.
	const int64_t coins = game.coins - game.toldCoins;
	textChip->Roll(coins, COUNT_SECONDS);
	hill->SetActive(RewardWorth::AreManyCoins(coins));
}

// Lets the lobby show its next notice.
void BallinkoReward::OnHide()
{
	if(!Where::IsAtTable())
		EventCenter::Trigger("check_pop_notice");
}

void BallinkoReward::Confirm()
{
	EventCenter::Trigger("evt_ballinko_show_paid_effect");
	Destroy(node);
}

void BallinkoProReward::OnStart()
{
	BallinkoReward::OnStart();
	const bool isPro = Ballinko::ballinkoType() == Ballinko::Pro;
	// The map is sorted by item id, which decides the cells. One entry fills the first cell and
	// hides the second; the normal game hides both.
	const auto prizes = isPro ? Ballinko::TakeFilledPrizes() : map<int, int64_t>();
	auto prize = prizes.begin();

	for(auto [cell, icon, count] : {tuple{re1, reward1, num1}, {re2, reward2, num2}}) {
		cell->SetActive(prize != prizes.end());
		if(prize == prizes.end())
			continue;
		icon->sprite = ItemPicture::Of(prize->first, Heap::LARGE);
		count->text = Readable::FormatItemCount(prize->first, prize->second);
		++prize;
	}

	// The answer redraws the board behind this window through evt_ballinko_show_nofree.
	if(isPro && Ballinko::pro().type == BallinkoInfo::FREE)
		NetSender::SendBallInkoHeatProNoFree(Ballinko::offer().productId);
}

REFLECT(BallinkoReward, WindowBase)
{
	FIELDS(textChip, hill);
	METHODS(OnBtnReceive);
}

REFLECT(BallinkoProReward, BallinkoReward)
{
	FIELDS(re1, re2, reward1, reward2, num1, num2);
	METHODS(OnBtnOK);
}
}
