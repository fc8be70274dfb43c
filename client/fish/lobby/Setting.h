#pragma once

#include "client/ui/questions/MessageBox.h"
#include "client/ui/widgets/ToggleGroups.h"

namespace Rivu {
// The settings of lobby and table: volume, graphics quality and frame rate. Each change applies at once. The highest levels
// ask for confirmation, since they drain a phone.
class Setting : public WindowBase {
public:
	// Applies the saved volumes.
	static void Init();

	void OnStart() override;
	void OnFrame() override;
	void OnBtnProtocol();
	void OnBtnPrivacy();
	void OnBtnDeleteAccount() {}

	// A toggle for each level.
	Ref<UIToggleGroup> groupQuality, groupFPS;
	Ref<Slider> sliderMusic, sliderEffect;

protected:
	void OnHide() override;

private:
	void OnMusic(float v);
	void OnEffect(float v);
	void OnSelectQuality(int index, bool isOn);
	void OnSetQualityOK(int level);
	void OnSetQualityCancel() { SelectQuality(currQualityLevel); }
	void OnSelectFPS(int index, bool isOn);
	void OnSetFPSOK(int level);
	void OnSetFPSCancel() { SelectFPS(currFPSLevel); }
	void SelectQuality(int level) { Select(groupQuality, level); }
	void SelectFPS(int level) { Select(groupFPS, level); }
	static void Select(Ref<UIToggleGroup> group, int level);
	static void Listen(Ref<UIToggleGroup> group, std::function<void(int, bool)> choose);
	// The highest level takes effect after a question, all others at once.
	void ApplyOrAsk(int level, const char *textKey, void (Setting::*ok)(int), void (Setting::*cancel)());
	static void SaveLevel(const char *key, int level);

	// The picture quality in use.
	int currQualityLevel = 0;
	// The frame rate in use.
	int currFPSLevel = 0;
	// The question before a highest level, while it is open.
	Ref<MessageBox> question;
};
}
