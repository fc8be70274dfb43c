#include "GameEffectBeastLoseHp.h"

#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Position.h"

using namespace std;

namespace Rivu {
void GameEffectBeastLoseHp::Play(Vec2 fishPos, int64_t loseHp, bool isOwnHit)
{
	constexpr Vec2 NUMBER_SIZE{170, 50}, OWN_OFFSET{-16, -126}, OTHERS_OFFSET{172, -126};
	constexpr float GROW_SECONDS = 0.1f, SHRINK_SECONDS = 0.3f;
	isOwn = isOwnHit;
	appearTime = Time::GameTime();

	vector<Vec2> places{fishPos};
	if(TableStage::IsHuntRunning()) {
		const Vec2 below = Position::GetNodePositionUI(*TableStage::HuntBar()) + (isOwn ? OWN_OFFSET : OTHERS_OFFSET);
		places = {below, below - Vec2{0, NUMBER_SIZE.y}};
	}
	node->localPos = WinPanelPlaces::Reserve(node, NUMBER_SIZE, places);

	if(!isOwn) {
		constexpr float OTHERS_SCALE = 0.7f;
		hp->shades = {Color{1, 1, 0.92f, 1}, Color{1, 0.95f, 0.7f, 1}};
		node->localScale = {OTHERS_SCALE, OTHERS_SCALE, 1};
	}

	Add(loseHp, isOwn);
	RunAction(hp->node,
		Sequence({
			ScaleTo(GROW_SECONDS, 1.15f),
			ScaleTo(SHRINK_SECONDS, 1),
			DelayTime(SHOWN_SECONDS - FADE_SECONDS - SHRINK_SECONDS - GROW_SECONDS),
			FadeTo(FADE_SECONDS, 0),
		}));
	Destroy(node, SHOWN_SECONDS);
}

bool GameEffectBeastLoseHp::Add(int64_t loseHp, bool isOwnHit)
{
	if(isOwnHit != isOwn)
		return false;
	// The next number takes the place of one that fades.
	if(Time::GameTime() > appearTime + SHOWN_SECONDS - FADE_SECONDS) {
		WinPanelPlaces::Release(node);
		Destroy(node);
		return false;
	}
	lostHp += loseHp;
	hp->text = "-" + Numbers::Format(lostHp);
	return true;
}

REFLECT(GameEffectBeastLoseHp, Component)
{
	FIELDS(hp);
	METHODS(DestroySelf);
}
}
