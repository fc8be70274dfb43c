#include "MachineChecker.h"

#include "MachineTrial.h"
#include "ProjectFiles.h"
#include "RulesChecker.h"
#include "client/slots/framework/SlotsActionWindow.h"
#include "client/slots/games/MachineView.h"
#include "client/slots/games/ReelSymbol.h"
#include "client/slots/lines/LineGameView.h"
#include "client/slots/ways/WaysGameView.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"

using namespace std;
namespace fs = std::filesystem;

namespace Rivu {
using namespace ProjectFiles;

namespace {
	const Text MACHINES = "content/config/ct_slots_machines";
	const Text HALL = "sandbox/slots/hall.json";
	const Text RULES = "sandbox/slots/machines/";

	Text SizeText(Vec2 size) { return to_string(lround(size.x)) + " x " + to_string(lround(size.y)); }

	// Adds the letters of the symbols that these reels have a picture for.
	void AddDrawnSymbols(Node &reels, const Json::Sequence<Json::Member> &symbols, set<Text> &drawn)
	{
		for(Ref<NS_SLOTS::ReelSymbol> cell : reels.FindAll<NS_SLOTS::ReelSymbol>(WITH_HIDDEN)) {
			for(Ref<Node> art : cell->arts) {
				for(const auto &[letter, code] : symbols) {
					if(art->name == to_string(cell->PictureCode(code.As<int>())))
						drawn.insert(letter);
				}
			}
		}
	}
}

void MachineChecker::CheckMachines()
{
	map<Text, Text> idsInHall;
	for(const Json &machine : Items(ReadJson(HALL)))
		idsInHall[machine.At("slot_folder_name").ToText()] = machine.At("slot_id").ToText();

	for(const auto &entry : fs::directory_iterator(Paths::Root() + RULES)) {
		const Text name = entry.path().stem();
		CheckRules(name, idsInHall[name]);
	}
	for(const Json &machine : Items(ReadJson(HALL)))
		CheckHallEntry(machine);
	for(const Text &name : Config::localSlotsMachines.rows.Keys())
		CheckMachineRow(name);
}

void MachineChecker::CheckRules(const Text &name, const Text &idInHall)
{
	const Text file = RULES + name + ".json";
	const Obj<Config::SlotMachineLocalCfg> row = Config::localSlotsMachines.Get(name);
	const Json rules = ReadJson(file);
	if(!mistakes.Expect(bool(row), file, "", MACHINES + " has no row for " + name) || !rules)
		return;

	const size_t knownMistakes = mistakes.All().size();
	// Of three places the one that differs from both others is wrong.
	const Text id = rules.At("gameId").ToText();
	if(idInHall == id) {
		mistakes.Expect(row->slotId == id, MACHINES, RowOf(name),
			"slot_id is " + row->slotId + ", and " + file + " and " + HALL + " say " + id);
	}
	else
		mistakes.Expect(row->slotId == id, file, "gameId", MACHINES + " says " + row->slotId);

	try {
		RulesChecker(mistakes, file, rules).Check();
	}
	catch(const Error &e) {
		// "three" read as a whole number
		return mistakes.Report(file, e.message.substr(0, e.message.find(" read as ")), e.message);
	}

	if(IsBundleNameRight(name, *row))
		CheckView(file, rules, row->slotNameLower + "_prefab");
	// Wrong rules cannot be played.
	if(mistakes.All().size() == knownMistakes)
		MachineTrial(names, mistakes, name, rules).Check();
}

void MachineChecker::CheckHallEntry(const Json &machine)
{
	const Text name = machine.At("slot_folder_name").ToText();
	const Text id = machine.At("slot_id").ToText();
	const Obj<Config::SlotMachineLocalCfg> row = Config::localSlotsMachines.Get(name);
	if(!mistakes.Expect(bool(row), HALL, Quoted(name), MACHINES + " has no row for " + name))
		return;
	mistakes.Expect(row->slotName == machine.At("slot_name").ToText(), HALL, Quoted(machine.At("slot_name").ToText()),
		MACHINES + " calls it " + row->slotName);
	const Json bets = ReadJson(RULES + name + ".json").At("bets"), bet = machine.At("base_bet");
	mistakes.Expect(bets.Size() == 0 || bet.As<int64_t>() <= bets.At(0).As<int64_t>() && 10 * bet.As<int64_t>() > bets.At(0).As<int64_t>(),
		HALL, Quoted(name), "base_bet is " + bet.ToText() + ", and the lowest of its \"bets\" " + bets.At(0).ToText());
	// If the rules have this id, too, the row is wrong, which CheckRules reports.
	const bool isInRules = ReadJson(RULES + name + ".json").At("gameId").ToText() == id;
	mistakes.Expect(row->slotId == id || isInRules, HALL, Quoted(id), MACHINES + " says " + row->slotId + " for " + name + ", not " + id);
}

void MachineChecker::CheckMachineRow(const Text &name)
{
	const Obj<Config::SlotMachineLocalCfg> row = Config::localSlotsMachines.Get(name);
	if(!IsBundleNameRight(name, *row))
		return;
	auto expect = [&](bool isThere, const Text &what) { mistakes.Expect(isThere, MACHINES, name + "\t", name + " has no " + what); };
	auto expectIn = [&](const Text &file, const Text &word, const Text &what) {
		expect(Read(file).find(word) != Text::npos, what + " in " + file);
	};
	expectIn(HALL, Quoted(name), "place");
	const Text groups = Read("content/groups");
	const Text bundles = row->slotNameLower + "_*";
	const bool hasGroup = Texts::Contains(groups, RowOf(name)) || Texts::Contains(groups, "\n" + name + " ");
	if(!hasGroup && Texts::Contains(groups, bundles))
		mistakes.Report("content/groups", bundles, "the bundles of " + name + " are fetched by its name: this line begins with it");
	else
		expect(hasGroup, "line, by which it is fetched, in content/groups");
	expectIn("content/atlas_banner/banner.atlas", "Marquee_icon_" + row->slotId + "\t", "Marquee_icon_" + row->slotId);
	expectIn("content/slots_loading/game_loading.yaml", "/" + row->slotNameLower + ":", "hero /" + row->slotNameLower);
	expect(names.HasTextKey("game_type_" + row->slotId), "name: game_type_" + row->slotId + " in content/config/ct_language_key");

	const Text folder = row->slotNameLower + "_prefab";
	set<Text> templates{"slots_entrance/" + row->slotNameLower, folder + "/GameView", folder + "/Rule", folder + "/WinWorld"};
	// The game would replace known templates that nobody has drawn by plain placeholders.
	if(Obj<Bundle> bundle = Bundle::ByName(folder)) {
		for(const Text &known : bundle->Names(AssetKind::TEMPLATE))
			templates.insert(folder + "/" + known);
	}
	for(const Text &file : templates)
		expect(HasTemplate(file), "content/" + file + ".yaml");
	const Text wayThere = row->slotNameLower + "_loading_bg";
	const Obj<Bundle> atlas = Bundle::ByName("atlas_" + wayThere);
	expect(atlas && atlas->Load<SpriteAsset>(wayThere), "picture on the way into the machine: atlas_" + wayThere + "/" + wayThere);
}

// All of a machine's bundles begin with this name.
bool MachineChecker::IsBundleNameRight(const Text &name, const Config::SlotMachineLocalCfg &row)
{
	const Text folder = "content/" + row.slotNameLower + "_prefab";
	return mistakes.Expect(Files::Exists(Paths::Root() + folder), MACHINES, RowOf(name),
		"there is no " + folder + ", which slot_name_lower names");
}

void MachineChecker::CheckView(const Text &file, const Json &rules, const Text &bundleName)
{
	const Json::Sequence<Json::Member> symbols = Members(rules.At("symbols"));
	set<Text> drawn;
	Obj<Bundle> bundle = Bundle::ByName(bundleName);
	for(const Text &name : bundle ? bundle->Names(AssetKind::TEMPLATE) : vector<Text>()) {
		if(Obj<Template> made = bundle->Load<Template>(name)) {
			CheckWindows(bundleName, name, *made->root, rules);
			AddDrawnSymbols(*made->root, symbols, drawn);
			CheckSymbolSizes("content/" + bundleName + "/" + name + ".yaml", *made->root);
		}
	}

	for(const auto &[letter, code] : symbols) {
		// With held coins the letter C stands for any of them, and has no picture of its own.
		if(letter != "C" || !rules.Has("holdGame")) {
			mistakes.Expect(drawn.contains(letter), file, Quoted(letter) + ": " + code.ToText(),
				"content/" + bundleName + " has no picture for " + code.ToText() + ", " + letter);
		}
	}
}

// A symbol of one picture. Others may have lights round them.
void MachineChecker::CheckSymbolSizes(const Text &file, Node &root)
{
	constexpr float MOST = 1.1f, SEVERAL_ROWS = 1.8f;
	const Text text = Read(file);
	for(Ref<NS_SLOTS::ReelSymbol> cell : root.FindAll<NS_SLOTS::ReelSymbol>(WITH_HIDDEN)) {
		const Vec2 room = cell->node->WholeSize();
		// The symbols, by the pictures and words of which they consist.
		map<Text, Text> looks;
		for(Ref<Node> art : cell->arts) {
			const Text place = "/" + art->name + ":";
			const SharedList<Ref<Image>> pictures = art->FindAll<Image>(WITH_HIDDEN);
			Text look;
			for(Ref<Image> picture : pictures)
				look += picture->sprite + " ";
			for(Ref<LabelBase> words : art->FindAll<LabelBase>(WITH_HIDDEN))
				look += words->text + " ";
			const auto [first, isNew] = looks.emplace(look, art->name);
			mistakes.Expect(isNew || look.empty(), file, place, art->name + " looks like " + first->second);
			if(pictures.Size() != 1 || room.x <= 0 || room.y <= 0 || !Texts::Contains(text, place))
				continue;

			Vec2 size = pictures.At(0)->node->WholeSize();
			for(Ref<Node> node = pictures.At(0)->node; node && node != cell->node; node = node->Parent())
				size = {size.x * abs(node->localScale.x), size.y * abs(node->localScale.y)};
			const float rows = size.y / room.y;
			mistakes.Expect(size.x <= MOST * room.x && (rows <= MOST || rows > SEVERAL_ROWS), file, place,
				"the picture of " + art->name + " is " + SizeText(size) + ", and its cell only " + SizeText(room));
		}
	}
}

void MachineChecker::CheckWindows(const Text &bundle, const Text &name, Node &root, const Json &rules)
{
	using enum NS_SLOTS::SLOTS_SWITCH_GAME_TYPE;
	auto expect = [&](const Text &window) {
		mistakes.Expect(window.empty() || HasTemplate(bundle + "/" + window),
			names.FileNaming(window, "content/" + bundle + "/" + name + ".yaml"), window,
			"there is no content/" + bundle + "/" + window + ".yaml");
	};

	for(Ref<NS_SLOTS::SlotsActionWindow> window : root.FindAll<NS_SLOTS::SlotsActionWindow>(WITH_HIDDEN))
		expect(window->next);
	Ref<NS_SLOTS::MachineView> view = root.Get<NS_SLOTS::MachineView>();
	if(!view)
		return;
	const bool hasLines = rules.At("lines").IsArray();
	const Text place = view->Kind().Name().substr(view->Kind().Name().rfind('.') + 1);
	mistakes.Expect(!hasLines || !dynamic_cast<NS_SLOTS::WaysGameView *>(view.Get()), "content/" + bundle + "/" + name + ".yaml", place,
		"its odds have \"lines\", and a WaysGameView shows none: LineGameView does");
	mistakes.Expect(hasLines || !dynamic_cast<NS_SLOTS::LineGameView *>(view.Get()), "content/" + bundle + "/" + name + ".yaml", place,
		"its odds have no \"lines\", and so it pays on ways: WaysGameView shows them");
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
		if(ranges::any_of(parts, [&](const Text &part) { return !part.empty() && HasTemplate(bundle + "/" + part); }))
			ranges::for_each(parts, expect);
	}
}
}
