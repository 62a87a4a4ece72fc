namespace Dova.Play.Scenarios;

/// <summary>What the publisher hears and what it can change, and the developers' panel: <c>services [folder]</c>.</summary>
static class ServicesScenario
{
    [Scenario("services")]
    public static Report Run(string[] args)
    {
        var report = new Report();
        using var film = Film.For(args);
        TrackedRace.Check(report);
        RemoteSections.Check(report);
        DebugVisit.Check(report, film);
        PublisherViews.Check(report, film);
        return report;
    }
}
