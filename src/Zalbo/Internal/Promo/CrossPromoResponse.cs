/*
 * Holds the JSON answer about promoted games, along with two facts found out on the device:
 * whether a film is on the disk and whether the game is installed. CrossPromoService drops lines
 * that fail HasSafeId before it builds file names with GetLocalName.
 */
using System.Text.RegularExpressions;
using Newtonsoft.Json;

namespace Brimlo.Internal;

sealed class CrossPromoResponse
{
    /// <summary>
    /// Null when the answer lacks the key; single entries can be null as well.
    /// </summary>
    [JsonProperty("lines")] public CrossPromoResponseLine?[]? Lines { get; set; }
}

/// <summary>One of the publisher's other games.</summary>
sealed partial class CrossPromoResponseLine
{
    public const string FilePrefix = "crosspromo_", FilmEnding = ".mp4";

    /// <summary>
    /// A JSON null replaces the empty default, hence the null test in HasSafeId.
    /// </summary>
    [JsonProperty("external_id")] public string ExternalId { get; set; } = "";
    [JsonProperty("app_title")] public string AppTitle { get; set => field = value ?? ""; } = "";
    [JsonProperty("app_store_id")] public string? AppStoreId { get; set; }
    [JsonProperty("app_scheme")] public string? AppScheme { get; set; }
    [JsonProperty("click_url")] public string? ClickUrl { get; set; }
    [JsonProperty("impression_url")] public string? ImpressionUrl { get; set; }

    /// <summary>Opened after a click; without it the game's page in the store is.</summary>
    [JsonProperty("result_url")] public string? ResultUrl { get; set; }
    [JsonProperty("creative_text")] public string? CreativeText { get; set; }
    [JsonProperty("creative_button")] public string? CreativeButton { get; set; }
    [JsonProperty("creative_type")] public string? CreativeType { get; set; }
    [JsonProperty("creative_url")] public string? CreativeUrl { get; set; }
    [JsonProperty("hasCatalog")] public bool HasCatalog { get; set; }
    [JsonProperty("catalogParams")] public string? CatalogParams { get; set; }

    [JsonIgnore] public bool WasLoaded { get; set; }
    [JsonIgnore] public bool WasInstalled { get; set; }

    /// <summary>The id comes from outside and becomes part of a file's name.</summary>
    public bool HasSafeId() => SafeId().IsMatch(ExternalId ?? "");

    /// <summary>
    /// Id 42 of type "video" gives crosspromo_42.mp4, the form that GetCachedExternalIds looks for.
    /// </summary>
    public string GetLocalName() => FilePrefix + ExternalId + (CreativeType == "video" ? FilmEnding : "");

    public bool IsReady() => WasLoaded && !WasInstalled;

    /// <summary>
    /// \z, unlike $, also refuses a line break at the end. "a.b-1" passes; "a/b" and an empty id
    /// don't.
    /// </summary>
    [GeneratedRegex(@"\A[A-Za-z0-9._-]{1,64}\z")]
    private static partial Regex SafeId();
}
