// The window of artifacts: three of them, the chosen one in front. Pieces activate it and raise it.
#pragma once

#include "ArtifactData.h"
#include "WindowBase.h"

namespace Rivu {
class ArtifactBtn : public Component {
public:
	void OnBtnArtifact();
};

class Artifact : public WindowBase {
public:
	void OnStart() override;
	void OnEvtArtifactUpdate(Args);
	void OnEvtArtifactUse(Args);
	void OnSelect(int index);
	void OnBtnUse();
	void Use();

	// Which one stands in front when it opens: "jubaopen", "fantianyin", else the first that can be raised.
	static inline Text initArtifact = "lianjinlu";

	List<Ref<Image>> items;
	Ref<Label> title, descText, currDesc, nextDesc, count, useText;
	Ref<Node> currPrivilege, nextPrivilege, btnUse;
	Ref<ParticleSystem> useEffect;

private:
	// None while the server has not told of it.
	const GetArtifactInfo::Item *Chosen() const;
	void Arrange(float seconds);

	int currItem = 0;
	// Where each stands that many places behind the front.
	std::vector<Vec3> places;
	std::vector<float> scales;
};
}
