/*
 * Finds the lines of the YAML templates under content that describe a node of the running scene.
 * Of climbs from the node towards the root and collects names until an ancestor fits a template by
 * its name and components; Descend then follows the collected names down through that file.
 * PlacesOf needs no node and scans the templates for a name. The files are read again at each
 * call.
 */
#include "TemplatePart.h"

#include "engine/reflect/Class.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"

#include <regex>

using namespace std;
namespace fs = std::filesystem;

namespace Rivu {
namespace {
	struct TemplateFile {
		// "content/ui_gift/gift.yaml"
		Text path;
		// The template itself, then its pieces.
		Yaml document;

		Yaml Root() const { return document.Entries().empty() ? Yaml() : document.Entries().front().value; }
	};

	// None for a file that is missing or cannot be read.
	optional<TemplateFile> ReadTemplate(const Text &path)
	{
		try {
			return TemplateFile{path, Yaml::Parse(Files::ReadBytes(Paths::Root() + path))};
		}
		catch(const exception &) {
			return {};
		}
	}

	// The templates of that name, of all bundles.
	vector<TemplateFile> TemplatesCalled(const Text &name)
	{
		vector<TemplateFile> all;
		for(const auto &bundle : fs::directory_iterator(Paths::Root() + "content")) {
			const Text path = "content/" + bundle.path().filename().string() + "/" + name + ".yaml";
			if(optional<TemplateFile> file = Files::Exists(Paths::Root() + path) ? ReadTemplate(path) : nullopt)
				all.push_back(*file);
		}
		return all;
	}

	// Whether the node has all components of the template's root.
	bool IsMadeFrom(const Node &node, const Yaml &root)
	{
		// Keys with a capital are components: "Image#2" asks for an Image. Other keys, such as
		// "active" or "/bg", and unknown classes do not count against the node.
		return ranges::all_of(root.Entries(), [&](const Yaml::Entry &entry) {
			Class *type = isupper(entry.key[0]) ? Class::ByName(entry.key.substr(0, entry.key.find_first_of(".#"))) : nullptr;
			return !type || node.GetAll<Component>().HasAny([&](Ref<Component> c) { return Class::Of(*c).IsA(*type); });
		});
	}

	const Yaml::Entry *FindEntry(const Yaml &part, const Text &key)
	{
		for(const Yaml::Entry &entry : part.Entries()) {
			// "/bg#2" is a second child named bg.
			if(entry.key == key || entry.key.starts_with(key + "#"))
				return &entry;
		}
		return nullptr;
	}

	// Follows the names down from the template's root. `found` gets the last part that the file names.
	bool Descend(const TemplateFile &file, const vector<Text> &names, TemplatePart &found)
	{
		Yaml part = file.Root();
		found = {.file = file.path, .line = file.document.Entries().front().line};
		// A turn either goes down by one name or enters the piece that "use" refers to, which
		// takes up no name. For btnTake/text, "/btnTake" is found first; if it has no "/text" but
		// uses a piece of this file, the next turn looks for "/text" in that piece.
		for(size_t i = 0;;) {
			const Yaml::Entry *child = i < names.size() ? FindEntry(part, "/" + names[i]) : nullptr;
			const Yaml::Entry *piece = child ? nullptr : FindEntry(part, "use");
			if(child) {
				part = child->value;
				found.line = child->line;
				++i;
			}
			if(i == names.size()) {
				const Yaml::Entry *active = FindEntry(part, "active");
				// Asks the last part alone: an ancestor that hides the node is not reported.
				found.hidingLine = active && !active->value.As<bool>() ? active->line : 0;
				return true;
			}
			if(child)
				continue;
			// The pieces of the file itself are known, others are not followed.
			const Yaml::Entry *own = piece ? FindEntry(file.document, piece->value.As<Text>()) : nullptr;
			// Where a piece from elsewhere takes over, the last known line is good enough,
			// provided that one name was found. Otherwise the file does not describe this node.
			if(!own)
				return piece && i > 0;
			part = own->value;
		}
	}
}

optional<TemplatePart> TemplatePart::Of(const Node &node)
{
	vector<Text> names;
	TemplatePart found;
	for(const Node *above = &node; above; above = above->Parent().Get()) {
		for(const TemplateFile &file : TemplatesCalled(above->name)) {
			if(IsMadeFrom(*above, file.Root()) && Descend(file, names, found))
				return found;
		}
		// For gift/btnTake/text the tries are text with no names, btnTake with {text}, then gift
		// with {btnTake, text}. The nearest ancestor that fits wins.
		names.insert(names.begin(), above->name);
	}
	return {};
}

Text TemplatePart::Describe(const Node &node, const Text &wrong)
{
	const optional<TemplatePart> part = Of(node);
	return part ? part->Place() + ": " + wrong + " (" + node.Path() + ")" : node.Path() + ": " + wrong;
}

vector<Text> TemplatePart::PlacesOf(const Text &name)
{
	const regex part("/" + name + "(#\\d+)?:");
	vector<Text> places;
	for(const auto &entry : fs::recursive_directory_iterator(Paths::Root() + "content")) {
		if(entry.path().extension() != ".yaml" || entry.path().filename() == "styles.yaml")
			continue;
		ifstream in(entry.path());
		int number = 0;
		for(Text line; getline(in, line);) {
			++number;
			// The plain search comes first because it spares most lines the slower regex, which
			// then tells "/btnTake#2:" from "/btnTakeAll:".
			if(Texts::Contains(line, "/" + name) && regex_search(line, part))
				places.push_back(entry.path().string().substr(Paths::Root().size()) + ":" + to_string(number));
		}
	}
	return places;
}
}
