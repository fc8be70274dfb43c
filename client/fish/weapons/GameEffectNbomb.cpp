#include "GameEffectNbomb.h"

#include "client/View.h"
#include "client/core/SkillId.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/effects/WinPresentation.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/places/FocusAreas.h"
#include "client/fish/places/PassingPlaces.h"
#include "client/fish/places/ShowEntry.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Position.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/widgets/CountUpLabel.h"
#include "engine/anim/ParticleSystem.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr Vec2 FIRE{300, 300};

	void StopCoins(Ref<Node> coins) { coins->Get<ParticleSystem>()->SetEnabled(false); }

	// The nearest point where a sum is clear of cannons and side buttons.
	Vec2 InsideTable(Vec2 point)
	{
		constexpr Vec2 CLEAR_MARGIN{300, 150};
		const Vec2 room = Position::SizeUI() * 0.5f - CLEAR_MARGIN;
		return {clamp(point.x, -room.x, room.x), clamp(point.y, -room.y, room.y)};
	}
}

void GameEffectNbomb::Init(int newSeatId, SkillId::Id newSkillId)
{
	Begin(newSeatId, newSkillId);
	CaptureNextTouch();
}

void GameEffectNbomb::OnEventBombFire(const NbombFired &fired)
{
	constexpr float MAX_SECONDS = 15;
	if(fired.seatId != seatId())
		return;

	Cancel(&GameEffectNbomb::CaptureNextTouch);
	target = Position::Percent2ValueUI(fired.aim.x, fired.aim.y);
	LaunchNbomb();
	// Cards wait until the bomb's sum has been read.
	if(IsOwn()) {
		ShowEntry::TakeStage(node);
		ShowEntry::TakeMiddle(node);
	}
	AwaitTotal(MAX_SECONDS);
}

void GameEffectNbomb::OnEventBombExplode(const NbombBurst &burst)
{
	constexpr float MISS_SECONDS = 2;
	// The sum leaves the core of the fire free, and the head of the super bomb's cloud.
	constexpr Vec2 SUM_OFFSET{0, -90}, SUPER_SUM_OFFSET{0, -100};
	constexpr Vec2 SUM_ROOM{440, 150}, BELOW{0, -190}, ABOVE{0, 260};
	constexpr float BESIDE[] = {0, 150, -150, 300, -300, 450, -450};
	constexpr float SUM_SECONDS = 3;
	if(burst.seatId != seatId())
		return;

	SetWin({.coins = burst.gain, .holdId = burst.holdId});
	Ref<Node> treasure = gain ? Load("bomb_treasure", target) : nullptr;
	if(treasure) {
		const float scale = WinPresentation::ScaleFor(seatId());
		treasure->localScale = treasure->localScale * scale;
		LayFire(treasure);
		// No treasure springs out of a boss who swims on.
		if(IsAtBoss()) {
			StopCoins(treasure->Find("coins"));
			for(const char *light : {"light", "rays"})
				treasure->Find(light)->SetActive(false);
		}
		WinPresentation::MakeOthersSilver(treasure, seatId());
		Ref<CountUpLabel> sum = treasure->FindFirst<CountUpLabel>();
		sum->Set(gain);
		const Vec2 offset = (IsSuper() ? SUPER_SUM_OFFSET : SUM_OFFSET) * scale;
		Vec2 at = InsideTable(target + offset);
		// It makes way for a boss who swims on, and for an earlier sum: the player's stays at the fire.
		if(IsOwn()) {
			vector<Vec2> places;
			// Below a boss who swims on it would tell that he is caught.
			constexpr float OVER_SEAT = 220;
			if(IsAtBoss())
				places.push_back(InsideTable(Position::GetSeatPositionUI(RelativeSeat()) + Position::Inward(RelativeSeat()) * OVER_SEAT));
			for(float beside : BESIDE) {
				for(Vec2 away : {Vec2{}, BELOW, ABOVE})
					places.push_back(InsideTable(target + offset + away + Vec2{beside, 0}));
			}
			at = *ranges::min_element(places, {}, [&](Vec2 place) {
				return FocusAreas::CoveredBossWay(place, SUM_ROOM, SUM_SECONDS) + WinPanelPlaces::CoveredOwnArea(place, SUM_ROOM);
			});
		}
		else
			at = PassingPlaces::Take({.owner = sum->node, .at = at, .size = SUM_ROOM * scale}, SUM_SECONDS, false);
		sum->node->localPos = (at - target) * (1 / scale);
		// The player's lies before everything.
		if(IsOwn()) {
			sum->node->AttachTo(node);
			sum->node->localPos = at;
		}
		if(IsSuper())
			sum->node->Find("icon")->Get<Image>()->sprite = "super-bomb";
		// This panel tells what all fish have brought.
		titlePanel = treasure;
	}

	CallIn(&GameEffectNbomb::ShowWin, treasure ? treasure->Get<Animator>()->ClipLength("spring") : MISS_SECONDS);
}

void GameEffectNbomb::OnTouchEnd(Vec2 point)
{
	constexpr float ANSWER_SECONDS = 8, MAX_SECONDS = 60;
	NetSender::NbombFire(skillId, Position::Value2PercentUI(point));
	ReleaseTouch();

	// Without an answer, the player may throw again.
	CallIn(&GameEffectNbomb::CaptureNextTouch, ANSWER_SECONDS);
	AwaitTotal(MAX_SECONDS);
}

bool GameEffectNbomb::IsAtBoss() const { return FocusAreas::CoveredBossArea(target, FIRE) > 0; }

bool GameEffectNbomb::IsSuper() const { return skillId == SkillId::SUPER_NBOMB; }

void GameEffectNbomb::LaunchNbomb()
{
	constexpr float SUPER_SCALE = 1.3f;
	Ref<Node> nbomb = Load("e_hedan_super_fly", Position::GetBatteryPositionUI(RelativeSeat()));
	Ref<Node> blast = Load("e_hedan_super_explode", target);
	if(nbomb && Position::IsAtTop(RelativeSeat()))
		nbomb->localEuler.z = 180;

	if(IsSuper() && blast) {
		blast->localScale = {SUPER_SCALE, SUPER_SCALE, 1};
		blast->Find("hit/ball/plain")->SetActive(false);
		blast->Find("hit/ball/super")->SetActive(true);
	}
	if(!IsSuper()) {
		for(auto [effect, body] : {pair{nbomb, "rocket/body"}, {blast, "missile/body"}}) {
			if(effect)
				effect->Find(body)->Get<Image>()->sprite = "sea-bomb";
		}
	}

	if(blast) {
		blast->localScale = blast->localScale * WinPresentation::ScaleFor(seatId());
		if(IsAtBoss())
			FallBesideBoss(blast);
		else
			LayFire(blast);
	}
	LayInWater(nbomb);
	PlaySound("effect_nbomb");
	CallIn([this, blast] { Land(blast); }, blast ? blast->Get<Animator>()->ClipLength("strike") : 0);
}

// The player's falls before a boss, clear of his face: at the side from which he swims away. It bursts small and soon, without a ring.
void GameEffectNbomb::FallBesideBoss(Ref<Node> blast)
{
	constexpr float HIT_SCALE = 0.5f, HIT_SPEED = 1.6f, BELOW_MIDDLE = 0.12f;
	constexpr double FALL_SECONDS = 2.7;
	constexpr Vec2 BOMB_SIZE{130, 130};
	const TableSpot boss = *ranges::max_element(FocusAreas::Bosses(), {},
		[&](const TableSpot &spot) { return spot.CoveredArea(target, FIRE); });
	const Vec2 room = (Position::SizeUI() - BOMB_SIZE) * 0.5f;
	auto beside = [&](float side) { return boss.at + boss.size * Vec2{side, -BELOW_MIDDLE}; };
	const float side = ranges::min({0.5f, -0.5f}, {}, [&](float wanted) {
		const Vec2 at = beside(wanted);
		return abs(at.x) > room.x ? INFINITY : FocusAreas::CoveredBossWay(at, BOMB_SIZE, FALL_SECONDS);
	});

	LayInWater(blast);
	blast->localPos = beside(side);
	for(const char *part : {"mark/light", "mark/ring", "hit/sun", "hit/rays", "hit/wave1"})
		blast->Find(part)->SetActive(false);
	Ref<Node> hit = blast->Find("hit");
	hit->localScale = {HIT_SCALE, HIT_SCALE, 1};
	for(Ref<Animator> animator : hit->FindAll<Animator>(WITH_HIDDEN))
		animator->speed = HIT_SPEED;
}

void GameEffectNbomb::Land(Ref<Node> blast)
{
	constexpr float BLAST_RADIUS = 4.5f;
	// A boss is only shaken.
	if(blast && IsAtBoss())
		StopCoins(blast->Find("hit/coins"));
	Shake({.seconds = 1.5f, .strength = 0.1f});
	GameView::StrikeFishes(Position::UI2View(target), BLAST_RADIUS * WinPresentation::ScaleFor(seatId()));
	if(ReportsHits())
		NetSender::NbombExplode(skillId, FishesIn({.middle = target, .radius = 3.5f, .interval = 0.3f}), seatId());
}

void GameEffectNbomb::ShowWin()
{
	LeaveStage();
	if(IsOwn()) {
		if(gain)
			GameEffect::BigWin(gain, holdId);
		else if(Ref<MessageBox> box = MessageBox::Inst())
			box->Show(Config::Str("string_meidazhao"));
	}
	Destroy(node);
}

REFLECT(GameEffectNbomb, AimedWeapon)
{
	HEARS(NbombFired, OnEventBombFire);
	HEARS(NbombBurst, OnEventBombExplode);
}
}
