// Checks all content and packs it for the content host:  content [folder]
// Prints the placeholder for a template that nobody has drawn:  content make ui_shop shop > content/ui_shop/shop.yaml
// Tells what a program with the pictures, sounds and styles of another folder cannot show:  content with <folder>
// Mistakes are reported with file and line, and the exit code is 1. Only changed bundles are packed again.
#include "BundleFiles.h"
#include "Bytes.h"
#include "Config.h"
#include "Deployment.h"
#include "Engine.h"
#include "Files.h"
#include "LuaState.h"
#include "MeaningChecker.h"
#include "PartsChecker.h"
#include "PlaceholderMaker.h"
#include "SharedAssets.h"
#include "TemplateCheck.h"
#include "Walk.h"

#include <fnmatch.h>
#include <regex>

using namespace std;
namespace fs = std::filesystem;

namespace {
const Text source = Paths::Root() + "content/", cache = Paths::Root() + "build/cache";

set<Text> Bundles()
{
	set<Text> bundles = PlaceholderMaker::Bundles();
	for(const auto &entry : fs::directory_iterator(source))
		if(entry.is_directory() && !fs::is_empty(entry.path()) && entry.path().filename() != "made" &&
			ranges::find(SharedAssets::FOLDERS, entry.path().filename().string()) == SharedAssets::FOLDERS.end())
			bundles.insert(entry.path().filename());
	return bundles;
}

int CheckWith(const Text &look)
{
	SharedAssets::Open(look, cache);
	int missing = 0;
	// A program makes a placeholder for a piece that is no longer drawn, which lacks the parts that machines need.
	static const regex LENT(R"(use: (\w+/\w+))");
	Text styles = Files::ReadText(look + "/styles.yaml");
	for(sregex_iterator piece(styles.begin(), styles.end(), LENT), end; piece != end; ++piece)
		if(!Files::Exists(source + Text((*piece)[1]) + ".yaml")) {
			printf("content/%s.yaml: no piece %s\n", piece->str(1).c_str(), piece->str(1).c_str());
			++missing;
		}
	for(const Text &name : Bundles())
		if(Obj<Bundle> bundle = Bundle::ByName(name))
			for(const Text &mistake : FindMistakes(*bundle, source)) {
				printf("content/%s\n", mistake.substr(source.size()).c_str());
				++missing;
			}
	return missing > 0;
}

// Mistakes in generated templates are printed, but only those in existing files count.
void Check(Bundle &bundle, Rivu::ReferenceChecker &names)
{
	vector<Text> mistakes = FindMistakes(bundle, source);
	names.CheckBundle(bundle);
	ranges::move(Rivu::CS::Engine::FindMistakes(bundle, source), back_inserter(mistakes));
	for(const Text &name : bundle.Names(AssetKind::TEXT))
		if(name.ends_with(".lua"))
			if(optional<Text> mistake = LuaState::FindMistake(bundle.Load<TextAsset>(name)->text, bundle.Name() + "/" + name))
				mistakes.push_back(source + *mistake);
	for(const Text &mistake : mistakes)
		if(fs::exists(mistake.substr(0, mistake.find_first_of(": "))))
			names.found.push_back(Rivu::AtLine("content/" + mistake.substr(source.size())));
		else
			fprintf(stderr, "made content/%s\n", mistake.substr(source.size()).c_str());
}

// The mistakes that the game's own readers have logged, without the place in the program.
vector<Text> Logged()
{
	static const regex LEVEL("^(warning: |error: |config exception: )+");
	vector<Text> mistakes = Log::TakeLines();
	for(Text &mistake : mistakes)
		mistake = regex_replace(mistake.substr(0, mistake.find('\n')), LEVEL, "");
	return mistakes;
}

// A message such as "ct_fish, row 1106, score: .." gets the file and the line of its row.
Text AtRow(const Text &logged)
{
	static const regex ROW("(\\w+)(?:, row ([^,:]+))?[,:] (.*)");
	Text mistake = Rivu::AtLine(logged);
	smatch parts;
	if(!regex_match(mistake, parts, ROW))
		return mistake;
	// The tables of the other languages are links to the same file.
	Text name = fs::canonical(source + "config/" + parts.str(1)).filename(), table = "\n" + Files::ReadBytes(source + "config/" + name);
	size_t row = parts[2].matched ? min(table.rfind("\n" + parts.str(2)), table.size()) : 0;
	return name + ":" + to_string(1 + ranges::count(table.substr(0, row), '\n')) + ": " + parts.str(3);
}

void CheckTables(vector<Text> &found)
{
	Paths::SetPackaged(source);
	Paths::SetPersistent(cache);
	Log::TakeLines();
	Rivu::Config::Init();
	for(const Text &mistake : Logged())
		// This message only follows from those about the cells that cannot be read.
		if(!mistake.ends_with("not all of it can be read"))
			found.push_back("content/config/" + AtRow(mistake));
}

// One mistake may show at many places: the first place is printed, with the number of the others.
int Tell(const vector<Text> &found)
{
	vector<pair<Text, int>> mistakes;
	for(const Text &mistake : found) {
		auto what = [](const Text &told) { return string_view(told).substr(min(told.find(": "), told.size())); };
		auto known = ranges::find(mistakes, what(mistake), [&](const auto &one) { return what(one.first); });
		known == mistakes.end() ? void(mistakes.emplace_back(mistake, 0)) : void(++known->second);
	}
	for(const auto &[mistake, more] : mistakes)
		fprintf(stderr, more ? "%s (and in %d more places)\n" : "%s\n", mistake.c_str(), more);
	return !mistakes.empty();
}

vector<BundleFiles::Packed> FilesOf(const Text &bundle)
{
	vector<BundleFiles::Packed> files;
	if(bundle != "look") {
		unique_ptr<BundleFiles> store = BundleFiles::Open(source + bundle);
		for(size_t i = 0; i < store->files.size(); ++i)
			files.push_back({store->files[i], store->Read(i)});
		return files;
	}
	for(const char *folder : SharedAssets::FOLDERS)
		if(fs::exists(source + folder)) {
			unique_ptr<BundleFiles> store = BundleFiles::Open(source + folder);
			for(size_t i = 0; store && i < store->files.size(); ++i)
				files.push_back({Text(folder) + "/" + store->files[i], store->Read(i)});
		}
	files.push_back({"styles.yaml", Files::ReadBytes(source + "styles.yaml")});
	return files;
}

struct Listed {
	Text name, from, md5;
	size_t size;
};

// The rows of the last run, by name.
map<Text, Listed> Known(const Text &list)
{
	map<Text, Listed> rows;
	ifstream in(list);
	for(Listed row; in >> row.name >> row.from >> row.md5 >> row.size;)
		rows[row.name] = row;
	return rows;
}

// Which bundles are fetched together, by patterns.
vector<pair<Text, vector<Text>>> Groups()
{
	vector<pair<Text, vector<Text>>> groups;
	istringstream lines(Files::ReadBytes(source + "groups"));
	for(Text line; getline(lines, line);)
		if(!line.empty() && line[0] != '#') {
			istringstream cells(line);
			groups.emplace_back();
			cells >> groups.back().first;
			for(Text pattern; cells >> pattern;)
				groups.back().second.push_back(pattern);
		}
	return groups;
}

bool Fits(const Text &bundle, const Text &pattern) { return !fnmatch(pattern.c_str(), bundle.c_str(), 0); }

Text Manifest(const vector<Listed> &rows, span<const pair<Text, vector<Text>>> groups)
{
	Text manifest;
	set<Text> listed;
	for(const auto &[group, patterns] : groups) {
		Text lines;
		for(const Listed &row : rows)
			// The bundle "look" comes with the program only.
			if(row.name != "look" && ranges::any_of(patterns, [&](const Text &p) { return Fits(row.name, p); }) &&
				listed.insert(row.name).second)
				lines += row.name + " " + to_string(row.size) + " " + row.md5 + "\n";
		if(!lines.empty())
			manifest += group + "\n" + lines;
	}
	return manifest;
}

// An unchanged file is not written again, so that programs that watch it have nothing to do.
void WriteFile(const Text &path, const Text &text)
{
	if(!Files::Exists(path) || Files::ReadBytes(path) != text)
		Files::WriteBytes(path, text);
}
}

int main(int count, char **words)
{
	// The generated template is a good start for a drawn one.
	if(count == 4 && Text(words[1]) == "make") {
		SharedAssets::Open(source, cache);
		try {
			return printf("%s", PlaceholderMaker::Make(words[2], Text(words[3]) + ".yaml").c_str()) <= 0;
		}
		catch(const out_of_range &) {
			return fprintf(stderr, "content/made/templates.tsv has no %s of %s\n", words[3], words[2]), 1;
		}
	}
	if(count == 3 && Text(words[1]) == "with")
		return CheckWith(words[2]);
	if(count > 2 || (count > 1 && words[1][0] == '-'))
		return fprintf(stderr, "content [folder]\ncontent make <bundle> <template>\ncontent with <folder>\n"), 1;
	Text target = count > 1 ? words[1] : Paths::Root() + "build/content";
	fs::create_directories(target);
	Log::TakeLines();
	SharedAssets::Open(source.substr(0, source.size() - 1), cache);
	// All other mistakes would follow from these.
	if(vector<Text> mistakes = Logged(); !mistakes.empty()) {
		for(Text &mistake : mistakes)
			mistake = "content/" + Rivu::AtLine(mistake.substr(mistake.starts_with(source) ? source.size() : 0));
		return Tell(mistakes);
	}

	set<Text> bundles = Bundles();
	bundles.insert("look");

	Rivu::ReferenceChecker names(fs::path(source + "..").lexically_normal().string() + "/");
	CheckTables(names.found);
	names.CheckFiles();
	for(const Text &name : bundles)
		if(name != "look")
			if(Obj<Bundle> bundle = OpenBundle(source + name))
				Check(*bundle, names);
	using Parts = Rivu::PartsChecker;
	Parts parts(names);
	for(auto [file, check] : {pair("sandbox/slots/hall.json", &Parts::CheckMachines), {"sandbox/answers/room_list.json", &Parts::CheckFish},
			{"content/config/cj_activity", &Parts::CheckEvents}, {"content/config/ct_store", &Parts::CheckGoods},
			{"content/config/ct_paotai", &Parts::CheckCannons}, {"content/config/cj_public", &Parts::CheckSettings},
			{"sandbox/timetable.txt", &Parts::CheckTimetable}})
		try {
			(parts.*check)();
		}
		catch(const Error &e) {
			names.found.push_back(Text(file) + ":1: " + e.message);
		}
	Rivu::MeaningChecker meanings(names);
	meanings.CheckTables();
	meanings.CheckData();
	for(const auto &entry : fs::directory_iterator(Paths::Root() + "walks"))
		if(entry.path().extension() == ".txt")
			ranges::move(Rivu::Walk::FindMistakes("walks/" + entry.path().filename().string()), back_inserter(names.found));
	// deployment.yaml goes to players as it is.
	try {
		Rivu::Deployment::ReadOwn();
	}
	catch(const Error &e) {
		names.found.push_back(Rivu::AtLine(e.message.substr(e.message.starts_with(Paths::Root()) ? Paths::Root().size() : 0)));
	}
	const vector<pair<Text, vector<Text>>> groups = Groups();
	for(const auto &[group, patterns] : groups)
		for(const Text &pattern : patterns)
			names.Expect(ranges::any_of(bundles, [&](const Text &name) { return Fits(name, pattern); }) || fs::exists(source + pattern),
				"content/groups", pattern, "there is no bundle " + pattern);
	int wrong = Tell(names.found);

	map<Text, Listed> known = Known(target + "/.packed");
	vector<Listed> rows;
	int fresh = 0;
	for(const Text &name : bundles) {
		vector<BundleFiles::Packed> files = FilesOf(name);
		Text all;
		for(const BundleFiles::Packed &file : files)
			all += file.name + " " + Bytes::Md5(file.bytes);
		Listed row = known[name];
		if(Text from = Bytes::Md5(all); row.from != from || !fs::exists(target + "/" + name)) {
			BundleFiles::Pack(target + "/" + name, files);
			Text packed = Files::ReadBytes(target + "/" + name);
			row = {name, from, Bytes::Md5(packed), packed.size()};
			++fresh;
		}
		rows.push_back(row);
	}
	// Films are served as they are.
	for(const auto &entry : fs::directory_iterator(source))
		if(entry.path().extension() == ".mp4") {
			Text name = entry.path().filename(), film = Files::ReadBytes(entry.path()), md5 = Bytes::Md5(film);
			WriteFile(target + "/" + name, film);
			rows.push_back({name, md5, md5, film.size()});
			bundles.insert(name);
		}
	for(const auto &[name, row] : known)
		if(!bundles.contains(name))
			fs::remove(target + "/" + name);
	ofstream list(target + "/.packed");
	for(const Listed &row : rows)
		list << row.name << ' ' << row.from << ' ' << row.md5 << ' ' << row.size << '\n';

	Text manifest = Manifest(rows, groups);
	WriteFile(target + "/manifest.txt", manifest);
	WriteFile(target + "/status.txt", Bytes::Md5(manifest));

	// The application brings at least the first group along, which need not be fetched.
	WriteFile(source + "manifest.txt", Manifest(rows, span(groups).first(1)));

	printf("%zu bundles, %d of them new\n", bundles.size(), fresh);
	return wrong;
}
