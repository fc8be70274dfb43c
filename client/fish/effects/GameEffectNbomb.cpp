/*
 * Takes a missile from the tap to its win in two exchanges. The tap sends a point, and nbomb_fire
 * starts the flight for the seat it names; when the missile lands, the fish around the target are
 * reported, and nbomb_explode brings the gain. ShowWin then closes the show.
 */
#include "GameEffectNbomb.h"

#include "Game.h"
#include "GameEffect.h"
#include "MessageBox.h"
#include "OthersWins.h"
#include "Position.h"
#include "RollingNumber.h"
#include "View.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int SUPER = 5111;
	constexpr float FLIGHT = 2.7f, LONGEST = 15, SUPER_SIZE = 1.3f;
}

void GameEffectNbomb::Init(int seat, int skill)
{
	Begin(seat, skill);
	Aim();
}

void GameEffectNbomb::OnTouchEnd(Vec2 pt)
{
	NetSender::NbombFire(skillId, Position::Value2PercentUI(pt));
	EndAim();
	// Without an answer, the player may throw again.
	CallIn(&GameEffectNbomb::Aim, 8);
	Destroy(node, 60);
}

void GameEffectNbomb::OnEventBombFire(Args args)
{
	if(args.At(0).As<int>() != seatId)
		return;
	Vec2 part = args.At(1).As<Vec2>();
	// The throw is answered, so the aim must not come back during the flight.
	Cancel(&GameEffectNbomb::Aim);
	target = Position::Percent2ValueUI(part.x, part.y);
	FireNbombEffect();
	CallIn(&GameEffectNbomb::Land, FLIGHT);
	Destroy(node, LONGEST);
}

void GameEffectNbomb::FireNbombEffect()
{
	Ref<Node> missile = Load("e_hedan_super_fly", Position::GetBatteryPositionUI(relativeSeat));
	Ref<Node> blast = Load("e_hedan_super_explode", target);
	if(missile && relativeSeat > 2)
		missile->localEuler.z = 180;
	if(blast && skillId == SUPER)
		blast->localScale = {SUPER_SIZE, SUPER_SIZE, 1};
	else
		for(auto [thing, body] : {pair{missile, "rocket/body"}, {blast, "missile/body"}})
			if(thing)
				thing->Find(body)->Get<Image>()->sprite = "sea-bomb";
	// Multiplies what was set above: a super blast of 1.3 at a seat scale of 0.5 would end at
	// 0.65.
	if(blast)
		blast->localScale = blast->localScale * OthersWins::ScaleFor(seatId);
	PlaySound("effect_nbomb");
}

void GameEffectNbomb::Land()
{
	Shake(1.5f, 0.1f);
	// The shake is seen for each seat's missile, but the hits are reported only by the client that
	// owns it.
	if(IsOwn())
		NetSender::NbombExplode(skillId, FishesAround(target, 3.5f, 0.3f), seatId);
}

void GameEffectNbomb::OnEventBombExplode(Args args)
{
	if(args.At(0).As<int>() != seatId)
		return;
	gain = args.At(1).As<int64_t>();
	HoldBack(args.At(2).As<int>());
	// Without a gain no treasure is loaded, and the show closes a second earlier.
	if(Ref<Node> treasure = gain ? Load("bomb_treasure", target) : nullptr) {
		treasure->localScale = treasure->localScale * OthersWins::ScaleFor(seatId);
		OthersWins::MakeSilver(treasure, seatId);
		treasure->FindFirst<RollingNumber>()->Set(gain);
	}
	CallIn(&GameEffectNbomb::ShowWin, gain ? 3 : 2);
}

void GameEffectNbomb::ShowWin()
{
	// Only the player's own seat gets a closing message: the big win, or the box when nothing was
	// won. For other seats the node just goes.
	if(seatId == Game::seatId && gain && GameEffect::inst)
		GameEffect::inst->BigWin(gain, evtId);
	else if(Ref<MessageBox> box = seatId == Game::seatId ? MessageBox::Inst() : nullptr)
		box->Show(Config::Str("string_meidazhao"));
	Destroy(node);
}

REFLECT(GameEffectNbomb, WeaponShow)
{
	ON_EVENT("nbomb_fire", OnEventBombFire);
	ON_EVENT("nbomb_explode", OnEventBombExplode);
}
}
