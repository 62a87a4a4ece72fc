namespace Dova.World;

/// <summary>How much of the view a thing beside the road takes: a bush, a palm, or a pole right at the rail.</summary>
[Flags]
public enum Stature { Low = 1, Tall = 2, Slim = 4, Any = Low | Tall | Slim }

/// <summary>Stretches of roadside that stands have taken, or that must stay open for a sign to be seen.</summary>
public sealed class Claims
{
    const float Margin = 3;

    readonly List<(float From, float To, int Side, Stature Barred)> claims = [];

    public void Add(float from, float to, int side, Stature barred) => claims.Add((from - Margin, to + Margin, side, barred));

    public bool IsFree(float distance, int side, Stature stature) =>
        !claims.Exists(claim => claim.Side == side && (claim.Barred & stature) != 0 && distance > claim.From && distance < claim.To);
}
