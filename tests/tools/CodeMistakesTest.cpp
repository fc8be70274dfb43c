#include "MistakenProject.h"

using namespace std;

namespace {
// New files are about cakes and tea: those of the recipes, which somebody may be following, are about gifts.
struct CodeMistakes : MistakenProject {
	// What the build says in place of these errors.
	Text Explain(const Text &logged)
	{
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
		map<Text, Text> files;
		vector<Text> expected;
		for(const Row &row : rows) {
			Text &file = files[row.file];
			if(!row.told.empty())
				expected.push_back(row.file + (":" + to_string(ranges::count(file, '\n') + 1) + ": error: " + row.told));
			file += row.code + "\n";
		}
		for(const auto &[name, code] : files)
			NewFile(name) << code;

		Text output = Run(check);
		for(const Text &line : expected)
			EXPECT_NE(output.find(line), Text::npos) << line << "\nis not in\n" << output;
		return output;
	}
};
}

TEST_F(CodeMistakes, AMissingHeaderIsNamed)
{
	EXPECT_EQ(Explain("client/models/Bag.cpp:2:10: fatal error: 'Mail.h' file not found\n"),
		"client/models/Bag.cpp:2: there is no Mail.h; is client/account/Mail.h meant?\n");
}

TEST_F(CodeMistakes, AListenerThatTakesOtherValuesIsToldWhichItHears)
{
	EXPECT_TRUE(Explain("client/store/Cake.cpp:9:2: error: no matching function for call to 'CallHandler'\n"
						"    9 | \tON_EVENT(\"evt_cake\", OnCake);\n")
			.starts_with("client/store/Cake.cpp:9: OnCake hears \"evt_cake\", and so it returns nothing: void OnCake(..)\n"));
	const Text heard = Replace("client/fish/table/GameMusic.cpp", "HEARS(FishBorn, OnFishNew)", "HEARS(FishGone, OnFishNew)");
	EXPECT_TRUE(Explain(heard +
		":2: error: no viable conversion from 'const ::Engine::Args' to 'const FishBorn'\n"
		"client/fish/table/GameMusic.h:11:32: note: passing argument to parameter 'fish' here\n")
			.starts_with(heard + ": OnFishNew hears a FishGone, and so it takes that: void OnFishNew(const FishGone &..)\n"));
}

TEST_F(CodeMistakes, AFunctionThatHidesOneOfItsBaseIsToldTheDeclaration)
{
	const Text hidden = Replace("client/ui/docks/Dock.h", "virtual int64_t SecondsLeft", "virtual int64_t SecondsLeft");
	EXPECT_TRUE(Explain("client/store/Cake.cpp:9:6: error: 'Rivu::DockCake::SecondsLeft' hides overloaded virtual function\n" + hidden +
		":18: note: hidden overloaded virtual function 'Rivu::Dock::SecondsLeft' declared here: different qualifiers\n")
			.starts_with("client/store/Cake.cpp:9: nobody calls this SecondsLeft, since the base has another one; "
						 "it is declared as virtual int64_t SecondsLeft() const"));
}

TEST_F(CodeMistakes, ANameOfAnotherHeaderIsReportedOnce)
{
	EXPECT_EQ(Explain("sandbox/answers/collection/Bag.cpp:5:2: error: use of undeclared identifier 'ServerDay'\n"
					  "sandbox/answers/collection/Bag.cpp:7:2: error: use of undeclared identifier 'ServerDay'\n"),
		"sandbox/answers/collection/Bag.cpp:5: ServerDay is not known here: #include \"sandbox/calendar/ServerDay.h\"\n");
}

TEST_F(CodeMistakes, AWidgetThatIsHeldInPlaceOfReferredToIsNamed)
{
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
	EXPECT_EQ(Explain(Run("tools/checks/overwritten_edits.py")), course + ": there is no flor\n");
}

TEST_F(CodeMistakes, ARequestUnlikeItsDeclarationIsNamed)
{
	const Text request = Replace("client/account/AccountSender.cpp", "REQUEST(ChangeSex, int sex)", "REQUEST(ChangeSex, Text sex)");
	EXPECT_TRUE(
		Explain("ld.lld: error: undefined symbol: Rivu::NetSender::ChangeSex(int)\n>>> referenced by x.cpp:9 (client/store/x.cpp:9)\n")
			.starts_with(request + ": REQUEST(ChangeSex, Text sex) is not what client/account/AccountSender.h:"));
}

TEST_F(CodeMistakes, AStructThatMessagesCannotFillIsNamed)
{
	NewFile("client/store/Cake.h") << "struct CakeList {\n};\n";
	EXPECT_TRUE(Explain("engine/core/Json.h:224:2: error: no matching function for call to 'ReadValue'\n"
						"engine/core/Json.h:246:15: note: in instantiation of function template specialization "
						"'Engine::ReadRequiredMember<Rivu::CakeList>' requested here\n")
			.starts_with("client/store/Cake.h:1: CakeList is read from a message, and has no function for it: void Read("));
	NewFile("client/store/Tea.h") << "void Read(const Json &in) { READ(in, \"count\"); }\n";
	EXPECT_EQ(Explain("engine/core/Json.h:241:4: error: no matching function for call to 'ReadValue'\n"
					  "client/store/Tea.h:1:29: note: in instantiation of function template specialization 'ReadMembers' requested here\n"),
		"client/store/Tea.h:1: a field stands there without quotes: READ(in, count)\n");
}

TEST_F(CodeMistakes, AMethodWithoutItsClassIsNamed)
{
	NewFile("client/store/Cake.h") << "class Cake : public WindowBase {\n\tvoid OnCake(int slices);\n};\n";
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
	NewFile("client/store/Cake.h") << "class Cake : WindowBase {\n\tRef<Label> count;\n};\n";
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
		const Text output = Explain("client/store/Cake.cpp:" + to_string(++lines) + ":1: error: " + said + "\n");
		EXPECT_NE(output.find(told), Text::npos) << told << "\nis not in\n" << output;
	}
}

TEST_F(CodeMistakes, MistakesThatCompileAreFound)
{
	constexpr const char *CAKE = "client/store/Cake.h", *DOCK = "client/store/DockCake.cpp", *TEA = "client/store/Tea.cpp";
	constexpr const char *ANSWERS = "sandbox/answers/DayCake.cpp";
	const vector<Row> rows{
		{CAKE, "class Cake : public WindowBase {", "Cake has no REFLECT(Cake, WindowBase)"},
		{CAKE, "\tvoid OnCake(int slices);", "OnCake is never called"},
		{CAKE, "\tvoid OnCakeSent(const CakeSent &sent);\n};", "OnCakeSent is never called: HEARS(CakeSent, OnCakeSent)"},
		{CAKE, "struct CakeSent {\n\tstatic constexpr const char *EVENT = \"evt_cake\";\n};", ""},

		{DOCK, "#include \"Dock.h\"", ""},
		{DOCK, "class DockCake : public Dock {};\nDOCK(DockCake, \"lobby\") {}", "DockCake never shows"},
		{"client/store/DockPie.cpp", "class DockPie : public Dock {\npublic:\n\tvoid OnStart() override { Show(); }", ""},
		{"client/store/DockPie.cpp", "\tvoid OnPie();\n};\nDOCK(DockPie, \"lobby\") {}",
			"OnPie is never called: ON_EVENT(\"evt_..\", OnPie); in the braces after DOCK(DockPie, ..) says"},

		{"client/store/Cups.h", "class CupRow : public Component {\n\tRef<Label> handle;\n};", ""},
		{"client/store/Cups.h", "class Cups : public WindowBase {\n\tRef<Label> hint;\n};", ""},
		{"client/store/Cups.cpp", "REFLECT(CupRow, Component) { FIELDS(handle); }", ""},
		{"client/store/Cups.cpp", "REFLECT(Cups, WindowBase) {}", "nobody fills in hint: FIELDS(hint); in the braces after REFLECT"},
		{"client/store/Cups.cpp", "void Cups::Show() { hint->text = \"\"; }", ""},

		{"client/store/Tea.h", "class Tea : public OfferWindow {\n\tRef<Label> count;\n};", ""},
		{TEA, "#include \"NetCenter.h\"\n#include \"Tea.h\"", ""},
		{TEA, "REFLECT(Tea, WindowBase) {}", "the base of Tea is OfferWindow: REFLECT(Tea, OfferWindow)"},
		{TEA, "void Tea::Pour() { count->text = \"\"; }", ""},
		// Another struct has a member of that name.
		{"client/store/Tea.h", "struct TeaNews {\n\tint count = 0;\n};", ""},
		{TEA, "HANDLE(\"tea_list\", const TeaList &msg) {}", "TeaList is only what lies in the message: const Result<TeaList> &msg"},
		{TEA, "void Tea::OnTea(int cups) { Pour(cups); }\nON_EVENT(\"evt_tea\", OnTea);", ""},
		{TEA, "void Tea::Drink() { EventCenter::Trigger(\"evt_tea\"); }",
			"OnTea reads a value of this event, and here is none: Trigger(\"evt_tea\", {..})"},
		{TEA, "void Tea::OnPoured(int cups, const Text &guest) { Pour(cups); }\nON_EVENT(\"evt_poured\", OnPoured);", ""},
		{TEA, "void Tea::Fill() { EventCenter::Trigger(\"evt_poured\", {Sum(1, 2)}); }",
			"OnPoured reads 2 values of this event, and here is only 1"},
		{TEA, "void Tea::Order() { SendFishMsg(\"tea\", \"order\"); }", "a view calls a function for its request"},
		{TEA, "void Tea::Cool() { After(5, [&, hot = true] { isHot = false; }); }",
			"this runs later, when the variables of this function have gone"},
		{TEA, "void Tea::Warm()\n{", ""},
		{TEA, "\tauto isCold = [&] { return !isHot; };", "this runs later, when the variables of this function have gone"},
		{TEA, "\tNoticeQueue::AddText(NoticeQueue::HINT, 30, words, isCold);\n}", ""},
		{TEA, "bool Tea::IsCold() { return std::time(nullptr) > 5; }", "the game has its own clock: ServerClock::Today()"},
		{TEA, "void Tea::Cheer() { MachineSounds::Play(\"EFFECT_TEA\"); }", "no machine has a sound EFFECT_TEA"},
		{TEA, "void Tea::Queue() { SlotsActionMgr::Inst().addOneAction(\"evt_tea_cheer\"); }", ""},
		{TEA, "REFLECT(TeaCheer, Component) { ON_EVENT(\"evt_tea_cheer\", OnTeaCheer); }", "nothing goes on after evt_tea_cheer"},
		{TEA, "void TeaCheer::OnTeaCheer() { MachineSounds::Play(\"EFFECT_TAP\"); }", ""},

		{TEA, "\tvoid OnTeaNews() { Pour(); }\n\tvoid OnStart() override { OnTeaNews(); }",
			"OnTeaNews is never called: ON_EVENT(\"evt_..\", OnTeaNews);"},
		{TEA, "int64_t Tea::SecondsLeft() const { return 86400 - ServerClock::NowMillis() % 86400; }", "these are milliseconds"},

		{ANSWERS, "const SavedValue<int64_t> LAST_CLAIM{\"lastSharingDay\"};",
			"sandbox/answers/account/Sharing.cpp saves something else under the name \"lastSharingDay\", too"},
		{ANSWERS, "const SavedValue<int> CAKES_EATEN{\"eaten\"};", "CAKES_EATEN is saved under its own name: CAKES_EATEN{\"cakesEaten\"}"},
		{"sandbox/slots/CakeLogic.cpp", "const Machines::Registration<CakeLogic> cakes(\"Christmas\");",
			"sandbox/slots/CandySnowLogic.cpp has the logic of the machine \"Christmas\", too"},
		{ANSWERS, "ANSWER(\"cakes_list\") { Reply({\"count\", 3}); }", "an object has two pairs of braces"},
		{ANSWERS, "void Pay(Account &account) { account.Add(\"chip\", 5); }", "the account knows no \"chip\", but CurrencyId::COINS"},
		{ANSWERS, "void PayTea(Account &account) { account.Add(ItemId::COIN, 5); }",
			"ItemId::COIN is for messages of a catch alone: CurrencyId::COINS"},
		{ANSWERS, "ANSWER(\"tea_prize\") { Reply({{\"prize\", {{\"name\", ItemId::LOCK}}}}); }",
			"messages have the item's name and no number: Account::NameOf(ItemId::LOCK)"},
		{ANSWERS, "ANSWER(\"tea_leaf\") { Reply({{\"reward\", {{ItemId::LOCK, 5}}}}); }",
			"messages have the items' names and no numbers: Account::ToJson({{ItemId::LOCK, 5}})"},
		{ANSWERS, "ANSWER(\"tea_cup\") { Reply({{\"result\", won}}); }", "the client would find it in result.result"},
		{ANSWERS, "ANSWER(\"tea_pot\")\n{\n\tJson won{{\"rewards\", paid}};", ""},
		{ANSWERS, "\tReply({{\"rewards\", won}});\n}", "won has rewards in it already: Reply(won)"},
		{ANSWERS, "const vector<Text> TRACKS{\"turtles\" \"jellies\"};", "a comma is missing between \"turtles\" and \"jellies\""},
		{ANSWERS, "ANSWER(\"hall_prize\")\n{", ""},
		{ANSWERS, "\tif(isTaken)\n\t\tReply({{\"code\", 1}});\n\tReply(won);\n}",
			"what follows is done all the same, since a return is missing"},
		{ANSWERS, "ANSWER(\"room_list\") { Reply(Json::Object()); }",
			"it answers in place of sandbox/answers/room_list.json, which nobody reads then"},
		{ANSWERS, "#include \"Answer.h\"\nANSWER(\"tea_take\")\n{", ""},
		{ANSWERS, "\tif(isTaken)\n\t\tRefuse();\n\taccount.Add(CurrencyId::COINS, 5);\n}",
			"what follows is done all the same, since a return is missing: return Refuse(..);"},
		{ANSWERS, "ANSWER(\"tea_drink\") { account.Add(CurrencyId::COINS, 5); }", "tea_drink gets no answer"},
		{ANSWERS, "ANSWER(\"tea_pour\") { Reply({{\"count\", params.At(\"packgaeId\")}}); }",
			"no request has a packgaeId; is packageId meant?"},
		{ANSWERS, "ANSWER(\"tea_cake\") { Reply({{\"rewards\", {{CurrencyId::COINS, 5}}}}); }",
			"rewards are a list: Account::Rewards({{CurrencyId::COINS, 5}})"},
		{ANSWERS, "ANSWER(\"game_slot_get_free_coin_info\") { Reply({{\"seconds\", 5}}); }",
			"sandbox/messages/game_slot_get_free_coin_info.json has "},
		{ANSWERS, "ANSWER(\"game_slot_do_novice_task\")\n{\n\tconst int taskId = params.At(\"task_id\").As<int>();", ""},
		{ANSWERS, "\tReply({{\"taskId\", taskId}});\n}",
			"sandbox/messages/game_slot_do_novice_task.json has task_id, which the client reads"},
	};

	const Text output = RunWith(rows, "tools/checks/slips.py");
	EXPECT_NE(output.find("client/store/Tea.cpp:3: error: nobody fills in count: FIELDS(count);"), Text::npos) << output;
}

TEST_F(CodeMistakes, WordsThatPlayersWouldReadInAWrongFormAreFound)
{
	constexpr const char *TEA = "client/store/Tea.cpp", *LEAVES = "client/store/Leaves.cpp";
	RunWith(
		{
			{"client/store/Tea.h", "struct TeaNews {\n\tint64_t coins = 0;\n};", ""},
			{TEA, "void Tea::Name() { count->text = \"string_yes\"; }",
				"players would read string_yes itself: Config::Str(\"string_yes\")"},
			{TEA, "void Tea::Pay() { count->text = std::to_string(news.coins); }",
				"players read amounts as 19,000: Numbers::Format(news.coins)"},
			{TEA, "void Tea::Price() { count->text = Numbers::Format(5) + \" coins\"; }",
				"words for players stand in content/config/ct_language_key"},
			{TEA, "void Tea::Count() { count->text = \"Today: \" + Numbers::Format(5); }", "a text for players has a line in"},
			{TEA, "void Tea::Ask() { question->text = isHot ? \"string_tea\" : Config::Str(\"string_yes\"); }",
				"players would read string_tea itself"},
			{LEAVES, "void Leaves::Sort() { count->text = Texts::Format(\"string_day\", {day}); }",
				"players would read string_day itself: Config::Str(\"string_day\") is its text"},
			{LEAVES, "void Leaves::Pick() { MessageTip::ShowText(Config::Str(\"string_yes\")); }",
				"MessageTip::ShowText finds the text, and its picture, by the key: \"string_yes\""},
			{LEAVES, "void Leaves::Dry() { MessageTip::ShowText(\"The tea is dry\"); }", "a text for players has a line in"},
			{LEAVES, "void Leaves::Count() { count->text = Texts::Format(\"{0} of {1}\", {needed, cups}); }",
				"needed and cups have changed places: \"{0} of {1}\""},
			{LEAVES, "void Leaves::Sum() { count->text = Texts::Format(\"{0}/{1}\", {CUPS_IN_POT, cups}); }",
				"CUPS_IN_POT and cups have changed places: \"{0}/{1}\""},
			{LEAVES, "void Leaves::Sell() { count->text = Texts::Format(\"{0} of {1}\", {price, cups}); }",
				"price and cups have changed places: \"{0} of {1}\""},
			{LEAVES, "void Leaves::Fill() { bar->fillAmount = float(cup.maxLeaves) / float(cup.leaves); }",
				"maxLeaves and leaves have changed places: a full bar is 1"},
		},
		"tools/checks/labels.py");
}

TEST_F(CodeMistakes, ValuesThatGetLostAreFound)
{
	constexpr const char *CAKE = "client/store/Cake.h", *SOURCE = "client/store/Cake.cpp";
	RunWith(
		{
			{CAKE, "struct CakeNews {\n\tText name;\n\tvoid Read(const Json &in) { READ(in, name, day); }", ""},
			{CAKE, "\tint32_t sugar = 0, day = 0;\n};", "sugar is never read: READ(in, .., sugar)"},
			{SOURCE, "void Cake::OnNews(const CakeNews &news)\n{\n\tif(news.sugar)\n\t\treturn;", ""},
			{SOURCE, "\tbar->fillAmount = news.day / 7;",
				"this division drops the fraction, since both numbers are whole: float(news.day) / 7"},
			{SOURCE, "\tCakeNews first = pieces.At(0);\n\tfirst.day = 5;",
				"first is a copy, and what is written to it is never read: CakeNews &first"},
			{SOURCE, "\tfor(auto piece : pieces)\n\t\tpiece.day = 5;", "piece is a copy"},
			{SOURCE, "\tfor(auto [sort, number] : counts)\n\t\tnumber = 0;", "number is a copy"},
			{SOURCE, "\tConfig::Str(\"string_yes\");", "what Config::Str returns gets lost"},
			{SOURCE, "\tfor(int i = 0; i < 5; ++last)\n\t\tpieces.At(i)->Show();", "i never changes, and last does: ++i"},
			{SOURCE, "\tconst int price = Int(news.prices, \"user_bet\");", "an int is too small for user_bet: Long(..)"},
			{SOURCE, "\tname->text = news.name;", ""},
			{SOURCE, "\tname->text = Numbers::Format(news.day);\n}", "the line above has given name->text a value already"},
			{"client/store/PieEvents.h",
				"struct PieBaked {\n\tstatic constexpr const char *EVENT = \"evt_pie\";\n\tint day = 0, slices = 0;\n};", ""},
			{"client/store/Pie.cpp", "void PieView::OnPie(const PieBaked &pie) { Show(pie.day, pie.slices); }", ""},
			{"client/store/Pie.cpp", "HANDLE(\"pies_baked\", const Json &msg) { Raise(PieBaked{.day = 3}); }",
				"a listener reads slices of this event, and nobody fills it in: PieBaked{.., .slices = ..}"},
			{"client/store/PieView.h", "class PieView : public WindowBase {", ""},
			{"client/store/PieEvents.h", "struct PieInfo {\n\tvoid Read(const Json &in) { READ(in, day); }\n\tint day = 0;", ""},
			{"client/store/Crumbs.cpp", "struct CrumbNews {", ""},
			{"client/store/Crumbs.cpp", "\tint crumbsLeft = 0;", "crumbsLeft is never read: READ(in, .., crumbsLeft)"},
			{"client/store/Crumbs.cpp", "\tvoid Read(const Json &in) {}\n};\nvoid Sweep(const CrumbNews &news) { Eat(news.crumbsLeft); }",
				""},
			// Another struct has a member of the same name.
			{"client/store/PieEvents.h", "\tbool isSweet = false;\n};", "isSweet is never read: READ(in, .., isSweet)"},
			{"client/store/PieEvents.h",
				"struct PieSold {\n\tstatic constexpr const char *EVENT = \"evt_sold\";\n\tint day = 0;\n\tbool isSour = false;\n};", ""},
			{"client/store/Pie.cpp", "void PieView::OnSold(const PieSold &pie) { Show(pie.isSour); }", ""},
			{"client/store/Pie.cpp", "void Sell(const PieInfo &pie) { Eat(PieTaste{.isSweet = pie.isSweet, .isSour = true}); }", ""},
			{"client/store/Pie.cpp", "HANDLE(\"pies_sold\", const Json &msg) { Raise(PieSold{.day = 3}); }",
				"a listener reads isSour of this event, and nobody fills it in: PieSold{.., .isSour = ..}"},
			{"client/store/PieView.h", "\tRef<Label> crumbs;\n};", "nobody writes to crumbs: crumbs->text = ..;"},
			{"sandbox/answers/DayPie.cpp", "\tresult.Set(\"slices\", 3);", "what result has got here is replaced some lines below"},
			{"sandbox/answers/DayPie.cpp", "\tresult = {{\"pies\", 5}};", ""},
			{SOURCE, "HANDLE(\"cake_take\", const Json &msg)\n{", ""},
			{SOURCE, "\tGameReward::ShowReward(ReadRewards(msg.At(\"rewards\")));\n}",
				"these rewards reach no balance: ReadAndBookRewards(..)"},
			{SOURCE, "HANDLE(\"cake_give\", const MsgCake &msg)\n{", ""},
			{SOURCE, "\tGameReward::ShowReward(msg.rewards);\n}", "these rewards reach no balance: BookRewards(msg.rewards)"},
			{"sandbox/answers/DayCake.cpp", "ANSWER(\"cake_eat\")\n{", ""},
			{"sandbox/answers/DayCake.cpp", "\tCakes cakes = account.Read(CAKES);\n\tcakes.eaten = 5;\n\tReply({{\"code\", 0}});\n}",
				"what is written to cakes gets lost: account.Write(CAKES, cakes) saves it"},
			{"sandbox/answers/DayPie.cpp", "ANSWER(\"pie_cut\")\n{", ""},
			{"sandbox/answers/DayPie.cpp", "\tPieBox box = account.Read(PIE_BOX);",
				"what is written to box gets lost: account.Write(PIE_BOX, box) saves it"},
			{"sandbox/answers/DayPie.cpp", "\t--box.pieces;\n\tReply({{\"left\", box.pieces}});\n}", ""},
		},
		"tools/checks/lost.py");
}

// Whatever way an answer is put together, the client reads it by the same names.
TEST_F(CodeMistakes, MembersOfMessagesThatAreCalledOtherwiseAreFound)
{
	constexpr const char *PIES = "client/store/Pie.h", *SOURCE = "client/store/Pie.cpp", *ANSWERS = "sandbox/answers/DayPie.cpp";
	const vector<Row> rows{
		{PIES, "struct PieList {\n\tint amount = 0;\n\tvoid Read(const Json &in) { READ(in, amount); }\n};", ""},
		{PIES, "struct PieCrust {\n\tvoid Read(const Json &in);\n};", ""},
		{PIES, "struct Pies {\n\tstruct Piece {\n\t\tvoid Read(const Json &in) { READ(in, isEaten); }\n\t\tbool isEaten = false;\n\t};",
			""},
		{PIES, "\tvoid Read(const Json &in) { READ(in, pieces, day); }\n\tstd::vector<Piece> pieces;\n\tint day = 0;\n};", ""},
		{SOURCE, "void PieCrust::Read(const Json &in) { READ(in, endTime); }", ""},
		{SOURCE, "HANDLE(\"pies_list\", const Result<PieList> &msg) {}\nHANDLE(\"pies_crust\", const Result<PieCrust> &msg) {}", ""},
		{SOURCE, "HANDLE(\"pies_all\", const Result<Pies> &msg) {}\nHANDLE(\"pies_few\", const Result<Pies> &msg) {}", ""},
		{SOURCE, "HANDLE(\"pies_take\", const Json &msg)\n{\n\tconst Json &result = msg.At(\"result\");", ""},
		{SOURCE, "\tBook(result.At(\"rewards\"));\n}", ""},

		{"sandbox/answers/pies_list.json", "{\"count\": 3}", "the client reads amount of pies_list, and not count"},
		{ANSWERS, "Json Crust(const Account &account)\n{\n\treturn {", ""},
		{ANSWERS, "\t\t{\"minutes\", 3},\n\t};\n}", "the client reads endTime of pies_crust, and not minutes"},
		{ANSWERS, "ANSWER(\"pies_crust\") { Reply(Crust(account)); }\nANSWER(\"pies_take\")\n{", ""},
		{ANSWERS, "\tJson won{{\"reward\", Paid(account)}};\n\tReply(won);\n}", "the client reads rewards of pies_take, and not reward"},
		{ANSWERS, "ANSWER(\"pies_all\")\n{\n\tJson pieces = Json::Array(), answer;", ""},
		{ANSWERS, "\tpieces.Append({{\"eaten\", true}});", "the client reads isEaten of pieces of pies_all, and not eaten"},
		{ANSWERS, "\tanswer.Set(\"pieces\", pieces);", ""},
		{ANSWERS, "\tanswer.Set(\"today\", 3);\n\tReply(answer);\n}", "the client reads day of pies_all, and not today"},
		{ANSWERS, "ANSWER(\"pies_few\") { Reply({{\"pieces\", Json::Array()}}); }",
			"the client reads day of pies_few, and this has no such member"},

		{ANSWERS, "ANSWER(\"pies_news\") { Reply({{\"cuont\", 3}}); }", "nobody reads cuont; is count meant?"},
		{ANSWERS, "ANSWER(\"pies_price\") { Reply({{\"store_coins\", 3}}); }", "nobody reads store_coins; is storeCoins meant?"},
		{ANSWERS, "void Sell(Sandbox &server) { server.Send(\"pies_gone\", {{\"count\", 3}}); }", "nobody hears pies_gone"},
		{ANSWERS, "const Json GIFTS = Json::Array({{{\"itemId\", ItemId::FURY}, {\"price\", 3}}});",
			"how many of it the client reads in \"count\""},
		// An example shows the whole message.
		{"sandbox/messages/pies_cold.json", "{\"message\": {\"cmd\": \"pies\", \"result\": {\"left\": 3, \"day\": 1}}}", ""},
		{PIES, "struct ColdPies {\n\tint remaining = 0, day = 0;\n\tvoid Read(const Json &in) { READ_REQUIRED(in, remaining, day); }\n};",
			""},
		{SOURCE, "HANDLE(\"pies_cold\", const Result<ColdPies> &msg) {}", ""},
		{ANSWERS, "ANSWER(\"pies_cold\") { Reply({{\"left\", 3}, {\"day\", 1}}); }",
			"the client reads remaining of pies_cold, and not left"},
	};
	// An example's message has it under the name that the answer has.
	NewFile("sandbox/messages/pies_sold.json") << "{\"message\": {\"cmd\": \"pies\", \"result\": {\"action\": \"sold\", \"left\": 3}}}";
	NewFile("sandbox/answers/PieSales.cpp")
		<< "ANSWER(\"pies_sold\") { Reply({{\"left\", 3}}); }\nANSWER(\"pies_burnt\") { Reply({{\"burnt\", 3}}); }\n";
	RunWith(rows, "tools/checks/messages.py");

	NewFile("client/store/PieSales.cpp")
		<< "struct PieSales {\n\tint over = 0;\n\tvoid Read(const Json &in) { READ_REQUIRED(in, over); }\n};\n"
		<< "HANDLE(\"pies_sold\", const Result<PieSales> &msg) {}\n"
		<< "HANDLE(\"pies_list\", const Result<PieSales> &msg) {}\n";
	const Text sales = Run("tools/checks/messages.py");
	EXPECT_NE(sales.find("client/store/PieSales.cpp:3: error: pies_sold has no over, but left\n"), Text::npos) << sales;
	EXPECT_NE(sales.find("reads pies_list as a PieList, and this as a PieSales\n"), Text::npos) << sales;
	EXPECT_NE(sales.find("sandbox/answers/PieSales.cpp:2: error: nobody reads pies_burnt: HANDLE(\"pies_burnt\", ..) in client/\n"),
		Text::npos)
		<< sales;

	// What was edited last is probably wrong.
	NewFile(SOURCE) << "HANDLE(\"pies_take\", const Json &msg) { Book(msg.At(\"result\").At(\"rewards\")); }\n";
	const Text output = Run("tools/checks/messages.py");
	EXPECT_NE(output.find("client/store/Pie.cpp:1: error: pies_take has no rewards, but reward\n"), Text::npos) << output;
}

TEST_F(CodeMistakes, ValuesThatAreOnlyReadOrOnlyWrittenAreFound)
{
	constexpr const char *CAKE = "client/store/Cake.h", *SOURCE = "client/store/Cake.cpp", *ANSWERS = "sandbox/answers/DayCake.cpp";
	RunWith(
		{
			{CAKE, "class Cake : public WindowBase {\n\tText flavour;\n\tconst int most = 3;", ""},
			{CAKE, "\tint cakeId = 0;", "cakeId is read, and never written: cakeId = ..;"},
			{CAKE, "\tint cakesShown = 0;\n};", "cakesShown is written, and never read"},
			{"client/store/CakeModel.h", "class CakeModel {", ""},
			{"client/store/CakeModel.h", "\tstatic inline PerPlayer<CakeStock, CakeModel> cakeStock;\n};",
				"cakeStock is read, and never written"},
			{"client/store/CakeModel.cpp", "int CakeModel::Count() { return cakeStock().count; }", ""},
			{SOURCE, "void Cake::Show()\n{\n\tflavour = \"\";\n\tcakesShown = most;\n\tEat(cakeId, flavour);", ""},
			{SOURCE, "\tint eggs = 0;", "eggs is read, and never written"},
			{SOURCE, "\tint spoons = 0;\n\tfor(const Cup &cup : cups)\n\t\tspoons += cup.spoons;\n\tif(eggs > spoons)\n\t\tStir();\n}", ""},
			{ANSWERS, "const SavedValue<int> CAKES_EATEN{\"cakesEaten\"};", "CAKES_EATEN is saved, and never read"},
			{ANSWERS, "ANSWER(\"cake_eat\") { account.Write(CAKES_EATEN, 3); }", ""},
			{ANSWERS, "const SavedValue<int> PIES_EATEN{\"piesEaten\"};", "PIES_EATEN is never more than 0"},
			{ANSWERS, "ANSWER(\"pie_eat\") { account.Write(PIES_EATEN, 0); }", ""},
			{ANSWERS, "ANSWER(\"pie_list\") { Reply({{\"eaten\", account.Read(PIES_EATEN)}}); }", ""},
		},
		"tools/checks/unwritten.py");
}

TEST_F(CodeMistakes, WhatHandlersForgetIsFound)
{
	constexpr const char *SOURCE = "client/slots/tasks/Cake.cpp", *ANSWERS = "sandbox/answers/DayCake.cpp";
	RunWith(
		{
			{SOURCE, "REQUEST(RequestCakes) { SendHallMsg(\"cake\", \"list\"); }", ""},
			{SOURCE, "HANDLE(\"cake_list\", const CakeList &msg) { Cakes::Apply(msg); }", ""},
			{SOURCE, "HANDLE(\"cake_eat\", const Json &msg)\n{\n\tif(msg.At(\"result\").At(\"code\").As<int>())\n\t\treturn;", ""},
			{SOURCE, "\tEventCenter::Trigger(\"evt_eaten\");\n}", ""},
			{SOURCE, "HANDLE(\"cake_buy\", const Json &msg) { EventCenter::Trigger(\"evt_bought\"); }",
				"this is done when the server refuses, too: if(msg.At(\"result\").At(\"code\").As<int>()) return"},
			{SOURCE, "struct CakeCut {\n\tint left = 0;\n\tvoid Read(const Json &in) { READ(in, left); }\n};", ""},
			{SOURCE, "HANDLE(\"cake_cut\", const Result<CakeCut> &msg) { Show(msg.left); }",
				"a refusal comes here, too, with all members 0: READ(in, code, ..) and if(msg.code) return;"},
			{ANSWERS, "ANSWER(\"cake_cut\")\n{\n\tif(!account.Read(CAKES))\n\t\treturn Refuse();\n\tReply({{\"left\", 3}});\n}", ""},
			{SOURCE, "HANDLE(\"cake_baked\", const Json &msg) { Cakes::Count(); }",
				"this comes while the reels still turn: SlotsActionMgr::Inst().AddBetweenSpins("},
			{SOURCE, "void Cakes::Apply(const CakeList &told)\n{\n\tRaise(CakesChanged{.left = told.left});", ""},
			{SOURCE, "\tlist = told;\n}", "who hears the event above still finds the old list: this comes before it"},
			{SOURCE, "void Cakes::Count() { count->text = Numbers::Format(5); }", ""},
			{SOURCE, "HANDLE(\"cake_take\", const CakeTaken &msg) { GameReward::ShowReward(msg.BookRewards()); }",
				"the game would go on to show what cake_list has told before: RequestCakes() asks for it anew"},

			{ANSWERS, "ANSWER(\"cake_list\") { Reply({{\"left\", account.Read(CAKES_LEFT)}}); }", ""},
			{ANSWERS, "ANSWER(\"cake_take\")\n{\n\taccount.Write(CAKES_LEFT, 3);\n\tReply(won);\n}", ""},
			{ANSWERS, "ANSWER(\"cake_buy\") { return Refuse(); }\nANSWER(\"cake_eat\") { return Refuse(); }", ""},
			{ANSWERS, "ON_SPIN(Sandbox &server, const SpinReport &spin)\n{", ""},
			{ANSWERS, "\tserver.Send(\"cake\", {{\"action\", \"baked\"}});\n}", ""},
		},
		"tools/checks/handlers.py");
}

TEST_F(CodeMistakes, ValuesInPlaceOfOthersAreFound)
{
	constexpr const char *CAKE = "client/store/Cake.cpp";
	RunWith(
		{
			{"client/store/Cake.h", "void Bake(const Text &flour, const Text &sugar, int eggs);", ""},
			{"client/store/Cake.h", "struct CakeWon {\n\tvoid Read(const Json &in) { READ(in, userId, rewards); }\n};", ""},
			{"client/store/Cake.h", "static constexpr int FIRST_PIECE = 1, LAST_PIECE = 3;", ""},
			{CAKE, "HANDLE(\"cake_won\", const Result<CakeWon> &msg) { GameReward::ShowReward(BookRewards(msg.rewards)); }",
				"a neighbour's message would pay the player"},
			{CAKE, "int64_t DockCake::SecondsLeft() const { return Cake::endTime; }", "this is the moment of the end"},
			{CAKE, "void Cake::Eat(int itemId)\n{", ""},
			{CAKE, "\tBake(sugar, flour, 3);", "two arguments have changed places: Bake(flour, sugar, eggs)"},
			{CAKE, "\tRaise(CakeKnown{.day = msg.day, .coins = msg.left, .left = msg.coins});",
				"two values have changed places: .coins = ..coins"},
			{CAKE, "\tRaise(CakeKnown{.rewards = msg.userId, .userId = msg.userId});",
				"userId has a member of its own: .rewards = msg.rewards"},
			{CAKE, "\tisLocked = itemId == SkillId::LOCK;", "this is compared with a SkillId, and ItemId has the numbers of each item"},
			{CAKE, "\tRaise(CakeSold{msg.left, msg.coins});",
				"coins would get left, since that stands in its place: CakeSold{.left = .., ..}"},
			{CAKE, "\tRaise(CakeSold{3, 5});", "these values could change places: CakeSold{.coins = .., .left = ..}"},
			{"client/store/Cake.h",
				"struct CakeSold {\n\tstatic constexpr const char *EVENT = \"evt_sold\";\n\tint64_t coins = 0, left = 0;\n};", ""},
			{CAKE, "\tNetSender::UseSkill(ItemId::FURY, 0);", "UseSkill takes a number of SkillId here, and ItemId::FURY is none"},
			{CAKE, "\tconstexpr float BAKED_SECONDS = 500;", "500 would be seconds here: 0.5 is as many milliseconds"},
			{CAKE, "\tCallIn([] { Show(); }, BAKED_SECONDS);", ""},
			{CAKE, "\tleftSeconds = endTime - ServerClock::NowMillis();", "these are milliseconds, and it holds seconds"},
			{CAKE, "\tstatic constexpr float SHOWN_SECONDS = 3000;", "these would be 50 minutes: 3 is as many milliseconds"},
			{CAKE, "\tleft->Start(endTime, {});", "endTime is a moment, and this wants how many seconds are left"},
			{CAKE, "\tAfter(500, [this] { CloseWindow(); });", "500 would be seconds here: 0.5 is as many milliseconds"},
			{CAKE, "\tCallIn([this] { CloseWindow(); }, 400);", "400 would be seconds here: 0.4 is as many milliseconds"},
			{CAKE, "\tRunAction(node, MoveTo(300, place));", "300 would be seconds here"},
			{CAKE, "\tfor(int i = 0; i <= pieces.Size(); ++i)\n\t\tpieces.At(i)->Show();", "the last of pieces comes before its size"},
			{CAKE, "\tcake = cakes.At(Random::Range(0, cakes.Size() - 1));", "the last one would never come"},
			{CAKE, "\tconst int eyes = Random::Range(1, 6);", "a die would never show a six"},
			{CAKE, "\tconst int piece = Random::Range(FIRST_PIECE, LAST_PIECE);", "LAST_PIECE would never come"},
			{CAKE, "\tname->text = Config::GetFish(born.fishId)->name;",
				"fishId is one fish of many, and GetFish wants its kind: fishResId"},
			{CAKE, "\tsize = clamp(size, 9, 1);", "the lower number comes first: 1, 9"},
			{CAKE, "\tShowPrice(int32_t(sold.coins));", "an int is too small for large amounts of coins: int64_t"},
			{"client/store/Cake.h", "struct CakePrice {\n\tint32_t slices = 0, coins = 0;\n};", ""},
			{"client/store/Cake.h", "void PayCake(int coins);", "coins is too small for large amounts: int64_t coins"},
			{"client/store/Cake.h", "void WinCake(int gain);", "gain is too small for large amounts: int64_t gain"},
			{CAKE, "\tconst int rest = Me::gold();", "rest is too small for large amounts: int64_t rest"},
			{CAKE, "\tswitch(kind) {\n\t\tcase SWEET:\n\t\t\tBake({}, {}, 3);", ""},
			{CAKE, "\t\tcase SOUR: return;\n\t}", "the step above goes on here, since it has no break;"},
			{CAKE, "\tif(kind == SWEET)\n\t\tBake({}, {}, 4);", ""},
			{CAKE, "\telse if(kind == SWEET)\n\t\tBake({}, {}, 5);\n}", "this never happens, since the same condition stands above"},
			{CAKE, "void Cake::Serve()\n{\n\tGameReward::ShowReward(won);", ""},
			{CAKE, "\tGameReward::ShowReward(won);\n}", "this stands there twice, so that ShowReward is called twice"},
			{"sandbox/answers/DayCake.cpp", "ANSWER(\"cake_buy\")\n{", ""},
			{"sandbox/answers/DayCake.cpp", "\twon = {{CurrencyId::DIAMONDS, Economy::ScaledGift(account, 500)}};",
				"Economy::ScaledGift(account, 500) is an amount of coins, and would be paid as DIAMONDS"},
			{"sandbox/answers/DayCake.cpp", "\taccount.Spend(CurrencyId::DIAMONDS, 20);\n}",
				"who has too few gets it all the same: if(!account.Spend(CurrencyId::DIAMONDS, 20)) return Refuse();"},
			{"sandbox/answers/DayCake.cpp",
				"RED_DOT(\"cake\", const Account &account, double now) { return ServerDay::WasDoneToday(account, now, EATEN); }",
				"the dot would show when it is done"},
			{"sandbox/answers/DayCake.cpp",
				"ANSWER(\"cake_take\")\n{\n\tServerDay::MarkDone(account, Now(), EATEN);\n\tReply({{\"rewards\", {}}});\n}",
				"it shows rewards, and pays none"},
			{"sandbox/answers/DayCake.cpp", "ANSWER(\"cake_bake\")\n{", ""},
			{"sandbox/answers/DayCake.cpp", "\tif(!ServerDay::WasDoneToday(account, Now(), EATEN))\n\t\treturn Refuse();\n}",
				"this refuses whoever comes first today"},
			{"sandbox/answers/DayCake.cpp",
				"\tMailbox::WriteMail(account, Now(), Mailbox::SYSTEM, \"string_letter_cake\", \"string_cake\", {{CurrencyId::COINS, 5}});",
				"a mail's sender stands before its text"},
			{"sandbox/answers/DayCake.cpp", "\tTimedOffer::Start(account, Now(), CAKE_ENDS, CAKE_MINUTES);",
				"Start takes seconds, and CAKE_MINUTES has minutes"},
			{CAKE, "\tisTurtle = fish.fishId == FishKind::SEA_TURTLE;", "fishId tells which fish of the table it is"},
			{"sandbox/answers/DayPlum.cpp", "Json Plums(int64_t endTime) { return {{\"left\", endTime}}; }",
				"this is a moment, and left how many seconds are left: endTime - int64_t(Now())"},
			{"sandbox/answers/DayPlum.cpp", "Json NextPlums(double now) { return {{\"nextTime\", ServerDay::SecondsLeft(now)}}; }",
				"this is how many seconds are left, and the client reads a moment: int64_t(Now()) + .."},
			{"sandbox/answers/DayPlum.cpp", "void PayPlums(Account &account, int64_t coins) { account.Add(CurrencyId::DIAMONDS, coins); }",
				"coins is an amount of coins, and would be paid as DIAMONDS"},
			{"sandbox/answers/DayPlum.cpp", "Json Promise() { return {{\"coins\", PLUM_PRIZE}}; }",
				"it is paid as Economy::ScaledGift(account, PLUM_PRIZE), which grows with the player"},
			{"sandbox/answers/DayPlum.cpp", "int64_t PrizeOf(Account &account) { return Economy::ScaledGift(account, PLUM_PRIZE); }", ""},
			{"sandbox/answers/DayPlum.cpp", "const SavedValue<int> PLUM_COINS{\"plumCoins\"};",
				"PLUM_COINS is too small for large amounts: SavedValue<int64_t>"},
			{"client/store/Plum.cpp", "HANDLE(\"plum_take\", const Json &msg) { GameReward::ShowReward(BookRewards(msg)); }", ""},
			{"sandbox/answers/DayPlum.cpp", "ANSWER(\"plum_take\") { Reply({{\"rewards\", WonPlums()}}); }",
				"the client shows what this has won, and the account never gets it: account.AddRewards(..)"},
		},
		"tools/checks/mixed_up.py");
}

TEST_F(CodeMistakes, MomentsInPlaceOfTheTimeThatIsLeftAreFound)
{
	RunWith(
		{
			{"client/store/Cake.cpp", "void Cake::Wait() { left->StartUntil(end - ServerClock::NowSeconds(), {}); }",
				"end is a moment, and end - ServerClock::NowSeconds() is how many seconds are left until then"},
			{"client/store/Cake.cpp", "void Cake::Tell() { NoticeQueue::AddText(NoticeQueue::HINT, 30000, words, isCold); }",
				"30000 would be seconds here: 30 is as many milliseconds"},
			{"client/store/Cake.h", "class Cake : public WindowBase {\n\tRef<Countdown> later;\n};", ""},
			{"client/store/Cake.cpp", "void Cake::Count() { later->Start(cake.isDue ? 0 : cake.nextTime, {}); }",
				"seconds is how many seconds are left, and cake.isDue ? 0 : cake.nextTime is a moment: StartUntil(..) takes it"},
			{"client/store/Cake.cpp", "bool Cake::IsDue() { return cake.nextTime <= ServerClock::NowMillis(); }",
				"cake.nextTime is a moment, and ServerClock::NowMillis() is in milliseconds"},
			{"sandbox/answers/DayCake.cpp", "bool IsDue(double now) { return account.Read(CAKES).lastWeek < ServerDay::DayNumber(now); }",
				"account.Read(CAKES).lastWeek is in weeks, and ServerDay::DayNumber(now) is in days"},
			{"client/store/Cake.cpp", "int64_t Cake::End() { return cake.startTime + BAKED_MINUTES; }",
				"cake.startTime is a moment, and BAKED_MINUTES is in minutes"},
			{"client/store/Cake.cpp", "bool Cake::IsHot() { return cake.endTime < 3600; }",
				"cake.endTime is a moment, and 3600 is a number of seconds"},
			{"client/store/Cake.cpp", "void Cake::Cook() { later->StartUntil(cake.done, {}); }", ""},
			{"sandbox/answers/DayCake.cpp", "ANSWER(\"cake_cook\") { Reply({{\"done\", ServerDay::SecondsLeft(Now())}}); }",
				"the client takes done for a moment"},
			{"sandbox/answers/DayCake.cpp", "ANSWER(\"cake_next\") { Reply({{\"nextTime\", ServerDay::SecondsLeft(Now())}}); }",
				"nextTime is a moment"},
			{"sandbox/answers/DayCake.cpp", "ANSWER(\"cake_day\") { Reply({{\"nextTime\", ServerDay::EndOfDay(Now()) * 1000}}); }",
				"ServerDay::EndOfDay(Now()) * 1000 is in milliseconds, and nextTime in seconds"},
			{"sandbox/answers/DayCake.cpp", "ANSWER(\"cake_info\") { Reply({{\"endTime\", end - int64_t(Now())}}); }",
				"endTime is a moment"},
			{"sandbox/answers/DayCake.cpp", "ANSWER(\"cake_rest\") { Reply({{\"left\", race->endTime}}); }",
				"left is how many seconds are left"},
			{"sandbox/answers/DayCake.cpp", "ANSWER(\"cake_list\") { Reply({{\"endTime\", 2 * 86400}}); }",
				"endTime is a moment, and 2 * 86400 is"},
			{"sandbox/answers/cake_left.json", "{\"left\": \"$now+3600\"}", "left is how many seconds are left"},
			{"client/store/DockCake.cpp", "int64_t DockCake::SecondsLeft() const { return ServerClock::NowSeconds() + 3600; }",
				"SecondsLeft is how many seconds are left"},
			{"content/lua_app/Cake.lua", "dock:SetSecondsLeft(os.time() + 3600)",
				"seconds is how many seconds are left, and os.time() + 3600 is a moment"},
		},
		"tools/checks/times.py");
}

TEST_F(CodeMistakes, ValuesOfEventsThatAreReadAsAnotherKindAreFound)
{
	constexpr const char *HONEY = "client/store/Honey.cpp";
	RunWith(
		{
			{"client/store/Honey.h", "class Honey : public WindowBase {\n\tstatic inline Owned<int, Honey> jars{0};\n\tText name;\n};", ""},
			{HONEY, "void Honey::OnSpread(int spoons) { Eat(spoons); }\nvoid Honey::OnJars(const Text &label) { Eat(label); }", ""},
			{HONEY, "REFLECT(Honey, WindowBase)\n{\n\tON_EVENT(\"evt_honey\", OnSpread);\n\tON_EVENT(\"evt_jars\", OnJars);\n}", ""},
			{HONEY, "LISTEN(\"evt_sweet\", bool isSweet) { Eat(isSweet); }", ""},
			{HONEY, "void Honey::Spread() { EventCenter::Trigger(\"evt_honey\", {\"three\"}); }",
				"OnSpread reads this value as int, and \"three\" is a text"},
			{HONEY, "void Honey::Name() { EventCenter::Trigger(\"evt_honey\", {name}); }",
				"OnSpread reads this value as int, and name is a text"},
			{HONEY, "void Honey::Count() { EventCenter::Trigger(\"evt_jars\", {jars()}); }",
				"OnJars reads this value as Text, and jars() is a number"},
			{HONEY, "void Honey::Take(const Json &msg) { EventCenter::Trigger(\"evt_jars\", {msg.At(\"code\").As<int>()}); }",
				"OnJars reads this value as Text, and msg.At(\"code\").As<int>() is a number"},
			{HONEY, "void Honey::Taste(int sugar) { EventCenter::Trigger(\"evt_sweet\", {sugar}); }",
				"LISTEN reads this value as bool, and sugar is a number"},
			{HONEY, "void Honey::Sell(int64_t price) { EventCenter::Trigger(\"evt_honey\", {price}); }",
				"OnSpread takes an int, which is too small for price: int64_t"},
		},
		"tools/checks/values.py");
}

TEST_F(CodeMistakes, StepsThatAreMissingAreFound)
{
	constexpr const char *JAM = "client/store/Jam.cpp", *ANSWERS = "sandbox/answers/DayJam.cpp";
	RunWith(
		{
			{"client/store/Jam.h", "class Jam : public WindowBase {\n\tvoid OnSpread(int spoons);\n\tvoid OnBtnSpoon();\n};", ""},
			{"client/store/Jam.h", "class Honey : public WindowBase {\n\tvoid OnSpread(int spoons);\n};", ""},
			{JAM, "REFLECT(Jam, WindowBase) {}", "no button finds OnBtnSpoon: METHODS(OnBtnSpoon)"},
			{JAM, "REFLECT(JamPot, WindowBase) { METHODS(OnBtnJamPot); }",
				"no button calls OnBtnJamPot: Button: OnBtnJamPot in the template"},
			{JAM, "REFLECT(Honey, WindowBase)\n{\n\tON_EVENT(\"evt_tea\", OnSpread);\n}", ""},
			{"client/store/Toast.cpp", "struct Toasted {\n\tstatic constexpr const char *EVENT = \"evt_toasted\";\n};", ""},
			{"client/store/Toast.cpp", "class Toast : public WindowBase {\n\tvoid OnToasted(const Toasted &toast);\n};", ""},
			{"client/store/Toast.cpp", "REFLECT(Toast, WindowBase) {}",
				"Toast::OnToasted is never called: HEARS(Toasted, OnToasted); in these"},
			{"client/store/Bread.cpp", "class Bread : public WindowBase {\n\tvoid Slice(int parts);\n};", ""},
			{"client/store/Bread.cpp", "class Knife : public WindowBase {\n\tvoid Slice(int parts) { Cut(parts); }", ""},
			{"client/store/Bread.cpp", "\tvoid OnShown() { Slice(3); }\n};\nREFLECT(Knife, WindowBase) {}", ""},
			{"client/store/Bread.cpp", "REFLECT(Bread, WindowBase) {}",
				"Bread::Slice is never called: ON_EVENT(\"evt_..\", Slice); in these"},
			{JAM, "class DockJam : public Dock { public: DockJam() : Dock(\"ui_jam\", \"btnJam\", Right) {} };",
				"slots_hall has no column Right"},
			{JAM, "DOCK(DockJam, \"lobby\", \"slots_hall\") {}", ""},
			{JAM, "HANDLE(\"jam_take\", const Json &msg) { Eat(msg.At(\"count\")); }",
				"count lies in the result of a message: msg.At(\"result\").At(\"count\")"},
			{"sandbox/answers/jam_info.json", "{\"jars\": 3}", ""},
			{JAM, "REQUEST(CountJars) { SendFishMsg(\"jam\", OnceOnly(\"info\")); }",
				"this only asks, and would not be repeated when it gets lost"},
			{"client/store/JamSender.cpp", "REQUEST(AskForJars) { SendFishMsg(\"jam\", \"info\"); }", "nobody calls AskForJars"},
			{JAM, "void Jam::Boil() { EventCenter::Trigger(\"EVT_LOCK_SPIN\"); }", "SPIN would stay dead: each lock needs its unlock"},
			{ANSWERS, "void Serve(Account &account) { account.Add(CurrencyId::COINS, 5); }\nANSWER(\"jam_serve\") { Serve(account); }", ""},
			{JAM, "REQUEST(ServeJam) { SendFishMsg(\"jam\", \"serve\"); }", "this pays or costs something, and could be sent twice"},
			{JAM, "REQUEST(TakeJam) { SendFishMsg(\"jam\", \"take\"); }",
				"this pays or costs something, and could be sent twice: OnceOnly(\"take\")"},
			{JAM, "void Jam::Take() { SendToHall(\"jam\", \"take\"); }",
				"this pays or costs something, and could be sent twice: NetSender::OnceOnly(\"take\")"},
			{JAM, "void Jam::Spread() { SendFishMsg(\"jam\", OnceOnly(\"spread\"), {{\"count\", 3}}); }",
				"jam_spread reads spoons, and not count"},
			{ANSWERS, "ANSWER(\"jam_spread\") { READ_REQUIRED(params, spoons); }", ""},
			{ANSWERS, "ANSWER(\"jam_take\")\n{", "it marks the day as done before it asks whether it was"},
			{ANSWERS, "\tServerDay::MarkDone(account, Now(), EATEN);\n\tif(ServerDay::WasDoneToday(account, Now(), EATEN))", ""},
			{ANSWERS, "\t\treturn Refuse();\n\taccount.Add(CurrencyId::COINS, 5);\n}", ""},
			{ANSWERS, "DATA_VALUE(\"jam\", const Account &account, double now) { return 5; }", "no data file asks for $jam"},
			{ANSWERS, "ANSWER(\"jam_eat\")\n{", "it pays twice"},
			{ANSWERS, "\taccount.AddRewards(won);\n\tRelics::PayWithBonus(account, won);\n}", ""},
			{ANSWERS, "Json Jam::Page(const Account &account, double now)\n{\n\treturn {{\"isFree\", !account.Read(JARS)}};\n}", ""},
			{ANSWERS, "ANSWER(\"jam_open\")", "its page would go on to show the old JARS: ActivityList::SendAgain(server);"},
			{ANSWERS, "{\n\taccount.Write(JARS, 1);\n\tJson won{{\"rewards\", Account::Rewards({{CurrencyId::COINS, 5}})}};", ""},
			{ANSWERS, "\taccount.Add(CurrencyId::COINS, 5);", "it pays CurrencyId::COINS twice"},
			{ANSWERS, "\tRelics::PayWithBonus(account, won);\n}", ""},
			{"client/fish/bosses/JamShow.cpp", "void JamShow::_ModelEffect() { BeginTableRound(); }", "the show would never end"},
			{ANSWERS, "ANSWER(\"jam_cook\")\n{", ""},
			{ANSWERS, "\tReply(won);\n\tRelics::PayWithBonus(account, won);\n}",
				"this replies before it pays: PayWithBonus(..) comes first"},
			{"sandbox/answers/gifts/Jam.cpp", "ANSWER(\"jam_list\") { Reply(JARS); }", ""},
			{"sandbox/answers/hall/Jam.cpp", "ANSWER(\"jam_spin\") { Reply(JARS); }", ""},
			{JAM, "REQUEST(AskForJam) { SendSlotsMsg(\"jam\", \"list\"); }", "jam_list is answered for the fish game: SendFishMsg"},
			{JAM, "REQUEST(AskForPots) { SendFishMsg(\"pots\", \"list\"); }\nREQUEST(FillPots) { SendFishMsg(\"pots\", \"fill\"); }", ""},
			{JAM, "REQUEST(CountPots) { SendSlotsMsg(\"pots\", \"count\"); }", "pots_count is answered for the fish game: SendFishMsg"},
			{JAM, "REQUEST(SpinJam) { SendFishMsg(\"jam\", OnceOnly(\"spin\")); }",
				"jam_spin is answered for the slots hall: SendSlotsMsg"},
			{"sandbox/answers/gifts/Jam.cpp", "ANSWER(\"jam_shut\") { Shut(params.At(\"lid\")); }", ""},
			{JAM, "REQUEST(ShutJam) { SendFishMsg(\"jam\", \"shut\"); }", "jam_shut reads lid, and this does not send it: {{\"lid\", ..}}"},
		},
		"tools/checks/steps.py");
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
			{PAGE, "lua.ListenMessage(\"jam_list\", this.OnList)\nlua.IgnoreMessage(\"jam_list\", this.OnList)", ""},
			{PAGE, "function this.OnList(text)", ""},
			{PAGE, "\tfor _, jar in ipairs(ReadJson(text).result.jars) do Show(jar.full) end\nend",
				"jam_list has no full; is isFull meant?"},
			{"sandbox/answers/jam_list.json", "{\"jars\": [{\"isFull\": 1}]}", ""},
			{PAGE, "row.active = \"true\"", "true stands without quotes: active = true"},
			{PAGE, "function this.Show(dock) dock:Show() end", ""},
			{PAGE, "function this.Awake() dock:Hide() end", "Awake gets no dock: function this.Awake(dock)"},
		},
		"tools/checks/pages.py");
}

TEST_F(CodeMistakes, GainsThatNobodyTellsAreFound)
{
	constexpr const char *CAKE = "client/store/Cake.cpp", *ANSWERS = "sandbox/answers/DayCake.cpp";
	const Text hidden = Replace("client/rewards/RewardCause.cpp", "\t\t{\"lvup\"", "\t\t{\"month\", \"string_libao\"},\n\t\t{\"lvup\"");
	const Text output = RunWith(
		{
			{CAKE, "HANDLE(\"cake_take\", const Json &msg) { GameReward::ShowReward(ReadAndBookRewards(msg)); }",
				"its reward has no heading"},
			{CAKE,
				"HANDLE(\"cake_list\", const MsgCake &msg)\n{\n\tBookRewards(msg.rewards);\n\tHandTo(node, BookRewards(msg.rewards));\n}",
				"msg.rewards would be paid twice"},
			{CAKE, "REQUEST(TakeCake) { SendFishMsg(\"cake\", OnceOnly(\"take\")); }", ""},
			{ANSWERS, "RED_DOT(\"cake\", const Account &account, double now) { return !ServerDay::WasDoneToday(account, now, EATEN); }",
				"\"Collect all\" leaves this gift out: GIFT(\"cake\") { NetSender::TakeCake(); }"},
			{ANSWERS, "ANSWER(\"cake_take\") { Relics::PayWithBonus(account, won); }", ""},
			{ANSWERS, "ON_CATCH(Sandbox &server, TableServer::Caught &caught) { server.account.Add(ItemId::FURY, 1); }",
				"the player is not told of it: caught.items.Append("},
			{"client/store/Pie.cpp", "GIFT(\"pie\") { NetSender::TakeCake(); }",
				"this takes another gift: NetSender::TakePie() asks for pie_take"},
			{"client/store/Pie.cpp", "ON_DELIVERY(bought, \"pie_pack\") { NetSender::AskForPies(); }",
				"the player is not told what he has bought: GameReward::ShowReward(bought.BookRewards()"},
			{"client/store/Bun.cpp", "struct BunPaid {\n\tint left = 0;\n\tRewards won;\n};\nusing MsgBunPaid = Result<BunPaid>;", ""},
			{"client/store/Bun.cpp", "HANDLE(\"bun_take\", const MsgBunPaid &msg) { count->text = Numbers::Format(msg.left); }",
				"nobody books what this brings: GameReward::ShowReward(BookRewards(msg.won))"},
			{"client/store/Pie.cpp", "ON_DELIVERY(sold, \"pie\") { MessageTip::ShowText(\"string_yes\"); }",
				"the player is not told what he has bought: GameReward::ShowReward(sold.BookRewards()"},
			{"client/store/Pie.cpp", "REQUEST(TakePie) { SendFishMsg(\"pie\", OnceOnly(\"take\")); }", ""},
			{"sandbox/answers/DayPie.cpp", "RED_DOT(\"pie\", const Account &account, double now) { return true; }", ""},
			{"sandbox/answers/DayPie.cpp", "ANSWER(\"pie_take\")\n{", ""},
			{"sandbox/answers/DayPie.cpp", "\taccount.Add(CurrencyId::COINS, Economy::ScaledGift(account, 5'000));\n}",
				"sandbox/answers/pie_info.json promises 5000, and this gift grows"},
			{"sandbox/answers/pie_info.json", "{\"coins\": 5000}", ""},
			{"sandbox/answers/DayTea.cpp", "ANSWER(\"tea_take\") { Relics::PayWithBonus(account, won); }", ""},
			{"client/store/Jam.cpp", "HANDLE(\"jam_take\", const Json &msg)\n{",
				"the player is not told what this pays: GameReward::ShowReward(..)"},
			{"client/store/Jam.cpp", "\tconst Json &result = msg.At(\"result\");\n\tShow(result.At(\"id\"));\n}", ""},
			{"client/store/Jam.cpp", "HANDLE(\"jam_eat\", const Result<JamPaid> &msg)\n{\n\tBookRewards(msg.rewards);\n}",
				"the player is not told what this pays: GameReward::ShowReward(..)"},
			{"sandbox/answers/DayJam.cpp", "ANSWER(\"jam_take\") { Relics::PayWithBonus(account, won); }", ""},
			{"sandbox/answers/DayJam.cpp", "ANSWER(\"jam_eat\") { Relics::PayWithBonus(account, won); }", ""},
			{"sandbox/answers/DayJam.cpp", "ANSWER(\"jam_find\") { Relics::PayWithBonus(account, won); }",
				"the player is not told what this pays: HANDLE(\"jam_find\", ..) in client/"},
			{"content/lua_app/Tea.lua", "Rivu.NetSender.SendFishMsg(\"tea\", OnceOnly \"take\", {})",
				"the player would not be told what this pays: \"tea_take\" has to stand in prizes"},
		},
		"tools/checks/gains.py");
	EXPECT_NE(output.find("month_checkin is never reached, since month above it fits the same messages"), Text::npos) << hidden << output;
}

TEST_F(CodeMistakes, GiftsThatCouldBeTakenAgainAndAgainAreFound)
{
	constexpr const char *CAKE = "sandbox/answers/DayCake.cpp";
	EXPECT_EQ(Run("tools/checks/claims.py"), "");
	RunWith(
		{
			{CAKE, "const SavedValue<int> EATEN{\"eaten\"};\nconst SavedValue<CakeState> CAKE_STATE{\"cakeState\"};", ""},
			{CAKE, "bool IsDue(const Account &account) { return account.Read(EATEN) > 3; }", ""},
			{CAKE, "bool IsBaked(const Account &account) { return account.Read(CAKE_STATE).isBaked; }", ""},
			{CAKE, "ANSWER(\"cake_take\")\n{", "this pays again and again, since EATEN stays as it was: account.Write(EATEN, ..)"},
			{CAKE, "\tif(!IsDue(account))\n\t\treturn Refuse();\n\tRelics::PayWithBonus(account, won);\n}", ""},
			{CAKE, "ANSWER(\"cake_eat\")\n{", "this pays whoever asks, again and again: if(..) return Refuse(); comes first"},
			{CAKE, "\taccount.Write(EATEN, 0);\n\tRelics::PayWithBonus(account, won);\n}", ""},
			{CAKE, "ANSWER(\"cake_bake\")\n{", "this pays again and again, since isBaked stays as it was, which its condition reads"},
			{CAKE, "\tif(!IsBaked(account))\n\t\treturn Refuse();\n\tCakeState cake = account.Read(CAKE_STATE);", ""},
			{CAKE, "\tcake.slices = 5;\n\taccount.Write(CAKE_STATE, cake);\n\tRelics::PayWithBonus(account, won);\n}", ""},
			{CAKE, "RED_DOT(\"cake\", const Account &account, double) { return IsDue(account); }", ""},
			{CAKE, "ANSWER(\"cake_cut\")\n{", ""},
			{CAKE, "\tif(IsDue(account))\n\t\treturn Refuse();\n}", "this refuses whom the red dot calls: if(!IsDue(..))"},
			{CAKE, "ON_CATCH(Sandbox &server, TableServer::Caught &caught) { server.account.Increase(EATEN); }",
				"the player would get this for what his neighbours catch, too: if(!caught.isOwn) return;"},
			{CAKE, "void PayCakes(Account &account) { account.Add(CurrencyId::COINS, 5'000); }",
				"this would soon be worth nothing: Economy::ScaledGift(account, 5'000) grows with the player's cannon"},
		},
		"tools/checks/claims.py");
}

TEST_F(CodeMistakes, WordsThatAreNearlyRightAreFound)
{
	RunWith(
		{
			{"sandbox/answers/cake_info.json", "{\"sugarCubes\": 3}", ""},
			{"client/store/Cake.h", "struct CakeInfo { void Read(const Json &in) { READ(in, sugarcubes); } };",
				"nobody sends sugarcubes; is sugarCubes meant?"},
			{"client/slots/machines/candy_snow/Cake.cpp",
				"void Cake::ParseTableCall(const Json &result) { cubes = Int(result, \"sugarCube\"); }",
				"nobody sends sugarCube; is sugarCubes meant?"},
			{"client/slots/tasks/Tea.cpp", "void Tea::Apply(const Json &msg) { seconds = Get<TimeLeft>(msg, \"seconds_left\"); }",
				"nobody sends seconds_left; is left_seconds meant?"},
			{"content/ui_base/cake.script", "pieces = 3;\nEat(pieces);", ""},
			{"content/ui_base/cake.script", "Eat(peices);", "peices is no variable; is pieces meant?"},
			{"client/store/CakeView.cpp", "void CakeView::Cut() { animator->Play(\"cut_slyces\"); }", "no template has a state cut_slyces"},
			{"client/store/CakeView.cpp", "void CakeView::Eat() { CallIn(&CakeView::CloseWindow, animator->ClipLength(\"eat_slyces\")); }",
				"no template has a state eat_slyces"},
			{"walks/tea.txt", "picture mail-letter", "walks/mail.txt has a picture mail-letter, too"},
		},
		"tools/checks/misspelt.py");
}

TEST_F(CodeMistakes, AVariableWithAnotherWordIsFound)
{
	const Text output = RunWith(
		{
			{"client/store/Cake.cpp", "void EatCake(int64_t gold)", "gold has another word for coins: see the table in docs/names.md"},
			{"client/store/Cake.cpp", "{\n\tstruct Slice { int64_t gold; };", ""},
			{"client/store/Cake.cpp", "\tconst bool hasArtifact = Slice{.gold = gold}.gold;\n}",
				"hasArtifact has another word for relic: see the table in docs/names.md"},
		},
		"tools/checks/words.py");
	EXPECT_EQ(ranges::count(output, '\n'), 2) << output;
}

TEST_F(CodeMistakes, RowsThatLackSomethingAreFound)
{
	const struct {
		const char *file, *part, *mistaken;
		Text told;
	} mistakes[] = {
		{"client/fish/tasks/GameTaskConst.h", ", TITLE_NAME_GOLD_PIG, ", ", ",
			"PIG_BANNER never shows, since TITLES lacks TITLE_NAME_GOLD_PIG"},
		{"sandbox/table/TableRoom.cpp", "RoomKind::STORM_OCEAN", "RoomKind::SUNKEN_CITY", "RoomKind::SUNKEN_CITY stands there twice"},
		{"sandbox/table/TableRoom.cpp", "\t\t\t.lowestCannon = CannonLevel::X100,\n", "",
			"this row has no .lowestCannon, and all others have one"},
		{"client/core/Global.h", "displayVersion = \"1.", "displayVersion = \"", "client/core/Global.h:"},
	};
	for(const auto &mistake : mistakes)
		Replace(mistake.file, mistake.part, mistake.mistaken);
	const Text output = Run("tools/checks/slips.py");
	for(const auto &mistake : mistakes)
		EXPECT_NE(output.find(mistake.told), Text::npos) << mistake.told << "\nis not in\n" << output;
}

TEST_F(CodeMistakes, ARequestThatTheSandboxDoesNotAnswerIsFound)
{
	const Text request = Replace("client/account/AccountSender.cpp", "OnceOnly(\"freeSetName\")", "OnceOnly(\"freeSetNmae\")");
	NewFile("sandbox/answers/info_season.json") << "{}\n";
	NewFile("client/store/Season.cpp") << "REQUEST(AskForSeason) { SendFishMsg(\"season\", \"info\"); }\n";
	// An event that others hear, too
	const Text heard = Replace("client/store/offers/DoleWin.cpp", "ON_EVENT(\"dole_win\"", "ON_EVENT(\"dole_update\"");
	const Text output = Run("tools/checks/events.py");
	EXPECT_NE(output.find("client/store/offers/DoleHandler.cpp:52: warning: dole_win is raised, but nobody hears it"), Text::npos) << heard;
	EXPECT_NE(output.find(request + ": warning: user_freeSetNmae is asked for, but the sandbox has no ANSWER"), Text::npos);
	EXPECT_NE(output.find("info_season.json:1: warning: info_season is answered, but nobody asks for it; is season_info meant?"),
		Text::npos);
}

TEST_F(CodeMistakes, AConditionThatIsTheWrongWayRoundIsFound)
{
	constexpr const char *TEA = "client/store/Tea.cpp";
	RunWith(
		{
			{TEA, "void Tea::Pour()\n{", ""},
			{TEA, "\tif(pot)\n\t\treturn;\n\tpot->Empty();\n}\nvoid Tea::Drink()\n{",
				"what follows needs pot, and comes only without it: if(!pot)"},
			{TEA, "\tif(!cups.empty())\n\t\treturn;\n\tcups.front()->Fill();\n}\nvoid Tea::Cool()\n{",
				"what follows needs cups, and comes only when it is empty: if(cups.empty())"},
			{TEA, "\tif(!spoon)\n\t\tspoon->Stir();", "spoon is needed here, and there is none: if(spoon)"},
			{TEA, "\tif(kettle)\n\t\treturn;\n\tkettle = Boil();\n\tkettle->Whistle();\n}", ""},
			{TEA, "HANDLE(\"tea_take\", const MsgTea &msg)\n{", ""},
			{TEA, "\tif(!msg.code)\n\t\treturn;\n\tGameReward::ShowReward(BookRewards(msg.rewards));\n}",
				"the player would get this only when the server refuses: if(msg.code)"},
		},
		"tools/checks/guards.py");
}

TEST_F(CodeMistakes, ARedDotThatNeverShowsIsFound)
{
	constexpr const char *JAM = "sandbox/answers/DayJam.cpp", *TEA = "content/ui_shop/btnTea.yaml", *BUTTON = "content/ui_shop/btnJam.yaml";
	const Text gifts = Replace("content/ui_game_ui/shop.yaml", "dotName: gift_store", "dotName: presents");
	const Text captain = Replace("sandbox/answers/activities/Captain.cpp", "RED_DOT(\"captain\"", "RED_DOT(\"captains\"");
	const Text output = RunWith(
		{
			// The name of a request is none of a dot.
			{"content/lua_app/Cake.lua", "Rivu.NetSender.SendFishMsg(\"cake\", OnceOnly \"bake\", {})", ""},
			{"sandbox/answers/DayCake.cpp", "RED_DOT(\"bake\", const Account &account, double now) { return true; }",
				"no red dot shows bake: dotName: bake in the /dot of a button does"},
			{JAM, "RED_DOT(\"jam\", const Account &account, double now) { return true; }",
				"no red dot shows jam; is sweet_jam meant, which content/ui_shop/btnJam.yaml:2 shows?"},
			{BUTTON, "btnJam:", ""},
			{BUTTON, "  /dot: { GameRedDot: { dotName: sweet_jam } }", ""},
			{"client/store/Tea.cpp", "LOCAL_RED_DOT(\"green_tea\") { return true; }", ""},
			{"client/store/Tea.cpp", "GIFT(\"green_tee\") { NetSender::TakeTea(\"sweet_jam\"); }", "nobody counts for green_tee"},
			{TEA, "btnTea:\n  /icon: { Image: cup }", ""},
			{TEA, "  /dot: { GameRedDot: { dotName: charge } }",
				"charge is the dot of content/ui_lobby/btnCharge.yaml:7, and this button would show it, too: dotName: green_tea"},
			{"client/store/DockJam.cpp", "class DockCook : public Dock {\npublic:\n\tDockCook() : Dock(\"ui_shop\", \"btnCook\", Left) {}",
				""},
			{"client/store/DockJam.cpp", "\tvoid OnNotices() { SetVisible(GameNotify::GetNotify(\"month_card\")); }\n};",
				"it shows while there is a notice month_card, and its dot is charge: content/ui_shop/btnCook.yaml"},
			{"content/ui_shop/btnCook.yaml", "btnCook: { use: dock, /dot: { GameRedDot: { dotName: charge } } }", ""},
		},
		"tools/checks/dots.py");
	EXPECT_NE(output.find(gifts + ": error: nobody counts for presents"), Text::npos) << output;
	EXPECT_NE(output.find(captain + ": error: no red dot shows captains; is captain meant, which the tab of that event shows?"), Text::npos)
		<< output;
}

TEST_F(CodeMistakes, ANumberThatServersKnowIsFoundWhenItMoves)
{
	const Text skill = Replace("client/core/SkillId.h", "\t\tNBOMB = ", "\t\tCAKE,\n\t\tNBOMB = ");
	EXPECT_EQ(Run("tools/checks/items.py"), skill + ": error: CAKE needs the number by which servers know it: CAKE = ..\n");
}

TEST_F(CodeMistakes, AValueThatOutlivesThePlayerIsFound)
{
	EXPECT_EQ(Run("tools/checks/statics.py"), "");
	const Text flag = Replace("client/account/Mail.cpp", "namespace Rivu {\n", "namespace Rivu {\nstatic bool isShown = false;\n");
	EXPECT_NE(Run("tools/checks/statics.py").find(": error: isShown outlives the player: make it a PerPlayer<..>"), Text::npos) << flag;
}

TEST_F(CodeMistakes, AFunctionThatIsNotCalledAsItsAuthorExpectsIsFound)
{
	// One that calls its base makes no mistake of an older one that does not.
	Replace("client/slots/machines/candy_snow/ChristmasGameView.h", "public:\n", "public:\n\tvoid ProcessNormalGame() override;\n");
	Replace("client/slots/machines/candy_snow/ChristmasGameView.cpp", "REFLECT",
		"void ChristmasGameView::ProcessNormalGame() { MachineView::ProcessNormalGame(); }\n\nREFLECT");
	const Text awake = Replace("client/fish/gifts/ThreeDayGift.h", "\tvoid OnStart() override;\n",
		"\tvoid OnStart() override;\n\tvoid Awake();\n\tvoid OnShow();\n");
	const Text spin = Replace("client/slots/machines/lion_gold/RezivivEdodNormalGame.cpp", "\tReelGame::OnStartSpin();\n", "");
	const Text show = Replace("client/slots/machines/candy_snow/ChristmasNormalGame.h", "public:\n",
		"public:\n\tRoutine ShowAfterStops();\n");
	const Text month = Replace("client/fish/gifts/MemberMonth.cpp", "\tOfferWindow::OnStart();\n", "");
	const Text output = Run("tools/checks/overrides.py");
	EXPECT_EQ(output.find("ProcessNormalGame"), Text::npos) << output;
	EXPECT_NE(output.find("MemberMonth::OnStart has to call OfferWindow::OnStart, too"), Text::npos) << output << month;
	EXPECT_NE(output.find("nobody calls ShowAfterStops(); is ShowAfterStop() meant, which "), Text::npos) << output << show;
	EXPECT_NE(output.find("client/fish/gifts/ThreeDayGift.h:"), Text::npos) << awake;
	EXPECT_NE(output.find("nobody calls Awake(): the engine calls OnCreate"), Text::npos) << output;
	EXPECT_NE(output.find("nobody calls OnShow(); is OnShown() meant, which WindowBase calls?"), Text::npos) << output;
	EXPECT_NE(output.find("RezivivEdodNormalGame::OnStartSpin has to call ReelGame::OnStartSpin, too, as"), Text::npos) << output << spin;
}

TEST_F(CodeMistakes, AMachineThatWouldStandStillOrPlayByNoRulesIsFound)
{
	constexpr const char *VIEW = "client/slots/machines/candy_snow/CakeGame.cpp", *LOGIC = "sandbox/slots/CakeLogic.cpp";
	EXPECT_EQ(Run("tools/checks/machines.py"), "");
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
	RunWith(
		{
			{"sandbox/answers/Cake.cpp", "ANSWER(\"cake_take\") { Reply({{\"reward\", Account::ToJson({{CurrencyId::COINS, 5}})}}); }", ""},
			{CAKE, "Rivu.NetSender.SendFishMsg(\"cake\", \"info\")",
				"a call from Lua gives all values, and here are 2 of 3: SendFishMsg(cmd"},
			{CAKE, "dock:SetSecondsLeft(\"3600s\")", "SetSecondsLeft takes a number, and \"3600s\" is a text: int64_t seconds"},
			{CAKE, "Rivu.LuaUtils.ListenMessage(\"cake_take\", this.OnTaken)",
				"cake_take pays, and the player would read of it only later"},
		},
		"tools/checks/lua_calls.py");
}

TEST_F(CodeMistakes, ALongListTellsEachKindOfMistakeOnce)
{
	Text log;
	for(int i = 0; i < 12; ++i)
		log += "walks/cake" + to_string(i) + ".txt:3: error: walks/tea.txt has a picture tea-" + to_string(i) + ", too\n";
	EXPECT_EQ(Explain(log + "client/store/Cake.cpp:9:2: error: expected ';' after expression\n"),
		"client/store/Cake.cpp:9: expected ';' after expression\n"
		"walks/cake0.txt:3: walks/tea.txt has a picture tea-0, too (and 11 more like this)\n");
}

TEST_F(CodeMistakes, AnIncludeAgainstTheOrderOfModulesIsFound)
{
	EXPECT_EQ(Run("tools/checks/include_order.py"), "");
	// The cycles that this include closes are not told.
	const Text include = Replace("client/tables/Config.cpp", "#include \"client/",
		"#include \"client/account/Mail.h\"\n#include \"client/");
	EXPECT_EQ(Run("tools/checks/include_order.py"),
		include + ": client/tables may not use client/account: CMakeLists.txt tells the order of modules\n");

	const Text module = Replace("CMakeLists.txt", "module(client/tables client/assets)", "module(client/tables client/store)");
	NewFile("log") << Run("tools/checks/include_order.py");
	EXPECT_EQ(Run("tools/mistakes log"),
		module + ": client/tables uses client/store, which is declared further down: this line comes after that one\n");
}

TEST_F(CodeMistakes, AMissingIncludeIsNamed)
{
	EXPECT_EQ(Run("tools/checks/includes.py"), "");
	NewFile("client/store/Cake.h") << "class Cake : public WindowBase {\n\tvoid OnCake(int slices);\n};\n";
	NewFile("client/store/Cake.cpp")
		<< "#include \"Cake.h\"\nvoid Cake::OnCake() { GameReward::ShowReward({}); }\nHANDLE(\"cake_take\", const Json &msg) {}\n";
	EXPECT_EQ(Run("tools/checks/includes.py"),
		"client/store/Cake.cpp:2: GameReward is not known here: #include \"client/rewards/GameReward.h\"\n"
		"client/store/Cake.cpp:3: HANDLE is not known here: #include \"client/net/NetCenter.h\"\n");
}
