namespace Dova.Core.Levels;

/// <summary>A stretch of the track, in metres along it.</summary>
public interface IRacetrackArea
{
    /// <summary>Where it begins.</summary>
    float TrackPosition { get; }

    float Length { get; }
}
