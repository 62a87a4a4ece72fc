using System.Runtime.CompilerServices;
using Dova.Engine.Audio;

namespace Dova.Audio;

public static class Utils
{
    /// <summary>A key for one parameter of one mixer, valid while the program runs.</summary>
    public static int GetVariableHashCode(AudioMixer mixer, string variableName) =>
        unchecked(variableName.GetHashCode() + RuntimeHelpers.GetHashCode(mixer) * 31 + 16337);
}
