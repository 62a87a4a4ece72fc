namespace Weftline;

/// <summary>Fits the terrain on its object to the track, and remembers the last fits so that a tool can take them back.</summary>
[Companion(typeof(HeightMapTerrain))]
public sealed class RacetrackTerrainModifier : Component
{
    public const int MaxUndos = 10;

    /// <summary>Whose racetracks and constraints count; none for all in the loaded scenes.</summary>
    public SceneObject? rootObject;

    /// <summary>Metres between samples.</summary>
    public float granularity = 0.1f;

    /// <summary>How far below the road the ground is put.</summary>
    public float elevation = 0.1f;

    /// <summary>Before widening.</summary>
    public float racetrackWidth = 16;

    public int smoothingPasses = 20;

    /// <summary>A tool undoes by setting it one back, and redoes by setting it one on; then it calls <see cref="FollowUndoCounter"/>.</summary>
    public int undoCounter;

    int prevUndoCounter;

    /// <summary>Oldest first.</summary>
    public List<RacetrackTerrainUndoEntry> UndoStack { get; } = [];

    /// <summary>What was taken back since the last fit.</summary>
    public Stack<RacetrackTerrainUndoEntry> RedoStack { get; } = [];

    HeightMapTerrain Terrain => GetComponent<HeightMapTerrain>()!;

    /// <summary>Fits the terrain, as one step of the undo.</summary>
    public void ModifyTerrain()
    {
        TerrainRoutines.GetTerrainModifications(rootObject, Terrain, granularity, racetrackWidth, elevation, smoothingPasses,
            out var before, out var after);
        Write(after);
        UndoStack.Add(new RacetrackTerrainUndoEntry(undoCounter, undoCounter + 1, before, after));
        if (UndoStack.Count > MaxUndos)
            UndoStack.RemoveAt(0);
        RedoStack.Clear();
        prevUndoCounter = ++undoCounter;
    }

    /// <summary>Gives the terrain the heights that belong to <see cref="undoCounter"/>. A running game never calls it.</summary>
    public void FollowUndoCounter()
    {
        if (prevUndoCounter == undoCounter)
            return;

        prevUndoCounter = undoCounter;
        if (UndoStack is [.., var newest] && newest.counterBefore == undoCounter)
        {
            UndoStack.RemoveAt(UndoStack.Count - 1);
            Write(newest.heightsBefore);
            RedoStack.Push(newest);
        }
        else if (RedoStack.TryPeek(out var undone) && undone.counterAfter == undoCounter)
        {
            Write(undone.heightsAfter);
            UndoStack.Add(RedoStack.Pop());
        }
        else
            Log.Warning("Cannot undo/redo RacetrackTerrainModifier change. Undo/redo data may have been freed.");
    }

    protected override void OnCreate() => prevUndoCounter = undoCounter;

    void Write(float[,] heights) => Terrain.Heights = (float[,])heights.Clone();

    /// <summary>One fit.</summary>
    public sealed record RacetrackTerrainUndoEntry(int counterBefore, int counterAfter, float[,] heightsBefore, float[,] heightsAfter);
}
