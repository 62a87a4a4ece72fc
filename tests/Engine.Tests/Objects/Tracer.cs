/*
 * Records lifecycle hooks as "label hook" in one static list, which tests read and empty through
 * Take.
 */
namespace Dova.Engine.Tests.Objects;

/// <summary>Writes down its hooks, and does what a test hangs on them.</summary>
public class Tracer : Component
{
    public static readonly List<string> Trace = [];

    public string Label = "";
    public Tracer? Friend;
    public List<int> Numbers = [];
    [NotAuthored] public Action<string>? Then;

    protected internal override void OnCreate() => Write("create");
    protected internal override void OnEnable() => Write("enable");
    protected internal override void OnStart() => Write("start");
    protected internal override void OnDisable() => Write("disable");
    protected internal override void OnDestroy() => Write("destroy");
    protected internal override void OnParentChanged() => Write("moved");

    void Write(string hook)
    {
        // Written before Then runs, so hooks that Then sets off appear after the one that caused
        // them. The list is shared by all tracers, which makes their order comparable.
        Trace.Add($"{Label} {hook}");
        Then?.Invoke(hook);
    }

    /// <summary>What was written since the last call.</summary>
    public static string Take()
    {
        var text = string.Join(", ", Trace);
        Trace.Clear();
        return text;
    }
}
