#include "BigMonsterTip.h"

#include "HuntRewards.h"
#include "NianMonster.h"
#include "client/View.h"
#include "client/core/FishKind.h"
#include "client/core/Numbers.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/places/PanelFader.h"
#include "client/fish/places/ShowEntry.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableEdge.h"
#include "client/player/Me.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/widgets/CountUpLabel.h"
#include "client/ui/windows/UI.h"

using namespace std;

namespace Rivu {
void BigMonsterTip::ShowBigMonsterTips(const BeastNews &news)
{
	constexpr float SHOWN_SECONDS = 6;
	ani->SetInt("state", news.kind);
	if(news.IsOver())
		ShowResult(*news.ranking, news.ownDamage);
	else if(news.kind == BeastNews::COMING) {
		constexpr Vec2 RIBBON_SIZE{560, 80};
		GameView::HideBelow(bossComing, RIBBON_SIZE);
	}
	else if(news.kind == BeastNews::NEAR_END) {
		// The beast is still at the table: the plate stands beside or below it.
		const Vec2 size = oneMinute->WholeSize(), half = Position::SizeUI() * 0.5f;
		constexpr float BUTTONS_BELOW = 110, HEIGHT_BESIDE = 30;
		const Vec2 left{TableEdge::BOTH_COLUMNS_WIDTH + size.x / 2 - half.x, HEIGHT_BESIDE};
		const Vec2 right{half.x - TableEdge::COLUMN_WIDTH - size.x / 2, HEIGHT_BESIDE};
		const Vec2 below{0, BUTTONS_BELOW + size.y / 2 - half.y};
		// The place of notices is reserved for the node already.
		const Vec2 at = WinPanelPlaces::Reserve(oneMinute, size, {below, right, left});
		node->localPos = node->Parent()->ToLocal(UI::canvas()->ToWorld({at.x, at.y, 0}));
	}
	Destroy(node, SHOWN_SECONDS);
}

void BigMonsterTip::ShowResult(const BeastRanking &ranking, int64_t ownDamage)
{
	MakeRoom();
	labTime->text = NianMonster::FormatNextTime();
	labTime->node->Parent()->SetActive(!labTime->text.empty());
	missed->SetActive(!ownDamage);
	damageText->text = Numbers::Format(ownDamage);
	const optional<int> rank = ranking.RankOf(Me::userId());
	mine->SetActive(rank.has_value());
	if(rank)
		ShowOwnResult(*rank, ranking, ownDamage);
}

// Removes earlier catches and goals, which use the same place, and what stands at the upper edge.
void BigMonsterTip::MakeRoom()
{
	constexpr Vec2 PANEL_SIZE{560, 560};
	ShowEntry::TakeStage(node);
	WinPanelPlaces::ClearAwayFor(node);
	PanelFader::HideAllFor(node);
	// It fills a high screen, too.
	node->localScale = node->localScale * (Position::SizeUI().y / Position::DESIGN_SIZE.y);
	WinPanelPlaces::Reserve(node, PANEL_SIZE, {Vec2{}});
	if(Ref<NoticePlace> goal = NoticePlace::ByName(NoticePlace::GOAL))
		goal->Clear();
}

void BigMonsterTip::ShowOwnResult(int rank, const BeastRanking &ranking, int64_t damage)
{
	constexpr float COUNTING_SECONDS = 4.5f;
	constexpr float CLAIM_AFTER_SECONDS = 5;
	constexpr float BIG_WIN_AFTER_SECONDS = 5.9f;

	const SharedList<NianReward> &rewards = ranking.RewardsOf(rank);
	rankText->text = to_string(rank);
	lastBlow->SetActive(ranking.catchUserId == Me::userId());
	HuntRewards::Show(rank, rewards, rewardIcons, rewardNames);

	// Coins stand above the panel: without other rewards, it would be empty.
	if(rewards.Size() == 1 && rewards.At(0).coins)
		mine->SetActive(false);

	for(int i = 0; i < min(rewards.Size(), rewardNames.Size()); ++i) {
		if(int64_t coins = rewards.At(i).coins) {
			sum->node->Parent()->SetActive(true);
			// Sized for the final sum, to stay centred.
			sum->text->text = Numbers::Format(coins);
			sum->node->SetWholeSize({min(sum->text->PreferredWidth(), sum->node->WholeSize().x), sum->node->WholeSize().y});
			sum->Roll(coins, COUNTING_SECONDS);
			rewardIcons.At(i)->node->SetActive(false);
			rewardNames.At(i)->node->SetActive(false);
			// Damage is the cost of the player's shots: a reward below it is no great win.
			if(coins > damage)
				CallIn(&BigMonsterTip::ShowBigWin, BIG_WIN_AFTER_SECONDS);
		}
	}

	CallIn(&BigMonsterTip::ClaimWhileFiring, CLAIM_AFTER_SECONDS);
}

// A player who fires on gets no reward window, so the ribbon claims the reward.
void BigMonsterTip::ClaimWhileFiring()
{
	if(NoticeQueue::IsPlayerBusy(NoticeQueue::RESULT))
		HuntRewards::Claim(node);
}

void BigMonsterTip::ShowBigWin()
{
	TableStage::Leave(node);
	GameEffect::BigWin(sum->Amount(), 0, SumStyle::WHOLE, FishKind::SEA_BEAST);
}

REFLECT(BigMonsterTip, Component)
{
	FIELDS(tip1, tip2, oneMinute, bossComing, bossDead, labTime, mine, lastBlow, missed, rankText, damageText, sum, rewardIcons,
		rewardNames, ani);
}
}
