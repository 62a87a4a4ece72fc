using Dova.Commands;

namespace Dova.Publishing;

/// <summary>Starts the publisher's SDK, which comes up by itself while the game goes on.</summary>
public sealed class ZalboInitCommand : ICommand
{
    public void Execute() => ZalboApp.Init();
}
