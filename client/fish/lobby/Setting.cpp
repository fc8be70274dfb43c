/*
 * Runs the settings window. Sliders set the volumes directly, while quality and frame rate share
 * one path: a toggle reports its index, ApplyOrAsk applies a lower level or opens a question, and
 * the OK method stores the level and announces it. The levels in use decide what the toggles show,
 * so a declined choice is undone by selecting the current level again.
 */
#include "Setting.h"

#include "client/View.h"
#include "client/core/Global.h"
#include "client/sound/VolumeSettings.h"
#include "client/ui/scenes/GameQuality.h"
#include "engine/system/Settings.h"

using namespace std;

namespace Rivu {
void Setting::Init() { VolumeSettings::Apply(); }

void Setting::OnStart()
{
	Listen(groupQuality, [this](int index, bool isOn) { OnSelectQuality(index, isOn); });
	// Set before the toggle is switched, so that a change reported by the toggle finds its level
	// already in use and neither saves nor asks.
	currQualityLevel = int(Settings::GetInt(GameQuality::QUALITY_SETTING, GameQuality::MEDIUM));
	SelectQuality(currQualityLevel);
	Listen(groupFPS, [this](int index, bool isOn) { OnSelectFPS(index, isOn); });
	currFPSLevel = int(Settings::GetInt(GameQuality::FRAME_RATE_SETTING, GameQuality::MEDIUM));
	SelectFPS(currFPSLevel);

	Init();
	// The sliders get their values before the handlers are added, so that this does not reach
	// OnMusic and OnEffect.
	sliderMusic->SetValue(VolumeSettings::music.CurrentVolume());
	sliderEffect->SetValue(VolumeSettings::effects.CurrentVolume());
	sliderMusic->onChanged.Add({this, &Setting::OnMusic});
	sliderEffect->onChanged.Add({this, &Setting::OnEffect});

	// Releases may bring a template of their own, with other places and a button that has no use here.
	if(Ref<Node> button = FindByName("btnDelete"))
		button->SetActive(false);
	for(auto [name, x] : {pair("btnPrivacy", 170.f), {"btnProtocol", -170.f}}) {
		if(Ref<Node> button = FindByName(name))
			button->localPos = {x, -111, 0};
	}
}

void Setting::OnFrame()
{
	// While the question is open, the toggle shows the level that is asked about and must not be
	// set back.
	if(question)
		return;
	// The back key may have closed the question: the toggles show the levels in use.
	OnSetQualityCancel();
	OnSetFPSCancel();
}

void Setting::OnBtnProtocol() { App::OpenUrl(Global::protocolUrl()); }
void Setting::OnBtnPrivacy() { App::OpenUrl(Global::privacyUrl()); }
void Setting::OnHide() { Settings::Save(); }

void Setting::OnMusic(float v) { VolumeSettings::music.SetVolume(v); }
void Setting::OnEffect(float v) { VolumeSettings::effects.SetVolume(v); }

void Setting::OnSelectQuality(int index, bool isOn)
{
	// The toggle that goes off reports too, with isOn false, and is ignored. Passing over the
	// level in use lets OnSetQualityCancel switch its toggle on without a new question.
	if(isOn && index != currQualityLevel)
		ApplyOrAsk(index, "string_shangtiaohuazhi", &Setting::OnSetQualityOK, &Setting::OnSetQualityCancel);
}

void Setting::OnSetQualityOK(int level)
{
	// From here on the reset in OnFrame keeps the chosen toggle instead of undoing the choice.
	currQualityLevel = level;
	SaveLevel(GameQuality::QUALITY_SETTING, currQualityLevel);
}

void Setting::OnSelectFPS(int index, bool isOn)
{
	if(isOn && index != currFPSLevel)
		ApplyOrAsk(index, "string_shangtiaozhenlv", &Setting::OnSetFPSOK, &Setting::OnSetFPSCancel);
}

void Setting::OnSetFPSOK(int level)
{
	currFPSLevel = level;
	SaveLevel(GameQuality::FRAME_RATE_SETTING, currFPSLevel);
}

void Setting::Select(Ref<UIToggleGroup> group, int level)
{
	// A saved level without a toggle, such as 3 in a group of three children, leaves the group as
	// it is.
	if(level >= 0 && level < group->node->ChildCount())
		group->node->Child(level)->Get<Toggle>()->SetOn(true);
}

void Setting::Listen(Ref<UIToggleGroup> group, function<void(int, bool)> choose)
{
	group->Refresh();
	// A toggle's place among the children is its level, so their order in the template must follow
	// the levels. A child without a Toggle still takes up a number.
	for(int i = 0; i < group->node->ChildCount(); ++i) {
		if(Ref<Toggle> toggle = group->node->Child(i)->Get<Toggle>())
			toggle->onChanged.Add(Callback<void(bool)>(toggle.Get(), [choose, i](bool isOn) { choose(i, isOn); }));
	}
}

void Setting::ApplyOrAsk(int level, const char *textKey, void (Setting::*ok)(int), void (Setting::*cancel)())
{
	if(level < GameQuality::HIGH)
		return (this->*ok)(level);
	// Without a message box nothing is applied, and the next OnFrame sets the toggle back.
	question = MessageBox::Inst();
	if(question) {
		question->ShowWithChangeBtnText({this, [=, this] { (this->*ok)(level); }}, {this, cancel}, Config::Str(textKey),
			Config::Str("string_change"));
	}
}

void Setting::SaveLevel(const char *key, int level)
{
	// Stored before the event, so that a listener that reads the setting finds the new level.
	Settings::SetInt(key, level);
	Settings::Save();
	EventCenter::Trigger("set_graphic_quality", {level});
}

REFLECT(Setting, WindowBase)
{
	FIELDS(groupQuality, groupFPS, sliderMusic, sliderEffect);
	METHODS(OnBtnProtocol, OnBtnPrivacy, OnBtnDeleteAccount);
}
}
