/*
 * Publishes a few Lua pages before each test and gives tests the means to run chunks and to read
 * what was told. Pages and chunks share one Lua state, and so the same global text.
 */
#pragma once

#include "PageFixture.h"

// Some pages, which tell what happens to them.
struct LuaFixture : PageFixture {
	void SetUp() override
	{
		PageFixture::SetUp();
		Publish({
			{"Page.lua.bytes", R"(
				function this.OnStart(node) Tell('start ' .. node.name) end
				function this.OnDestroy() Tell('end') end
			)"},
			{"Dock.lua.bytes", R"(
				function this.Awake(dock)
					Tell('awake')
					dock:SetVisible(true)
					dock:SetSecondsLeft(2)
				end
				function this.OnShow(dock) Tell(dock.go.name) end
				function this.OnTimeOver(dock)
					Tell('over')
					dock:Hide()
				end
			)"},
			{"Endless.lua.bytes", R"(
				function this.OnStart()
					Rivu.LuaUtils.ListenEvent('rain', function() Tell('never') end)
					while true do end
				end
				function this.OnDisable() Tell('never') end
			)"},
			{"Broken.lua.bytes", R"(
				function this.OnStart() Tell('never') end
				nothing.there = 1
			)"},
		});

		// Tell joins with "..", which takes strings and numbers but fails on nil and booleans, so
		// those go through tostring first.
		Run("told = '' function Tell(word) told = told .. word .. ' ' end");
	}

	// After "=" Lua shows the name in errors just as it is.
	void Run(const Text &chunk) { Rivu::LuaUtils::State().Run(chunk, "=test"); }

	Text TakeOutput()
	{
		Text output = Rivu::LuaUtils::State().Get("told").ToText();
		Run("told = ''");
		return output;
	}

	bool IsLogged(const Text &words)
	{
		return std::ranges::any_of(Log::TakeLines(), [&](const Text &line) { return Texts::Contains(line, words); });
	}
};
