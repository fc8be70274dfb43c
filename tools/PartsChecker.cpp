#include "PartsChecker.h"

#include "Bets.h"
#include "Dealer.h"
#include "Delivery.h"
#include "Files.h"
#include "FishNode.h"
#include "FishTables.h"
#include "GameEffectDrop.h"
#include "GameEffectFish.h"
#include "ItemId.h"
#include "Items.h"
#include "Levels.h"
#include "MachineView.h"
#include "ReelSymbol.h"
#include "RoomId.h"
#include "Sandbox.h"
#include "SkillId.h"
#include "SlotsActionWindow.h"
#include "TableRoom.h"
#include "TableWater.h"
#include "Time.h"
#include "Weapons.h"

#include <regex>

using namespace std;
namespace fs = std::filesystem;

namespace Rivu {
namespace {
	const Text MACHINES = "content/config/ct_slots_machines";
	const Text HALL = "sandbox/slots/hall.json";
	const Text ODDS = "sandbox/slots/machines/";
	const Text FISH = "content/config/ct_fish";
	const Text ROOMS = "sandbox/table/TableRoom.cpp";

	Text Read(const Text &file) { return Files::Exists(Paths::Root() + file) ? Files::ReadBytes(Paths::Root() + file) : ""; }
	bool IsTrack(const Text &name) { return Files::Exists(Paths::Root() + "content/config/" + name); }
	bool IsDrawn(const Text &name) { return Files::Exists(Paths::Root() + "content/" + name + ".yaml"); }

	Json ReadJson(const Text &file)
	{
		try {
			return Json::Parse(Read(file));
		}
		catch(const Error &) {
			// Files that cannot be read are reported by the ReferenceChecker.
			return {};
		}
	}

	List<Json> Items(const Json &list) { return list.IsArray() ? list.Items() : List<Json>(); }
	List<Json::Member> Members(const Json &object) { return object.IsObject() ? object.Members() : List<Json::Member>(); }

	set<Text> NumbersIn(const Text &file)
	{
		static const regex NUMBER(R"(\d+)");
		const Text text = Read(file);
		return {sregex_token_iterator(text.begin(), text.end(), NUMBER), sregex_token_iterator()};
	}

	// Calls `check` for each place of the pattern, with its line. A source without any has taken another form, which the pattern has to
	// follow.
	template <class F> void EachPlace(ReferenceChecker &references, const Text &file, const regex &pattern, F check)
	{
		const Text text = Read(file);
		sregex_iterator place(text.begin(), text.end(), pattern), end;
		references.Expect(place != end, file, "", "tools/PartsChecker.cpp finds nothing here any more that it could check");
		for(; place != end; ++place)
			check(*place, 1 + ranges::count(text.begin(), text.begin() + place->position(), '\n'));
	}

	// Adds the letters of the symbols that these reels have a picture for.
	void AddDrawnSymbols(Node &reels, const List<Json::Member> &symbols, set<Text> &drawn)
	{
		for(Ref<NS_SLOTS::ReelSymbol> cell : reels.FindAll<NS_SLOTS::ReelSymbol>(true)) {
			for(Ref<Node> art : cell->arts) {
				for(const auto &[letter, code] : symbols) {
					if(art->name == to_string(cell->PictureCode(code.As<int>())))
						drawn.insert(letter);
				}
			}
		}
	}

	// The names of rules that the dealers read: rules.At("wheel"), READ(rules, rows, lines), TourValue("Held") for "tourHeld".
	set<Text> AskedRules()
	{
		static const regex ASKED(R"-((?:rules\.(?:At|Has)\(|TourValue\(|ReadMember\(rules, )"(\w+)"|READ\(rules, ([\w, ]+))-"),
			WORD(R"(\w+)");

		set<Text> asked;
		for(const auto &entry : fs::directory_iterator(Paths::Root() + "sandbox/slots")) {
			if(entry.is_regular_file()) {
				Text code = Files::ReadBytes(entry.path());
				for(sregex_iterator found(code.begin(), code.end(), ASKED), end; found != end; ++found) {
					Text names = found->str(1) + found->str(2);
					asked.insert(sregex_token_iterator(names.begin(), names.end(), WORD), sregex_token_iterator());
				}
			}
		}
		return asked;
	}
}

void PartsChecker::CheckMachines()
{
	map<Text, Text> idsInHall;
	for(const Json &machine : Items(ReadJson(HALL)))
		idsInHall[machine.At("slot_folder_name").ToText()] = machine.At("slot_id").ToText();

	for(const auto &entry : fs::directory_iterator(Paths::Root() + ODDS)) {
		const Text name = entry.path().stem();
		CheckRules(name, idsInHall[name]);
	}
	for(const Json &machine : Items(ReadJson(HALL)))
		CheckHallEntry(machine);
	for(const Text &name : Config::localSlotsMachines.rows.Keys())
		CheckMachineRow(name);
}

void PartsChecker::CheckRules(const Text &name, const Text &idInHall)
{
	const Text file = ODDS + name + ".json";
	const Obj<Config::SlotMachineLocalCfg> row = Config::localSlotsMachines.Get(name);
	const Json rules = ReadJson(file);
	if(!references.Expect(bool(row), file, "", MACHINES + " has no row for " + name) || !rules)
		return;

	const size_t knownMistakes = references.mistakes.size();
	// Of three places the one that differs from both others is wrong.
	const Text id = rules.At("gameId").ToText();
	if(idInHall == id) {
		references.Expect(row->slotId == id, MACHINES, RowOf(name),
			"slot_id is " + row->slotId + ", and " + file + " and " + HALL + " say " + id);
	}
	else
		references.Expect(row->slotId == id, file, "gameId", MACHINES + " says " + row->slotId);

	try {
		CheckBets(file, rules);
		CheckRuleNames(file, rules);
		CheckPays(file, rules);
		CheckChoices(file, rules);
		CheckJackpots(file, rules);
		CheckReels(file, rules);
		CheckTours(file, rules);
		CheckLines(file, rules);
	}
	catch(const Error &e) {
		// "three" read as a whole number
		return references.Report(file, e.message.substr(0, e.message.find(" read as ")), e.message);
	}

	if(IsBundleNameRight(name, *row))
		CheckView(file, rules, row->slotNameLower + "_prefab");
	// Wrong rules cannot be played.
	if(references.mistakes.size() == knownMistakes)
		CheckPayback(file, name);
}

void PartsChecker::CheckHallEntry(const Json &machine)
{
	const Text name = machine.At("slot_folder_name").ToText();
	const Text id = machine.At("slot_id").ToText();
	const Obj<Config::SlotMachineLocalCfg> row = Config::localSlotsMachines.Get(name);
	if(!references.Expect(bool(row), HALL, Quoted(name), MACHINES + " has no row for " + name))
		return;
	// If the rules have this id, too, the row is wrong, which CheckRules reports.
	const bool isInRules = ReadJson(ODDS + name + ".json").At("gameId").ToText() == id;
	references.Expect(row->slotId == id || isInRules, HALL, Quoted(id), MACHINES + " says " + row->slotId + " for " + name + ", not " + id);
}

// All of a machine's bundles begin with this name.
bool PartsChecker::IsBundleNameRight(const Text &name, const Config::SlotMachineLocalCfg &row)
{
	const Text folder = "content/" + row.slotNameLower + "_prefab";
	return references.Expect(Files::Exists(Paths::Root() + folder), MACHINES, RowOf(name),
		"there is no " + folder + ", which slot_name_lower names");
}

void PartsChecker::CheckFish()
{
	for(const Json &room : Items(ReadJson("sandbox/answers/room_list.json").At(0).At("result").At("rooms")))
		CheckRoom(room.At("rid").As<int>());

	for(const auto &drawn : fs::directory_iterator(Paths::Root() + "content/fish")) {
		const Text kind = drawn.path().stem();
		references.Expect(kind.find_first_not_of("0123456789") != Text::npos || Config::GetFish(atoi(kind.c_str())),
			"content/fish/" + kind + ".yaml", "", FISH + " has no row for " + kind);
	}

	CheckFishTypes();
	const set<Text> swimming = CheckTracks();
	for(const Text &kind : swimming)
		CheckFishKind(kind);

	CheckFishWithoutTrack(swimming);
}

void PartsChecker::CheckRoom(int id)
{
	// MeaningChecker reports an unknown room where it is named.
	if(id < RoomId::SHALLOW_BAY || id > RoomId::ABYSS)
		return;
	const Text number = to_string(id);
	const TableRoom &room = TableRoom::ForRoom(id);
	if(!references.Expect(room.id == id, ROOMS, "ROOMS", "no room has the id " + number))
		return;

	const bool hasAllFish = !room.schools.empty() && !room.singles.empty() && !room.bigFish.empty();
	references.Expect(hasAllFish, ROOMS, "{}", "room " + number + " has an empty list of fish");
	for(const vector<Text> *tracks : {&room.schools, &room.singles, &room.bigFish}) {
		for(const Text &track : *tracks)
			CheckRoomTrack(track);
	}
}

void PartsChecker::CheckRoomTrack(const Text &track)
{
	// Two names without a comma between them are one track here, and tools/slips.py reports them.
	if(!Texts::Contains(Read(ROOMS), Quoted(track)))
		return;
	int lanes = 0;
	while(IsTrack(track + "_" + to_string(lanes + 1)))
		++lanes;
	references.Expect(lanes, ROOMS, Quoted(track), "there is no track " + track + ": tools/tracks.py writes them");
	references.Expect(!lanes || lanes == TableWater::LANES, "tools/tracks.py", Quoted(track),
		track + " has " + to_string(lanes) + " courses, and needs " + to_string(TableWater::LANES));
}

// Some rows only repeat a boss with other payouts: they have its name, and need nothing more.
void PartsChecker::CheckFishWithoutTrack(const set<Text> &swimming)
{
	map<Text, int> namesakes;
	for(int32_t id : Config::fishes.rows.Keys())
		++namesakes[Config::GetFish(id)->fishName];
	for(int32_t id : Config::fishes.rows.Keys()) {
		const Text kind = to_string(id);
		if(swimming.contains(kind) || namesakes[Config::GetFish(id)->fishName] > 1)
			continue;
		references.Report(FISH, RowOf(kind), kind + " swims on no track: tools/tracks.py writes them");
		CheckFishKind(kind);
	}
}

void PartsChecker::CheckEvents()
{
	const Text file = "content/config/cj_activity";
	const Json events = ReadJson(file);
	static const regex LISTED(R"-(\blist\.Add\w*\("(\w+)")-");
	const Text lists = "sandbox/answers/Activities.cpp";
	EachPlace(references, lists, LISTED, [&](const smatch &listed, ptrdiff_t) {
		// The server names Captain's template itself.
		const Text id = listed.str(1);
		references.Expect(events.Has(id) || id == "captain", lists, listed.str(),
			file + " has no line for " + id + ": no tab would show it");
	});

	for(const auto &[id, event] : Members(events)) {
		const Text place = Quoted(id);
		auto expect = [&](bool isGood, const Text &what) { references.Expect(isGood, file, place, what); };
		const Text bundle = event.At("bundle").ToText();
		const Text page = event.At("prefab").ToText();
		const Text name = event.At("name").ToText();

		for(const char *needed : {"bundle", "prefab"})
			expect(event.Has(needed), id + " has no " + Quoted(needed));
		expect(bundle.empty() || page.empty() || references.IsTemplate(bundle, page), "there is no template " + bundle + "/" + page);
		expect(references.IsQuotedAnywhere(id), lists + " does not list " + id);
		expect(references.HasTextKey(name), name.empty() ? id + " has no name" : "there is no text " + name);
		for(const auto &[member, value] : Members(event))
			references.Expect(references.IsQuotedInCode(member) || member == "bi", file, Quoted(member), "nobody reads " + member);
	}
}

void PartsChecker::CheckGoods()
{
	for(const Text &id : Config::products.rows.Keys()) {
		references.Expect(Delivery::HasHandler(id), "content/config/ct_store", RowOf(id), "nobody delivers " + Config::DeliveryOf(id));
		references.Expect(Config::GetProduct(id)->price > 0, "content/config/ct_store", RowOf(id), id + " has no price");
	}

	for(int32_t id : Config::storeConfigs.rows.Keys()) {
		references.Expect(Config::GetStoreConfig(id)->price > 0, "content/config/ct_slots_store", RowOf(to_string(id)),
			to_string(id) + " has no price");
	}

	for(int32_t id : Config::items.rows.Keys()) {
		const int32_t serveId = Config::GetServeId(id);
		references.Expect(!serveId || serveId == id + ItemId::SERVER_OFFSET, "content/config/ct_item", RowOf(to_string(id)),
			"its serve_id is " + to_string(id + ItemId::SERVER_OFFSET) + ", not " + to_string(serveId) + ": rewards would not find it");
	}

	for(const Text &when : Config::giftConfig.rows.Keys()) {
		for(const Text &offer : Config::GetGiftConfig(when)->gifts)
			references.Expect(references.IsQuotedAnywhere(offer), "content/config/ct_slots_exposure_gift", offer, "nobody offers " + offer);
	}
}

// The game finds these templates by a number, so that no other file has their names.
void PartsChecker::CheckNumberedTemplates()
{
	const auto fileOf = [](Text form, const Text &number) { return "content/" + form.replace(form.find('*'), 1, number) + ".yaml"; };

	const struct {
		Text table;
		vector<Text> templates;
	} rows[] = {
		{"ct_paotai", {"ui_cannon/cannon_*", "ui_weapon/cannon_*"}},
		{"ct_wing", {"ui_wing/1*"}},
		{"ct_experssion", {"ui_game/expression_*"}},
	};

	for(const auto &[name, templates] : rows) {
		const Text file = "content/config/" + name;
		const Config::RawTable table(name, Read(file));
		for(const Config::RowReader &row : table.Rows()) {
			const Text number(row.Cells()[0]);
			for(const Text &form : templates) {
				const Text needed = fileOf(form, number);
				references.Expect(Files::Exists(Paths::Root() + needed), file, RowOf(number), "there is no " + needed);
			}
		}
	}

	const struct {
		Text form;
		int first, last;
	} families[] = {
		{"ui_artifact/artifact_*", ItemId::RELIC_BELL, ItemId::RELIC_WING},
		{"ui_artifact/effect_*", ItemId::RELIC_BELL, ItemId::RELIC_WING},
		{"ui_cannon/laser_*", SkillId::LASER1, SkillId::LASER4},
	};

	for(const auto &[form, first, last] : families) {
		for(int number = first; number <= last; ++number) {
			const Text needed = fileOf(form, to_string(number));
			references.Expect(Files::Exists(Paths::Root() + needed), needed, "",
				"the game looks for it by its number, and there is no such file");
		}
	}
}

// The windows show those cannons and wings that the sandbox lists.
void PartsChecker::CheckShownSkins()
{
	constexpr float ANSWER_SECONDS = 0.1f;
	const Text source = "sandbox/answers/GameConfig.cpp";
	for(const auto &[list, table] : {pair<Text, Text>{"display_gun_crg", "ct_paotai"}, {"display_wing", "ct_wing"}}) {
		set<Text> rows;
		const Config::RawTable known(table, Read("content/config/" + table));
		for(const Config::RowReader &row : known.Rows())
			rows.insert(Text(row.Cells()[0]));

		Json shown;
		const Obj<Sandbox> server = New<Sandbox>("", [&](const Json &message) {
			if(message.At("result").At("config_type").ToText() == list)
				shown = message.At("result").At("config");
		});

		server->Ask("game", "get_game_config", {{"config_type", list}});
		Time::Advance(ANSWER_SECONDS);
		server->Update();
		references.Expect(shown.IsArray(), source, list, "nobody answers what windows show: " + list);
		for(const Json &number : Items(shown)) {
			const Text text = number.ToText();
			const Text place = Texts::Contains(Read(source), text) ? text : list;
			references.Expect(rows.contains(text), source, place, "content/config/" + table + " has no row for " + text);
		}
	}
}

void PartsChecker::CheckSettings()
{
	const Text file = "content/config/cj_public";
	for(const auto &[name, value] : Members(ReadJson(file))) {
		if(name.ends_with("Reward")) {
			for(const auto &[item, count] : Members(value)) {
				references.Expect(bool(Config::GetItem(Config::GetItemId(item))) || bool(Config::GetItem(atoi(item.c_str()))), file,
					Quoted(item), "content/config/ct_item has no row for " + item);
			}
		}

		// Some settings have a number at the end, one for each level.
		references.Expect(references.IsQuotedAnywhere(name.substr(0, name.find_last_not_of("0123456789") + 1)), file, Quoted(name),
			"nobody reads \"" + name + "\"");
	}
}

// Each task of the sandbox has a row, by its number, which tells what it asks for and pays.
void PartsChecker::CheckNewbieTasks()
{
	static const regex TASK(R"(\.goal = NewbieTasks::\w+)");
	const Text source = "sandbox/table/NewbieTasks.cpp";
	const Text table = "content/config/ct_newbie_task";
	const Config::RawTable rows("ct_newbie_task", Read(table));
	set<Text> numbers;
	for(const Config::RowReader &row : rows.Rows())
		numbers.insert(Text(row.Cells()[0]));

	int count = 0;
	EachPlace(references, source, TASK, [&](const smatch &, ptrdiff_t line) {
		const Text number = to_string(++count);
		if(!numbers.erase(number))
			references.ReportLine(source, line, table + " has no row for task " + number);
	});
	for(const Text &number : numbers)
		references.Report(table, RowOf(number), source + " has no task " + number);
}

// A race for fish sends them, on their tracks.
void PartsChecker::CheckRaces()
{
	const Text file = "content/config/ct_treasure_task";
	const Config::RawTable table("ct_treasure_task", Read(file));
	for(const Config::RowReader &row : table.Rows()) {
		for(const char *column : {"target1", "target2", "target3"}) {
			int kind = 0;
			row.Read(column, kind);
			references.Expect(!TableRoom::TrackWith(kind).empty(), file, RowOf(Text(row.Cells()[0])),
				to_string(kind) + " never comes for a race: it is on no track of sandbox/table/TableRoom.cpp");
		}
	}
}

void PartsChecker::CheckTimetable()
{
	const Text file = "sandbox/timetable.txt";
	set<Text> names;
	map<int64_t, Text> openingDays;
	istringstream lines(Read(file));
	for(Text line; getline(lines, line);) {
		istringstream words(line.substr(0, line.find('#')));
		Text name, word;
		if(!(words >> name))
			continue;

		auto expect = [&](bool isGood, const Text &what) { return references.Expect(isGood, file, "\n" + line + "\n", what); };
		expect(names.insert(name).second, name + " stands there twice");
		expect(references.IsQuotedAnywhere(name.substr(name.starts_with("slot_") ? strlen("slot_") : 0)), "nobody asks for " + name);

		// The player's first day with the feature, its length, its interval in days, and the cannon.
		vector<int64_t> numbers;
		while(words >> word) {
			if(!expect(numbers.size() < 4 && word.find_first_not_of("0123456789") == Text::npos, "not to be read as a number: " + word))
				break;
			numbers.push_back(stoll(word));
		}
		if(!expect(!numbers.empty(), name + " has no day"))
			continue;

		numbers.resize(4);
		const FeatureTimes times{.firstDay = numbers[0], .length = numbers[1], .interval = numbers[2], .cannon = numbers[3]};
		CheckTimes(name, times, expect);
		CheckOpeningDays(name, times, openingDays, expect);
	}
	CheckAskedFeatures(names);
}

void PartsChecker::CheckTimes(const Text &name, const FeatureTimes &times, const Expectation &expect)
{
	constexpr int64_t WEEK_DAYS = 7;
	const auto &[firstDay, length, interval, cannon] = times;
	expect(firstDay > 1, "the first day belongs to the beginner's quests");
	expect(!interval || interval % WEEK_DAYS,
		name + " comes after " + to_string(interval) + " days, a multiple of seven: who comes once a week would miss it for ever");
	expect(!interval || length < interval, name + " lasts " + to_string(length) + " days, and comes again after " + to_string(interval));
	expect(!cannon || Config::weapons.Get(int32_t(cannon)), "content/config/ct_weapon has no row for " + to_string(cannon));
}

void PartsChecker::CheckOpeningDays(const Text &name, const FeatureTimes &times, map<int64_t, Text> &openingDays, const Expectation &expect)
{
	constexpr int64_t YEAR_DAYS = 365;
	static const set<Text> OPENING{"golden_dice", "popups"};
	if(!OPENING.contains(name))
		return;

	expect(times.firstDay > 3, name + " opens by itself, and so not before the player's fourth day");
	for(int64_t day = times.firstDay; times.interval && day < YEAR_DAYS; day += times.interval) {
		const auto [other, isFree] = openingDays.emplace(day, name);
		if(!expect(isFree, other->second + " opens on the same day, " + to_string(day)))
			break;
	}
}

void PartsChecker::CheckAskedFeatures(const set<Text> &listed)
{
	static const regex
		ASKED(R"-(Timetable::(?:IsOpen|CurrentRun)\((?:[^"();]|\(\))*"(\w+)"|\$(?:open|if):(\w+)|"(\w+)\?":|\{"while", "(\w+)")-");
	static const array FORMS{"Timetable::", "$open:", "$if:", "?\":", "\"while\""};
	for(const auto &entry : fs::recursive_directory_iterator(Paths::Root() + "sandbox")) {
		const Text file = entry.path().string().substr(Paths::Root().size());
		if(!ranges::count(array{".cpp", ".h", ".json"}, entry.path().extension()))
			continue;
		istringstream lines(Read(file));
		for(Text line; getline(lines, line);) {
			if(ranges::none_of(FORMS, [&](const char *form) { return Texts::Contains(line, form); }))
				continue;
			line.resize(min(line.find("//"), line.size()));
			for(sregex_iterator asked(line.begin(), line.end(), ASKED), end; asked != end; ++asked) {
				const Text name = asked->str(1) + asked->str(2) + asked->str(3) + asked->str(4);
				references.Expect(listed.contains(name), file, asked->str(),
					"sandbox/timetable.txt has no " + name + ", which would always be open");
			}
		}
	}
}

void PartsChecker::CheckMachineRow(const Text &name)
{
	const Obj<Config::SlotMachineLocalCfg> row = Config::localSlotsMachines.Get(name);
	if(!IsBundleNameRight(name, *row))
		return;
	auto expect = [&](bool isThere, const Text &what) { references.Expect(isThere, MACHINES, name + "\t", name + " has no " + what); };
	auto expectIn = [&](const Text &file, const Text &word, const Text &what) {
		expect(Read(file).find(word) != Text::npos, what + " in " + file);
	};
	expectIn(HALL, Quoted(name), "place");
	const Text groups = Read("content/groups");
	const Text bundles = row->slotNameLower + "_*";
	const bool hasGroup = Texts::Contains(groups, RowOf(name)) || Texts::Contains(groups, "\n" + name + " ");
	if(!hasGroup && Texts::Contains(groups, bundles))
		references.Report("content/groups", bundles, "the bundles of " + name + " are fetched by its name: this line begins with it");
	else
		expect(hasGroup, "line, by which it is fetched, in content/groups");
	expectIn("content/atlas_banner/banner.atlas", "Marquee_icon_" + row->slotId + "\t", "Marquee_icon_" + row->slotId);
	expect(references.HasTextKey("game_type_" + row->slotId), "name: game_type_" + row->slotId + " in content/config/ct_language_key");

	const Text folder = row->slotNameLower + "_prefab";
	set<Text> templates{"slots_entrance/" + row->slotNameLower, folder + "/GameView", folder + "/Rule"};
	// The game would replace known templates that nobody has drawn by plain placeholders.
	if(Obj<Bundle> bundle = Bundle::ByName(folder)) {
		for(const Text &known : bundle->Names(AssetKind::TEMPLATE))
			templates.insert(folder + "/" + known);
	}
	for(const Text &file : templates)
		expect(IsDrawn(file), "content/" + file + ".yaml");
}

void PartsChecker::CheckRuleNames(const Text &file, const Json &rules)
{
	static const set<Text> asked = AskedRules();
	static const regex TOUR("^(otherTour|tour)");
	for(const auto &[name, value] : Members(rules)) {
		// The members that a tour adds to its pictures are listed by the pictures' numbers.
		if(regex_search(name, TOUR)) {
			const int pictures = rules.At(name.starts_with("other") ? "otherTour" : "tour").Size();
			for(const auto &[number, added] : Members(value)) {
				references.Expect(atoi(number.c_str()) < pictures, file, Quoted(name),
					"the tour has no picture " + number + ", but 0 to " + to_string(pictures - 1));
			}
		}

		// "numberWeights" are those of "numbers".
		if(name.ends_with("Weights")) {
			const Json values = rules.At(name.substr(0, name.rfind("Weights")) + "s");
			if(values && values.Size() != value.Size())
				references.Report(file, Quoted(name), to_string(value.Size()) + " weights for " + to_string(values.Size()) + " values");
		}

		const Text ofTour = regex_replace(name, TOUR, "");
		references.Expect(ofTour.empty() || asked.contains(name) || asked.contains(ofTour), file, Quoted(name), "no machine has " + name);
	}
}

void PartsChecker::CheckPays(const Text &file, const Json &rules)
{
	const size_t reels = rules.At("strips").At("normal").Size();
	for(const auto &[letter, pays] : Members(rules.At("pays"))) {
		CheckSymbols(file, rules, letter);
		// The pays are those for three of a kind, four, and so on.
		references.Expect(size_t(pays.Size()) + 2 == reels, file, Quoted(letter) + ": [",
			letter + " pays " + to_string(pays.Size()) + " ways on " + to_string(reels) + " reels");
	}

	// The numbers of symbols that begin free games: 3, 4, 5.
	for(const char *games : {"freeGames", "moreFreeGames"}) {
		int needed = 0;
		for(const auto &[symbols, count] : Members(rules.At(games))) {
			if(!references.Expect(atoi(symbols.c_str()), file, Quoted(symbols),
				   "\"" + Text(games) + "\" are listed by the number of their symbols, and " + symbols + " is none"))
				break;
			references.Expect(!needed || atoi(symbols.c_str()) == needed + 1, file, Quoted(symbols) + ": " + count.ToText(),
				symbols + " symbols begin free games, and " + to_string(needed + 1) + " begin none");
			needed = atoi(symbols.c_str());
		}
		references.Expect(!needed || needed >= int(reels), file, Quoted(Text(games)),
			to_string(needed) + " symbols begin free games, and " + to_string(needed + 1) + " begin none");
	}
}

// The player chooses among games by their numbers; "any" is one of several.
void PartsChecker::CheckChoices(const Text &file, const Json &rules)
{
	const Json choices = rules.At("choices");
	for(const auto &[number, games] : Members(choices)) {
		for(const Json &other : Items(games.IsObject() ? games.At("any") : Json())) {
			references.Expect(choices.Has(other.ToText()), file, Quoted(other.ToText()),
				"choice " + number + " leads to " + other.ToText() + ", which is none of the \"choices\"");
		}
	}
}

// Wheels and tours name jackpots, or free games: ["mini", "free 8"], {"8": "grand"}.
void PartsChecker::CheckJackpots(const Text &file, const Json &rules)
{
	static const set<Text> KNOWN{"mini", "minor", "major", "grand"};
	const Json jackpots = rules.At("jackpots");
	for(const auto &[name, worth] : Members(jackpots)) {
		references.Expect(KNOWN.contains(name), file, Quoted(name), "there is no jackpot " + name + ", but mini, minor, major and grand");
	}
	vector<Text> named;
	for(const Json &prize : Items(rules.At("wheel")))
		named.push_back(prize.ToText());
	for(const auto &[picture, prize] : Members(rules.At("tourJackpots")))
		named.push_back(prize.ToText());
	for(const Text &name : named) {
		references.Expect(jackpots.Has(name) || regex_match(name, regex("free \\d+")), file, Quoted(name),
			"\"jackpots\" has no " + name + ", and free games are written as \"free 8\"");
	}
}

void PartsChecker::CheckBets(const Text &file, const Json &rules)
{
	int64_t lower = 0;
	for(const Json &bet : Items(rules.At("bets"))) {
		references.Expect(bet.As<int64_t>() > lower, file, Quoted("bets"), "the bet " + bet.ToText() + " follows " + to_string(lower));
		lower = bet.As<int64_t>();
	}

	// Each step of the levels promises a higher bet at every machine.
	int64_t before = 0;
	for(const Levels::BetStep &step : Levels::BET_STEPS) {
		const int64_t highest = step.multiple * Bets::LOWEST;
		bool hasBet = false;
		for(const Json &bet : Items(rules.At("bets")))
			hasBet |= bet.As<int64_t>() > before && bet.As<int64_t>() <= highest;
		references.Expect(hasBet, file, Quoted("bets"),
			"\"bets\" has none above " + to_string(before) + " and up to " + to_string(highest) + ", which a new level promises");
		before = highest;
	}
}

void PartsChecker::CheckReels(const Text &file, const Json &rules)
{
	constexpr int FIRST_SPECIAL = 1100;
	set<char> dealt;
	const int reels = rules.At("strips").At("normal").Size();
	for(const auto &[game, strips] : Members(rules.At("strips"))) {
		references.Expect(strips.Size() == reels, file, Quoted(game) + ": [",
			"\"" + game + "\" has " + to_string(strips.Size()) + " reels, and \"normal\" has " + to_string(reels));
		for(const Json &strip : Items(strips)) {
			const Text letters = strip.ToText();
			CheckSymbols(file, rules, letters);
			dealt.insert(letters.begin(), letters.end());
		}
	}

	// Wild symbols, and those that begin games, have higher numbers.
	map<int, Text> lettersOfNumbers;
	for(const auto &[letter, code] : Members(rules.At("symbols"))) {
		const auto [known, isNew] = lettersOfNumbers.emplace(code.As<int>(), letter);
		references.Expect(isNew, file, Quoted(letter) + ": " + code.ToText(),
			letter + " has the number " + code.ToText() + ", which " + known->second + " has, too");
		references.Expect(!dealt.contains(letter[0]) || code.As<int>() >= FIRST_SPECIAL || rules.At("pays").Has(letter), file, "\"pays\"",
			letter + " is on the reels, and \"pays\" has no " + letter);
	}
}

void PartsChecker::CheckLength(const Text &file, const Json &rules, const Text &cells)
{
	const size_t reels = rules.At("strips").At("normal").Size();
	references.Expect(cells.size() == reels, file, Quoted(cells), to_string(cells.size()) + " reels in place of " + to_string(reels));
}

void PartsChecker::CheckTours(const Text &file, const Json &rules)
{
	const int rows = rules.At("rows").As<int>();
	for(const char *tour : {"tour", "otherTour"}) {
		bool isAnyGood = false;
		for(const Json &picture : Items(rules.At(tour)))
			isAnyGood |= picture.Size() == rows;
		for(const Json &picture : Items(rules.At(tour))) {
			Text written;
			for(const Json &row : Items(picture))
				written += (written.empty() ? "[\"" : ", \"") + row.ToText() + "\"";
			references.Expect(picture.Size() == rows, file, isAnyGood ? written + "]" : "\"rows\"",
				"there are " + to_string(rows) + " rows, and a picture of \"" + tour + "\" has " + to_string(picture.Size()));
			for(const Json &row : Items(picture)) {
				CheckSymbols(file, rules, row.ToText());
				CheckLength(file, rules, row.ToText());
			}
		}
	}
}

// A line has the number of its row on each reel.
void PartsChecker::CheckLines(const Text &file, const Json &rules)
{
	const int rows = rules.At("rows").As<int>();
	for(const Json &line : Items(rules.At("lines"))) {
		CheckLength(file, rules, line.ToText());
		for(char row : line.ToText())
			references.Expect(row >= '0' && row < '0' + rows, file, Quoted(line.ToText()), Text("there is no row ") + row);
	}
}

void PartsChecker::CheckSymbols(const Text &file, const Json &rules, const Text &letters)
{
	for(char letter : letters)
		references.Expect(rules.At("symbols").Has(Text(1, letter)), file, Quoted(letters), "\"symbols\" has no " + Text(1, letter));
}

// Finds only what is far off: `build/fast/reels` tells the exact payback.
void PartsChecker::CheckPayback(const Text &file, const Text &machine)
{
	constexpr int SPINS = 5000, MAX_FREE_GAMES = 10'000;
	constexpr int64_t BET = 10'000;
	Account account;
	Obj<Dealer> dealer = Dealer::Create(machine, account);

	try {
		for(int i = 0; i < SPINS; ++i) {
			dealer->Spin(BET);
			for(int more = 0; dealer->FreeSpins() || dealer->HasOpenChoice(); ++more) {
				if(more == MAX_FREE_GAMES)
					throw Error("its free games never end");
				if(dealer->HasOpenChoice())
					dealer->Choose(Json::Object());
				else
					dealer->Spin(BET);
			}
		}
	}
	catch(const exception &e) {
		references.Report(file, "", "it cannot be played: " + Text(e.what()));
		return;
	}

	const int64_t percent = 100 * dealer->GetTotals().won / max<int64_t>(dealer->GetTotals().paid, 1);
	references.Expect(percent > 60 && percent < 150, file, "\"pays\"",
		"it gives back some " + to_string(percent) + " % of what is staked, and 95 are right");
}

void PartsChecker::CheckView(const Text &file, const Json &rules, const Text &bundleName)
{
	const List<Json::Member> symbols = Members(rules.At("symbols"));
	set<Text> drawn;
	Obj<Bundle> bundle = Bundle::ByName(bundleName);
	for(const Text &name : bundle ? bundle->Names(AssetKind::TEMPLATE) : vector<Text>()) {
		if(Obj<Template> made = bundle->Load<Template>(name)) {
			CheckWindows(bundleName, name, *made->root, rules);
			AddDrawnSymbols(*made->root, symbols, drawn);
		}
	}

	for(const auto &[letter, code] : symbols) {
		// With held coins the letter C stands for any of them, and has no picture of its own.
		if(letter != "C" || !rules.Has("held")) {
			references.Expect(drawn.contains(letter), file, Quoted(letter) + ": " + code.ToText(),
				"content/" + bundleName + " has no picture for " + code.ToText() + ", " + letter);
		}
	}
}

void PartsChecker::CheckWindows(const Text &bundle, const Text &name, Node &root, const Json &rules)
{
	using enum NS_SLOTS::SLOTS_SWITCH_GAME_TYPE;
	auto expect = [&](const Text &window) {
		references.Expect(window.empty() || IsDrawn(bundle + "/" + window),
			references.FileNaming(window, "content/" + bundle + "/" + name + ".yaml"), window,
			"there is no content/" + bundle + "/" + window + ".yaml");
	};

	for(Ref<NS_SLOTS::SlotsActionWindow> window : root.FindAll<NS_SLOTS::SlotsActionWindow>(true))
		expect(window->next);
	Ref<NS_SLOTS::MachineView> view = root.Get<NS_SLOTS::MachineView>();
	if(!view)
		return;
	expect(view->freeGame);
	expect(view->chooser);
	for(auto gameSwitch : {NORMAL_TO_FREE, FREE_TO_NORMAL, FREE_TO_FREE}) {
		if(rules.Has(gameSwitch == FREE_TO_FREE ? "moreFreeGames" : "freeGames"))
			expect(view->WindowFor(gameSwitch));
	}

	// Not every machine has these games, but a game that has one of its parts needs them all.
	const vector<Text> bonusGame{view->bonusGame, view->WindowFor(NORMAL_TO_BONUS), view->WindowFor(BONUS_TO_NORMAL)};
	const vector<Text> fortuneGame{view->fortuneGame, view->WindowFor(NORMAL_TO_FORTUNE), view->WindowFor(FORTUNE_TO_NORMAL)};
	for(const vector<Text> &parts : {bonusGame, fortuneGame}) {
		if(ranges::any_of(parts, [&](const Text &part) { return !part.empty() && IsDrawn(bundle + "/" + part); }))
			ranges::for_each(parts, expect);
	}
}

// A line for each way in which fish turn. Each fish has one place.
void PartsChecker::CheckFishTypes()
{
	static const regex NUMBER(R"(\d+)");
	const Text file = "content/config/fishes";
	map<Text, ptrdiff_t> lines;
	EachPlace(references, file, NUMBER, [&](const smatch &number, ptrdiff_t line) {
		const Text kind = number.str();
		if(!Config::GetFish(atoi(kind.c_str())))
			references.ReportLine(file, line, FISH + " has no row for " + kind);
		else if(const auto [first, isNew] = lines.emplace(kind, line); !isNew)
			references.ReportLine(file, line, kind + " stands in line " + to_string(first->second) + ", too, which counts");
	});
}

set<Text> PartsChecker::CheckTracks()
{
	static const regex BOSS(R"-("(boss_\w+)")-");
	const Text visits = "sandbox/table/BossVisits.cpp";
	EachPlace(references, visits, BOSS, [&](const smatch &boss, ptrdiff_t) {
		references.Expect(IsTrack(boss.str(1)), visits, boss.str(), "there is no track " + boss.str(1) + ": tools/tracks.py writes them");
	});

	Text code;
	for(const auto &entry : fs::directory_iterator(Paths::Root() + "sandbox/table"))
		code += Files::ReadBytes(entry.path());
	set<Text> kinds;
	istringstream tracks(Read("content/config/0"));
	for(Text track; tracks >> track;) {
		istringstream rows(Read("content/config/" + track));
		Text row;
		for(getline(rows, row); getline(rows, row);) {
			const Text kind = row.substr(0, row.find('|'));
			const bool isKnown = bool(Config::GetFish(atoi(kind.c_str())));
			if(references.Expect(isKnown, "content/config/" + track, kind, FISH + " has no row for " + kind))
				kinds.insert(kind);
		}

		const Text name = regex_replace(track, regex("_\\d+$"), "");
		const bool isBrought = ranges::any_of(array{name, name + "_", track},
			[&](const Text &word) { return Texts::Contains(code, Quoted(word)); });
		references.Expect(isBrought, "content/config/0", track,
			"nobody brings " + name + ": sandbox/table/TableRoom.cpp and BossVisits.cpp say who does");
	}
	return kinds;
}

void PartsChecker::CheckFishKind(const Text &kind)
{
	static const set<Text> turningFish = NumbersIn("content/config/fishes");
	static const set<Text> fishInBook = NumbersIn("content/ui_game/fish_book.yaml");
	const Obj<Config::Fish> fish = Config::GetFish(stoi(kind));
	auto expect = [&](bool isGood, const Text &what) { references.Expect(isGood, FISH, RowOf(kind), what); };

	expect(references.IsTemplate("fish", kind), "there is no content/fish/" + kind + ".yaml");
	const Obj<Template> drawn = Bundle::ByName("fish")->Load<Template>(kind);
	references.Expect(!drawn || drawn->root->Get<FishNode>(), "content/fish/" + kind + ".yaml", "",
		"it lacks the parts of a fish, such as those that are hit: \"use: fish\" brings them");
	// Unannounced fish with a show, such as the Golden Pig, pay no fixed multiple and are not in the book.
	expect(fishInBook.contains(kind) || (fish->show && !fish->isAnnounced), "content/ui_game/fish_book.yaml has no " + kind);
	expect(turningFish.contains(kind), "content/config/fishes does not say how " + kind + " turns");
	expect(!fish->isAnnounced || references.IsTemplate("ui_boss_coming", "boss_coming_" + kind),
		"it is announced, and there is no content/ui_boss_coming/boss_coming_" + kind + ".yaml");

	static const Text rounds = Read("content/config/ct_boss_base_effect");
	expect(fish->fishType < Config::Fish::BOSS || Texts::Contains(rounds, RowOf(kind)),
		"it is a boss, and content/config/ct_boss_base_effect has no row for " + kind);
	for(int code : fish->dieEffect)
		expect(GameEffectFish::HasDieEffect(code), "client/fish/table/DieReason.h has no effect " + to_string(code));
	for(int code : fish->moneyEffect)
		expect(GameEffectDrop::HasGoldEffect(code), "coin_effect has no " + to_string(code));
	expect(fish->music.empty() || AudioClip::ByName(fish->music), "there is no music " + fish->music);
}
}
