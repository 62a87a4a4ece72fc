/*
 * Lays remote settings over the tutorials' config, matched by id. The default config is built from
 * the current values of the same objects, and loading writes into those objects in place. Known
 * tutorials can thus be switched or restricted from afar, but new ones can't be added.
 */
using Brimlo;
using Dova.Engine;
using Dova.Remote;
using Dova.Restrictions;

namespace Dova.Tutorial;

/// <summary>The section "Tutorials" of the remote configuration. What it leaves out stays as it is.</summary>
public sealed class RemoteTutorialsConfigData
{
    public Dictionary<string, RemoteTutorialConfig?>? Tutorials;
}

public sealed class RemoteTutorialConfig
{
    /// <summary>
    /// Null means "not given", which differs from false: the local value then stays.
    /// </summary>
    public bool? IsEnabled;
    public IRestriction[]? Restrictions;
}

public sealed class RemoteTutorialsConfigLoader(TutorialsConfig config) : RemoteConfigLoader<RemoteTutorialsConfigData>
{
    public override string? DataSource => Zalbo.gameConfig.Tutorials;

    protected override RemoteTutorialsConfigData GetDefaultConfig() => new()
    {
        Tutorials = config.Tutorials.ToDictionary(tutorial => tutorial.Id,
            RemoteTutorialConfig? (tutorial) => new() { IsEnabled = tutorial.IsEnabled, Restrictions = tutorial.Restrictions }),
    };

    protected override void LoadRemoteData(RemoteTutorialsConfigData remoteData)
    {
        foreach (var (id, remote) in remoteData.Tutorials ?? [])
        {
            // An id may come with null as its entry; it is passed over without a warning.
            if (remote == null)
                continue;
            if (Array.Find(config.Tutorials, other => other.Id == id) is not { } tutorial)
            {
                Log.Warning($"Remote tutorials config contains unknown tutorial id: {id}");
                continue;
            }
            tutorial.IsEnabled = remote.IsEnabled ?? tutorial.IsEnabled;
            // An empty array isn't null, so it does replace the local restrictions and leaves the
            // tutorial with none.
            tutorial.Restrictions = remote.Restrictions ?? tutorial.Restrictions;
        }
    }
}
