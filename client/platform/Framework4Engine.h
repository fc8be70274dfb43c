#pragma once

#include "SDKInterface.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Receives the phone's answers under the name of its node, and raises the event that each answer names.
class Framework4Engine : public Component {
public:
	static Ref<Framework4Engine> Instance();
	SDKInterface &sdkInterface() const { return SDKInterface::Inst(); }

	void OnJavaMessage(Text msg);
	void OnOCMessage(Text msg) { OnJavaMessage(msg); }
	void OnIOSTipCallBack(Text msg);
	void OnAIHelpInitialized(Text str);

private:
	void SetHelpLanguage();
};

// Some platforms send their answers to a node of this name.
class SDKCallback : public Framework4Engine {};
}
