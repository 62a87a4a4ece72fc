namespace Dova.ApplicationPause;

/// <summary>Hears when the player looks at another window, and when he comes back.</summary>
public interface IApplicationFocusable
{
    void OnApplicationFocus(bool hasFocus);
}
