using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Engine.Tasks;

namespace Dova.TrophyRoad;

/// <summary>Lets the road's items pop in as they come down over the upper edge of its area.</summary>
public sealed class TrophyRoadItemsVisibilityChecker : Component
{
    public RectTransform visibilityRect = null!;

    readonly OrderedDictionary<TrophyRoadItemVisibilityAnimator, bool> isShown = [];
    bool isSettled;

    /// <summary>Read each time: the window may be resized, and the screen slides in.</summary>
    float Line => visibilityRect.WorldRect.YMax;

    public void RegisterElement(TrophyRoadItemVisibilityAnimator animator) => isShown[animator] = false;

    public void UnregisterElement(TrophyRoadItemVisibilityAnimator animator) => isShown.Remove(animator);

    /// <summary>The item so many places further up the road; null beyond its ends.</summary>
    public TrophyRoadItemVisibilityAnimator? After(TrophyRoadItemVisibilityAnimator item, int places)
    {
        var road = isShown.Keys.OrderBy(each => MathF.Round(each.Transform.Position.Y)).ThenBy(each => each.Transform.Position.X).ToList();
        return road.ElementAtOrDefault(road.IndexOf(item) + places);
    }

    public void UpdateVisibility()
    {
        var line = Line;
        for (var i = 0; i < isShown.Count; i++)
        {
            var (item, wasShown) = isShown.GetAt(i);
            var shows = (wasShown ? item.VisibilityRect.WorldRect.Y : item.Transform.Position.Y) <= line;
            if (shows == wasShown)
                continue;
            isShown.SetAt(i, shows);
            if (shows)
                item.Show();
            else
                item.SetActive(false);
        }
    }

    protected override void OnEnable() => SettleAsync().Forget(this);

    /// <summary>Keys that are nowhere set out from the middle of the view.</summary>
    protected override void OnUpdate()
    {
        if (!isSettled || EventSystem.IsSomewhere)
            return;
        var middle = visibilityRect.WorldRect.Center.Y;
        if (isShown.Keys.MinBy(item => Math.Abs(item.Transform.Position.Y - middle))?.GetComponent<Selectable>() is { } item)
            EventSystem.SetOutFrom(item);
    }

    /// <summary>Shows what is in view at first, without pop-ins.</summary>
    async Task SettleAsync()
    {
        isSettled = false;
        await Wait.EndOfWork(DestroyToken);
        isSettled = true;
        for (var i = 0; i < isShown.Count; i++)
        {
            var item = isShown.GetAt(i).Key;
            isShown.SetAt(i, item.VisibilityRect.WorldRect.Y <= Line);
            item.SetActive(isShown[item]);
        }
    }
}
