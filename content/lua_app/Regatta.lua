-- The page of the regatta: three tasks, each with a prize, and a film about it. An example for pages in Lua.
local lua, Str = Rivu.LuaUtils, Rivu.Config.Str

function this.OnStart(page)
	this.page = page
	lua.ListenMessage("activity_fish_regatta", this.OnInfo)
	lua.ListenMessage("activity_fish_regatta_take", this.Ask)
	this.Ask()
	FindPart(page, "anchor/board/film", "Button").onClick = this.OnFilm
	FindPart(page, "anchor/board/btnRules", "Button").onClick = function() Rivu.Popup.Show("ui_regatta", "rules") end
end

function this.OnDestroy()
	lua.IgnoreMessage("activity_fish_regatta", this.OnInfo)
	lua.IgnoreMessage("activity_fish_regatta_take", this.Ask)
end

function this.Ask() Rivu.NetSender.SendFishMsg("activity_fish", "regatta", {}) end

function this.OnInfo(text)
	local info = ReadJson(text).result
	local left = lua.CalcLeftTime(tostring(Rivu.Utils.GetServerNowTime() // 1000 + info.left))
	FindPart(this.page, "anchor/board/left/time", "Label").text = left:match("%S.*") or ""
	for i, task in ipairs(info.tasks) do this.ShowTask(this.page:Find("anchor/board/list/" .. i), task) end
end

function this.ShowTask(row, task)
	local isDone = task.done >= task.target
	row.active = true
	FindPart(row, "art/icon", "Image").sprite = task.icon
	FindPart(row, "name", "Label").text = Str(task.name)
	FindPart(row, "process/fill", "Image").fillAmount = math.min(task.done / task.target, 1)
	FindPart(row, "process/text", "Label").text = string.format("%d / %d", math.min(task.done, task.target), task.target)
	FindPart(row, "pay/text", "Label").text = lua.MoneyFormat(task.prize, 9)
	row:Find("button").active = isDone and not task.taken
	row:Find("taken").active = task.taken
	SetClick(row, "button", function()
		Rivu.NetSender.SendFishMsg("activity_fish", OnceOnly "regatta_take", { "id", task.id })
	end)
end

function this.OnFilm()
	local film = Rivu.Popup.Show("ui_regatta", "film")
	if film then FindPart(film, "", "PlayMovie"):PlayFunc() end
end
