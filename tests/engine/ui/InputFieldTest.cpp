/*
 * Checks text fields by way of taps, typed text and SDL events, and compares what they show, hold
 * and report. Input takes effect in the next frame, so each step is followed by one before
 * anything is checked. Listeners write to the recorder's log, whose text proves the order of the
 * calls. Text from an input method is first composed, which the field only shows, and later
 * written, which changes its content.
 */
#include "engine/render/Window.h"
#include "tests/stage/TouchFixture.h"

#include <SDL.h>

using namespace std;

using InputFieldTest = TouchFixture;

TEST_F(InputFieldTest, AListenerMayShortenTheInput)
{
	constexpr const char *FIELD = R"(
  /field:
    InputField: { limit: 6 }
    Image: field
    size: [200, 56]
    /label: { Label }
    /placeholder: { Label: Your name }
)";
	Ref<InputField> field = Show(FIELD)->Find("field")->Get<InputField>();

	// SetText calls the listeners again from within this one, so the log gets the shortened text
	// as well.
	auto cut = [field](const Text &text) {
		TouchRecorder::log += text + " ";
		if(text == "小鱼🐟x")
			field->SetText("小鱼");
	};
	field->onChanged.Add({field.Get(), cut});
	field->onEndEdit.Add({field.Get(), [](Text t) { TouchRecorder::log += "end " + t; }});

	Tap(0, 0);
	// The log shows that a fish counts as two towards the limit: 2 + 2 * 2 is 6, and the third no
	// longer fits. The backspace below removes a whole fish.
	Input::Type("小鱼🐟🐟🐟");
	Frame();
	Input::Type("\bx");
	Frame();
	Tap(0, 200);
	EXPECT_EQ(TakeLog(), "小鱼🐟🐟 小鱼🐟x 小鱼 end 小鱼");
}

TEST_F(InputFieldTest, ATappedFieldTakesTheKeyboardFromTheLastOne)
{
	Window window;
	constexpr const char *FIELDS = R"(
  /name: { InputField, Image: field, size: [200, 56], at: [0, 100], /label: { Label, size: [180, 40] } }
  /code: { InputField, Image: field, size: [200, 56], /label: { Label, size: [180, 40] } }
)";
	Ref<Node> top = Show(FIELDS);
	Ref<InputField> name = top->Find("name")->Get<InputField>(), code = top->Find("code")->Get<InputField>();

	Tap(0, 100);
	Input::Type("Mia");
	Frame();
	Tap(0, 0);
	// The first field ends its input in the same tap, which must not switch off the keyboard of
	// the second.
	EXPECT_TRUE(SDL_IsTextInputActive());
	Input::Type("7");
	Frame();
	EXPECT_EQ(name->label->text, "Mia");
	EXPECT_EQ(code->GetText(), "7");
}

// Letters become characters later, by way of an input method.
struct ComposedTextTest : InputFieldTest {
	// Leaves the field tapped, so that tests can send input at once. The limit of 3 just holds the
	// longest text written below.
	void SetUp() override
	{
		constexpr const char *FIELD = R"(
  /field:
    InputField: { limit: 3 }
    Image: field
    size: [200, 56]
    /label: { Label: { wrap: false }, size: [180, 40] }
)";
		InputFieldTest::SetUp();
		field = Show(FIELD)->Find("field")->Get<InputField>();
		field->onEndEdit.Add({field.Get(), [](Text t) { TouchRecorder::log += "end " + t; }});
		Tap(0, 0);
	}

	static void Compose(const Text &letters)
	{
		SDL_Event e{};
		e.type = SDL_TEXTEDITING_EXT;
		// The receiver frees this text with SDL_free, so it must be allocated by SDL.
		e.editExt.text = SDL_strdup(letters.c_str());
		SDL_PushEvent(&e);
	}

	static void Write(const Text &characters)
	{
		SDL_Event e{};
		e.type = SDL_TEXTINPUT;
		// The event holds a fixed array. Its last byte stays zero and ends the text; longer
		// characters would be cut off.
		characters.copy(e.text.text, sizeof e.text.text - 1);
		SDL_PushEvent(&e);
	}

	static void Press(SDL_Keycode key)
	{
		SDL_Event e{};
		e.type = SDL_KEYDOWN;
		e.key.keysym.sym = key;
		SDL_PushEvent(&e);
	}

	// What the field shows, without the cursor.
	Text Shown()
	{
		// Pushed events must be polled before the frame that shows them.
		window.PollEvents();
		Frame();
		return Texts::Replace(field->label->text, "|", "");
	}

	Window window;
	Ref<InputField> field;
};

TEST_F(ComposedTextTest, IsShownButNotYetWritten)
{
	Write("小");
	Compose("yu er");
	EXPECT_EQ(Shown(), "小<u>yu er</u>");
	EXPECT_EQ(field->GetText(), "小");

	Write("鱼儿");
	Compose("");
	// The composition is empty by now, so Return reaches the field and ends the input.
	Press(SDLK_RETURN);
	EXPECT_EQ(Shown(), "小鱼儿");
	EXPECT_EQ(TakeLog(), "end 小鱼儿");
}

// The input method uses them to choose and correct characters.
TEST_F(ComposedTextTest, KeepsTheKeysFromTheField)
{
	Compose("yu er");
	for(SDL_Keycode key : {SDLK_RETURN, SDLK_ESCAPE, SDLK_BACKSPACE})
		Press(key);
	EXPECT_EQ(Shown(), "<u>yu er</u>");
	// Escape would otherwise count as the back button.
	EXPECT_FALSE(Input::WasBackPressed());
	EXPECT_EQ(TakeLog(), "");
}

TEST_F(ComposedTextTest, ShowsItsEndWhenItIsTooLong)
{
	Compose("yi ju hen chang hen chang de hua");
	const Text end = Shown();
	EXPECT_TRUE(end.starts_with("<u>") && end.ends_with(" de hua</u>")) << end;
	// The label doesn't wrap, so the start is cut until the rest fits its width.
	EXPECT_LE(field->label->PreferredWidth(), field->label->node->size.x);
}

TEST_F(ComposedTextTest, IsDiscardedWhenThePlayerLeavesTheField)
{
	Write("小");
	Compose("bu");
	// Lets the field take in the composition first, so that the tap really interrupts it.
	Shown();
	Tap(0, 200);
	EXPECT_EQ(Shown(), "小");
	EXPECT_EQ(Input::Composed(), "");
}
