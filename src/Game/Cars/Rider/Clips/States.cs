/*
 * Short factories for conditions, transitions, states and layers, which the clip classes import
 * statically so that a state machine reads almost like a sentence. Transitions name their target
 * by string, so it must equal the name of a state in the same layer.
 */
using Dova.Engine.Animation;

namespace Dova.CharacterMeta;

/// <summary>The words in which riders' state machines are written.</summary>
static class States
{
    public static Condition Is(string parameter) => new(parameter);

    public static Condition Not(string parameter) => new(parameter, Comparison.False);

    public static Condition Above(string parameter, float value) => new(parameter, Comparison.Greater, value);

    public static Condition Below(string parameter, float value) => new(parameter, Comparison.Less, value);

    public static Condition Equal(string parameter, int value) => new(parameter, Comparison.Equal, value);

    /// <summary>
    /// Sets no ExitTime, unlike Then, which waits for nine tenths of the clip.
    /// </summary>
    public static StateTransition To(string state, float seconds, params Condition[] conditions) =>
        new(state, conditions) { Duration = seconds };

    /// <summary>When the clip is nearly over.</summary>
    public static StateTransition Then(string state, float seconds, params Condition[] conditions) =>
        new(state, conditions) { Duration = seconds, ExitTime = 0.9f };

    /// <summary>
    /// The state takes the name of its clip. A random start suits only a loop without events:
    /// "Glide" gets one, while "Air" has to begin at its first key.
    /// </summary>
    public static AnimatorState State(AnimationClip clip, params StateTransition[] transitions) =>
        new(clip.Name, clip) { Transitions = transitions, OffsetParameter = clip.IsLooping && clip.Events.Count == 0 ? "RandomOffset" : "" };

    /// <summary>Goes with a lean from -1 to 1, and bobs a little over the road.</summary>
    public static AnimatorState Leaning(string name, string lean, Posture left, Posture straight, Posture right,
        params StateTransition[] transitions) => new(name)
    {
        BlendParameter = lean,
        Blend = [new(-0.8f, Bobbing(left)), new(0, Bobbing(straight)), new(0.8f, Bobbing(right))],
        OffsetParameter = "RandomOffset",
        Transitions = transitions,
    };

    /// <summary>For a layer that adds it to whatever he is doing.</summary>
    public static AnimatorLayer Landing(Posture before, Posture sunk) =>
        new("Landing", new AnimatorState("Landing", RiderClip.Of("Landing", 0.01f, (0, before), (0.01f, sunk)))) { IsAdditive = true,
            Weight = 0 };

    /// <summary>
    /// Rises 8 mm by 0.45 s and sinks again. All leans share this length and rhythm, so blending
    /// them keeps the bob in step.
    /// </summary>
    static AnimationClip Bobbing(Posture posture) =>
        RiderClip.Loop("Riding", 0.9f, posture, posture.Moved(0, 0.008f, 0, chest: -1.5f, head: 1));
}
