namespace Dova.TrophyRoad;

public sealed class RatingDeltaProvider(TrophyRoadConfig config)
{
    /// <summary>Places beyond the table get its last entry.</summary>
    public int GetRatingDelta(int placeIndex) => config.PlaceRatingDeltas[Math.Clamp(placeIndex, 0, config.PlaceRatingDeltas.Length - 1)];
}
