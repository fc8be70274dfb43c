#include "ReferenceChecker.h"

#include "WordSearch.h"
#include "client/tables/Products.h"
#include "client/ui/Dock.h"
#include "engine/system/Files.h"

using namespace std;
namespace fs = std::filesystem;

namespace Rivu {
namespace {
	// Whether the literal is an argument by itself, and not a part of a text that is put together.
	bool IsWholeArgument(const SourceCode &code, size_t index)
	{
		const bool isLast = code.IsSign(index + 1, ")");
		return code.At(index).kind == SourceCode::Token::LITERAL && (isLast || code.IsSign(index + 1, ","));
	}

	// icon->sprite = isRead ? "letter-open" : "letter-closed";
	bool IsGivenToSprite(const SourceCode &code, size_t index)
	{
		const bool isCompared = code.IsSign(index - 1, "=") && code.IsSign(index - 2, "=");
		if(code.file.extension() == ".lua" || isCompared || !code.CallAround(index).function.empty())
			return false;
		for(size_t i = index; i-- > 0 && !code.IsSign(i, ";") && !code.IsSign(i, "{") && !code.IsSign(i, "}");) {
			const Text &variable = code.At(i - 1).text;
			const bool isSprite = variable == "sprite" || variable.ends_with("Sprite");
			if(isSprite && code.IsSign(i, "=") && !code.IsSign(i + 1, "="))
				return true;
		}
		return false;
	}
}

void ReferenceChecker::CheckCode(const fs::path &file)
{
	const SourceCode code(file);
	const bool isScript = file.extension() == ".lua";
	// Texts for other servers and the platform have hyphens, too.
	const bool showsPictures = isScript || (file.string().starts_with(project + "client/") && file.parent_path().filename() != "platform");
	ReadFields(code);
	ReadOrders(code);

	set<Text> words;
	for(const SourceCode::Token &token : code.tokens) {
		if(token.kind == SourceCode::Token::LITERAL)
			AddWords(token.text, words);
	}

	for(size_t i = 0; i < code.tokens.size(); ++i) {
		if(code.tokens[i].text == "REFLECT" && code.IsSign(i + 1, "("))
			wordsOfClasses[code.At(i + 2).text] = words;
		if(!isScript && code.tokens[i].kind == SourceCode::Token::WORD)
			identifiers.insert(code.tokens[i].text);
		if(code.tokens[i].kind != SourceCode::Token::LITERAL)
			continue;

		(isScript ? scriptLiterals : codeLiterals).insert(code.tokens[i].text);
		// Some dots stand for several others, which GameNotify lists.
		if(code.CallAround(i).function.ends_with("RED_DOT") || file.filename() == "GameNotify.cpp")
			redDots.insert(code.tokens[i].text);
		if(!isScript)
			AddMention(code, i);

		CheckTextKey(code, i);
		CheckWindow(code, i);
		if(showsPictures)
			CheckPicture(code, i);
		CheckPlayedSound(code, i);
		if(isScript)
			CheckScriptLiteral(code, i);
		else {
			CheckView(code, i);
			CheckProduct(code, i);
			CheckAtlasPicture(code, i);
			CheckAsset(code, i);
		}
	}
}

// Collects all words, and whether fields of that name are numbers:  int32_t seat = 0, level = 0;
void ReferenceChecker::ReadFields(const SourceCode &code)
{
	static const set<Text> NUMBERS{"int", "int32_t", "int64_t", "float", "double", "bool"}, OTHERS{"Text", "Json", "auto", "string_view"};
	static const set<Text> ENDS{";", "(", ")", "{", "}"};
	// The fields that are being declared.
	set<Text> *fields = nullptr;

	for(const SourceCode::Token &token : code.tokens) {
		if(token.kind == SourceCode::Token::LITERAL)
			AddWords(token.text, codeWords);
		else if(ENDS.contains(token.text))
			fields = nullptr;
		else if(NUMBERS.contains(token.text))
			fields = &numberFields;
		else if(OTHERS.contains(token.text))
			fields = &otherFields;
		else if(token.kind == SourceCode::Token::WORD) {
			codeWords.insert(token.text);
			if(fields && !isdigit(uint8_t(token.text[0])))
				fields->insert(token.text);
		}
	}
}

void ReferenceChecker::ReadOrders(const SourceCode &code)
{
	// A method that orders at once, without a question before it.
	static const regex ORDER(R"(\n\tNetSender::(\w*Buy\w*|OrderTransaction)\()"), METHOD(R"(\nvoid (\w+::\w+)\()");
	EachMatch(code.text, ORDER, [&](const smatch &order) {
		const size_t start = min(code.text.rfind("\nvoid ", size_t(order.position())), code.text.size());
		const Text function = code.text.substr(start, size_t(order.position()) - start);
		if(smatch method; !Texts::Contains(function, "\n}") && regex_search(function, method, METHOD))
			orders.insert(method[1]);
	});
}

void ReferenceChecker::AddMention(const SourceCode &code, size_t index)
{
	static const set<Text> SENDERS{"SendFishMsg", "SendHallMsg", "SendSlotsMsg", "OnceOnly", "BestEffort"};
	const bool isWhole = IsWholeArgument(code, index);
	const bool isMember = (code.IsSign(index - 1, "(") && code.At(index - 2).text == "At") ||
		(isWhole && SENDERS.contains(code.CallAround(index).function));
	const bool isPart = isWhole && code.IsSign(index + 1, ")") && code.At(index - 2).text == "Find";
	mentions[code.At(index).text].push_back({code.file, code.At(index).position, isMember, isPart});
}

// Str("string_day"), ShowText("string_" + name)
void ReferenceChecker::CheckTextKey(const SourceCode &code, size_t index)
{
	const Text &key = code.At(index).text;
	const Text function = code.IsSign(index - 1, "(") ? code.At(index - 2).text : Text();
	if(!function.ends_with("Str") && !key.starts_with("string_"))
		return;

	// In Text("string_") + name, the rest of the key follows after the bracket.
	const size_t next = function.ends_with("Text") && code.IsSign(index + 1, ")") ? index + 2 : index + 1;
	const bool isBeginning = code.IsSign(next, "+") || code.IsSign(next, ".") || key.ends_with('_');
	if(!(isBeginning ? HasTextKeyWith(key) : HasTextKey(key)))
		Report(code, index, "there is no text " + key);
}

// Popup::Show("ui_shop", "shop"), Popup::Show<Shop>(..), Dock("ui_shop", "btnShop", ..)
void ReferenceChecker::CheckWindow(const SourceCode &code, size_t index)
{
	if(!code.IsSign(index - 1, "(") || !IsWholeArgument(code, index) || !IsWholeArgument(code, index + 2))
		return;
	const auto [scope, function] = code.CallAround(index);
	const bool opensWindow = (function == "Show" && (scope == "Popup" || scope == "Middle")) || function == "Dock";
	const Text &bundle = code.At(index).text;
	const Text &name = code.At(index + 2).text;
	if(opensWindow && !bundle.empty() && !IsTemplate(bundle, name))
		Report(code, index, "there is no window " + bundle + "/" + name);
}

// "QX28SLOT00001" is one of ct_store; "QX28TEXGIFTSTORE" + id begins so. The sandbox also has goods that are free.
void ReferenceChecker::CheckProduct(const SourceCode &code, size_t index)
{
	static const regex PRODUCT("QX28\\w{4,}");
	const Text &id = code.At(index).text;
	const bool isClient = code.file.string().starts_with(project + "client/");
	if(isClient && regex_match(id, PRODUCT) && !code.IsSign(index + 1, "+") && !Config::GetProduct(id))
		Report(code, index, "content/config/ct_store has no " + id);
}

// A bundle of views stands before one of its templates: Add(.., "ui_gift", "gift_coming"), {.bundle = "ui_race", .name = RACE_TITLE}
void ReferenceChecker::CheckView(const SourceCode &code, size_t index)
{
	static const regex VIEWS("(ui|slots)_.*");
	const Text &bundle = code.At(index).text;
	const bool isMember = code.IsSign(index - 1, "=") && code.At(index - 2).text == "bundle" && code.IsSign(index - 3, ".");
	if(isMember && !bundles.contains(bundle))
		return Report(code, index, "there is no bundle " + bundle);
	if(!regex_match(bundle, VIEWS) || !bundles.contains(bundle) || !code.IsSign(index + 1, ","))
		return;

	size_t name = index + (isMember ? 5 : 2);
	// It may be a constant of the same file.
	for(size_t i = 0; isMember && code.At(name).kind == SourceCode::Token::WORD && i < code.tokens.size(); ++i) {
		if(code.tokens[i].text == code.At(name).text && code.IsSign(i + 1, "="))
			name = i + 2;
	}
	const bool isWhole = isMember || (IsWholeArgument(code, index) && IsWholeArgument(code, name));
	const SourceCode::Token &view = code.At(name);
	if(isWhole && view.kind == SourceCode::Token::LITERAL && !bundles.contains(view.text) && !IsTemplate(bundle, view.text))
		Report(code, name, "there is no template " + bundle + "/" + view.text);
}

// LoadPrefab(node, "slots_dice", "die"), Find("slots_dice", "die"), DOCK(DockShop, "lobby")
void ReferenceChecker::CheckAsset(const SourceCode &code, size_t index)
{
	static const set<Text> DOCK_PLACES{"lobby", "game", "slots_hall", "slots_game"};
	if(!IsWholeArgument(code, index) || code.At(index).text.empty())
		return;

	const Text function = code.CallAround(index).function;
	const Text &bundle = code.At(index).text;
	const Text &name = code.At(index + 2).text;
	if(function == "DOCK" && !DOCK_PLACES.contains(bundle))
		Report(code, index, "no docks stand on " + bundle);
	if((function != "LoadPrefab" && function != "Find") || code.At(index + 2).kind != SourceCode::Token::LITERAL)
		return;
	if(bundles.contains(bundle)) {
		if(IsWholeArgument(code, index + 2) && !IsTemplate(bundle, name))
			Report(code, index, "there is no template " + bundle + "/" + name);
	}
	else if(function == "LoadPrefab")
		Report(code, index, "there is no bundle " + bundle);
}

// Only pictures have names with hyphens; and whatever is given to a sprite is one.
void ReferenceChecker::CheckPicture(const SourceCode &code, size_t index)
{
	static const regex HYPHENS("[a-z][a-z0-9]*(-[a-z0-9]+)+");
	const Text &name = code.At(index).text;
	const bool hasHyphen = regex_match(name, HYPHENS) && code.CallAround(index).function != "Report";
	if(name.empty() || (!hasHyphen && !IsGivenToSprite(code, index) && !IsAmongPictures(code, index)))
		return;
	// "die-" + to_string(eyes)
	const bool isBeginning = name.ends_with('-') || code.IsSign(index + 1, "+");
	const auto picture = pictures.lower_bound(name);
	if(isBeginning ? picture == pictures.end() || !picture->starts_with(name) : !Sprites::Has(name))
		Report(code, index, "there is no picture " + name);
}

// Whether all other names in a list are pictures: {"fox", "owl", "bear", "coin"}
bool ReferenceChecker::IsAmongPictures(const SourceCode &code, size_t index) const
{
	constexpr int ENOUGH_PICTURES = 3;
	int count = 0;
	size_t i = index;
	while(code.At(i).kind == SourceCode::Token::LITERAL || code.IsSign(i, ","))
		--i;
	if(!code.IsSign(i, "{"))
		return false;

	for(++i; code.At(i).kind == SourceCode::Token::LITERAL || code.IsSign(i, ","); ++i) {
		if(i == index || code.IsSign(i, ","))
			continue;
		if(!Sprites::Has(code.At(i).text))
			return false;
		++count;
	}
	return code.IsSign(i, "}") && count >= ENOUGH_PICTURES;
}

// Asset::LoadSprite("atlas_gun", isUnlocked ? "gun_icon_select" : "gun_icon_locked")
void ReferenceChecker::CheckAtlasPicture(const SourceCode &code, size_t index)
{
	if(!code.IsSign(index - 1, "(") || !code.IsSign(index + 1, ",") || code.At(index - 2).text != "LoadSprite")
		return;

	const Text &atlas = code.At(index).text;
	const Obj<Bundle> bundle = Bundle::ByName(atlas);
	if(!bundle)
		return Report(code, index, "there is no atlas " + atlas);

	for(size_t i = index + 1; i < code.tokens.size() && code.CallAround(i).function == "LoadSprite"; ++i) {
		const Text &name = code.At(i).text;
		const bool isWhole = code.At(i).kind == SourceCode::Token::LITERAL && (code.IsSign(i + 1, ")") || code.IsSign(i + 1, ":"));
		if(isWhole && !name.empty() && !bundle->Load<SpriteAsset>(name))
			Report(code, i, "there is no picture " + atlas + "/" + name);
	}
}

// PlayEffect("coin"), PlayEffect(isGreat ? "great_reward" : "reward"), PlayMusic("waltz", "ui_game"); names that are put together are
// left out.
void ReferenceChecker::CheckPlayedSound(const SourceCode &code, size_t index)
{
	static const set<Text> PLAYERS{"PlayEffect", "PlayMusic", "PlayExMusic"};
	const Text &sound = code.At(index).text;
	const bool isChoice = (code.IsSign(index - 1, "?") && code.IsSign(index + 1, ":")) ||
		(code.IsSign(index - 1, ":") && code.IsSign(index + 1, ")"));
	if((!isChoice && !IsWholeArgument(code, index)) || sound.empty() || !PLAYERS.contains(code.CallAround(index).function))
		return;
	if((isChoice || code.IsSign(index - 1, "(")) && !IsSound(sound))
		Report(code, index, "there is no sound " + sound);
	if(const SourceCode::Token &bundle = code.At(index + 2);
		!isChoice && bundle.kind == SourceCode::Token::LITERAL && !bundles.contains(bundle.text))
		Report(code, index + 2, "there is no bundle " + bundle.text);
}

void ReferenceChecker::CheckScriptLiteral(const SourceCode &code, size_t index)
{
	const Text &word = code.At(index).text;
	if(word.starts_with("app/") && !IsScript(word))
		Report(code, index, "there is no script " + word);
	const SourceCode::Token &next = code.At(index + 2);
	const bool isInFindPart = code.CallAround(index).function == "FindPart";
	// FindPart(page, "anchor/btnTake", "Button")
	if(isInFindPart && code.IsSign(index - 1, ",") && code.At(index - 2).kind == SourceCode::Token::LITERAL && !Class::ByName(word))
		Report(code, index, "there is no class " + word);
	const bool isPair = !isInFindPart && code.IsSign(index + 1, ",") && next.kind == SourceCode::Token::LITERAL;
	if(isPair && bundles.contains(word) && !IsTemplate(word, next.text))
		Report(code, index, "there is no template " + word + "/" + next.text);

	// { "ui_regatta", "btnRegatta", "Right", 90, "app/RegattaDock" }
	const SourceCode::Token &column = code.At(index + 4);
	const Text columns = NamesOf(Dock::Left);
	const bool isDock = isPair && bundles.contains(word) && code.IsSign(index + 3, ",") && column.kind == SourceCode::Token::LITERAL;
	if(isDock && (" " + columns + " ").find(" " + column.text + " ") == Text::npos)
		Report(code, index + 4, "there is no column " + column.text + ", but these: " + columns);
}
}
