/*
 * Keeps shader values in a state that is replaced and not altered: a setter swaps in a changed
 * copy, so whoever holds an earlier result of GetState still sees the old values. The shader's
 * properties, the state's values and isSet share one index, which FindProperty supplies.
 */
#include "Material.h"

using namespace std;

namespace Engine {
Obj<MaterialState> MaterialState::Copy() const
{
	Obj<MaterialState> copy = New<MaterialState>();
	copy->shader = shader;
	copy->values = values;
	return copy;
}

// The values begin as the shader's defaults with isSet false throughout, so global values can
// still replace them.
Material::Material(const Shader &shader) : shader(&shader), state(New<MaterialState>()), isSet(shader.properties.size())
{
	state->shader = &shader;
	for(const Shader::Property &p : shader.properties)
		state->values.push_back({p.start, nullptr});
}

Obj<Material> Material::ForShader(const Text &shaderName)
{
	const Shader *shader = FindShader(shaderName);
	return shader ? New<Material>(*shader) : nullptr;
}

Obj<Material> Material::Copy() const
{
	Obj<Material> copy = New<Material>(*shader);
	copy->state = state->Copy();
	copy->isSet = isSet;
	copy->queue = queue;
	return copy;
}

Vec4 Material::GetVector(const Text &name) const
{
	const optional<size_t> i = shader->FindProperty(name);
	return i ? state->values[*i].number : Vec4();
}

void Material::SetVector(const Text &name, Vec4 value)
{
	const optional<size_t> i = shader->FindProperty(name);
	if(!i)
		return;
	// Marked even if the value stays the same, because from now on a global value must not replace
	// it.
	isSet[*i] = true;
	if(state->values[*i].number != value)
		WritableState().values[*i].number = value;
}

Obj<Texture> Material::GetTexture(const Text &name) const
{
	const optional<size_t> i = shader->FindProperty(name);
	return i ? state->values[*i].texture : nullptr;
}

void Material::SetTexture(const Text &name, Obj<Texture> texture)
{
	const optional<size_t> i = shader->FindProperty(name);
	if(!i)
		return;
	isSet[*i] = true;
	WritableState().values[*i].texture = std::move(texture);
}

Obj<MaterialState> Material::GetState(const ShaderValues *block) const
{
	Obj<MaterialState> merged = state;
	enum Rank { BELOW_OWN, ABOVE_OWN };
	auto merge = [&](const ShaderValues &from, Rank rank) {
		for(size_t i = 0; i < shader->properties.size(); ++i) {
			const Text &name = shader->properties[i].name;
			auto number = from.numbers.find(name);
			auto texture = from.textures.find(name);
			if((rank == BELOW_OWN && isSet[i]) || (number == from.numbers.end() && texture == from.textures.end()))
				continue;

			// Copied at the first override only. Without any, the material's own state is
			// returned, and later overrides write into the same copy.
			if(merged == state)
				merged = state->Copy();
			if(number != from.numbers.end())
				merged->values[i].number = number->second;
			if(texture != from.textures.end())
				merged->values[i].texture = texture->second;
		}
	};

	// With a default of 1, a global 2 and a block's 3, the result is 3, or 2 without the block.
	// Once the material sets 5, the global value is skipped: 5 without the block, 3 with it.
	if(!ShaderGlobals::all.IsEmpty())
		merge(ShaderGlobals::all, BELOW_OWN);
	if(block && !block->IsEmpty())
		merge(*block, ABOVE_OWN);
	return merged;
}

MaterialState &Material::WritableState()
{
	state = state->Copy();
	return *state;
}
}
