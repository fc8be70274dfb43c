/*
 * Changes the cannon by taps, by held buttons, and by itself when the coins no longer pay for a
 * shot. Taps and holds get the player through MeUnlessDrilling and end in Change, which plays the
 * sound and selects the weapon. The late frame update measures how long the coins have been short
 * and then calls SelectAffordable, which a MultipleChanged event for the own seat does at once.
 * That path selects the weapon without Change, so it plays no sound here and leaves the toast
 * alone.
 */
#include "PlayerChangeMultiple.h"

#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/MessageTip2.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/Weapon.h"
#include "client/models/Benefit.h"
#include "client/player/Me.h"
#include "client/ui/notices/NoticeQueue.h"

using namespace std;

namespace Rivu {
namespace {
	// About eight steps a second while a button is held.
	constexpr float REPEAT_SECONDS = 0.12f;
}

void PlayerChangeMultiple::OnLateFrame()
{
	constexpr float STEP_DOWN_AFTER_SECONDS = 1;
	// Without a seat, the buttons have no place.
	if(!Game::playing())
		return;
	node->localPos = Position::GetSeatPositionUI(Position::GetOwnRelativeSeat());

	// Bullets in flight may still bring coins.
	const bool isOutOfCoins = LacksCoins() && !Game::bulletManager.Seat(Game::seatId()).GetFireLength();
	// One frame with enough coins, or with a shot still under way, starts the count again: only an
	// unbroken shortage leads to a weaker cannon.
	secondsOutOfCoins = isOutOfCoins ? secondsOutOfCoins + Time::StepTime() : 0;
	if(secondsOutOfCoins > STEP_DOWN_AFTER_SECONDS) {
		// Without this, a cannon that still costs too much would bring the tips back on every
		// frame.
		secondsOutOfCoins = 0;
		SelectAffordable();
	}
}

void PlayerChangeMultiple::OnBtnSubMultiple()
{
	const PlayerInfo *me = MeUnlessDrilling();
	if(!me)
		return;
	const int weaponId = me->curWeapon().weaponId;
	// minMultiple is compared with weapon ids here, not with multiples. At that lowest id, a tap
	// wraps round to the player's best cannon.
	Change(weaponId > Game::minMultiple() ? Config::GetPrevWeaponId(weaponId) : me->maxWeapon().weaponId);
}

void PlayerChangeMultiple::OnBtnAddMultiple()
{
	const PlayerInfo *me = MeUnlessDrilling();
	if(!me)
		return;
	const int weaponId = me->curWeapon().weaponId;
	// The limit is one step past the best cannon, so a tap at the best one still goes on, to the
	// locked one. From there, a tap extends a running preview or returns to the weakest.
	const int firstLocked = Config::GetNextWeaponId(me->maxWeapon().weaponId);
	if(weaponId < firstLocked)
		return Change(Config::GetNextWeaponId(weaponId));

	// The player looks at a locked cannon, and doesn't want the weakest.
	if(Weapon::IsPreviewRunning())
		return Weapon::ExtendPreview();
	Change(Game::minMultiple());
	if(Ref<MessageTip2> tip = MessageTip2::Inst()) {
		// Set after Change, which destroys the toast of an earlier round. The next Change removes
		// this one, as its text would no longer fit the cannon.
		weakestToast = tip->node;
		tip->Show(Texts::Format(Config::Str("string_weakest_again"), {Numbers::Format(me->curWeapon().multiple)}), MessageTip2::skill);
	}
}

void PlayerChangeMultiple::OnHoldLess() { CallNowAndEvery(&PlayerChangeMultiple::SelectWeaker, REPEAT_SECONDS); }
void PlayerChangeMultiple::OnHoldMore() { CallNowAndEvery(&PlayerChangeMultiple::SelectStronger, REPEAT_SECONDS); }

void PlayerChangeMultiple::OnRelease()
{
	// Either button may have been held, so both repeats stop.
	Cancel(&PlayerChangeMultiple::SelectWeaker);
	Cancel(&PlayerChangeMultiple::SelectStronger);
}

void PlayerChangeMultiple::OnMultipleChanged(const MultipleChanged &changed)
{
	if(Game::IsOwnSeat(changed.seatId))
		SelectAffordable();
}

const PlayerInfo *PlayerChangeMultiple::MeUnlessDrilling() { return Game::play.isSkillDrill() ? nullptr : Game::players.Me(); }

bool PlayerChangeMultiple::LacksCoins() const
{
	const PlayerInfo *me = Game::players.Me();
	// Coins equal to the cost are enough. A player below the cheapest shot doesn't count, since no
	// weaker cannon would help.
	return me && !Benefit::IsBelowCheapestShot(Me::gold()) && Me::gold() < me->curWeapon().costGold;
}

// Changes to the strongest cannon that the player can pay for.
void PlayerChangeMultiple::SelectAffordable()
{
	constexpr float SHOWN_SECONDS = 2;
	if(!LacksCoins())
		return;

	const PlayerInfo *me = Game::players.Me();
	int64_t coins = Me::gold();
	int id = me->curWeapon().weaponId;
	// An id that is its own predecessor ends the list. With 50 coins and costs of 100, 60 and 40
	// on the way down, the loop stops at 40.
	while(Config::GetWeaponCost(id) > coins && Config::GetPrevWeaponId(id) != id)
		id = Config::GetPrevWeaponId(id);
	if(id != me->curWeapon().weaponId)
		Weapon::SelectWeapon(id);

	// Shown even when the loop found no other cannon to select.
	tips->SetActive(true);
	NoticeQueue::BlockWhileShown(tips);
	CallOnceIn(&PlayerChangeMultiple::HideTips, SHOWN_SECONDS);
}

void PlayerChangeMultiple::HideTips() { tips->SetActive(false); }

// Stops at the weakest and at the best cannon, unlike single taps.
void PlayerChangeMultiple::SelectWeaker()
{
	// The player is fetched anew at each repeat, so a hold has no more effect once a drill starts.
	if(const PlayerInfo *me = MeUnlessDrilling(); me && me->curWeapon().weaponId > Game::minMultiple())
		Change(Config::GetPrevWeaponId(me->curWeapon().weaponId));
}

void PlayerChangeMultiple::SelectStronger()
{
	// The limit is the best cannon itself, so a hold can't run on to the locked one as a tap does.
	if(const PlayerInfo *me = MeUnlessDrilling(); me && me->curWeapon().weaponId < me->maxWeapon().weaponId)
		Change(Config::GetNextWeaponId(me->curWeapon().weaponId));
}

void PlayerChangeMultiple::Change(int weaponId)
{
	if(weakestToast)
		Destroy(weakestToast);
	Audio::PlayEffect("multiple_change");
	Weapon::SelectWeapon(weaponId);
}

REFLECT(PlayerChangeMultiple, Component)
{
	FIELDS(tips);
	METHODS(OnBtnSubMultiple, OnBtnAddMultiple, OnHoldLess, OnHoldMore, OnRelease);
	HEARS(MultipleChanged, OnMultipleChanged);
	// The free coins take the tip's place.
	ON_EVENT("show_alms", HideTips);
}
}
