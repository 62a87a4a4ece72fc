namespace Dova.Engine.Rendering;

/// <summary>Keeps crowded pictures within a number of triangles by taking things to be farther away than they are.</summary>
sealed class TriangleBudget
{
    const float MostRemote = 3, StepAway = 1.12f;

    /// <summary>Detail comes back slowly and only with room to spare, or things would flicker between two forms.</summary>
    const float StepBack = 0.99f, Room = 0.8f;

    /// <summary>Multiplies distances.</summary>
    public float Remoteness { get; private set; } = 1;

    /// <summary>True when the picture is to be collected again. A limit of 0 is none.</summary>
    public bool AsksForLess(int triangles, int most)
    {
        if (most > 0 && triangles > most && Remoteness < MostRemote)
        {
            Remoteness *= StepAway;
            return true;
        }
        if (most == 0 || triangles < most * Room)
            Remoteness = Math.Max(1, Remoteness * StepBack);
        return false;
    }
}
