using EasyPooling;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.Localization;

namespace Dova.TrophyRoad;

/// <summary>Shows a small message at its place, one at a time.</summary>
public sealed class HintMessageSpawner : Component
{
    public HintMessageBehaviour hintTemplate = null!;
    public LocalizedString hintMessage;

    HintMessageBehaviour? lastHint;

    public void Spawn()
    {
        if (lastHint.IsAlive() && lastHint.Owner.IsActive)
            return;
        lastHint = PoolingSystem.Pool(hintTemplate, Transform, worldPosStays: false)!;
        lastHint.Transform.Position = Transform.Position;
        lastHint.Show(hintMessage);
    }
}

/// <summary>A message that stays until the next press, or until the keys have moved on.</summary>
public sealed class HintMessageBehaviour : PoolableBehaviour
{
    /// <summary>Not 0: it is drawn in this order instead of its place in the tree.</summary>
    public int overrideSorting;
    public RichText text = null!;

    SceneObject? selectedAtShow;

    public void Show(LocalizedString message)
    {
        text.Text = message.ToString();
        selectedAtShow = EventSystem.Selected;
        if (overrideSorting == 0)
            return;
        var canvas = GetComponent<Canvas>() ?? Owner.AddComponent<Canvas>();
        (canvas.OverrideSorting, canvas.SortOrder) = (true, overrideSorting);
    }

    protected override void OnUpdate()
    {
        if (TouchScreen.Primary.Phase != TouchPhase.Began && EventSystem.Selected == selectedAtShow)
            return;
        GetComponent<Canvas>()?.Destroy();
        PushToPool();
    }
}
