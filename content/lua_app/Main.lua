-- The first script of the application. Pages and buttons find their tables in FishLua.insts.
FishLua = { insts = {} }

-- The side buttons that scripts bring, by the screen on which they stand: bundle, template, column, rank, file.
local docks = {
	lobby = {
		{ "ui_regatta", "btnRegatta", "Right", 90, "app/RegattaDock" },
	},
}

-- The scene's own parts come first.
local function AddDocks()
	Soon(function()
		if not Rivu.DockManager.inst then return end
		for _, dock in ipairs(docks[Rivu.LuaUtils.CurrentScene()] or {}) do
			local bundle, template, column, rank, file = table.unpack(dock)
			Rivu.DockManager.AddDock(bundle, template, column, rank, false, file)
		end
	end)
end

-- Once, in the first hall; from then on each new scene is told.
function Main() AddDocks() end
function OnSceneLoaded() AddDocks() end
