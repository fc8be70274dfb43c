#include "ReferenceChecker.h"

#include "WordSearch.h"
#include "client/fish/panels/GameFishBook.h"
#include "client/script/DockLua.h"
#include "client/store/PriceTag.h"
#include "client/tables/FishTables.h"
#include "client/ui/ActivityUtils.h"
#include "client/ui/GameRedDot.h"
#include "client/ui/UILocalize.h"
#include "engine/anim/Animator.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/anim/Skeleton.h"
#include "engine/system/Files.h"
#include "engine/ui/LongList.h"
#include "engine/ui/ScrollView.h"

using namespace std;
namespace fs = std::filesystem;

namespace Rivu {
namespace {
	// Whether a label or a button waits for a class: no text or call is given, and nothing of the game on its node sees to it.
	bool IsIdle(Component &part)
	{
		for(Ref<Component> beside : part.node->GetAll<Component>()) {
			if(!beside->Kind().Name().starts_with("Engine."))
				return false;
		}
		auto *label = dynamic_cast<LabelBase *>(&part);
		return label ? label->text.empty() : part.node->bindings.empty();
	}

	// A component with fields for labels, or for buttons, that have no part.
	struct Lack {
		Ref<Component> component;
		// That of labels or of buttons.
		const Class *kind;
		// The names of the fields, each after a blank.
		Text fields;
	};

	// Also adds the parts that fields have to `used`.
	vector<Lack> FindLacks(Node &root, set<Object *> &used)
	{
		vector<Lack> lacks;
		for(Ref<Component> component : root.FindAll<Component>(WITH_HIDDEN)) {
			Lack labels{component, &ClassOf<LabelBase>(), ""}, buttons{component, &ClassOf<Button>(), ""};
			for(const Field *field : component->Kind().Fields()) {
				const bool isList = field->kind->tag == ValueKind::LIST && field->kind->item->tag == ValueKind::REFERENCE;
				if(!isList && field->kind->tag != ValueKind::REFERENCE)
					continue;
				const Variant value = field->Get(*component);
				for(const Variant &item : isList ? value.As<Args>() : Args{value})
					used.insert(item.As<Ref<Object>>().Get());
				for(Lack *lack : {&labels, &buttons}) {
					if(!isList && !value.As<Ref<Object>>() && field->kind->target().IsA(*lack->kind))
						lack->fields += " " + field->name;
				}
			}

			for(const Lack &lack : {labels, buttons}) {
				if(!lack.fields.empty())
					lacks.push_back(lack);
			}
		}
		return lacks;
	}
}

void ReferenceChecker::CheckTemplateFile(const Text &file, const Text &name)
{
	try {
		const Text text = Files::ReadBytes(project + file);
		AddWords(text, templateWords);
		const Yaml yaml = Yaml::Parse(text);
		CheckRepeatedKeys(file, yaml);
		const Text firstKey = yaml.Entries().empty() ? "nothing" : yaml.Entries()[0].key;
		Expect(firstKey == name, file, "", "it begins with " + firstKey + ", not with " + name);
	}
	catch(const Error &) {
		// The template reader reports the mistake.
	}
}

// A copied line that was not renamed would be merged into the original. A second child of the same name is "/bg#2".
void ReferenceChecker::CheckRepeatedKeys(const Text &file, const Yaml &yaml)
{
	const vector<Yaml::Entry> &entries = yaml.Entries();
	for(size_t i = 0; i < entries.size(); ++i) {
		auto report = [&](const Text &what) { ReportLine(file, entries[i].line, what); };
		static const regex RANGE(R"(/(\d+)[^\w#]+(\d+))"), RIGHT_RANGE(R"(/\d+\.\.\d+)"), NUMBER(R"(\d+)");
		const Text &key = entries[i].key;
		if(smatch range; regex_match(key, range, RANGE)) {
			const bool isRising = stoi(range[1]) <= stoi(range[2]);
			if(!isRising || !regex_match(key, RIGHT_RANGE))
				report(key + " is no row of nodes, which is written /" + (isRising ? range.str(1) + ".." + range.str(2) : "1..5"));
		}
		// { 0: 0, 0,1: 0.4 }
		if(i + 1 < entries.size() && entries[i].value.IsNull() && regex_match(key, NUMBER) && regex_match(entries[i + 1].key, NUMBER))
			report("a number has a point, and here is a comma: " + key + "." + entries[i + 1].key);
		else if(ranges::count(span(entries).first(i), key, &Yaml::Entry::key))
			report(key + " stands there twice");
		CheckRepeatedKeys(file, entries[i].value);
	}
}

void ReferenceChecker::CheckTemplate(const Text &file, Node &root)
{
	CheckLabels(file, root);
	CheckWidgets(file, root);
	CheckCalls(file, root);
	CheckSiblings(file, root);
	CheckClips(file, root);
	CheckButtons(file, root);
	CheckNumbers(file, root);

	for(Ref<Component> part : root.FindAll<Component>(WITH_HIDDEN)) {
		CheckFields(file, *part);
		CheckPartNames(file, *part);
	}
	CheckIdleParts(file, root);
	for(Ref<LuaComponent> page : root.FindAll<LuaComponent>(WITH_HIDDEN))
		CheckPage(file, page->luafile, *page->node);
}

void ReferenceChecker::CheckLabels(const Text &file, Node &root)
{
	auto check = [&](bool isGood, const Text &word, const Text &what) { Expect(isGood, file, word, what); };

	for(Ref<LabelBase> text : root.FindAll<LabelBase>(WITH_HIDDEN)) {
		const bool hasDigit = ranges::any_of(text->text, [](char c) { return isdigit(uint8_t(c)); });
		check(text->node->name != "price" || !hasDigit, text->text, "the price " + text->text + " is written by hand: a PriceTag reads it");
		const bool isKey = text->text.starts_with("string_") || (Texts::Contains(text->text, "_") && HasTextKey(text->text));
		check(!isKey || text->node->Get<AppWidgets::UILocalizeKey>(), text->text,
			"players would read " + text->text + " itself: UILocalizeKey: " + text->text + " shows its text");
	}

	for(Ref<LabelBase> text : root.FindAll<LabelBase>(WITH_HIDDEN)) {
		const Text undrawn = FindUndrawnLetter(text->text);
		check(undrawn.empty(), undrawn, "no typeface has the letter " + undrawn + ": players would not see it");
	}
}

void ReferenceChecker::CheckWidgets(const Text &file, Node &root)
{
	auto placeOf = [](const Node &node) { return (node.Parent() ? "/" : "") + node.name + ":"; };
	for(Ref<LongList> list : root.FindAll<LongList>(WITH_HIDDEN)) {
		Expect(list->node->ChildCount(), file, placeOf(*list->node),
			"a LongList copies its first child for each row, and " + list->node->name + " has none");
		Expect(bool(list->node->FindAbove<ScrollView>()), file, placeOf(*list->node),
			"a LongList shows its rows within a ScrollView, and none is above " + list->node->name);
	}

	// These do nothing without the part, which they find by its name.
	static const map<Text, Text> PARTS{{"Engine.ScrollView", "content"}, {"Engine.Slider", "fill"}, {"Engine.Toggle", "on"},
		{"Engine.InputField", "label"}, {"Engine.MeshInputField", "label"}};
	for(Ref<Component> widget : root.FindAll<Component>(WITH_HIDDEN)) {
		const Text kind = widget->Kind().Name();
		const auto part = PARTS.find(kind);
		if(part != PARTS.end()) {
			Expect(bool(widget->Kind().FindField(part->second)->Get(*widget).As<Ref<Object>>()), file, placeOf(*widget->node),
				"a " + kind.substr(kind.find('.') + 1) + " needs its part /" + part->second + ", and " + widget->node->name +
					" has none of that name");
		}
	}
}

void ReferenceChecker::CheckCalls(const Text &file, Node &root)
{
	List<Ref<Node>> nodes = root.Descendants();
	nodes.Add(&root);
	for(Ref<Node> node : nodes) {
		for(const Binding &binding : node->bindings) {
			const Text given = binding.constant.Size() == 1 ? binding.constant.At(0).ToText() : "";
			if(!binding.target || given.find_first_not_of("0123456789.-") == Text::npos)
				continue;
			const Text type = binding.target->Kind().Name();
			const Text name = binding.method->name;
			const regex takesNumber("\\b" + name + "\\((?:int|int32_t|int64_t|size_t|float|double) ");
			EachFile(project + "client", {".h"}, [&](const fs::path &header) {
				if(header.stem() == type.substr(type.rfind('.') + 1)) {
					Expect(!regex_search(Files::ReadBytes(header), takesNumber), file, name + "(" + given + ")",
						name + " takes a number, and " + given + " is none");
				}
			});
		}
	}
}

// A template changes a part of a piece by its name, and a misspelt one adds a part: /iocn beside the piece's icon.
void ReferenceChecker::CheckSiblings(const Text &file, Node &root)
{
	const Text text = Files::ReadBytes(project + file);
	auto isWrittenHere = [&](const Text &name) {
		return Texts::Contains(text, "/" + name + ":") || Texts::Contains(text, "/" + name + "#");
	};
	List<Ref<Node>> nodes = root.Descendants();
	nodes.Add(&root);
	for(Ref<Node> node : nodes) {
		for(Ref<Node> own : node->Children()) {
			for(Ref<Node> other : node->Children()) {
				// Several icons may well stand beside an icon.
				const bool isPlural = own->name + "s" == other->name || other->name + "s" == own->name;
				const bool isAlike = own->name != other->name && !isPlural &&
					(Texts::Lower(own->name) == Texts::Lower(other->name) || IsNearly(own->name, other->name));
				if(isAlike && isWrittenHere(own->name) && !isWrittenHere(other->name)) {
					Expect(false, file, "/" + own->name,
						own->name + " is one more part beside the piece's " + other->name + "; is /" + other->name + " meant?");
				}
			}
		}
	}
}

void ReferenceChecker::CheckClips(const Text &file, Node &root)
{
	auto check = [&](bool isGood, const Text &word, const Text &what) { Expect(isGood, file, word, what); };

	const auto checkClips = [&](const Clips &clips, Node &owner) {
		for(const Obj<Clip> &clip : clips) {
			for(const Curve &curve : clip->curves) {
				if(curve.path.empty() || owner.Find(curve.path))
					continue;
				const bool isOwn = Texts::Contains(Files::ReadBytes(project + file), curve.path + ".");
				Report(isOwn ? file : "content/styles.yaml", curve.path + ".",
					clip->name + " moves " + curve.path + ", which " + owner.name + " has not");
			}
		}
	};

	for(Ref<Animator> animator : root.FindAll<Animator>(WITH_HIDDEN)) {
		checkClips(animator->clips, *animator->node);
		CheckStates(file, *animator);
	}
	for(Ref<ClipPlayer> player : root.FindAll<ClipPlayer>(WITH_HIDDEN)) {
		checkClips(player->clips, *player->node);
		check(player->clip.empty() || FindClip(player->clips, player->clip), "clip: " + player->clip, "there is no clip " + player->clip);
	}

	for(Ref<Skeleton> body : root.FindAll<Skeleton>(WITH_HIDDEN))
		check(body->start.empty() || body->Has(body->start), "start: " + body->start, "there is no clip " + body->start);
}

// A state plays when it is the first one, when another leads to it, or when somebody asks for it by its name.
void ReferenceChecker::CheckStates(const Text &file, Animator &animator)
{
	set<int> layers;
	for(const Obj<Clip> &state : animator.clips) {
		const bool isFirst = layers.insert(state->layer).second;
		auto leadsHere = [&](const Obj<Clip> &clip) { return ranges::count(clip->transitions, state->name, &ClipTransition::to) > 0; };
		const Text asked = state->name.substr(0, state->name.find_last_not_of("0123456789") + 1);
		Expect(isFirst || !state->startConditions.empty() || ranges::any_of(animator.clips, leadsHere) || IsQuotedAnywhere(state->name) ||
				IsQuotedAnywhere(asked),
			file, state->name + ":", "the state " + state->name + " never plays: no other leads to it, and nobody asks for it");

		// The code sets the parameters on which a state waits.
		vector<ClipTransition::Condition> conditions = state->startConditions;
		for(const ClipTransition &transition : state->transitions)
			ranges::copy(transition.conditions, back_inserter(conditions));
		for(const ClipTransition::Condition &condition : conditions) {
			Expect(IsQuotedAnywhere(condition.parameter), file, condition.parameter,
				state->name + " waits for " + condition.parameter + ", which nobody sets");
		}
	}
}

void ReferenceChecker::CheckButtons(const Text &file, Node &root)
{
	auto check = [&](bool isGood, const Text &word, const Text &what) { Expect(isGood, file, word, what); };

	for(Ref<Button> button : root.FindAll<Button>(WITH_HIDDEN)) {
		for(const Binding &binding : button->node->bindings) {
			const Text type = binding.target ? binding.target->Kind().Name() : "";
			const Text name = binding.method ? binding.method->name : "";
			const bool isOrder = orders.contains(type.substr(type.rfind('.') + 1) + "::" + name);
			check(button->costs || !isOrder, name,
				name + " buys something, and its button does not say so: Button: { onClick: " + name + ", costs: true }");
		}
	}

	for(Ref<PopupButton> button : root.FindAll<PopupButton>(WITH_HIDDEN)) {
		check(button->view.empty() || IsTemplate(button->bundle, button->view), button->view,
			"there is no window " + button->bundle + "/" + button->view);
		check(!button->node->bindings.empty() || !button->node->Get<Button>(),
			"PopupButton:", "a tap does nothing: Button: OnClick opens the window");
	}
}

void ReferenceChecker::CheckNumbers(const Text &file, Node &root)
{
	auto check = [&](bool isGood, const Text &word, const Text &what) { Expect(isGood, file, word, what); };

	for(Ref<PriceTag> tag : root.FindAll<PriceTag>(WITH_HIDDEN)) {
		const Text id = tag->expression ? to_string(tag->expression) : tag->product;
		check(tag->Price(), id, "nothing has the price of " + id);
	}
	for(Ref<GameRedDot> dot : root.FindAll<GameRedDot>(WITH_HIDDEN)) {
		for(string_view counted : Config::Split(dot->dotName, '|'))
			check(counted.empty() || redDots.contains(Text(counted)), dot->dotName, "nobody counts for the red dot " + Text(counted));
	}
	for(Ref<GameFishBookPage> page : root.FindAll<GameFishBookPage>(WITH_HIDDEN)) {
		for(int32_t kind : page->kinds)
			check(bool(Config::GetFish(kind)), to_string(kind), "content/config/ct_fish has no row for " + to_string(kind));
	}
}

// A class may have a name for each of its fields, so the field's own name tells what it names.
void ReferenceChecker::CheckFields(const Text &file, Component &part)
{
	for(const Field *field : part.Kind().Fields()) {
		const Text word = field->kind->tag == ValueKind::TEXT ? field->Get(part).As<Text>() : "";
		if(word.empty())
			continue;
		const auto [known, isNew] = meaningsOfFields.emplace(field, nullptr);
		if(isNew) {
			const auto found = ranges::find_if(fieldMeanings,
				[&](const FieldMeaning &meaning) { return regex_match(part.Kind().Name() + "." + field->name, meaning.pattern); });
			known->second = found == fieldMeanings.end() ? nullptr : &*found;
		}
		if(const FieldMeaning *meaning = known->second)
			Expect(meaning->isThere(word), file, word, meaning->lacking + word);
		else if(!dynamic_cast<LabelBase *>(&part))
			Expect(!word.starts_with("string_") || HasTextKey(word), file, word, "there is no text " + word);
	}
}

void ReferenceChecker::CheckPartNames(const Text &file, Component &part)
{
	// If the template itself names the part, the reader of templates reports mistakes there.
	auto isGiven = [&](const Text &field) { return Texts::Contains(Files::ReadBytes(project + file), " " + field + ": "); };
	for(const Field *field : part.Kind().Fields()) {
		const bool isMissing = field->kind->tag == ValueKind::REFERENCE && !field->Get(part).As<Ref<Object>>();
		if(!isMissing)
			continue;
		static const regex OUTER("^Engine\\.|Base$");
		const Text kind = field->kind->target().Name();
		for(Ref<Node> below : part.node->Descendants()) {
			const bool isOther = below->name == field->name && kind.starts_with("Engine.") && !isGiven(field->name);
			Expect(!isOther, file, "/" + field->name,
				part.Kind().Name() + " has a " + regex_replace(kind, OUTER, "") + " " + field->name + ", and here is none on it");
			Expect(!IsNearly(below->name, field->name) || part.Kind().FindField(below->name) || isGiven(field->name), file, below->name,
				part.Kind().Name() + " has a " + field->name + ", and no part of that name; is " + below->name + " meant?");
		}
	}
}

// An empty label is filled by a class, and an idle button heard by one, which has it as a field or looks for its name. When none does,
// and one of the classes above lacks such a part, the two were to have the same name.
void ReferenceChecker::CheckIdleParts(const Text &file, Node &root)
{
	set<Object *> used;
	const vector<Lack> lacks = FindLacks(root, used);
	const Text text = lacks.empty() ? "" : Files::ReadBytes(project + file);
	for(const auto &[component, kind, fields] : lacks) {
		vector<Text> idle;
		for(Ref<Component> below : component->node->FindAll<Component>(WITH_HIDDEN)) {
			const Text &name = below->node->name;
			// The parts of a piece are not misspelt here.
			const bool isOwn = below->Kind().IsA(*kind) && text.find("/" + name + ":") != Text::npos;
			const bool isUsed = used.contains(below.Get()) || used.contains(below->node.Get());
			if(isOwn && !isUsed && IsIdle(*below) && !IsNamedByClasses(root, name))
				idle.push_back(name);
		}

		if(idle.size() == 1) {
			Report(file, "/" + idle[0], "nobody uses " + idle[0] + ", and " + component->Kind().Name() + " finds no part for its" + fields);
		}
	}
}

// Whether the source of any class on these nodes has the name in quotes, perhaps in a path.
bool ReferenceChecker::IsNamedByClasses(Node &root, const Text &name) const
{
	for(Ref<Component> part : root.FindAll<Component>(WITH_HIDDEN)) {
		const Text &type = part->Kind().Name();
		const auto words = wordsOfClasses.find(type.substr(type.rfind('.') + 1));
		if(words != wordsOfClasses.end() && words->second.contains(name))
			return true;
	}
	return false;
}

void ReferenceChecker::CheckPage(const Text &file, const Text &scriptName, Node &page)
{
	if(!Expect(IsScript(scriptName), file, scriptName, "there is no script " + scriptName))
		return;

	// The name that the script gives to its page, and the parts that it looks for there.
	static const regex PAGE(R"(function this\.(?:OnStart|Awake)\((\w+)\))");
	const Text script = "content/lua_" + scriptName + ".lua";
	const Text text = Files::ReadBytes(project + script);
	smatch pageName;
	if(!regex_search(text, pageName, PAGE))
		return;
	const regex inPage("FindPart\\((?:this\\.)?" + pageName.str(1) + ", \"([^\"]+)\"");
	EachMatch(text, inPage,
		[&](const smatch &part) { Expect(bool(page.Find(part.str(1))), script, part.str(), file + " has no " + part.str(1)); });

	// A part that a script looks for in a row or a card may be anywhere in the page.
	static const regex IN_ROW(R"-(FindPart\(\w+, "([^"]+)")-");
	auto hasPart = [&](const Text &path) {
		for(Ref<Node> row : page.Descendants()) {
			if(row->Find(path))
				return true;
		}
		return bool(page.Find(path));
	};
	EachMatch(text, IN_ROW, [&](const smatch &part) { Expect(hasPart(part.str(1)), script, part.str(), file + " has no " + part.str(1)); });
}
}
