/*
 * Finds out what hides the sums, the player's cannon and the hero of a show, and which texts lie
 * on small fish. Every 0.2 seconds a look goes through the drawn graphics and sorts out covers by
 * their boxes and by how long they have stayed, which is cheap. Only what passes is measured:
 * pictures with and without the covers, and with and without the covered thing, are compared pixel
 * by pixel. Seconds are kept by node and faults by pairs of names or paths, until TakeFaults hands
 * the faults out.
 */
#include "CoverReport.h"

#include "HeroReport.h"
#include "LegibilityReport.h"
#include "Picture.h"
#include "TemplatePart.h"
#include "client/fish/effects/AmountLabel.h"
#include "client/fish/effects/TableDimmer.h"
#include "client/fish/effects/TableShow.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/panels/Bankrupt.h"
#include "client/fish/panels/GameUIMenu.h"
#include "client/fish/panels/PlayerInfoDock.h"
#include "client/fish/places/FocusAreas.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/seats/Player.h"
#include "client/fish/seats/PlayerBattery.h"
#include "client/fish/table/Game.h"
#include "client/tables/FishTables.h"
#include "client/ui/docks/Dock.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/tips/FreePlace.h"
#include "client/ui/tips/NoticePlace.h"
#include "client/ui/windows/UI.h"
#include "engine/core/Format.h"
#include "engine/system/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/LegibilityCheck.h"
#include "engine/ui/Mask.h"
#include "tests/stage/ScopedValue.h"
#include "tests/stage/Stage.h"

#include <ranges>
#include <regex>

using namespace std;

namespace Rivu {
namespace {
	// Each look adds LOOK_SECONDS to a cover's time, so a cover counts from its third look in a
	// row: 0.4 is not more than 0.55, but 0.6 is.
	constexpr float LOOK_SECONDS = 0.2f, MOMENT_SECONDS = 0.55f;

	// What the player looks at: a sum, the cannon, the hero of a show.
	struct Watched {
		// The node by which it is told.
		Ref<Node> node = nullptr;
		Text name;
		vector<Drawn> parts = {};
		bool isOwn = true;
		// The share that may be covered, from 0 to 1.
		float tolerance = 0.15f;
	};

	// A sum has at least three characters from its first digit on, without the final letter:
	// "+300", "1,250" and "1.5K" match, "25", "x25" and "12K" do not.
	bool IsSum(const Text &text)
	{
		static const regex SUM("[+x]?\\d[\\d,.]{2,}[KMB]?");
		return regex_match(text, SUM);
	}

	// Whose sum that is; the player's own if nothing tells.
	bool IsOthers(const Node &node)
	{
		if(Ref<TableShow> show = node.FindAbove<TableShow>())
			return Game::IsOthersSeat(show->seatId());
		if(Ref<AmountLabel> amount = node.FindAbove<AmountLabel>())
			return Game::IsOthersSeat(amount->caught().seatId);
		if(Ref<SeatPrize> prize = node.FindAbove<SeatPrize>())
			return Game::IsOthersSeat(prize->seatId());
		if(Ref<Player> player = node.FindAbove<Player>())
			return Game::IsOthersSeat(player->seatId);
		// Sums that count as the player's own get the stricter check in Inspect: any graphic may
		// be their cover, while over another's sum only a sum counts.
		return false;
	}

	// A node counts as part of itself.
	bool IsPartOf(const Node &node, const Node &whole)
	{
		for(const Node *above = &node; above; above = above->Parent().Get()) {
			if(above == &whole)
				return true;
		}
		return false;
	}

	vector<Watched> FindWatched(const vector<Drawn> &all)
	{
		vector<Watched> watched;
		Watched cannon{.name = "the player's cannon", .tolerance = 0.08f};
		Watched hero{.name = "the hero of the player's show", .tolerance = 0.08f};
		const vector<Ref<Image>> heroParts = HeroReport::FindHero();
		for(const Drawn &drawn : all) {
			const Node &node = *drawn.graphic->node;
			// Labels end in this branch, so a text on the battery does not become a part of the
			// cannon. The remainder folds 359.5 degrees to -0.5, which still passes as upright.
			if(const auto *text = dynamic_cast<const LabelBase *>(drawn.graphic.Get())) {
				// The fields of a wheel are turned.
				if(IsSum(text->text) && abs(remainder(node.WorldEuler().z, 360.f)) < 1)
					watched.push_back({.node = text->node, .name = text->text, .parts = {drawn}, .isOwn = !IsOthers(node)});
				continue;
			}
			if(Ref<PlayerBattery> battery = node.FindAbove<PlayerBattery>(); battery && !IsOthers(node)) {
				cannon.node = battery->node;
				cannon.parts.push_back(drawn);
			}
			if(ranges::any_of(heroParts, [&](const Ref<Image> &part) { return part->node.Get() == &node; })) {
				hero.node = TableStage::CurrentShow();
				hero.parts.push_back(drawn);
			}
		}
		// Their nodes are set together with a part, so whatever has a node here also has the first
		// and last part that Inspect reads.
		for(const Watched &thing : {cannon, hero}) {
			if(thing.node)
				watched.push_back(thing);
		}
		return watched;
	}

	Pixels TakePicture(Stage &stage)
	{
		// No listener hears of these extra drawings, in some of which graphics are hidden.
		const ScopedValue onDrawn(LegibilityCheck::onDrawn, nullptr);
		return stage.TakePicture();
	}

	// Hides graphics for as long as it exists.
	class Hidden {
	public:
		explicit Hidden(const vector<Drawn> &all)
		{
			for(const Drawn &drawn : all)
				alphas.push_back({drawn.graphic, exchange(drawn.graphic->color.a, 0)});
		}

		~Hidden()
		{
			// The order matters when a graphic is listed twice: its true alpha was saved first and
			// 0 second, so going backwards puts the true one back last.
			for(const auto &[graphic, alpha] : views::reverse(alphas))
				graphic->color.a = alpha;
		}

		// A copy would set the alphas back a second time, when they may have changed again.
		Hidden(const Hidden &) = delete;

	private:
		vector<pair<Ref<Graphic>, float>> alphas;
	};

	// How many pixels differ there.
	int CountChanged(const Rect &place, const Pixels &first, const Pixels &other)
	{
		constexpr int VISIBLE_DIFFERENCE = 40;
		const int left = max(int(place.left), 0), right = min(int(place.right), first.width);
		// Places count upwards from the bottom, rows downwards from the top: in a picture 720
		// high, a place from 100 to 700 takes the rows 20 to 619. The limits keep the indices
		// inside the picture when a place reaches beyond the screen. Both pictures must have the
		// same size.
		const int top = max(first.height - int(place.top), 0), bottom = min(first.height - int(place.bottom), first.height);
		int changed = 0;
		for(int y = top; y < bottom; ++y) {
			for(int x = left; x < right; ++x) {
				const size_t i = size_t(y) * size_t(first.width) + size_t(x);
				changed += LegibilityReport::DifferenceOf(first.data[i], other.data[i]) > VISIBLE_DIFFERENCE;
			}
		}
		return changed;
	}

	// Those that come and go: buttons, seats and balances stay.
	vector<TableSpot> TextsOverSea(const vector<Drawn> &all)
	{
		vector<TableSpot> texts;
		// A show or a ribbon brings rays that fill the screen.
		if(!TableStage::IsFree() || TableStage::IsSceneShown() || NoticePlace::HasNotice(NoticePlace::RIBBON))
			return texts;
		for(const Drawn &drawn : all) {
			const Node &node = *drawn.graphic->node;
			if(!dynamic_cast<const LabelBase *>(drawn.graphic.Get()) || node.FindAbove<Player>() || node.FindAbove<PlayerInfoDock>() ||
				node.FindAbove<Button>() || node.FindAbove<Dock>())
				continue;
			const Ref<RectMask> mask = node.FindAbove<RectMask>();
			// Of a text in a mask, only the part inside the mask can lie on a fish.
			const Rect place = mask ? drawn.place.Intersection(Picture::PlaceOf(*mask->node)) : drawn.place;
			const Vec2 from = Position::Screen2UI({place.left, place.bottom}), to = Position::Screen2UI({place.right, place.top});
			texts.push_back({.owner = drawn.graphic->node, .at = (from + to) * 0.5f, .size = to - from});
		}
		return texts;
	}

	// Counts the pixels that change when the thing itself vanishes, since those are the ones where
	// it can be seen. The first picture has to be taken before the thing is hidden.
	int CountVisible(const Watched &thing, const Rect &place, Stage &stage)
	{
		const Pixels shown = TakePicture(stage);
		const Hidden hidden(thing.parts);
		return CountChanged(place, shown, TakePicture(stage));
	}

	// The share of the thing that these hide, from 0 to 1.
	float CoveredShare(const Watched &thing, const Rect &place, const vector<Drawn> &covers, Stage &stage)
	{
		// The thing is counted below its covers first, and then with the covers hidden: 300 pixels
		// of 1000 give a share of 0.7. This takes four pictures, which is why Inspect limits the
		// trials.
		const int visible = CountVisible(thing, place, stage);
		const Hidden hidden(covers);
		const int whole = CountVisible(thing, place, stage);
		return 1 - float(visible) / float(max(whole, 1));
	}
}

// Below a text, small fish hide as a whole: half of one would stick out.
void CoverReport::InspectFish(const vector<TableSpot> &texts)
{
	// Some fish only swim past a corner.
	constexpr float FILLED_RATIO = 0.8f, TOUCHING_SHARE = 0.08f, PASSING_SECONDS = 1.5f;
	// The map starts empty and is filled only with the pairs found now, so a pair that is missing
	// once starts again from 0.
	auto before = exchange(secondsOnFish, {});
	for(Ref<FishNode> fish : GameView::GetFishesInScreen()) {
		const FishView &view = *fish->view;
		const bool isInFront = view.node->localPos.z < 0;
		if(!Config::IsSmallFish(fish->fishResId()) || view.IsHidden() || view.isInShow() || view.IsFading() || isInFront)
			continue;
		TableSpot body = FocusAreas::BodyOf(*fish);
		body.size = body.size * FILLED_RATIO;
		for(const TableSpot &text : texts) {
			// The body has shrunk to 0.8 in both directions: a fish of 100 by 50 counts as 80 by
			// 40, and a text has to cover more than 256 of these 3200.
			if(body.CoveredArea(text.at, text.size) <= body.size.x * body.size.y * TOUCHING_SHARE)
				continue;
			const float seconds = secondsOnFish[fish->node][text.owner] = before[fish->node][text.owner] + LOOK_SECONDS;
			// That is the eighth look in a row, with 1.6 seconds.
			if(seconds > PASSING_SECONDS) {
				faults.try_emplace({fish->node->name, text.owner->Path()},
					TemplatePart::Describe(*text.owner, "half a fish sticks out below it"));
			}
		}
	}
}

void CoverReport::Inspect(Stage &stage)
{
	// Pictures take long.
	constexpr int MAX_TRIALS = 3;
	constexpr float TOUCHING_SHARE = 0.03f;
	secondsToNextLook -= Time::WholeFrameTime();
	if(secondsToNextLook > 0 || !stage.window || !UI::canvas() || !Game::playing())
		return;
	// The wait is set and not added to, so a long time without a table is not followed by a look
	// in every frame.
	secondsToNextLook = LOOK_SECONDS;

	// This stands before the return below, so an open window also sets the seconds of all covers
	// back to 0.
	auto before = exchange(coveredSeconds, {});
	if(NoticeQueue::IsWindowOpen())
		return;
	Picture picture;
	if(!picture.CutAtShade())
		InspectFish(TextsOverSea(picture.all));

	for(const Watched &thing : FindWatched(picture.all)) {
		// The place grows to the box around all parts, as a cannon or a hero is drawn in several.
		Rect place = thing.parts.front().place;
		for(const Drawn &part : thing.parts)
			place = Rect{min(place.left, part.place.left), min(place.bottom, part.place.bottom), max(place.right, part.place.right),
				max(place.top, part.place.top)};
		vector<Drawn> covers;
		bool isNew = false;
		// Goes backwards from the graphic drawn last and stops at the thing's last part, so only
		// what is drawn after all of its parts can be a cover.
		for(const Drawn &above : picture.all | views::reverse) {
			if(above.graphic == thing.parts.back().graphic)
				break;
			// Boxes are compared before any picture is taken: over a place of 200 by 50, a cover
			// must take more than 300 of the 10000.
			if(Picture::AreaOf(above.place.Intersection(place)) <= Picture::AreaOf(place) * TOUCHING_SHARE)
				continue;
			const Node &node = *above.graphic->node;
			const auto *text = dynamic_cast<const LabelBase *>(above.graphic.Get());
			// The other cannons stand where they are, "Out of coins" hangs on one, and the player has opened the menu or the panel of a
			// seat.
			if(IsPartOf(node, *thing.node) || node.FindAbove<Player>() || node.FindAbove<Bankrupt>() || node.FindAbove<GameUIMenu>() ||
				node.FindAbove<PlayerInfoDock>() || (!thing.isOwn && !(text && IsSum(text->text))))
				continue;
			const float seconds = before[thing.node][above.graphic->node] + LOOK_SECONDS;
			coveredSeconds[thing.node][above.graphic->node] = seconds;
			if(seconds > MOMENT_SECONDS) {
				covers.push_back(above);
				// A pair sets off a measurement three times at most, with the counts 0, 1 and 2.
				// Afterwards it still joins the covers, and is hidden with them when another pair
				// is new.
				isNew |= trials[{thing.node->Path(), node.Path()}]++ < MAX_TRIALS;
			}
		}
		if(!isNew)
			continue;
		// All covers are measured together, so each of them is told with the share that they hide
		// as a group.
		const float share = CoveredShare(thing, place, covers, stage);
		if(share < thing.tolerance)
			continue;
		Text seenIn;
		if(!pictureFile.empty()) {
			const Text file = pictureFile + "-" + to_string(++pictureCount) + ".png";
			// The covers are visible again by now, so this picture shows the screen as the player
			// sees it.
			TakePicture(stage).Save(file);
			seenIn = ", see " + file;
		}
		for(const Drawn &above : covers) {
			const Text wrong = Texts::Format("it covers {0:F0}% of ", share * 100) + thing.name + " (" + thing.node->Path() + ")" + seenIn;
			faults.try_emplace({thing.node->Path(), above.graphic->node->Path()}, TemplatePart::Describe(*above.graphic->node, wrong));
		}
	}
}

Text CoverReport::TakeFaults()
{
	Text report;
	// Only the faults are emptied. The trials stay, so their limit holds for as long as this
	// object lives. The lines come in the order of the paths, not of time.
	for(const auto &[paths, fault] : exchange(faults, {}))
		report += fault + "\n";
	return report;
}
}
