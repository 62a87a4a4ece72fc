using Dova.Engine;
using Dova.EntryPoint;
using Dova.Restrictions;

namespace Dova.Core.Levels;

/// <summary>Shows its object only if the restrictions pass when it first comes alive.</summary>
public sealed class RestrictionActivator : Component
{
    [Authored] internal IRestriction[] restrictions = [];
    RestrictionsProcessor? restrictionsProcessor;

    protected override void OnCreate() => restrictionsProcessor = ContainerProvider.Instance.Resolve<RestrictionsProcessor>();

    protected override void OnStart()
    {
        if (restrictionsProcessor != null)
            Owner.SetActive(restrictionsProcessor.IsPassed(restrictions));
    }
}
