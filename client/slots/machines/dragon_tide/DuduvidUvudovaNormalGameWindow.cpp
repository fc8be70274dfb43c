/*
 * Adds coin sounds, the celebration of coins and the dragon scene to the reels, and fills the
 * labels of the free games. EndCelebration starts the scene instead of the base ending. The scene
 * finishes in EndDragon, either when its routine runs out or when STOP cuts it short, and
 * EndDragon starts the next action. The free games window inherits all this and takes its numbers
 * from the models.
 */
#include "DuduvidUvudovaNormalGameWindow.h"

#include "DuduvidUvudovaModel.h"
#include "client/View.h"
#include "client/slots/framework/MachineSounds.h"
#include "client/slots/framework/SlotsBarEvents.h"
#include "client/slots/framework/SlotsEffect.h"

using namespace std;

namespace NS_SLOTS {
void DuduvidUvudovaNormalGameWindow::OnShowGetBonusGameEffect()
{
	CelebrateSymbols([](int code, int) { return DuduvidUvudovaDefine::IsHeld(code); }, "EFFECT_SCATTER_REWARD");
}

// STOP skips the dragon.
void DuduvidUvudovaNormalGameWindow::OnStopSpin()
{
	// The dragon is set only while its scene runs; at other times STOP belongs to the reels.
	if(!dragon)
		return ReelGame::OnStopSpin();
	// The routine has to be stopped before EndDragon. Otherwise it would run on to its own
	// EndDragon and start the next action a second time.
	Stop(&DuduvidUvudovaNormalGameWindow::ShowGetFeeGameBossEffect);
	EndDragon();
}

// Each reel with coins rings higher than the one before it.
void DuduvidUvudovaNormalGameWindow::OnColumnBounce(int column)
{
	ReelGame::OnColumnBounce(column);
	// The count covers the reels up to this one and picks the sound: with coins on columns 0 and
	// 2, the stop of column 2 plays number 2. Without coins there is no extra sound.
	if(int reelsWithCoins = Model().CountReelsWith(DuduvidUvudovaDefine::SYMBOL_COIN, DuduvidUvudovaDefine::SYMBOL_GRAND, column))
		MachineSounds::Play("EFFECT_COIN_STAY", reelsWithCoins);
}

// The dragon brings the free games; more of them come without it.
void DuduvidUvudovaNormalGameWindow::EndCelebration()
{
	if(SlotsModel::Inst().GetGameType() != NORMAL_GAME || !Model().WinsChoice())
		return ReelGame::EndCelebration();
	// The win effects are cleared away first, so that they do not play on during the dragon's
	// scene.
	effects->HideWinEffect();
	Run(&DuduvidUvudovaNormalGameWindow::ShowGetFeeGameBossEffect);
	OfferStop(true);
}

Routine DuduvidUvudovaNormalGameWindow::ShowGetFeeGameBossEffect()
{
	constexpr float SWIM_SECONDS = 2, RISE_SECONDS = 1.6f;
	MachineSounds::Play("EFFECT_BOSS_COMES");
	dragon = Asset::LoadPrefab(node, Slots::Bundle("effect"), "1510_LongBosswalk");
	// If the prefab cannot be loaded, the scene is left out, and EndDragon still starts the next
	// action.
	if(dragon) {
		co_await Seconds(SWIM_SECONDS);
		// The risen dragon and its fire are loaded under the first node, so destroying that node
		// removes them as well.
		Asset::LoadPrefab(dragon, Slots::Bundle("effect"), "1510_LongBoss");
		co_await Seconds(RISE_SECONDS);
		MachineSounds::Play("EFFECT_BOSS_FIRE");
		Ref<Node> fire = Asset::LoadPrefab(dragon, Slots::Bundle("effect"), "1510_LB_fire");
		SlotsEffect::ShakeFor({.seconds = 2, .strength = 9});
		// Waits for the length of the burning clip, or not at all if the fire is missing.
		co_await Seconds(fire ? fire->Get<Animator>()->ClipLength("burn") : 0);
	}

	EndDragon();
}

void DuduvidUvudovaNormalGameWindow::EndDragon()
{
	OfferStop(false);
	// The member is emptied along with the node, so a later STOP goes to the reels again.
	Destroy(exchange(dragon, nullptr));
	StartNextAction();
}

void DuduvidUvudovaFreeGameWindow::OnStart()
{
	const DuduvidUvudovaModel &model = DuduvidUvudovaModel::Inst();
	WildNum1->text = "x" + to_string(model.chosenGames().WildX);
	WildNum2->text = "x" + to_string(model.chosenGames().WildY);
	ShowGamesLeft();
}

void DuduvidUvudovaFreeGameWindow::ShowGamesLeft()
{
	// Free games that have been won but not yet shown are held back: with 12 left and 5 of them
	// unshown, the label says 7.
	FreeNum->text = to_string(SlotsModel::Inst().GetFreeGame().free_game_left_count - SlotsModel::Inst().UnshownFreeGames());
}

REFLECT(DuduvidUvudovaNormalGameWindow, ReelGame)
{
	ON_EVENT(EASTERN_FORTUNE_EVENT_TYPE::EVT_GET_FREE_GAME_EFFECT, OnShowGetFreeGameEffect);
	ON_EVENT(EASTERN_FORTUNE_EVENT_TYPE::EVT_GET_BONUS_GAME_EFFECT, OnShowGetBonusGameEffect);
}

REFLECT(DuduvidUvudovaFreeGameWindow, DuduvidUvudovaNormalGameWindow)
{
	FIELDS(FreeNum, WildNum1, WildNum2);
	// The number of games is refreshed with each status change, while the multipliers are written
	// once, in OnStart.
	ON_EVENT("evt_status_changed", ShowGamesLeft);
}
}
