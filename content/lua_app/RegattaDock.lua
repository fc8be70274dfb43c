-- The regatta's button. It is there while the regatta is, tells how long that will be, and has a dot when a prize waits.
function this.Awake(dock)
	this.hear = function(text)
		local info = ReadJson(text).result
		dock:SetVisible(#info.tasks > 0)
		if #info.tasks == 0 then return end
		dock:SetSecondsLeft(info.left)
		-- It is one of the events, too, although no server lists it.
		Rivu.Activity.Add("regatta", "string_regatta", "ui_regatta", "page", Rivu.Utils.GetServerNowTime() // 1000 + info.left)
		this.ShowDot(dock, info.tasks)
	end
	this.ask = function() Rivu.NetSender.SendFishMsg("activity_fish", "regatta", {}) end
	Rivu.LuaUtils.ListenMessage("activity_fish_regatta", this.hear)
	Rivu.LuaUtils.ListenEvent("NEXT_DAY_TRIGGER", this.ask)
	this.ask()
end

function this.OnShow(dock)
	FindPart(dock.go, "", "Button").onClick = function() Rivu.Popup.Show("ui_regatta", "regatta") end
	this.ShowDot(dock, this.tasks or {})
end

function this.OnTimeOver(dock) dock:Hide() end

function this.ShowDot(dock, tasks)
	this.tasks = tasks
	local waits = false
	for _, task in ipairs(tasks) do waits = waits or task.done >= task.target and not task.taken end
	Rivu.Activity.GetInfo("regatta").isDue = waits
	if not dock.go then return end
	-- It follows what the server notes about other buttons, and nothing is noted about this one.
	local dot = FindPart(dock.go, "dot", "GameRedDot")
	dot:IgnoreNotify()
	dot:SetDotVisible(waits)
end

function this.OnDestroy()
	Rivu.LuaUtils.IgnoreMessage("activity_fish_regatta", this.hear)
	Rivu.LuaUtils.IgnoreEvent("NEXT_DAY_TRIGGER", this.ask)
end
