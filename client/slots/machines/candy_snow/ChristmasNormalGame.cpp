/*
 * Joins the reels with the candies above them and keeps wild reels still during free games.
 * OnStartSpin locks the reels the model lists; ShowAfterStop compares that list with the locks to
 * find the new ones.
 */
#include "ChristmasNormalGame.h"

#include "ChristmasModel.h"
#include "client/slots/framework/MachineSounds.h"

using namespace std;

namespace NS_CHRISTMAS {
void ChristmasNormalGame::OnCreate()
{
	ReelGame::OnCreate();
	// RefreshCandy needs the symbols that Create makes.
	candies->Create();
	candies->RefreshCandy(ChristmasCandyEffectMgr::Arrival::AT_ONCE);
}

// In free games, reels full of wilds do not turn.
void ChristmasNormalGame::OnStartSpin()
{
	const vector<int> &wildReels = ChristmasModel::Inst().wildReels();
	for(int reel = 0; reel < reels->ColumnCount(); ++reel) {
		// Outside free games this is false for every reel, so the first normal spin frees and
		// calms them all.
		const bool stays = SlotsModel::Inst().GetGameType() == FREE_GAME && ranges::count(wildReels, reel);
		// Only a change touches the animation, so a reel that stays locked goes on undisturbed.
		if(stays != reels->IsLocked(reel))
			SetTwinkling(reel, stays);
		reels->LockSlotsColumn(reel, stays);
	}
	ReelGame::OnStartSpin();
}

// Reels that are full of wilds for the first time begin to shine.
Routine ChristmasNormalGame::ShowAfterStop()
{
	constexpr float SHINE_SECONDS = 0.9f;
	bool hasNewWildReels = false;
	for(int reel : ChristmasModel::Inst().wildReels()) {
		// A reel still unlocked here was not wild when the spin began.
		if(!reels->IsLocked(reel)) {
			SetTwinkling(reel, true);
			hasNewWildReels = true;
		}
	}
	if(!hasNewWildReels)
		co_return;

	MachineSounds::Play("EFFECT_SCATTER_REWARD");
	co_await Seconds(SHINE_SECONDS);
}

void ChristmasNormalGame::SetTwinkling(int reel, bool on)
{
	for(Ref<ReelSymbol> symbol : reels->GetSlotViewSymbols<ReelSymbol>(reel))
		symbol->Play(on ? "win" : "rest");
}

REFLECT(ChristmasNormalSymbol, ReelSymbol) {}
REFLECT(ChristmasEffectMgr, LineEffectMgr) {}

REFLECT(ChristmasNormalGame, ReelGame)
{
	FIELDS(candies);
	ON_EVENT(CHRISTMAS_EVENT_TYPE::EVT_CHRISTMAS_SETUP_RES_OK, OnEvtSetupResOk);
}
}
