#include "MessageBox.h"

#include "client/View.h"
#include "client/core/Listen.h"
#include "client/tables/ItemPicture.h"
#include "client/tables/Readable.h"
#include "client/ui/requests/RequestButton.h"
#include "client/ui/tips/TextOrRefusal.h"
#include "client/ui/windows/Popup.h"
#include "engine/system/Input.h"
#include "engine/system/Screen.h"

using namespace std;

namespace Rivu {
Ref<MessageBox> MessageBox::Inst(const Text &look)
{
	Ref<MessageBox> box = Prepare(Popup::ShowAnother("ui_base", look));
	// By this name, others tell a message from a window.
	if(box)
		box->node->name = "message_box";
	return box;
}

Ref<MessageBox> MessageBox::Beside(Ref<Node> button)
{
	constexpr Vec2 SIZE{360, 216};
	constexpr float DISTANCE_FROM_BUTTON = 42;
	// The part of the screen's half width from which on a button stands at its side.
	constexpr float SIDE_BEGIN = 0.6f;

	Ref<Node> root = Popup::Root();
	Ref<Node> last = root ? root->Find("message_beside") : nullptr;
	if(last)
		DestroyNow(last);
	Ref<MessageBox> box = Prepare(Popup::Show("ui_base", "message_beside"));
	if(!box)
		return nullptr;

	// The button's picture tells what the question is about.
	Ref<Node> icon = button->Find("icon");
	Ref<Node> picture = box->node->Find("anchor/picture");
	picture->SetActive(icon != nullptr);
	if(icon)
		picture->Find("icon")->Get<Image>()->sprite = icon->Get<Image>()->sprite;
	if(Ref<Image> ground = button->Get<Image>(); icon && ground)
		picture->Get<Image>()->sprite = ground->sprite;

	// The box opens beside a button at the side of the screen, and above or below any other.
	const Vec2 halfScreen = Screen::Units() * 0.5f;
	const Vec2 limit = halfScreen - SIZE * 0.5f;
	Vec3 pos = root->ToLocal(button->WorldPos());
	if(abs(pos.x) > halfScreen.x * SIDE_BEGIN)
		pos.x -= copysign(DISTANCE_FROM_BUTTON + SIZE.x * 0.5f, pos.x);
	else
		pos.y -= copysign(DISTANCE_FROM_BUTTON + SIZE.y * 0.5f, pos.y);
	box->node->localPos = Vec2{clamp(pos.x, -limit.x, limit.x), clamp(pos.y, -limit.y, limit.y)};

	box->Run(&MessageBox::CloseWithPressElsewhere);
	return box;
}

void MessageBox::ShowText(const Text &key, const Subject &subject)
{
	if(Ref<MessageBox> box = Inst()) {
		box->Show(TextOrRefusal(key));
		box->ShowSubject(subject);
	}
}

void MessageBox::Ask(const Text &question, const char *answer, const MessageCallback &ok, const MessageCallback &cancel)
{
	if(Ref<MessageBox> box = Inst()) {
		box->ShowWithChangeBtnText(ok, cancel, question, Config::Str(answer));
		box->ShowPicture(answer);
	}
}

void MessageBox::AskAbout(const Subject &subject, const Text &question, const char *answer, const MessageCallback &ok)
{
	if(Ref<MessageBox> box = Inst()) {
		box->ShowWithChangeBtnText(ok, nullptr, question, Config::Str(answer));
		box->ShowPicture(answer);
		box->ShowSubject(subject);
	}
}

void MessageBox::Show(const MessageCallback &ok, const Text &detail)
{
	Show(ok, nullptr, detail);
	btnOk->node->localPos.x = 0;
	btnCancel->node->SetActive(false);
	ShowPicture("notice");
}

void MessageBox::Show(const MessageCallback &ok, const MessageCallback &cancel, const Text &detail)
{
	constexpr float TEXT_Y = 9, BUTTONS_Y = -80;
	// The frame has room for two lines.
	constexpr float ROOM_HEIGHT = 60, MAX_EXTRA_HEIGHT = 28;

	FillUnlessAsked(ok, cancel, detail);
	dontPromptAgainGo->SetActive(false);
	// Beside a picture there is room for four lines.
	if(pictures)
		return;
	// The text and the buttons share the room of the check box.
	tips->node->localPos.y = TEXT_Y;
	const float extraHeight = clamp(tips->PreferredHeight() - ROOM_HEIGHT, 0.f, MAX_EXTRA_HEIGHT);
	bg->size.y += extraHeight;
	btnOk->node->localPos.y = btnCancel->node->localPos.y = BUTTONS_Y - extraHeight / 2;
}

void MessageBox::ShowWithDestroy(const MessageCallback &ok, const Text &detail, const MessageCallback &destroyCallback)
{
	_destroyCallback.AddOnce(destroyCallback);
	Show(ok, detail);
}

void MessageBox::ShowWithChangeBtnText(const MessageCallback &ok, const MessageCallback &cancel, const Text &detail, const Text &text)
{
	Show(ok, cancel, detail);
	btnOkText->text = text;
	// The verb is the question's title, too.
	if(pictures)
		bg->Find("title")->Get<Label>()->text = text;
}

void MessageBox::ShowWithChangeBtnText(const MessageCallback &ok, const MessageCallback &cancel, const MessageCallback2 &check,
	const Text &detail, const Text &text)
{
	// The check box has a line of its own, below the buttons.
	const float lineHeight = pictures ? 44 : 26;
	FillUnlessAsked(ok, cancel, detail);
	bg->size.y += lineHeight;
	bg->localPos.y -= lineHeight / 2;
	dontPromptAgainGo->localPos.y -= lineHeight / 2;
	btnOkText->text = text;
	_callback3.AddOnce(check);
	tips2->text = Config::Str("string_buzaitishi");
}

void MessageBox::OnFrame()
{
	if(asker && !*asker)
		CloseWindow();
}

void MessageBox::OnHide()
{
	RunGuarded("MessageBox", [&] { _destroyCallback.Call(); });
}

Ref<MessageBox> MessageBox::Prepare(Ref<Node> view)
{
	Ref<MessageBox> box = view ? view->Get<MessageBox>() : nullptr;
	if(box)
		box->opener = RequestButton::Pressed();
	return box;
}

// The box is destroyed before the callbacks run, so that it closes even when one of them throws.
void MessageBox::CloseAndCall(const Callbacks<> &action)
{
	Destroy(node);
	Callbacks<> answered = action;
	Callbacks<bool> checked = _callback3;
	RemoveCallBack();
	RequestButton::RunAsPressed(opener, [&] { answered.Call(); });
	checked.Call(toggle->IsOn());
}

bool MessageBox::IsAsked(const Text &question) const
{
	for(Ref<MessageBox> other : node->Parent()->FindAll<MessageBox>()) {
		if(other.Get() != this && other->_callback1.Size() && other->tips->text == question)
			return true;
	}
	return false;
}

// A second box with the same question closes: it could make the player pay twice.
void MessageBox::FillUnlessAsked(const MessageCallback &ok, const MessageCallback &cancel, const Text &detail)
{
	if(ok && IsAsked(detail))
		return Destroy(node);
	btnOk->costs = bool(ok);
	_callback1.AddOnce(ok);
	_callback2.AddOnce(cancel);
	if(auto *window = dynamic_cast<WindowBase *>(ok.Receiver()))
		asker = window;
	tips->text = detail;
}

// The box does not close by itself before such a press: a tap on a box that has just closed would fire a shot.
Routine MessageBox::CloseWithPressElsewhere()
{
	constexpr float MIN_SHOWN_SECONDS = 8;
	co_await Seconds(MIN_SHOWN_SECONDS);
	co_await Until([this] { return Input::WasPressed() && !IsPartOf(Touch::NodeAt(Input::Pos()), node); });
	CloseWindow();
}

void MessageBox::ShowPicture(const Text &name)
{
	Ref<Node> shown = pictures ? pictures->Find(name) : nullptr;
	if(!shown)
		return;
	for(Ref<Node> picture : pictures->Children())
		picture->SetActive(picture == shown);
}

void MessageBox::ShowSubject(const Subject &subject)
{
	const Text item = ItemPicture::Of(subject.itemId, Heap::LARGE);
	const Text picture = item.empty() ? subject.picture : item;
	if(picture.empty() || !pictures)
		return;
	ShowPicture("subject");
	pictures->Find("subject")->Get<Image>()->sprite = picture;
	if(subject.count > 1)
		pictures->Find("subject/count")->Get<LabelBase>()->text = Readable::FormatItemCount(subject.itemId, subject.count);
}

void MessageBox::RemoveCallBack()
{
	_callback1 = {};
	_callback2 = {};
	_callback3 = {};
}

// Lower layers cannot open a box.
LISTEN("evt_show_error", const Text &message) { MessageBox::ShowText(message); }

REFLECT(MessageBox, WindowBase)
{
	FIELDS(bg, tips, tips2, btnOk, btnOkText, btnCancel, toggle, dontPromptAgainGo, pictures);
	METHODS(OnbtnOk, OnbtnCancel);
}
}
