/*
 * Works out what a template must contain from its description and from the reflected fields and
 * methods of its classes. The constructor resolves the class names, and the other methods build on
 * `main`; without it, Parts returns just what the description lists, and there are no button
 * methods or clip calls. Words in a method's name decide whether a clip or a button calls it, and
 * a method that a clip calls gets no button.
 */
#include "PlaceholderNeeds.h"

#include "NameWords.h"
#include "engine/anim/Animator.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/ui/AllWidgets.h"

using namespace std;

namespace Rivu {
namespace {
	// The first match wins, so a label that is also a Graphic stays a label. Only Node itself is a
	// plain node; other classes that match nothing are components.
	PartKind KindOf(const Class &c)
	{
		if(c.IsA(ClassOf<LabelBase>()) || c.IsA(ClassOf<WorldLabel>()))
			return PartKind::LABEL;
		if(c.IsA(ClassOf<Graphic>()))
			return PartKind::PICTURE;
		if(c.IsA(ClassOf<Button>()))
			return PartKind::BUTTON;
		if(c.IsA(ClassOf<Toggle>()))
			return PartKind::TOGGLE;
		if(c.IsA(ClassOf<Slider>()))
			return PartKind::SLIDER;
		if(c.IsA(ClassOf<InputField>()))
			return PartKind::TEXT_FIELD;
		if(c.IsA(ClassOf<ScrollView>()))
			return PartKind::LIST;
		if(c.IsA(ClassOf<Animator>()) || c.IsA(ClassOf<ClipPlayer>()))
			return PartKind::CLIP_PLAYER;
		return &c == &ClassOf<Node>() ? PartKind::PLAIN_NODE : PartKind::COMPONENT;
	}

	// A word in the name of the clip that calls this method at its end: "" for any clip, none when no clip calls it.
	optional<Text> ClipThatCalls(const Text &method)
	{
		// The order of the groups matters: "hideanimend" contains "animend" too, but has to yield
		// "hide".
		if(NameWords::ContainsAny(method, {"hideanim", "animhide", "cellfadeout"}))
			return "hide";
		if(NameWords::ContainsAny(method, {"animshow", "showani"}))
			return "show";
		static constexpr initializer_list<const char *> OTHERS{"animend", "aniend", "animfinish", "animplay", "onanimationplay",
			"playoverstate", "flipto", "rotateanimend", "onforgesuccess", "effectend", "animcallback", "jumpover", "jumponceover",
			"runpigover", "onreturn", "doafterhide", "refreshactionarray"};
		return NameWords::ContainsAny(method, OTHERS) ? optional<Text>("") : nullopt;
	}
}

PlaceholderNeeds::PlaceholderNeeds(PlaceholderInfo description) : info(std::move(description))
{
	// Reads `info`, since the parameter has been moved from. Unknown classes and those that aren't
	// components are skipped, so `main` is the first usable class and not always the first one
	// listed.
	for(const Text &className : info.classes) {
		const Class *c = Class::ByName(className);
		if(!c || !c->IsA(ClassOf<Component>()))
			continue;
		if(main)
			others.push_back(c);
		else
			main = c;
	}
}

vector<WantedPart> PlaceholderNeeds::PartsOf(const Class &c) const
{
	constexpr int USUAL_COUNT = 5, MAX_COUNT = 40;
	vector<WantedPart> wantedParts;
	for(const Field *f : c.Fields()) {
		const bool isList = f->kind->tag == ValueKind::LIST;
		const ValueKind &kind = isList ? *f->kind->item : *f->kind;
		if(kind.tag != ValueKind::REFERENCE || ranges::find(wantedParts, f->name, &WantedPart::path) != wantedParts.end())
			continue;

		optional<int> count = isList ? optional(USUAL_COUNT) : nullopt;
		for(const Text &part : info.parts) {
			// "prizes[3]" sets the count of the field "prizes" to 3. atoi gives 0 for text that is
			// no number, which becomes 1, and "prizes[99]" becomes 40. A count also turns a single
			// reference into a numbered group.
			if(part.starts_with(f->name + "["))
				count = clamp(atoi(&part[f->name.size() + 1]), 1, MAX_COUNT);
		}
		wantedParts.push_back({.path = f->name, .kind = KindOf(kind.target()), .type = &kind.target(), .count = count});
	}
	return wantedParts;
}

vector<WantedPart> PlaceholderNeeds::Parts() const
{
	vector<WantedPart> wantedParts = main ? PartsOf(*main) : vector<WantedPart>();
	for(const Text &part : info.parts) {
		const size_t colon = part.find(':');
		const Text path = part.substr(0, colon);
		// "deep/text:Label" is a Label at "deep/text"; a path without a colon is a plain node.
		const Class *type = colon == Text::npos ? &ClassOf<Node>() : Class::ByName(part.substr(colon + 1));
		// A component draws the parts for its own fields, so a described part with the name of
		// such a field would appear twice.
		auto isSame = [&](const WantedPart &w) { return w.path == path || (w.kind == PartKind::COMPONENT && w.type->FindField(path)); };
		// Entries with "[" only carry a count, which PartsOf has read. An unknown class gives no
		// type, and the part is left out.
		if(!Texts::Contains(path, "[") && type && ranges::none_of(wantedParts, isSame))
			wantedParts.push_back({.path = path, .kind = KindOf(*type), .type = type});
	}
	// Stable, so that parts of one kind keep the order of the fields and the description.
	ranges::stable_sort(wantedParts, {}, &WantedPart::kind);
	return wantedParts;
}

bool PlaceholderNeeds::RefersTo(const Class &type) const
{
	// Looks at single references only; a list of that class doesn't count.
	return main &&
		ranges::any_of(main->Fields(), [&](const Field *f) { return f->kind->tag == ValueKind::REFERENCE && f->kind->target().IsA(type); });
}

vector<Text> PlaceholderNeeds::ButtonMethods() const
{
	vector<Text> names;
	if(!main)
		return names;
	for(const Method *m : main->Methods()) {
		const bool isForButton = NameWords::ContainsAny(m->name, {"btn", "click", "close"}) || ranges::count(info.methods, m->name);
		// ClipThatCalls returns a value even for "any clip", so the test asks whether there is
		// one, not whether its text is empty.
		if(isForButton && m->parameters <= 1 && !ClipThatCalls(m->name) && !ranges::count(names, m->name))
			names.push_back(m->name);
	}
	return names;
}

vector<PlaceholderNeeds::ClipCall> PlaceholderNeeds::ClipCalls() const
{
	vector<ClipCall> calls;
	if(!main)
		return calls;
	for(const Method *m : main->Methods()) {
		if(optional<Text> clip = ClipThatCalls(m->name))
			calls.push_back({.method = m->name, .wordInClip = *clip});
	}
	return calls;
}
}
