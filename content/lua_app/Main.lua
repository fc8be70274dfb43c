-- The first script of the application. Pages and buttons find their tables in FishLua.insts.
FishLua = { insts = {} }

-- What these answers pay is told here, since the page that has asked may have gone. A page with a show of its own puts it into
-- `Shows` as long as it is there: Shows["activity_fish_captain"] = function(result) .. end
Shows = {}
local prizes = {
	"activity_fish_regatta_take", "activity_fish_theme_get_task_reward", "activity_fish_theme_exchange_reward", "activity_fish_captain",
	"game_second_anniversary_lottery_reward", "game_new_year_checkin_reward",
}
local function Tell(message, result)
	if (result.code or result.res_code) ~= 0 then
		-- The day may be another one by now.
		Rivu.MessageTip.ShowText("string_lingqushibai")
		return Rivu.NetSender.SendFishMsg("activity_fish", "update", {})
	end
	local show = Shows[message] or function() Rivu.LuaUtils.ShowReward(result.reward or result.rewards or result.res_reward) end
	show(result)
end

-- The side buttons that scripts bring, by the screen on which they stand: bundle, template, column, rank, file.
local docks = {
	lobby = {
		{ "ui_regatta", "btnRegatta", "Right", 90, "app/RegattaDock" },
	},
}

-- Once for each screen, when its own buttons are there.
local last
local function AddDocks()
	local manager = Rivu.DockManager.inst
	if not manager or manager == last then return end
	last = manager
	for _, dock in ipairs(docks[Rivu.LuaUtils.CurrentScene()] or {}) do
		local bundle, template, column, rank, file = table.unpack(dock)
		Rivu.DockManager.AddDock(bundle, template, column, rank, false, file)
	end
end

function OnSceneLoaded() Soon(AddDocks) end

-- Runs once, in the first hall. The services are there from the next frame on.
function Main()
	Soon(function()
		AddDocks()
		for _, message in ipairs(prizes) do
			Rivu.LuaUtils.ListenMessage(message, function(text) Tell(message, ReadJson(text).result) end)
		end
		-- A table gets its buttons when the server has told who sits there.
		Rivu.LuaUtils.ListenEvent("table_info", OnSceneLoaded)
	end)
end
