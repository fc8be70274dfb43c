/*
 * Opens the window that tells the player of a win, sized by how many shots of the current cannon
 * the win is worth rather than by its coins. Show chooses a template, Begin registers the window
 * and clears the middle, and only then is the window moved over the seat or set beside the boss
 * who paid. Play comes last, when the window has its place and its held-back amount.
 */
#include "BigWins.h"

#include "client/View.h"
#include "client/fish/places/ShowEntry.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/rewards/PayingBoss.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/windows/Popup.h"
#include "client/wallet/Wallet.h"

using namespace std;

namespace Rivu {
namespace {
	PlayerInfo::WeaponInfo OwnCannon()
	{
		// Without an own player, a default weapon is used for the measuring.
		const PlayerInfo *me = Game::players.Me();
		return me ? me->curWeapon() : PlayerInfo::WeaponInfo();
	}

	const char *BigWinTemplate(bool isGreat, bool isSmall)
	{
		if(!isGreat)
			return "gold_win";
		return isSmall ? "gold_bigwin_small" : "gold_bigwin";
	}
}

void BigWins::Show(int64_t gain, int holdId, SumStyle style, int boss)
{
	// A win worth this many shots is shown in full size, even during the hunt for the Sea Beast.
	constexpr int64_t FULL_SIZE_SHOTS = 200;
	const bool isGreat = IsGreat(gain);
	// During the hunt, a win worth 150 shots stays small even if it is great, while one worth 200
	// does not count as beside the hunt.
	const bool isBesideHunt = TableStage::IsHuntRunning() && OwnCannon().ShotsWorth(gain) < FULL_SIZE_SHOTS;
	// A win that is not great goes over the seat too, though its template has no small variant.
	const bool isSmall = !isGreat || isBesideHunt || !TableStage::IsFree();
	Ref<GameEffectBigwin> win = Asset::LoadPrefab<GameEffectBigwin>(Popup::Root(), "effect", BigWinTemplate(isGreat, isSmall));
	if(!win)
		return;

	Begin(win->node);
	if(isSmall)
		PutOverSeat(win->node);
	else if(boss)
		PayingBoss::StandBeside(win->node->Find("crowd"), boss);
	if(holdId)
		Wallet::HandTo(win->node, holdId);
	win->Play(gain, holdId, style);
}

bool BigWins::IsGreat(int64_t gain) { return OwnCannon().IsGreatWin(gain); }

void BigWins::PutOverSeat(Ref<Node> win)
{
	constexpr Vec2 WIN_SIZE{280, 150};
	// Clear of the muzzle.
	constexpr float HEIGHT = 185;
	win->localPos = WinPanelPlaces::ReserveOverSeat(win, WIN_SIZE, Position::GetOwnRelativeSeat(), HEIGHT);
}

void BigWins::Begin(Ref<Node> win)
{
	// From here on IsAnyShown reports the window.
	shown.Add(win);
	TableStage::EndLastShow();
	ShowEntry::TakeMiddle(win);
	NoticeQueue::BlockWhileShown(win);
}
}
