/*
 * Runs a draw in which the player bets gold and a light travels round a ring to the prize that the
 * server has drawn. Opening the window or changing the bet requests the info, which fills the
 * prizes, the winners and the draws left. A draw leads from OnBtnLottery() through Draw() to
 * OnReward(), which starts the light; OnLightStop() plays the effect, and ShowReward() settles the
 * displayed balance and requests the info again. IsDrawing() keeps the bet and the button locked
 * in between.
 */
#include "SlotsChipLottery.h"

#include "client/View.h"
#include "client/assets/WebPictures.h"
#include "client/core/Numbers.h"
#include "client/player/Me.h"
#include "client/rewards/GameReward.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/sound/SlotsAudio.h"
#include "client/store/offers/LobbyPopGifts.h"
#include "client/tables/ItemPicture.h"
#include "client/tables/Items.h"
#include "client/tables/Readable.h"
#include "client/ui/docks/Dock.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/tips/MessageTip.h"
#include "client/wallet/Wallet.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	// Up to this level the window suggests a higher one when no draw is left. From level 9 on it
	// only says that the draws are used up, and offers no store button.
	constexpr int SECOND_HIGHEST_VIP = 8;

	Text VipTooLow() { return Texts::Format(Config::Str("VIP{0}及以上可进行抽奖"), {SlotsChipLotteryModel::access().vip_limit}); }

	// The effect over a prize, by its cell in the ring. The two greatest prizes stand opposite each other.
	const char *EffectFor(int cell)
	{
		switch(cell) {
			case 0: return "chip_lottery_eff04";
			case 10: return "chip_lottery_eff03";
			case 3:
			case 7:
			case 13:
			case 17: return "chip_lottery_eff02";
			default: return "chip_lottery_eff01";
		}
	}
}

void SlotsChipLotteryItem::SetItemInfo(const ChipLotteryItem &prize)
{
	img->sprite = ItemPicture::Of(prize.itemId);
	text_count->text = "x" + to_string(prize.itemCount);
	pointerUp->DescribeItem(prize.itemId);
}

void SlotsChipLotteryStar::SetLuckyStarInfo(const LuckyStar &star)
{
	const int item = Config::GetItemId(star.itemName);
	starName->ShowPlain(star.userName);
	vip->text = Readable::Vip(star.vipLevel);
	rewardIcon->sprite = ItemPicture::Of(item);
	rewardCount->text = "x" + to_string(star.itemCount);
	WebPictures::ShowPlayer(star.userName, star.headUrl, star.userId == Me::userId(), head);
}

void SlotsChipLottery::OnStart()
{
	flashScript->onStop.Add({this, &SlotsChipLottery::OnLightStop});
	flashScript->Reset();
	// The places stay hidden until OnInfo() knows the winners.
	for(Ref<SlotsChipLotteryStar> star : luckyStars)
		star->node->SetActive(false);
	ShowBet();
	SendRequest();
}

void SlotsChipLottery::OnInfo()
{
	const ChipLotteryOffer &offer = SlotsChipLotteryModel::offer();
	// The shorter list sets the limit: cells without a prize keep their look, and surplus prizes
	// are left out. The places of the winners differ, as those without a winner are hidden.
	for(int i = 0; i < min(lotteryItems.Size(), int(offer.prizes.size())); ++i)
		lotteryItems.At(i)->SetItemInfo(offer.prizes[i]);

	for(int i = 0; i < luckyStars.Size(); ++i) {
		const bool hasStar = i < ssize(offer.winners);
		luckyStars.At(i)->node->SetActive(hasStar);
		if(hasStar)
			luckyStars.At(i)->SetLuckyStarInfo(offer.winners[i]);
	}

	if(!SlotsChipLotteryModel::IsVipHighEnough())
		tips->text = VipTooLow();
	else
		tips->text = Texts::Format(Config::Str("VIP{0} 每日可领取 {1}/{2}"), {Me::vip().level, offer.DrawsLeft(), offer.drawsADay});
	RefreshButton();
}

void SlotsChipLottery::OnReward()
{
	// Handed over together with the window's node before the light starts, so that players who
	// close the window early still get to see their prize.
	GameReward::ShowAfter(node, SlotsChipLotteryModel::drawn().rewards);
	// WonCell() keeps the index within the ring: with twenty cells, 25 becomes 19 and -1 becomes
	// 0.
	flashScript->Run(WonCell());
	RefreshButton();
}

void SlotsChipLottery::OnLightStop()
{
	constexpr float EFFECT_SECONDS = 1.2f;
	// The shine moves to the cell first, because the effect is loaded into it and appears wherever
	// it stands.
	shine->SetWorldPos(lotteryItems.At(WonCell())->node->WorldPos());
	effect = Asset::LoadPrefab(shine, "slots_chip_lottery", EffectFor(WonCell()));
	SlotsAudio::PlayEffect("reward_firework");
	CallIn(&SlotsChipLottery::ShowReward, EFFECT_SECONDS);
}

void SlotsChipLottery::OnBtnAdd()
{
	// Taps are ignored during a draw, so the bet on display remains the one that was placed.
	if(IsDrawing())
		return;
	SlotsChipLotteryModel::SetBetPowerUp();
	SendRequest();
}

void SlotsChipLottery::OnBtnSub()
{
	if(IsDrawing())
		return;
	SlotsChipLotteryModel::SetBetPowerDown();
	SendRequest();
}

void SlotsChipLottery::OnBtnLottery()
{
	auto explain = [&](const Text &why) { MessageBox::Ask(why, "string_qianwangshangcheng", {this, [] { OpenStore(); }}); };

	// An empty list means that no prizes have arrived, so there is nothing to draw yet.
	if(IsDrawing() || SlotsChipLotteryModel::offer().prizes.empty())
		return;
	// The first obstacle decides the message: the level, then the draws left, then the gold. A
	// player whose level is too low is thus never told about a lack of gold.
	if(!SlotsChipLotteryModel::IsVipHighEnough())
		return explain(VipTooLow());
	if(!SlotsChipLotteryModel::offer().DrawsLeft())
		return explain(Config::Str(Me::vip().level > SECOND_HIGHEST_VIP ? "今日次数抽取完毕" : "提升VIP等级可增加每日抽奖次数"));
	// Gold equal to the bet is enough.
	if(Me::gold() < SlotsChipLotteryModel::offer().bet) {
		OpenStore();
		return MessageTip::ShowText("string_jinbibuzu");
	}

	Run(&SlotsChipLottery::Draw);
}

void SlotsChipLottery::ShowBet() { betNumber->text = Numbers::Format(SlotsChipLotteryModel::offer().bet); }
void SlotsChipLottery::SendRequest() { SlotsMsgFactory::RequestChipLotteryInfo(SlotsChipLotteryModel::offer().bet); }
void SlotsChipLottery::OpenStore() { LobbyPopGifts::OpenStore(ShopType::CHIP); }

Routine SlotsChipLottery::Draw()
{
	// The bet leaves the displayed balance before the server answers. Each BeginSpin() needs an
	// EndSpin() with the same node: ShowReward() calls it after a prize, and the end of this
	// routine after a failure.
	Wallet::BeginSpin(flashScript->node, SlotsChipLotteryModel::offer().bet);
	drawRequest.Send([] { SlotsMsgFactory::DoChipLottery(SlotsChipLotteryModel::offer().bet); });
	// The light tells how the request ended. OnReward() starts it on the reward event, so a light
	// that is still off after the wait means that no prize came.
	co_await Until([this] { return !drawRequest.IsPending(); });
	// The draw has failed: the bet returns to the displayed balance.
	if(!flashScript->IsOn())
		Wallet::EndSpin(flashScript->node);
}

// The button looks disabled to players who may not draw, but a tap tells why.
void SlotsChipLottery::RefreshButton()
{
	// With no draw left at level 8, the store button replaces the draw's button. At level 9 the
	// draw's button stays, grey but open to taps. While the light runs it is grey and takes none.
	const bool mayDraw = SlotsChipLotteryModel::IsVipHighEnough() && SlotsChipLotteryModel::offer().DrawsLeft();
	const bool isRunning = flashScript->IsOn();
	const bool isOff = isRunning || !mayDraw;
	// A higher level allows more draws.
	shopBtn->SetActive(!isRunning && !mayDraw && Me::vip().level <= SECOND_HIGHEST_VIP);
	lotteryBtn->node->SetActive(!shopBtn->IsActive());
	lotteryBtn->interactable = !isRunning;
	lotteryBtn->node->Get<Image>()->sprite = isOff ? "button-off-l" : "button-go-l";
	lotteryBtn->node->FindFirst<Label>(WITH_HIDDEN)->grey = isOff;
}

void SlotsChipLottery::ShowReward()
{
	GameReward::ShowReward(SlotsChipLotteryModel::drawn().rewards);
	Destroy(effect);
	// The light has to be reset before RefreshButton(), which reads IsOn() and would otherwise
	// keep the button disabled.
	flashScript->Reset();
	Wallet::EndSpin(flashScript->node);
	RefreshButton();
	// The answer brings the draws left and the latest winners up to date.
	SendRequest();
}

// The draw's button in the hall, while the server has the draw open.
class DockSlotsChipLottery : public Dock {
public:
	DockSlotsChipLottery() : Dock("slots_hall_ui", "btnChipLottery", Left, 1) {}
	void OnStart() override { ShowWhileOpen(); }
	void OnGameData() { ShowWhileOpen(); }

private:
	// Runs at the start and again with each "evt_hall_data", as the server may open or close the
	// draw while the hall is on screen.
	void ShowWhileOpen() { SetVisible(SlotsChipLotteryModel::access().IsOpen()); }
};

DOCK(DockSlotsChipLottery, "slots_hall") { ON_EVENT("evt_hall_data", OnGameData); }

REFLECT(SlotsChipLotteryBtn, PopupButton) {}
REFLECT(SlotsChipLotteryItem, Component) { FIELDS(img, text_count, pointerUp); }
REFLECT(SlotsChipLotteryStar, Component) { FIELDS(head, rewardIcon, starName, vip, rewardCount); }

REFLECT(SlotsChipLottery, WindowBase)
{
	FIELDS(lotteryItems, luckyStars, tips, betNumber, lotteryBtn, shopBtn, flashScript, shine);
	METHODS(OnBtnAdd, OnBtnSub, OnBtnLottery);
	ON_EVENT("evt_chiplottery_bet_changed", ShowBet);
	ON_EVENT("evt_chiplottery_get_info", OnInfo);
	ON_EVENT("evt_chiplottery_get_reward", OnReward);
	// The level decides who may draw, so a change of it requests the info again.
	ON_EVENT("evt_vip_info_change", OnVipChanged);
}
}
