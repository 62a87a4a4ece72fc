namespace Dova.Core.Cars;

/// <summary>Looks for obstacles ahead.</summary>
public interface IObstaclesSensor
{
    float CheckDistance { get; }

    /// <summary>Gives the nearest obstacle on the way from the place on the track.</summary>
    bool Check(Vector3 trackPosition, out Vector3 obstacleWorldPosition, out Vector3 obstacleTrackPosition);
}
