namespace Dova.UI;

/// <summary>The tab bar, as the screens under it know it.</summary>
public interface IMainMenu
{
    /// <summary>Whether it is on the screen. Without it a screen needs a way back of its own.</summary>
    bool IsEnabled { get; }

    /// <summary>As if the player had pressed that tab.</summary>
    void ActivateGarageButton();
}
