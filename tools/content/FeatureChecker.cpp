#include "FeatureChecker.h"

#include "ProjectFiles.h"
#include "WordSearch.h"
#include "client/core/ItemId.h"
#include "client/core/SkillId.h"
#include "client/messages/paid/Delivery.h"
#include "client/tables/FishTables.h"
#include "client/tables/Items.h"
#include "client/tables/Products.h"
#include "client/tables/ScriptWeapons.h"
#include "client/tables/Tasks.h"
#include "client/tables/Weapons.h"
#include "engine/scene/Time.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"
#include "sandbox/shared/Cashier.h"
#include "sandbox/table/TableRoom.h"

using namespace std;

namespace Rivu {
using namespace ProjectFiles;

namespace {
	// What the sandbox answers to a new player.
	Json AnswerTo(const Text &action, const Json &params = Json::Object(), const Text &service = "game")
	{
		constexpr float ANSWER_SECONDS = 0.1f;
		Json result;
		const Obj<Sandbox> server = New<Sandbox>("", [&](const Json &message) {
			if(message.At("result").At("action").ToText() == action)
				result = message.At("result");
		});
		server->Ask(service, action, params);
		Time::Advance(ANSWER_SECONDS);
		server->Update();
		return result;
	}

	// Whether the text has the letters of the other one in their order, whatever stands between them.
	bool HasLettersOf(const Text &text, const Text &other)
	{
		size_t found = 0;
		for(char letter : text)
			found += found < other.size() && letter == other[found];
		return found == other.size();
	}
}

void FeatureChecker::CheckEvents()
{
	const Text file = "content/config/cj_activity";
	const Json events = ReadJson(file);
	static const regex LISTED(R"-(\blist\.Add\w*\("(\w+)")-");
	const Text lists = "sandbox/answers/activities/Activities.cpp",
			   listing = Read(lists) + Read("sandbox/answers/activities/CookieFeast.h");
	EachPlace(mistakes, lists, LISTED, [&](const smatch &listed, ptrdiff_t) {
		// The server names Captain's template itself.
		const Text id = listed.str(1);
		mistakes.Expect(events.Has(id) || id == "captain", lists, listed.str(), file + " has no line for " + id + ": no tab would show it");
	});

	for(const auto &[id, event] : Members(events)) {
		const Text place = Quoted(id);
		auto expect = [&](bool isGood, const Text &what) { mistakes.Expect(isGood, file, place, what); };
		const Text bundle = event.At("bundle").ToText();
		const Text page = event.At("prefab").ToText();
		const Text name = event.At("name").ToText();

		for(const char *needed : {"bundle", "prefab"})
			expect(event.Has(needed), id + " has no " + Quoted(needed));
		expect(bundle.empty() || page.empty() || names.IsTemplate(bundle, page), "there is no template " + bundle + "/" + page);
		// Other lines with the same name, such as a red dot's, list no event.
		expect(Texts::Contains(listing, Quoted(id)) || names.code.scriptLiterals.contains(id), lists + " does not list " + id);
		expect(names.HasTextKey(name), name.empty() ? id + " has no name" : "there is no text " + name);
		for(const auto &[member, value] : Members(event))
			mistakes.Expect(names.IsQuotedInCode(member) || member == "bi", file, Quoted(member), "nobody reads " + member);
	}
}

void FeatureChecker::CheckEventPages()
{
	map<Text, Json> sent;
	for(const char *list : {"update", "get_theme_info"}) {
		for(const Json &event : Items(AnswerTo(list, Json::Object(), "activity_fish").At("info")))
			sent[event.At("Id").ToText()] = event.At("info");
	}

	static const regex DATA(R"-(\blocal (\w+) = Rivu\.Activity\.GetInfo\("(\w+)"\)\.data\b)-");
	EachFile(Paths::Root() + "content/lua_app", {".lua"}, [&](const filesystem::path &path) {
		const Text file = path.string().substr(Paths::Root().size());
		const Text text = Read(file);
		EachMatch(text, DATA, [&](const smatch &data) {
			const Text event = data[2];
			if(Members(sent[event]).IsEmpty())
				return;
			Text known;
			for(const auto &[name, value] : Members(sent[event]))
				known += (known.empty() ? "" : ", ") + name;
			EachMatch(text, regex("\\b" + data.str(1) + "\\.(\\w+)"), [&](const smatch &member) {
				mistakes.Expect(sent[event].Has(member.str(1)), file, member.str(),
					"the page of " + event + " gets no " + member.str(1) + ", but " + known);
			});
		});
	});
}

void FeatureChecker::CheckGoods()
{
	for(const Text &id : Config::products.rows.Keys()) {
		mistakes.Expect(Delivery::HasHandler(id), "content/config/ct_store", RowOf(id), "nobody delivers " + Config::DeliveryOf(id));
		mistakes.Expect(Config::GetProduct(id)->price > 0, "content/config/ct_store", RowOf(id), id + " has no price");
	}

	map<Text, int32_t> shelves;
	for(int32_t id : Config::storeConfigs.rows.Keys()) {
		const Obj<Config::ConfigShop> goods = Config::GetStoreConfig(id);
		auto expect = [&](bool isGood, const Text &what) {
			mistakes.Expect(isGood, "content/config/ct_slots_store", RowOf(to_string(id)), what);
		};
		expect(goods->price > 0, to_string(id) + " has no price");
		const auto [first, isNew] = shelves.emplace(goods->product, id);
		expect(isNew || goods->product.empty(),
			goods->product + " is the product of row " + to_string(first->second) + ", too: each row needs its own in ct_store");
	}

	CheckShelves();
	CheckDollars();
	for(int32_t id : Config::items.rows.Keys()) {
		const ServerItemId serveId = Config::GetServeId(id);
		const Text own = "content/config/ct_item", slots = "content/config/ct_slots_item";
		mistakes.Expect(!int(serveId) || serveId == ItemId::ToServer(id), Texts::Contains(Read(own), RowOf(to_string(id))) ? own : slots,
			RowOf(to_string(id)),
			"its serve_id is " + ItemId::ServerText(id) + ", not " + to_string(int(serveId)) + ": rewards would not find it");
	}

	for(const Text &when : Config::giftConfig.rows.Keys()) {
		for(const Text &offer : Config::GetGiftConfig(when)->gifts)
			mistakes.Expect(names.IsQuotedAnywhere(offer), "content/config/ct_slots_exposure_gift", offer, "nobody offers " + offer);
	}
}

// All goods on a shelf are of its type, and give as much for the money; what more they give is the bonus.
void FeatureChecker::CheckShelves()
{
	constexpr double GREATEST_BONUS = 5;
	const auto unitsOf = [](const Config::ConfigShop &goods) { return goods.price > 0 ? double(goods.number) / goods.price : 0; };
	map<int32_t, map<double, int>> counts;
	for(int32_t id : Config::storeConfigs.rows.Keys())
		++counts[Config::GetStoreConfig(id)->shop_type][unitsOf(*Config::GetStoreConfig(id))];

	for(int32_t id : Config::storeConfigs.rows.Keys()) {
		const Obj<Config::ConfigShop> goods = Config::GetStoreConfig(id);
		const auto expect = [&](bool isGood, const Text &what) {
			mistakes.Expect(isGood, "content/config/ct_slots_store", RowOf(to_string(id)), what);
		};
		expect(goods->goods_type == goods->shop_type,
			"its goods_type is " + to_string(goods->goods_type) + ", and it stands on shelf " + to_string(goods->shop_type));
		expect(goods->percent <= GREATEST_BONUS, "baifenbi is a part, 0.25 for 25 %, and not " + Json(goods->percent).ToText());
		const double usual = ranges::max_element(counts[goods->shop_type], {}, [](const auto &count) { return count.second; })->first;
		expect(goods->shop_type == Config::ConfigShop::PACKS || unitsOf(*goods) == usual,
			"it gives " + to_string(goods->number) + " for " + Json(goods->price).ToText() + ", and the shelf's other goods " +
				Json(usual).ToText() + " for 1");
	}
}

// Prices in dollars follow the others.
void FeatureChecker::CheckDollars()
{
	constexpr double DOLLARS = 0.154, NEARLY = 0.2;
	const Text file = "content/config/ct_store3";
	const Config::RawTable table("ct_store3", Read(file));
	for(const Config::RowReader &row : table.Rows()) {
		const Text id(row.Cells()[0]);
		double price = 0;
		row.Read("zw_price", price);
		const Obj<Config::ProductConf> product = Config::GetProduct(id);
		const double expected = product ? DOLLARS * product->price : price;
		mistakes.Expect(abs(price - expected) <= NEARLY * expected, file, RowOf(id),
			id + " costs " + Json(price).ToText() + " dollars here, and ct_store says " + (product ? Json(product->price).ToText() : "") +
				", which is about " + Json(round(100 * expected) / 100).ToText());
	}
}

// Some goods are on sale only at times, which the source of their seller decides. The table's first rows are for servers elsewhere.
void FeatureChecker::CheckSellers()
{
	const Text file = "content/config/ct_store";
	const Text table = Read(file);
	const size_t ownGoods = table.find("\n# The sandbox sells these.");
	mistakes.Expect(ownGoods != Text::npos, file, "", "no comment tells any more where the goods begin that the sandbox sells");

	const Obj<Sandbox> server = New<Sandbox>();
	for(const Text &id : Config::products.rows.Keys()) {
		const double price = Config::GetProduct(id)->price;
		if(const optional<Goods> goods = server->Feature<Cashier>().FindGoods(id)) {
			mistakes.Expect(double(goods->price) == price, file, RowOf(id),
				id + " costs " + Json(price).ToText() + " here, and its seller in sandbox/ asks for " + to_string(goods->price));
			const bool isForMoney = Config::GetProduct(id)->prodType == Config::ProductConf::MONEY;
			mistakes.Expect(isForMoney == (goods->currency == Goods::MONEY), file, RowOf(id),
				id +
					(isForMoney ? " costs money here (1), and its seller in sandbox/ asks for coupons (2)"
								: " costs coupons here (2), and its seller in sandbox/ asks for money (1)"));
		}
		else {
			mistakes.Expect(table.find(RowOf(id)) < ownGoods || HasSeller(id), file, RowOf(id),
				"nobody sells " + id + ": a SELLER(..) in sandbox/ describes it, or a row of ct_slots_store names it");
		}
	}
}

bool FeatureChecker::HasSeller(const Text &id) const
{
	static const regex REGISTERED(R"(\n\s*SELLER\()");
	if(Config::storeConfigs.FindIf([&](const Config::ConfigShop &goods) { return goods.product == id; }))
		return true;
	// Code may add the last digit: "QX28_GIFT_LEVEL_UP_0" + to_string(level)
	for(const Text &word : {id, id.substr(0, id.size() - 1)}) {
		const auto places = names.code.mentions.find(word);
		if(places != names.code.mentions.end() && ranges::any_of(places->second, [](const CodeNames::Mention &place) {
			   return regex_search(Files::ReadBytes(place.file), REGISTERED);
		   }))
			return true;
	}
	return false;
}

// The game finds these templates by a number, so that no other file has their names.
void FeatureChecker::CheckNumberedTemplates()
{
	const auto fileOf = [](Text form, const Text &number) { return "content/" + form.replace(form.find('*'), 1, number) + ".yaml"; };

	const struct {
		Text table;
		vector<Text> templates;
	} rows[] = {
		{"ct_paotai", {"ui_cannon/cannon_*", "ui_weapon/cannon_*"}},
		{"ct_wing", {"ui_wing/1*"}},
		{"ct_experssion", {"ui_game/expression_*"}},
	};

	for(const auto &[name, templates] : rows) {
		const Text file = "content/config/" + name;
		const Config::RawTable table(name, Read(file));
		for(const Config::RowReader &row : table.Rows()) {
			const Text number(row.Cells()[0]);
			for(const Text &form : templates) {
				const Text needed = fileOf(form, number);
				mistakes.Expect(Files::Exists(Paths::Root() + needed), file, RowOf(number), "there is no " + needed);
			}
		}
	}

	const struct {
		Text form;
		int first, last;
	} families[] = {
		{"ui_artifact/artifact_*", ItemId::RELIC_BELL, ItemId::RELIC_WING},
		{"ui_artifact/effect_*", ItemId::RELIC_BELL, ItemId::RELIC_WING},
		{"ui_cannon/laser_*", SkillId::LASER1, SkillId::LASER4},
	};

	for(const auto &[form, first, last] : families) {
		for(int number = first; number <= last; ++number) {
			const Text needed = fileOf(form, to_string(number));
			mistakes.Expect(Files::Exists(Paths::Root() + needed), needed, "",
				"the game looks for it by its number, and there is no such file");
		}
	}
}

void FeatureChecker::CheckNamedNumbers()
{
	const struct {
		const char *header, *table;
		function<bool(int)> hasRow;
	} families[] = {
		{"FishKind", "ct_fish", [](int id) { return bool(Config::fishes.Get(id)); }},
		{"CannonLevel", "ct_weapon", [](int id) { return bool(Config::weapons.Get(id)); }},
		{"SkinId", "ct_paotai", [](int id) { return bool(Config::paotais.Get(id)); }},
		{"SkillId", "ct_skill", [](int id) { return !id || Config::skills.Get(id); }},
	};

	for(const auto &[header, table, hasRow] : families) {
		const SourceCode code(Paths::Root() + "client/core/" + header + ".h");
		for(size_t i = 1; i + 1 < code.tokens.size(); ++i) {
			const optional<int> id = code.IsSign(i, "=") ? Texts::ParseInt32(code.At(i + 1).text) : nullopt;
			if(id && !hasRow(*id))
				mistakes.Report(code, i - 1, Text("content/config/") + table + " has no row for " + to_string(*id));
		}
	}
}

// The windows show those cannons and wings that the sandbox lists.
void FeatureChecker::CheckShownSkins()
{
	const Text source = "sandbox/answers/collection/GameConfig.cpp";
	for(const auto &[list, table] : {pair<Text, Text>{"display_gun_crg", "ct_paotai"}, {"display_wing", "ct_wing"}}) {
		set<Text> rows, listed;
		const Config::RawTable known(table, Read("content/config/" + table));
		for(const Config::RowReader &row : known.Rows())
			rows.insert(Text(row.Cells()[0]));

		const Json shown = AnswerTo("get_game_config", {{"config_type", list}}).At("config");
		mistakes.Expect(shown.IsArray(), source, list, "nobody answers what windows show: " + list);
		for(const Json &number : Items(shown)) {
			const Text text = number.ToText();
			const Text place = Texts::Contains(Read(source), text) ? text : list;
			mistakes.Expect(rows.contains(text), source, place, "content/config/" + table + " has no row for " + text);
			listed.insert(text);
		}
		for(const Text &row : rows) {
			mistakes.Expect(listed.contains(row), "content/config/" + table, RowOf(row),
				"no window shows " + row + ": " + list + " in " + source + " lacks it");
		}
	}
}

// An offer's window shows the amounts that the sandbox lists; without them players would read those of its template.
void FeatureChecker::CheckOffers()
{
	map<Text, Json> thingsInPack;
	for(const Json &tab : Items(AnswerTo("prod_list").At("tabs"))) {
		for(const Json &goods : Items(tab.At("items")))
			thingsInPack[goods.At("id").ToText()] = goods.At("items");
	}

	static const regex PRODUCT(R"(\bprodId: (\w+))"), AMOUNTS(R"(\bamounts: \[([^\]]*)\])");
	EachFile(Paths::Root() + "content", {".yaml"}, [&](const filesystem::path &path) {
		const Text file = path.string().substr(Paths::Root().size());
		const Text text = Read(file);
		smatch product, amounts;
		if(Texts::Contains(text, "OfferWindow:") && regex_search(text, product, PRODUCT)) {
			const Obj<Config::ProductConf> sold = Config::GetProduct(product.str(1));
			mistakes.Expect(!sold || sold->prodType == Config::ProductConf::COUPONS, file, product.str(),
				"an OfferWindow asks for coupons, and " + product.str(1) + " costs money in content/config/ct_store");
		}
		if(!regex_search(text, product, PRODUCT) || !regex_search(text, amounts, AMOUNTS))
			return;
		const auto pack = thingsInPack.find(product.str(1));
		if(mistakes.Expect(pack != thingsInPack.end(), file, product.str(),
			   "nobody fills in its amounts: OffersToJson in sandbox/answers/store/Shop.cpp lists no " + product.str(1))) {
			const Text labels = amounts.str(1);
			if(mistakes.Expect(ranges::count(labels, ',') + 1 <= pack->second.Size(), file, amounts.str(),
				   "the pack has " + to_string(pack->second.Size()) + " things, and here are more amounts"))
				CheckAmounts(path, amounts.str(), Config::Split(labels, ','), pack->second);
		}
	});
}

// The server lists the pack's things in an order of its own, and the amounts come in the same one.
void FeatureChecker::CheckAmounts(const filesystem::path &file, const Text &place, const vector<string_view> &labels, const Json &things)
{
	static const pair<const char *, int> PICTURES[] = {{"moneybag", CurrencyId::COINS}, {"diamond", CurrencyId::DIAMONDS}};
	const Obj<Bundle> bundle = Bundle::ByName(file.parent_path().filename());
	const Obj<Template> made = bundle ? bundle->Load<Template>(file.stem()) : nullptr;
	for(size_t i = 0; made && i < labels.size(); ++i) {
		const Text label = Texts::Trim(Text(labels[i]));
		const Ref<Node> icon = made->root->Find(label.substr(0, label.rfind('/')) + "/icon");
		const Ref<Image> image = icon ? icon->Get<Image>() : nullptr;
		const Text thing = things.At(i).At("itemId").ToText();
		for(const auto &[picture, shown] : PICTURES) {
			mistakes.Expect(!image || image->sprite != picture || Config::GetItemId(thing) == shown,
				file.string().substr(Paths::Root().size()), place,
				label + " stands beside a " + picture + ", and the pack's thing " + to_string(i + 1) + " is " + thing +
					": the amounts have the order of the pack");
		}
	}
}

void FeatureChecker::CheckSettings()
{
	const Text file = "content/config/cj_public";
	for(const auto &[name, value] : Members(ReadJson(file))) {
		if(name.ends_with("Reward")) {
			for(const auto &[item, count] : Members(value)) {
				mistakes.Expect(bool(Config::GetItem(Config::GetItemId(item))) || bool(Config::GetItem(atoi(item.c_str()))), file,
					Quoted(item), "content/config/ct_item has no row for " + item);
			}
		}

		// Some settings have a number at the end, one for each level.
		mistakes.Expect(names.IsQuotedAnywhere(name.substr(0, name.find_last_not_of("0123456789") + 1)), file, Quoted(name),
			"nobody reads \"" + name + "\"");
	}
}

// Each task of the sandbox has a row, by its number, which tells what it asks for and pays.
void FeatureChecker::CheckNewcomerTasks()
{
	static const regex TASK(R"-(\.goal = NewcomerTasks::\w+,\s*\.name = "([^"]+)")-");
	const Text source = "sandbox/table/NewcomerTasks.cpp";
	const Text table = "content/config/ct_newbie_task";
	const Config::RawTable rows("ct_newbie_task", Read(table));
	// The name of each task, by its number.
	map<Text, Text> targets;
	for(const Config::RowReader &row : rows.Rows())
		row.Read("target", targets[Text(row.Cells()[0])]);

	int count = 0;
	EachPlace(mistakes, source, TASK, [&](const smatch &task, ptrdiff_t line) {
		const Text number = to_string(++count);
		const auto target = targets.find(number);
		if(target == targets.end())
			return mistakes.Add({source, line, table + " has no row for task " + number});
		// Some names are shorter than the text in the table, which has all their letters.
		const Text name = task[1];
		const bool isSame = name.starts_with("string_") ? name == target->second : HasLettersOf(TextOf(target->second, SIMPLIFIED), name);
		if(!isSame)
			mistakes.Add({source, line, "task " + number + " is " + name + " here, and " + target->second + " in " + table});
		targets.erase(target);
	});
	for(const auto &[number, target] : targets)
		mistakes.Report(table, RowOf(number), source + " has no task " + number);
}

// A race for fish sends them, on their tracks.
void FeatureChecker::CheckRaces()
{
	const Text file = "content/config/ct_treasure_task";
	const Config::RawTable table("ct_treasure_task", Read(file));
	constexpr int SHORTEST = 60, LONGEST = 900, SECONDS_A_FISH = 3;
	map<int, int> rooms;
	for(const Config::RowReader &row : table.Rows()) {
		const Text place = RowOf(Text(row.Cells()[0]));
		int seconds = 0, level = 0, room = 0, wanted = 0;
		row.Read("task_time", seconds);
		row.Read("task_lv", level);
		row.Read("task_scene", room);
		for(const char *column : {"number1", "number2", "number3"}) {
			int number = 0;
			row.Read(column, number);
			wanted += number;
		}
		mistakes.Expect(seconds >= SHORTEST && seconds <= LONGEST, file, place,
			"task_time is in seconds, and a race takes minutes: not " + to_string(seconds));
		mistakes.Expect(SECONDS_A_FISH * wanted <= seconds, file, place,
			"nobody catches " + to_string(wanted) + " wanted fish in " + to_string(seconds) + " s");
		const int usual = rooms.emplace(level, room).first->second;
		mistakes.Expect(room == usual, file, place,
			"races of task_lv " + to_string(level) + " are in room " + to_string(usual) + " above, and here in " + to_string(room));
		for(const char *column : {"target1", "target2", "target3"}) {
			int kind = 0;
			row.Read(column, kind);
			mistakes.Expect(!TableRoom::TrackWith(kind).empty(), file, RowOf(Text(row.Cells()[0])),
				to_string(kind) + " never comes for a race: it is on no track of sandbox/table/TableRoom.cpp");
		}
	}
}

// The last chest of the day opens when most tasks are done.
void FeatureChecker::CheckDailyChests()
{
	int points = 0;
	for(int32_t id : Config::DailyQuests.rows.Keys())
		points += Config::GetDailyQuest(id)->quest_activevalue;
	for(int32_t id : Config::DailyQuestRewards.rows.Keys()) {
		const int32_t needed = Config::GetDailyQuestReward(id)->active_value;
		mistakes.Expect(needed <= points, "content/config/ct_dailyquest_reward", RowOf(to_string(id)),
			"it opens at " + to_string(needed) + " points, and all tasks of ct_daily_quest together give " + to_string(points));
	}
}

// A boss's show pays when he bursts, which is before its round ends. A banner tells who comes.
void FeatureChecker::CheckBosses()
{
	constexpr float LONGEST_ROUND = 20;
	for(int32_t id : Config::configBossEffectDic.rows.Keys()) {
		const Obj<Config::ConfigBossEffect> show = Config::GetConfigBossEffect(id);
		mistakes.Expect(show->explodeTime < show->roundTime && show->extendExplodeTime < show->extendRoundTime,
			"content/config/ct_boss_base_effect", RowOf(to_string(id)),
			"he bursts only after the end of his round, so that it pays nothing");
		const float seconds = max(show->roundTime, show->extendRoundTime);
		mistakes.Expect(seconds <= LONGEST_ROUND, "content/config/ct_boss_base_effect", RowOf(to_string(id)),
			"a round takes seconds, and " + Json(seconds).ToText() + " would hold up the table");
	}

	static const regex NAME("string_fish(\\d+)"), FILE("boss_coming_(\\d+)");
	const Text folder = "content/ui_boss_coming/";
	for(const auto &banner : filesystem::directory_iterator(Paths::Root() + folder)) {
		const Text file = banner.path().stem();
		if(smatch boss; regex_match(file, boss, FILE)) {
			EachPlace(mistakes, folder + file + ".yaml", NAME, [&](const smatch &name, ptrdiff_t line) {
				if(name.str(1) != boss.str(1)) {
					mistakes.Add({folder + file + ".yaml", line,
						"it announces " + boss.str(1) + ", whose name is string_fish" + boss.str(1)});
				}
			});
		}
	}
}
}
