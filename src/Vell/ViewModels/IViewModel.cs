namespace Vell;

/// <summary>What a view shows and can ask for. Its bindable state are public properties that hold observables.</summary>
public interface IViewModel
{
    /// <summary>Whether some view shows it.</summary>
    bool IsEnabled { get; }

    void Enable();

    void Disable();
}
