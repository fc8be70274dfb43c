/*
 * Runs short Lua chunks in a LuaState and compares what comes back to C++. Eval wraps a chunk in a
 * global function and calls it, and Error does the same but returns the message of the exception.
 * The tests cover the exchange of values, engine objects, pages and modules, and then the limits
 * on time, memory and access. Globals set by one chunk remain for the next ones of the same test,
 * while locals end with the chunk.
 */
#include "engine/script/LuaState.h"

#include "engine/core/Texts.h"
#include "engine/scene/Component.h"
#include "engine/ui/AllWidgets.h"

#include <lua.hpp>
#include <random>
#include <regex>

using namespace std;

namespace {
struct Lua : testing::Test {
	// A test may leave a tiny or spent budget behind, which would stop the scripts of the next
	// one.
	void TearDown() override { CpuBudget::Grant(1); }

	Variant Eval(const Text &chunk, const Args &args = {})
	{
		// The arguments reach the chunk as "...", and its return value becomes the result.
		state->Run("function Test(...) " + chunk + " end", "=test");
		return state->Get("Test").As<Obj<LuaRef>>()->Call(args);
	}

	Text Error(const Text &chunk)
	{
		try {
			Eval(chunk);
		}
		catch(const Engine::Error &e) {
			return e.message;
		}
		// An empty text means that nothing was thrown, so a search for an expected message then
		// fails.
		return "";
	}

	// Declared before the state, whose reader looks into it: members are destroyed in reverse
	// order, so the map outlives its user.
	map<Text, Text> files;
	Obj<LuaState> state = New<LuaState>([this](const Text &path) { return files.contains(path) ? optional(files[path]) : nullopt; });
};
}

TEST_F(Lua, ValuesSurviveARoundTrip)
{
	// 9007199254740993 is 2^53 + 1, which a double cannot hold, so this whole number must not pass
	// through one.
	for(const Variant &value :
		{Variant(true), Variant(7), Variant(int64_t(9007199254740993)), Variant(0.1), Variant("text\0with zero"), Variant(Vec3{1, 2, 3})})
		EXPECT_EQ(Eval("return ...", {value}), value) << value.ToText();
	// Division gives a float in Lua, but the result must equal the whole number 3.
	EXPECT_EQ(Eval("return 6 / 2"), Variant(3));
	// The table has one list entry, the empty table, so name and scores are dropped.
	EXPECT_EQ(Json::FromValue(Eval("return { name = 'Mia', scores = { 1, 2 }, { } }")).Dump(), "[[]]") << "a list has no names";

	// Members are sorted by name, whatever their order in Lua.
	Json document = Json::Parse(R"({"zone":1,"items":[{"id":123456789012345678},{"id":2,"count":null}],"at":{"y":0.5,"x":"1"}})");
	// A null becomes nil, and a Lua table does not keep a field that is nil, so count is missing
	// here.
	constexpr const char *SORTED = R"({"at":{"x":"1","y":0.5},"items":[{"id":123456789012345678},{"id":2}],"zone":1})";
	EXPECT_EQ(Json::FromValue(Eval("return ...", {document})).Dump(), SORTED);
	EXPECT_EQ(Eval("return WriteJson(ReadJson(...))", {document.Dump()}), Variant(SORTED));

	// Scripts change copies of their arguments.
	EXPECT_EQ(Eval("local d, l = ... d.zone, l[1] = 2, 5 return d.zone + #l + l[1]", {document, Variant(Args{1, 2})}), Variant(9));
	// The script set its own zone to 2 and summed 2 + 2 + 5 = 9, while the document outside keeps
	// its 1.
	EXPECT_EQ(document.At("zone").As<int>(), 1);
	EXPECT_EQ(Error("local t = {} t[1] = t return t"), "expected a table that does not hold itself");
}

TEST_F(Lua, ObjectsHaveTheMembersOfTheirClasses)
{
	Ref<Node> top = NewNode("top");
	Ref<Node> below = NewNode("below", top);
	Ref<Button> button = below->Add<Button>();
	Ref<Label> label = below->Add<Label>();

	// Both top and label become globals, which the following chunks use.
	Eval("top = ... label = FindPart(top, 'below', 'Label') label.text = 'Hello' label.node.active = false", {top});
	EXPECT_EQ(label->text, "Hello");
	EXPECT_FALSE(below->IsActive());
	// The node found by name and the one reached through the label must compare as equal. The text
	// is then its name and the one child of top.
	EXPECT_EQ(Eval("local n = top:Find('below') return n == label.node and n.name .. top:ChildCount()"), Variant("below1"));
	EXPECT_TRUE(Eval("return top:Find('nowhere')").IsNone());

	below->SetActive(true);
	Eval("pressed = 0 FindPart(top, 'below', 'Button').onClick = function() pressed = pressed + 1 end");
	button->Press();
	EXPECT_EQ(state->Get("pressed"), Variant(1));

	EXPECT_NE(Error("label.txt = 'a'").find("Engine.Label has no txt"), Text::npos);
	EXPECT_NE(Error("return top.localPos.X").find("a vector has no X"), Text::npos);
	EXPECT_NE(Error("label:Shout()").find("attempt to call a nil value"), Text::npos);
	// A method doesn't accept an object of another class.
	EXPECT_NE(Error("top.ChildCount(label)").find("Engine.Label has no method ChildCount"), Text::npos);

	DestroyNow(top);
	// The Lua variable outlives the label. It can still be asked whether the object is gone, but
	// its members can no longer be read.
	EXPECT_EQ(Eval("return IsDestroyed(label)"), Variant(true));
	EXPECT_NE(Error("return label.text").find("the object was destroyed"), Text::npos);
}

TEST_F(Lua, TheSameFunctionIsTheSameCallback)
{
	state->Run("function F() end G = F H = function() end", "=test");
	// Equal references for the same function make it possible to find a callback again by
	// comparison.
	Obj<LuaRef> f = state->Get("F").As<Obj<LuaRef>>();
	EXPECT_EQ(f, state->Get("G").As<Obj<LuaRef>>());
	EXPECT_NE(f, state->Get("H").As<Obj<LuaRef>>());
	// A missing function is reported by false and not by an exception.
	EXPECT_FALSE(state->Call("Nothing.there"));
}

TEST_F(Lua, AMistakeInAPageTellsItsPlace)
{
	files["app/Page"] = "this.name = 'Mia'\nfail()";
	try {
		state->RunPage("app/Page", "page = {} local this = page ", Json::Object());
		FAIL();
	}
	catch(const Engine::Error &e) {
		EXPECT_EQ(e.message, "app/Page:2: attempt to call a nil value (global 'fail')");
		EXPECT_NE(e.trace.find("app/Page"), Text::npos);
	}
	EXPECT_EQ(LuaState::FindMistake("x = 1\ny = = 2", "a/b.lua"), "a/b.lua:2: unexpected symbol near '='");
}

// A page reads what all share, and changes only what is its own.
TEST_F(Lua, PagesHaveVariablesOfTheirOwn)
{
	state->Run("shared = 'all'", "=test");
	// Comes after the shared variable is set. From here on, what a page assigns must stay in the
	// page.
	state->Seal();
	// The page removes string.format and changes shared, but just for itself: it sees "all!",
	// while the last check still finds "all" and the function outside.
	files["app/Page"] = "name = 'Mia' string.format, shared = nil, shared .. given";
	Obj<LuaRef> page = state->RunPage("app/Page", "", {{"given", "!"}});
	EXPECT_EQ(state->Get("name", page), Variant("Mia"));
	EXPECT_EQ(state->Get("shared", page), Variant("all!"));
	EXPECT_EQ(Eval("return tostring(name) .. shared .. type(string.format)"), Variant("nilallfunction"));
}

TEST_F(Lua, ModulesAreReadOnceUntilTheyAreForgotten)
{
	files["app/Name"] = "return function() return 'Mia' end";
	EXPECT_EQ(Eval("return require('app.Name')()"), Variant("Mia"));
	// A changed file has no effect at first, since require returns the module it has already read.
	files["app/Name"] = "return function() return 'Tom' end";
	EXPECT_EQ(Eval("return require('app.Name')()"), Variant("Mia"));
	// Takes the start of module names, written with dots as in require, although files are looked
	// up with slashes.
	state->Forget("app.");
	EXPECT_EQ(Eval("return require('app.Name')()"), Variant("Tom"));
	EXPECT_NE(Error("require 'app.nowhere'").find("app/nowhere"), Text::npos);
}

TEST_F(Lua, ScriptsReachNothingOutsideTheGame)
{
	// The inner parentheses keep one value, because load would also return a message. Its entry
	// checks that compiled chunks are refused.
	for(const char *outside : {"io", "os.execute", "os.exit", "package", "debug.sethook", "load(string.dump(function() end))"})
		EXPECT_EQ(Eval("return tostring((" + Text(outside) + "))"), Variant("nil")) << outside;
}

// Text patterns work as in Lua's own library, but stop at a limit.
TEST_F(Lua, PatternsMatchLikeLua)
{
	// Runs one pattern through find, match, gmatch and three kinds of gsub, and joins the results
	// into one text. The start for find is -1, 0 or 1, depending on the length of the text.
	// table.pack keeps the count of results, so that a nil among them is not lost.
	static constexpr const char *TRY = R"(
		function Try(text, pattern)
			local results = {}
			local function record(what, ...)
				local given = table.pack(...)
				for i = 1, given.n do given[i] = given[1] and tostring(given[i]) or "failed" end
				results[#results + 1] = what .. " " .. table.concat(given, ",")
			end
			record("find", pcall(string.find, text, pattern, #text % 3 - 1))
			record("match", pcall(string.match, text, pattern))
			record("gmatch", pcall(function() for a, b in string.gmatch(text, pattern) do record("each", true, a, b) end end))
			record("text", pcall(string.gsub, text, pattern, "<%0%%%1>"))
			record("table", pcall(string.gsub, text, pattern, { a = 1, b = false, ab = "x" }, 2))
			record("function", pcall(string.gsub, text, pattern, function(a, b) return b or a == "a" and "A" end))
			return table.concat(results, "; ")
		end
	)";
	static constexpr const char *PIECES[] = {"a", "b", "ab", ".", "%a", "%D", "[ab]", "[^a]", "[b-d%s]", "[]x]", "*", "*", "+", "-", "?",
		"(", "(", ")", ")", "()", "%1", "%b()", "%f[%w]", "^", "$", "%", "["};

	// A plain interpreter with the standard libraries serves as the reference. It runs the same
	// Try as the guarded state.
	unique_ptr<lua_State, void (*)(lua_State *)> L(luaL_newstate(), &lua_close);
	luaL_openlibs(L.get());
	ASSERT_FALSE(luaL_dostring(L.get(), TRY));
	state->Run(TRY, "=test");
	Obj<LuaRef> ours = state->Get("Try").As<Obj<LuaRef>>();
	// The fixed seed gives the same thousand pairs in each run, so a failure can be repeated.
	mt19937 rng(7);

	for(int rounds = 0; rounds < 1000; ++rounds) {
		Text text, pattern;
		// Gives 0 to 8 characters, while the pattern below gets 1 to 6 pieces, as its loop
		// includes zero. Pieces are joined blindly, so many patterns are malformed on purpose.
		for(int count = int(rng() % 9); count > 0; --count)
			text += "aabbc1 (()"[rng() % 10];
		for(int count = int(rng() % 6); count >= 0; --count)
			pattern += PIECES[rng() % size(PIECES)];
		lua_getglobal(L.get(), "Try");
		lua_pushlstring(L.get(), text.data(), text.size());
		lua_pushlstring(L.get(), pattern.data(), pattern.size());
		lua_call(L.get(), 2, 1);
		Text found = ours->Call({text, pattern}).ToText();

		// Lua's own library sometimes accepts a parenthesis that is never closed.
		if(Texts::Contains(found, "unfinished capture")) {
			lua_pop(L.get(), 1);
			continue;
		}
		// Removes the positions in errors: they differ between the two libraries.
		auto words = [](const Text &results) { return regex_replace(results, regex(R"((\[string "..."\]|string):\d+: )"), ""); };
		ASSERT_EQ(words(found), words(lua_tostring(L.get(), -1))) << "\"" << text << "\" \"" << pattern << "\"";
		lua_pop(L.get(), 1);
	}
}

// Functions that are guarded against misuse, such as pcall, setmetatable and table.insert.
TEST_F(Lua, GuardedFunctionsWorkAsUsual)
{
	// Some results need a count. The nils at the end must survive: xpcall returns 4 values and
	// pcall 1, which makes 5. The coroutine gives 2 + 6 = 8. After the inserts and removals the
	// list is 2,3,4, and the move to place 2 makes it 4 long, hence "2,3,44". In the sort, b2
	// stays before b1 and a1 before a2, so entries that compare as equal must keep their order.
	const pair<Text, Variant> CASES[] = {
		{"local good, what = pcall(error, 'so', 0) return tostring(good) .. what", "falseso"},
		{"local good, what = xpcall(function(a) error(a, 0) end, function(e) return e .. '!' end, 'so') return tostring(good) .. what",
			"falseso!"},
		{"return select('#', xpcall(function(...) return ... end, error, 1, nil, nil)) + select('#', pcall(function() end))", 5},
		{R"(
			local next = coroutine.wrap(function(a)
				while true do
					local _, b = pcall(coroutine.yield, a + 1)
					a = b
				end
			end)
			return next(1) + next(5)
		)",
			8},
		{R"(
			local r = coroutine.create(error)
			local good, what = coroutine.resume(r, 'so')
			return tostring(good) .. what .. tostring(coroutine.close(r))
		)",
			"falsesotrue"},
		{R"(
			local t = { 1, 2, 4 }
			table.insert(t, 3, 3)
			table.insert(t, 5)
			table.remove(t, 1)
			table.remove(t)
			return table.concat(t, ',') .. #table.move(t, 1, 3, 2)
		)",
			"2,3,44"},
		{R"(
			local t = { 'b2', 'a1', 'c', 'b1', 'a2' }
			table.sort(t, function(a, b) return a:byte() > b:byte() end)
			local s = table.concat(t)
			table.sort(t)
			return s .. table.concat(t)
		)",
			"cb2b1a1a2a1a2b1b2c"},
		{"return ('ab'):rep(3, '-') .. ('').rep('', 1 << 62)", "ab-ab-ab"},
		{"return collectgarbage('count') > 10 and collectgarbage()", 0},
		{"return tostring(getmetatable('')) .. tostring(getmetatable(setmetatable({}, { __metatable = 7 })))", "nil7"},
	};

	for(const auto &[chunk, value] : CASES)
		EXPECT_EQ(Eval(chunk), value) << chunk;
}

TEST_F(Lua, EndlessScriptsAreStopped)
{
	// Includes calls that take long in few steps.
	constexpr const char *ENDLESS[] = {
		"while true do end",
		"while true do pcall(function() while true do end end) end",
		"while true do coroutine.wrap(function() while true do end end)() end",
		"while true do pcall(coroutine.wrap(function() while true do end end)) end",
		"xpcall(function() error('x') end, function() while true do end end)",
		"xpcall(function() while true do end end, function() while true do end end)",
		R"(
			local function slow()
				local x <close> = setmetatable({}, { __close = function() while true do end end })
				while true do end
			end
			coroutine.wrap(slow)()
		)",
		R"(
			local r = coroutine.create(function()
				local x <close> = setmetatable({}, { __close = function() while true do end end })
				while true do end
			end)
			coroutine.resume(r)
			coroutine.close(r)
		)",
		"local t = setmetatable({}, { __index = function(t, k) while true do end end }) return t.x",
		"return ('a'):rep(3000):find('.-.-.-.-b')",
		"while true do pcall(string.gsub, ('a'):rep(3000), '(.*)(.*)(.*)b', '') end",
		"table.concat(setmetatable({}, { __index = function() return '' end }), '', 1, 1 << 62)",
		"local a, b = ('x'):rep(1000000), ('x'):rep(999999) .. 'x' while true do if a < b then return end end",
		"local a = ('x'):rep(1000000) while true do a:upper() end",
		"local t = {} for i = 1, 1000000 do t[i] = i end while true do table.sort(t, rawequal) end",
		"while true do load('x = 1') end",
	};
	for(const char *endless : ENDLESS) {
		// A small budget keeps the test quick. It is granted anew for each script, since the one
		// before used it up.
		CpuBudget::Grant(0.02);
		clock_t begun = clock();
		// The error must get past whatever the script sets against it: pcall, message handlers,
		// coroutines and __close functions.
		EXPECT_THROW(Eval(endless), LimitError) << endless;
		// Half a second of processor time is far more than the budget. It catches single library
		// calls that run on without looking at the limit.
		EXPECT_LT(clock() - begun, CLOCKS_PER_SEC / 2) << endless;
	}
}

TEST_F(Lua, CallsThatCouldHangOrFillTheMemoryAreRefused)
{
	// The __mode entries change a table after it has become a metatable, and also after its own
	// metatable has lost __newindex, so a check in setmetatable alone would not do. The last entry
	// makes just 30 small tables, but each holds the one before twice: copied out as a tree, they
	// would be 2^30.
	const pair<Text, Text> REFUSED[] = {
		{"setmetatable({}, { __gc = function() while true do end end })", "cannot have __gc"},
		{"local m, o = {}, {} setmetatable(m, o) setmetatable({}, m) o.__newindex = nil m.__mode = 'k'", "cannot have __mode"},
		{"local m, o = {}, {} setmetatable({}, m) setmetatable(m, o) o.__newindex = nil m.__mode = 'k'", "cannot have __mode"},
		{"local m = {} setmetatable(m, m) m.__mode = 'k'", "cannot have __mode"},
		{R"(
			local m, o = {}, {}
			setmetatable(m, o)
			setmetatable(o, m)
			assert(not pcall(function() o.__mode = 'k' end))
			m.__mode = 'k'
		)",
			"cannot have __mode"},
		{"table.insert(setmetatable({}, { __len = function() return 1 << 62 end }), 1, 0)", "__len"},
		{"table.move({}, 1, 1 << 62, 2)", "fewer to move"},
		{"assert(load('return ' .. ('a or '):rep(200000) .. 'a'))", "a simpler script"},
		{"local a = ('a or '):rep(200000) ReadJson(a)", "a shorter document"},
		{"return ('x'):rep(40000)", "a shorter text"},
		{"local t = {} for i = 1, 30 do t = { t, t } end return t", "a smaller table"},
	};

	for(const auto &[chunk, why] : REFUSED) {
		// With a whole second for each, the expected reason has to come from the refusal and not
		// from a spent budget.
		CpuBudget::Grant(1);
		Text error = Error(chunk);
		EXPECT_NE(error.find(why), Text::npos) << chunk << ": " << error;
	}
}

TEST_F(Lua, AScriptThatUsesTooMuchMemoryOrStackIsEnded)
{
	CpuBudget::Grant(1);
	// Counted from what the state already uses, which leaves the script 4 MiB more.
	state->memoryLimit = state->UsedBytes() + (4 << 20);
	// Adding the length makes each text a new one, so that Lua has to store them all.
	EXPECT_THROW(Eval("local t = {} while true do t[#t + 1] = ('x'):rep(1000) .. #t end"), LimitError);
	EXPECT_THROW(Eval("return ('x'):rep(1 << 40)"), Engine::Error);
	EXPECT_THROW(Eval("local function deep() return 1 + deep() end return deep()"), Engine::Error);
	// The state must remain usable after scripts that failed for lack of memory or stack.
	EXPECT_EQ(Eval("return 1 + 1"), Variant(2));
}

TEST_F(Lua, MetatablesInherit)
{
	// The search for x goes from it to made, on to own and from there to base, which gives 3. With
	// y = 4 from made, and 1 because getmetatable returns the very table that was set, the sum is
	// 8.
	EXPECT_EQ(Eval(R"(
		local base, own, made = { x = 3 }, {}, { y = 4 }
		made.__index = made
		setmetatable(made, own)
		own.__index = base
		local it = setmetatable({}, made)
		return it.x + it.y + (getmetatable(made) == own and 1 or 0)
	)"),
		Variant(8));
}
