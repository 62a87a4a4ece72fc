using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Interface;

namespace Dova.Tutorial.UI;

/// <summary>A hint that comes while the player rests, and goes at his next press.</summary>
public sealed class HideTutorial : Component
{
    public CanvasGroup? tutorialCanvasGroup;
    public SceneObject?[] tutorialObjects = [];
    public float inactivityDelay = 5;

    /// <summary>For a player who has done nothing at all yet.</summary>
    public float initialDelay = 2;

    bool isHidden;
    bool isFirstOver;
    float inactivityTimer;
    Vector2 lastMousePosition;
    int lastPresses;

    /// <summary>What it belongs to may come and go: it never comes with a hint.</summary>
    protected override void OnEnable()
    {
        (lastMousePosition, lastPresses, inactivityTimer) = (Mouse.Position, Devices.Presses, 0);
        Show(false);
    }

    protected override void OnUpdate()
    {
        var isPressed = TouchScreen.Primary.IsPressed || Devices.Presses != lastPresses;
        var isActive = isPressed || Vector2.DistanceSquared(Mouse.Position, lastMousePosition) > 1;
        (lastMousePosition, lastPresses) = (Mouse.Position, Devices.Presses);
        if (isActive && !isFirstOver)
        {
            isFirstOver = true;
            Log.Info("⛔ Стартовый показ туториала отменён из-за активности пользователя");
        }
        inactivityTimer = isActive ? 0 : inactivityTimer + Time.UnscaledDeltaTime;
        if (isHidden ? inactivityTimer >= (isFirstOver ? inactivityDelay : initialDelay) : isPressed)
            Show(isHidden);
    }

    void Show(bool isShown)
    {
        isHidden = !isShown;
        isFirstOver |= isShown;
        Log.Info(isShown ? "🟢 Туториал показан" : "❌ Туториал скрыт");
        if (tutorialCanvasGroup is { } group)
            (group.Alpha, group.Interactable, group.BlocksRaycasts) = (isShown ? 1 : 0, false, false);
        foreach (var part in tutorialObjects)
            part?.SetActive(isShown);
    }
}
