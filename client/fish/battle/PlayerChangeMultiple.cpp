/*
 * Steps the player's own weapon up and down and lowers it when the gold does not cover a shot.
 * Both buttons change curWeapon at once and wrap around at the ends of their range.
 * OnMultipleChanged then checks the price whenever "multiple_changed" names the player's seat.
 */
#include "PlayerChangeMultiple.h"

#include "Game.h"
#include "HandlerPlayerProperty.h"
#include "Position.h"
#include "TableSender.h"
#include "View.h"

using namespace std;

namespace Rivu {
namespace { constexpr int HIGHEST = 2149; }

void PlayerChangeMultiple::OnLateFrame() { node->localPos = Position::GetSeatPositionUI(Position::GetRelativeSeat(Game::seatId)); }

void PlayerChangeMultiple::OnBtnSubMultiple()
{
	PlayerInfo *me = Game::players.Me();
	if(!me || Game::play.isSkillDrill)
		return;
	// At or below the table's minimum, a step down wraps to maxWeapon.
	int now = me->curWeapon.weaponId, next = now > Game::table.minMultiple ? Config::GetPrevWeaponId(now) : me->maxWeapon.weaponId;
	me->curWeapon.Change(next);
	NetSender::ChangeMultiple(next);
	Audio::PlayEffect("multiple_change");
}

void PlayerChangeMultiple::OnBtnAddMultiple()
{
	PlayerInfo *me = Game::players.Me();
	if(!me || Game::play.isSkillDrill)
		return;
	Audio::PlayEffect("multiple_change");
	// The ceiling lies one step past maxWeapon, which leaves room for a preview, but never above
	// 2149. At the ceiling the next step wraps to the table's minimum.
	int now = me->curWeapon.weaponId, ceiling = min(Config::GetNextWeaponId(me->maxWeapon.weaponId), HIGHEST);
	int next = now < ceiling ? Config::GetNextWeaponId(now) : Game::table.minMultiple;
	me->curWeapon.Change(next);
	// A preview is not sent to the server; the event raised instead also reaches
	// OnMultipleChanged.
	if(me->IsPreview())
		EventCenter::Trigger("multiple_changed", {Game::seatId, me->curWeapon.multiple, true});
	else
		NetSender::ChangeMultiple(next);
}

// Down to what the player can pay.
void PlayerChangeMultiple::OnMultipleChanged(Args args)
{
	const PlayerInfo *me = Game::players.Me();
	int64_t gold = HandlerPlayerProperty::gold;
	if(!me || args.At(0).As<int>() != Game::seatId || gold <= 0 || gold >= me->curWeapon.costGold)
		return;
	int id = me->curWeapon.weaponId;
	// With prices 100, 50 and 20 and 30 gold, this stops at 20. The second test ends the loop
	// where no lower weapon exists.
	while(Config::GetWeaponCost(id) > gold && Config::GetPrevWeaponId(id) != id)
		id = Config::GetPrevWeaponId(id);
	// Unlike the buttons, this leaves curWeapon alone and only sends the request.
	if(id != me->curWeapon.weaponId)
		NetSender::ChangeMultiple(id);
	tips->SetActive(true);
	CallIn(&PlayerChangeMultiple::HideTips, 2);
}

void PlayerChangeMultiple::HideTips() { tips->SetActive(false); }

REFLECT(PlayerChangeMultiple, Component)
{
	FIELDS(tips);
	METHODS(OnBtnSubMultiple, OnBtnAddMultiple);
	HEARS("multiple_changed", OnMultipleChanged);
}
}
