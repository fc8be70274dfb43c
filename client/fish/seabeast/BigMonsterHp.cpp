#include "BigMonsterHp.h"

#include "client/View.h"
#include "client/player/Me.h"

using namespace std;

namespace Rivu {
void BigMonsterHp::OnEnable() { ShowHpAnimation(0, NianMonster::hunt().bigNianHp); }

// Damage by other players shows with the next OnSyncHp.
void BigMonsterHp::OnUpdateHp(const BossHurt &hurt)
{
	if(hurt.userId == Me::userId())
		ShowLostLife();
}

void BigMonsterHp::ShowHpAnimation(int64_t loseHp, int64_t leftHp)
{
	_curHp = leftHp;
	CheckHpStage(loseHp + leftHp, leftHp);
}

void BigMonsterHp::CheckHpStage(int64_t lastHp, int64_t leftHp)
{
	// The bar is empty only when the beast is beaten.
	constexpr float MIN_FILL = 0.08f;
	constexpr int LIVES = BeastHunt::LIVES;
	constexpr const char *LIVES_LEFT[LIVES] = {"x3", "x2", ""};
	const Ref<Image> bars[LIVES] = {_barGreen, _barYellow, _barRed};
	const Ref<Image> whites[LIVES] = {_barWhiteGreen, _barWhiteYellow, _barWhiteRed};

	const SharedList<int64_t> &pools = NianMonster::hunt().stageHpInfo;
	const bool isKnown = pools.Size() >= LIVES;
	_mainView->SetActive(isKnown);
	if(!isKnown)
		return;

	const int stage = NianMonster::hunt().LostLives();
	const int64_t below = NianMonster::hunt().HpAfter(stage);

	auto partOfBar = [whole = max<int64_t>(pools.At(stage), 1)](int64_t life) { return float(double(life) / double(whole)); };
	_fntHpStage->text = LIVES_LEFT[stage];

	for(int i = 0; i < LIVES; ++i) {
		bars[i]->node->SetActive(i >= stage);
		bars[i]->fillAmount = i > stage ? 1 : 0;
		whites[i]->node->SetActive(i == stage);
	}
	if(leftHp)
		bars[stage]->fillAmount = max(partOfBar(leftHp - below), MIN_FILL);

	whites[stage]->fillAmount = partOfBar(lastHp - below);
	StopAll();
	Run(&BigMonsterHp::RepeatForWhiteBar, whites[stage], partOfBar(lastHp - below), partOfBar(lastHp - leftHp));
}

Routine BigMonsterHp::RepeatForWhiteBar(Ref<Image> white, float from, float lost)
{
	constexpr float STEP_SECONDS = 0.1f;
	for(int step = 1; step <= _interval; ++step) {
		co_await Seconds(STEP_SECONDS);
		white->fillAmount = from - lost * float(step) / float(_interval);
	}
}

void BigMonsterHp::ShowLostLife()
{
	if(const int64_t left = NianMonster::hunt().bigNianHp; left < _curHp)
		ShowHpAnimation(_curHp - left, left);
}

REFLECT(BigMonsterHp, Component)
{
	FIELDS(_mainView, _fntHpStage, _barGreen, _barYellow, _barRed, _barWhiteGreen, _barWhiteYellow, _barWhiteRed, _interval);
	ON_EVENT("big_monster_sync_hp", ShowLostLife);
	HEARS(BossHurt, OnUpdateHp);
}
}
