using Dova.Engine;

namespace Dova.Common;

/// <summary>Notes which objects mirror each other, for whoever builds the scene.</summary>
public sealed class SymmetryHelper : Component
{
    public SymmetryData[] symmetryTrackersData = [];

    public sealed class SymmetryData
    {
        public Transform? SymmetrySource;
        public Transform? SymmetryTarget;
        public Vector3 Symmetry;
    }
}
