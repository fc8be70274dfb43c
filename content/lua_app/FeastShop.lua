-- What the festival's cookies buy. There are so many of each a day.
local lua, Str = Rivu.LuaUtils, Rivu.Config.Str

function this.Awake(page)
	local info = Rivu.Activity.GetInfo("theme_exchange").data
	FindPart(page, "cookies/text", "Label").text = tostring(info.cookies)
	for i, prize in ipairs(info.list) do this.ShowPrize(page:Find("list/" .. i), prize, info.cookies) end
end

function this.ShowPrize(cell, prize, cookies)
	FindPart(cell, "icon", "Image").sprite = ThingPicture(prize.thing)
	local name, count = ThingName(prize.thing), prize.count > 1 and ThingCount(prize.thing, prize.count) or ""
	local isMoney = prize.thing == "user:chip" or prize.thing == "user:diamond"
	local what = count == "" and name or isMoney and count .. " " .. name:lower() or name .. " " .. count
	FindPart(cell, "count", "Label").text = count
	FindPart(cell, "name", "Label").text = name
	FindPart(cell, "left", "Label").text = Str("string_feast_left"):gsub("{0}", tostring(prize.left))
	FindPart(cell, "button/text", "Label").text = tostring(prize.price)
	cell:Find("button").active = prize.left > 0
	cell:Find("gone").active = prize.left <= 0
	SetClick(cell, "button", function()
		if cookies < prize.price then return Rivu.MessageTip.ShowText("string_feast_poor") end
		local question = Str("string_feast_buy"):gsub("{0}", tostring(prize.price)):gsub("{1}", what)
		Rivu.MessageBox.AskAbout(prize.thing, prize.count, question, function() lua.ThemeExchange(prize.id) end, "string_exchange")
	end)
end
