/*
 * Reads tables of wanted names into one record per bundle, then names and generates the files that
 * satisfy them. Open has to run first: it fills the shared lists and hooks Files and Make into
 * BundleFiles. Files decides which file names a bundle offers, and Make takes such a name and
 * picks a generator by its ending. Both use the same test on sprites, so that a sprite gets either
 * a line in the atlas or a card of its own.
 */
#include "PlaceholderMaker.h"

#include "BundleFiles.h"
#include "PlaceholderLayout.h"
#include "Sprites.h"

using namespace std;

namespace Engine {
namespace {
	struct Wanted {
		map<Text, PlaceholderLayout::Order> templates;
		vector<Text> sprites, sounds, fonts;
	};
	struct Lists {
		Text folder;
		map<Text, Wanted> bundles;
		// Parts of names, and the sprites that fit them.
		vector<pair<Text, Text>> pictures;
	};
	Lists &lists = Service<Lists>();

	vector<Text> Split(const Text &line, char by)
	{
		// An empty line gives no parts, on which CanMake relies, and a separator at the end adds
		// none: "a;;b;" gives "a", "" and "b".
		vector<Text> parts;
		istringstream in(line);
		for(Text part; getline(in, part, by);)
			parts.push_back(part);
		return parts;
	}

	template <class F> void EachLine(const Text &file, F read)
	{
		ifstream in(lists.folder + file);
		for(Text line; getline(in, line);)
			if(!line.empty() && line[0] != '#') {
				vector<Text> cells = Split(line, '\t');
				// Split drops empty cells at the end of a line. Padding to 8 lets the callbacks
				// index cells without checks.
				cells.resize(max<size_t>(cells.size(), 8));
				read(cells);
			}
	}

	Text Guess(Text name)
	{
		ranges::transform(name, name.begin(), [](char c) { return char(tolower(c)); });
		// The first word that fits wins, so the order of lines in the table matters. Only the name
		// is lowered: words with capitals never fit.
		for(const auto &[word, like] : lists.pictures)
			if(name.find(word) != Text::npos)
				return like;
		return "";
	}

	// All names in a column of a table.
	vector<Text> ColumnOf(const Text &table, const Text &column)
	{
		ifstream in(lists.folder + "../config/" + table);
		Text line;
		getline(in, line);
		vector<Text> heads = Split(line, '\t'), names;
		// For an unknown column this is the number of heads, and rows that are not longer are
		// skipped.
		size_t at = size_t(ranges::find(heads, column) - heads.begin());
		while(getline(in, line))
			if(vector<Text> cells = Split(line, '\t'); at < cells.size() && cells[at].size() > 1)
				names.push_back(cells[at]);
		return names;
	}

	// The first class is the template's own. Without any information a window would be empty, so none is made.
	bool CanMake(const PlaceholderLayout::Order &order)
	{
		// A listed class decides alone; the other fields are not looked at then.
		if(!order.classes.empty())
			return Class::ByName(order.classes[0]);
		return order.kind != "ui" || !order.parts.empty() || !order.methods.empty() || !order.states.empty();
	}

	Text Card(const Text &name)
	{
		Text words;
		int y = 52;
		// Each word gets its own line of text: "gold_coin" is written at y 52 and 74.
		for(const Text &word : Split(name, '_')) {
			words += "<text x='64' y='" + to_string(y) +
				"' text-anchor='middle' font-family='sans-serif' font-weight='bold' font-size='20' fill='#1D3E86'>";
			// These two characters would otherwise be read as markup.
			for(char c : word)
				words += c == '<' ? "&lt;" : c == '&' ? "&amp;" : Text(1, c);
			words += "</text>";
			y += 22;
		}
		return "<svg xmlns='http://www.w3.org/2000/svg' width=\"128\" height=\"128\"><rect x='2' y='2' width='124' height='124' rx='26' "
			   "fill='#CDE5FB' stroke='#93BAE2' stroke-width='4'/>" +
			words + "</svg>";
	}
}

void PlaceholderMaker::Open(const Text &folder)
{
	lists.folder = folder + "/";
	// Opening another folder starts afresh instead of adding to the old lists.
	lists.bundles.clear();
	lists.pictures.clear();
	EachLine("pictures", [](const vector<Text> &cells) { lists.pictures.emplace_back(cells[0], cells[1]); });
	EachLine("templates.tsv", [](const vector<Text> &cells) {
		lists.bundles[cells[0]].templates[cells[1]] = {
			cells[1], cells[2], Split(cells[3], ';'), Split(cells[4], ';'), Split(cells[5], ';'), Split(cells[6], ';')};
	});
	EachLine("assets.tsv", [](const vector<Text> &cells) {
		Wanted &bundle = lists.bundles[cells[0]];
		// Kinds other than "sprite" and "font" count as sounds.
		vector<Text> &names = cells[2] == "sprite" ? bundle.sprites : cells[2] == "font" ? bundle.fonts : bundle.sounds;
		size_t dot = cells[1].find('.');
		// "@items.icon" stands for all names in the column "icon" of the table "items". Names
		// already wanted are not added twice.
		for(const Text &name : cells[1][0] == '@' ? ColumnOf(cells[1].substr(1, dot - 1), cells[1].substr(dot + 1)) : vector{cells[1]})
			if(ranges::find(names, name) == names.end())
				names.push_back(name);
	});
	BundleFiles::madeFiles = &Files;
	BundleFiles::make = &Make;
}

set<Text> PlaceholderMaker::Bundles()
{
	set<Text> names;
	// A bundle in the lists may still have no files, when none of its templates can be made.
	for(const auto &[name, bundle] : lists.bundles)
		if(!Files(name).empty())
			names.insert(name);
	return names;
}

vector<Text> PlaceholderMaker::Files(const Text &name)
{
	vector<Text> files;
	auto it = lists.bundles.find(name);
	if(it == lists.bundles.end())
		return files;
	const Wanted &bundle = it->second;
	for(const auto &[asset, order] : bundle.templates)
		if(CanMake(order))
			files.push_back(asset + ".yaml");
	// Drops what precedes the first underscore: "ui_shop" gives "shop.atlas". Without one, npos +
	// 1 is 0 and the whole name stays.
	if(!bundle.sprites.empty())
		files.push_back(name.substr(name.find('_') + 1) + ".atlas");
	for(const Text &sprite : bundle.sprites)
		if(!Sprites::Has(sprite) && Guess(sprite).empty())
			files.push_back(sprite + ".svg");
	if(!bundle.sounds.empty())
		files.push_back("sounds.txt");
	for(const Text &font : bundle.fonts)
		files.push_back(font + ".font");
	return files;
}

Text PlaceholderMaker::Make(const Text &name, const Text &file)
{
	// Throws for an unknown bundle, unlike Files.
	const Wanted &bundle = lists.bundles.at(name);
	size_t dot = file.rfind('.');
	Text asset = file.substr(0, dot), ending = file.substr(dot);
	if(ending == ".yaml")
		return PlaceholderLayout::Draw(bundle.templates.at(asset), [](const Text &part) { return Guess(part); });
	if(ending == ".svg")
		return Card(asset);
	if(ending == ".txt") {
		Text names;
		for(const Text &sound : bundle.sounds)
			names += sound + "\n";
		return names;
	}
	if(ending == ".font")
		return "display";
	// What remains is the atlas: lines of a sprite and the drawing to use for it, which is the
	// sprite itself if it exists.
	Text list;
	for(const Text &sprite : bundle.sprites)
		if(Text like = Sprites::Has(sprite) ? sprite : Guess(sprite); !like.empty())
			list += sprite + "\t" + like + "\n";
	return list;
}
}
