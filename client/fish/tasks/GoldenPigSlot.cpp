/*
 * Plays the slot machine of a caught pig. Begin starts Spin as a routine that runs beside the
 * movement: the player's own machine rises on the ground it is given, another's flies to its seat.
 * Spin turns the reels, takes the prize just before the first one stops, and then shows it.
 * ReelsStopped finally tells the amount and passes on the hold id, with which the coins can be
 * released.
 */
#include "GoldenPigSlot.h"

#include "PigTreasury.h"
#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/core/Raise.h"
#include "client/fish/effects/WinPresentation.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/rewards/GameReward.h"
#include "client/tables/Readable.h"
#include "client/wallet/Wallet.h"

using namespace std;

namespace Rivu {
namespace {
	// The ring of symbols on each reel.
	constexpr int SYMBOL_COUNT = 6;
	constexpr const char *PICTURES[SYMBOL_COUNT] = {
		"golden_pig_wealth", "golden_pig_shark", "golden_pig_lantern", "golden_pig_tortoise", "golden_pig_puffer", "golden_pig_clownfish"};
}

void GoldenPigSlotMovie::Stop(const PigPrize &prize)
{
	// A reel that the prize lacks gets symbol 0: it keeps its pictures, but still comes to a
	// stand.
	const int symbol = slotTag < ssize(prize.reels) ? prize.reels[slotTag].symbol : 0;
	if(symbol >= 1 && symbol <= SYMBOL_COUNT) {
		// The icons show the symbol and its two neighbours on the ring. Symbol 1 gives the
		// pictures 0, 5 and 1, symbol 6 gives 5, 4 and 0. Adding SYMBOL_COUNT - 1 steps back by
		// one without a negative index.
		for(auto [icon, step] : {pair{icon1, 0}, {icon2, SYMBOL_COUNT - 1}, {icon3, 1}})
			icon->sprite = Asset::LoadSprite("atlas_golden_pig", PICTURES[(symbol - 1 + step) % SYMBOL_COUNT]);
	}
	ani->SetInt("aniType", STANDS);
}

void GoldenPigSlotCoin::Show(const PigPrize &prize)
{
	constexpr float COUNTING_SECONDS = 3;
	constexpr int MAX_DIGITS = 9;
	for(int i = 0; i < coins.Size(); ++i) {
		const int64_t score = i < ssize(prize.reels) ? prize.reels[i].coins : 0;
		// A score of 0, or a label without a reel, shows a question mark.
		coins.At(i)->text = score ? Readable::MoneyFormat(score, MAX_DIGITS) : "?";
	}

	total->node->Parent()->SetActive(true);
	// The reward is doubled already, so it is rolled as it stands; doubling only picks the
	// animation.
	total->Roll(prize.rewardChip, COUNTING_SECONDS);
	ani->SetInt("aniType", prize.isDoubled ? DOUBLED : PLAIN);
}

void GoldenPigPlate::ShowWinner(int seatId)
{
	const PlayerInfo *player = Game::players.Get(seatId);
	// If the seat has no player any more, the plate appears without a name.
	winner->ShowPlain(player ? player->name : Text());
	node->SetActive(true);
}

void GoldenPigPlate::ShowCoins(const PigPrize &prize)
{
	constexpr float COUNTING_SECONDS = 1;
	total->Roll(prize.rewardChip, COUNTING_SECONDS);
	ani->Play("told");
}

void GoldenPigSlot::Begin(int newSeatId, Vec2 from, Vec2 ownGround)
{
	// Set before all else, since IsOwn reads it here and throughout Spin.
	seatId = newSeatId;
	node->localPos = from;
	Run(&GoldenPigSlot::Spin);
	if(IsOwn())
		RiseTo(ownGround);
	else
		FlyToSeat();
}

void GoldenPigSlot::OpenTreasury() { treasury = PigTreasury::Open(node->Parent()); }

void GoldenPigSlot::OnDisable()
{
	constexpr float FADE_SECONDS = 0.3f;
	// The treasury hangs on the parent and would outlast the machine. The fade runs on the
	// treasury itself, as this node is going.
	if(treasury)
		RunAction(treasury, Sequence({CanvasGroupAlphaFadeTo(FADE_SECONDS, 0), RemoveSelf()}));
}

bool GoldenPigSlot::IsOwn() const { return Game::IsOwnSeat(seatId); }

void GoldenPigSlot::RiseTo(Vec2 ground)
{
	constexpr float SHINE_AFTER_SECONDS = 1;
	slotLight->SetAnimator(GoldenPigLight::GLOWS);
	node->localPos = ground;
	Rise();
	CallIn(&GoldenPigSlot::Shine, animator->ClipLength("rise") + SHINE_AFTER_SECONDS);
}

void GoldenPigSlot::FlyToSeat()
{
	constexpr float REST_SECONDS = 1, POINTS_PER_SECOND = 568;
	constexpr float SCALE = 0.56f, SCALE_IN_CLIPS = 0.7f;
	constexpr float HEIGHT_OVER_SEAT = 255;
	// With the pig on top and the plate below.
	constexpr Vec2 WHOLE_SIZE{400, 480}, MIDDLE{0, 22};

	// The node gets 0.56 / 0.7 = 0.8; with the 0.7 of the clips, the machine comes out at the 0.56
	// that the place below is reserved for.
	node->localScale = {SCALE / SCALE_IN_CLIPS, SCALE / SCALE_IN_CLIPS, 1};
	othersPlate->ShowWinner(seatId);
	WinPresentation::MakeOthersSilver(node, seatId);
	const Vec2 reserved = WinPanelPlaces::ReserveOverSeat(node, WHOLE_SIZE * SCALE, Position::GetRelativeSeat(seatId), HEIGHT_OVER_SEAT);
	// The middle of the whole lies 22 units above the node's origin, so the node goes 22 * 0.56 =
	// 12.32 units below the reserved point.
	const Vec2 to = reserved - MIDDLE * SCALE;
	// Nobody's plate stands before the player's own show.
	WinPanelPlaces::LetStepAside(node, node);
	// The speed is fixed, so the time follows the distance: 284 units take half a second.
	const float flightSeconds = (to - node->localPos.Flat()).Length() / POINTS_PER_SECOND;
	RunAction(node, Sequence({DelayTime(REST_SECONDS), MoveTo(flightSeconds, to), CallFunc(this, &GoldenPigSlot::Arrive)}));
}

Routine GoldenPigSlot::Spin()
{
	constexpr float RISE_SECONDS = 1.5f, FIRST_STOPS_AFTER_SECONDS = 1.5f, INTERVAL_SECONDS = 1;
	constexpr float SUSPENSE_SECONDS = 1, CELEBRATION_SECONDS = 5;
	constexpr float OTHERS_SHOWN_SECONDS = 4;

	co_await Seconds(RISE_SECONDS);
	for(Ref<GoldenPigSlotMovie> reel : reels)
		reel->Spin();
	if(IsOwn())
		Audio::PlayEffect("golden_pig_slot");

	co_await Seconds(FIRST_STOPS_AFTER_SECONDS);
	// By now the reward has had 3 seconds to arrive since Begin. If none waits for this seat, the
	// last prize is shown and pays nothing.
	TakePrize();
	// The reels stop one after the other, from the left.
	for(int reel = 0; reel < reels.Size(); ++reel) {
		// The first reel stops without a further wait, so three reels stop 3, 4 and 5 seconds
		// after Begin.
		if(reel)
			co_await Seconds(INTERVAL_SECONDS);
		reels.At(reel)->Stop(prize);
		animator->SetInt("stopped", reel + 1);
	}

	// A doubled prize, or one with symbol 1 on a reel, is kept back for another second.
	if(prize.IsGreat())
		co_await Seconds(SUSPENSE_SECONDS);
	ShowPrize();
	if(!IsOwn()) {
		// Another player's machine ends here; the celebration and the hiding below are for the
		// player's own.
		Destroy(node, OTHERS_SHOWN_SECONDS);
		co_return;
	}

	if(prize.IsGreat()) {
		SetAnimationType(CELEBRATE);
		co_await Seconds(CELEBRATION_SECONDS);
	}
	// The night goes with the machine, while the great win covers the table.
	SetAnimationType(HIDE);
	// The node must last as long as its closing clip, and a great prize has a different one.
	Destroy(node, animator->ClipLength(prize.IsGreat() ? "leave" : "hide"));
}

void GoldenPigSlot::TakePrize()
{
	prize = GoldenPig::TakePrize(seatId);
	// Without a hold id nothing was held back: the pig was another player's, or the prize is a
	// repeated one. No reward is shown then.
	if(!prize.holdId)
		return;
	MsgGiftItem coins(CurrencyId::COINS, prize.rewardChip, WalletChange(prize.holdId));
	coins._cause = "golden_pig";
	GameReward::ShowAfter(node->Parent(), {coins});
}

void GoldenPigSlot::ShowPrize()
{
	if(IsOwn())
		slotCoin->Show(prize);
	else
		othersPlate->ShowCoins(prize);
	Raise(GoldenPig::ReelsStopped{.seatId = seatId, .coins = prize.rewardChip, .holdId = prize.holdId});
}

void GoldenPigLucky::Show(int64_t coins, int holdId)
{
	constexpr float SHOWN_SECONDS = 6;
	textPool->text = Numbers::Format(coins);
	Audio::PlayEffect(sound);
	// The coins are released as the amount appears, not when the node goes 6 seconds later.
	Wallet::Release(holdId);
	Destroy(node, SHOWN_SECONDS);
}

REFLECT(GoldenPigSlotMovie, Component) { FIELDS(slotTag, ani, icon1, icon2, icon3); }
REFLECT(GoldenPigSlotCoin, Component) { FIELDS(ani, coins, total); }
REFLECT(GoldenPigPlate, Component) { FIELDS(ani, winner, total); }
REFLECT(GoldenPigLight, Component) { FIELDS(ani); }
REFLECT(GoldenPigSlot, Component) { FIELDS(animator, reels, slotCoin, slotLight, othersPlate); }
REFLECT(GoldenPigLucky, Component) { FIELDS(textPool, sound); }
}
