#include "DoorTester.h"

#include "Files.h"
#include "MessagePlaceholder.h"
#include "NetworkFaults.h"
#include "Popup.h"
#include "SceneLoading.h"
#include "Slots.h"
#include "UI.h"
#include "View.h"
#include "Where.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float WORD_WITHIN = 10, WAY_WITHIN = 25, WELL_WITHIN = 60, STEP = 0.25f;

	const map<Text, Text> WAYS{
		{"login", "start\nwait text Guest\nwait 1s"},
		{"lobby", "start\nwait text Guest\ntap Guest\nwait scene lobby\nwait 3s"},
		{"slotsHall", "start\nwait text Guest\ntap Guest\nwait scene lobby\nwait 1s\ntap Slots\nwait scene slotsHall\nwait 4s"},
		{"slotsGame", "start\nwait text Guest\ntap Guest\nwait scene lobby\nwait 1s\ntap Slots\nwait scene slotsHall\nwait 3s\ntap Lion Gold\nwait scene slotsGame\nwait 3s"},
		{"game", "start\nwait text Guest\ntap Guest\nwait scene lobby\nwait 1s\ntap Quick Start\nwait event table_info\nwait 4s"}};

	// What the server says of itself, at any time.
	const set<Text> PUSHED{"chg", "update_notify", "module_tip_update", "led_server_led"};

	// Windows that wait for a message, as "bundle/view".
	vector<Text> WaitingWindows()
	{
		vector<Text> found;
		for(const auto &file : filesystem::recursive_directory_iterator(Paths::Root() + "content"))
			if(file.path().extension() == ".yaml") {
				ifstream in(file.path());
				Text all(istreambuf_iterator<char>(in), {});
				if(all.find("MessagePlaceholder:") != Text::npos && all.find("/mask:") != Text::npos)
					found.push_back(file.path().parent_path().filename().string() + "/" + file.path().stem().string());
			}
		ranges::sort(found);
		return found;
	}

	Text PathOf(const Node &node)
	{
		Text path = node.name;
		for(Ref<Node> above = node.Parent(); above && above->Parent() && above->Parent()->Parent(); above = above->Parent())
			path = above->name + "/" + path;
		return path;
	}

	// Without numbers, which change.
	Text Bare(const Text &words)
	{
		Text bare;
		for(char c : words)
			if(!isdigit(uint8_t(c)) && c != ',' && c != ':')
				bare += c;
		return bare;
	}
}

const vector<Text> DoorTester::PLACES{"login", "lobby", "game", "slotsHall", "slotsGame"};

// One player who has come to a place, with a server of his own.
struct DoorTester::Visit {
	Visit(Stage &stage, const Text &pictures, const Text &place) : walk(stage, pictures)
	{
		istringstream steps(WAYS.at(place));
		if(Text trouble = walk.Run(steps, place); !trouble.empty())
			throw Error(trouble);
		NetworkFaults::said.clear();
	}

	void Press(const Text &name)
	{
		if(name.starts_with("open ")) {
			Text bundle = name.substr(5, name.find('/') - 5);
			Popup::Show(bundle, name.substr(name.find('/') + 1));
			return;
		}
		for(const auto &[node, at] : walk.Buttons())
			if(PathOf(*node) == name)
				return walk.Drag(at, at, 0.05f);
		throw NoneError("no button " + name);
	}

	static Text Screen()
	{
		Text screen = ActiveScene();
		for(int i = 0; i < Popup::GetListViewCount(); ++i)
			if(Text view = Popup::GetViewName(i); !view.starts_with("message_"))
				screen += "/" + view;
		return screen;
	}

	static set<Text> Words()
	{
		set<Text> words;
		if(UI::canvas)
			for(Ref<Lettering> text : UI::canvas->All<Lettering>())
				if(text->node->IsLive() && text->node->name != "textTips")
					words.insert(Bare(text->text));
		words.erase("");
		return words;
	}

	static bool IsWaiting()
	{
		if(UI::canvas)
			for(Ref<MessagePlaceholder> part : UI::canvas->All<MessagePlaceholder>())
				if(part->node->Find("waiting"))
					return true;
		return false;
	}

	// A toast, a question, or a word in the place of what has not come.
	bool IsTold() const { return walk.Find("textTips") || IsWaiting() || ranges::any_of(views("message_"), [](bool is) { return is; }); }
	static vector<bool> views(const Text &begin)
	{
		vector<bool> all;
		for(int i = 0; i < Popup::GetListViewCount(); ++i)
			all.push_back(Popup::GetViewName(i).starts_with(begin));
		return all;
	}

	set<Text> Lacking(const Door &door) const
	{
		set<Text> lacking;
		ranges::set_difference(door.words, Words(), inserter(lacking, lacking.end()));
		return lacking;
	}
	bool IsThere(const Door &door, size_t mayLack = 0) const { return Screen() == door.screen && !IsWaiting() && Lacking(door).size() <= mayLack; }

	void Rest(float seconds)
	{
		for(float left = seconds; left > 0; left -= STEP)
			walk.Pass(STEP);
	}

	// Until he has arrived somewhere.
	void Settle()
	{
		Rest(2);
		for(int i = 0; i < 40 && Where::IsOnTheWay(); ++i)
			Rest(0.5f);
		Rest(2);
	}

	Walk walk;
};

vector<DoorTester::Door> DoorTester::Find(const Text &place, const Text &part)
{
	vector<Text> names;
	set<Text> noise = PUSHED;
	{
		Visit visit(stage, pictures, place);
		for(const auto &[node, at] : visit.walk.Buttons())
			if(Text name = PathOf(*node); !ranges::count(names, name))
				names.push_back(name);
		visit.Rest(6);
		noise.insert(NetworkFaults::said.begin(), NetworkFaults::said.end());
	}
	if(place == "lobby")
		for(const Text &window : WaitingWindows())
			names.push_back("open " + window);
	vector<Door> doors;
	for(const Text &name : names)
		if(name.find(part) != Text::npos)
			Guarded(name.c_str(), [&] {
				Door door{place, name, {}, "", {}};
				for(int i = 0; i < 2; ++i) {
					Visit visit(stage, pictures, place);
					visit.Press(name);
					visit.Settle();
					set<Text> words = Visit::Words(), both;
					ranges::set_intersection(i ? door.words : words, words, inserter(both, both.end()));
					door.words = both;
					door.screen = Visit::Screen();
					ranges::set_difference(NetworkFaults::said, noise, inserter(door.answers, door.answers.end()));
				}
				if(!door.answers.empty())
					doors.push_back(door);
			});
	return doors;
}

Text DoorTester::Try(const Door &door, const Text &answer, const Text &kind)
{
	Visit visit(stage, pictures, door.place);
	NetworkFaults::spoilt[answer] = kind;
	visit.Press(door.name);
	bool isTold = false, isThere = false;
	Text trouble;
	for(float waited = 0; waited < WAY_WITHIN && !isThere; waited += STEP) {
		visit.Rest(STEP);
		isTold |= visit.IsTold();
		// What stands beside the thing itself may come later.
		isThere = waited > 2 && visit.IsThere(door, door.words.size() / 3);
		if(!isTold && !isThere && waited >= WORD_WITHIN && trouble.empty())
			trouble = "no word within 10 s; ";
	}
	if(!isThere && visit.walk.Buttons().empty())
		trouble += "no way on within 25 s; ";
	NetworkFaults::spoilt.clear();
	// He does what leads on, or goes back and comes again.
	isThere = visit.IsThere(door);
	for(float waited = 0; waited < WELL_WITHIN && !isThere; waited += 5) {
		visit.Rest(5);
		if((isThere = visit.IsThere(door)))
			break;
		auto press = [&](const char *name) {
			for(const auto &[node, at] : visit.walk.Buttons())
				if(node->name == name)
					return visit.walk.Drag(at, at, 0.05f), true;
			return false;
		};
		if(!press("again") && !press("btnOk"))
			Guarded("again", [&] { visit.Press(door.name); });
	}
	if(!isThere) {
		trouble += "not well again: " + Visit::Screen() + (Visit::IsWaiting() ? " waits" : "") + " in place of " + door.screen + ", without";
		for(const Text &word : visit.Lacking(door))
			trouble += " \"" + word + "\"";
	}
	if(!trouble.empty() && stage.window)
		stage.Save(pictures + "/door-" + Texts::Replace(Texts::Replace(door.name, "/", "-"), " ", "-") + "-" + answer + "-" + kind + ".png");
	return trouble;
}
}
