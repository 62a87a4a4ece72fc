using Dova.Engine;
using Vell;

namespace Panto;

/// <summary>How far in front a panel lies: behind all windows, above the screens, or above the pop-ups too.</summary>
public enum PanelPriority { None, Prioritary, Overlay, Tutorial, Blocker }

/// <summary>A view that comes and goes by itself, whatever window is open.</summary>
public interface IPanel : IView
{
    /// <summary>Decides what the panel lies over and under.</summary>
    PanelPriority Priority { get; }
}

/// <inheritdoc cref="IPanel"/>
public abstract class Panel<T> : View<T>, IPanel where T : class, IViewModel
{
    /// <summary>Counts when a request to show the panel names none.</summary>
    [field: Authored] public PanelPriority Priority { get; set; }
}

/// <summary>A panel without state of its own.</summary>
public abstract class Panel : Panel<NullViewModel>;
