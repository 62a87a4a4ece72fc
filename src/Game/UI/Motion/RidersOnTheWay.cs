using System.Numerics;
using Dova.Engine;
using Dova.Engine.Interface;
using Vell;

namespace Dova.UI.Motion;

/// <summary>
/// Places riders along their way to the finish. The player stands exactly where he is; those who ride close to him are drawn apart in
/// their order, or nobody could tell who is ahead.
/// </summary>
[ExecutionOrder(100)]
public sealed class RidersOnTheWay : Component
{
    const float SmoothTime = 0.15f;

    /// <summary>Between two faces, and between the player's larger one and its neighbours, in units.</summary>
    const float Spacing = 50, PlayerSpacing = 66;

    public WayBinder player = null!;

    readonly List<WayBinder> riders = [];

    protected override void OnLateUpdate()
    {
        riders.Clear();
        riders.Add(player);
        var rivals = Owner.Children;
        for (var i = 0; i < rivals.Count; i++)
            if (rivals[i].GetComponent<WayBinder>() is { } rival)
                Insert(rival);

        var width = Transform.Rectangle!.Size.X;
        var at = riders.IndexOf(player);
        player.Goal = player.Progress * width;
        for (var i = at + 1; i < riders.Count; i++)
            riders[i].Goal = Math.Max(riders[i].Progress * width, riders[i - 1].Goal + Gap(i - 1));
        for (var i = at - 1; i >= 0; i--)
            riders[i].Goal = Math.Min(riders[i].Progress * width, riders[i + 1].Goal - Gap(i));
        // At the ends of the way all stand in line.
        var (least, most) = (0f, width);
        for (var i = 0; i < riders.Count; i++)
        {
            riders[i].Goal = Math.Max(riders[i].Goal, least);
            least += Gap(i);
        }
        for (var i = riders.Count - 1; i >= 0; i--)
        {
            riders[i].Move(Math.Min(riders[i].Goal, most), SmoothTime);
            most -= i > 0 ? Gap(i - 1) : 0;
        }
    }

    /// <summary>From a rider to the next.</summary>
    float Gap(int index) =>
        riders[index] == player || index + 1 < riders.Count && riders[index + 1] == player ? PlayerSpacing : Spacing;

    void Insert(WayBinder rider)
    {
        var at = riders.Count;
        while (at > 0 && riders[at - 1].Progress > rider.Progress)
            at--;
        riders.Insert(at, rider);
    }
}

/// <summary>One of <see cref="RidersOnTheWay"/>.</summary>
[Companion(typeof(RectTransform))]
public sealed class WayBinder : ComponentBinder
{
    public BindingInfo progress = BindingInfo.Variable<float>();
    float speed;
    bool hasPlace;

    internal float Progress { get; private set; }

    /// <summary>Units from the start of the way.</summary>
    internal float Goal { get; set; }

    internal void Move(float goal, float smoothTime)
    {
        var rectangle = Transform.Rectangle!;
        var place = rectangle.AnchoredPosition.X;
        rectangle.AnchoredPosition = new Vector2(hasPlace ? Smooth.Damp(place, goal, ref speed, smoothTime, Time.UnscaledDeltaTime) : goal, 0);
        hasPlace = true;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterVariable<float>(progress).OnChanged(value => Progress = Numbers.Clamp01(value));
    }

    protected override void OnEnable()
    {
        hasPlace = false;
        base.OnEnable();
    }
}
