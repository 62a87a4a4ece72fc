using Dova.Engine;
using Dova.Engine.Rendering;
using Dova.Play.Filming;
using Dova.Tools.SceneOptimizationTools.SceneVisibilityObjectAnalyzerTool;

namespace Dova.Play.Scenarios;

/// <summary>Rides a level and lists the pieces of its scenery of which the rider never sees anything.</summary>
static class Unseen
{
    const int Stops = 24, LeastPixels = 4;

    /// <param name="args">The level.</param>
    [Scenario("unseen", When.Asked)]
    public static Report Run(string[] args)
    {
        var report = new Report();
        using var film = new Film(Path.GetTempPath());
        var game = new TestGame(seed: 1, film);
        var race = new FilmedRace(game, args.FirstOrDefault() ?? "Harbour");
        var ids = Scenes.FindComponents<MeshRenderer>().Where(renderer => renderer.Owner is { IsStatic: true, Parent.Name: "World" })
            .Where(renderer => renderer.Materials[0]!.Shader.Blend == BlendMode.Off)
            .Select(renderer => renderer.Owner).Distinct().Index().ToDictionary(piece => piece.Item, piece => piece.Index + 1);
        var analyser = new SceneObject("Analyser").AddComponent<SceneVisibilityObjectAnalyzerRunner>(runner =>
            (runner.renderTextureWidth, runner.renderTextureHeight) = (480, 270));
        analyser.Setup(ids, ids.ToDictionary(piece => piece.Key, piece => SceneVisibilityObjectAnalyzerRunner.ColorOf(piece.Value)), [], LeastPixels);
        for (var stop = 0; stop < Stops; stop++)
        {
            race.RideUntil(() => race.Along >= race.Plan.FinishLine * stop / Stops);
            analyser.EditorAnalysisStep();
        }

        var unseen = analyser.GetNotSeenObjects();
        foreach (var piece in unseen)
            report.Add("never seen", $"{piece.Name} around {piece.Transform.Position:0}");
        report.Check("pieces seen", $"{ids.Count - unseen.Count} of {ids.Count}", unseen.Count < ids.Count / 4);
        return report;
    }
}
