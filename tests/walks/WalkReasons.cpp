// Why a step has failed: who hides or covers a node, and what is there in place of what was expected.
#include "SourceSearch.h"
#include "TemplatePart.h"
#include "Walk.h"
#include "client/View.h"
#include "client/ui/docks/Dock.h"
#include "client/ui/windows/Popup.h"
#include "sandbox/account/TestSettings.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr size_t MAX_PLACES = 3;

	// "client/store/Gift.cpp:12 or client/store/Store.cpp:7"; empty for many places, of which nobody could say the right one.
	Text PlacesIfFew(const vector<Text> &places) { return places.size() > MAX_PLACES ? "" : Texts::Join(places, " or "); }

	// What is left of a text without its signs, blanks and capitals.
	Text LettersOf(const Text &text)
	{
		Text letters = Texts::Lower(text);
		// "Lit: 2 of 7" becomes lit2of7. Negative bytes, which belong to letters beyond ASCII,
		// stay, and isalnum must not be given them.
		erase_if(letters, [](char c) { return c >= 0 && !isalnum(c); });
		return letters;
	}

	Text PlaceOf(const Node &node)
	{
		const optional<TemplatePart> part = TemplatePart::Of(node);
		return part ? part->Place() : "made by the code, " + node.Path();
	}

	// Tells which lines of its class would close a window.
	Text ClosersOf(const Node &window)
	{
		// The components are asked in order, and one whose class closes at no place or at more
		// than MAX_PLACES is passed over.
		for(Ref<Component> component : window.GetAll<Component>()) {
			if(const Text places = PlacesIfFew(SourceSearch::CallsBy(Class::Of(*component), "CloseWindow()")); !places.empty())
				return "; it closes at " + places;
		}
		return "";
	}

	// The line of a class above the node that shows and hides it.
	Text SwitchFor(const Node &node)
	{
		// The search begins with the parent and climbs, so the nearest class that switches the
		// node by its name is the one told.
		for(Ref<Node> above = node.Parent(); above; above = above->Parent()) {
			for(Ref<Component> component : above->GetAll<Component>()) {
				if(const Text place = SourceSearch::SwitchOf(Class::Of(*component), node.name); !place.empty())
					return place;
			}
		}
		return "";
	}

	// Why a side button is missing: its class has not shown it yet. Empty for all other names.
	Text WhyNotDocked(const Text &button)
	{
		for(Ref<Dock> dock : SceneRoots::Scene().FindAll<Dock>(WITH_HIDDEN)) {
			if(dock->templateName != button || dock->visible)
				continue;
			const Class &type = Class::Of(*dock);
			vector<Text> places = SourceSearch::CallsBy(type, "SetVisible(");
			ranges::move(SourceSearch::CallsBy(type, " Show()"), back_inserter(places));
			// rfind gives npos for a name without a point, and adding 1 makes it 0, so the whole
			// name stays.
			return button + " is a side button, which " + type.Name().substr(type.Name().rfind('.') + 1) +
				" does not show now: " + PlacesIfFew(places);
		}
		return "";
	}

	// Climbs to the nearest node that is switched off, which may be the node itself, and tells
	// what decides on it: first the line in the template, then the code that switches it, and
	// otherwise only that the code has hidden it. An empty text means that no node on the way up
	// is switched off.
	Text WhyHidden(Ref<Node> node)
	{
		Ref<Node> hidden = node;
		while(hidden && hidden->IsActive())
			hidden = hidden->Parent();
		if(!hidden)
			return "";

		const Text what = node->name + " is hidden" + (hidden == node ? "" : " with " + hidden->name + " above it") + ": ";
		const optional<TemplatePart> part = TemplatePart::Of(*hidden);
		const Text switchPlace = SwitchFor(*hidden);
		if(part && part->hidingLine) {
			const Text hider = what + "active: false in " + part->file + ":" + to_string(part->hidingLine);
			return hider + (switchPlace.empty() ? "" : ", until " + switchPlace + " shows it");
		}
		if(!switchPlace.empty())
			return what + switchPlace + " decides on it";
		return what + "the code has hidden it" + (part ? ", and not " + part->Place() : "");
	}
}

// Adds to the failure what is known about each value of the step, in the order of the pattern. A
// step that no command matches keeps its failure as it is, apart from the remark on the reels.
Text Walk::ExplainFailure(const Text &step, const Text &failure)
{
	smatch values;
	const Command *command = CommandOf(step, values);
	Text explained = failure;
	for(const auto &[kind, value] : command ? KindsAndValuesIn(command->pattern, values) : vector<pair<Text, Text>>()) {
		const Text reason = ReasonFor(kind, value, failure);
		// "btnTake is hidden: .." says all that "btnTake is not there" does.
		if(!reason.empty())
			explained = explained == value + " is not there" ? reason : explained + ": " + reason;
	}
	// server is looked at only when remoteAddress is empty, so the order of the tests matters.
	const bool isByChance = ActiveScene() == "slotsGame" && remoteAddress.empty() && !server->account.Find(TestSettings::TOUR);
	return explained + (isByChance ? "; the reels stop by chance, unless the walk begins with given tour yes" : "");
}

// Picks the question by the kind of the value and by how things stand now. A state that holds by
// now, or a node that is found, falls through to PlaceOfFound.
Text Walk::ReasonFor(const Text &kind, const Text &value, const Text &failure)
{
	if(kind == "STATE" && !Holds(value))
		return WhyNot(value);
	if((kind == "NODE" || kind == "PLACE") && isalpha(value[0]) && !value.starts_with("fish") && !Find(value))
		return WhyNotThere(value);
	if(kind == "WORDS")
		return PlaceOfText(value);
	// A covered node is recognised by the words "it lies below", so they must stay the same where
	// the failure is written.
	return PlaceOfFound(value, failure.starts_with("it lies below"));
}

// The place of the text that "expect text time 01:00:00" has read.
Text Walk::PlaceOfText(const Text &words) const
{
	Ref<LabelBase> text = UppermostTextOf(words.substr(0, words.find(' ')));
	return text ? PlaceOf(*text->node) : "";
}

// The place of a node that the step has found, or of what covers it.
Text Walk::PlaceOfFound(const Text &value, bool isCovered) const
{
	const Text name = value.substr(0, value.find_first_of(" ."));
	Ref<Node> node = isalpha(name[0]) ? Find(name) : nullptr, above;
	if(!node || !isCovered)
		return node ? PlaceOf(*node) : "";
	auto belongsToIt = [&](const TouchArea &area) { return area.owner && IsPartOf(area.owner->node, node); };
	// One area of the node or of a part inside it is enough. With none, the painter has nothing of
	// it to touch yet, and asking what lies above it would tell nothing.
	if(ranges::none_of(stage.painter.TouchAreas(), belongsToIt))
		return name + " is not drawn yet: wait 0.5s";
	return Finger::Reach(node, above) || !above ? "" : PlaceOf(*above);
}

// The states are those of Holds.
Text Walk::WhyNot(const Text &state)
{
	// min keeps substr within the text: for settled, kind is the whole word and rest is empty.
	const size_t space = min(state.find(' '), state.size());
	const Text kind = state.substr(0, space), rest = state.substr(min(space + 1, state.size()));
	if(state == "settled" || state == "quiet")
		return "";
	if(kind == "fish" && !rest.empty())
		return WhyNoFish(atoi(rest.c_str()));
	if(rest.empty())
		return WhyNotThere(state);

	if(kind == "scene")
		return "this is the scene " + ActiveScene();
	if(kind == "view") {
		Text open;
		for(int i = 0; i < Popup::GetListViewCount(); ++i)
			open += (open.empty() ? "" : ", ") + Popup::GetViewName(i);
		return open.empty() ? "no window is open" : "these windows are open: " + open;
	}
	if(kind == "event") {
		const Text raisers = PlacesIfFew(SourceSearch::RaisersOf(rest));
		return raisers.empty() ? "" : "it is raised in " + raisers;
	}
	if(kind == "text")
		return WhyNotThere(rest);

	// Has to come before the plain no, which would look for a node called by the whole rest.
	if(kind == "no" && rest.starts_with("text ")) {
		Ref<LabelBase> text = TextWith(rest.substr(rest.find(' ') + 1));
		return text ? "somebody reads \"" + text->text + "\": " + PlaceOf(*text->node) : "";
	}
	if(kind == "no") {
		Ref<Node> node = Find(rest);
		return node ? rest + " is still there: " + PlaceOf(*node) + ClosersOf(*node) : "";
	}
	// A state with another first word is a node and the text expected in it, such as time
	// 01:00:00. When that node has a text, it is told along with the step that was probably meant.
	if(kind != "able") {
		Ref<LabelBase> text = UppermostTextOf(kind);
		return text && !text->text.empty() ? kind + " reads " + text->text + ": expect text " + state : WhyNotThere(state);
	}

	// What is left is able and a node: first whether it exists, then what lies over it, and last
	// that it is reached but takes no taps.
	Ref<Node> node = Find(rest), above;
	if(!node)
		return WhyNotThere(rest);
	if(!Finger::Reach(node, above))
		return above ? above->name + " lies over it: " + PlaceOf(*above) : "";
	return rest + " takes no taps now: " + PlaceOf(*node);
}

// Goes from sure to vague: a node by its name or path, a side button, the same text in a label,
// similar letters on the screen, a part of a template, and at last a misspelt word. The first that
// applies is told.
Text Walk::WhyNotThere(const Text &what) const
{
	const size_t slash = min(what.find('/'), what.size());
	// For gift/btnTake it finds gift first and then btnTake below it.
	Ref<Node> node = FindByName(what.substr(0, slash));
	if(node && slash < what.size())
		node = node->Find(what.substr(slash + 1));
	if(node)
		return WhyHidden(node);
	if(const Text reason = WhyNotDocked(what); !reason.empty())
		return reason;
	// Hidden labels are searched as well, so that WhyHidden can tell what hides them.
	for(Ref<LabelBase> text : SceneRoots::Scene().FindAll<LabelBase>(WITH_HIDDEN)) {
		if(phrases.Means(text->text, what))
			return WhyHidden(text->node);
	}
	// Lit 2 of 7, and the screen says Lit: 2 of 7
	const Text letters = LettersOf(what);
	for(Ref<LabelBase> text : SceneRoots::Scene().FindAll<LabelBase>()) {
		// Without the first test, a value of signs alone would be found in every label, since each
		// text contains the empty one.
		if(!letters.empty() && Texts::Contains(LettersOf(text->text), letters))
			return "somebody reads \"" + text->text + "\": " + PlaceOf(*text->node);
	}
	const bool isName = ranges::all_of(what, [](char c) { return isalnum(uint8_t(c)) || c == '_'; });
	const Text places = isName ? PlacesIfFew(TemplatePart::PlacesOf(what)) : "";
	return places.empty() ? WalkWords::FindMistake("WORDS", what, WalkWords::Extent::ALL_WORDS)
						  : what + " is a part of " + places + ", which is not open";
}
}
