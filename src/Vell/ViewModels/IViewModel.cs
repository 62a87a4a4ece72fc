namespace Vell;

/// <summary>What a view shows and can ask for. Its bindable state are public properties that hold observables.</summary>
public interface IViewModel
{
    /// <summary>Whether some view shows it.</summary>
    bool IsEnabled { get; }

    /// <summary>The caller begins to show it.</summary>
    void Enable();

    /// <summary>The caller shows it no more.</summary>
    void Disable();
}
