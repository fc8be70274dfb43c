-- How many cookies the player has earned in all, and what that opens.
local lua, Str = Rivu.LuaUtils, Rivu.Config.Str

function this.Awake(page)
	local info = Rivu.Activity.GetInfo("theme_schedule").data
	FindPart(page, "earned", "Label").text = Str("string_feast_earned"):gsub("{0}", tostring(info.earned))
	-- The presents stand at even distances, whatever they need: the first one half a distance from the bar's end.
	local before, filled = 0, 0
	for i, step in ipairs(info.list) do
		local part = math.min(math.max((info.earned - before) / (step.need - before), 0), 1)
		filled = filled + part * (i == 1 and 0.5 or 1) / #info.list
		local place = page:Find("list/" .. i)
		place:Find("next").active = before <= info.earned and info.earned < step.need
		this.ShowStep(place, step, info.earned)
		before = step.need
	end
	FindPart(page, "bar/fill", "Image").fillAmount = info.earned >= before and 1 or filled
end

function this.ShowStep(place, step, earned)
	local isReady = earned >= step.need and not step.taken
	FindPart(place, "need", "Label").text = tostring(step.need)
	FindPart(place, "card/coins", "Label").text = lua.MoneyFormat(step.coins, 9)
	place:Find("card/ready").active = isReady
	place:Find("card/dot").active = isReady
	place:Find("cookie/reached").active = earned >= step.need
	FindPart(place, "card/gift", "Animator"):Play(isReady and "beat" or "wait")
	place:Find("taken").active = step.taken
	SetClick(place, "", function()
		if isReady then lua.ThemeGet(step.id) end
	end)
end
