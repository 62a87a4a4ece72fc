using Newtonsoft.Json.Linq;

namespace Brimlo.Internal;

/// <summary>The publisher's remote configuration. What concerns adverts is read by the native side alone.</summary>
public sealed class RemoteConfig
{
    RCRuntimeDTO? runtimeValues;
    ZalboGameConfig? gameSettings;

    public JArray? ads_places;
    public JArray? ads_groups;
    public JObject? ads_settings;

    public RCRuntimeDTO runtime
    {
        get => runtimeValues ??= new();
        set => runtimeValues = value;
    }

    public ZalboGameConfig game_settings
    {
        get => gameSettings ??= new();
        set => gameSettings = value;
    }
}

/// <summary>Switches of the SDK itself.</summary>
public sealed class RCRuntimeDTO
{
    public int timestamp;
    public string? country;

    /// <summary>1 or more switches on the SDK's log.</summary>
    public int debug;
    public int segment;
    public string? hash;
    public int fps_tag_min_rate;
    public int fps_tag_min_spikes;
    public int fps_tag_enabled;
    public int fps_optimisation_enable;
    public int disable_rc_v2;
    public int disable_new_interstitial_ads;
    public int disable_live_request;
    public int zb_performance_service_enabled;
    public int zb_age_verification_enabled;
    public int disable_local_notifications;
    public int zb_ofw_type;
    public int zb_ofw_reward_popup_disable;

    /// <summary>1 shows the button for the publisher's account.</summary>
    public int zal_auth;
}
