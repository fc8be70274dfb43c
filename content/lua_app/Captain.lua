-- Once a day each: a die and a wheel that multiply some coins.
local lua = Rivu.LuaUtils

function this.OnStart(page)
	this.page = page
	Shows["activity_fish_captain"] = this.OnPlayed
	lua.ListenEvent("evt_update_activity", this.Show)
	for _, game in ipairs { "die", "wheel" } do
		FindPart(page, game .. "/btnGet", "Button").onClick = function() Rivu.NetSender.SendFishMsg("activity_fish", OnceOnly "captain", { "game", game }) end
	end
	-- The slots hall has free coins of its own, which do not count here.
	page:Find("free/marks/btnCoins").active = not Rivu.Me.isInSlotsHall
	this.Show()
end

function this.OnDestroy()
	Shows["activity_fish_captain"] = nil
	lua.IgnoreEvent("evt_update_activity", this.Show)
end

function this.Show()
	local activity = Rivu.Activity.GetInfo("captain")
	for _, game in ipairs { "die", "wheel" } do
		local card, info = this.page:Find(game), activity and activity.data
		FindPart(card, "base/text", "Label").text = info and lua.MoneyFormat(info.base, 9) .. " x ?" or ""
		card:Find("btnGet").active = info ~= nil and info[game]
		card:Find("done").active = not (info and info[game])
	end
end

-- He has tapped for it already, and sees it thrown.
function this.OnPlayed(result)
	local isDie = result.game == "die"
	local window = Rivu.Popup.Show("ui_warcraft", isDie and "warcraft_dice" or "roulette")
	if not window then return end
	local game = FindPart(window, "", isDie and "WarcraftDiceSetData" or "WarcraftFreeCoinRouletteSetData")
	if isDie then game:Init(result.factor, result.base) else game:InitData(result.factor, result.base) end
	local relic = result.artifact_addition
	if relic then game:SetRelic(Rivu.Config.GetItemId(relic.itemId), relic.ratio) end
	if isDie then game:OnBtnYaoShai() else game:StartRotate() end
end
