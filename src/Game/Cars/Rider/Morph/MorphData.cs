using Dova.Customization;
using Dova.Engine;

namespace Dova.CharacterMeta;

/// <summary>How the base body becomes one body. Morph files are described at <see cref="MorphFile"/>.</summary>
public sealed class MorphData
{
    public byte[]? BinaryData;

    /// <summary>The base body, with normals and tangents.</summary>
    public Mesh? SourceMesh;

    /// <summary>Files for other fits than the default.</summary>
    public FitData[]? FitData;

    /// <summary>Read once, for all who have this body. A file that doesn't fit the base body, or is cut off, is left out.</summary>
    public IReadOnlyDictionary<WardrobeItemFit, MorphDeltaData> Deltas => field ??= Decode();

    public byte[]? GetMorphData(WardrobeItemFit fit) => FitData?.FirstOrDefault(entry => entry.FitType == fit)?.BinaryData ?? BinaryData;

    Dictionary<WardrobeItemFit, MorphDeltaData> Decode()
    {
        var decoded = new Dictionary<WardrobeItemFit, MorphDeltaData>();
        foreach (var (fit, file) in (FitData ?? []).Prepend(new(WardrobeItemFit.Default, BinaryData)))
            if (file != null && SourceMesh != null && MorphFile.Read(file, SourceMesh) is { } deltas)
                decoded.Add(fit, deltas);
        return decoded;
    }
}

public sealed record FitData(WardrobeItemFit FitType, byte[]? BinaryData);

/// <summary>For each vertex of the base body, in its own space.</summary>
public sealed class MorphDeltaData(int count)
{
    public readonly Vector3[] PositionDeltas = new Vector3[count];
    public readonly Vector3[] NormalDeltas = new Vector3[count];
}
