/*
 * Turns each line of a walk into a call on the game, the player's finger or the sandbox servers.
 * Step fills in the amounts in braces, CommandOf finds the first pattern in the COMMANDS table
 * that fits the whole line, and the lambda beside it gets the captured words as texts. The order
 * of the table therefore matters: special forms must stand before the general ones that would also
 * take their words. A step fails by throwing, and the Expect methods put what they found into the
 * error.
 */
#include "Walk.h"
#include "WalkWords.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/NetCenter.h"
#include "client/net/NetSender.h"
#include "client/rewards/GameReward.h"
#include "client/session/NetMonitor.h"
#include "client/store/SlotsStoreModel.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/Popup.h"
#include "engine/audio/AudioRecorder.h"
#include "engine/core/DateTime.h"
#include "engine/system/Input.h"
#include "engine/system/Screen.h"
#include "sandbox/NetworkFaults.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/Cashier.h"
#include "sandbox/shared/FishFacts.h"
#include "sandbox/table/TableServer.h"
#include "tests/stage/Arrange.h"

#include <regex>

using namespace std;

namespace Rivu {
namespace {
	// The words of the line that replace the words in capitals of the pattern.
	using Values = const vector<Text> &;

	// Turns a pattern into a regular expression. Some words in capitals take only numbers or names, all others take any text.
	// WalkWords tells which of them have to be known.
	regex CompilePattern(Text pattern)
	{
		// The rules run from top to bottom, each on the result of the one before. Brackets come
		// first, since later rules insert brackets of their own, and the rule for any capitals
		// comes last, to take only what is left. "later TIMEm|h|d" becomes "later
		// ([0-9.]+)(m|h|d)", and "compose [TEXT]" becomes "compose(?: (.+))?", with the space
		// inside the optional part. The \b keeps NUMBERS from being read as NUMBER, so it takes
		// any text. No replacement may contain capitals, or the last rule would replace them too.
		const pair<const char *, const char *> RULES[] = {
			{" \\[(.+?)\\]", "(?: $1)?"},
			{"[a-z]+(\\|[a-z]+)+", "($&)"},
			{"SECONDS|TIME|NUMBER\\b|FISH\\b", "([0-9.]+)"},
			{"\\b(?:NAME|SCENE|BUNDLE|WINDOW|REQUEST|NOTE|MESSAGE|TRACK|FAULT|PATH)\\b", "([^ ]+)"},
			{"\\bITEM\\b", "(\\w+:\\w+)"},
			{"[A-Z]+", "(.+)"},
		};
		for(const auto &[from, to] : RULES)
			pattern = regex_replace(pattern, regex(from), to);
		return regex(pattern);
	}

	// Reads pairs of name and count: "user:chip 500 item:13101 2" gives an object with two
	// entries. Reading ends at the first pair that is not complete, so a last name without a
	// number is dropped silently.
	void ShowReward(const Text &items)
	{
		istringstream words(items);
		Json given = Json::Object();
		int64_t count;
		for(Text name; words >> name >> count;)
			given.Set(name, count);
		GameReward::ShowReward(ReadAndBookRewards(given));
	}

	// Bosses take the way where they meet fewest great fish, and come at once. Others wait for a free lane, unless the walk names one.
	void SendFish(TableFishes &fishes, const Text &track)
	{
		// The prefix is asked first, so a boss_ track goes out as a boss even when IsTrack knows
		// it as well.
		if(track.starts_with("boss_"))
			fishes.SendBoss(track, 0);
		else if(FishFacts::IsTrack(track))
			fishes.SendGroup(track);
		else
			fishes.SendSoon(track);
	}

	// The amount for {user:chip}, {price:QX28TEXC0006001}, {coins:..} or {diamonds:..}.
	int64_t AmountOf(Sandbox &server, const Text &name)
	{
		// Step passes only names of the form word:word, so there is a colon to split at.
		// "price:QX28TEXC0006001" gives the kind "price" and the goods' id.
		const size_t colon = name.find(':');
		const Text kind = name.substr(0, colon);
		const Text id = name.substr(colon + 1);
		if(kind == "price")
			return Cashier::PriceOf(id);
		if(kind == "coins" || kind == "diamonds")
			return server.Feature<Cashier>().FindGoods(id)->content.at(kind == "coins" ? CurrencyId::COINS : CurrencyId::DIAMONDS);
		// Any other kind is an item of the account, whose name includes the part before the colon:
		// "user:chip" is looked up whole.
		return server.account.Count(Config::GetItemId(name));
	}
}

// A step takes the first command that fits. Words in capitals stand for values in the walk, a|b is a choice, and parts in brackets may be
// left out.
const vector<Walk::Command> Walk::COMMANDS = {
	{CHECK, "wait SECONDSs", [](Walk &walk, Values values) { walk.Advance(stof(values[0])); }},
	{CHECK, "wait STATE within SECONDSs",
		[](Walk &walk, Values values) { walk.Wait([&] { return walk.Holds(values[0]); }, stof(values[1])); }, ListenForEvents},
	{CHECK, "wait STATE",
		[](Walk &walk, Values values) { walk.Wait([&] { return walk.Holds(values[0]); }, values[0].starts_with("able") ? 60 : 20); },
		ListenForEvents},
	{CHECK, "expect text WORDS", [](Walk &walk, Values values) { walk.ExpectText(values[0]); }},
	{CHECK, "expect value PATH VALUE", [](Walk &walk, Values values) { walk.ExpectValue(values[0], values[1]); }},
	{CHECK, "expect NODE changed|same", [](Walk &walk, Values values) { walk.ExpectChange(values[0], values[1] == "changed"); },
		[](Walk &walk, Values values) { walk.textsBefore[values[0]] = ""; }},
	{CHECK, "expect STATE",
		[](Walk &walk, Values values) {
			// Asks once and fails at once, whereas "wait STATE" hands the same question to Wait
			// with a patience of 20 or 60 seconds.
			if(!walk.Holds(values[0]))
				throw Error("it is not so");
		},
		ListenForEvents},
	{CHECK, "ends over CONNECTIONS", [](Walk &, Values) {}},
	{CHECK, "picture NAME", [](Walk &walk, Values values) { walk.CompareColors(walk.stage.Save(walk.PictureFile(values[0]))); }},
	{CHECK, "beside NAME", [](Walk &walk, Values values) { walk.CompareColors(walk.stage.SaveBesideLast(walk.PictureFile(values[0]))); }},

	// The player's actions.
	{ACTION, "tap twice NODE", [](Walk &walk, Values values) { walk.finger.TapTwice(values[0]); }},
	{ACTION, "tap NODE until STATE", [](Walk &walk, Values values) { walk.finger.TapUntil(values[0], values[1]); }, ListenForEvents},
	{ACTION, "tap again", [](Walk &walk, Values) { walk.finger.TapAgain(); }},
	{ACTION, "tap NODE", [](Walk &walk, Values values) { walk.finger.Tap(values[0]); }},
	{ACTION, "hold fish FISH for SECONDSs", [](Walk &walk, Values values) { walk.finger.FollowFish(stoi(values[0]), stof(values[1])); }},
	{ACTION, "hold PLACE until STATE", [](Walk &walk, Values values) { walk.finger.HoldUntil(values[0], values[1]); }, ListenForEvents},
	{ACTION, "hold PLACE for SECONDSs",
		[](Walk &walk, Values values) {
			// A hold is a drag from a point to itself. The point is worked out once, so the finger
			// does not follow a node that moves away; "hold fish" has its own command for that,
			// which must stand earlier in the table.
			const Vec2 at = walk.Point(values[0]);
			walk.finger.Drag(at, at, stof(values[1]));
		}},
	{ACTION, "drag PLACE to PLACE in SECONDSs",
		[](Walk &walk, Values values) { walk.finger.Drag(walk.Point(values[0]), walk.Point(values[1]), stof(values[2])); }},
	{ACTION, "scroll to NODE", [](Walk &walk, Values values) { walk.finger.ScrollTo(values[0]); }},
	{ACTION, "type TEXT",
		[](Walk &walk, Values values) {
			Input::Type(values[0]);
			walk.Frame();
		}},
	{ACTION, "compose [TEXT]",
		[](Walk &walk, Values values) {
			// Without a text the optional group has matched nothing and arrives here as an empty
			// text.
			Input::Compose(values[0]);
			walk.Frame();
		}},
	{ACTION, "back",
		[](Walk &walk, Values) {
			Input::PressBack();
			walk.Frame();
		}},
	{ACTION, "wander SECONDSs NUMBER [mostly|only NAME] [until STATE]",
		[](Walk &walk, Values values) {
			// There are five values even for a short step, because groups that matched nothing
			// still count: "wander 60s 7" gives "60", "7" and three empty texts. A new group in
			// the pattern would shift these indexes.
			const Text &seconds = values[0], &seed = values[1], &how = values[2], &names = values[3], &end = values[4];
			walk.Wander(stof(seconds), unsigned(stoul(seed)), how, names, end);
		},
		ListenForEvents},

	// Commands for the player's place, and for windows that open by themselves.
	{ACTION, "start anew", [](Walk &walk, Values) { walk.Start(Memory::NOTHING); }},
	{ACTION, "start again", [](Walk &walk, Values) { walk.Start(Memory::EVERYTHING); }},
	{ACTION, "start", [](Walk &walk, Values) { walk.Start(Memory::LANGUAGE); }},
	{SERVER, "enter SCENE", [](Walk &walk, Values values) { walk.Enter(values[0]); }},
	{ACTION, "open BUNDLE WINDOW",
		[](Walk &, Values values) {
			if(!Popup::Show(values[0], values[1]))
				throw NoneError("no such window");
		}},
	{ACTION, "show|hide NODE", [](Walk &, Values values) { FindByName(values[1])->SetActive(values[0] == "show"); }},
	{ACTION, "notch left|right NUMBER", [](Walk &walk, Values values) { walk.HoldPhone(values[0] == "left", stof(values[1])); }},
	{ACTION, "tell TEXT", [](Walk &, Values values) { MessageTip::Inst()->Show(values[0], 2); }},
	{ACTION, "ask TEXT", [](Walk &walk, Values values) { walk.stage.Ask(values[0]); }},
	{ACTION, "reward ITEMS",
		[](Walk &walk, Values values) {
			walk.gainsReport.AllowUnpaidRewards();
			ShowReward(values[0]);
		}},
	{ACTION, "request REQUEST [NUMBERS]", [](Walk &walk, Values values) { walk.Request(values[0], values[1]); }},

	// Commands for the servers' data and messages.
	{SERVER, "given newcomer", [](Walk &walk, Values) { walk.server->account.ResetToFirstVisit(); }},
	{SERVER, "given books FILE", [](Walk &walk, Values values) { walk.LoadAccount(values[0]); }},
	{SERVER, "given day NUMBER",
		[](Walk &walk, Values values) { Timetable::SetDay(walk.server->account, walk.server->Now(), stoi(values[0])); }},
	{SERVER, "given ITEM NUMBER",
		[](Walk &walk, Values values) { walk.server->account.Set(Config::GetItemId(values[0]), stoll(values[1])); }},
	{SERVER, "given NOTE VALUE",
		[](Walk &walk, Values values) {
			// "yes" is short for "true". A value that begins with { or [ is parsed as JSON, and
			// anything else is saved as a text, so "Mia" needs no quotes. The pattern demands at
			// least one character, which makes value[0] valid below.
			const Text value = values[1] == "yes" ? "true" : values[1];
			walk.server->account.Write(SavedValue<Json>{values[0]},
				Text("{[").find(value[0]) != Text::npos ? Json::Parse(value) : Json(value));
		}},
	{SERVER, "server takes NUMBER for ITEM",
		[](Walk &walk, Values values) { walk.server->prices[&Config::GetItem(Config::GetItemId(values[1]))->price] = stoi(values[0]); }},
	{ACTION, "later midnight", [](Walk &walk, Values) { walk.MoveToMidnight(); }},
	{ACTION, "later TIMEm|h|d",
		[](Walk &walk, Values values) {
			// The pattern lets only m, h or d through, so the last case is days. "later 30m" skips
			// 60 * 30 = 1800 seconds.
			const double unit = values[1] == "m" ? 60 : values[1] == "h" ? DateTime::HOUR_SECONDS : DateTime::DAY_SECONDS;
			Sandbox::SkipTime(unit * stod(values[0]));
			// Must follow the skip, as it takes over the server's time; before it, the device
			// would stay at the old hour.
			walk.MatchClocks();
		}},
	{SERVER, "message MESSAGE",
		[](Walk &walk, Values values) {
			walk.gainsReport.AllowUnpaidRewards();
			if(!walk.server->SendMessageFile(values[0]))
				throw NoneError("no such message");
		}},
	{SERVER, "seat NUMBER catches FISH",
		[](Walk &walk, Values values) { walk.server->Feature<TableServer>().ForceCatch(stoi(values[0]), walk.BestFish(stoi(values[1]))); }},
	{SERVER, "fish TRACK unless STATE",
		[](Walk &walk, Values values) {
			// The state is asked before any fish are sent, so a group still at the table is not
			// joined by a second one.
			if(!walk.Holds(values[1]))
				SendFish(walk.server->Feature<TableServer>().fishes, values[0]);
		},
		ListenForEvents},
	{SERVER, "fish TRACK", [](Walk &walk, Values values) { SendFish(walk.server->Feature<TableServer>().fishes, values[0]); }},
	{SERVER, "refuse|allow login", [](Walk &walk, Values values) { walk.AllowLogin(values[0] == "allow"); }},
	{ACTION, "payment also on the web",
		[](Walk &, Values) {
			Arrange(Global::clientId) = "Android_1.0_game.zwhuawei.0";
			Arrange(NS_SLOTS::SlotsStoreModel::hasVx) = true;
		}},
	{SERVER, "refuse|allow payment", [](Walk &walk, Values values) { walk.isPaying = values[0] == "allow"; }},
	{SERVER, "offer|demand update", [](Walk &walk, Values values) { walk.OfferUpdate(values[0] == "demand"); }},

	// Faults of servers and connections.
	{SERVER, "fault none", [](Walk &walk, Values) { walk.contentHost.ClearFaults(); }},
	{SERVER, "fault FAULT PART", [](Walk &walk, Values values) { walk.contentHost.SetFault(values[0], values[1]); }},
	{SERVER, "cut line", [](Walk &walk, Values) { walk.gameServer.CloseAll(); }},
	{SERVER, "lag SECONDSs", [](Walk &walk, Values values) { walk.server->line.SetLag(stod(values[0])); }},
	{ACTION, "lose NUMBER", [](Walk &, Values values) { NetworkFaults::LoseOneIn(unsigned(stoi(values[0]))); }},
	{SERVER, "echo on|off", [](Walk &walk, Values values) { walk.server->line.SetEcho(values[0] == "on"); }},
	{SERVER, "silence on|off", [](Walk &walk, Values values) { walk.gameServer.SetSilent(values[0] == "on"); }},
};

// None when there is no such command. `values` are the whole step, then what stands for the words in capitals and the choices.
const Walk::Command *Walk::CommandOf(const Text &step, smatch &values)
{
	// Compiled once, at the first call, and kept in the order of COMMANDS: the same index finds
	// pattern and command.
	static const vector<regex> patterns = [] {
		vector<regex> all;
		for(const Command &command : COMMANDS)
			all.push_back(CompilePattern(command.pattern));
		return all;
	}();
	for(size_t i = 0; i < COMMANDS.size(); ++i) {
		// The whole step has to fit, not just its beginning. The match keeps iterators into
		// `step`, so the caller must keep that text alive and unchanged for as long as it reads
		// `values`.
		if(regex_match(step, values, patterns[i]))
			return &COMMANDS[i];
	}
	return nullptr;
}

// Plays one line: fills in amounts, finds the command, and runs it. Throws when no command fits,
// or when the command itself fails.
void Walk::Step(const Text &step)
{
	// The first group is greedy, so with several amounts in a line the last is replaced first, and
	// the loop goes on until none is left. JSON such as {"a":1} stays untouched, because a quote
	// is no word character.
	static const regex AMOUNT("(.*)\\{(\\w+:\\w+)\\}(.*)");
	AudioRecorder::WriteLine("> " + step);
	Text filled = step;
	smatch part;
	while(regex_match(filled, part, AMOUNT))
		filled = Text(part[1]) + Numbers::Format(AmountOf(*server, part[2])) + Text(part[3]);

	if(const Command *command = CommandOf(filled, part)) {
		// Refused before anything is forgotten or run, since a walk against remote servers cannot
		// arrange their data.
		if(command->kind == SERVER && !remoteAddress.empty())
			throw Error("that is for the walk's own server");
		// Checks leave the remembered texts and events alone, so several of them in a row can all
		// look back at the same action.
		if(command->kind != CHECK)
			ForgetChanges();
		// The values are copied out of the match into a list that lives until the command returns;
		// the conditions that wait commands capture by reference rely on that.
		return command->run(*this, ValuesIn(part));
	}
	throw ParseError("no such step");
}

// Runs after the picture has been saved, so the file is there whatever the comparison finds. The
// upper bound of the frame times decides: frames of 5 to 500 ms have a maximum of 0.5 s, above the
// usual 0.025 s, and are not compared.
void Walk::CompareColors(const Pixels &picture)
{
	// With long frames the buttons have moved on before the second picture is painted.
	if(frames.max() <= USUAL_FRAME_SECONDS)
		legibility.CompareColors(picture, stage);
}

void Walk::ExpectText(const Text &words)
{
	if(TextWith(words))
		return;
	// Only for the message: the first word is now taken as a node's name, as in "coins
	// 128,640,500", to tell what that node reads instead.
	Ref<LabelBase> text = UppermostTextOf(words.substr(0, words.find(' ')));
	throw Error(!text ? "nobody reads it" : text->text.empty() ? "it is empty" : "it reads " + text->text);
}

// Compares texts, not numbers: 3 and 3.0 are different.
void Walk::ExpectValue(const Text &path, const Text &value)
{
	if(Text found = Value(path); found != value)
		throw Error("it is " + found);
}

// Compares with the text kept in textsBefore under the same name. The command's prepare function
// has entered that name before the first step, so that it is known which nodes to remember. Both
// wishes share one test: it fails when "differs" and "should differ" disagree.
void Walk::ExpectChange(const Text &what, bool isChanged)
{
	const Text text = WordsOf(what);
	if((text != textsBefore[what]) != isChanged)
		throw Error("it was " + textsBefore[what] + " and is " + text);
}

void Walk::Enter(const Text &scene)
{
	// The old connection ends and the line is connected anew before the stage enters, so the scene
	// finds its line ready from the start.
	NetMonitor::Inst()->Close();
	server->line.Clear();
	server->line.Connect({});
	stage.Enter(scene, server);
}

void Walk::HoldPhone(bool isNotchLeft, float notch)
{
	// Notch and orientation are both set before the frame is played, so the game never sees one
	// without the other.
	Screen::SetNotch(notch);
	Screen::SetOrientation(isNotchLeft ? Screen::LANDSCAPE_LEFT : Screen::LANDSCAPE_RIGHT);
	Frame();
}

void Walk::Request(const Text &name, const Text &numbers)
{
	istringstream words(numbers);
	Args all;
	// Stops at the first word that is no int. "UseSkill 5106 0" sends two arguments, and a request
	// without numbers sends none.
	for(int number; words >> number;)
		all.Add(number);
	NetSender::Call(name, all);
}

// Changes only what the content host answers from now on, and closes no connection that is already
// open. Code 0 comes with the address of the walk's own game server, code 1 without any.
void Walk::AllowLogin(bool on)
{
	const Json good{{"code", 0}, {"ip", "127.0.0.1"}, {"port", gameServer.PortNumber()}};
	const Json refusal{{"code", 1}};
	contentHost.addressAnswer = (on ? good : refusal).Dump();
}

// "offer" and "demand" differ only in isForce, and the later of the two replaces the earlier
// answer. The store's address leads back to the content host, so the walk stays within its
// sandbox.
void Walk::OfferUpdate(bool isDemanded)
{
	const Json answer{
		{"code", 0},
		{"isGotoAppStore", true},
		{"appStoreUrl", contentHost.Url() + "store.html"},
		{"isForce", isDemanded},
	};
	contentHost.versionAnswer = answer.Dump();
}
}
