/*
 * Plans one show from the catch, without the base's rounds: three breaths of fire, with which the
 * panel counts up to a quarter, a half and the whole of the gain, and then the big win.
 * OnEventCatchBoss begins the show and notes the laser cards, and InitEffect schedules the rest.
 * Those cards decide later whether cards drop and which big win is played. The delayed steps also
 * share the dragon's view, which stays null in a bubble.
 */
#include "FireDragonShow.h"

#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/fish/effects/BigWins.h"
#include "client/fish/effects/GameEffectFakeCoin.h"
#include "client/fish/fishes/SpecialFishViews.h"

using namespace std;

namespace Rivu {
struct GameEffectFish1510::Breath {
	const char *fire;
	float seconds;
	// Seconds until coins spring out of the fire.
	float coinsDelay;
	// Seconds that the panel then counts.
	float countSeconds;
};

namespace {
	constexpr GameEffectFish1510::Breath SMALL_BREATH{.fire = "1510_lw_fire00", .seconds = 5, .coinsDelay = 1.7f, .countSeconds = 2};
	// Begun 12 seconds after the catch, it starts its count at 14.5 and ends it at 18.5, ahead of
	// the big win at 20.
	constexpr GameEffectFish1510::Breath GREAT_BREATH{.fire = "1510_lw_fire", .seconds = 7, .coinsDelay = 2.5f, .countSeconds = 4};
}

void GameEffectFish1510::OnEventCatchBoss(const BossCaught &caught)
{
	if(!BeginIfCaught(caught))
		return;
	// Stands behind BeginIfCaught because catches of other bosses arrive here too, and their cards
	// must not be noted.
	GetItemInfo(caught.items);
	if(IsInBubble())
		PlayLastHit();
	else
		PlayBossSound("_shout");
	InitEffect();
}

// TakeOverCatch collects the holds of the items for which this is true, so those of the laser
// cards are taken over together with those of the coins.
bool GameEffectFish1510::ShowsItem(int itemId) const { return GameEffectBossBase::ShowsItem(itemId) || ItemId::IsLaser(itemId); }

void GameEffectFish1510::GetItemInfo(const SharedList<Obj<MsgCommonItem>> &items)
{
	for(const Obj<MsgCommonItem> &item : items) {
		if(ItemId::IsLaser(item->itemId)) {
			constexpr int64_t MAX_CARDS = 100;
			// The limit is applied in 64 bits, before the cast to int: 250 cards become 100. If
			// several items are laser cards, the last one replaces those before it.
			laserCards = LaserCards{.itemId = item->itemId, .count = int(min(item->itemCount, MAX_CARDS)), .holdId = item->evtId};
		}
	}
}

void GameEffectFish1510::InitEffect()
{
	constexpr float SHINE_SECONDS = 3.9f;
	constexpr float WOUND_AT_SECONDS = 1;
	constexpr float FIRST_FIRE_AT_SECONDS = 3;
	constexpr float SECOND_FIRE_AT_SECONDS = 7.5f;
	constexpr float GREAT_FIRE_AT_SECONDS = 12;
	constexpr float BIG_WIN_AT_SECONDS = 20, END_AT_SECONDS = 25;
	constexpr float SCALE = 0.95f;
	// His wings reach high.
	const Vec2 place = BOSS_PLACE - Vec2{0, 18};
	maskGo = Darken("boss_mask");

	if(caughtFish && !IsInBubble()) {
		caughtFish->node->ToLast();
		fishView1510 = Ref<FishView1510>(dynamic_cast<FishView1510 *>(caughtFish->view.Get()));
		caughtFish->view->SetSpeed(1);
		// He turns round at once, and never lies on his back.
		caughtFish->node->localEuler.z = 0;
		RunAction(caughtFish->node, BringForward(WAY_SECONDS, place, SCALE));
	}
	if(Ref<Animator> animator = caughtFish ? caughtFish->view->animatorBone : nullptr) {
		// What he did on his way ends.
		animator->Play("calm");
		animator->CrossFade("die", 0.2f);
	}

	After(WOUND_AT_SECONDS, [this] {
		if(fishView1510 && fishView1510->hurtEffectGo)
			fishView1510->hurtEffectGo->SetActive(true);
	});
	BurstInLand(SHINE_SECONDS);
	After(PANEL_AT_SECONDS, [this] { _CarrierBallPanel(); });
	// Whole numbers drop the remainder: a gain of 1003 counts to 250, then to 501. The great
	// breath counts to the gain itself, so nothing is lost in the end.
	After(FIRST_FIRE_AT_SECONDS, [this] { PlaySmallEffect(gain / 4); });
	After(SECOND_FIRE_AT_SECONDS, [this] { PlaySmallEffect(gain / 2); });
	After(GREAT_FIRE_AT_SECONDS, [this] { PlayBigEffect(); });

	ExpectBigWinIn(BIG_WIN_AT_SECONDS);
	After(BIG_WIN_AT_SECONDS, [this] { PlayBigwinEffect(); });
	After(END_AT_SECONDS, [this] { Destroy(node); });
}

void GameEffectFish1510::Breathe(const Breath &breath, int64_t sum)
{
	constexpr float ROAR_DELAY_SECONDS = 0.6f;
	CalcCoinEffect(breath.coinsDelay);
	After(breath.coinsDelay, [this, sum, seconds = breath.countSeconds] { CountTo(sum, seconds); });
	GrowOnTablet(LoadStagePart(breath.fire, breath.seconds));
	// Without his view, as in a bubble, the coins, the count and the fire still play. Only his own
	// motion and his roar are left out.
	if(!fishView1510)
		return;
	if(fishView1510->animatorBone)
		fishView1510->animatorBone->CrossFade("shout", 0.2f);
	if(fishView1510->fireEffectBone)
		Restart(fishView1510->fireEffectBone);
	After(ROAR_DELAY_SECONDS, [this] { Roar(); });
}

// The rings of his roar pass behind him, and behind the sum.
void GameEffectFish1510::Roar()
{
	constexpr float ROAR_SECONDS = 4;
	if(!caughtFish || IsInBubble())
		return;
	if(Ref<Node> rings = LoadStagePart("effect_longhou_y", ROAR_SECONDS))
		rings->SetSiblingIndex(caughtFish->node->SiblingIndex());
}

void GameEffectFish1510::PlaySmallEffect(int64_t sum)
{
	Breathe(SMALL_BREATH, sum);
	PlayBossSound("_bonus_1");
}

void GameEffectFish1510::PlayBigEffect()
{
	constexpr float CHEER_AT_SECONDS = 2, CARDS_AT_SECONDS = 4;
	Breathe(GREAT_BREATH, gain);

	// The dragon stands in front of the fire.
	if(caughtFish)
		caughtFish->node->ToLast();
	// Has to follow ToLast, which would otherwise leave the dragon in front of the panel.
	KeepPanelInFront();

	After(CHEER_AT_SECONDS, [this] {
		PlaySound("explode");
		FadeMask(maskGo, "boss_awake_mask_disappare");
		Cheer();
	});
	// This is 16 seconds after the catch, four before the big win and nine before the node goes.
	// From here on IsShowRunning no longer counts this show.
	After(CARDS_AT_SECONDS, [this] {
		PlayLaserDropEffect();
		AnnounceEnd();
	});
	PlayBossSound("_bonus_3");
}

void GameEffectFish1510::PlayBigwinEffect()
{
	// Only the catcher's own client plays the win with cards; a neighbour's catch, or one without
	// cards, gets the plain big win.
	if(!laserCards || !IsOwn())
		return BigWin(carrierBallPanel);

	Ref<GameEffectLaserDrop> win = Asset::LoadPrefab<GameEffectLaserDrop>(node, "effect", "bigwin_laser");
	if(!win)
		return;

	EndCount(carrierBallPanel);
	BigWins::Begin(win->node);
	// The hold passes to the win: holdId becomes 0 here, so that this show no longer refers to it.
	win->Play(gain, exchange(holdId, 0), *laserCards);
	PlayBossSound("_reward_wheel");
}

void GameEffectFish1510::PlayLaserDropEffect()
{
	Ref<GameEffectDropLaser> cards = laserCards ? Asset::LoadPrefab<GameEffectDropLaser>(node, "effect", "drop_laser") : nullptr;
	if(!cards)
		return;
	// The big win releases them.
	cards->Play(seatId(), {.itemId = laserCards->itemId, .count = laserCards->count}, {});
	if(IsOwn())
		Audio::PlayEffect("drop_crystal");
}

void GameEffectFish1510::CalcCoinEffect(float delay)
{
	After(delay,
		[this] { GameEffectFakeCoin::PlayAveragePos(seatId(), {.columns = 5, .rows = 3, .stray = 100}, GameEffectFakeCoin::TO_BALANCE); });
}

REFLECT(GameEffectFish1510, GameEffectBossBase) {}
}
