#pragma once

#include "ActionTrace.h"
#include "BadConnection.h"
#include "ContactSheets.h"
#include "CoverReport.h"
#include "Finger.h"
#include "GainsReport.h"
#include "HeroReport.h"
#include "LegibilityReport.h"
#include "MessageReport.h"
#include "Phrases.h"
#include "SceneReport.h"
#include "WalkWords.h"
#include "client/core/Global.h"
#include "client/ui/scenes/GameQuality.h"
#include "engine/system/Settings.h"
#include "sandbox/servers/GameServer.h"
#include "sandbox/servers/HttpServer.h"
#include "tests/stage/NewerServer.h"
#include "tests/stage/Stage.h"

#include <regex>

namespace Rivu {
// Plays a player's way through the game against a sandbox of its own, written in a text file, one step a line:
//
//     start                                as a player starts the game: from its first scene, over the real connection;  start anew
//                                          for the first time,  start again  with all that the game remembers of the last time
//     enter lobby                          straight into a scene, as a player whom the server knows;  open ui_shop shop  a window over it
//     given user:chip 500                  what the player has from now on;  given name Mia  what is saved about him, a text or JSON;
//                                          sandbox/account/TestSettings.h tells what else can be arranged:  given luck 1
//     given newcomer                       the player is new;  given day 5  it is his fifth day;  later 20h  all clocks go on,
//                                          also  later 30m  and  later 7d;
//                                          later midnight  until two seconds before
//     given books day30.json               all that another player has today; build/fast/week books 30 day30.json  writes such books
//     tell Saved                           a toast, which goes by itself
//     ask Sell it?                         a question with all its possible parts
//     reward user:chip 500 item:13101 2    a window shows these things as a reward; the account stays as it is
//     server takes 15 for item:13102       its tables are newer than the game's, and have that price in diamonds
//     message game_push_gift_info          the server sends one of sandbox/messages
//     fish special_1402_2                  a track of fish comes to the table;  seat 2 catches 1402  the player there catches one
//                                          fish special_1402_2 unless fish 1402  if nobody has left one there
//     request UseSkill 5106 0              a request for which there is no button yet
//     wait scene game                      also: view NAME, event NAME, text WORDS, 0.5s, btnStart, no mask, able btnStart, fish 1402,
//                                          settled: the wallet matches the account;  with a longer timeout:  wait view result within 90s
//     tap btnShop                          a node by its name, a path below one, or the words on it, in the upper one of two
//                                          windows, brought into sight when it stands further along a list or behind "More";
//                                          tap 7th cell  the seventh one in a list;  tap 7th cell/icon  a part of it;
//                                          tap twice btnBuy  both within one long frame;
//                                          tap fish  the best one at the table;  tap panel until text Go there  as often as it takes,
//                                          also what has taken its place;
//                                          tap again  at the same place, whatever node is there by now
//     drag 0.5 0.7 to 0.5 0.2 in 0.3s      parts of the screen, from its lower left corner, or nodes
//     scroll to Moon Rabbit                along the hall or a list, until it can be reached
//     hold btnFire for 2s                  also  hold fish 1402 for 2s: follows fish of that kind while there are any;
//                                          hold btnFire until text Collect  as long as it takes
//     show glow                            and  hide glow: a node that the scene has ready
//     type Mia                             compose ni hao  is what an input method still works on;  back  is the back key
//     wander 60s 7                         presses any buttons and looks for faults, as MonkeyTester.h tells; another
//                                          number, other ways;
//                                          wander 60s 7 mostly Btn_spin  likes buttons whose names begin so,
//                                          only btn|pick  presses no others;  until view rating  ends it sooner
//     expect text coins 128,640,500        the text of that node, or words anywhere; {user:chip} is what the player has, as the
//                                          game writes amounts, {price:QX28TEXC0006001} what that costs, and {coins:..} what
//                                          it brings. wait text  takes the same
//     expect coins changed                 by the last action; also: same
//     expect btnBuy                        also: no btnBuy, view NAME, scene NAME, value NODE.FIELD 3
//     notch left 50                        a phone whose camera takes so many units there, held that way round
//     picture shop                         beside glow: the same, with the last picture to its left
//     offer update                         the next start finds a newer version;  demand update  the player has to take it
//     refuse login                         the address service no longer knows the player;  allow login
//     refuse payment                       the player cancels what he buys for money;  allow payment
//     payment also on the web              the player chooses how to pay
//     fault slow ui_lobby                  as HttpServer tells;  fault lost table_info  also late, twice, refused, half, closed: a message
//                                          of the game server;  fault none;  cut line  ends the connection;  silence on, silence off
//     lag 20s                              the game server answers that much later;  echo on, echo off  it sends all messages twice;
//                                          lose 5  in a scene that was entered each fifth message is lost
//
// Any walk can be played in another language, `game --walk FILE --language CN` or TW: its English words find what says the
// same there.
//
// Any walk can be played over a bad connection, `game --walk FILE --connection HOW`:
//     twice    the server sends all messages twice;  copies  it sends some answers again, five seconds later
//     late     what the player does is answered after 20 s;  lossy  one message in five is lost, there or back
//     midnight the server's day changes in the middle
//     ends over late midnight              ends the walk here over such a connection: the later steps cannot succeed any more
// Steps then wait longer, and press again. In the end the player must find his way home, and the wallet must read as the account does.
// That alone counts when the walk ends early, at such a step or where a lossy connection has lost what a step waits for: WhereLeft tells.
//
// Or on a slow device, `game --walk FILE --frame 125`: each frame takes so many milliseconds, or, with 5-500, any number between.
//
// The clock is held: frames go by as fast as they can be drawn. A step that fails says what was on the screen, what the last press has
// called and who has heard of it (see ActionTrace), and leaves its picture.
//
// WalkCommands.cpp has the commands, WalkMistakes.cpp finds mistakes without playing, WalkReasons.cpp says why a step has failed.
class Walk {
public:
	// Saves its pictures in that folder. With an address the walk is played against the servers there, in real time.
	Walk(Stage &stage, Text pictures, Text address = "", Text language = "EN");
	~Walk();
	// Returns an empty text when all went well; else the step that failed, and what was on the screen.
	Text Run(const Text &file);
	Text Run(std::istream &in, const Text &name);
	// The misspelt steps and names in a walk, with file and line, without playing it.
	static std::vector<Text> FindMistakes(const Text &file);
	// Takes what follows the option --connection; an empty text is a good connection.
	void UseConnection(const Text &name);
	// The seconds that a frame takes: any number between the two.
	void UseFrames(float from, float to);
	// Takes a picture every so many seconds, and lays them side by side.
	void TakeSheets(const Text &file, float interval) { sheets.Begin(file, interval); }
	// The step at which the player gave up; empty when he came to the end of the walk.
	const Text &WhereLeft() const { return whereLeft; }
	Sandbox &Server() { return *server; }
	// The folder that the content host serves.
	Text &HostFolder() { return contentHost.contentFolder; }

private:
	friend class BadConnection;
	friend class PlaceVisit;
	friend class Finger;
	friend class MonkeyTester;
	friend class FaultInspector;

	// CHECK only looks at the game, ACTION does something, and SERVER needs a server of the walk's own.
	enum Kind { CHECK, ACTION, SERVER };
	struct Command {
		Kind kind;
		const char *pattern;
		void (*run)(Walk &walk, const std::vector<Text> &values);
		// Called before the first step, for what the command has to watch from the beginning.
		void (*prepare)(Walk &walk, const std::vector<Text> &values) = nullptr;
	};

	// The settings that the game remembers when it starts. Without a language it asks for one, and for consent to the terms.
	enum class Memory { NOTHING, LANGUAGE, EVERYTHING };

	// The table of all commands stands in WalkCommands.cpp.
	static const std::vector<Command> COMMANDS;
	static const Command *CommandOf(const Text &step, std::smatch &values);
	// The values of a step with the words in capitals that they replace, such as NODE.
	static std::vector<std::pair<Text, Text>> KindsAndValuesIn(const Text &pattern, const std::smatch &match);
	static std::vector<Text> ValuesIn(const std::smatch &match) { return {std::next(match.begin()), match.end()}; }
	static std::vector<Text> ReadSteps(std::istream &in);
	// Empty when the step can be played.
	static Text MistakeIn(const Text &step, WalkWords::Extent extent);
	static Text MistakeInTime(const Text &step);
	static Text StepsLike(const Text &step);
	// Empty lines and marks for bad connections are no steps to play.
	static bool IsPlayed(const Text &step) { return !step.empty() && !step.starts_with("ends over "); }

	void WatchFromBeginning(const std::vector<Text> &steps);
	// Prepares a command that takes a STATE: "event NAME" may have come before the step.
	static void ListenForEvents(Walk &walk, const std::vector<Text> &values);
	void ForgetChanges();
	void Step(const Text &step);
	void StepWhenSeen(const Text &step);
	Text DescribeFailure(const Text &name);
	// Adds why the nodes and states that the step names are not there, with the lines that decide on it. In WalkReasons.cpp.
	Text ExplainFailure(const Text &step, const Text &failure);
	// The same for one word of the step.
	Text ReasonFor(const Text &kind, const Text &value, const Text &failure);
	Text WhyNot(const Text &state);
	Text WhyNotThere(const Text &what) const;
	Text PlaceOfText(const Text &words) const;
	Text PlaceOfFound(const Text &value, bool isCovered) const;
	Text TakeWrongGains();

	// The work of single commands.
	Text PictureFile(const Text &name) const { return pictures + "/" + name + ".png"; }
	// Checks whether the texts in a picture of the stage stand out.
	void CompareColors(const Pixels &picture);
	void ExpectText(const Text &words);
	void ExpectValue(const Text &path, const Text &value);
	void ExpectChange(const Text &what, bool isChanged);
	void Start(Memory memory);
	static void ForgetDownloads();
	void Enter(const Text &scene);
	void LoadAccount(const Text &file);
	void HoldPhone(bool isNotchLeft, float notch);
	void Request(const Text &name, const Text &numbers);
	void AllowLogin(bool on);
	void OfferUpdate(bool isDemanded);
	void MoveToMidnight();
	// Stops the device's clock at the server's time.
	void MatchClocks() const;
	// `how` is "mostly" when the player likes the buttons whose names begin with `names`, and "only" when he presses no others.
	void Wander(float seconds, unsigned seed, const Text &how, const Text &names, const Text &end);

	// Plays a frame, and returns its seconds.
	float Frame();
	void Advance(float seconds);
	void Wait(const std::function<bool()> &condition, float patienceSeconds = 20);
	// All frames take that long from now on.
	void FixFrames(float seconds);

	// Whether a state holds that walks wait for, such as "view shop" or "no mask".
	bool Holds(const Text &state);
	// None when nobody reads these words, which may be a part of a text.
	Ref<LabelBase> TextWith(const Text &words);
	bool IsWalletSettled();
	// Whether a tap on the button would press it now.
	bool IsAble(const Text &what) const;

	// Null when the node is not there.
	Ref<Node> Find(const Text &what) const;
	// Throws when the node is not there.
	Ref<Node> Require(const Text &what) const;
	// None when no node of that name has a text.
	Ref<LabelBase> UppermostTextOf(const Text &name) const;
	Text WordsOf(const Text &what) const;
	Text Value(const Text &path) const;
	Text OnTheScreen() const;
	std::vector<std::pair<Ref<Node>, Vec2>> Buttons() const;
	Vec2 Point(const Text &words) const;
	std::optional<Vec2> PointOfUppermost(const Text &words) const;
	int BestFish(std::optional<int> kind, bool isForFinger = false) const;
	Vec2 PointOfFish(std::optional<int> kind = {}) const;
	Text WhyNoFish(int kind) const;

	Stage &stage;
	// The folder of the walk's pictures.
	Text pictures;
	// The address of the servers; empty for the walk's own.
	Text remoteAddress;
	mutable Phrases phrases;
	// Each walk moves the servers' clock for itself, and sets it back at the end.
	const double startTimeBefore = Sandbox::StartTime();
	const Text clientId = Global::clientId();
	// A slow device lowers it.
	const int64_t qualityBefore = Settings::GetInt(GameQuality::QUALITY_SETTING, GameQuality::MEDIUM);
	// When the last frame began, for walks in real time.
	std::chrono::steady_clock::time_point lastFrameTime = std::chrono::steady_clock::now();
	Obj<NewerServer> server = New<NewerServer>();
	GainsReport gainsReport{*server};
	LegibilityReport legibility;
	HeroReport heroReport;
	MessageReport messageReport;
	CoverReport coverReport;
	SceneReport sceneReport;
	ContactSheets sheets;
	ActionTrace actionTrace;
	Finger finger{*this};
	BadConnection badConnection{*this};
	Text whereLeft;
	// Whether the player pays for what he orders.
	bool isPaying = true;
	static constexpr float USUAL_FRAME_SECONDS = 0.025f;
	std::uniform_real_distribution<float> frames{USUAL_FRAME_SECONDS, USUAL_FRAME_SECONDS};
	std::mt19937 rng;
	// The length of the next frame.
	float frameSeconds = USUAL_FRAME_SECONDS;
	GameServer gameServer{server};
	HttpServer contentHost{gameServer.PortNumber()};
	// The texts before the last action, by node: "changed" compares with them.
	std::map<Text, Text> textsBefore;
	// The kinds of fish that have been too near to an edge since the last action.
	mutable std::set<int> fishAtEdge;
	// Note the events and messages since the last action, by name: "wait event" waits for them.
	struct Listener;
	std::map<Text, Obj<Listener>> listeners;
};
}
