#include "SideButtons.h"

#include "TableDimmer.h"
#include "TableShow.h"
#include "client/View.h"
#include "client/fish/places/FocusAreas.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/table/Position.h"
#include "engine/render/Painter.h"

using namespace std;

namespace Rivu {
namespace {
	bool IsTableDark() { return !TableStage::IsFree() || TableBlackout::IsShown(); }

	// Whether bright scenery of the show stands on the table: before, it waits outside.
	bool IsBright(Ref<TableShow> show)
	{
		const Vec2 half = Position::SizeUI() * 0.5f;
		return show->node->FindAll<BrightScenery>().HasAny([&](Ref<BrightScenery> part) {
			const Vec2 at = Position::GetNodePositionUI(*part->node);
			return abs(at.x) < half.x && abs(at.y) < 2 * half.y;
		});
	}
}

void DimsDuringShow::OnFrame()
{
	constexpr float FADE_SECONDS = 0.4f;
	const bool shouldDim = IsTableDark() && !(followsScenery && ranges::any_of(TableShow::OwnBosses(), IsBright));
	const float step = Time::StepTime() / FADE_SECONDS;
	const float before = exchange(darkness, clamp(darkness + (shouldDim ? step : -step), 0.f, 1.f));
	if(darkness != before)
		node->GetOrAdd<CanvasGroup>()->alpha = lerp(1.f, alphaInShow, darkness);
}

void DimsDuringShow::OnDraw(Painter &painter)
{
	constexpr Color DARK_TINT{0.42f, 0.48f, 0.62f, 1};
	auto darkened = [this](float factor) { return 1 + (factor - 1) * darkness; };
	Color &tint = painter.Current().tint;
	tint = tint * Color{darkened(DARK_TINT.r), darkened(DARK_TINT.g), darkened(DARK_TINT.b), 1};
}

void ButtonColumnHider::OnFrame()
{
	constexpr float FADE_SECONDS = 0.3f;
	// The buttons come back when a boss stays beside them for longer, such as a frozen one.
	constexpr float MAX_HIDDEN_SECONDS = 6;
	// Behind a show nobody sees him.
	const float seenSeconds = IsTableDark() ? 0 : Time::StepTime();
	const bool isAboveBoss = FocusAreas::IsBossAt(isRight ? Side::RIGHT : Side::LEFT);
	secondsOverBoss = isAboveBoss ? secondsOverBoss + seenSeconds : 0;
	const bool shouldHide = isAboveBoss && secondsOverBoss < MAX_HIDDEN_SECONDS;
	if(isHidden == shouldHide)
		return;
	isHidden = shouldHide;
	node->GetOrAdd<CanvasGroup>()->blocksTouches = !isHidden;
	RunAction(node, CanvasGroupAlphaFadeTo(FADE_SECONDS, isHidden ? 0 : 1));
}

REFLECT(DimsDuringShow, Component) { FIELDS(alphaInShow, followsScenery); }
REFLECT(ButtonColumnHider, Component) { FIELDS(isRight); }
}
