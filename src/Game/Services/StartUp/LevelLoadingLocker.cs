using Dova.Common;

namespace Dova.Core.Levels;

/// <summary>Held for as long as a level is being loaded.</summary>
public sealed class LevelLoadingLocker : AsyncOperationLocker;
