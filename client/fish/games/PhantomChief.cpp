#include "PhantomChief.h"

#include "FlyingCoins.h"
#include "MiniGameSender.h"
#include "Numbers.h"
#include "Random.h"
#include "RollingNumber.h"
#include "TableEvents.h"
#include "View.h"
#include "XiaoGeiMu.h"

using namespace std;

namespace Rivu {
void PhantomChiefBox::OnBtnBox()
{
	NetSender::OpenChest(idx);
	node->FindAbove<MiniGame>()->OnRequestSent();
}

void PhantomChiefBox::Open(int64_t coins, bool isChosen)
{
	textScore->text = "+" + Numbers::Format(coins);
	ani->SetInt("aniType", isChosen ? 2 : 1);
}

void PhantomChief::OnStart() { Audio::PlayEffect("phantom_chief_on"); }

void PhantomChief::OnDisable() { Audio::StopEffect("phantom_chief_effect"); }

void PhantomChief::OnDrawn(Args args)
{
	constexpr float OTHERS = 2, LOOK = 4;
	OnAnswer();
	auto card = ReadArgs<CardDrawn>(args);
	win = card.win;
	totalWin = card.totalWin;
	if(auto drawn = ranges::find(rewardList, card.reward); drawn != rewardList.end())
		rewardList.erase(drawn);
	HoldCoins(win);
	selectIdx = card.loc;
	if((card.isEnd != 1 && win) || selectIdx < 0 || selectIdx >= boxes.Size())
		return;
	rules->SetActive(false);
	boxes.At(selectIdx)->Open(win, true);
	Audio::PlayEffect("phantom_chief_reward");
	CallIn(&PhantomChief::OpenOthers, OTHERS);
	CallIn(&PhantomChief::ShowWheel, OTHERS + LOOK);
}

// Leaves the highest reward for the last chest.
void PhantomChief::OpenOthers()
{
	Audio::PlayEffect("phantom_chief_reward");
	for(int i = 0; i < boxes.Size(); ++i)
		if(i != selectIdx && !rewardList.empty()) {
			auto lies = rewardList.begin() + Random::Range(0, int(rewardList.size()) - 1);
			boxes.At(i)->Open(int64_t(*lies) * XiaoGeiMu::multi, false);
			rewardList.erase(lies);
		}
}

void PhantomChief::ShowWheel()
{
	textScore->Set(win);
	ani->SetInt("aniType", WHEEL);
}

void PhantomChief::OnBtnStart()
{
	NetSender::PhantomChief();
	OnRequestSent();
}

void PhantomChief::OnSpinOver(Args args)
{
	constexpr float ANGLES[] = {300, 120, 240, 60, 180, 360}, RAIN = 10, CLOSES = 15, OVER = 16.5f;
	OnAnswer();
	btnStart->node->SetActive(false);
	win = args.At(1).As<int64_t>();
	totalWin = args.At(2).As<int64_t>();
	NotePendingWin(win);
	Audio::PlayEffect("phantom_chief_spin");
	int slot = args.At(0).As<int>();
	float angle = slot >= 0 && slot < int(size(ANGLES)) ? ANGLES[slot] : 0;
	RunAction(spin->node,
		Sequence({GAction::RotateBy(1, -720)->Ease(EaseType::CubicIn), GAction::RotateBy(3.5f, -angle - 2880),
			GAction::RotateBy(10, -720)->Ease(EaseType::QuintOut)}));
	CallIn(&PhantomChief::RainGold, RAIN);
	CallIn(&PhantomChief::HideWheel, CLOSES);
	CallIn(&PhantomChief::ShowWin, OVER);
}

void PhantomChief::RainGold()
{
	constexpr float ROLL = 40 / 30.f;
	Audio::PlayEffect("phantom_chief_gold_fly");
	textScore->Roll(totalWin, ROLL);
	won->SetActive(true);
	// The rain falls behind the sum.
	if(Ref<Node> rain = Asset::LoadPrefab(part2, "ui_mini_game", "mermaid_gold_fly")) {
		rain->Add<PhantomChiefGoldRain>();
		rain->ToFirst();
	}
}

void PhantomChiefGoldRain::OnStart()
{
	constexpr int COINS = 40;
	constexpr Vec2 FROM{35, 0};
	coin = node->FindFirst<FlyingCoins>();
	auto stray = [](float x, float y) { return Vec2{Random::Range(-x, x), Random::Range(-y, y)}; };
	for(int i = 0; i < COINS; ++i) {
		float side = Random::Range(-1.f, 1.f) > 0 ? 1 : -1;
		auto aside = [side](float most) { return side * Random::Range(0.f, most); };
		Vec2 p1 = FROM + Vec2{aside(40), 50}, p2 = p1 + Vec2{aside(30), 10}, p3 = p2 + Vec2{aside(50), -120},
			 p4 = p3 + Vec2{aside(20), -Random::Range(120.f, 145.f)}, p5 = p4 + Vec2{aside(10), -Random::Range(5.f, 25.f)};
		coin->Add(float(i) * 0.1f, FROM,
			{{0.3f, p1 + stray(0, 40)}, {0.3f, p2 + stray(10, 10)}, {0.3f, p3 + stray(10, 10)}, {0.3f, p4 + stray(20, 40)},
				{0.3f, p5 + stray(10, 20)}, {0.2f, p5, EaseType::Linear, 0}});
	}
	Destroy(node, float(COINS) * 0.1f + 2);
}

REFLECT(PhantomChiefBox, Component)
{
	FIELDS(ani, idx, textScore);
	METHODS(OnBtnBox);
}

REFLECT(PhantomChief, MiniGame)
{
	FIELDS(boxes, textScore, part1, part2, won, spin, btnStart, ani);
	METHODS(OnBtnStart);
	ON_EVENT("xiao_gei_mu_draw", OnDrawn);
	ON_EVENT("mini_spin_over", OnSpinOver);
}

REFLECT(PhantomChiefGoldRain, Component) {}
}
