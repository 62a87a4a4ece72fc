using System.ComponentModel;
using Dova.Engine.Injection;

namespace Dova.Debugging;

/// <summary>
/// A set of options in the developers' panel for as long as its scope lives. Public properties with a <see cref="CategoryAttribute"/>
/// become fields, toggles and lists; such methods become buttons.
/// </summary>
public abstract class DebugOptions : IInitializable, IDisposable
{
    [Browsable(false)]
    public virtual void Initialize() => DebugPanel.AddOptionContainer(this);

    [Browsable(false)]
    public virtual void Dispose() => DebugPanel.RemoveOptionContainer(this);
}

/// <summary>What a number in the panel may be, and by how much its buttons change it.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class NumberRangeAttribute(double min, double max, double step = 1) : Attribute
{
    public double Min => min;

    public double Max => max;

    public double Step => step;
}

/// <summary>An option that is one of several texts.</summary>
public sealed class DropdownOptionData(IReadOnlyList<string> options)
{
    /// <summary>Raised by a choice in the panel, not by setting the index.</summary>
    public event Action<int>? SelectionChanged;

    public IReadOnlyList<string> Options => options;

    public int SelectionIndex { get; set; }

    public string? Chosen => options.ElementAtOrDefault(SelectionIndex);

    public void Choose(int index)
    {
        SelectionIndex = index;
        SelectionChanged?.Invoke(index);
    }
}
