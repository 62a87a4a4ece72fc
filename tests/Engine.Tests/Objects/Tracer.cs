namespace Dova.Engine.Tests.Objects;

/// <summary>Writes down its hooks, and does what a test hangs on them.</summary>
public class Tracer : Component
{
    public static readonly List<string> Trace = [];

    public string Label = "";
    public Tracer? Friend;
    public List<int> Numbers = [];
    [NotAuthored] public Action<string>? Then;

    protected override void OnCreate() => Write("create");
    protected override void OnEnable() => Write("enable");
    protected override void OnStart() => Write("start");
    protected override void OnDisable() => Write("disable");
    protected override void OnDestroy() => Write("destroy");
    protected override void OnParentChanged() => Write("moved");

    void Write(string hook)
    {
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
