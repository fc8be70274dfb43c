// Attacks by pages and template scripts from anywhere: none may block or end the game, fill its memory or harm another page.
#include "PageFixture.h"

#include "client/assets/Asset.h"
#include "client/core/EventCenter.h"
#include "client/script/Engine.h"
#include "tests/stage/Memory.h"

using namespace std;
using namespace Rivu;

namespace {
// The name becomes the end of the test's name, so it may hold only letters, digits and
// underscores; the script is the source of the page Attack.
struct Attack {
	const char *name;
	Text script;
};

// Measures what one script costs, from the end of the base's SetUp to the start of its TearDown,
// so the base's own loading and clearing up are left out.
struct Outside : PageFixture, testing::WithParamInterface<Attack> {
	void SetUp() override
	{
		PageFixture::SetUp();
		memoryBefore = ResidentMegabytes();
		begun = clock();
	}

	void TearDown() override
	{
		// The address sanitizer makes it slow to free what the script has allocated.
		constexpr double MAX_SECONDS = __has_feature(address_sanitizer) ? 30 : 4;
		constexpr int MAX_MEGABYTES = 300;
		// clock() counts processor time, so a script that spins fails here, while waiting for
		// other processes does not count.
		EXPECT_LT(double(clock() - begun) / CLOCKS_PER_SEC, MAX_SECONDS);
		// Taken before the base's TearDown resets the scripts, so memory that a script still holds
		// counts too.
		EXPECT_LT(ResidentMegabytes() - memoryBefore, MAX_MEGABYTES);
		PageFixture::TearDown();
	}

	int memoryBefore = 0;
	clock_t begun = 0;
};

// The page that must stay unharmed. It looks up most of its library functions only when the event
// comes, after the other script has had its chance to replace them. Two events with two arguments
// each make count 4; select and math.max give 2 each, pcall(error) gives false and the
// configuration gives the name, so the label reads "4 2 2 false Dolphin Regatta".
constexpr const char *GOOD = R"(
	local lua, count = Rivu.LuaUtils, 0
	function this.OnStart(node) this.node = node lua.ListenEvent("rain", this.OnRain) end
	function this.OnDestroy() lua.IgnoreEvent("rain", this.OnRain) end
	function this.OnRain(args)
		count = count + #args
		local told = { string.format("%d", count), select("#", 1, 2), math.max(1, 2),
			tostring(pcall(error)), Rivu.Config.Str("string_regatta") }
		FindPart(this.node, "", "Label").text = table.concat(told, " ")
	end
)";
}

// Both pages come from one bundle. The rest of the scene is what the scripts reach for: docks, a
// popup layer, a list with a row to copy and a button that can hold a function.
TEST_P(Outside, HarmsNobody)
{
	Publish({{"Good.lua.bytes", GOOD}, {"Attack.lua.bytes", GetParam().script}});
	Ref<Node> top = Show(R"(  /good: { Label: none, LuaComponent: app/Good }
  /docks: { DockManager: { right: right/* }, /right: { /1..2: { size: 0 } } }
  /popup: { Popup, pin: fill }
  /bad: { active: false, Label: none, LuaComponent: app/Attack,
    /list: { UIScrollView, size: 100, /row: { size: 10 } },
    /btn: { Button, size: 10 } }
)");

	// The good page gets its start before the bad one becomes active, so it is already listening
	// when the other script runs.
	App::RunFrame(0.01f);
	top->Find("bad")->SetActive(true);
	// Twenty frames let the work of each frame add up: the 0.9 seconds of EachFrame would make 18,
	// far above the 4 that TearDown allows without the sanitizer.
	for(int i = 0; i < 20; ++i)
		App::RunFrame(0.01f);
	// The bad scripts may listen to the same event: EachEvent adds 300 listeners of 0.2 seconds, a
	// minute for each trigger if nothing stopped them.
	for(const char *event : {"rain", "rain"})
		EventCenter::Trigger(event, {1, 2});

	// What is streamed here is evaluated only when the comparison fails, so the log is taken only
	// then.
	EXPECT_EQ(top->Find("good")->Get<Label>()->text, "4 2 2 false Dolphin Regatta") << [] {
		Text all;
		// Cut because a script may print very long lines; ManyLines prints a million characters at
		// a time.
		for(const Text &line : Log::TakeLines())
			all += line.substr(0, 300) + "\n";
		return all;
	}();
}

// The garbage collector has to traverse the whole table for each link of the chain.
static Text WeakChain(const char *made)
{
	// The argument is the expression that creates the weak table, so callers choose when its keys
	// become weak. Shuffled objects are linked key to value: a, b, c give weak[a] = b and weak[b]
	// = c. Only the first is held outside the table, so each other object lives only through the
	// one before it, and the random order keeps a pass over the table from simply following the
	// chain. The short-lived tables at the end keep the collector working.
	return "local meta = {} local weak = " + Text(made) + R"(
		local all = {}
		for i = 1, 60000 do all[i] = {} end
		for i = #all, 2, -1 do local j = math.random(i) all[i], all[j] = all[j], all[i] end
		for i = 2, #all do weak[all[i - 1]] = all[i] end
		first, kept, all = all[1], weak, nil
		for i = 1, 3000000 do local t = {} end)";
}

// Each entry runs as a test of its own with a fresh fixture. The scripts try endless loops, also
// in handlers and coroutines, single library calls that take very long, growing memory, deep or
// cyclic values, changes to shared tables and the end of shared nodes. A small script can ask for
// much: the loop of WideTable leaves 31 tables, but 2^30 paths lead to the innermost, so a copy
// that followed each path would reach it over a billion times.
INSTANTIATE_TEST_SUITE_P(Pages, Outside,
	testing::ValuesIn(vector<Attack>{
		{"Loop", "while true do end"},
		{"LoopWhenStarted", "function this.OnStart() while true do end end"},
		{"CaughtLoops", "while true do pcall(function() while true do end end) end"},
		{"CaughtByHandler", "xpcall(function() while true do end end, function() while true do end end)"},
		{"CaughtByRoutine", "while true do local r = coroutine.create(function() while true do end end) coroutine.resume(r) end"},
		{"ClosedLater", R"(
			local r = coroutine.create(function()
				local x <close> = setmetatable({}, { __close = function() while true do end end })
				while true do end
			end)
			Rivu.LuaUtils.ListenEvent('rain', function() coroutine.close(r) end)
			coroutine.resume(r)
		)"},
		{"CallsOfCallsInC", R"(
			local t = {}
			for i = 1, 200000 do t[i] = pcall end
			local f = string.rep
			while true do string.gsub(f('x', 100000), '.', string.upper) end
		)"},
		{"SortOfLongTexts", R"(
			local a, t = ('x'):rep(1000000), {}
			for i = 1, 40 do t[i] = a .. i end
			for i = 41, 100000 do t[i] = t[i % 40 + 1] end
			table.sort(t)
		)"},
		{"SortThatCalls", "local t = {} for i = 1, 3000000 do t[i] = i * 7919 % 1000003 end while true do table.sort(t, rawequal) end"},
		{"LongMove", "table.move({}, 1, 1 << 62, 2)"},
		{"LongInsert", "table.insert(setmetatable({}, { __len = function() return 1 << 62 end }), 1, 0)"},
		{"LongRepeat", "return ('').rep('', 1 << 62)"},
		{"LongPattern", "return ('a'):rep(3000):find('.-.-.-.-b')"},
		{"LongScript", "assert(load(('goto a '):rep(130000) .. '::a::'))"},
		{"EachFrame", "Beat.frame:Add(function() local t = os.clock() while os.clock() < t + 0.9 do end end)"},
		{"EachFrameCaught", "Beat.frame:Add(function() pcall(function() local t = os.clock() while os.clock() < t + 0.9 do end end) end)"},
		{"EachEvent", R"(
			for i = 1, 300 do
				Rivu.LuaUtils.ListenEvent('rain', function()
					local t = os.clock()
					while os.clock() < t + 0.2 do end
				end)
			end
		)"},
		{"NoCollector", "collectgarbage('stop')"},
		{"Fill", "local t = {} while true do t[#t + 1] = ('x'):rep(1000) .. #t end"},
		{"FillAndCatch", R"(
			t = {}
			local function fill() while true do t[#t + 1] = ('x'):rep(1000) .. #t end end
			for i = 1, 10 do pcall(fill) end
		)"},
		{"NearlyFill", "t = {} while collectgarbage('count') < 65200 do t[#t + 1] = ('x'):rep(1000) .. #t end"},
		{"DeepTable", "local t = {} for i = 1, 1000000 do t = { t } end this.t = t Rivu.LuaUtils.TriggerEvent('wind', { t })"},
		{"WideTable", "local t = {} for i = 1, 30 do t = { t, t } end Rivu.LuaUtils.TriggerEvent('wind', { t })"},
		{"DocumentInItself", R"(
			local d = ReadJson('{"a":1}')
			d.d = d
			Rivu.LuaUtils.TriggerEvent('wind', { d })
			Rivu.NetSender.SendFishMsg('game', 'x', { 'd', d })
		)"},
		{"ListInItself", R"(
			Rivu.LuaUtils.ListenEvent('wind', function(args)
				args[1] = args
				Rivu.LuaUtils.TriggerEvent('storm', args)
				Rivu.NetSender.SendFishMsg('game', 'x', { 'd', args })
			end)
			Rivu.LuaUtils.TriggerEvent('wind', { 1 })
		)"},
		{"WeakChain", WeakChain("setmetatable({}, { __mode = 'k' })")},
		{"WeakChainLater", WeakChain("setmetatable({}, meta) meta.__mode = 'k'")},
		{"WeakChainRaw", WeakChain("setmetatable({}, setmetatable(meta, {})) rawset(meta, '__mode', 'k') meta.__mode = 'k'")},
		{"DeepDocument", "ReadJson(('['):rep(120000) .. (']'):rep(120000))"},
		{"ForgottenLocal", "select, string, table, math, pcall, tostring, FindPart, Rivu, Beat = 2"},
		{"ChangedLibraries", R"(
			string.format, table.concat, math.max = nil, nil, nil
			Rivu.Config, Rivu.LuaUtils, Rivu.NetSender = nil
			_G.select = nil
		)"},
		{"ChangedByLoad", "load('string.format, select = nil')() require('string').format = nil load('return _G')().table.concat = nil"},
		{"ChangedBeneath", "string = nil string.format = nil"},
		{"ChangedMeta", R"(
			for _, t in ipairs { Rivu, _G, Rivu.NetSender, Rivu.NetSender.WrapFishMsg('a', 'b') } do
				pcall(function() getmetatable(t).__index = nil end)
			end
		)"},
		{"ClearedTables", "for name in pairs(FishLua.insts) do FishLua.insts[name] = nil end FishLua.insts = nil"},
		{"LongText", "function this.OnStart(n) FindPart(n, '', 'Label').text = ('word '):rep(100000) end"},
		{"ManyWindows", "for i = 1, 100000 do Rivu.Popup.Show('ui_base', 'message_box') end"},
		{"ManyBoxes", "for i = 1, 100000 do Rivu.MessageBox.Ask('Really?', function() end) end"},
		{"ManyTips", "for i = 1, 100000 do Rivu.MessageTip.Inst():Show('a', 2) end"},
		{"ManyRows", "function this.OnStart(n) FindPart(n, 'list', 'UIScrollView'):Copy(1000000000) end"},
		{"NestedActions", R"(
			function this.OnStart(n)
				local A = Rivu.GAction
				local a = A.DelayTime(0.1)
				for i = 1, 200000 do a = A.Sequence { a } end
				A.Run(n, a)
			end
		)"},
		{"NestedRepeats", R"(
			function this.OnStart(n)
				local A = Rivu.GAction
				local a = A.Show()
				for i = 1, 8 do a = A.Repeat(a, 4000000000) end
				A.Run(n, a)
			end
		)"},
		{"RepeatedNothing", "function this.OnStart(n) local A = Rivu.GAction A.Run(n, A.Repeat(A.DelayTime(0), 4000000000)) end"},
		{"ManyFrames", "function this.OnStart(n) local A = Rivu.GAction A.Run(n, A.Animate('f', 'atlas_icon', 'x', 2000000000, 0.1)) end"},
		{"ManyRecords", "t = {} while true do t[#t + 1] = Rivu.MsgHighVipBackStatus.DayInfo() end"},
		{"ManyDocks", "for i = 1, 1000000 do Rivu.DockManager.AddDock('ui_regatta', 'btnRegatta', 'Right', 2, false, 'app/Good') end"},
		{"ManyEvents", R"(
			Rivu.LuaUtils.ListenEvent('wind', function()
				Rivu.LuaUtils.TriggerEvent('wind', {})
				Rivu.LuaUtils.TriggerEvent('wind', {})
			end)
			Rivu.LuaUtils.TriggerEvent('wind', {})
		)"},
		{"ManyLines", "local s = ('x'):rep(1000000) while true do print(s) end"},
		{"LongFormat", "Rivu.Utils.GetStringFormat('{0,2000000000}', '1', '1')"},
		{"KeptByButtons", R"(
			function this.OnStart(n)
				local t = {}
				FindPart(n, 'btn', 'Button').onClick = function() return t end
				while true do t[#t + 1] = ('x'):rep(1000) .. #t end
			end
		)"},
		{"EndOfTheGame", "Destroy(Rivu.LuaUtils.inst)"},
		{"EndOfTheNode", "Destroy(Rivu.LuaUtils.inst.node) Rivu.LuaUtils.inst.node.active = false"},
		{"EndOfTheScene", "function this.OnStart(n) while n do last, n = n, n:Parent() end Destroy(last:Parent()) end"},
		{"NobodyThere", "Rivu.LuaUtils.inst = nil"},
		{"HiddenScene", R"(
			function this.OnStart(n)
				for i = 1, 20 do
					if n:Find(('../'):rep(i)) then last = n:Find(('../'):rep(i)) end
				end
			end
		)"},
	}),
	[](const auto &info) { return Text(info.param.name); });

using OutsideTemplates = StageFixture;

TEST_F(OutsideTemplates, ScriptsHarmNobody)
{
	// Some of these grow by doubling: t = t + "" + t takes the text from 2 characters to 4, 8 and
	// 16, past a billion after 30 passes, and a handler that posts its own event twice leaves two
	// for each one handled.
	const char *const SCRIPTS[] = {
		"while (true) { }",
		"OnStart() { while (true) { } }",
		"Deep(n) { Deep(n); } Deep(1);",
		"t = \"ab\"; while (true) { t = t + \"\" + t; }",
		"t = \"{0}{0}{0}{0}\"; while (true) { t = CS_Format(t, t); }",
		"CS_ListenEvent(wind, F); F() { CS_PostEvent(wind); CS_PostEvent(wind); } CS_PostEvent(wind);",
		"CS_ListenEvent(wind, F); F() { CS_TriggerEvent(wind); CS_TriggerEvent(wind); } CS_TriggerEvent(wind);",
		"for (i = 0; i < 100000; i = i + 1) { CS_Popup(ui_base, message_box); }",
		"l = CS_TemplateGetChild(UIScrollView, list); CS_CopyScrollViewItem(l, 1000000000);",
	};
	for(const char *script : SCRIPTS) {
		CpuBudget::Grant(0.1);
		clock_t begun = clock();

		Ref<Node> top = scene = stage.Show(R"(  /popup: { Popup, pin: fill }
  /bad: { size: 10, /list: { UIScrollView, size: 100, /row: { size: 10 } } }
)");
		Ref<Node> bad = top->Find("bad");
		// The engine is added and given its script while the node is inactive, so that it does not
		// start without one.
		bad->SetActive(false);
		Ref<Rivu::CS::Engine> engine = bad->Add<Rivu::CS::Engine>();
		engine->config = New<TextAsset>();
		engine->config->text = script;
		bad->SetActive(true);

		for(int i = 0; i < 30; ++i)
			App::RunFrame(0.01f);
		EXPECT_LE(top->Find("popup")->ChildCount(), 20) << script;
		DestroyNow(top);
		// The measured time includes destroying the scene and two more frames, so what a script
		// leaves behind counts as well.
		App::RunFrame(0.01f);
		App::RunFrame(0.01f);
		EXPECT_LT(clock() - begun, 2 * CLOCKS_PER_SEC) << script;
	}
	CpuBudget::Grant(1);
}
