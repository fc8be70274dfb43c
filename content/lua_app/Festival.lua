-- The gifts of a festival: one a day, in their order.
local lua, net, Str = Rivu.LuaUtils, Rivu.NetSender, Rivu.Config.Str
local pictures = { ["user:chip"] = "moneybag", ["user:diamond"] = "diamond" }

function this.OnStart(page)
	this.page = page
	lua.ListenMessage("game_new_year_checkin_info", this.OnInfo)
	lua.ListenMessage("game_new_year_checkin_reward", this.Ask)
	FindPart(page, "anchor/btnCollect", "Button").onClick = this.Take
	this.Ask()
end

function this.OnDestroy()
	lua.IgnoreMessage("game_new_year_checkin_info", this.OnInfo)
	lua.IgnoreMessage("game_new_year_checkin_reward", this.Ask)
end

function this.Ask() net.SendFestivalCheckIn() end

function this.OnInfo(text)
	this.info = ReadJson(text).result
	for day, gift in ipairs(this.info.gifts) do this.ShowDay(this.page:Find("anchor/days/" .. day), day, gift) end
	this.page:Find("anchor/btnCollect").active = this.info.isDue
	this.page:Find("anchor/later").active = not this.info.isDue
	FindPart(this.page, "anchor/later/text", "Label").text = Str(this.info.goesOn and "string_three_days_next" or "string_yilingqu")
end

function this.ShowDay(cell, day, gift)
	local isTaken = day <= this.info.taken
	cell.active = true
	FindPart(cell, "day", "Label").text = tostring(day)
	FindPart(cell, "icon", "Image").sprite = pictures[gift.name] or "gift"
	FindPart(cell, "count", "Label").text = lua.MoneyFormat(gift.count, 9)
	cell:Find("special").active = day == #this.info.gifts
	cell:Find("today").active = this.info.isDue and day == this.info.taken + 1
	cell:Find("mask").active = isTaken
	cell:Find("check").active = isTaken
end

function this.Take() net.SendFestivalCheckInReward(this.info.taken + 1) end
