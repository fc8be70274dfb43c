// Checks all content and packs it for the content host:  content [folder]
// Prints the placeholder for a template that nobody has drawn:  content make ui_shop shop > content/ui_shop/shop.yaml
// Tells what a program with the pictures, sounds and styles of another folder cannot show:  content with <folder>
// Mistakes are reported with file and line, and the exit code is 1. Only changed bundles are packed again.
#include "BundlePacker.h"
#include "CodeChecker.h"
#include "FeatureChecker.h"
#include "FishChecker.h"
#include "LanguageChecker.h"
#include "MachineChecker.h"
#include "NodeNameChecker.h"
#include "PictureChecker.h"
#include "PlayedStates.h"
#include "ProjectFiles.h"
#include "ReaderMessages.h"
#include "ReferenceChecker.h"
#include "SandboxFileChecker.h"
#include "ScriptChecker.h"
#include "SoundChecker.h"
#include "SpellingChecker.h"
#include "TableChecker.h"
#include "TemplateChecker.h"
#include "TimetableChecker.h"
#include "client/core/Deployment.h"
#include "client/placeholders/PlaceholderMaker.h"
#include "client/script/Engine.h"
#include "client/session/ContentLoader.h"
#include "client/tables/Config.h"
#include "engine/assets/SharedAssets.h"
#include "engine/assets/TemplateCheck.h"
#include "engine/script/LuaState.h"
#include "engine/system/Files.h"
#include "tests/walks/Walk.h"

#include <regex>

using namespace std;
using namespace Rivu;
namespace fs = std::filesystem;

namespace {
const Text source = Paths::Root() + "content/", cache = Paths::Root() + "build/cache";

set<Text> BundleNames()
{
	set<Text> names = PlaceholderMaker::Bundles();
	for(const auto &entry : fs::directory_iterator(source)) {
		const Text name = entry.path().filename();
		const bool isShared = ranges::find(SharedAssets::FOLDERS, name) != SharedAssets::FOLDERS.end();
		if(entry.is_directory() && !fs::is_empty(entry.path()) && name != "made" && !isShared)
			names.insert(name);
	}
	return names;
}

void OpenAssets(const Text &folder)
{
	SharedAssets::Open(folder, cache);
	PlaceholderMaker::Open(folder + "/made");
}

// Prints what a program with the shared assets of another folder lacks, and returns how much that is.
int CountMissing(const Text &look)
{
	OpenAssets(look);
	int missing = 0;

	// A program makes a placeholder for a piece that is no longer drawn, which lacks the parts that machines need.
	static const regex USED_PIECE(R"(use: (\w+/\w+))");
	const Text styles = Files::ReadText(look + "/styles.yaml");
	for(sregex_iterator match(styles.begin(), styles.end(), USED_PIECE), end; match != end; ++match) {
		if(const Text piece = match->str(1); !Files::Exists(source + piece + ".yaml")) {
			printf("content/%s.yaml: no piece %s\n", piece.c_str(), piece.c_str());
			++missing;
		}
	}

	for(const Text &name : BundleNames()) {
		if(Obj<Bundle> bundle = Bundle::ByName(name)) {
			for(const Text &mistake : FindMistakes(*bundle, source)) {
				printf("content/%s\n", mistake.substr(source.size()).c_str());
				++missing;
			}
		}
	}
	return missing;
}

// Checks the files that the sandbox, the game and its scripts have besides templates.
void CheckFiles(const ProjectNames &names, Mistakes &found)
{
	for(const char *folder : {"content/drawn/", "content/parts/"})
		PictureChecker(found).CheckFolder(folder);
	SoundChecker sounds(names, found);
	sounds.CheckRecipes();
	for(const char *bank : {"EventMapConfig", "effects", "music"})
		sounds.CheckBank(Text("content/audio_fmod/") + bank);
	EachFile(source, {".txt"}, [&](const fs::path &file) {
		if(file.filename() == "sounds.txt")
			sounds.CheckList(file);
	});

	EachSource([&](const SourceCode &code) { CodeChecker(names, found, code).Check(); });
	ContentLoader::LoadLua();
	ScriptChecker scripts(names, found);
	EachFile(source + "lua_app", {".lua"}, [&](const fs::path &file) { scripts.CheckScript(SourceCode(file)); });
	EachFile(source, {".script"}, [&](const fs::path &file) { scripts.CheckTemplateScript(file); });

	EachFile(Paths::Root() + "sandbox", {".json"}, [&](const fs::path &file) { SandboxFileChecker(names, found, file).Check(); });
	for(const char *table : {"cj_activity", "cj_public"})
		found.ReadJson(SourceCode(source + "config/" + table));
	TableChecker(names, found).Check();
	LanguageChecker(found).Check();
}

// Mistakes in generated templates are printed, but only those in existing files count.
void CheckBundle(Bundle &bundle, const ProjectNames &names, PlayedStates &states, ReferenceChecker &references, Mistakes &found)
{
	vector<Text> messages = FindMistakes(bundle, source);
	for(const Text &name : bundle.Names(AssetKind::TEMPLATE)) {
		const Text file = "content/" + bundle.Name() + "/" + name + ".yaml";
		// Templates that nobody has drawn yet have no file.
		if(!fs::exists(Paths::Root() + file))
			continue;
		TemplateChecker checker(names, found, file);
		checker.CheckText(name);
		if(Obj<Template> made = bundle.Load<Template>(name)) {
			checker.CheckNodes(*made->root);
			states.AddTemplate(file, *made->root);
			for(Ref<Component> part : made->root->FindAll<Component>(WITH_HIDDEN))
				references.CheckFields(file, *part);
			NodeNameChecker(names, found, file, *made->root).Check();
		}
	}
	ranges::move(Rivu::CS::Engine::FindMistakes(bundle, source), back_inserter(messages));

	for(const Text &name : bundle.Names(AssetKind::TEXT)) {
		if(name.ends_with(".lua")) {
			if(optional<Text> mistake = LuaState::FindMistake(bundle.Load<TextAsset>(name)->text, bundle.Name() + "/" + name))
				messages.push_back(source + *mistake);
		}
	}

	for(const Text &message : messages) {
		const Text inProject = message.substr(Paths::Root().size());
		if(fs::exists(message.substr(0, message.find_first_of(": "))))
			found.Add(ReaderMessages::InTemplate(inProject));
		else
			fprintf(stderr, "made %s\n", inProject.c_str());
	}
}

void CheckTables(Mistakes &found)
{
	Paths::SetPackaged(source);
	Paths::SetPersistent(cache);
	Log::TakeLines();
	Config::Init();

	for(const Text &message : ReaderMessages::Take()) {
		// The message about a missing track only follows from those about the cells that cannot be read.
		static const regex TRACK("there is no file config/(\\w+)");
		if(smatch track; regex_match(message, track, TRACK))
			found.Add({"content/config/0", 1, "there is no track " + track.str(1) + ": tools/tracks.py writes them"});
		else if(!message.ends_with("not all of it can be read"))
			found.Add(ReaderMessages::InTable(message));
	}
}

void CheckFeatures(const ProjectNames &names, Mistakes &found)
{
	MachineChecker machines(names, found);
	FishChecker fish(names, found);
	FeatureChecker features(names, found);
	TimetableChecker timetable(names, found);

	// Each check reads this file above all.
	const pair<const char *, function<void()>> CHECKS[] = {
		{"sandbox/slots/hall.json", [&] { machines.CheckMachines(); }},
		{"sandbox/answers/room_list.json", [&] { fish.CheckFish(); }},
		{"content/config/cj_activity", [&] { features.CheckEvents(); }},
		{"sandbox/answers/activities/Activities.cpp", [&] { features.CheckEventPages(); }},
		{"content/config/ct_store", [&] { features.CheckGoods(); }},
		{"content/config/ct_store", [&] { features.CheckSellers(); }},
		{"content/config/ct_paotai", [&] { features.CheckNumberedTemplates(); }},
		{"client/core/FishKind.h", [&] { features.CheckNamedNumbers(); }},
		{"content/config/ct_wing", [&] { features.CheckShownSkins(); }},
		{"sandbox/answers/store/Shop.cpp", [&] { features.CheckOffers(); }},
		{"content/config/cj_public", [&] { features.CheckSettings(); }},
		{"content/config/ct_newbie_task", [&] { features.CheckNewcomerTasks(); }},
		{"content/config/ct_treasure_task", [&] { features.CheckRaces(); }},
		{"content/config/ct_dailyquest_reward", [&] { features.CheckDailyChests(); }},
		{"content/config/ct_boss_base_effect", [&] { features.CheckBosses(); }},
		{"sandbox/timetable.txt", [&] { timetable.Check(); }},
	};

	for(const auto &[file, check] : CHECKS) {
		try {
			check();
		}
		catch(const Error &e) {
			// A file that cannot be read has been reported.
			if(!ranges::count(found.All(), file, &Mistake::file))
				found.Add({file, 1, e.message});
		}
	}
}

// deployment.yaml goes to players as it is.
void CheckDeployment(Mistakes &found)
{
	try {
		Deployment::ReadOwn();
	}
	catch(const Error &e) {
		found.Add(Mistake::Parse(e.message.substr(e.message.starts_with(Paths::Root()) ? Paths::Root().size() : 0)));
	}
}

// Each bundle, and each film, belongs to the first line that fits.
void CheckGroups(const set<Text> &bundles, const vector<BundleGroup> &groups, const ProjectNames &names, Mistakes &found)
{
	const Text file = "content/groups";
	set<Text> taken;
	for(const BundleGroup &group : groups) {
		// The code adds the number at the end.
		const Text asked = group.name.substr(0, group.name.find_last_not_of("0123456789") + 1);
		found.Expect(names.IsQuotedAnywhere(asked) || Config::localSlotsMachines.Get(group.name), file, "\n" + group.name,
			"nobody fetches the group " + group.name);

		set<Text> own;
		Text repeated;
		for(const Text &pattern : group.patterns) {
			set<Text> fitting;
			ranges::copy_if(bundles, inserter(fitting, fitting.end()),
				[&](const Text &name) { return BundleGroup::Matches(name, pattern); });
			if(fs::exists(source + pattern))
				fitting.insert(pattern);
			if(found.Expect(!fitting.empty(), file, pattern, "there is no bundle " + pattern) && ranges::includes(taken, fitting))
				repeated += " " + pattern;
			own.merge(fitting);
		}
		if(!repeated.empty())
			found.Add({file, group.line, "an earlier line, which counts, has all of this already:" + repeated});
		taken.merge(own);
	}
}

// Checks content, sandbox and walks.
void CheckAll(const set<Text> &bundles, const vector<BundleGroup> &groups, Mistakes &found)
{
	CheckTables(found);
	// Without a column the table has no rows, which everything else would miss.
	if(ranges::any_of(found.All(), [](const Mistake &mistake) { return mistake.what.starts_with("there is no column "); }))
		return;
	const ProjectNames names;
	CheckFiles(names, found);

	PlayedStates states;
	ReferenceChecker references(names, found);
	for(const Text &name : bundles) {
		if(name != "look") {
			if(Obj<Bundle> bundle = Bundle::Open(source + name))
				CheckBundle(*bundle, names, states, references, found);
		}
	}
	states.ReportMissing(found);
	CheckFeatures(names, found);
	references.CheckTables();
	references.CheckData();
	for(const auto &entry : fs::directory_iterator(Paths::Root() + "walks")) {
		if(entry.path().extension() != ".txt")
			continue;
		for(const Text &message : Walk::FindMistakes("walks/" + entry.path().filename().string()))
			found.Add(Mistake::Parse(message));
	}

	SpellingChecker spelling(names, found);
	spelling.CheckNamesUsedOnce();
	spelling.ReportMisspeltKeys();
	CheckDeployment(found);

	CheckGroups(bundles, groups, names, found);
}

bool PrintPlaceholder(const Text &bundle, const Text &name)
{
	OpenAssets(source);
	try {
		return printf("%s", PlaceholderMaker::Make(bundle, name + ".yaml").c_str()) > 0;
	}
	catch(const out_of_range &) {
		fprintf(stderr, "content/made/templates.tsv has no %s of %s\n", name.c_str(), bundle.c_str());
		return false;
	}
}

// Pictures, sounds and styles.
void OpenSharedAssets(Mistakes &found)
{
	Log::TakeLines();
	OpenAssets(source.substr(0, source.size() - 1));
	for(const Text &message : ReaderMessages::Take())
		found.Add(Mistake::Parse("content/" + message.substr(message.starts_with(source) ? source.size() : 0)));
}

// Reports JSON files of the sandbox and of the tables that cannot be read.
void CheckData(Mistakes &found)
{
	const Text root = Paths::Root();
	for(const Text &folder : {root + "sandbox", source + "config"}) {
		for(const auto &entry : fs::recursive_directory_iterator(folder)) {
			const Text file = entry.path().string();
			// Little follows from a broken message, which the SandboxFileChecker reports beside all else.
			const bool isMessage = ranges::count(array{"answers", "messages"}, entry.path().parent_path().filename());
			if(isMessage || (entry.path().extension() != ".json" && !entry.path().filename().string().starts_with("cj_")))
				continue;
			try {
				Json::Parse(Files::ReadBytes(file));
			}
			catch(const Error &e) {
				found.Add(Mistake::Parse(fs::relative(file, root).string() + ": " + e.message));
			}
		}
	}
}
}

int main(int argc, char **argv)
{
	if(argc == 4 && Text(argv[1]) == "make")
		return !PrintPlaceholder(argv[2], argv[3]);
	if(argc == 3 && Text(argv[1]) == "with")
		return CountMissing(argv[2]) > 0;
	if(argc > 2 || (argc > 1 && argv[1][0] == '-')) {
		fprintf(stderr, "content [folder]\ncontent make <bundle> <template>\ncontent with <folder>\n");
		return 1;
	}

	const Text target = argc > 1 ? argv[1] : Paths::Root() + "build/content";
	fs::create_directories(target);

	// All other mistakes would follow from these.
	Mistakes found;
	OpenSharedAssets(found);
	CheckData(found);
	if(!found.All().empty()) {
		found.Print();
		return 1;
	}

	set<Text> bundles = BundleNames();
	bundles.insert("look");
	const vector<BundleGroup> groups = BundleGroup::ReadAll();
	CheckAll(bundles, groups, found);
	found.Print();
	PackContent(target, bundles, groups);
	return !found.All().empty();
}
