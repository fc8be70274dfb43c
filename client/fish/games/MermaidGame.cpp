#include "MermaidGame.h"

#include "FlyingCoins.h"
#include "MiniGameSender.h"
#include "Random.h"
#include "Readable.h"
#include "RollingNumber.h"
#include "TableEvents.h"
#include "View.h"
#include "XiaoGeiMu.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr Vec2 SCORE{150, 150};
}

void MermaidCoin::OnBtnCoin()
{
	NetSender::MermaidDraw(to_string(idx), XiaoGeiMu::cardId);
	node->FindAbove<MiniGame>()->OnRequestSent();
}

void MermaidCoin::PlayMermaid(int64_t win) { Show("mermaid_coin_animate_mermaid", "mermaid", win); }
void MermaidCoin::PlayCoin(int64_t win) { Show("mermaid_coin_animate_gold", "mermaid_coin", win); }

void MermaidCoin::Show(const char *state, const char *sound, int64_t win)
{
	Audio::PlayEffect(sound);
	textReward->text = win ? "+" + Readable::MoneyFormat(win, 7) : "";
	ani->Play(state);
}

void MermaidCoin::PlayWitch()
{
	Show("mermaid_coin_animate_witch", "mermaid_witch", 0);
	CallIn(&MermaidCoin::BreakHeart, 1.15f);
}

void MermaidCoin::BreakHeart()
{
	if(!exchange(isBreak, true))
		EventCenter::Trigger("mini_break_heart", {idx});
}

void MermaidGame::OnStart()
{
	textScore->Set(0);
	Run(&MermaidGame::Shimmer);
}

void MermaidGame::OnDisable() { Audio::StopEffect("mermaid_effect"); }

// Light runs over the coins that are still hidden, from corner to corner.
Routine MermaidGame::Shimmer()
{
	static const vector<vector<int>> rows{{0}, {1, 4}, {2, 5, 8}, {3, 6, 9}, {7, 10}, {11}};
	const float pause = 2 + float(Random::Range(0, 3));
	while(true) {
		for(const vector<int> &row : rows) {
			for(int index : row)
				if(!IsFlipped(index))
					coins.At(index)->ani->Play("mermaid_coin_standby");
			co_await Seconds(0.1f);
		}
		co_await Seconds(pause);
	}
}

void MermaidGame::OnDrawn(Args args)
{
	enum { MERMAID = 1, GOLD, WITCH };
	constexpr float COUNTS = 2;
	OnAnswer();
	auto [end, seatId, loc, win, totalWin, found] = ReadArgs<CardDrawn>(args);
	if(loc < 0 || loc >= coins.Size() || IsFlipped(loc) || isEnd)
		return;
	curScore = totalWin;
	_coinFliped.push_back(loc);
	isEnd = end >= 1 || int(_coinFliped.size()) == coins.Size();
	HoldCoins(win);
	Ref<MermaidCoin> coin = coins.At(loc);
	if(found == WITCH)
		coin->PlayWitch();
	else if(found == MERMAID || found == GOLD) {
		found == MERMAID ? coin->PlayMermaid(win) : coin->PlayCoin(win);
		CallIn(&MermaidGame::RollScore, COUNTS);
		if(Ref<Node> fly = Asset::LoadPrefab(anchor, "ui_mini_game", "mermaid_gold_fly")) {
			Ref<XiaoGeiMuGoldFly> gold = fly->Add<XiaoGeiMuGoldFly>();
			gold->ptFrom = {coin->node->localPos.x, coin->node->localPos.y};
			gold->desPos = SCORE;
		}
	}
	if(isEnd)
		ShowEnd();
}

void MermaidGame::RollScore() { textScore->Roll(curScore, 10 / 15.f); }

// The witch's ink flies to a heart and breaks it. The second heart waits for the first.
void MermaidGame::OnBreakHeart(Args args)
{
	constexpr float WAIT = 0.25f, FLIGHT = 0.75f;
	constexpr Vec2 HEARTS[] = {{-190, 150}, {-139, 150}};
	int which = min(heartNum++, 1);
	Ref<MermaidInk> ink = Asset::LoadPrefab<MermaidInk>(anchor, "ui_mini_game", "mermaid_witch_black");
	if(!ink)
		return;
	ink->node->localPos = coins.At(args.At(0).As<int>())->node->localPos;
	float late = which && !isHeartBreakEnd ? 1 : 0;
	RunAction(ink->node,
		Sequence({DelayTime(late), CallFunc(this, [ink] { ink->ani->Play("mermaid_coin_animate_witch_black"); }), DelayTime(WAIT),
			MoveTo(FLIGHT, HEARTS[which]),
			CallFunc(this,
				[this, which] {
					(which ? heart2 : heart1)->ani->Play("mermaid_life");
					isHeartBreakEnd = true;
				}),
			DelayTime(1), GAction::RemoveSelf()}));
}

void MermaidGame::ShowEnd()
{
	constexpr float LOOK = 4, OTHERS = 2;
	StopAll();
	rules->SetActive(false);
	CallIn(&MermaidGame::ShowOthers, LOOK);
	CallIn(&MermaidGame::ShowWin, LOOK + OTHERS);
}

void MermaidGame::ShowOthers()
{
	for(int i = 0; i < coins.Size(); ++i)
		if(!IsFlipped(i))
			coins.At(i)->ani->Play(i % 3 && i % 4 ? "mermaid_coin_other_gold" : "mermaid_coin_other_mermaid");
}

// The coins drop, bounce once, and fly.
void XiaoGeiMuGoldFly::OnStart()
{
	constexpr int COINS = 10;
	coin = node->FindFirst<FlyingCoins>();
	auto stray = [](float x, float y) { return Vec2{Random::Range(-x, x), Random::Range(-y, y)}; };
	for(int i = 0; i < COINS; ++i) {
		float side = Random::Range(-1.f, 1.f) > 0 ? 1 : -1;
		auto aside = [side](float most) { return side * Random::Range(0.f, most); };
		Vec2 p1 = ptFrom + Vec2{aside(10), -50}, p2 = p1 + Vec2{aside(40), -40}, p3 = p2 + Vec2{aside(30), -30},
			 p4 = p3 + Vec2{aside(20), 30}, p5 = p4 + Vec2{aside(10), 50};
		Vec2 rest = p5 + stray(20, 20);
		coin->Add(0.75f + 0.04f * float(i), ptFrom,
			{{1 / 15.f, p1 + stray(0, 20)}, {1 / 30.f, p2 + stray(10, 20)}, {0.1f, p3 + stray(10, 20)}, {1 / 15.f, p4 + stray(10, 20)},
				{1 / 6.f, rest, EaseType::ExpoIn}, {0.3f, rest}, {0.4f, desPos}});
	}
	Destroy(node, 3.5f);
}

REFLECT(MermaidCoin, Component)
{
	FIELDS(idx, ani, textReward);
	METHODS(OnBtnCoin);
}

REFLECT(MermaidInk, Component) { FIELDS(ani); }
REFLECT(MermaidHeartBreak, Component) { FIELDS(ani); }

REFLECT(MermaidGame, MiniGame)
{
	FIELDS(coins, textScore, heart1, heart2);
	ON_EVENT("xiao_gei_mu_draw", OnDrawn);
	ON_EVENT("mini_break_heart", OnBreakHeart);
}

REFLECT(XiaoGeiMuGoldFly, Component) {}
}
