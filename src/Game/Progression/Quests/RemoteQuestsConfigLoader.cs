using Brimlo;
using Dova.Remote;
using Dova.Restrictions;

namespace Dova.Quests;

/// <summary>The section "Quests" of the remote configuration. Its list replaces the whole local one.</summary>
public sealed class RemoteQuestsConfigData
{
    public IRestriction[]? Restrictions;
}

public sealed class RemoteQuestsConfigLoader(QuestsDataManager quests) : RemoteConfigLoader<RemoteQuestsConfigData>
{
    public override string? DataSource => Zalbo.gameConfig.Quests;

    protected override RemoteQuestsConfigData GetDefaultConfig() => new() { Restrictions = quests.Config.Restrictions };

    protected override void LoadRemoteData(RemoteQuestsConfigData remoteData) => quests.Config.Restrictions = remoteData.Restrictions;
}
