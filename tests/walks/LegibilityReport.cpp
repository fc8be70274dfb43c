#include "LegibilityReport.h"

#include "TemplatePart.h"
#include "client/fish/effects/TableShow.h"
#include "client/player/TableSeat.h"
#include "client/ui/tips/FreePlace.h"
#include "engine/core/Format.h"
#include "engine/system/Screen.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/LegibilityCheck.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Widget.h"
#include "tests/stage/ScopedValue.h"
#include "tests/stage/Stage.h"

#include <regex>

using namespace std;

namespace Rivu {
namespace {
	constexpr float MOMENT_SECONDS = 0.75f;
	// What a walk's picture shows counts as soon as it stands still.
	constexpr float PICTURE_SECONDS = 0.15f;
	// The smallest readable font: its capitals are 1.2 mm high on a phone of 6.1 inches.
	constexpr float MIN_FONT_SIZE = 17;
	constexpr float MIN_CONTRAST = 3;
	// So many units more than there is room for are not seen.
	constexpr float MAX_EXCESS = 3;
	// Damage to beasts is shown as a negative number.
	const regex LOSSES("sea/damage$|beast_lose_hp/hp$|forge/failed/lost/");
	// The names of players who have not chosen one.
	const regex NAMES("\\bPlayer[0-9]+\\b");
	const Text NO_WORDS_FAULT = "no words, but a key, a number gone wrong or a gap that nobody fills";
	// A key without a text, an unfilled placeholder, or the result of a wrong calculation.
	const regex NO_WORDS("^[a-z]+(_[a-z0-9]+)+$|\\{\\d|\\b(nan|inf|null)\\b|(^|[ x])-\\d[\\d.,]*($|[^\\d.,%])");

	// 472223:15:01 and 19675d 23h: the time since 1970.
	const regex MOMENT("(^|[^\\d,.])(\\d{6,}:\\d\\d:\\d\\d|\\d{5,}(d|天) )");

	// At the edge of a list or of the screen the player scrolls the node nearer first.
	bool IsCutOff(const TouchArea &area, Vec2 middle, float least)
	{
		Rect seen{max(area.mask.left, 0.f), max(area.mask.bottom, 0.f), min(area.mask.right, Screen::Pixels().x),
			min(area.mask.top, Screen::Pixels().y)};
		return min({middle.x - seen.left, seen.right - middle.x, middle.y - seen.bottom, seen.top - middle.y}) < least;
	}

	struct Widths {
		float text = 0, button = 0;
	};

	// In units, for a text that stands in the middle of a button.
	Widths WidthsOnButton(const LabelBase &text)
	{
		Ref<Button> button = text.node->FindAbove<Button>();
		if(!button)
			return {};
		const Node &node = *button->node;
		const Vec2 size = node.WholeSize();
		const Vec2 from = Touch::ToScreen(node, node.pivot * size * -1), to = Touch::ToScreen(node, (Vec2{1, 1} - node.pivot) * size);
		const Rect letters = LegibilityReport::PlaceOf(text);
		// The name of a picture may stand below it, and be wider.
		const bool isInMiddle = abs(letters.Centre().y - (from.y + to.y) / 2) < (to.y - from.y) / 4;
		return isInMiddle ? Widths{letters.Width() / Screen::PixelsPerUnit(), (to.x - from.x) / Screen::PixelsPerUnit()} : Widths();
	}

	bool ShowsPicture(const Node &node)
	{
		constexpr float MIN_ALPHA = 0.5f;
		const Ref<Image> picture = node.Get<Image>();
		float alpha = picture ? picture->color.a : 0;
		for(const Node *above = &node; above; above = above->Parent().Get()) {
			if(const Ref<CanvasGroup> group = above->Get<CanvasGroup>())
				alpha *= group->alpha;
		}
		return alpha > MIN_ALPHA;
	}

	Rect PixelsOf(const Node &node)
	{
		const Vec2 size = node.WholeSize();
		const Vec2 from = Touch::ToScreen(node, node.pivot * size * -1), to = Touch::ToScreen(node, (Vec2{1, 1} - node.pivot) * size);
		return {min(from.x, to.x), min(from.y, to.y), max(from.x, to.x), max(from.y, to.y)};
	}

	// How many units a text reaches over the edges of the plates on which it stands. A bar below it may be filled only in part, so the
	// widest plate counts; what stands on an icon may be wider.
	float OverhangOf(const LabelBase &text)
	{
		constexpr float MAX_HEIGHT_OF_LETTERS = 3.5f, MIN_FLATNESS = 1.5f;
		const Rect letters = LegibilityReport::PlaceOf(text);
		const Vec2 middle = letters.Centre();
		optional<float> least;
		auto standOn = [&](const Node &node) {
			const Rect plate = PixelsOf(node);
			const bool isBelow = plate.left < middle.x && middle.x < plate.right && plate.bottom < middle.y && middle.y < plate.top;
			if(!isBelow || plate.Height() > letters.Height() * MAX_HEIGHT_OF_LETTERS || !node.IsActive() || !ShowsPicture(node))
				return;
			if(plate.Width() < plate.Height() * MIN_FLATNESS)
				least = 0;
			else
				least = min(least.value_or(letters.Width()), max(plate.left - letters.left, letters.right - plate.right));
		};

		for(Ref<Node> node = text.node, parent = node->Parent(); parent; node = parent, parent = node->Parent()) {
			for(Ref<Node> neighbour : parent->Children()) {
				if(neighbour == node)
					break;
				standOn(*neighbour);
			}
			standOn(*parent);
			if(parent->Get<Image>())
				break;
		}
		return least.value_or(0) / Screen::PixelsPerUnit();
	}

	// Texts on a pressed button are a little smaller.
	float PressedScale(const Node &node)
	{
		float size = node.effectScale;
		for(Ref<Node> above = node.Parent(); above; above = above->Parent())
			size *= min(above->effectScale, 1.f);
		return size;
	}

	// The wins of other players, and a second show of the player, are small on purpose.
	bool IsNeighbours(const Node &node)
	{
		Ref<TableShow> show = node.FindAbove<TableShow>();
		return (show && (show->IsInBubble() || TableSeat::IsOthersSeat(show->seatId()))) || node.Path().find("/others/") != Text::npos;
	}

	// The camera covers one side, up to the safe area, and the corners are round. The rectangle shrinks a little first, since few things
	// fill their corners.
	bool IsHidden(const Rect &place)
	{
		constexpr float CORNER_FACTOR = 1.5f, INNER_SHARE = 0.8f;
		const float camera = Screen::SafeArea().left;
		const float corner = camera * CORNER_FACTOR;
		const Vec2 screen = Screen::Pixels();
		const Vec2 middle = place.Centre();
		const Vec2 half = Vec2{place.Width(), place.Height()} * (INNER_SHARE / 2);

		const float outer = Screen::GetOrientation() == Screen::LANDSCAPE_RIGHT ? screen.x - middle.x : middle.x;
		if(outer - half.x < camera)
			return true;

		const float x = min(middle.x, screen.x - middle.x) - half.x;
		const float y = min(middle.y, screen.y - middle.y) - half.y;
		return x < corner && y < corner && hypot(corner - x, corner - y) > corner;
	}

	// The contrast for human eyes: 1 for equal colours, 21 for black and white.
	float Contrast(uint32_t a, uint32_t b)
	{
		static const auto shares = [] {
			array<float, 256> all;
			for(size_t i = 0; i < all.size(); ++i)
				all[i] = pow((float(i) / 255 + 0.055f) / 1.055f, 2.4f);
			return all;
		}();
		auto light = [](uint32_t c) {
			return 0.05f + 0.2126f * shares[c & 255] + 0.7152f * shares[c >> 8 & 255] + 0.0722f * shares[c >> 16 & 255];
		};
		const float first = light(a);
		const float second = light(b);
		return max(first, second) / min(first, second);
	}

	// The contrast that three quarters of the letters have to the pixels beside them. The other picture shows the letters in another
	// colour; where that changes less than `change`, something covers them.
	optional<float> ContrastOf(const Rect &place, const Pixels &picture, const Pixels &other, float change)
	{
		constexpr int NEIGHBOUR_PIXELS = 3;
		constexpr float CHANGED_SHARE = 0.7f;
		constexpr size_t MIN_PIXELS = 10;

		const int left = max(int(place.left), NEIGHBOUR_PIXELS);
		const int right = min(int(place.right) + 1, picture.width - NEIGHBOUR_PIXELS);
		const int top = max(picture.height - int(place.top) - 1, NEIGHBOUR_PIXELS);
		const int bottom = min(picture.height - int(place.bottom), picture.height - NEIGHBOUR_PIXELS);

		auto index = [&](int x, int y) { return size_t(y) * size_t(picture.width) + size_t(x); };
		auto changed = [&](int x, int y) { return LegibilityReport::DifferenceOf(picture.data[index(x, y)], other.data[index(x, y)]); };

		int greatestChange = 0;
		for(int y = top; y < bottom; ++y) {
			for(int x = left; x < right; ++x)
				greatestChange = max(greatestChange, changed(x, y));
		}
		if(float(greatestChange) < change * 255 * CHANGED_SHARE)
			return {};

		vector<float> contrasts;
		for(int y = top; y < bottom; ++y) {
			for(int x = left; x < right; ++x) {
				if(changed(x, y) < greatestChange * 9 / 10)
					continue;
				float contrast = 0;
				for(int v = y - NEIGHBOUR_PIXELS; v <= y + NEIGHBOUR_PIXELS && contrast < MIN_CONTRAST; ++v) {
					for(int u = x - NEIGHBOUR_PIXELS; u <= x + NEIGHBOUR_PIXELS && contrast < MIN_CONTRAST; ++u) {
						if(changed(u, v) < greatestChange / 3)
							contrast = max(contrast, Contrast(picture.data[index(x, y)], picture.data[index(u, v)]));
					}
				}
				if(contrast > 0)
					contrasts.push_back(contrast);
			}
		}

		if(contrasts.size() < MIN_PIXELS)
			return {};
		auto quarter = contrasts.begin() + ptrdiff_t(contrasts.size() / 4);
		ranges::nth_element(contrasts, quarter);
		return *quarter;
	}
}

LegibilityReport::LegibilityReport()
{
	LegibilityCheck::onDrawn = [this](const LabelBase &text, float fontSize, float excessWidth) {
		InspectText(text, fontSize, excessWidth);
	};
}

LegibilityReport::~LegibilityReport() { LegibilityCheck::onDrawn = nullptr; }

void LegibilityReport::CompareColors(const Pixels &picture, Stage &stage)
{
	struct Look {
		Ref<LabelBase> text;
		Text path;
		Color color;
		SharedList<Color> shades;
		float change = 0;
	};

	vector<Look> looks;
	// Each text that stands still, and how many touch areas lie below it.
	vector<pair<Ref<LabelBase>, size_t>> still;
	const ScopedValue onDrawn(LegibilityCheck::onDrawn, [&](const LabelBase &text, float, float) {
		const Text path = text.node->Path();
		Appearance &appearance = texts[text.node];
		JudgeAfter(PICTURE_SECONDS, *text.node, appearance);
		const bool isStill = appearance.seconds > MOMENT_SECONDS;
		if(isStill)
			still.emplace_back(text.node->Get<LabelBase>(), stage.painter.TouchAreas().size());
		if(isStill && !compared.contains(path))
			looks.push_back({text.node->Get<LabelBase>(), path, text.color, text.shades});
	});
	stage.painter.Paint();
	LegibilityCheck::onDrawn = nullptr;
	for(const auto &[text, areasBelow] : still)
		FindCover(*text, span(stage.painter.TouchAreas()).subspan(areasBelow));

	if(!looks.empty()) {
		for(Look &look : looks) {
			Color now = look.color * (look.shades.Size() ? look.shades.At(0) : Color());
			const float other = now.r + now.g + now.b > 1.5f ? 0 : 1;
			look.change = max({abs(now.r - other), abs(now.g - other), abs(now.b - other)});
			look.text->color = {other, other, other, look.color.a};
			look.text->shades = {};
		}
		stage.painter.Paint();
		stage.window->Show(stage.painter);
		const Pixels changed = stage.window->Picture();

		for(const Look &look : looks) {
			tie(look.text->color, look.text->shades) = tie(look.color, look.shades);
			optional<float> contrast = ContrastOf(PlaceOf(*look.text), picture, changed, look.change);
			if(contrast)
				compared.insert(look.path);
			if(contrast && *contrast < MIN_CONTRAST) {
				Report(*look.text->node, Texts::Format("its contrast to the background is {0:F1}, and 3 is enough", *contrast),
					look.text->text);
			}
		}
	}
}

// A button beside a text, or beside the plate on which it stands, must not lie half over it. One that covers it wholly is a lid.
void LegibilityReport::FindCover(const LabelBase &text, span<const TouchArea> above)
{
	constexpr float MIN_SHARE = 0.25f, LID_SHARE = 0.9f;
	const Ref<Node> plate = text.node->Parent();
	const Rect letters = PlaceOf(text);
	for(const TouchArea &area : above) {
		auto *widget = dynamic_cast<Widget *>(area.owner.Get());
		if(!widget || !dynamic_cast<ClickHook *>(widget) || !widget->IsInteractable() || !ShowsPicture(*widget->node))
			continue;
		const Ref<Node> parent = widget->node->Parent();
		if(!plate || widget->node == plate || (parent != plate && parent != plate->Parent()))
			continue;
		const Rect button = area.OnScreen();
		const float width = min(letters.right, button.right) - max(letters.left, button.left);
		const float height = min(letters.top, button.top) - max(letters.bottom, button.bottom);
		const float share = width > 0 && height > 0 ? width * height / (letters.Width() * letters.Height()) : 0;
		if(share > MIN_SHARE && share < LID_SHARE)
			Report(*text.node, "the button " + widget->node->name + " lies over it", text.text);
	}
}

void LegibilityReport::Inspect(const Stage &stage)
{
	if(Screen::SafeArea().left == 0)
		return;

	for(const TouchArea &area : stage.painter.TouchAreas()) {
		if(auto *widget = dynamic_cast<Widget *>(area.owner.Get());
			widget && dynamic_cast<ClickHook *>(widget) && widget->IsInteractable()) {
			Vec3 a = area.place * Vec3{area.drawn.left, area.drawn.bottom, 0};
			Vec3 b = area.place * Vec3{area.drawn.right, area.drawn.top, 0};
			InspectPlace(widget->node, {min(a.x, b.x), min(a.y, b.y), max(a.x, b.x), max(a.y, b.y)}, "a button");
		}
	}
}

Text LegibilityReport::TakeFaults()
{
	Text report;
	for(const auto &[key, fault] : exchange(faults, {}))
		report += fault + "\n";
	return report;
}

void LegibilityReport::Report(const Node &node, const Text &wrong, const Text &words)
{
	// To find the template's line takes longer than a frame.
	if(const auto [fault, isNew] = faults.try_emplace({node.Path(), wrong.substr(0, wrong.find_first_of("0123456789"))}); isNew)
		fault->second = TemplatePart::Describe(node, wrong + ": " + words);
}

Text LegibilityReport::FindCramped(const ScenePainter &painter)
{
	// The size for a finger, in units.
	constexpr float FINGER_SIZE = 70;
	// The size that is enough for a button beside another, or at the edge of a list.
	constexpr float MIN_BUTTON_SIZE = 45;
	Text report;
	for(const TouchArea &area : painter.TouchAreas()) {
		auto *widget = dynamic_cast<Widget *>(area.owner.Get());
		if(!widget || !dynamic_cast<ClickHook *>(widget) || !widget->IsInteractable())
			continue;

		Ref<Node> node = widget->node;
		const Vec2 size = node->WholeSize();
		const Vec2 middle = Touch::ToScreen(*node, {(0.5f - node->pivot.x) * size.x, (0.5f - node->pivot.y) * size.y});
		if(Touch::ClickTargetAt(middle) != node || IsCutOff(area, middle, MIN_BUTTON_SIZE / 2 * Screen::PixelsPerUnit()))
			continue;

		bool hasNeighbour = false;
		auto reach = [&](Vec2 direction) {
			for(float distance = 0; distance < FINGER_SIZE / 2; ++distance) {
				const Vec2 at = middle + direction * distance * Screen::PixelsPerUnit();
				Ref<Node> met = Touch::ClickTargetAt(at);
				if(met == node)
					continue;
				hasNeighbour |= (met && met->Get<Widget>()) || at.x <= max(area.mask.left, 0.f) || at.y <= max(area.mask.bottom, 0.f) ||
					at.x >= min(area.mask.right, Screen::Pixels().x) || at.y >= min(area.mask.top, Screen::Pixels().y);
				return distance;
			}
			return FINGER_SIZE / 2;
		};

		const float width = reach({-1, 0}) + reach({1, 0});
		const float height = reach({0, -1}) + reach({0, 1});
		if(min(width, height) < (hasNeighbour ? MIN_BUTTON_SIZE : FINGER_SIZE - 2)) {
			report += TemplatePart::Describe(*node, Texts::Format("a finger has {0:F0} x {1:F0} units for this button", width, height)) +
				"\n";
		}
	}
	return report;
}

Rect LegibilityReport::PlaceOf(const LabelBase &text) { return FreePlace::LettersOf(text); }

int LegibilityReport::DifferenceOf(uint32_t pixel, uint32_t other)
{
	// Most pixels of two pictures are the same.
	if(pixel == other)
		return 0;
	int greatest = 0;
	for(int shift = 0; shift < 24; shift += 8)
		greatest = max(greatest, abs(int(pixel >> shift & 255) - int(other >> shift & 255)));
	return greatest;
}

void LegibilityReport::InspectText(const LabelBase &text, float fontSize, float excessWidth)
{
	Appearance &appearance = texts[text.node];
	if(appearance.text != text.text)
		appearance = {text.text};
	// A text that grows or shrinks cannot be read yet.
	if(abs(fontSize - appearance.fontSize) > 0.1f) {
		appearance.fontSize = fontSize;
		appearance.seconds = 0;
	}
	else
		appearance.seconds += Time::WholeFrameTime();
	appearance.excessWidth = excessWidth;

	// A key in place of words is one in any moment.
	if(appearance.text.starts_with("string_"))
		Report(*text.node, NO_WORDS_FAULT, appearance.text);
	JudgeAfter(MOMENT_SECONDS, *text.node, appearance);
	if(Screen::SafeArea().left > 0 && !text.text.empty())
		InspectPlace(text.node, PlaceOf(text), text.text);
}

void LegibilityReport::JudgeAfter(float seconds, const Node &node, Appearance &appearance)
{
	if(appearance.seconds > seconds && !appearance.isJudged) {
		appearance.isJudged = true;
		Judge(node, appearance);
	}
}

void LegibilityReport::Judge(const Node &node, const Appearance &appearance)
{
	const LabelBase &label = *node.Get<LabelBase>();
	auto report = [&](const Text &wrong) { Report(node, wrong, appearance.text); };
	if(regex_search(appearance.text, NO_WORDS) && !regex_search(node.Path(), LOSSES))
		report(NO_WORDS_FAULT);
	if(regex_search(appearance.text, MOMENT))
		report("a moment stands there in place of the time that is left");
	if(regex_search(appearance.text, NAMES) && !label.isPlain)
		report("a name is read as markup, and not with ShowPlain");
	if(appearance.fontSize > 1 && appearance.fontSize < MIN_FONT_SIZE * PressedScale(node) - 0.2f && !IsNeighbours(node))
		report(Texts::Format("its letters have the size {0:F1}, and from {1:F0} on they can be read", appearance.fontSize, MIN_FONT_SIZE));
	if(const Widths widths = WidthsOnButton(label); widths.text > widths.button + MAX_EXCESS)
		report(Texts::Format("the text is {0:F0} wide, and its button {1:F0}", widths.text, widths.button));
	if(const float overhang = OverhangOf(label); overhang > MAX_EXCESS)
		report(Texts::Format("the text reaches {0:F0} over the edge of its plate", overhang));
	if(const float width = node.WholeSize().x; appearance.excessWidth > MAX_EXCESS && width > 0 && label.smallest > 0)
		report(Texts::Format("the text is {0:F0} wider than its place, which has {1:F0}", appearance.excessWidth, width));
}

void LegibilityReport::InspectPlace(Ref<Node> node, const Rect &place, const Text &what)
{
	const Vec2 screen = Screen::Pixels();
	const Vec2 middle = place.Centre();
	const bool isThere = middle.x > 0 && middle.y > 0 && middle.x < screen.x && middle.y < screen.y;

	// A horizontal list can be scrolled nearer, and very wide things are backgrounds.
	Ref<ScrollView> list = node->FindAbove<ScrollView>();
	if(!isThere || place.Width() > screen.x / 2 || (list && list->horizontal) || !IsHidden(place)) {
		hidden.erase(node);
		return;
	}

	auto &[at, seconds] = hidden[node];
	seconds = at == place ? seconds + Time::WholeFrameTime() : 0;
	at = place;
	if(seconds > MOMENT_SECONDS)
		Report(*node, "the phone's camera or corner hides it", what);
}
}
