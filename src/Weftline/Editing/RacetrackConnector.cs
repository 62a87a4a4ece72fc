namespace Weftline;

/// <summary>Where a racetrack joins a junction: a track that ends here heads along its forward axis, one that begins here against it.</summary>
public sealed class RacetrackConnector : Component
{
    public RacetrackMeshTemplate? MeshTemplate;

    /// <summary>The first racetrack that begins or ends here.</summary>
    public Racetrack? GetConnectedRacetrack() =>
        Racetrack.AllRacetracks.FirstOrDefault(track => track.StartConnector == this || track.EndConnector == this);
}
