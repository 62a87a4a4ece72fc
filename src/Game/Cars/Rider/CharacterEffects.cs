using Dova.Engine;
using Dova.Engine.Audio;

namespace Dova.CharacterMeta;

/// <summary>The sounds that come from the rider himself.</summary>
public sealed class CharacterEffects : Component
{
    public SoundEvent? trickStarted;

    public void PlayTrickStarted() => trickStarted?.Play(Owner);
}
