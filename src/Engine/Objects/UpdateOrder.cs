namespace Dova.Engine;

/// <summary>Late places for <see cref="ExecutionOrderAttribute"/>, shared by all that depends on what others do in the same frame.</summary>
public static class UpdateOrder
{
    /// <summary>Lays out or poses what others have changed.</summary>
    public const int Arranging = 100;

    /// <summary>Follows or shows what has come of all changes.</summary>
    public const int Following = 1000;
}
