using Dova.Common;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Rendering;
using Dova.Engine.Tasks;
using Vell;

namespace Dova.Subscenes;

/// <summary>A place beside the race that shows one of its subscenes at a time, each in its own fog.</summary>
public abstract class LocationScene<T> : ViewModelProvider<T> where T : class, IViewModel
{
    /// <summary>Seconds of a smooth change of the fog.</summary>
    [Authored] internal float lightSettingsLerpTime = 0.5f;

    [Inject] readonly IReadOnlyList<ISubscene> subscenes = null!;
    CancellationTokenSource? lightningSettingChangeCts;

    [Inject]
    public void Construct(T viewModel)
    {
        // Injection comes before the hook in which it would be found.
        targetComponent ??= GetComponent<ViewModelComponent>();
        SetViewModel(viewModel);
    }

    /// <summary>Shows the subscene of this name and hides the others.</summary>
    public void ActivateScene(string subsceneName)
    {
        foreach (var subscene in subscenes)
        {
            if (!string.Equals(subscene.Name, subsceneName, StringComparison.Ordinal))
            {
                subscene.Deactivate();
                continue;
            }
            subscene.Activate();
            StopLightningChange();
            lightningSettingChangeCts = new CancellationTokenSource();
            ChangeLightningAsync(subscene.FogDensity, subscene.UseSmoothLightningTransition, lightningSettingChangeCts.Token).Forget(this);
        }
    }

    protected override void OnEnable() { }

    protected override void OnDisable() => StopLightningChange();

    void StopLightningChange()
    {
        lightningSettingChangeCts.SafeCancelAndDispose();
        lightningSettingChangeCts = null;
    }

    async Task ChangeLightningAsync(float fogValue, bool useSmoothTransition, CancellationToken cancellationToken)
    {
        await Wait.EndOfUpdate(cancellationToken);
        if (SceneEnvironment.Current is not { } surroundings)
            return;
        var start = useSmoothTransition ? surroundings.HazeDensity : fogValue;
        for (var progress = 0f; ; progress += Time.DeltaTime / lightSettingsLerpTime)
        {
            surroundings.HazeDensity = Numbers.Lerp(start, fogValue, Numbers.Clamp01(progress));
            if (progress >= 1)
                return;
            await Wait.NextFrame(cancellationToken);
        }
    }
}
