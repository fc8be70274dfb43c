/*
 * Animates and sounds the shots of the weapon on a seat, and draws the beam that some cannons have
 * in fury. Each weapon holds only its seatId and asks for the player's state on each call. Fire
 * handles a single shot, while Follow runs in each frame and shows, hides and stretches the beam.
 * Overrides of OnCreate, OnStart and Follow in the subclasses of PlayerWeaponFury call its version
 * too, because that one clears absent parts and settles the beam's state.
 */
#include "PlayerWeapon.h"

#include "client/View.h"
#include "client/fish/fishes/BulletNode.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/sound/RepeatedSound.h"
#include "client/ui/notices/NoticeQueue.h"
#include "engine/anim/Skeleton.h"
#include "engine/core/Random.h"

using namespace std;

namespace Rivu {
namespace {
	// Shared by all weapons, so its state outlasts the change from one skin to another.
	RepeatedSound shots;

	// One of the six sounds with this name.
	void PlayAnyShot(const Text &name) { shots.PlaySofter(name + to_string(Random::Range(1, 7))); }
}

// Looked up anew on each call rather than kept. The result can be null, so each caller checks it.
const PlayerInfo *PlayerWeapon::Player() const { return Game::players.Get(seatId); }

void PlayerWeapon::MatchWings(bool areWorn)
{
	// A skin without wings of its own names no second picture, so its barrel stays as it is.
	if(spriteWithoutWings.empty())
		return;
	Ref<Image> barrel = node->Find("barrel")->Get<Image>();
	if(const Text &picture = areWorn ? spriteWithoutWings : spriteWithWings; barrel->sprite != picture)
		barrel->sprite = picture;
}

void PlayerWeapon::ForgetIfMissing(Ref<Node> &part) const
{
	// A reference to the weapon's own node would let ShowBeam(false) switch off the whole cannon
	// instead of one part.
	if(part == node)
		part = nullptr;
}

void PlayerWeapon::PlayFireMusic()
{
	const PlayerInfo *player = Player();
	if(!player || !player->IsMe())
		return;
	// Fury has its own sound per cannon. Otherwise the name "fire" stands for a numbered set, from
	// "fire1" to "fire6", while another name is played as it is.
	if(Game::play.isSkillFury())
		shots.PlaySofter(Config::paotais.Get(player->cannonId(), &Config::Paotai::fury_audio));
	else if(Text sound = Config::paotais.Get(player->cannonId(), &Config::Paotai::fire_audio); sound == "fire")
		PlayAnyShot(sound);
	else
		shots.PlaySofter(sound);
}

void PlayerWeaponCannon::Fire()
{
	// A cannon without an animator is silent too, since the sound comes after this check.
	if(!animator)
		return;
	animator->Play("fire");
	PlayFireMusic();
}

void PlayerWeaponCannon111::Fire()
{
	if(!ani)
		return;
	ani->PlayOnly("cannon_111_body_fire");
	PlayFireMusic();
}

void PlayerWeaponFury::OnCreate()
{
	ForgetIfMissing(bulletFury);
	ForgetIfMissing(aniObj);
}

void PlayerWeaponFury::OnStart()
{
	constexpr float OTHERS_ALPHA = 0.5f;
	const PlayerInfo *player = Player();
	// A player already in fury keeps the template's state here, until Follow decides.
	if(!player || !player->isFury())
		ShowBeam(false);
	// Bosses' faces can be seen through it.
	if(bulletFury && Game::IsOthersSeat(seatId))
		bulletFury->GetOrAdd<CanvasGroup>()->alpha = OTHERS_ALPHA;
}

void PlayerWeaponFury::Fire()
{
	const PlayerInfo *player = Player();
	if(!player || !animator)
		return;
	// In fury the beam takes the place of the firing clip, so only a sound is left to play, and
	// only when the local player has locked a fish.
	if(!player->isFury()) {
		animator->Play("fire");
		if(player->IsMe())
			PlayAnyShot("fire");
	}
	else if(player->IsMe() && player->lockFishId())
		Audio::PlayEffect("fury_laser");
}

void PlayerWeaponFury::Follow(optional<Vec2> fish)
{
	// While a special fish runs its show at the player's seat, no seat has a beam; neighbours' beams cross no show of the player's.
	const bool crossesShow = Game::IsOthersSeat(seatId) && NoticeQueue::IsShowRunning();
	if(!fish || !Game::play.allowFire() || crossesShow)
		return ShowBeam(false);
	const PlayerInfo *player = Player();
	// HasBeam lets a subclass opt out: PlayerWeaponCannon109 has a beam only at RareLevel 1.
	if(!player || !player->isFury() || !HasBeam(*player))
		return;
	ShowBeam(true);
	if(bulletFury) {
		// The beam is BEAM_LENGTH long at scale 1, so a fish at 1.5 times that distance gives a y
		// scale of 1.5. The width doesn't depend on the distance.
		const float length = (*fish - Position::GetFirePositionUI(Position::GetRelativeSeat(seatId))).Length();
		bulletFury->localScale = {BeamWidth(), length / BulletNodeLink::BEAM_LENGTH, BeamWidth()};
	}
}

void PlayerWeaponFury::ShowBeam(bool isShown)
{
	for(Ref<Node> part : {bulletFury, aniObj}) {
		if(part)
			part->SetActive(isShown);
	}
}

// Attaches the net at the far end of the beam.
void PlayerWeaponFury::AddNet(const char *name)
{
	if(!bulletFury)
		return;
	if(Ref<Node> net = Asset::LoadPrefab(bulletFury, "ui_fire", name)) {
		// The net is a child of the beam and shares its scale: BEAM_LENGTH times length /
		// BEAM_LENGTH is length, so it stays at the fish while Follow stretches the beam. It is
		// also hidden with the beam.
		net->localPos = {0, BulletNodeLink::BEAM_LENGTH, 0};
		net->localScale = {2, 2, 2};
	}
}

void PlayerWeaponCannon113::OnStart()
{
	PlayerWeaponFury::OnStart();
	AddNet("net_113_fury");
}

void PlayerWeaponCannon109::OnStart()
{
	PlayerWeaponFury::OnStart();
	AddNet("net_109_violent");
	// Added before the change below is played, so that OnClipEnd hears the end of "changebefore".
	if(skeleton)
		skeleton->onComplete.Add({this, &PlayerWeaponCannon109::OnClipEnd});
	// Covers a weapon that appears when its player is already in fury. PlayRareGunEffect checks
	// the level itself.
	if(const PlayerInfo *player = Player(); player && player->isFury())
		PlayRareGunEffect();
}

void PlayerWeaponCannon109::Fire()
{
	const PlayerInfo *player = Player();
	if(!player)
		return;
	// With the beam, the local player's shot is only a sound, and the skeleton keeps its current
	// clip.
	if(player->isFury() && player->IsMe() && HasBeam(*player))
		return void(Audio::PlayEffect("fury_laser"));

	if(player->isFury())
		PlayAnyShot("fury");
	else if(player->IsMe())
		PlayAnyShot("fire");
	if(skeleton) {
		skeleton->Play("fire", Skeleton::ONCE);
		skeleton->PlayNext("standby", Skeleton::LOOP);
	}
}

void PlayerWeaponCannon109::PlayRareGunEffect()
{
	const PlayerInfo *player = Player();
	const bool isFirstFury = player && player->isFury() && player->RareLevel() == 1;
	if(!isFirstFury || !skeleton)
		return;

	// The end of this clip makes OnClipEnd switch on aniObj, while "standby2" loops on.
	skeleton->Play("changebefore", Skeleton::ONCE);
	skeleton->PlayNext("standby2", Skeleton::LOOP);
}

void PlayerWeaponCannon109::StopRareGunEffect()
{
	// Unlike PlayRareGunEffect, this doesn't ask for fury, so it also works once the fury is over.
	const PlayerInfo *player = Player();
	if(!player || player->RareLevel() != 1 || !skeleton)
		return;
	skeleton->Play("changeafter", Skeleton::ONCE);
	skeleton->PlayNext("standby", Skeleton::LOOP);
}

void PlayerWeaponCannon109::OnClipEnd(Text clip)
{
	// The handler gets the name of the clip, because "fire" and others end here as well.
	if(clip == "changebefore" && aniObj)
		aniObj->SetActive(true);
}

void PlayerWeaponCannon109::HideCannonEffect()
{
	if(aniObj)
		aniObj->SetActive(false);
}

void PlayerWeaponLaserCannon::OnCreate()
{
	PlayerWeaponFury::OnCreate();
	ForgetIfMissing(batteryEff);
}

void PlayerWeaponLaserCannon::Follow(optional<Vec2> fish)
{
	// Read before the base class changes it, so that the two values show whether the beam has just
	// gone out.
	const bool hadBeam = bulletFury && bulletFury->IsActive();
	PlayerWeaponFury::Follow(fish);
	const bool hasBeam = bulletFury && bulletFury->IsActive();
	if(batteryEff)
		batteryEff->SetActive(hasBeam);
	// Only on the change from beam to no beam; otherwise "idle" would be started again in each
	// frame.
	if(hadBeam && !hasBeam && animator)
		animator->Play("idle");
}

REFLECT(PlayerWeapon, Component) { FIELDS(spriteWithWings, spriteWithoutWings); }
REFLECT(PlayerWeaponCannon, PlayerWeapon) { FIELDS(animator); }
REFLECT(PlayerWeaponCannon111, PlayerWeapon) { FIELDS(ani); }

REFLECT(PlayerWeaponFury, PlayerWeapon) { FIELDS(animator, bulletFury, aniObj); }

REFLECT(PlayerWeaponCannon108, PlayerWeaponFury) {}
REFLECT(PlayerWeaponCannon113, PlayerWeaponFury) {}

REFLECT(PlayerWeaponCannon109, PlayerWeaponFury)
{
	FIELDS(skeleton);
	METHODS(HideCannonEffect);
}

REFLECT(PlayerWeaponLaserCannon, PlayerWeaponFury) { FIELDS(batteryEff); }
REFLECT(PlayerWeaponDrill, PlayerWeapon) {}
REFLECT(PlayerWeaponLaser, PlayerWeapon) {}
}
