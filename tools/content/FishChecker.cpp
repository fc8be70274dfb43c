#include "FishChecker.h"

#include "ProjectFiles.h"
#include "WordSearch.h"
#include "client/core/RoomKind.h"
#include "client/fish/effects/GameEffectDrop.h"
#include "client/fish/effects/GameEffectFish.h"
#include "client/fish/fishes/FishNode.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"
#include "sandbox/table/TableFishes.h"
#include "sandbox/table/TableRoom.h"

using namespace std;
namespace fs = std::filesystem;

namespace Rivu {
using namespace ProjectFiles;

namespace {
	const Text FISH = "content/config/ct_fish";
	const Text BOOK = "content/ui_game/fish_book.yaml";
	const Text ROOMS = "sandbox/table/TableRoom.cpp";
	// The names of all tracks.
	const Text TRACK_LIST = "content/config/0", TRACK_TOOL = "tools/tracks.py";

	bool IsTrack(const Text &name) { return Files::Exists(Paths::Root() + "content/config/" + name); }

	set<Text> NumbersOfFile(const Text &file)
	{
		static const regex NUMBER(R"(\d+)");
		const Text text = Read(file);
		return {sregex_token_iterator(text.begin(), text.end(), NUMBER), sregex_token_iterator()};
	}
}

void FishChecker::CheckFish()
{
	for(const Json &room : Items(ReadJson("sandbox/answers/room_list.json").At(0).At("result").At("rooms")))
		CheckRoom(room.At("rid").As<int>());

	for(const auto &drawn : fs::directory_iterator(Paths::Root() + "content/fish")) {
		const Text kind = drawn.path().stem();
		mistakes.Expect(kind.find_first_not_of("0123456789") != Text::npos || Config::GetFish(atoi(kind.c_str())),
			"content/fish/" + kind + ".yaml", "", FISH + " has no row for " + kind);
	}

	CheckFishTypes();
	CheckBook();
	CheckBossTracks();
	const set<Text> swimming = CheckTracks();
	for(const Text &kind : swimming)
		CheckFishKind(kind);

	CheckFishWithoutTrack(swimming);
	CheckNames(swimming);
	CheckPriorities();
	CheckWeapons();
	CheckConstants();
	for(int32_t id : Config::fishes.rows.Keys())
		CheckPayouts(*Config::GetFish(id));
}

void FishChecker::CheckRoom(int id)
{
	// ReferenceChecker reports an unknown room where it is named.
	if(id < RoomKind::SHALLOW_BAY || id > RoomKind::ABYSS)
		return;
	const Text number = to_string(id);
	const TableRoom &room = TableRoom::ForRoom(id);
	if(!mistakes.Expect(room.id == id, ROOMS, "ROOMS", "no room has the id " + number))
		return;

	const bool hasAllFish = !room.schools.empty() && !room.singles.empty() && !room.bigFish.empty();
	mistakes.Expect(hasAllFish, ROOMS, "{}", "room " + number + " has an empty list of fish");
	for(const vector<Text> *tracks : {&room.schools, &room.singles, &room.bigFish}) {
		for(const Text &track : *tracks)
			CheckRoomTrack(track);
	}
}

void FishChecker::CheckRoomTrack(const Text &track)
{
	int lanes = 0;
	while(IsTrack(track + "_" + to_string(lanes + 1)))
		++lanes;
	mistakes.Expect(lanes, ROOMS, Quoted(track), "there is no track " + track + ": tools/tracks.py writes them");
	mistakes.Expect(!lanes || lanes == TableFishes::LANES, "tools/tracks.py", Quoted(track),
		track + " has " + to_string(lanes) + " courses, and needs " + to_string(TableFishes::LANES));
}

// A line for each way in which fish turn. Each fish has one place.
void FishChecker::CheckFishTypes()
{
	static const regex NUMBER(R"(\d+)");
	const Text file = "content/config/fishes";
	map<Text, ptrdiff_t> lines;
	EachPlace(mistakes, file, NUMBER, [&](const smatch &number, ptrdiff_t line) {
		const Text kind = number.str();
		if(!Config::GetFish(atoi(kind.c_str())))
			mistakes.Add({file, line, FISH + " has no row for " + kind});
		else if(const auto [first, isNew] = lines.emplace(kind, line); !isNew)
			mistakes.Add({file, line, kind + " stands in line " + to_string(first->second) + ", too, which counts"});
	});
}

// Each fish has one page. A page may have a list for the last room and one for the others, with the same fish in another order.
void FishChecker::CheckBook()
{
	static const regex PAGE(R"(\bkinds: \[([^\]]*)\])"), NUMBER(R"(\d+)");
	const Text text = Read(BOOK);
	// The line of each fish, for each page above.
	vector<map<Text, ptrdiff_t>> pages;
	EachPlace(mistakes, BOOK, PAGE, [&](const smatch &list, ptrdiff_t firstLine) {
		const Text kinds = list.str(1);
		map<Text, ptrdiff_t> page;
		for(sregex_iterator kind(kinds.begin(), kinds.end(), NUMBER), end; kind != end; ++kind)
			page.emplace(kind->str(), firstLine + ranges::count(kinds.begin(), kinds.begin() + kind->position(), '\n'));

		for(const map<Text, ptrdiff_t> &other : pages) {
			const auto shared = ranges::count_if(page, [&](const auto &fish) { return other.contains(fish.first); });
			const bool isSamePage = 2 * shared > ssize(page);
			for(const auto &[kind, line] : page) {
				const auto place = other.find(kind);
				if(!isSamePage && place != other.end())
					mistakes.Add({BOOK, line, kind + " is on the page of line " + to_string(place->second) + ", too"});
				else if(isSamePage && place == other.end()) {
					mistakes.Add({BOOK, other.begin()->second,
						kind + " is missing here: line " + to_string(line) + " has it on the same page"});
				}
			}
			for(const auto &[kind, line] : other) {
				if(isSamePage && !page.contains(kind))
					mistakes.Add({BOOK, firstLine, kind + " is missing here: line " + to_string(line) + " has it on the same page"});
			}
		}
		pages.push_back(page);
	});
}

void FishChecker::CheckBossTracks()
{
	static const regex BOSS(R"-("(boss_\w+)")-");
	const Text visits = "sandbox/table/BossVisits.cpp";
	EachPlace(mistakes, visits, BOSS, [&](const smatch &boss, ptrdiff_t) {
		mistakes.Expect(IsTrack(boss.str(1)), visits, boss.str(), "there is no track " + boss.str(1) + ": tools/tracks.py writes them");
	});
}

set<Text> FishChecker::CheckTracks()
{
	set<Text> kinds;
	istringstream tracks(Read(TRACK_LIST));
	for(Text track; tracks >> track;) {
		CheckIsBrought(track);
		istringstream rows(Read("content/config/" + track));
		Text row;
		for(getline(rows, row); getline(rows, row);) {
			const Text kind = row.substr(0, row.find('|'));
			const bool isKnown = bool(Config::GetFish(atoi(kind.c_str())));
			if(mistakes.Expect(isKnown, "content/config/" + track, kind, FISH + " has no row for " + kind))
				kinds.insert(kind);
		}
	}
	return kinds;
}

void FishChecker::CheckIsBrought(const Text &track)
{
	static const Text code = [] {
		Text all;
		for(const auto &entry : fs::directory_iterator(Paths::Root() + "sandbox/table"))
			all += Files::ReadBytes(entry.path());
		return all;
	}();
	const Text name = regex_replace(track, regex("_\\d+$"), "");
	const bool isBrought = ranges::any_of(array{name, name + "_", track},
		[&](const Text &word) { return Texts::Contains(code, Quoted(word)); });
	// The tool writes the list.
	const bool isWritten = Texts::Contains(Read(TRACK_TOOL), "\"" + name);
	mistakes.Expect(isBrought, isWritten ? TRACK_TOOL : TRACK_LIST, isWritten ? "\"" + name : track,
		"nobody brings " + name + ": sandbox/table/TableRoom.cpp lists what swims in each room, BossVisits.cpp the bosses");
}

// Some rows only repeat a boss with other payouts: they have its name, and need nothing more.
void FishChecker::CheckFishWithoutTrack(const set<Text> &swimming)
{
	map<Text, int> namesakes;
	for(int32_t id : Config::fishes.rows.Keys())
		++namesakes[Config::GetFish(id)->fishName];
	for(int32_t id : Config::fishes.rows.Keys()) {
		const Text kind = to_string(id);
		if(swimming.contains(kind) || namesakes[Config::GetFish(id)->fishName] > 1)
			continue;
		ReportFishWithoutTrack(kind);
		CheckFishKind(kind);
	}
}

// A copied line of the tool may have kept the number of its original.
void FishChecker::ReportFishWithoutTrack(const Text &kind)
{
	static const regex LINE(R"-(\nsingles\("(\w+)", (\d+),)-");
	map<Text, Text> tracks;
	Text copy;
	const Text tool = Read(TRACK_TOOL);
	EachMatch(tool, LINE, [&](const smatch &line) {
		const auto [first, isNew] = tracks.emplace(line[2], line[1]);
		if(!isNew && copy.empty()) {
			copy = line.str();
			mistakes.Report(TRACK_TOOL, copy,
				first->second + " and " + line.str(1) + " are both for " + line.str(2) + ", and none is for " + kind);
		}
	});
	if(copy.empty())
		mistakes.Report(FISH, RowOf(kind), kind + " swims on no track: tools/tracks.py writes them");
}

void FishChecker::CheckFishKind(const Text &kind)
{
	// The largest bosses have 4.
	constexpr float MAX_SIZE = 10;
	static const set<Text> turningFish = NumbersOfFile("content/config/fishes");
	static const set<Text> fishInBook = NumbersOfFile(BOOK);
	const Obj<Config::Fish> fish = Config::GetFish(stoi(kind));
	auto expect = [&](bool isGood, const Text &what) { mistakes.Expect(isGood, FISH, RowOf(kind), what); };

	expect(names.IsTemplate("fish", kind), "there is no content/fish/" + kind + ".yaml");
	const Obj<Template> drawn = Bundle::ByName("fish")->Load<Template>(kind);
	mistakes.Expect(!drawn || drawn->root->Get<FishNode>(), "content/fish/" + kind + ".yaml", "",
		"it lacks the parts of a fish, such as those that are hit: \"use: fish\" brings them");
	mistakes.Expect(!drawn || fish->fishType < Config::Fish::BOSS || drawn->root->FindFirst<FishGoldExplodeNode>(WITH_HIDDEN),
		"content/fish/" + kind + ".yaml", "use: ", FISH + " calls it a boss (5), and gold bursts out of bosses: use: boss_fish");
	for(Ref<FishView> view : drawn ? drawn->root->FindAll<FishView>(WITH_HIDDEN) : SharedList<Ref<FishView>>()) {
		const Text size = Json(view->size).ToText();
		CheckPicture(*fish, view->sprite);
		mistakes.Expect(view->size < MAX_SIZE, "content/fish/" + kind + ".yaml", "size: " + size,
			"the size of a fish is a part of its picture's, 0.92, and " + size + " would fill the table");
	}
	// Unannounced fish with a show, such as the Golden Pig, pay no fixed multiple and are not in the book.
	expect(fishInBook.contains(kind) || (fish->show && !fish->isAnnounced), BOOK + " has no " + kind);
	expect(turningFish.contains(kind), "content/config/fishes does not say how " + kind + " turns");
	expect(!fish->isAnnounced || names.IsTemplate("ui_boss_coming", "boss_coming_" + kind),
		"it is announced, and there is no content/ui_boss_coming/boss_coming_" + kind + ".yaml");

	static const Text rounds = Read("content/config/ct_boss_base_effect");
	expect(fish->fishType < Config::Fish::BOSS || Texts::Contains(rounds, RowOf(kind)),
		"it is a boss, and content/config/ct_boss_base_effect has no row for " + kind);
	for(int code : fish->dieEffect)
		expect(GameEffectFish::HasDieEffect(code), "client/fish/effects/DieEffect.h has no effect " + to_string(code));
	for(int code : fish->moneyEffect)
		expect(GameEffectDrop::HasCoinEffect(code), "coin_effect has no " + to_string(code));
	expect(fish->music.empty() || AudioClip::ByName(fish->music), "there is no music " + fish->music);
}

// Wheels, tasks and races show a picture of the fish.
void FishChecker::CheckPicture(const Config::Fish &fish, const Text &sprite)
{
	static const Text list = "content/made/pictures", pictures = "\n" + Read(list);
	const Text kind = to_string(fish.fishResId);
	const bool hasLine = Texts::Contains(pictures, RowOf(kind));
	if(fish.fishType < Config::Fish::SPECIAL && !Texts::Contains(pictures, RowOf(kind) + sprite + "\n")) {
		mistakes.Report(hasLine ? list : FISH, RowOf(kind),
			kind + " would have another picture on wheels and in tasks: " + list + " needs a line " + kind + ", a tab, " + sprite);
	}
}

void FishChecker::CheckPayouts(const Config::Fish &fish)
{
	// What a lock prefers follows what the fish pays; bosses may differ more.
	constexpr int FAR_APART = 4;
	const auto expect = [&](bool isGood, const Text &what) { mistakes.Expect(isGood, FISH, RowOf(to_string(fish.fishResId)), what); };
	vector<int32_t> payouts;
	for(int32_t payout : fish.scoreMultiples)
		payouts.push_back(payout);
	if(payouts.empty())
		return expect(false, "float_score is empty, and so it pays nothing");
	expect(ranges::is_sorted(payouts), "float_score begins with the lowest payout, and climbs");
	expect(fish.score < FAR_APART * payouts[0] && payouts[0] < FAR_APART * fish.score,
		"score is " + to_string(fish.score) + ", and float_score " + to_string(payouts[0]) + ": a fish pays about its score");
	expect(fish.fishValue < FAR_APART * float(fish.score),
		"value is " + Json(fish.fishValue).ToText() + ", and score " + to_string(fish.score));
	for(int code : fish.moneyEffect)
		expect((code != 4 && code != 6) || payouts.size() > 1, "coin_effect shows a wheel, and float_score has only one field for it");
}

// Each fish that brings a weapon has its own.
void FishChecker::CheckWeapons()
{
	map<Text, Text> owners;
	const Config::RawTable table("ct_fish", Read(FISH));
	for(const Config::RowReader &row : table.Rows()) {
		const Text kind(row.Cells()[0]);
		Text weapon;
		row.Read("weapon", weapon);
		const auto [first, isNew] = owners.emplace(weapon, kind);
		mistakes.Expect(isNew || weapon.empty() || weapon == "0", FISH, RowOf(kind),
			weapon + " is the weapon of " + first->second + ", too, and each fish has its own: client/core/SkillId.h");
	}
}

// Larger fish are drawn above smaller ones.
void FishChecker::CheckPriorities()
{
	const auto isMixedUp = [](const Config::Fish &a, const Config::Fish &b) {
		return (a.fishType < b.fishType && a.priority >= b.priority) || (a.fishType > b.fishType && a.priority <= b.priority);
	};
	for(int32_t id : Config::fishes.rows.Keys()) {
		const Obj<Config::Fish> fish = Config::GetFish(id);
		vector<int32_t> others;
		for(int32_t other : Config::fishes.rows.Keys()) {
			if(isMixedUp(*fish, *Config::GetFish(other)))
				others.push_back(other);
		}
		const auto describe = [](const Config::Fish &a) {
			return "fish_type " + to_string(a.fishType) + " and priority " + Texts::Format("{0}", {a.priority});
		};
		// The wrong one of two has more than one such neighbour.
		if(others.size() > 1) {
			mistakes.Report(FISH, RowOf(to_string(id)),
				"larger fish lie above smaller ones: it has " + describe(*fish) + ", and " + to_string(others[0]) + " " +
					describe(*Config::GetFish(others[0])));
		}
	}
}

// The code calls a fish as players do: FISH_KIND for "Fish Kind", or by a part of its name.
void FishChecker::CheckConstants()
{
	static const regex CONSTANT(R"(static constexpr int (\w+) = (\d{4});)");
	const Text file = "client/core/FishKind.h";
	const auto lettersOf = [](Text name) {
		erase_if(name, [](char letter) { return !isalpha(uint8_t(letter)); });
		return Texts::Lower(name);
	};
	EachPlace(mistakes, file, CONSTANT, [&](const smatch &constant, ptrdiff_t line) {
		const Text name = TextOf("string_fish" + constant.str(2), ENGLISH);
		if(name.empty())
			return mistakes.Add({file, line, FISH + " has no row for " + constant.str(2)});
		if(!Texts::Contains(lettersOf(name), lettersOf(constant.str(1))))
			mistakes.Add({file, line, constant.str(2) + " is the " + name + ", and not " + constant.str(1)});
	});
}

// Fish that swim have names of their own, which their prizes have, too.
void FishChecker::CheckNames(const set<Text> &swimming)
{
	static const regex NAME_OF_FISH(R"(string_fish\d+)");
	map<Text, Text> fishOfNames;
	for(const Text &kind : swimming) {
		const Obj<Config::Fish> fish = Config::GetFish(stoi(kind));
		const auto [first, isNew] = fishOfNames.emplace(fish->fishName, kind);
		mistakes.Expect(isNew, FISH, RowOf(kind), kind + " has the name of " + first->second + ", " + fish->fishName);
		mistakes.Expect(fish->prizeName == fish->fishName || !regex_match(fish->prizeName, NAME_OF_FISH), FISH, RowOf(kind),
			"the prize of " + kind + " has the name of another fish, " + fish->prizeName);
	}
}
}
