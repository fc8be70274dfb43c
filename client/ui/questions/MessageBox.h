// Asks the player a question, or shows an important message.
#pragma once

#include "Subject.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// MessageBox::Inst() opens a new box, null while no scene can show one; then call one of the Show functions.
// The back key closes the box without an answer.
class MessageBox : public WindowBase {
public:
	using MessageCallback = Callback<void()>;
	using MessageCallback2 = Callback<void(bool)>;

	// The box, which may have the look of another template.
	static Ref<MessageBox> Inst(const Text &look = "message_box");
	// A small box beside that button, in place of the last such box. The game below goes on; after some seconds a press elsewhere closes
	// the box.
	static Ref<MessageBox> Beside(Ref<Node> button);
	// Shows a text, or the text of that key, without a question, and what it is about. Does nothing while no scene can show a box.
	static void ShowText(const Text &key, const Subject &subject = {});
	// Asks a question, and calls `ok` when the player agrees. `answer` is the key of the verb on that button, such as "Buy" or "Leave".
	static void Ask(const Text &question, const char *answer, const MessageCallback &ok, const MessageCallback &cancel = nullptr);
	// Asks, and shows what the question is about in place of the verb's picture: whatever is bought, exchanged or used.
	static void AskAbout(const Subject &subject, const Text &question, const char *answer, const MessageCallback &ok);

	void Show(const Text &detail) { Show(nullptr, detail); }
	void Show(const MessageCallback &ok, const Text &detail);
	// A question that "OK" answers.
	void Show(const MessageCallback &ok, const MessageCallback &cancel, const Text &detail);
	void ShowWithDestroy(const MessageCallback &ok, const Text &detail, const MessageCallback &destroyCallback);
	// A question, with the verb `text` on the button that agrees.
	void ShowWithChangeBtnText(const MessageCallback &ok, const MessageCallback &cancel, const Text &detail, const Text &text);
	// Shows a check box, too: its state is passed to `check` after the answer.
	void ShowWithChangeBtnText(const MessageCallback &ok, const MessageCallback &cancel, const MessageCallback2 &check, const Text &detail,
		const Text &text);

	void OnbtnOk() { CloseAndCall(_callback1); }
	void OnbtnCancel() { CloseAndCall(_callback2); }
	void OnFrame() override;
	void OnHide() override;

	// The frame.
	Ref<Node> bg;
	Ref<MeshLabel> tips;
	// The text beside the check box.
	Ref<MeshLabel> tips2;
	Ref<Button> btnOk;
	Ref<Label> btnOkText;
	Ref<Button> btnCancel;
	Ref<Toggle> toggle;
	Ref<Node> dontPromptAgainGo;
	// What the question may be about, each under the key of its verb; or the subject itself.
	Ref<Node> pictures;

private:
	static Ref<MessageBox> Prepare(Ref<Node> view);
	void CloseAndCall(const Callbacks<> &action);
	bool IsAsked(const Text &question) const;
	void FillUnlessAsked(const MessageCallback &ok, const MessageCallback &cancel, const Text &detail);
	Routine CloseWithPressElsewhere();
	// Without a picture of that name, the question mark stays.
	void ShowPicture(const Text &name);
	void ShowSubject(const Subject &subject);
	void RemoveCallBack();

	// The box closes with the window that has asked, if it was one.
	std::optional<Ref<WindowBase>> asker;
	// The button whose press opened the box.
	Ref<Button> opener;
	// Called when the player presses "OK".
	Callbacks<> _callback1;
	// Called when the player presses "Cancel".
	Callbacks<> _callback2;
	// Called with the state of the check box.
	Callbacks<bool> _callback3;
	Callbacks<> _destroyCallback;
};
}
