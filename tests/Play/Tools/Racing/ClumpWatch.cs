using Dova.Core.Levels;

namespace Dova.Play.Racing;

/// <summary>Notices riders who are inside each other as one sees them: leaning, and turned by a drift.</summary>
sealed class ClumpWatch(CarRaceData[] riders)
{
    readonly float[,] lasting = new float[riders.Length, riders.Length];

    /// <summary>Of all pairs together.</summary>
    public float Seconds { get; private set; }

    /// <summary>The longest that any two were inside each other at a time, and where.</summary>
    public (float Seconds, string Place) Longest { get; private set; }

    public void Look()
    {
        for (var i = 0; i < riders.Length; i++)
            for (var j = 0; j < i; j++)
            {
                if (riders[i].CarHealth.IsExploded || riders[j].CarHealth.IsExploded || RiderShape.RoomBetween(riders[i], riders[j]) > 0)
                {
                    lasting[i, j] = 0;
                    continue;
                }
                Seconds += TestGame.Frame;
                lasting[i, j] += TestGame.Frame;
                if (lasting[i, j] > Longest.Seconds)
                    Longest = (lasting[i, j], FormattableString.Invariant($"{j} and {i} at {riders[i].Car.TrackPosition.Z:0} m"));
            }
    }
}
