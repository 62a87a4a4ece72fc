using Dova.Engine;

namespace Dova.Core.Levels;

/// <summary>Marks the solid deck of a ramp for <see cref="RampSideSystem"/>.</summary>
public sealed class RampDeck : Component;
