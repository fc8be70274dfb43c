-- The first script of the application. Pages and buttons find their tables in FishLua.insts.
FishLua = { insts = {} }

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
