/*
 * Switches a hint on and off by a timer of inactivity that runs in unscaled time. Each frame
 * compares the mouse with its last position, resets or advances the timer, and then flips the hint
 * at most once. Movement only holds back a hidden hint; one that is shown goes at a press.
 */
using System.Numerics;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Interface;

namespace Dova.Tutorial.UI;

/// <summary>A hint that comes while mouse and finger rest, and goes at the next press.</summary>
public sealed class HideTutorial : Component
{
    public CanvasGroup? tutorialCanvasGroup;
    public SceneObject?[] tutorialObjects = [];
    public float inactivityDelay = 5;

    /// <summary>For a player who has done nothing at all yet.</summary>
    public float initialDelay = 2;

    bool isHidden;
    bool hasBeenActive;
    float inactivityTimer;
    Vector2 lastMousePosition;

    protected override void OnStart()
    {
        // Otherwise the first frame would measure from zero and take the distance for a movement.
        lastMousePosition = Mouse.Position;
        Show(false);
    }

    protected override void OnUpdate()
    {
        var isPressed = TouchScreen.Primary.IsPressed || Mouse.WasPressed(MouseButton.Left);
        // The distance is squared, so a move must exceed one unit within a frame; smaller jitter
        // lets the timer run on.
        var isActive = isPressed || Vector2.DistanceSquared(Mouse.Position, lastMousePosition) > 1;
        lastMousePosition = Mouse.Position;
        if (isActive && !hasBeenActive && isHidden)
            Log.Info("⛔ Стартовый показ туториала отменён из-за активности пользователя");
        // Never falls back to false: after the first activity inactivityDelay counts in place of
        // initialDelay, by default 5 seconds and not 2.
        hasBeenActive |= isActive;
        inactivityTimer = isActive ? 0 : inactivityTimer + Time.UnscaledDeltaTime;
        if (isHidden ? inactivityTimer >= (hasBeenActive ? inactivityDelay : initialDelay) : isPressed)
            Show(isHidden);
    }

    void Show(bool isShown)
    {
        isHidden = !isShown;
        Log.Info(isShown ? "🟢 Туториал показан" : "❌ Туториал скрыт");
        // Both input flags are off even while the hint is shown, so that it blocks no press.
        if (tutorialCanvasGroup is { } group)
            (group.Alpha, group.Interactable, group.BlocksRaycasts) = (isShown ? 1 : 0, false, false);
        foreach (var part in tutorialObjects)
            part?.SetActive(isShown);
    }
}
