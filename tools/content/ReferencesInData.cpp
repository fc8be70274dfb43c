#include "ReferenceChecker.h"

#include "ProjectFiles.h"
#include "WordSearch.h"
#include "client/tables/FishTables.h"
#include "engine/render/Pixels.h"
#include "engine/system/Files.h"

using namespace std;
namespace fs = std::filesystem;

namespace Rivu {
namespace {
	// Finds mistakes in a row of the language table: a key, the Chinese text, other languages, the English text.
	void CheckTexts(const Text &row, bool hasBothLanguages, const function<void(const Text &what)> &report)
	{
		// Chinese signs take three bytes, of which the first is one of these.
		static const regex CHINESE("[\xe4-\xe9][\x80-\xbf][\x80-\xbf]"), ENGLISH("[a-z]{4} [a-z]{3}");
		const size_t chinese = row.find('\t') + 1;
		const size_t english = row.rfind('\t') + 1;
		if(!hasBothLanguages && regex_search(row.substr(english), CHINESE))
			report("the English text, in the last column, is Chinese");
		const Text first = row.substr(chinese, row.find('\t', chinese) - chinese);
		if(regex_search(first, ENGLISH) && !regex_search(first, CHINESE))
			report("the Chinese text is English");

		if(const Text undrawn = FindUndrawnLetter(row); !undrawn.empty())
			report("no typeface has the letter " + undrawn + ": players would not see it");
		if(row.ends_with('\t') || row.find("\t\t") != Text::npos)
			report("it has no text in one of the languages");
		const Text key = row.substr(0, row.find('\t'));
		if(key != Texts::Trim(key))
			report("the key \"" + key + "\" begins or ends with a blank");
	}

	// The game fills in "{0}" and the like, which have to be the same in all languages.
	void CheckPlaceholders(const Text &row, const function<void(const Text &what)> &report)
	{
		static const regex PLACEHOLDER(R"(\{\d\})");
		istringstream cells(row);
		Text cell;
		getline(cells, cell, '\t');
		set<set<Text>> placeholders;
		while(getline(cells, cell, '\t'))
			placeholders.emplace(sregex_token_iterator(cell.begin(), cell.end(), PLACEHOLDER), sregex_token_iterator());

		if(ranges::count(row, '{') != ranges::count(row, '}'))
			report("a { has no }");
		if(placeholders.size() > 1)
			report("what the game fills in is not the same in all languages");

		static const regex PLURAL(R"(\{\d\|[^{}]*\})"), WHOLE_PLURAL(R"(\{\d\|[^|]+\|[^|]+\})"), WRONG_BREAK("[^\\s<]/n(?![a-z])");
		EachMatch(row, PLURAL, [&](const smatch &plural) {
			if(const Text form = plural.str(); !regex_match(form, WHOLE_PLURAL))
				report(form + " needs two forms, for one and for several: {0|day|days}");
		});
		if(regex_search(row, WRONG_BREAK))
			report("players would read /n: a new line is \\n");
	}
}

void ReferenceChecker::CheckLanguageTable()
{
	const fs::path file = project + "content/config/ct_language_key";
	const Text text = Files::ReadBytes(file);
	size_t position = 0;
	istringstream rows(text);
	for(Text row; getline(rows, row); position += row.size() + 1) {
		auto report = [&](const Text &what) { Report(file, text, position, what); };
		// The first row has the names of the languages. Each language calls the other one by its own name.
		const bool hasBothLanguages = !position || row.starts_with("string_login_language\t");
		CheckTexts(row, hasBothLanguages, report);
		CheckPlaceholders(row, report);
	}
}

void ReferenceChecker::CheckTextKeysInTables()
{
	static const regex KEY(R"(\bstring_\w+)");
	for(const auto &entry : fs::directory_iterator(project + "content/config")) {
		const Text name = entry.path().filename();
		if(!name.starts_with('c') || name.starts_with("ct_language_key"))
			continue;
		const Text text = Files::ReadBytes(entry.path());
		EachMatch(text, KEY, [&](const smatch &key) {
			if(!HasTextKey(key.str()))
				Report(entry.path(), text, size_t(key.position()), "there is no text " + key.str());
		});
	}
}

void ReferenceChecker::CheckCells(const fs::path &file)
{
	constexpr size_t ENOUGH = 5;
	struct Cell {
		Text text;
		size_t position;
	};

	struct Column {
		string_view title;
		// The cells that are no numbers.
		vector<Cell> words{};
		// How many cells are numbers.
		size_t numbers = 0;
	};

	// Rows of the list of made templates and of products may share their first cell.
	const bool hasNames = file.extension() == ".atlas" || file.filename() == "parts.tsv";
	set<Text> names;
	const Text text = Files::ReadBytes(file);
	vector<Column> columns;
	size_t position = 0;
	istringstream rows(text);
	for(Text row; getline(rows, row); position += row.size() + 1) {
		const vector<string_view> cells = Config::Split(row, '\t');
		if(hasNames && !names.emplace(cells[0]).second)
			Report(file, text, position, Text(cells[0]) + " stands there twice");
		if(columns.empty()) {
			for(string_view title : Config::Split(string_view(text).substr(0, row.size()), '\t'))
				columns.push_back({title});
		}
		else if(row.starts_with('#'))
			continue;
		else if(cells.size() < columns.size() && row.find("  ") != Text::npos)
			Report(file, text, position, "tabs separate the cells, and here are blanks");
		else if(cells.size() != columns.size() && file.has_extension()) {
			Report(file, text, position,
				to_string(cells.size()) + " cells in place of " + to_string(columns.size()) + ", from " + Text(columns.front().title) +
					" to " + Text(columns.back().title));
		}
		else {
			for(size_t i = 0; i < min(cells.size(), columns.size()); ++i) {
				if(!cells[i].empty() && cells[i].find_first_not_of("0123456789.-") == Text::npos)
					++columns[i].numbers;
				else
					columns[i].words.push_back({Text(cells[i]), position});
			}
		}
	}

	for(const auto &[title, words, numbers] : columns) {
		if(words.size() == 1 && numbers >= ENOUGH && !words[0].text.empty())
			Report(file, text, words[0].position, Text(title) + " is a number in all other rows, and here it is " + words[0].text);
	}
}

void ReferenceChecker::CheckPictures(const Text &folder)
{
	const Text list = folder + "parts.tsv";
	set<Text> listed{"name"};
	EachRow(project + list, [&](const Text &row, const Text &) {
		// CheckCells reports rows with blanks in place of tabs.
		const Text name = row.substr(0, row.find(' '));
		const Text picture = folder + name + ".svg";
		if(listed.insert(name).second && pictures.insert(name).second)
			Expect(fs::exists(project + picture), list, RowOf(name), "there is no " + picture);
	});

	// The last cell tells what the picture's edge is like.
	static const set<Text> EDGES{"edge", "rim", "ground", "soft", "glow"};
	enum Cell { WIDTH = 1, HEIGHT, LEFT, RIGHT, TOP, BOTTOM };
	ifstream rows(project + list);
	for(Text row; getline(rows, row);) {
		const Text edge = row.substr(row.rfind('\t') + 1);
		const bool isWhole = ranges::count(row, '\t') == 12;
		Expect(!isWhole || EDGES.contains(edge), list, "\n" + row, "there is no edge " + edge + ", but these: rim ground soft glow");
		const vector<string_view> cells = Config::Split(row, '\t');
		auto number = [&](Cell cell) { return isWhole ? atoi(Text(cells[cell]).c_str()) : 0; };
		Expect(number(LEFT) + number(RIGHT) <= number(WIDTH) && number(TOP) + number(BOTTOM) <= number(HEIGHT), list, "\n" + row,
			"left and right, or top and bottom, are more than the whole picture: nothing is left to be stretched");
	}

	EachFile(project + folder, {".svg"}, [&](const fs::path &file) {
		const Text name = folder + file.filename().string();
		Expect(listed.contains(file.stem()), name, "", list + " has no line for it");
		CheckAttributes(file);

		try {
			Pixels::Paint(file, 1, 1, 0);
		}
		catch(const Error &e) {
			if(!HasNoLostReference(file))
				return;
			static const regex LINE(" on line (\\d+) .* of data(: .+)");
			smatch where;
			mistakes.push_back(name + ":" + (regex_search(e.message, where, LINE) ? where.str(1) + where.str(2) : "1: " + e.message));
		}
	});
}

// A misspelt attribute would be passed over in silence.
void ReferenceChecker::CheckAttributes(const fs::path &drawing)
{
	static const set<Text> KNOWN{"xmlns", "id", "class", "width", "height", "viewBox", "preserveAspectRatio", "version", "x", "y", "x1",
		"y1", "x2", "y2", "cx", "cy", "r", "rx", "ry", "fx", "fy", "d", "points", "pathLength", "dx", "dy", "rotate", "href", "offset",
		"transform", "gradientTransform", "gradientUnits", "spreadMethod", "patternUnits", "patternContentUnits", "patternTransform",
		"clipPathUnits", "maskUnits", "maskContentUnits", "filterUnits", "primitiveUnits", "in", "in2", "result", "type", "values", "mode",
		"operator", "style", "opacity", "visibility", "display", "color", "overflow", "filter", "mask", "clip-path", "clip-rule",
		"paint-order", "mix-blend-mode", "isolation", "letter-spacing", "text-anchor", "dominant-baseline", "stdDeviation", "baseFrequency",
		"numOctaves", "seed", "scale", "k1", "k2", "k3", "k4", "radius", "order", "kernelMatrix", "tableValues", "slope", "intercept",
		"amplitude", "exponent", "surfaceScale", "azimuth", "elevation", "z", "xChannelSelector", "yChannelSelector", "marker-start",
		"marker-mid", "marker-end", "orient", "refX", "refY", "markerWidth", "markerHeight", "markerUnits", "shape-rendering",
		"color-interpolation", "vector-effect"};
	static const regex COLOR(R"(#([\dA-Fa-f]{3}|[\dA-Fa-f]{6})|none|white|black|currentColor|url\(#[\w-]+\)|rgba?\(.*)");
	static const regex ATTRIBUTE(R"-(\s([A-Za-z][\w-]*)="([^"]*)")-"),
		FAMILY(
			"(fill|stroke|stop|flood|lighting|font|color-interpolation)(-(opacity|rule|color|width|linecap|linejoin|miterlimit|dasharray|"
			"dashoffset|size|family|weight|style|filters))?");

	const Text text = Files::ReadBytes(drawing);
	EachMatch(text, ATTRIBUTE, [&](const smatch &attribute) {
		const Text name = attribute.str(1);
		if(!KNOWN.contains(name) && !regex_match(name, FAMILY))
			Report(drawing, text, size_t(attribute.position(1)), "drawings have no " + name);
		const Text value = attribute[2];
		if(const bool isColor = name == "fill" || name == "stroke" || name.ends_with("-color"); isColor && !regex_match(value, COLOR))
			Report(drawing, text, size_t(attribute.position(1)), "there is no colour " + value + ": it is written as #FFCB30");
	});
}

bool ReferenceChecker::HasNoLostReference(const fs::path &drawing)
{
	static const regex REFERENCE(R"-((?:url\(|href=")#([\w-]+))-");
	const Text text = Files::ReadBytes(drawing);
	bool isGood = true;
	EachMatch(text, REFERENCE, [&](const smatch &reference) {
		const auto at = size_t(reference.position());
		if(text.rfind("id=\"" + reference.str(1) + "\"", at) == Text::npos) {
			isGood = false;
			Report(drawing, text, at, "nothing above has the id " + reference.str(1));
		}
	});
	return isGood;
}

void ReferenceChecker::CheckSoundRecipes()
{
	const fs::path file = project + "content/sounds/sounds.json";
	for(const auto &entry : fs::directory_iterator(project + "content/sounds")) {
		const Text name = entry.path().filename();
		const Text kind = entry.path().extension();
		Expect(kind == ".ogg" || kind == ".wav" || name == "sounds.json" || name.starts_with('.'), "content/sounds/" + name, "",
			"nobody plays it: a recording is an .ogg or a .wav");
	}
	const Text text = Files::ReadBytes(file);
	soundRecipes = ReadJson(file, text);
	CheckRepeatedMembers(SourceCode(file));

	static const set<Text> SETTINGS{"wave", "partials", "attack", "fade", "holds", "volume", "vibrato"};
	for(const auto &[name, recipe] : ProjectFiles::Members(soundRecipes)) {
		if(name != "instruments") {
			CheckSoundRecipe(file, text, name, recipe);
			continue;
		}
		for(const auto &[instrument, settings] : recipe.Members()) {
			for(const auto &[setting, value] : settings.Members()) {
				if(!SETTINGS.contains(setting))
					Report(file, text, text.find(Quoted(setting)), "an instrument has no " + setting);
			}
		}
	}
}

void ReferenceChecker::CheckSoundRecipe(const fs::path &file, const Text &text, const Text &name, const Json &recipe)
{
	// Also the longest note, in seconds.
	constexpr double LOUDEST = 3;
	auto report = [&](const Text &what) { Report(file, text, text.find("\"" + name + "\":"), name + what); };
	static const regex CATCH("catch_(\\d+)[a-z]?");
	if(smatch fish; regex_match(name, fish, CATCH) && !Config::GetFish(stoi(fish.str(1))))
		report(": content/config/ct_fish has no row for " + fish.str(1));

	Log::TakeLines();
	const bool isGood = bool(AudioClip::ByName(name));
	if(!isGood && recipe.IsText())
		report(" is to sound like " + recipe.ToText() + ", which does not exist");
	else if(!isGood) {
		// A line of the log: "error: coin exception: no note: H6"
		static const regex REASON(" exception(: [^\n]*)");
		for(const Text &line : Log::TakeLines()) {
			if(smatch reason; regex_search(line, reason, REASON))
				report(reason.str(1));
		}
	}

	// C5, A#4>E5, 400>2400+900, a rest, a note that is held.
	static const regex NOTE(R"(\.|-|\||([A-G][#b]?\d|\d+(\.\d+)?)([>+]([A-G][#b]?\d|\d+(\.\d+)?))*)");
	for(const auto &[part, notes] : ProjectFiles::Members(recipe)) {
		const bool isSetting = part == "beat" || part == "volume" || part == "loop";
		if(isSetting == notes.IsText())
			report(": " + part + " is " + (isSetting ? "a number" : "a text of notes") + ", and here it is " + notes.Dump());
		else if(isSetting && notes.As<double>() > LOUDEST)
			report(": " + part + " is " + notes.Dump() + ", and " + (part == "beat" ? "a note lasts 0.1 seconds or so" : "1 is loud"));
		else if(notes.IsText()) {
			istringstream words(notes.ToText());
			for(Text note; words >> note;) {
				if(!regex_match(note, NOTE))
					report(": there is no note " + note);
			}
		}
		if(!isSetting && !soundRecipes.At("instruments").Has(part))
			report(": there is no instrument " + part);
	}
}

void ReferenceChecker::CheckSoundBank(const Text &file)
{
	static const set<Text> SETTINGS{"clips", "loop", "volume", "fade", "gap", "othersVolume", "pitch", "reach", "parameters"};
	constexpr double MAX_SETTING = 10;
	const Json bank = ReadJson(project + file, Files::ReadBytes(project + file));
	if(!bank)
		return;
	for(const Json &listed : ProjectFiles::Items(bank.At("sounds"))) {
		const Text name = listed.ToText();
		Expect(!listed.IsText() || name.ends_with('*') || IsSound(name), file, Quoted(name), "there is no sound " + name);
	}
	for(const auto &[event, settings] : ProjectFiles::Members(bank.At("events"))) {
		for(const auto &[setting, value] : settings.Members()) {
			Expect(SETTINGS.contains(setting), file, Quoted(setting), "nobody reads " + setting);
			const Text kind = setting == "clips" ? "a list, in [ ]" : setting == "loop" ? "true or false" : "a number";
			const Text place = "\"" + setting + "\": " + value.Dump();
			Expect(!value.IsText(), file, place, setting + " is " + kind + ", without quotes, and not " + value.Dump());
			const bool isNumber = value.GetKind() == Json::INT || value.GetKind() == Json::REAL;
			Expect(!isNumber || value.As<double>() <= MAX_SETTING, file, place,
				setting + " is " + value.Dump() + ", and " + (setting.ends_with("olume") ? "1 is loud" : "it is counted in seconds"));
		}
		for(const Json &clip : ProjectFiles::Items(settings.At("clips")))
			Expect(IsSound(clip.ToText()), file, Quoted(clip.ToText()), "there is no sound " + clip.ToText());
	}
}
}
