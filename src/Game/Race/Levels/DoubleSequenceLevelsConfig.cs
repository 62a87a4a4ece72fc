using Dova.Engine;

namespace Dova.Core.Levels;

/// <summary>The order of levels: the first sequence once, then the other over and over.</summary>
[NeedsItsFile]
public sealed class DoubleSequenceLevelsConfig : Asset
{
    [field: Authored] [NotEmpty] public LevelConfig[] BaseSequence { get; set; } = [];
    [field: Authored] public LevelConfig[] MainSequence { get; set; } = [];
}
