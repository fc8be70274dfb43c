/*
 * Moves a pooled sound along with its node and hands it back once it has stopped.
 */
#include "SoundPool.h"

using namespace std;

namespace FmodSound {
void FmodSound3D::AttachObj(Ref<Node> obj)
{
	attachObj = obj;
	// Only the starting depth is subtracted: a node at depth 5 puts the sound at depth 0.
	if(obj)
		offsetPos = {0, 0, obj->WorldPos().z};
}

void FmodSound3D::OnRecycle()
{
	attachObj = nullptr;
	Stop();
	node->SetActive(false);
}

void FmodSound3D::OnFrame()
{
	if(attachObj && attachObj->IsLive())
		node->localPos = attachObj->WorldPos() - offsetPos;
	else
		attachObj = nullptr;
	if(!IsPlaying() && pool)
		pool->Recycle(this);
}

void FmodSound3D::MakePool()
{
	constexpr int POOL_SIZE = 10;
	if(!pool)
		pool = New<ObjectPool<FmodSound3D>>(POOL_SIZE);
}

REFLECT(FmodSound3D, FmodSoundStudioEmitter) {}
}
