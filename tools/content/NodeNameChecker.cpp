#include "NodeNameChecker.h"

#include "ProjectFiles.h"
#include "WordSearch.h"
#include "client/script/LuaComponent.h"
#include "client/ui/widgets/UILocalize.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"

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

	// The part below a component that has nearly the name of its field.
	Ref<Node> FindMisspelt(const Component &owner, const Text &field)
	{
		for(Ref<Node> below : owner.node->Descendants()) {
			if(IsNearly(below->name, field) && !owner.Kind().FindField(below->name))
				return below;
		}
		return nullptr;
	}

	// A component with fields for labels, or for buttons, that have no part.
	struct Lack {
		Ref<Component> component;
		// The class of labels or of buttons.
		const Class *kind;
		// The names of the fields, each after a blank.
		Text fields;
	};

	// Adds the parts that fields have to `used`.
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

NodeNameChecker::NodeNameChecker(const ProjectNames &names, Mistakes &mistakes, Text templateFile, Node &root)
	: names(names), mistakes(mistakes), file(std::move(templateFile)), text(ProjectFiles::Read(file)), root(root)
{
	// Engine: rules.script
	static const regex SCRIPT(R"(\bEngine: (\w+\.script)\b)");
	if(smatch found; Texts::Contains(text, "Engine: ") && regex_search(text, found, SCRIPT)) {
		const Text path = Paths::Root() + file.substr(0, file.rfind('/') + 1) + found.str(1);
		script = Files::Exists(path) ? Files::ReadBytes(path) : "";
	}
}

void NodeNameChecker::Check()
{
	CheckSiblings();
	for(Ref<Component> part : root.FindAll<Component>(WITH_HIDDEN))
		CheckFields(*part);
	CheckUnusedParts();
	CheckForgottenParts();
	CheckSoughtParts();
	for(Ref<LuaComponent> page : root.FindAll<LuaComponent>(WITH_HIDDEN))
		CheckPage(page->luafile, *page->node);
}

void NodeNameChecker::CheckSiblings()
{
	auto isWrittenHere = [&](const Text &name) {
		return Texts::Contains(text, "/" + name + ":") || Texts::Contains(text, "/" + name + "#");
	};
	SharedList<Ref<Node>> nodes = root.Descendants();
	nodes.Add(&root);
	for(Ref<Node> node : nodes) {
		for(Ref<Node> own : node->Children()) {
			for(Ref<Node> other : node->Children()) {
				// Several icons may well stand beside an icon.
				const bool isPlural = own->name + "s" == other->name || other->name + "s" == own->name;
				const bool isAlike = own->name != other->name && !isPlural &&
					(Texts::Lower(own->name) == Texts::Lower(other->name) || IsNearly(own->name, other->name));
				if(isAlike && isWrittenHere(own->name) && !isWrittenHere(other->name)) {
					Expect(false, "/" + own->name,
						own->name + " is one more part beside the piece's " + other->name + "; is /" + other->name + " meant?");
				}
			}
		}
	}
}

void NodeNameChecker::CheckFields(Component &part)
{
	// If the template itself names the part, the reader of templates reports mistakes there.
	auto isGiven = [&](const Text &field) { return Texts::Contains(text, " " + field + ": "); };
	for(const Field *field : part.Kind().Fields()) {
		const bool isMissing = field->kind->tag == ValueKind::REFERENCE && !field->Get(part).As<Ref<Object>>();
		if(!isMissing)
			continue;
		static const regex OUTER("^Engine\\.|Base$");
		const Text kind = field->kind->target().Name();
		const Text owner = part.Kind().Name().substr(part.Kind().Name().rfind('.') + 1);
		if(const Ref<Node> below = isGiven(field->name) ? nullptr : FindMisspelt(part, field->name)) {
			const Text written = "/" + below->name + ":";
			Expect(false, Texts::Contains(text, written) ? written : below->name,
				part.Kind().Name() + " has no part " + below->name + "; is " + field->name + " meant?");
			continue;
		}

		const auto needed = names.code.neededByClasses.find(owner);
		const bool isNeeded = needed != names.code.neededByClasses.end() && needed->second.contains(field->name);
		// Who uses a piece may leave out what its class only needs elsewhere.
		Expect(!isNeeded || isGiven(field->name) || !Texts::Contains(text, owner + ":"), owner + ":",
			owner + " uses its " + field->name + ", and here is no part /" + field->name);
		for(Ref<Node> below : part.node->Descendants()) {
			const bool isOther = below->name == field->name && kind.starts_with("Engine.") && !isGiven(field->name);
			Expect(!isOther, "/" + field->name,
				part.Kind().Name() + " has a " + regex_replace(kind, OUTER, "") + " " + field->name + ", and here is none on it");
		}
	}
}

// An empty label is filled by a class, and an idle button heard by one, which has it as a field or looks for its name. When none does,
// and one of the classes above lacks such a part, the two were to have the same name.
void NodeNameChecker::CheckUnusedParts()
{
	set<Object *> used;
	const vector<Lack> lacks = FindLacks(root, used);
	for(const auto &[component, kind, fields] : lacks) {
		vector<Text> idle;
		for(Ref<Component> below : component->node->FindAll<Component>(WITH_HIDDEN)) {
			const Text &name = below->node->name;
			// The parts of a piece are not misspelt here.
			const bool isOwn = below->Kind().IsA(*kind) && text.find("/" + name + ":") != Text::npos;
			const bool isUsed = used.contains(below.Get()) || used.contains(below->node.Get());
			if(isOwn && !isUsed && IsIdle(*below) && !IsNamedByClasses(name) && !IsNamedByScript(name))
				idle.push_back(name);
		}

		if(idle.size() == 1) {
			mistakes.Report(file, "/" + idle[0],
				"nobody uses " + idle[0] + ", and " + component->Kind().Name() + " finds no part for its" + fields);
		}
	}
}

// Buttons that nobody hears, and words that stand there in one language.
void NodeNameChecker::CheckForgottenParts()
{
	static const regex WORDS("[A-Z][a-z]+( [a-z]+)*[.!?]?");
	// The login names languages and platforms, and some scenes show the pieces to those who build with them.
	const bool hasNames = file.starts_with("content/slots_login/") || file.starts_with("content/scenes/");
	set<Object *> used;
	FindLacks(root, used);
	for(Ref<Component> part : root.FindAll<Component>(WITH_HIDDEN)) {
		const Text &name = part->node->name;
		const bool isUsed = used.contains(part.Get()) || used.contains(part->node.Get()) || IsNamedByClasses(name) || IsNamedByScript(name);
		if(isUsed || !Texts::Contains(text, "/" + name + ":"))
			continue;
		if(auto *label = dynamic_cast<LabelBase *>(part.Get()); label && !hasNames && !label->node->Get<AppWidgets::UILocalizeKey>()) {
			Expect(!regex_match(label->text, WORDS), label->text,
				"players would read \"" + label->text +
					"\" in all languages: UILocalizeKey: string_.. shows a text of content/config/ct_language_key");
		}
		if(auto *button = dynamic_cast<Button *>(part.Get())) {
			Expect(!button->node->bindings.empty() || names.code.identifiers.contains(name) || names.code.words.contains(name),
				"/" + name + ":", "a tap on " + name + " does nothing: Button: OnBtnTake calls that method of the class");
		}
	}
}

void NodeNameChecker::CheckSoughtParts()
{
	const set<Text> &sought = names.code.soughtParts;
	for(Ref<Node> node : root.Children()) {
		const Text &name = node->name;
		if(sought.contains(name) || names.code.literals.contains(name) || !Texts::Contains(text, "/" + name + ":"))
			continue;
		for(const Text &part : sought) {
			// A wrong first letter makes another word: light for right.
			const bool isMisspelt = name[0] == part[0] && IsNearly(name, part) && !Texts::Contains(text, "/" + part) && HasFamilyWith(part);
			Expect(!isMisspelt, "/" + name + ":",
				"the code looks for " + part + ", which templates with such names have, and here is only " + name);
		}
	}
}

// "effect_prefab_lg" and "effect_prefab_mry" are of one family.
bool NodeNameChecker::HasFamilyWith(const Text &part) const
{
	constexpr int ENOUGH = 3;
	const fs::path own = Paths::Root() + file;
	const Text family = own.stem().string().substr(0, own.stem().string().find_last_of("_") + 1);
	int count = 0;
	for(const auto &entry : fs::directory_iterator(own.parent_path())) {
		const Text name = entry.path().filename();
		count += !family.empty() && name.starts_with(family) && Texts::Contains(Files::ReadBytes(entry.path()), "/" + part + ":");
	}
	return count >= ENOUGH;
}

bool NodeNameChecker::IsNamedByClasses(const Text &name) const
{
	for(Ref<Component> part : root.FindAll<Component>(WITH_HIDDEN)) {
		const Text &type = part->Kind().Name();
		const auto words = names.code.wordsOfClasses.find(type.substr(type.rfind('.') + 1));
		if(words != names.code.wordsOfClasses.end() && words->second.contains(name))
			return true;
	}
	return false;
}

bool NodeNameChecker::IsNamedByScript(const Text &name) const
{
	return Texts::Contains(script, name) && regex_search(script, regex("\\b" + name + "\\b"));
}

void NodeNameChecker::CheckPage(const Text &scriptName, Node &page)
{
	if(!Expect(names.IsScript(scriptName), scriptName, "there is no script " + scriptName))
		return;

	// The name that the script gives to its page, and the parts that it looks for there.
	static const regex PAGE(R"(function this\.(?:OnStart|Awake)\((\w+)\))");
	const Text script = "content/lua_" + scriptName + ".lua";
	const Text source = Files::ReadBytes(Paths::Root() + script);
	smatch pageName;
	if(!regex_search(source, pageName, PAGE))
		return;
	const Text owner = "(?:this\\.)?" + pageName.str(1), path = "\"([^\"]+)\"(?! ?\\.\\.)";
	for(const Text &call : {"\\b(?:FindPart|SetClick)\\(" + owner + ", " + path, "\\b" + owner + ":Find\\(" + path}) {
		EachMatch(source, regex(call), [&](const smatch &part) {
			mistakes.Expect(bool(page.Find(part.str(1))), script, part.str(), file + " has no " + part.str(1));
		});
	}

	// A part that a script looks for in a row or a card may be anywhere in the page.
	static const regex IN_ROW(R"-(\b(?:(?:FindPart|SetClick)\(\w+, |\w+:Find\()"([^"]+)"(?! ?\.\.))-");
	auto hasPart = [&](const Text &path) {
		for(Ref<Node> row : page.Descendants()) {
			if(row->Find(path))
				return true;
		}
		return bool(page.Find(path));
	};
	EachMatch(source, IN_ROW,
		[&](const smatch &part) { mistakes.Expect(hasPart(part.str(1)), script, part.str(), file + " has no " + part.str(1)); });
}
}
