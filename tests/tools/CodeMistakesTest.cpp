/*
 * Tests the tools that explain build errors and find slips in the sources. Each test puts mistakes
 * into a project, by Replace in a file that is there or by NewFile, then runs tools/mistakes on a
 * log or a script of tools/checks, and compares the printed text. Replace returns the path and
 * line of its change, so expectations hold wherever that line lies. Most logs are written out in
 * the tests, and the line numbers in them have to fit the files that the tests write.
 */
#include "MistakenProject.h"

using namespace std;

namespace {
// New files are about cakes and tea: those of the recipes, which somebody may be following, are about gifts.
struct CodeMistakes : MistakenProject {
	// What the build says in place of these errors.
	Text Explain(const Text &logged)
	{
		// The tool reads the log from a file in the project, so what a check has printed can be
		// passed through here just like errors of the compiler.
		NewFile("log") << logged;
		return Run("tools/mistakes log");
	}

	// Some lines of a new file, and what is told about the first of them. Rows without a message only stand around mistakes.
	struct Row {
		const char *file;
		Text code, told;
	};

	// Writes the files, and expects that the check tells all their mistakes. Returns all that it says.
	Text RunWith(const vector<Row> &rows, const Text &check)
	{
		// Rows of one file are joined in the order of the table, also when rows of other files
		// stand between them.
		map<Text, Text> files;
		vector<Text> expected;
		for(const Row &row : rows) {
			Text &file = files[row.file];
			// The row's code is not yet added, so the line breaks so far plus one give the line
			// where it starts. If the rows before it hold two lines, the mistake is expected at
			// ":3: error: ". A row of several lines is therefore always told at its first one; to
			// expect a message further down, the code has to be split into two rows.
			if(!row.told.empty())
				expected.push_back(row.file + (":" + to_string(ranges::count(file, '\n') + 1) + ": error: " + row.told));
			file += row.code + "\n";
		}
		for(const auto &[name, code] : files)
			NewFile(name) << code;

		// Only the presence of the expected lines is checked here. Messages beyond them do not
		// fail the test, so a test that wants silence about something has to search the returned
		// output itself.
		Text output = Run(check);
		for(const Text &line : expected)
			EXPECT_NE(output.find(line), Text::npos) << line << "\nis not in\n" << output;
		return output;
	}
};
}

TEST_F(CodeMistakes, AMissingHeaderIsNamed)
{
	// The log names only the bare header. The answer adds the path where the project has a file of
	// that name, and leaves out the column.
	EXPECT_EQ(Explain("client/models/Bag.cpp:2:10: fatal error: 'Mail.h' file not found\n"),
		"client/models/Bag.cpp:2: there is no Mail.h; is client/account/Mail.h meant?\n");
}

TEST_F(CodeMistakes, AListenerThatTakesOtherValuesIsToldWhichItHears)
{
	// Nothing tells which values this event carries, so the suggested declaration has two dots in
	// place of parameters.
	EXPECT_TRUE(Explain("client/store/Cake.cpp:9:2: error: no matching function for call to 'CallHandler'\n"
						"    9 | \tON_EVENT(\"evt_cake\", OnCake);\n")
			.starts_with("client/store/Cake.cpp:9: OnCake hears \"evt_cake\", and so it returns nothing: void OnCake(..)\n"));
	// The listener takes a FishBorn but is now registered for a FishGone. The place is that of the
	// registration, although the log also points to the parameter in the header.
	const Text heard = Replace("client/fish/table/GameMusic.cpp", "HEARS(FishBorn, OnFishNew)", "HEARS(FishGone, OnFishNew)");
	EXPECT_TRUE(Explain(heard +
		":2: error: no viable conversion from 'const ::Engine::Args' to 'const FishBorn'\n"
		"client/fish/table/GameMusic.h:11:32: note: passing argument to parameter 'fish' here\n")
			.starts_with(heard + ": OnFishNew hears a FishGone, and so it takes that: void OnFishNew(const FishGone &..)\n"));
}

TEST_F(CodeMistakes, AFunctionThatHidesOneOfItsBaseIsToldTheDeclaration)
{
	// Replacing the text by itself changes nothing; the call is only there for the line on which
	// the base declares the function. The declaration in the answer ends in const, which is what
	// the new function lacks.
	const Text hidden = Replace("client/ui/docks/Dock.h", "virtual int64_t SecondsLeft", "virtual int64_t SecondsLeft");
	EXPECT_TRUE(Explain("client/store/Cake.cpp:9:6: error: 'Rivu::DockCake::SecondsLeft' hides overloaded virtual function\n" + hidden +
		":18: note: hidden overloaded virtual function 'Rivu::Dock::SecondsLeft' declared here: different qualifiers\n")
			.starts_with("client/store/Cake.cpp:9: nobody calls this SecondsLeft, since the base has another one; "
						 "it is declared as virtual int64_t SecondsLeft() const"));
}

TEST_F(CodeMistakes, ANameOfAnotherHeaderIsReportedOnce)
{
	// Two errors about one name in one file become a single line, at the first place: 5 and not 7.
	EXPECT_EQ(Explain("sandbox/answers/collection/Bag.cpp:5:2: error: use of undeclared identifier 'ServerDay'\n"
					  "sandbox/answers/collection/Bag.cpp:7:2: error: use of undeclared identifier 'ServerDay'\n"),
		"sandbox/answers/collection/Bag.cpp:5: ServerDay is not known here: #include \"sandbox/calendar/ServerDay.h\"\n");
}

TEST_F(CodeMistakes, AWidgetThatIsHeldInPlaceOfReferredToIsNamed)
{
	// The class now holds a Label itself. The errors lie in the .cpp file and in the reflection
	// header, and none of them mentions mailNum; the three together have to lead to the one line
	// in MailView.h that declares it.
	const Text part = Replace("client/account/MailView.h", "\tRef<LabelBase> mailNum, ", "\tLabel mailNum;\n\tRef<LabelBase> ");
	EXPECT_EQ(
		Explain("client/account/MailView.cpp:9:7: error: member reference type 'Label' is not a pointer; did you mean to use '.'?\n"
				"engine/reflect/Reflect.h:104:4: error: object of type 'Engine::Label' cannot be assigned because its copy assignment "
				"operator is implicitly deleted\n"
				"engine/reflect/Reflect.h:31:4: error: call to implicitly-deleted copy constructor of 'Engine::Label'\n"),
		part + ": mailNum is a part of a template, which a class only refers to: Ref<Label> mailNum;\n");
}

TEST_F(CodeMistakes, ANameThatAnotherLineLooksUpIsReportedWhereItStands)
{
	// The table's tool looks it up in another line.
	const Text course = Replace("tools/tracks.py", "1105, [\"floor\"", "1105, [\"flor\"");
	// The tool's own output serves as the log, so this covers both the check and its explanation.
	// The place is the line with the changed word, not the one that looks it up.
	EXPECT_EQ(Explain(Run("tools/checks/overwritten_edits.py")), course + ": there is no flor\n");
}

TEST_F(CodeMistakes, ARequestUnlikeItsDeclarationIsNamed)
{
	// The definition takes a Text while callers pass an int, so each file compiles and only the
	// linker complains. It knows just the caller in x.cpp; the answer has to find the definition
	// with the other parameter. The line in the header is left open by comparing only the start.
	const Text request = Replace("client/account/AccountSender.cpp", "REQUEST(ChangeSex, int sex)", "REQUEST(ChangeSex, Text sex)");
	EXPECT_TRUE(
		Explain("ld.lld: error: undefined symbol: Rivu::NetSender::ChangeSex(int)\n>>> referenced by x.cpp:9 (client/store/x.cpp:9)\n")
			.starts_with(request + ": REQUEST(ChangeSex, Text sex) is not what client/account/AccountSender.h:"));
}

TEST_F(CodeMistakes, AStructThatMessagesCannotFillIsNamed)
{
	// The error itself lies in the JSON header. Only the note about the template names CakeList,
	// and the answer is the line where that struct is defined.
	NewFile("client/store/Cake.h") << "struct CakeList {\n};\n";
	EXPECT_TRUE(Explain("engine/core/Json.h:224:2: error: no matching function for call to 'ReadValue'\n"
						"engine/core/Json.h:246:15: note: in instantiation of function template specialization "
						"'Engine::ReadRequiredMember<Rivu::CakeList>' requested here\n")
			.starts_with("client/store/Cake.h:1: CakeList is read from a message, and has no function for it: void Read("));
	// Here the note does give the place: column 29 of the first line is where READ begins, and its
	// field stands in quotes.
	NewFile("client/store/Tea.h") << "void Read(const Json &in) { READ(in, \"count\"); }\n";
	EXPECT_EQ(Explain("engine/core/Json.h:241:4: error: no matching function for call to 'ReadValue'\n"
					  "client/store/Tea.h:1:29: note: in instantiation of function template specialization 'ReadMembers' requested here\n"),
		"client/store/Tea.h:1: a field stands there without quotes: READ(in, count)\n");
}

TEST_F(CodeMistakes, AMethodWithoutItsClassIsNamed)
{
	NewFile("client/store/Cake.h") << "class Cake : public WindowBase {\n\tvoid OnCake(int slices);\n};\n";
	// The second line of this file lacks "Cake::", the fourth uses a method of the class, and the
	// sixth uses LISTEN without its header. The logs below refer to these lines.
	NewFile("client/store/Cake.cpp")
		<< "#include \"Cake.h\"\nvoid OnCake(int slices)\n{\n\tCloseWindow();\n}\nLISTEN(\"evt_cake\", int slices) {}\n";
	const Text head =
		"client/store/Cake.cpp:2: OnCake belongs to Cake, which has to stand before its name: void Cake::OnCake(int slices)\n";
	EXPECT_EQ(Explain("client/store/Cake.cpp:4:2: error: use of undeclared identifier 'CloseWindow'\n"), head);
	EXPECT_EQ(Explain("ld.lld: error: undefined symbol: Rivu::Cake::OnCake(Engine::SharedList<Engine::Variant>)\n"), head);
	EXPECT_EQ(Explain("client/store/Cake.cpp:6:1: error: a type specifier is required for all declarations\n"
					  "client/store/Cake.cpp:6:30: error: expected ')'\n"),
		"client/store/Cake.cpp:6: LISTEN is not known here: #include \"client/core/Listen.h\"\n");
}

TEST_F(CodeMistakes, AnOpenBraceIsReportedWhereItOpens)
{
	const Text room = Replace("sandbox/table/TableRoom.cpp", "\"seals\"},\n", "\"seals\",\n");
	EXPECT_TRUE(Explain("sandbox/table/TableRoom.cpp:23:3: error: unexpected ';' before '}'\n")
			.starts_with(room + ": this { is not closed"));
}

TEST_F(CodeMistakes, CompilerErrorsAreExplainedInPlainWords)
{
	// The first mistake below is the missing public in this class. The field count is a
	// Ref<Label>, to which the row with SetActive refers.
	NewFile("client/store/Cake.h") << "class Cake : WindowBase {\n\tRef<Label> count;\n};\n";
	// Each row holds a line of code, the compiler's words about it, and a part of the expected
	// answer. Most of these parts start with the colon that follows the place; the first names
	// Cake.h, since the cause is there and not in the line that failed.
	const struct {
		Text line, said, told;
	} mistakes[] = {
		{"REFLECT(Cake, WindowBase)", "cannot cast 'Rivu::Cake' to its private base class 'Engine::Shared'",
			"Cake.h:1: public is missing before the base: class Cake : public WindowBase"},
		{"RED_DOT(\"cake\", const Account &account, double now) { return Now() > 5; }", "use of undeclared identifier 'Now'",
			": RED_DOT has a now, which is what Now is elsewhere"},
		{"PREPARE(\"game_data\", Sandbox &server) { account.Write(IS_DUE, 1); }", "use of undeclared identifier 'account'",
			": PREPARE has a server: server.account"},
		{"HANDLE(\"cake_take\", const Json &msg) { CloseWindow(); }", "use of undeclared identifier 'CloseWindow'",
			": CloseWindow belongs to a window, and HANDLE has none"},
		{"void Cake::OnBtnTake() { Popup::Show(ui_shop, shop); }", "use of undeclared identifier 'ui_shop'",
			": ui_shop is not known here; a text stands in quotes: \"ui_shop\""},
		{"Json won = Account::Rewards({{COINS, 5}});", "use of undeclared identifier 'COINS'", ": COINS is not known here; is "},
		{"void Cake::OnBtnTake() { count->SetActive(false); }", "no member named 'SetActive' in 'Engine::Label'",
			": SetActive belongs to the node of a Label: ->node->SetActive"},
		{"\tstatic PerPlayer<bool> isShown = false;", "non-const static data member must be initialized out of line",
			": a static value in a class is inline, too"},
		{"void Cake::OnBtnTake() { Me::gold = 5; }", "'operator=' is a private member of 'Rivu::PerPlayer<long, Rivu::Me>'",
			": only its own class changes it"},
		{"void Cake::OnBtnTake() { Me::gold += 5; }", "'operator+=' is a protected member of 'Rivu::Owned<long, Rivu::Me>'",
			": only its own class changes it"},
		{"bool Cake::IsFull() { return Hall::activities.Size() > 9; }", "'Size' is a private member of 'Engine::SharedList<int>'",
			": others read it by a call: Hall::activities()"},
		{"\tvoid Onstart() override;", "only virtual member functions can be marked 'override'",
			": no base declares this Onstart; is OnStart meant?"},
	};
	Text code;
	for(const auto &mistake : mistakes)
		code += mistake.line + "\n";
	NewFile("client/store/Cake.cpp") << code;
	int lines = 0;
	for(const auto &[line, said, told] : mistakes) {
		// One error at a time, so that no answer can come from the error of another row.
		const Text output = Explain("client/store/Cake.cpp:" + to_string(++lines) + ":1: error: " + said + "\n");
		EXPECT_NE(output.find(told), Text::npos) << told << "\nis not in\n" << output;
	}
}

TEST_F(CodeMistakes, ClassesThatAreNotDescribedAsTheyAreAreFound)
{
	RunWith(
		{
			{"client/store/Cake.h", "class Cake : public WindowBase {\n};", "Cake has no REFLECT(Cake, WindowBase)"},
			{"client/store/Tea.h", "class Tea : public OfferWindow {", ""},
			{"client/store/Tea.h", "\tRef<Label> cupsLeft;\n};", "nobody fills in cupsLeft: FIELDS(cupsLeft);"},
			{"client/store/Tea.cpp", "REFLECT(Tea, WindowBase) {}", "the base of Tea is OfferWindow: REFLECT(Tea, OfferWindow)"},
			{"client/store/Tea.cpp", "void Tea::Pour() { cupsLeft->text = \"\"; }", ""},
		},
		"tools/checks/reflected.py");
}

TEST_F(CodeMistakes, TwoSavedValuesOfOneNameAreFound)
{
	// The new constant has a name and a file of its own; it is the text in braces that clashes
	// with a value saved elsewhere.
	RunWith({{"sandbox/answers/hall/DayCake.cpp", "const SavedValue<int64_t> LAST_CLAIM{\"lastSharingDay\"};",
				"sandbox/answers/account/Sharing.cpp saves something else under the name \"lastSharingDay\", too"}},
		"tools/checks/saved_values.py");
}

// What is right by the language and the guides is right here, whatever its names are.
TEST_F(CodeMistakes, ValidCodeIsNotRefused)
{
	// The members gold and endTime have names that also occur as parts of the game's data, but
	// here they are plain numbers of the window. OnStart has a local variable endTime as well.
	NewFile("client/store/Cake.h") << R"(#pragma once

#include "client/ui/windows/WindowBase.h"

namespace Rivu {
class Cake : public WindowBase {
public:
	void OnStart() override;
	void OnBtnTake();
	void OnCake(int coins);

	Ref<Label> count;
	SharedList<Ref<Image>> pieces;

private:
	int gold = 0, endTime = 0;
};
}

)";
	// The table leaves out the limit in its last row, which the default of 0 fills. The word coins
	// is a local variable in one method and a parameter in another. None of this may draw a
	// message.
	NewFile("client/store/Cake.cpp") << R"(#include "Cake.h"

#include "client/View.h"

namespace Rivu {
namespace {
	struct Row {
		const char *name;
		int price = 0, limit = 0;
	};
	constexpr Row ROWS[] = {
		{.name = "small", .price = 3550, .limit = 1},
		{.name = "middle", .price = 2101, .limit = 1},
		{.name = "large", .price = 1201, .limit = 2},
		{.name = "larger", .price = 5102, .limit = 2},
		{.name = "largest", .price = 19000},
	};
	constexpr int COLUMNS = 3;
}

void Cake::OnStart()
{
	const float startTime = 1, endTime = 3;
	for(int i = 0; i < pieces.Size(); ++i) {
		const int row = i / COLUMNS;
		pieces.At(i)->node->localPos = {float(i % COLUMNS) * 60, float(-row) * 60};
		Tween::Scale(pieces.At(i)->node, 1.2f, endTime - startTime);
	}
	CallIn(&Cake::CloseWindow, 600);
}

void Cake::OnBtnTake()
{
	int coins = ROWS[0].price;
	gold += coins;
	EventCenter::Trigger("evt_cake_taken", {gold});
}

void Cake::OnCake(int coins)
{
	gold = coins;
	if(!gold)
		return;
	count->text = std::to_string(gold);
}

REFLECT(Cake, WindowBase)
{
	FIELDS(count, pieces);
	METHODS(OnBtnTake);
}
}
)";
	// The folder is read at run time, so a check that is added there has to accept this code, too,
	// without a change here. Silence is the only accepted result; sources.py is the one script
	// left out.
	for(const auto &check : filesystem::directory_iterator(project + "tools/checks")) {
		const Text name = check.path().filename();
		if(name != "sources.py")
			EXPECT_EQ(Run("tools/checks/" + name), "") << name;
	}
}

TEST_F(CodeMistakes, SlipsInLuaAreFound)
{
	constexpr const char *PAGE = "content/lua_app/Jam.lua";
	RunWith(
		{
			{PAGE, "lua.ListenMessage(\"jam_take\", this.OnTaken)", "it would go on without its page: IgnoreMessage(\"jam_take\", ..)"},
			{PAGE, "lua.ListenMessage(\"jam_eat\", function(text) Eat(text) end)", ""},
			{PAGE, "lua.IgnoreMessage(\"jam_eat\", this.OnEaten)",
				"a function without a name hears jam_eat, and would go on: ListenMessage(\"jam_eat\", this.OnEaten)"},
			{PAGE, "lua.ListenEvent(\"evt_jam\", this.OnJam)", ""},
			{PAGE, "lua.IgnoreEvent(\"evt_jam\", this.OnJar)", "this.OnJam hears evt_jam, and would go on"},
			{PAGE, "local count = ReadJson(text).count", "count lies in the result of a message: ReadJson(text).result.count"},
			{PAGE, "FindPart(page, \"btnEat\", \"Button\").onClick = this.Eat()", "this calls this.Eat at once, and not at the tap"},
			{PAGE, "Show(Rivu.Activity.GetInfo(\"regata\").data)", "no activity is called regata; is regatta meant?"},
			{PAGE, "row.active = \"true\"", "true stands without quotes: active = true"},
			{PAGE, "function this.Show(dock) dock:Show() end", ""},
			{PAGE, "function this.Awake() dock:Hide() end", "Awake gets no dock: function this.Awake(dock)"},
		},
		"tools/checks/pages.py");
}

TEST_F(CodeMistakes, ARequestThatTheSandboxDoesNotAnswerIsFound)
{
	const Text request = Replace("client/account/AccountSender.cpp", "OnceOnly(\"freeSetName\")", "OnceOnly(\"freeSetNmae\")");
	// The answer is called info_season, while the request below asks for "season" and "info",
	// which makes season_info. The two names differ only in their order, and the answer's file is
	// where this is told.
	NewFile("sandbox/answers/info_season.json") << "{}\n";
	NewFile("client/store/Season.cpp") << "REQUEST(AskForSeason) { SendFishMsg(\"season\", \"info\"); }\n";
	const Text heard = Replace("client/store/offers/DoleWin.cpp", "ON_EVENT(\"dole_win\"", "ON_EVENT(\"dole_wni\"");
	// All changes are made before this single run. The three messages are looked for separately,
	// so their order does not matter, and they are warnings, unlike the errors of most other
	// checks.
	const Text output = Run("tools/checks/events.py");
	EXPECT_NE(output.find(heard + ": warning: dole_wni is heard, but nobody raises it; is dole_win meant?"), Text::npos) << output;
	EXPECT_NE(output.find(request + ": warning: user_freeSetNmae is asked for, but the sandbox has no ANSWER"), Text::npos);
	EXPECT_NE(output.find("info_season.json:1: warning: info_season is answered, but nobody asks for it; is season_info meant?"),
		Text::npos);
}

TEST_F(CodeMistakes, ARedDotThatNeverShowsIsFound)
{
	constexpr const char *JAM = "sandbox/answers/DayJam.cpp";
	// The button now shows a dot for which nobody counts. The change to the captain's dot below is
	// the opposite case: it is counted, but no button shows it.
	const Text gifts = Replace("content/ui_game_ui/shop.yaml", "dotName: gift_store", "dotName: presents");
	const Text captain = Replace("sandbox/answers/activities/Captain.cpp", "RED_DOT(\"captain\"", "RED_DOT(\"captains\"");
	const Text output = RunWith(
		{
			// The name of a request is none of a dot.
			{"content/lua_app/Cake.lua", "Rivu.NetSender.SendFishMsg(\"cake\", OnceOnly \"bake\", {})", ""},
			{"sandbox/answers/DayCake.cpp", "RED_DOT(\"bake\", const Account &account, double now) { return true; }",
				"no red dot shows bake: dotName: bake in the /dot of a button does"},
			{JAM, "RED_DOT(\"jam\", const Account &account, double now) { return true; }", ""},
			{"content/ui_shop/btnJam.yaml", "btnJam: { /dot: { GameRedDot: { dotName: jam } } }", ""},
		},
		"tools/checks/dots.py");
	// This dot is right: a count in DayJam.cpp and a button that shows it. RunWith alone would not
	// notice a message about it.
	EXPECT_EQ(output.find("DayJam.cpp"), Text::npos) << output;
	EXPECT_NE(output.find(gifts + ": error: nobody counts for presents"), Text::npos) << output;
	EXPECT_NE(output.find(captain + ": error: no red dot shows captains; is captain meant?"), Text::npos) << output;
}

TEST_F(CodeMistakes, AValueThatOutlivesThePlayerIsFound)
{
	// Silence before the change means that the message afterwards comes from the added flag, which
	// is static and not kept per player.
	EXPECT_EQ(Run("tools/checks/statics.py"), "");
	const Text flag = Replace("client/account/Mail.h", "private:\n", "private:\n\tstatic inline bool isTold = false;\n");
	EXPECT_NE(Run("tools/checks/statics.py").find(": error: isTold outlives the player: make it a PerPlayer<..>"), Text::npos) << flag;
}

TEST_F(CodeMistakes, AMachineThatWouldStandStillOrPlayByNoRulesIsFound)
{
	constexpr const char *VIEW = "client/slots/machines/candy_snow/CakeGame.cpp", *LOGIC = "sandbox/slots/CakeLogic.cpp";
	EXPECT_EQ(Run("tools/checks/machines.py"), "");
	// In the view, an event put into the queue holds up the ones behind it until its listener
	// calls StartNextAction. OnCake and OnPie never call it, and evt_pie is queued through a
	// constant, so its text has to be looked up. OnTea does call it, but not on its early return;
	// the method is split before that return, so that the message is expected on that very line,
	// 11.
	RunWith(
		{
			{LOGIC, "struct CakeLogic : MachineLogic {\n};", ""},
			{LOGIC, "const Machines::Registration<CakeLogic> cake(\"christmas\");",
				"no machine is called christmas, and so nobody plays by the rules of CakeLogic; is Christmas meant?"},
			{LOGIC, "struct TeaLogic : MachineLogic {\n};", "no machine plays by these rules: const Machines::Registration<TeaLogic>"},
			{LOGIC, "struct PieLogic : MachineLogic {", "no machine plays by these rules: const Machines::Registration<PieLogic>"},
			{LOGIC, "\tvoid Serialize(Archive &archive) override { archive(\"slices\", slices)(\"slices\", cuts); }",
				"slices is the name of two saved values"},
			{LOGIC, "\tvoid Eat() { ++eaten; }", ""},
			{LOGIC, "\tint CountSugar(const Round &round) { return CountCode(round.cells, 'G'); }",
				"no symbol is 'G', which is only its letter in the rules: Code('G')"},
			{LOGIC, "\tint eaten = 0;\n};", "eaten is not saved: archive(\"eaten\", eaten) in Serialize does that"},
			{"client/slots/machines/candy_snow/CakeGame.h", "class CakeGame : public ReelGame {\n};", ""},
			{VIEW, "void CakeGameView::ProcessNormalGame() { Queue(\"evt_cake\"); }", ""},
			{VIEW, "void CakeGame::OnCake() { node->SetActive(true); }",
				"SPIN would stay dead: evt_cake waits in the queue of shows until OnCake calls StartNextAction()"},
			{VIEW, "void CakeGame::OnShowWinLineEffect() { node->SetActive(true); }",
				"SPIN would stay dead: evt_line_effect waits in the queue of shows until"},
			{VIEW, "REFLECT(CakeGame, ReelGame) { ON_EVENT(\"evt_cake\", OnCake); ON_EVENT(CAKE_EVENT_TYPE::EVT_PIE, OnPie); }", ""},
			{VIEW, "struct CAKE_EVENT_TYPE {\n\tstatic constexpr const char *EVT_PIE = \"evt_pie\";\n};", ""},
			{VIEW, "void CakeGame::OnTea()\n{\n\tif(!cups)", ""},
			{VIEW, "\t\treturn;\n\tStartNextAction();\n}",
				"SPIN would stay dead: evt_tea waits in the queue of shows, and OnTea ends here"},
			{VIEW, "REFLECT(CakeGame, ReelGame) { ON_EVENT(\"evt_tea\", OnTea); }", ""},
			{VIEW, "void CakeGameView::QueueWin() { Queue(\"evt_tea\"); Queue(CAKE_EVENT_TYPE::EVT_PIE); }", ""},
			{VIEW, "void CakeGame::OnPie() { node->SetActive(true); }",
				"SPIN would stay dead: evt_pie waits in the queue of shows until OnPie"},
		},
		"tools/checks/machines.py");
}

TEST_F(CodeMistakes, ACallFromLuaThatLacksValuesIsFound)
{
	constexpr const char *CAKE = "content/lua_app/Cake.lua";
	EXPECT_EQ(Run("tools/checks/lua_calls.py"), "");
	// The first call leaves out the last of three values. The second gives as many as it should,
	// but a text where the declaration asks for a number.
	RunWith(
		{
			{CAKE, "Rivu.NetSender.SendFishMsg(\"cake\", \"info\")",
				"a call from Lua gives all values, and here are 2 of 3: SendFishMsg(cmd"},
			{CAKE, "dock:SetSecondsLeft(\"3600s\")", "SetSecondsLeft takes a number, and \"3600s\" is a text: int64_t seconds"},
		},
		"tools/checks/lua_calls.py");
}

TEST_F(CodeMistakes, ALongListTellsEachKindOfMistakeOnce)
{
	Text log;
	// Twelve errors that differ only in their numbers.
	for(int i = 0; i < 12; ++i)
		log += "walks/cake" + to_string(i) + ".txt:3: error: nothing is called tea-" + to_string(i) + "\n";
	// The first of the twelve stands for all, and 12 - 1 = 11 are counted behind it. The single
	// error was logged last and is still told first, so a long list of one kind cannot bury it.
	EXPECT_EQ(Explain(log + "client/store/Cake.cpp:9:2: error: expected ';' after expression\n"),
		"client/store/Cake.cpp:9: expected ';' after expression\n"
		"walks/cake0.txt:3: nothing is called tea-0 (and 11 more like this)\n");
}

TEST_F(CodeMistakes, AnIncludeAgainstTheOrderOfModulesIsFound)
{
	EXPECT_EQ(Run("tools/checks/include_order.py"), "");
	// The cycles that this include closes are not told.
	const Text include = Replace("client/tables/Config.cpp", "#include \"client/",
		"#include \"client/account/Mail.h\"\n#include \"client/");
	// Exactly one line is expected, at the include that was added, with the file that holds the
	// order of modules.
	EXPECT_EQ(Run("tools/checks/include_order.py"),
		include + ": client/tables may not use client/account: CMakeLists.txt tells the order of modules\n");

	// Now the list of modules itself is wrong: it names a module that is declared only later. The
	// include from above is still in place, yet this line is all that the tool tells.
	const Text module = Replace("CMakeLists.txt", "module(client/tables client/assets)", "module(client/tables client/store)");
	NewFile("log") << Run("tools/checks/include_order.py");
	EXPECT_EQ(Run("tools/mistakes log"),
		module + ": client/tables uses client/store, which is declared further down: this line comes after that one\n");
}
