/*
 * Lets the player's own weapon listen for a touch: a press counts only while the weapon is ready,
 * moves turn the cannon by an event, and the derived class handles the release. A delayed hint
 * runs beside the listener, and ReleaseTouch ends both.
 */
#include "AimedWeapon.h"

#include "client/View.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/table/TableEvents.h"
#include "client/player/Me.h"
#include "client/ui/tips/NoticePlace.h"

using namespace std;

namespace Rivu {
void AimedWeapon::OnDisable()
{
	ReleaseTouch();
	WeaponShow::OnDisable();
}

void AimedWeapon::CaptureNextTouch()
{
	constexpr float HINT_AFTER_SECONDS = 1;
	if(!IsOwn())
		return;

	// A repeated call starts afresh, with one listener and a full second before the hint.
	ReleaseTouch();
	listener = New<TouchListener>();
	listener->swallow = true;
	listener->onTouchBegin = {this, &AimedWeapon::OnTouchBegin};
	listener->onTouchMove = {this, &AimedWeapon::OnTouchMove};
	listener->onTouchEnd = {this, &AimedWeapon::OnTouchEnd};
	TouchEngine::Add(listener);
	CallIn(&AimedWeapon::ShowTapHint, HINT_AFTER_SECONDS);
}

void AimedWeapon::ReleaseTouch()
{
	// Also ends the retries of ShowTapHint, which could otherwise load a hint after the release.
	Cancel(&AimedWeapon::ShowTapHint);
	if(hint)
		Destroy(exchange(hint, nullptr));
	TouchEngine::Remove(exchange(listener, nullptr));
}

void AimedWeapon::TurnCannon(Vec2 aim) { Raise(CannonTurned{.userId = Me::userId(), .aim = aim}); }

bool AimedWeapon::OnTouchBegin(Vec2)
{
	if(!IsReadyToFire())
		return false;
	OnAim();
	return true;
}

void AimedWeapon::ShowTapHint()
{
	constexpr float AGAIN_AFTER_SECONDS = 0.5f;
	// It would lie over the hero of another show.
	if(!TableStage::IsFree() && !TableStage::IsOnStage(node))
		return CallIn(&AimedWeapon::ShowTapHint, AGAIN_AFTER_SECONDS);
	// This ends the retries: the hint then waits for another CaptureNextTouch.
	if(!IsReadyToFire())
		return;
	hint = Load("tap_to_fire");
	if(Ref<NoticePlace> place = NoticePlace::ByName(NoticePlace::OWN_CANNON))
		hint->SetWorldPos(place->node->WorldPos());
}

REFLECT(AimedWeapon, WeaponShow) {}
}
