// Windows, and questions to the player, for scripts.
#include "AddStatic.h"
#include "LuaUtils.h"
#include "client/View.h"
#include "client/tables/Items.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/windows/Middle.h"
#include "client/ui/windows/Popup.h"
#include "client/ui/windows/UIPopup.h"

using namespace std;

namespace Rivu {
namespace {
	// Counts the window before fetching the box. Scripts reach this as Inst, and Ask also uses it;
	// Ask tests the result for null before showing anything.
	Ref<MessageBox> NewBox()
	{
		LuaUtils::CountWindows();
		return MessageBox::Inst();
	}

	// Rivu.MessageBox.Inst():Show("Well done"), Show(agreed, "Really?"), Show(agreed, refused, "Really?")
	void ShowBox(Ref<MessageBox> box, Variant first, Variant second, Variant third)
	{
		auto callback = [](const Variant &function) { return LuaUtils::CallbackFor(function.As<Obj<LuaRef>>()); };
		// The question is the last argument given, so the first gap decides how the others are
		// read. With no second argument the first is taken as text and never as a function, and a
		// third is not looked at.
		if(second.IsNone())
			box->Show(first.ToText());
		else if(third.IsNone())
			box->Show(callback(first), second.ToText());
		else
			box->Show(callback(first), callback(second), third.ToText());
	}

	// Works on a box that the script already got from Inst, where the window was counted, so it is
	// not counted again here.
	void ShowWithDestroy(Ref<MessageBox> box, Obj<LuaRef> ok, Text detail, Obj<LuaRef> onDestroy)
	{
		box->ShowWithDestroy(LuaUtils::CallbackFor(ok), detail, LuaUtils::CallbackFor(onDestroy));
	}

	void ShowWithChangeBtnText(Ref<MessageBox> box, Obj<LuaRef> ok, Obj<LuaRef> cancel, Text detail, Text text)
	{
		box->ShowWithChangeBtnText(LuaUtils::CallbackFor(ok), LuaUtils::CallbackFor(cancel), detail, text);
	}

	// Rivu.MessageBox.Ask("Well done", function() ... end), or a question with two buttons, and the key of the verb that agrees:
	// Ask("Delete it?", function() ... end, function() end, "string_slots_mail_delete")
	void Ask(Text question, Obj<LuaRef> ok, Obj<LuaRef> cancel, Variant answer)
	{
		// The verb matters only for a question with two buttons. This way does not go through
		// NewBox, so it has to count the window itself.
		if(cancel && !answer.IsNone()) {
			LuaUtils::CountWindows();
			return MessageBox::Ask(question, answer.ToText().c_str(), LuaUtils::CallbackFor(ok), LuaUtils::CallbackFor(cancel));
		}

		Ref<MessageBox> box = NewBox();
		// Without a box the question is dropped, and neither function is called from here.
		if(!box)
			return;
		if(!cancel)
			return box->Show(LuaUtils::CallbackFor(ok), question);
		// A cancel function without a verb is logged as an error in the script, but the player
		// still gets the question with both callbacks.
		Log::Error("\"" + question + "\" names no answer");
		box->Show(LuaUtils::CallbackFor(ok), LuaUtils::CallbackFor(cancel), question);
	}

	// Rivu.MessageBox.AskAbout("item:13101", 3, "Buy three?", function() ... end, "string_exchange"): the same, and shows what it is about.
	void AskAbout(Text item, int64_t count, Text question, Obj<LuaRef> ok, Text answer)
	{
		LuaUtils::CountWindows();
		// For the example above, itemId is what Config finds for "item:13101" and count is 3. No
		// callback for a refusal is passed, so the script is not told of one here.
		MessageBox::AskAbout({.itemId = Config::GetItemId(item), .count = count}, question, answer.c_str(), LuaUtils::CallbackFor(ok));
	}

	Ref<Node> OpenPopup(Text bundle, Text name)
	{
		LuaUtils::CountWindows();
		return Popup::Show(bundle, name);
	}

	Ref<Node> LoadPopup(Text bundle, Text name, bool isSingle)
	{
		LuaUtils::CountWindows();
		return UIPopup::Load(bundle, name, isSingle);
	}
}

// The box functions take the box as their first parameter, so a script's Inst():Show(...) passes
// it by the colon. Middle::Show is wrapped to fix its parameters at two texts.
AT_START
{
	AddStatic<MessageBox>("Ask", &Ask);
	AddStatic<MessageBox>("AskAbout", &AskAbout);
	AddStatic<MessageBox>("Inst", &NewBox);
	AddStatic<MessageBox>("Show", &ShowBox);
	AddStatic<MessageBox>("ShowWithDestroy", &ShowWithDestroy);
	AddStatic<MessageBox>("ShowWithChangeBtnText", &ShowWithChangeBtnText);

	AddStatic<Popup>("Show", &OpenPopup);
	AddStatic<UIPopup>("Load", &LoadPopup);
	AddStatic<Middle>("GetChildrenCount", &Middle::GetChildrenCount);
	AddStatic<Middle>("Show", [](Text bundle, Text name) { return Middle::Show(bundle, name); });
}
}
