/*
 * Shows the room's pool in a lasting banner, which follows the pool messages, and in a short
 * ribbon that takes its place. While the ribbon lives, it copies the banner's amount on each frame
 * and keeps the banner hidden; its OnDisable brings the banner back.
 */
#include "GoldenPigBanners.h"

#include "GoldenPig.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/places/PanelFader.h"
#include "client/fish/table/Game.h"
#include "client/ui/notices/NoticeQueue.h"

namespace Rivu {
namespace {
	int64_t RoomPool() { return GoldenPig::PoolOf(Game::RoomKind()); }
}

void GoldenPigPanel::OnStart()
{
	inst = this;
	fntPool->Init(RoomPool());
}

void GoldenPigPanel::OnLotteryPool() { fntPool->Set(RoomPool()); }
void GoldenPigPanel::OnBtnIntro() { EventCenter::Trigger("game_pig_intro"); }
// Only the alpha changes. The node stays live, so FindVisible still finds a hidden banner and it
// can be shown again.
void GoldenPigPanel::SetHidden(bool isHidden) { node->Get<CanvasGroup>()->alpha = isHidden ? 0 : 1; }
Ref<GoldenPigPanel> GoldenPigPanel::FindVisible() { return inst && inst->node->IsLive() ? inst : nullptr; }

void GoldenPigComing::OnStart()
{
	Audio::PlayEffect("golden_pig_coming");
	constexpr Vec2 SIZE{640, 390};
	PanelFader::HideAllFor(node);
	GameView::HideBelow(node->Find("all/ribbon"), SIZE);
	NoticeQueue::BlockWhileShown(node);
	// Stands until OnFrame finds a banner to copy from.
	textPool->text = Numbers::Format(RoomPool());
	Destroy(node, node->Get<Animator>()->ClipLength("come"));
}

// The ribbon replaces the banner, which shows the same amount.
void GoldenPigComing::OnFrame()
{
	// Looked up on each frame, since the banner may come or go meanwhile.
	if(Ref<GoldenPigPanel> banner = GoldenPigPanel::FindVisible()) {
		textPool->text = Numbers::Format(banner->fntPool->ShownAmount());
		banner->SetHidden(true);
	}
}

void GoldenPigComing::OnDisable()
{
	if(Ref<GoldenPigPanel> banner = GoldenPigPanel::FindVisible())
		banner->SetHidden(false);
}

REFLECT(GoldenPigPanel, GameTaskBaseTitle)
{
	FIELDS(fntPool);
	METHODS(OnBtnIntro);
	ON_EVENT("pig_lottery_pool", OnLotteryPool);
}

REFLECT(GoldenPigComing, Component)
{
	FIELDS(textPool);
	ON_EVENT("game_pig_die", OnPigDie);
}
}
