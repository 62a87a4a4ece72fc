using Dova.Common;

namespace Dova.Core.Cars;

/// <summary>A rival's character, and the factor on his top speed.</summary>
public sealed class AIConfigDebugInfoProvider(AIController driver) : IDebugEditorInfoProvider
{
    public string Info => FormattableString.Invariant($"{driver.Config?.Name}: b={driver.CurrentBoost + 1:0.00}");
}
