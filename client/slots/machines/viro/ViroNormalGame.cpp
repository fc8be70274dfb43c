/*
 * Covers the jackpots a bet cannot win, and plays the bowl's part in a normal spin. Wilds send
 * ingots to the bowl by a routine that runs beside the game's other actions. The burst stops that
 * routine and sets a timer, and EnterFortuneGame moves the game on when the timer ends or the
 * player stops it.
 */
#include "ViroNormalGame.h"

#include "Tween.h"
#include "View.h"
#include "ViroModel.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	constexpr float BETWEEN_INGOTS = 0.09f, INGOT = 0.5f, BURSTS = 3;
}

void ViroJackpots::OnSetJackpot(Args)
{
	int64_t bet = SlotsModel::Inst().GetBetPower();
	// Each mask lifts once the bet reaches its bound: at 8800 mini and minor are open, major and
	// grand still covered.
	miniMask->SetActive(bet < 2200);
	minorMask->SetActive(bet < 8800);
	majorMask->SetActive(bet < 26400);
	grandMask->SetActive(bet < 88000);
}

// At the lowest bets they have none.
void ViroNormalGame::PlayFlyYuanBaoAnim(Args)
{
	vector<Vec3> wilds;
	for(int column = 0; column < reels->ColumnCount(); ++column)
		for(Ref<ReelSymbol> symbol : reels->GetSlotViewSymbols<ReelSymbol>(column))
			if(symbol->Code() == ViroDefine::SYMBOL_WILD)
				wilds.push_back(symbol->node->WorldPos());
	if(ViroModel::GetYuanBaoCount())
		Run(&ViroNormalGame::GenerateYuanBao, std::move(wilds));
	// This does not wait for the flight, so the ingots may still be in the air when the next
	// action starts.
	RefreshAction();
}

// Up first, then over.
Routine ViroNormalGame::GenerateYuanBao(vector<Vec3> wilds)
{
	int count = ViroModel::GetYuanBaoCount();
	Vec3 bowl = node->ToLocal(jbp_anim->node->WorldPos());
	Sound("EFFECT_YUANBAO_FLY");
	for(int i = 0; i < count; ++i) {
		for(Vec3 wild : wilds) {
			Ref<Node> flying = Instantiate(yuanbao, node);
			flying->localPos = node->ToLocal(wild);
			flying->SetActive(true);
			Tween::MoveX(flying, bowl.x, INGOT)->Ease(EaseType::SineIn);
			Tween::MoveY(flying, bowl.y + 24, INGOT)->Ease(EaseType::SineOut);
			Destroy(flying, INGOT);
		}
		co_await Seconds(BETWEEN_INGOTS);
	}
	// The loop has already waited once after the last round, so this is the rest of that round's
	// flight. With 4 rounds the last leaves at 0.27 s, the loop ends at 0.36 s, and 0.41 s more
	// makes 0.77 s.
	co_await Seconds(INGOT - BETWEEN_INGOTS);
	Sound("EFFECT_YUANBAO_LANDS");
	jbp_anim->Play(count > 3 ? "2tiao" : "1tiao");
}

void ViroNormalGame::OnEventTriggerFortuneGame(Args)
{
	// Otherwise the hop at the end of the routine could replace the burst.
	Stop(&ViroNormalGame::GenerateYuanBao);
	jbp_anim->Play("3luoxia");
	Sound("EFFECT_BOWL_BURSTS");
	SlotsEffect::ShakeFor(1.4f, 7);
	vibrate->Vibrate(1, 0);
	CallIn(&ViroNormalGame::EnterFortuneGame, BURSTS);
	OfferStop(true);
}

void ViroNormalGame::OnStopSpin(Args args)
{
	// While the burst is waiting to end, a stop cuts it short and does not reach the reels.
	if(!IsPending(&ViroNormalGame::EnterFortuneGame))
		return ReelGame::OnStopSpin(args);
	// Without this the timer would enter the game a second time.
	Cancel(&ViroNormalGame::EnterFortuneGame);
	EnterFortuneGame();
}

void ViroNormalGame::EnterFortuneGame()
{
	jbp_anim->Play("rest");
	RefreshAction();
}

REFLECT(ViroNormalSymbol, ReelSymbol) {}
REFLECT(ViroJackpots, Component)
{
	FIELDS(miniMask, minorMask, majorMask, grandMask);
	HEARS("evt_bet_power_changed", OnSetJackpot);
}
REFLECT(ViroNormalGame, ReelGame)
{
	FIELDS(jbp_anim, yuanbao);
	HEARS(VIRO_EVENT_TYPE::EVT_FLY_YUANBAO, PlayFlyYuanBaoAnim);
	HEARS(VIRO_EVENT_TYPE::EVT_SCATTER_WIN_EFFECT, OnEventShowWinScatterAnim);
	HEARS(VIRO_EVENT_TYPE::EVT_TRIGGER_FORTUNE_GAME, OnEventTriggerFortuneGame);
}
}
