namespace Dova.Tutorial.Controls;

/// <summary>Lets any event of an element count as the action for which a tutorial waits.</summary>
public sealed class ActionProviderControl : ComponentControl, IActionProvider
{
    public event Action? ActionPerformed;

    public void OnActionPerform() => ActionPerformed?.Invoke();
}
