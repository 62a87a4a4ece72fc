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

    /// <summary>Empty, never null, when the configuration lacks it.</summary>
    public RCRuntimeDTO runtime
    {
        get => runtimeValues ??= new();
        set => runtimeValues = value;
    }

    /// <summary>Empty, never null, when the configuration lacks it.</summary>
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

    /// <summary>A level with fewer frames a second is told of.</summary>
    public int fps_tag_min_rate;

    /// <summary>A level with at least so many stutters is told of.</summary>
    public int fps_tag_min_spikes;

    /// <summary>1 switches on the sampling of each level's frames.</summary>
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
