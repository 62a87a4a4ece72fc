using Dova.Engine;

namespace Dova.UI.Motion;

/// <summary>
/// Places riders along their way to the finish. The player stands exactly where he is; those who ride close to him are drawn apart in
/// their order, or nobody could tell who is ahead.
/// </summary>
[ExecutionOrder(UpdateOrder.Arranging)]
public sealed class RidersOnTheWay : Component
{
    const float SmoothTime = 0.15f;

    /// <summary>Between two faces, and between the player's larger one and its neighbours, in units.</summary>
    const float Spacing = 42, PlayerSpacing = 62;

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
        player.Move(player.Progress * width, SmoothTime);
        Spread(at, +1, width, room: (1 - player.Progress) * width);
        Spread(at, -1, width, room: player.Progress * width);
    }

    /// <summary>Lines up those on one side of the player. Near an end of the way they move together like cards in a hand.</summary>
    void Spread(int playerIndex, int side, float width, float room)
    {
        var count = side > 0 ? riders.Count - 1 - playerIndex : playerIndex;
        var squeeze = Math.Min(1, room / (PlayerSpacing + Math.Max(0, count - 1) * Spacing));
        var distance = 0f;
        for (var i = 1; i <= count; i++)
        {
            var rider = riders[playerIndex + i * side];
            var least = distance + (i == 1 ? PlayerSpacing : Spacing) * squeeze;
            var most = room - (count - i) * Spacing * squeeze;
            distance = Math.Min(Math.Max(Math.Abs(rider.Progress - player.Progress) * width, least), most);
            rider.Move(player.Progress * width + distance * side, SmoothTime);
        }
    }

    void Insert(WayBinder rider)
    {
        var at = riders.Count;
        while (at > 0 && riders[at - 1].Progress > rider.Progress)
            at--;
        riders.Insert(at, rider);
    }
}
