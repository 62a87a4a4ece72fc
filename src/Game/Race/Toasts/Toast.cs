namespace Dova.UI.Toasts;

public enum ToastType { Default, NitroPad, Hit, Trick }

/// <summary>A short message over the race.</summary>
public sealed class Toast(ToastType type, string message, float duration)
{
    public readonly ToastType Type = type;
    public string Message = message;

    /// <summary>Seconds left.</summary>
    public float Duration = duration;

    /// <summary>It is fading.</summary>
    public bool IsHidden;

    /// <summary>Of a trick's toast: how many tricks have succeeded on it.</summary>
    public int State;
}
