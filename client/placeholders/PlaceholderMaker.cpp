/*
 * Reads lists of pictures, templates and assets into one shared record per bundle and makes the
 * missing files from it on request. Open has to run first, as it fills the lists and registers
 * Files and Make as the generator of BundleFiles. Files says which files a bundle gains, and Make
 * picks the content by the ending that Files gave the name, so the two must change together. A
 * sprite that exists or can be guessed from its name becomes a line of the bundle's atlas; each
 * other sprite becomes a drawn card of its own.
 */
#include "PlaceholderMaker.h"

#include "PlaceholderLayout.h"
#include "engine/assets/BundleFiles.h"
#include "engine/render/Sprites.h"
#include "engine/system/Files.h"

using namespace std;

namespace Rivu {
namespace {
	// The assets of one bundle that the game asks for.
	struct WantedAssets {
		map<Text, PlaceholderInfo> templates;
		vector<Text> sprites;
		vector<Text> sounds;
		vector<Text> fonts;

		// A kind other than "sprite" and "font" counts as a sound.
		vector<Text> &ListOf(const Text &kind)
		{
			if(kind == "sprite")
				return sprites;
			return kind == "font" ? fonts : sounds;
		}
	};

	struct Lists {
		Text folder;
		map<Text, WantedAssets> bundles;
		// Parts of names, and the sprites that fit them.
		vector<pair<Text, Text>> pictures;
	};
	Lists &lists = Service<Lists>();

	// Empty parts in the middle stay, but there is none after a last separator: "a;b;" gives two
	// parts, and an empty line gives an empty list.
	vector<Text> SplitAt(const Text &line, char separator)
	{
		vector<Text> parts;
		istringstream in(line);
		for(Text part; getline(in, part, separator);)
			parts.push_back(part);
		return parts;
	}

	// Calls `read` with the cells of each line. Those that a line leaves out are empty.
	template <class F> void ForEachRow(const Text &file, size_t columns, F read)
	{
		ifstream in(lists.folder + file);
		Text line;
		// The first line of a table names its columns.
		if(file.ends_with(".tsv"))
			getline(in, line);
		while(getline(in, line)) {
			if(!line.empty() && line[0] != '#') {
				vector<Text> cells = SplitAt(line, '\t');
				// Only pads, and keeps extra cells. SplitAt drops an empty last cell, while the
				// callbacks read cells up to `columns` - 1 without checking.
				cells.resize(max(cells.size(), columns));
				read(cells);
			}
		}
	}

	// The first fitting row wins, so a longer word has to stand in the list before a shorter one
	// that it contains. The name is put into lower case here; the words are compared as the list
	// writes them.
	Text GuessSprite(const Text &name, const Text &otherwise = "")
	{
		const Text lower = Texts::Lower(name);
		for(const auto &[word, sprite] : lists.pictures) {
			if(Texts::Contains(lower, word))
				return sprite;
		}
		return otherwise;
	}

	// All names in a column of a table.
	vector<Text> ColumnOf(const Text &table, const Text &column)
	{
		ifstream in(lists.folder + "../config/" + table);
		Text line;
		getline(in, line);
		const vector<Text> headings = SplitAt(line, '\t');
		// A heading that is missing gives headings.size(), an index that rows of the usual width
		// don't reach, so the result is empty.
		const size_t index = size_t(ranges::find(headings, column) - headings.begin());

		vector<Text> names;
		while(getline(in, line)) {
			if(vector<Text> cells = SplitAt(line, '\t'); index < cells.size() && cells[index].size() > 1)
				names.push_back(cells[index]);
		}
		return names;
	}

	PlaceholderInfo::Kind KindNamed(const Text &name)
	{
		static const map<Text, PlaceholderInfo::Kind> KINDS{
			{"ui", PlaceholderInfo::UI},
			{"scene", PlaceholderInfo::SCENE},
			{"effect", PlaceholderInfo::EFFECT},
			{"object", PlaceholderInfo::OBJECT},
		};
		// `at` throws for a name outside the map, so each row of templates.tsv needs one of these
		// four kinds; otherwise Open ends before it registers the generator.
		return KINDS.at(name);
	}

	// The first class is the template's own. Without any information a window would be empty, so none is made.
	bool CanMake(const PlaceholderInfo &info)
	{
		// A listed class decides alone: when it is unknown, the template isn't made, whatever
		// parts the row describes.
		if(!info.classes.empty())
			return Class::ByName(info.classes[0]);
		return info.kind != PlaceholderInfo::UI || !info.parts.empty() || !info.methods.empty() || !info.states.empty();
	}

	// A picture that shows its name.
	Text DrawCard(const Text &name)
	{
		constexpr int FIRST_LINE = 52, LINE_HEIGHT = 22;
		Text words;
		int y = FIRST_LINE;
		// Each word gets its own line: "gift_box" puts "gift" at 52 and "box" at 74.
		for(const Text &word : SplitAt(name, '_')) {
			words += "<text x='64' y='" + to_string(y) +
				"' text-anchor='middle' font-family='sans-serif' font-weight='bold' font-size='20' fill='#1D3E86'>";
			// "&" has to be replaced first; the other way round, the "&" of a new "&lt;" would be
			// escaped again.
			words += Texts::Replace(Texts::Replace(word, "&", "&amp;"), "<", "&lt;") + "</text>";
			y += LINE_HEIGHT;
		}

		return "<svg xmlns='http://www.w3.org/2000/svg' width=\"128\" height=\"128\"><rect x='2' y='2' width='124' height='124' rx='26' "
			   "fill='#CDE5FB' stroke='#93BAE2' stroke-width='4'/>" +
			words + "</svg>";
	}
}

void PlaceholderMaker::Open(const Text &folder)
{
	if(!Files::Exists(folder))
		return;
	lists.folder = folder + "/";
	// A second call replaces the lists instead of adding to them.
	lists.bundles.clear();
	lists.pictures.clear();

	// The name doesn't end in ".tsv", so the first line already counts as a row.
	ForEachRow("pictures", 2, [](const vector<Text> &cells) {
		const Text &word = cells[0], &sprite = cells[1];
		lists.pictures.emplace_back(word, sprite);
	});

	ForEachRow("templates.tsv", 7, [](const vector<Text> &cells) {
		const Text &bundle = cells[0], &name = cells[1];
		lists.bundles[bundle].templates[name] = {
			.name = name,
			.kind = KindNamed(cells[2]),
			.classes = SplitAt(cells[3], ';'),
			.parts = SplitAt(cells[4], ';'),
			.methods = SplitAt(cells[5], ';'),
			.states = SplitAt(cells[6], ';'),
		};
	});

	ForEachRow("assets.tsv", 3, [](const vector<Text> &cells) {
		const Text &bundle = cells[0], &asset = cells[1], &kind = cells[2];
		vector<Text> &known = lists.bundles[bundle].ListOf(kind);
		vector<Text> names{asset};
		// "@table.column" stands for all names in a column.
		if(asset[0] == '@') {
			// "@items.icon" has its dot at 6, which gives the table "items" and the column "icon".
			// The first dot separates them, so a table's name can't contain one.
			const size_t dot = asset.find('.');
			names = ColumnOf(asset.substr(1, dot - 1), asset.substr(dot + 1));
		}

		for(const Text &name : names) {
			// Keeps the first of equal names, so that Files doesn't offer the same file twice.
			if(ranges::find(known, name) == known.end())
				known.push_back(name);
		}
	});

	BundleFiles::generator = {.list = &Files, .make = &Make};
}

set<Text> PlaceholderMaker::Bundles()
{
	set<Text> names;
	for(const auto &[name, bundle] : lists.bundles) {
		// A listed bundle may still gain nothing, for example when its only template has an
		// unknown class.
		if(!Files(name).empty())
			names.insert(name);
	}
	return names;
}

vector<Text> PlaceholderMaker::Files(const Text &bundle)
{
	vector<Text> files;
	auto it = lists.bundles.find(bundle);
	if(it == lists.bundles.end())
		return files;

	const WantedAssets &assets = it->second;
	for(const auto &[asset, info] : assets.templates) {
		if(CanMake(info))
			files.push_back(asset + ".yaml");
	}

	// The atlas is named after what follows the first "_": "ui_shop" gives "shop.atlas". Without
	// "_", find returns npos, npos + 1 is 0, and the whole name stays.
	if(!assets.sprites.empty())
		files.push_back(bundle.substr(bundle.find('_') + 1) + ".atlas");
	for(const Text &sprite : assets.sprites) {
		// The counterpart of the test in Make: a sprite gets either a card here or a line in the
		// atlas.
		if(!Sprites::Has(sprite) && GuessSprite(sprite).empty())
			files.push_back(sprite + ".svg");
	}

	if(!assets.sounds.empty())
		files.push_back("sounds.txt");
	for(const Text &font : assets.fonts)
		files.push_back(font + ".font");
	return files;
}

Text PlaceholderMaker::Make(const Text &bundle, const Text &file)
{
	// Expects a bundle and a file that Files returned; `at` throws for others.
	const WantedAssets &wanted = lists.bundles.at(bundle);
	// The last dot counts, so the asset's own name may contain dots.
	const size_t dot = file.rfind('.');
	const Text asset = file.substr(0, dot);
	const Text ending = file.substr(dot);

	if(ending == ".yaml")
		return PlaceholderLayout::MakeTemplate(wanted.templates.at(asset), GuessSprite);
	if(ending == ".svg")
		return DrawCard(asset);
	if(ending == ".txt") {
		Text names;
		for(const Text &sound : wanted.sounds)
			names += sound + "\n";
		return names;
	}
	if(ending == ".font")
		return "display";

	// What remains is the atlas: a wanted name, a tab and the sprite to show for it, which is the
	// same name when that sprite exists.
	Text list;
	for(const Text &sprite : wanted.sprites) {
		const Text original = Sprites::Has(sprite) ? sprite : GuessSprite(sprite);
		if(!original.empty())
			list += sprite + "\t" + original + "\n";
	}
	return list;
}
}
