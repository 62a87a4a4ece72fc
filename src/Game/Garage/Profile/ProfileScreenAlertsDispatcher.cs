using Dova.Common;
using Dova.Engine.Injection;
using Vell;

namespace Dova.PlayerProfile;

/// <summary>Puts a badge on the profile while an avatar hasn't been looked at.</summary>
public sealed class ProfileScreenAlertsDispatcher(AvatarCustomizationDataManager avatars) : IInitializable, IDisposable
{
    readonly Subscriptions subscriptions = new();

    public ObservableVariable<bool> IsAvatarsTabAlertActive { get; } = new(false);

    /// <summary>The profile has no other tab.</summary>
    public IReadOnlyObservableVariable<bool> IsProfileAlertActive => IsAvatarsTabAlertActive;

    public void Initialize()
    {
        foreach (var avatar in avatars.Items.Values)
            subscriptions.On(avatar.IsNew, Update);
        Update();
    }

    public void Dispose() => subscriptions.Release();

    void Update() => IsAvatarsTabAlertActive.Value = avatars.Items.Values.Any(avatar => avatar.IsNew.Value);
}
