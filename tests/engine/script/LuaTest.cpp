#include "LuaState.h"

#include "Component.h"
#include "Texts.h"
#include "Ui.h"

#include <lua.hpp>
#include <random>
#include <regex>

using namespace std;

namespace {
struct Lua : testing::Test {
	// What the chunk returns.
	Box Eval(const Text &chunk, const Args &args = {})
	{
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
		return "";
	}

	map<Text, Text> files;
	Obj<LuaState> state = New<LuaState>([this](const Text &path) { return files.contains(path) ? optional(files[path]) : nullopt; });
};
}

TEST_F(Lua, ValuesComeBackAsTheyWent)
{
	Args list;
	list.Add(3);
	for(const Box &box : {Box(true), Box(7), Box(int64_t(9007199254740993)), Box(0.1), Box("text\0with zero"), Box(Vec3{1, 2, 3}), Box(list)})
		EXPECT_EQ(Eval("return ...", {box}), box) << box.ToText();
	EXPECT_EQ(Eval("return 6 / 2"), Box(3));
	EXPECT_EQ(Json::Of(Eval("return { name = 'Mia', scores = { 1, 2 }, { } }")).Dump(), "[[]]") << "a list has no names";
	EXPECT_EQ(Json::Of(Eval("return { scores = { 1, { x = 2 } } }")).Dump(), R"({"scores":[1,{"x":2}]})");
	// Lists and documents stay where they are.
	Json document = Json::Parse(R"({"items":[{"id":123456789012345678},{"id":2}]})");
	EXPECT_EQ(Eval("local d = ... d.count = #d.items local sum = 0 for _, item in ipairs(d.items) do sum = sum + item.id end return sum", {document}), Box(int64_t(123456789012345680)));
	EXPECT_EQ(document.At("count").As<int>(), 2);
	Eval("local l = ... l[1] = 'first' l[#l + 1] = 5", {Box(list)});
	EXPECT_EQ(list.At(0), Box("first"));
	EXPECT_EQ(list.Size(), 2);
	EXPECT_EQ(Error("local t = {} t[1] = t return t"), "expected a table that does not hold itself");
}

TEST_F(Lua, ObjectsAreWhatTheirClassesSay)
{
	Ref<Node> top = NewNode("top"), below = NewNode("below", top);
	Ref<Button> button = below->Add<Button>();
	Ref<Label> label = below->Add<Label>();
	Eval("top = ... label = FindPart(top, 'below', 'Label') label.text = 'Hello' label.node.active = false", {top});
	EXPECT_EQ(label->text, "Hello");
	EXPECT_FALSE(below->IsActive());
	EXPECT_EQ(Eval("local n = top:Find('below') return n == label.node and n.name .. top:ChildCount()"), Box("below1"));
	EXPECT_TRUE(Eval("return top:Find('nowhere')").IsNone());
	below->SetActive(true);
	Eval("pressed = 0 FindPart(top, 'below', 'Button').onClick = function() pressed = pressed + 1 end");
	button->Press();
	EXPECT_EQ(state->Get("pressed"), Box(1));
	EXPECT_NE(Error("label.txt = 'a'").find("Engine.Label has no txt"), Text::npos);
	EXPECT_NE(Error("label:Shout()").find("attempt to call a nil value"), Text::npos);
	// A method of one class is no use on another.
	EXPECT_NE(Error("top.ChildCount(label)").find("Engine.Label has no method ChildCount"), Text::npos);
	DestroyNow(top);
	EXPECT_EQ(Eval("return IsGone(label)"), Box(true));
	EXPECT_NE(Error("return label.text").find("the object was destroyed"), Text::npos);
}

TEST_F(Lua, TheSameFunctionIsTheSameCallback)
{
	state->Run("function F() end G = F H = function() end", "=test");
	Obj<LuaRef> f = state->Get("F").As<Obj<LuaRef>>();
	EXPECT_EQ(f, state->Get("G").As<Obj<LuaRef>>());
	EXPECT_NE(f, state->Get("H").As<Obj<LuaRef>>());
	EXPECT_FALSE(state->Call("Nothing.there"));
}

TEST_F(Lua, FilesAndModulesComeThroughTheLoader)
{
	files["app/Page"] = "this.name = require('app.Name')()\nfail()";
	files["app/Name"] = "return function() return 'Mia' end";
	EXPECT_EQ(Error("require 'app.nowhere'").find("app/nowhere") == Text::npos, false);
	try {
		state->RunFile("app/Page", "page = {} local this = page ");
		FAIL();
	}
	catch(const Engine::Error &e) {
		EXPECT_EQ(e.message, "app/Page:2: attempt to call a nil value (global 'fail')");
		EXPECT_NE(e.trace.find("app/Page"), Text::npos);
	}
	EXPECT_EQ(state->Get("page.name"), Box("Mia"));
	EXPECT_EQ(Eval("local j = require 'cjson' return j.encode { 1, 2 } .. tostring(require 'lpeg' ~= nil) .. tostring(require 'socket.core' ~= nil) .. tostring(require 'mime.core' ~= nil) .. tostring(require 'cjson.safe' ~= nil)"),
		Box("[1,2]truetruetruetrue"));
	// Nothing leads out of the game.
	EXPECT_EQ(Eval("return tostring(io) .. tostring(os.execute) .. tostring(os.exit) .. tostring(package.loadlib) .. tostring(debug.sethook) .. tostring(load(string.dump(function() end)))"), Box("nilnilnilnilnilnil"));
	EXPECT_EQ(LuaState::FindMistake("x = 1\ny = = 2", "a/b.lua"), "a/b.lua:2: unexpected symbol near '='");
}

// They are the library's own but for having an end.
TEST_F(Lua, PatternsFindWhatTheyAlwaysFind)
{
	static constexpr const char *TRY = R"(
		function Try(text, pattern)
			local told = {}
			local function tell(what, ...)
				local given = table.pack(...)
				for i = 1, given.n do given[i] = given[1] and tostring(given[i]) or "failed" end
				told[#told + 1] = what .. " " .. table.concat(given, ",")
			end
			tell("find", pcall(string.find, text, pattern, #text % 3 - 1))
			tell("match", pcall(string.match, text, pattern))
			tell("gmatch", pcall(function() for a, b in string.gmatch(text, pattern) do tell("each", true, a, b) end end))
			tell("text", pcall(string.gsub, text, pattern, "<%0%%%1>"))
			tell("table", pcall(string.gsub, text, pattern, { a = 1, b = false, ab = "x" }, 2))
			tell("function", pcall(string.gsub, text, pattern, function(a, b) return b or a == "a" and "A" end))
			return table.concat(told, "; ")
		end
	)";
	static constexpr const char *PIECES[] = {"a", "b", "ab", ".", "%a", "%D", "[ab]", "[^a]", "[b-d%s]", "[]x]", "*", "*", "+", "-", "?", "(", "(", ")", ")", "()", "%1", "%b()", "%f[%w]", "^", "$", "%", "["};
	unique_ptr<lua_State, void (*)(lua_State *)> L(luaL_newstate(), &lua_close);
	luaL_openlibs(L.get());
	ASSERT_FALSE(luaL_dostring(L.get(), TRY));
	state->Run(TRY, "=test");
	Obj<LuaRef> ours = state->Get("Try").As<Obj<LuaRef>>();
	mt19937 dice(7);
	for(int rounds = 0; rounds < 1000; ++rounds) {
		Text text, pattern;
		for(int count = int(dice() % 9); count > 0; --count)
			text += "aabbc1 (()"[dice() % 10];
		for(int count = int(dice() % 6); count >= 0; --count)
			pattern += PIECES[dice() % size(PIECES)];
		lua_getglobal(L.get(), "Try");
		lua_pushlstring(L.get(), text.data(), text.size());
		lua_pushlstring(L.get(), pattern.data(), pattern.size());
		lua_call(L.get(), 2, 1);
		Text found = ours->Call({text, pattern}).ToText();
		// The library forgives a parenthesis that is never closed, sometimes.
		if(Texts::Contains(found, "unfinished capture")) {
			lua_pop(L.get(), 1);
			continue;
		}
		// Errors stand where the library is written, which differs.
		auto words = [](const Text &told) { return regex_replace(told, regex(R"((\[string "..."\]|string):\d+: )"), ""); };
		ASSERT_EQ(words(found), words(lua_tostring(L.get(), -1))) << "\"" << text << "\" \"" << pattern << "\"";
		lua_pop(L.get(), 1);
	}
}

TEST_F(Lua, WhatKnowsNoEndIsEnded)
{
	state->steps = 200'000;
	for(const char *endless : {"while true do end", "while true do pcall(function() while true do end end) end", "while true do coroutine.wrap(function() while true do end end)() end",
			"while true do pcall(coroutine.wrap(function() while true do end end)) end", "xpcall(function() error('x') end, function() while true do end end)",
			"xpcall(function() while true do end end, function() while true do end end)", "local function slow() local x <close> = setmetatable({}, { __close = function() while true do end end }) while true do end end coroutine.wrap(slow)()",
			"local r = coroutine.create(function() local x <close> = setmetatable({}, { __close = function() while true do end end }) while true do end end) coroutine.resume(r) coroutine.close(r)",
			"local t = setmetatable({}, { __index = function(t, k) while true do end end }) return t.x",
			"return ('a'):rep(3000):find('.-.-.-.-b')", "while true do pcall(string.gsub, ('a'):rep(3000), '(.*)(.*)(.*)b', '') end",
			"table.move({}, 1, 1 << 62, 2)", "table.concat(setmetatable({}, { __index = function() return '' end }), '', 1, 1 << 62)",
			"local t = {} for i = 1, 60 do t = { t, t } end return require('cjson').encode(t)", "local t = {} for i = 1, 30 do t = { t, t } end return t"})
		EXPECT_THROW(Eval(endless), LimitError) << endless;
	EXPECT_NE(Error("setmetatable({}, { __gc = function() while true do end end })").find("cannot have __gc"), Text::npos);
	EXPECT_NE(Error("table.insert(setmetatable({}, { __len = function() return 1 << 62 end }), 1, 0)").find("__len"), Text::npos);
	EXPECT_EQ(Eval("return ('').rep('', 1 << 62)"), Box(""));
	for(const char *way : {"require('socket.core').sleep", "require('socket.core').tcp", "require('cjson').encode_max_depth", "require('cjson').new"})
		EXPECT_TRUE(Eval(Text("return ") + way).IsNone()) << way;
	EXPECT_EQ(Eval("local t = { 1, 2, 4 } table.insert(t, 3, 3) table.insert(t, 5) table.remove(t, 1) table.remove(t) return table.concat(t, ',') .. #table.move(t, 1, 3, 2)"), Box("2,3,44"));
	state->steps = 20'000'000;
	// Few steps can take long, too.
	clock_t begun = clock();
	for(const char *slow : {"local a, b = ('x'):rep(4000000), ('x'):rep(3999999) .. 'x' while true do if a < b then return end end", "local a = ('x'):rep(4000000) while true do a:upper() end",
			"local l = require 'lpeg' return l.P { 'S', S = l.P'a' * l.V'S' * 'b' + l.P'a' * l.V'S' * 'c' + 'a' }:match(('a'):rep(60))",
			"local l = require 'lpeg' local p = l.P'a' for i = 1, 6 do p = #(p ^ 0) * 'a' end return (p ^ 0):match(('a'):rep(3000))"})
		EXPECT_THROW(Eval(slow), LimitError) << slow;
	EXPECT_LT(clock() - begun, 12 * CLOCKS_PER_SEC);
	EXPECT_THROW(Eval("return ('x'):rep(5000000)"), Engine::Error);
	EXPECT_NE(Error("assert(load('return ' .. ('a or '):rep(800000) .. 'a'))").find("a shorter script"), Text::npos);
	EXPECT_NE(Error("ReadJson('[' .. ('[],'):rep(1300000) .. '[]]')").find("a shorter document"), Text::npos);
	EXPECT_EQ(Eval("local good, what = xpcall(function(a) error(a, 0) end, function(e) return e .. '!' end, 'so') return tostring(good) .. what"), Box("falseso!"));
	EXPECT_EQ(Eval("local next = coroutine.wrap(function(a) while true do a = coroutine.yield(a + 1) end end) return next(1) + next(5)"), Box(8));
	EXPECT_EQ(Eval("local l = require 'lpeg' local word = l.C(l.R'az' ^ 1) return l.match(l.Ct(word * (' ' * word) ^ 0), 'to the sea')[3] .. l.P { 'A', A = 'a' * l.V'A' + 'b' }:match 'aab'"), Box("sea4"));
	EXPECT_EQ(Eval("return tostring(getmetatable(require 'lpeg'.P(1))) .. tostring(getmetatable(setmetatable({}, { __metatable = 7 })))"), Box("nil7"));
	state->memory = state->Used() + (4 << 20);
	EXPECT_THROW(Eval("local t = {} while true do t[#t + 1] = ('x'):rep(1000) .. #t end"), LimitError);
	EXPECT_THROW(Eval("return ('x'):rep(1 << 40)"), Engine::Error);
	EXPECT_THROW(Eval("local function deep() return 1 + deep() end return deep()"), Engine::Error);
	EXPECT_EQ(Eval("return 1 + 1"), Box(2));
}
