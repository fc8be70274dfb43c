#include "ViroNormalGame.h"

#include "SlotsActionMgr.h"
#include "Tween.h"
#include "View.h"
#include "ViroModel.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	constexpr float BETWEEN_INGOTS = 0.09f, INGOT = 0.5f, BURSTS = 3;
	constexpr float CURTAIN = 1.7f, NUMBER = 0.3f, AFTER_NUMBER = 0.15f, AFTER_NUMBERS = 0.5f;
}

// Nobody else would open what it has locked.
void ViroNormalGame::OnDestroy() { SlotsActionMgr::Inst().unLockAction(); }

void ViroJackpots::OnSetJackpot(Args)
{
	int64_t bet = SlotsModel::Inst().GetBetPower();
	miniMask->SetActive(bet < 2200);
	minorMask->SetActive(bet < 8800);
	majorMask->SetActive(bet < 26400);
	grandMask->SetActive(bet < 88000);
}

// The reels still show what has brought the free games.
void ViroNormalGame::SwitchGameType()
{
	ReelGame::SwitchGameType();
	const SlotsModel &model = SlotsModel::Inst();
	const ViroModel &viro = ViroModel::Inst();
	bool isFree = model.GetGameType() == FREE_GAME;
	jbp_anim->node->SetActive(!isFree);
	labels->SetActive(isFree);
	if(!isFree)
		return;
	label1->Set(viro.fg_basic_score);
	label2->Set(viro.fg_total_score);
	if(model.free_game_left_count == model.fg_count_total && viro.WinsChoice())
		Run(&ViroNormalGame::CountFirst);
}

Routine ViroNormalGame::CountFirst()
{
	SlotsActionMgr::Inst().lockAction();
	label1->Set(0);
	co_await Seconds(CURTAIN);
	co_await SetLabelMultiple(ViroModel::SCATTER, label1);
	SlotsActionMgr::Inst().unLockAction();
	RefreshAction();
}

Routine ViroNormalGame::CountGreen()
{
	co_await SetLabelMultiple(ViroModel::SCATTER_GREEN, label2);
	ShowReward();
}

// One after the other.
Routine ViroNormalGame::SetLabelMultiple(int code, Ref<RollingNumber> label)
{
	for(int column = 0; column < reels->ColumnCount(); ++column)
		for(int row = 0; row < reels->SymbolViewCount; ++row) {
			MachineModel::View view = Model().GetResultSymbol(column, row);
			if(view.code != code)
				continue;
			Ref<ReelSymbol> symbol = reels->GetSlotViewSymbol<ReelSymbol>(column, row);
			symbol->Play("drop");
			Sound("EFFECT_NUMBER_FLY");
			SlotsEffect::Fly(trail, node, symbol->node->WorldPos(), label->node->WorldPos(), NUMBER);
			co_await Seconds(NUMBER);
			Sound("EFFECT_NUMBER_LANDS");
			label->Roll(label->Amount() + view.worth, AFTER_NUMBER);
			Tween::Scale(label->node, 1.3f, AFTER_NUMBER / 2)->Loops(2, true);
			co_await Seconds(AFTER_NUMBER);
		}
	co_await Seconds(AFTER_NUMBERS);
}

// The ingots fly while the win is told.
float ViroNormalGame::ShowAfterStop()
{
	if(SlotsModel::Inst().GetGameType() == FREE_GAME) {
		if(!Model().CountSymbols(ViroModel::SCATTER_GREEN))
			return 0;
		Run(&ViroNormalGame::CountGreen);
		return -1;
	}
	vector<Vec3> wilds;
	for(int column = 0; column < reels->ColumnCount(); ++column)
		for(Ref<ReelSymbol> symbol : reels->GetSlotViewSymbols<ReelSymbol>(column))
			if(symbol->Code() == ViroModel::WILD)
				wilds.push_back(symbol->node->WorldPos());
	if(!wilds.empty() && ViroModel::GetYuanBaoCount())
		Run(&ViroNormalGame::PlayFlyYuanBaoAnim, std::move(wilds));
	return 0;
}

// Up first, then over.
Routine ViroNormalGame::PlayFlyYuanBaoAnim(vector<Vec3> wilds)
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
	co_await Seconds(INGOT - BETWEEN_INGOTS);
	Sound("EFFECT_YUANBAO_LANDS");
	jbp_anim->Play(count > 3 ? "2tiao" : "1tiao");
}

void ViroNormalGame::OnEventTriggerFortuneGame(Args)
{
	Stop(&ViroNormalGame::PlayFlyYuanBaoAnim);
	jbp_anim->Play("3luoxia");
	Sound("EFFECT_SCATTER_REWARD");
	SlotsEffect::ShakeFor(1.4f, 7);
	CallIn(&ViroNormalGame::EnterFortuneGame, BURSTS);
	OfferStop(true);
}

void ViroNormalGame::OnStopSpin(Args args)
{
	if(!IsPending(&ViroNormalGame::EnterFortuneGame))
		return ReelGame::OnStopSpin(args);
	Cancel(&ViroNormalGame::EnterFortuneGame);
	EnterFortuneGame();
}

void ViroNormalGame::EnterFortuneGame()
{
	jbp_anim->Play("rest");
	RefreshAction();
}

REFLECT(ViroJackpots, Component)
{
	FIELDS(miniMask, minorMask, majorMask, grandMask);
	HEARS("evt_bet_power_changed", OnSetJackpot);
}
REFLECT(ViroNormalGame, ReelGame)
{
	FIELDS(jbp_anim, yuanbao, trail, label1, label2, labels);
	HEARS("evt_trigger_fortune_game", OnEventTriggerFortuneGame);
}
}
