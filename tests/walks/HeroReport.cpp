/*
 * Finds texts that cover the hero of a show, and screen edges that cut him off, by comparing
 * pixels. Inspect narrows the candidates with rectangles first; if a text is near or the hero
 * reaches an edge, it takes one picture with the hero and one without him, and he is seen where
 * they differ. What is wrong in several looks in a row becomes a fault, which stays until
 * TakeFaults hands it over. Painting calls the shared hook LegibilityCheck::onDrawn, so the
 * helpers replace it while they paint.
 */
#include "HeroReport.h"

#include "LegibilityReport.h"
#include "TemplatePart.h"
#include "client/fish/bosses/BossPresentation.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/effects/TableDimmer.h"
#include "client/fish/effects/TableShow.h"
#include "client/fish/places/TableStage.h"
#include "engine/core/Format.h"
#include "engine/system/Screen.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/LegibilityCheck.h"
#include "tests/stage/ScopedValue.h"
#include "tests/stage/Stage.h"

using namespace std;

namespace Rivu {
namespace {
	struct ShownText {
		Text text;
		Rect place;
	};

	Ref<TableShow> ShowOnStage()
	{
		// Without the effects' node there is no show, and the callers get null as they do when
		// none is on stage.
		if(GameEffect::inst) {
			for(Ref<TableShow> show : GameEffect::inst->node->FindAll<TableShow>()) {
				if(TableStage::IsOnStage(show->node))
					return show;
			}
		}
		return nullptr;
	}

	// The images of the hero and of cheering figures, without glows. A part with a text is a plaque, and his land hides the table.
	vector<Ref<Image>> HeroOf(const TableShow &show)
	{
		constexpr float SOLID_ALPHA = 0.9f;
		// Smaller things dance around the hero.
		constexpr float MIN_WIDTH = 100, SCENERY_WIDTH = 1100;
		vector<Ref<Image>> hero;

		for(Ref<Node> part : show.node->Children()) {
			if(!part->FindFirst<LabelBase>(WITH_HIDDEN)) {
				for(Ref<Image> image : part->FindAll<Image>()) {
					const float width = image->node->WholeSize().x;
					const bool isInLand = bool(image->node->FindAbove<TableBlackout>());
					if(!image->additive && !isInLand && image->color.a > SOLID_ALPHA && width > MIN_WIDTH && width < SCENERY_WIDTH)
						hero.push_back(image);
				}
			}
		}
		return hero;
	}

	// What a weapon does in the water behind the show lies in the dark.
	bool IsBehind(const TableShow &show, const Node &text)
	{
		Ref<TableShow> other = text.FindAbove<TableShow>();
		return other && other->node->Parent() == show.node->Parent() && other->node->SiblingIndex() < show.node->SiblingIndex();
	}

	// Texts that do not belong to the show, with their places. The show's own score is the desk before the hero.
	unordered_map<Ref<Node>, ShownText> TextsBeside(Ref<TableShow> show, Stage &stage)
	{
		unordered_map<Ref<Node>, ShownText> all;
		const ScopedValue onDrawn(LegibilityCheck::onDrawn, [&](const LabelBase &text, float, float) {
			if(!text.text.empty() && text.node->FindAbove<TableShow>() != show && !IsBehind(*show, *text.node))
				all[text.node] = {text.text, LegibilityReport::PlaceOf(text)};
		});
		stage.painter.Paint();
		return all;
	}

	// The part of the screen in which the hero is.
	Rect PlaceOf(const vector<Ref<Image>> &hero)
	{
		Rect place = Rect::Nothing();
		for(const Ref<Image> &image : hero) {
			const Node &node = *image->node;
			const Vec2 size = node.WholeSize();
			// All four corners are needed, since in a turned image any of them may be the
			// outermost. With the pivot in the middle and a width of 200, they lie at -100 and
			// 100.
			for(Vec2 corner : {Vec2{0, 0}, Vec2{1, 0}, Vec2{0, 1}, Vec2{1, 1}}) {
				const Vec2 at = Touch::ToScreen(node, (corner - node.pivot) * size);
				place.Include(at.x, at.y);
			}
		}
		return place;
	}

	Pixels TakePicture(Stage &stage)
	{
		stage.painter.Paint();
		stage.window->Show(stage.painter);
		return stage.window->Picture();
	}

	// Two pictures without the table's other effects: with the hero, and without him.
	pair<Pixels, Pixels> TakePicturesOf(const vector<Ref<Image>> &hero, Stage &stage)
	{
		vector<pair<Ref<Graphic>, float>> hidden;
		auto hide = [&](Ref<Graphic> part) { hidden.push_back({part, exchange(part->color.a, 0)}); };
		// These extra paintings happen within one frame. With the usual hook, LegibilityReport
		// would add the frame's time to its texts again.
		const ScopedValue onDrawn(LegibilityCheck::onDrawn, nullptr);
		// Graphics outside this node stay in both pictures, so they make no difference between
		// them.
		for(Ref<Graphic> part : GameEffect::inst->node->FindAll<Graphic>()) {
			if(ranges::find(hero, part->node, [](const Ref<Image> &image) { return image->node; }) == hero.end())
				hide(part);
		}

		pair<Pixels, Pixels> looks{TakePicture(stage), {}};
		// The hero joins the same list, so the loop below gives him his alpha back too.
		for(Ref<Image> image : hero)
			hide(image);
		looks.second = TakePicture(stage);

		for(auto &[part, alpha] : hidden)
			part->color.a = alpha;
		// The painter still holds the scene without the hero, so it has to paint the restored one.
		stage.painter.Paint();
		return looks;
	}

	Rect WithRim(const Rect &place)
	{
		constexpr float RIM_SHARE = 0.4f;
		// A text 200 wide and 50 high gets a rim of 20 on each side, and so counts as 240 x 90.
		const float rim = place.Height() * RIM_SHARE;
		return {place.left - rim, place.bottom - rim, place.right + rim, place.top + rim};
	}

	// The share of the place that differs, from 0 to 1.
	float ChangedShare(const Rect &place, const Pixels &first, const Pixels &other)
	{
		constexpr int VISIBLE_DIFFERENCE = 40;
		const int left = max(int(place.left), 0);
		const int right = min(int(place.right), first.width);
		// Places count upwards from the lower edge, rows of a picture downwards from the upper
		// one: in a picture 720 high, a place from 650 to 700 covers the rows 20 to 69.
		const int top = max(first.height - int(place.top), 0);
		const int bottom = min(first.height - int(place.bottom), first.height);

		int changed = 0;
		for(int y = top; y < bottom; ++y) {
			for(int x = left; x < right; ++x) {
				const size_t i = size_t(y) * size_t(first.width) + size_t(x);
				changed += LegibilityReport::DifferenceOf(first.data[i], other.data[i]) > VISIBLE_DIFFERENCE;
			}
		}
		// The area is what is left after clamping to the picture, so parts off the screen do not
		// lower the share. For a place wholly outside, nothing is counted and the result is 0.
		return float(changed) / float(max((right - left) * (bottom - top), 1));
	}

	// The edges of the screen that cut the hero off.
	vector<Text> EdgesThatCut(const Pixels &alone, const Pixels &without)
	{
		// A tip that just touches an edge is whole.
		constexpr float EDGE = 2, WIDTH_OF_TIP = 12;
		const float width = float(alone.width), height = float(alone.height);
		// The share times the strip's length is about how many pixels of the edge the hero
		// touches. If 30 of 1280 columns differ in both rows, that is 60 / 2560 * 1280 = 30, which
		// is more than a tip.
		auto cuts = [&](const Rect &edge) { return ChangedShare(edge, alone, without) * max(edge.Width(), edge.Height()) > WIDTH_OF_TIP; };
		vector<Text> edges;
		if(cuts({0, height - EDGE, width, height}))
			edges.push_back("upper");
		if(cuts({0, 0, EDGE, height}))
			edges.push_back("left");
		if(cuts({width - EDGE, 0, width, height}))
			edges.push_back("right");
		return edges;
	}
}

void HeroReport::Inspect(Stage &stage)
{
	constexpr float LOOK_SECONDS = 0.25f;
	constexpr float MOMENT_SECONDS = 0.75f;
	// Less than this only touches the air around the letters.
	constexpr float TOUCHING_SHARE = 0.08f;
	secondsToNextLook -= Time::WholeFrameTime();
	if(secondsToNextLook > 0 || !stage.window)
		return;
	secondsToNextLook = LOOK_SECONDS;

	// Both maps start empty in each look, and only what is wrong again takes over its old time.
	// The early returns below therefore reset all times.
	auto before = exchange(overlapSeconds, {});
	auto cutBefore = exchange(cutSeconds, {});
	Ref<TableShow> show = ShowOnStage();
	const vector<Ref<Image>> hero = FindHero();
	// The hero is also empty when there is no show, so `show` is not null after this.
	if(hero.empty())
		return;
	auto texts = TextsBeside(show, stage);
	// Pictures take long.
	const Rect heroPlace = PlaceOf(hero);
	erase_if(texts, [&](const auto &text) { return !WithRim(text.second.place).Overlaps(heroPlace); });
	const Vec2 screen = Screen::Pixels();
	// Weapons may come from above.
	const bool isWeapon = !dynamic_cast<const BossPresentation *>(show.Get());
	// The lower edge does not count, here or in EdgesThatCut.
	const bool isWhole = isWeapon || (heroPlace.left > 0 && heroPlace.right < screen.x && heroPlace.top < screen.y);
	if(texts.empty() && isWhole)
		return;
	const auto [alone, without] = TakePicturesOf(hero, stage);

	for(const Text &edge : isWhole ? vector<Text>() : EdgesThatCut(alone, without)) {
		// An edge that was fine in the last look starts from 0. The time grows by 0.25 a look, so
		// the fourth look in a row, with 1.0, is the first above 0.75.
		cutSeconds[edge] = cutBefore[edge] + LOOK_SECONDS;
		if(cutSeconds[edge] > MOMENT_SECONDS)
			faults[show->node->Path() + edge].description = show->node->name + ": the " + edge + " edge of the screen cuts off its hero";
	}

	for(const auto &[node, label] : texts) {
		const float share = ChangedShare(WithRim(label.place), alone, without);
		// A text skipped here gets no entry in overlapSeconds, so its time begins anew.
		if(share < TOUCHING_SHARE)
			continue;
		overlapSeconds[node] = before[node] + LOOK_SECONDS;
		if(overlapSeconds[node] <= MOMENT_SECONDS)
			continue;
		// Nodes with the same path share one entry, which keeps the greatest share. Faults of
		// edges have the edge's name after the show's path, and their share stays 0.
		Overlap &worst = faults[node->Path()];
		const Text wrong = Texts::Format("{0:F0}% of it lie over the show's hero: ", share * 100) + label.text;
		if(share > worst.share)
			worst = {share, TemplatePart::Describe(*node, wrong)};
	}
}

vector<Ref<Image>> HeroReport::FindHero()
{
	Ref<TableShow> show = ShowOnStage();
	return show ? HeroOf(*show) : vector<Ref<Image>>();
}

Text HeroReport::TakeFaults()
{
	Text report;
	// The map is sorted by its keys, so the order of the lines does not depend on when the faults
	// were found. The exchange empties it, but the times go on: an overlap that lasts is reported
	// again after the next look.
	for(const auto &[path, worst] : exchange(faults, {}))
		report += worst.description + "\n";
	return report;
}
}
