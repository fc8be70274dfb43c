/*
 * Fills the two reward windows: one for coins alone, with a heap that grows with the amount, and
 * one that lays out rewards in cells. Both build on CollectWindow and supply its steps for
 * showing, flying coins and closing. Coins are tied to a wallet hold by an id, which is set to 0
 * when their flight starts, so that they fly only once. Rewards beyond the cells pass to a further
 * window, and a window with nothing left over reports the end.
 */
#include "SlotsRewardView.h"

#include "GameReward.h"
#include "PayingBoss.h"
#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/wallet/Wallet.h"

using namespace std;

namespace NS_SLOTS {
void SlotsRewardCoin::ShowReward()
{
	coins->text = Numbers::Format(Count());
	ShowHeap();
	// The id stays until the coins fly or the window is disabled; with 0, FlyCoins does nothing.
	evtId = BookUnlessHeld(content.rewards.At(0));
}

void SlotsRewardCoin::OnStart()
{
	constexpr float ACT_SECONDS = 1;
	CollectWindow::OnStart();
	if(!content.boss)
		return;
	if(Ref<Node> himself = PayingBoss::Show(stage, content.boss)) {
		boss = himself->Get<Animator>();
		ShowOnStage();
		CallEvery(&SlotsRewardCoin::LetBossPay, ACT_SECONDS);
	}
}

// Once FlyCoins has handed the hold to the flight, the id is 0 and that hold is not released here.
void SlotsRewardCoin::OnDisable() { Wallet::Release(evtId); }

void SlotsRewardCoin::OnHide() { TriggerEnd(); }

// The balance counts the coins as they arrive.
void SlotsRewardCoin::FlyCoins()
{
	if(evtId)
		FlyFrom(coins->node, Count(), exchange(evtId, 0));
}

void SlotsRewardCoin::ShowHeap()
{
	// The pairs appear from 10,000, 100,000, 1,000,000 and so on: 250,000 coins show the first
	// two.
	int64_t neededCoins = 10'000;
	for(Ref<Node> pair : pairs) {
		pair->SetActive(Count() >= neededCoins);
		neededCoins *= 10;
	}
}

void SlotsRewardCoin::LetBossPay()
{
	const Text gesture = "gives_" + to_string(content.boss);
	if(boss->ClipLength(gesture))
		boss->Play(gesture);
}

void SlotsRewardView::OnStart()
{
	CollectWindow::OnStart();
	if(!content.boss || !crowd || Behaviour().isCard)
		return;
	PayingBoss::StandBeside(crowd, content.boss);
	crowd->SetActive(true);
	gifts->SetActive(false);
}

void SlotsRewardView::ShowReward()
{
	const Rewards &rewards = content.rewards;
	// Must come first: it sets `shownCells`, on which the rows, the scale and the loop below
	// depend.
	FillCells();
	SpreadOverRows(shownCells);
	EnlargeFew();

	if(content.celebrationLevel == CelebrationLevel::GREAT && rewards.At(0)._id == CurrencyId::COINS)
		EnlargeCoins(*rewardItems.At(0)->node);
	for(int i = 0; shownCells > 1 && i < shownCells; ++i) {
		if(rewards.At(i)._id == ItemId::GANGZHU)
			NameBalls(*rewardItems.At(i));
	}
	if(itemName && rewards.Size() == 1)
		ShowName(rewards.At(0));
}

void SlotsRewardView::OnHide()
{
	// The end is not reported while rewards are left over, because another window follows.
	if(giftItemTmp.Size())
		GameReward::ShowReward(giftItemTmp);
	else
		TriggerEnd();
}

void SlotsRewardView::FlyCoins()
{
	for(Ref<GameRewardItem> cell : rewardItems) {
		if(cell->itemType == GameRewardItem::gold && cell->evtId)
			FlyFrom(cell->node, cell->count, exchange(cell->evtId, 0));
	}
}

float SlotsRewardView::ReadingSeconds() const { return CollectWindow::ReadingSeconds() + Behaviour().secondsPerThing * float(shownCells); }

float SlotsRewardView::ContentWidth() const
{
	// Two rows need half the columns, rounded up: 5 cells take 3.
	const int columns = bg->ChildCount() == 2 ? (shownCells + 1) / 2 : shownCells;
	return float(columns) * (rewardItems.At(0)->node->size.x + CELL_SPACING) * bg->localScale.x;
}

void SlotsRewardView::FillCells()
{
	const Rewards &rewards = content.rewards;
	shownCells = min(rewards.Size(), rewardItems.Size());
	for(int i = 0; i < shownCells; ++i) {
		rewardItems.At(i)->node->SetActive(true);
		rewardItems.At(i)->SetItemData(rewards.At(i));
	}
	// With 10 rewards and 8 cells, the last 2 wait here until OnHide.
	for(int i = shownCells; i < rewards.Size(); ++i)
		giftItemTmp.Add(rewards.At(i));
}

// Spreads the cells evenly over both rows.
void SlotsRewardView::SpreadOverRows(int count)
{
	if(bg->ChildCount() != 2)
		return;
	Ref<Node> upper = bg->Child(0);
	Ref<Node> lower = bg->Child(1);
	// Moving the last upper cell to the front of the lower row keeps the order. With four cells in
	// the upper row and 5 rewards, three stay and the fourth leads the lower row.
	while(upper->ChildCount() > (count + 1) / 2) {
		Ref<Node> last = upper->Child(upper->ChildCount() - 1);
		last->AttachTo(lower);
		last->ToFirst();
	}
}

// On the whole screen there is more room than on a card. Coins that stand out need some of it for themselves.
void SlotsRewardView::EnlargeFew()
{
	constexpr float SCALE_ON_SCREEN = 1.18f, SCALE_BESIDE_COINS = 1.08f;
	if(!shownCells || shownCells > scalesOfFew.Size())
		return;
	float scale = scalesOfFew.At(shownCells - 1);
	// A listed scale of 1.5 becomes 1.77 on the whole screen, or 1.62 in a great celebration.
	if(shownCells > 1 && !Behaviour().isCard)
		scale *= content.celebrationLevel == CelebrationLevel::GREAT ? SCALE_BESIDE_COINS : SCALE_ON_SCREEN;
	bg->localScale = {scale, scale, 1};
}

// In a celebration, the coins stand out among the other gifts.
void SlotsRewardView::EnlargeCoins(Node &cell)
{
	constexpr float COINS_SCALE = 1.2f;
	// The larger size makes room in the row; the icon and the number are then moved and scaled to
	// match.
	cell.size = cell.size * COINS_SCALE;
	for(const char *name : {"card/icon", "card/num"}) {
		Ref<Node> part = cell.Find(name);
		part->localPos = part->localPos * COINS_SCALE;
		part->localScale = {COINS_SCALE, COINS_SCALE, 1};
	}
}

// A golden ball alone does not tell its game: its name takes the count's place, and the count stands on the ball.
void SlotsRewardView::NameBalls(GameRewardItem &cell)
{
	cell.title->wrap = false;
	cell.title->node->SetActive(true);
	cell.num->text = "x" + to_string(cell.count);
	cell.num->node->localPos = {43, 0};
}

// A single piece shows its name in place of the count. Everybody knows a diamond.
void SlotsRewardView::ShowName(const MsgGiftItem &gift)
{
	if(gift._id == CurrencyId::DIAMONDS)
		return;
	Obj<Config::Item> item = Config::GetItem(gift._id);
	if(item && gift._count != 1)
		itemName->text = Config::Str(item->itemName);
}

REFLECT(SlotsRewardCoin, CollectWindow) { FIELDS(coins, pairs, stage); }
REFLECT(SlotsRewardView, CollectWindow) { FIELDS(bg, rewardItems, scalesOfFew, itemName, crowd, gifts); }
}
