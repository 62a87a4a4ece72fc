namespace Dova.Core.Levels;

/// <summary>Something that cars pass at a distance along the track.</summary>
public interface IRaceTrackTrigger
{
    /// <param name="cars">Kept up to date each frame.</param>
    void Initialize(CarTriggerData[] cars);
}
