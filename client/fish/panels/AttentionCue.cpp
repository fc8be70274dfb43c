#include "AttentionCue.h"

#include "NoticeQueue.h"
#include "Popup.h"
#include "TableFaces.h"
#include "TableStage.h"
#include "UI.h"
#include "View.h"

namespace Rivu {
namespace {
	bool HasNotice(const char *place)
	{
		Ref<NoticePlace> at = NoticePlace::ByName(place);
		return at && at->notice;
	}

	// Boxes also overlap when one is less than `gap` above the other, in heights of the upper one.
	bool Overlap(const Node &upper, const Node &lower, float gap = 0)
	{
		const std::array<Vec3, 4> above = upper.WorldCorners(), below = lower.WorldCorners();
		const float bottom = above[0].y - gap * (above[2].y - above[0].y);
		return above[0].x < below[2].x && below[0].x < above[2].x && bottom < below[2].y && below[0].y < above[2].y;
	}

	// A few words stand where the panel would be, or right below it. The corner of the table has room for one of them.
	bool IsAtWords(const Node &panel)
	{
		constexpr float GAP = 0.75f;
		return HasNotice(NoticeQueue::WORDS) && Overlap(panel, *NoticePlace::ByName(NoticeQueue::WORDS)->node, GAP);
	}

	bool IsTableBusy()
	{
		return NoticeQueue::IsShowRunning() || TableStage::IsHuntRunning() || !TableStage::IsMiddleEmpty() ||
			HasNotice(NoticeQueue::GOAL) || HasNotice(NoticeQueue::RIBBON);
	}
}

bool AttentionCue::IsAnyAt(const Node &place)
{
	return std::ranges::any_of(cues,
		[&](const Ref<AttentionCue> &cue) { return cue && cue->node->IsLive() && Overlap(*cue->node, place); });
}

void AttentionCue::Open()
{
	constexpr float LOOK_SECONDS = 3;
	isOpened = isLookedAt = true;
	Cancel(&AttentionCue::EndLook);
	CallIn(&AttentionCue::EndLook, LOOK_SECONDS);
}

void AttentionCue::Close() { isOpened = isLookedAt = false; }

void AttentionCue::OnFrame()
{
	constexpr float FADE_SECONDS = 0.3f;
	// A goal is announced a moment after the show that has reached it.
	constexpr double CALM_SECONDS = 1.5;
	if(IsTableBusy() || IsAtWords(*node) || (!isOpened && TableFaces::IsBossHere()))
		lastBusy = Time::GameTime();
	bool isNow = isLookedAt || Time::GameTime() > lastBusy + CALM_SECONDS;
	if(std::exchange(isSeen, isNow) == isNow)
		return;
	// While any of the panel is visible, a tap on the panel fires no shot.
	node->GetOrAdd<CanvasGroup>()->blocksTouches = true;
	CallIn(&AttentionCue::LetThrough, FADE_SECONDS);
	RunAction(node, GAction::CanvasGroupAlphaFadeTo(FADE_SECONDS, isSeen));
	// The player may be about to fire.
	if(isSeen)
		Popup::LockButtons(node);
}

void AttentionCue::LetThrough()
{
	node->Get<CanvasGroup>()->blocksTouches = isSeen;
	wasHidden = !isSeen;
}

void FadesOverHero::OnStart()
{
	LookForHero();
	node->GetOrAdd<CanvasGroup>()->alpha = !IsOverHero();
}

void FadesOverHero::OnFrame()
{
	constexpr float FADE_SECONDS = 0.3f;
	LookForHero();
	const float step = Time::FrameTime() / FADE_SECONDS;
	Ref<CanvasGroup> group = node->Get<CanvasGroup>();
	group->alpha = std::clamp(group->alpha + (IsOverHero() ? -step : step), 0.f, 1.f);
	group->blocksTouches = group->alpha > 0;
}

void FadesOverHero::LookForHero()
{
	const Vec3 middle = UI::canvas->ToLocal(node->ToWorld({at.x, at.y, 0}));
	if(TableFaces::IsOnHero({middle.x, middle.y}, size))
		lastOver = Time::GameTime();
}

// A wing that beats does not make the panel flicker.
bool FadesOverHero::IsOverHero() const
{
	constexpr double CALM_SECONDS = 1.5;
	return Time::GameTime() < lastOver + CALM_SECONDS;
}

void LateTaps::Begin()
{
	constexpr float SECONDS = 1;
	node->SetActive(true);
	CallIn(&LateTaps::End, SECONDS);
}

REFLECT(AttentionCue, Component) {}
REFLECT(FadesOverHero, Component) { FIELDS(at, size); }
REFLECT(LateTaps, Component) {}
}
