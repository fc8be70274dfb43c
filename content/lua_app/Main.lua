-- The first script of the application. Pages and buttons find their tables in FishLua.insts.
FishLua = { insts = {} }

-- Makes a page that takes one prize at a time, and shows what the answer to that has paid. Another page may have asked for it.
function TakesPrizes(page, message)
	local function OnPrize(text)
		local result, asked = ReadJson(text).result, page.asked
		page.asked = nil
		if asked and result.code == 0 then Rivu.LuaUtils.ShowReward(result.reward) end
	end
	function page.OnStart() Rivu.LuaUtils.ListenMessage(message, OnPrize) end
	function page.OnDestroy() Rivu.LuaUtils.IgnoreMessage(message, OnPrize) end
	function page.Take(ask, id)
		if page.asked then return end
		page.asked = true
		ask(id)
	end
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
		-- A table gets its buttons when the server has told who sits there.
		Rivu.LuaUtils.ListenEvent("table_info", OnSceneLoaded)
	end)
end
