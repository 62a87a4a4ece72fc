/*
 * Fetches the list of promoted games, brings the films on the disk in line with it and marks which
 * lines are installed and loaded. LoadAsync is the way in; FetchListAsync sends the ids already
 * cached, reads the answer into lines, deletes films no longer listed and downloads missing ones.
 * The check of installed games and cached files has to come last, because it looks for the files
 * that the downloads have just written.
 */
using Newtonsoft.Json;
using static Brimlo.Internal.CrossPromoResponseLine;

namespace Brimlo.Internal;

// The list of promoted games and the files of their films.
sealed partial class CrossPromoService
{
    const double ListSeconds = 3, DownloadSeconds = 3;

    /// <summary>True from the start until the list and its films have come, or have failed to.</summary>
    public bool IsLoading { get; private set; }

    /// <summary>
    /// A null value becomes an empty text, and each value is escaped. The shift by 20 turns bytes
    /// into mebibytes: 8,589,934,592 gives 8192.
    /// </summary>
    static string PromoListAddress()
    {
        var info = ZBManager.Instance.RuntimeInfo;
        (string Key, object? Value)[] query =
        [
            ("bundle", AppDomain.CurrentDomain.FriendlyName), ("os", "android"), ("idfa", info.idfa), ("device_id", info.idfv),
            ("lang", info.language), ("zalbo", ZBManager.Version), ("_", Random.Shared.Next(100_000_000, 900_000_000)),
            ("memory", GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20), ("device_os", Environment.OSVersion),
            ("device_name", info.deviceModel),
        ];
        return $"{ZBManager.Instance.Config.promoHost.TrimEnd('/')}/promo/v1?"
            + string.Join('&', query.Select(pair => $"{pair.Key}={Uri.EscapeDataString($"{pair.Value}")}"));
    }

    /// <summary>
    /// Cuts prefix and ending off the file name: crosspromo_42.mp4 gives 42.
    /// </summary>
    static string[] GetCachedExternalIds() =>
        [.. FileSystemService.Find($"{FilePrefix}*{FilmEnding}").Select(file => Path.GetFileNameWithoutExtension(file)[FilePrefix.Length..])];

    static FileSystemService FileOf(CrossPromoResponseLine line) => new(line.GetLocalName());

    /// <summary>
    /// Takes a function, so that the search for files runs inside the try too. The first file that
    /// can't be deleted ends the loop, and those after it stay.
    /// </summary>
    static void Remove(Func<IEnumerable<string>> files)
    {
        try
        {
            foreach (var file in files())
                File.Delete(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            HandleError($"Removing creatives from cache exception {e.Message}, {e.StackTrace}");
        }
    }

    static void TrackTitles(string name, Dictionary<string, string> titles, string emptyText, string label)
    {
        var text = titles.Count > 0 ? JsonConvert.SerializeObject(titles) : emptyText;
        ZBBridgeManager.TrackEvent(name, extra1: text);
        ZalboDebug.Log($"[CrossPromo] {label}: - {text}");
    }

    async Task LoadAsync()
    {
        Remove(() => FileSystemService.Find("zalpromo_*"));
        if (string.IsNullOrEmpty(ZBManager.Instance.Config.promoHost))
            return;
        IsLoading = true;
        // An exception still reaches the caller, but IsLoading doesn't stay true after it.
        try
        {
            await FetchListAsync();
        }
        finally
        {
            IsLoading = false;
        }
    }

    async Task FetchListAsync()
    {
        var (address, cached) = (PromoListAddress(), GetCachedExternalIds());
        ZalboDebug.Log($"Getting cross promo config from {address}");
        var answer = await NetworkService.Post(address, ListSeconds, cached.Length == 0 ? "" : JsonConvert.SerializeObject(cached));
        // Without an answer the cached films stay and isInitialized is left as it was.
        if (answer.Error != null || answer.Body.Length == 0)
            return;
        if (TryReadLines(answer.Text))
        {
            // With 42 and 43 cached and 43 and 44 listed, only 42 is deleted. An empty list is
            // left out, since it would delete every cached film.
            if (lines.Length > 0)
                Remove(() => cached.Except(lines.Select(line => line.ExternalId))
                    .Select(id => new FileSystemService(FilePrefix + id + FilmEnding).FilePath));
            await DownloadCrossPromoCreatives();
            try
            {
                CheckAppInstalledAndCachedCreatives();
            }
            catch (Exception e)
            {
                HandleError($"[CheckAppInstalledAndCachedCreatives] Exception: {e}");
            }
        }
        // Also reached after an answer that couldn't be read; lines then keeps what it held.
        isInitialized = true;
    }

    bool TryReadLines(string text)
    {
        try
        {
            var response = JsonConvert.DeserializeObject<CrossPromoResponse>(text);
            // The JSON text null counts as an empty list, while an object without lines goes to
            // the catch below.
            var listed = response == null ? [] : response.Lines ?? throw new JsonException("It has no lines.");
            lines = [.. listed.OfType<CrossPromoResponseLine>().Where(line => line.HasSafeId())];
            // Except compares with what passed the filter, so null entries show up here as well,
            // though several of them are reported just once.
            foreach (var refused in listed.Except(lines))
                HandleError($"A line is skipped: '{refused?.ExternalId}' is no external_id.");
            var ids = JsonConvert.SerializeObject(response == null ? null : lines.Select(line => line.ExternalId));
            ZBBridgeManager.TrackEvent("cross_config", extra1: ids);
            ZalboDebug.Log($"Cross config: - {ids}");
            return true;
        }
        catch (JsonException e)
        {
            HandleError($"Error parsing response. Message: {e.Message}, Data Size: {text.Length}");
            return false;
        }
    }

    async Task DownloadCrossPromoCreatives()
    {
        if (lines.Length == 0)
        {
            ZalboDebug.LogWarning("[CrossPromo][DownloadCrossPromoCreatives] lines is empty");
            return;
        }
        var downloaded = new Dictionary<string, string>();
        // Lines with the same id share a film, so the first of them supplies it. Films are fetched
        // one after another, and a failed one is reported without stopping the rest.
        foreach (var line in lines.DistinctBy(line => line.ExternalId).Where(line => !FileOf(line).Exists))
        {
            var answer = await NetworkService.GetAsByteArray(line.CreativeUrl, DownloadSeconds);
            if (answer.Body.Length == 0)
                ZalboDebug.LogError($"Download error: {answer.Error != null}. (external_id: {line.ExternalId}, creative_url: {line.CreativeUrl}).");
            else if (await FileOf(line).SaveFile(answer.Body) is { } fault)
                HandleError($"[DownloadCrossPromoCreatives] Error saving file. Line: {line.CreativeUrl}, Exception: {fault.Message}");
            else
                downloaded[line.ExternalId] = line.AppTitle;
        }
        TrackTitles("cross_downloaded", downloaded, "No downloaded cross promo creatives", "Download creatives");
    }

    void CheckAppInstalledAndCachedCreatives()
    {
        if (lines.Length == 0)
        {
            ZalboDebug.LogWarning("[CrossPromo][CheckAppInstalledAndCachedCreatives] Cross promo lines are empty.");
            return;
        }
        Dictionary<string, string> installed = [], cached = [];
        // Lines with one id are one game: if any of them is found installed or has its file, all
        // are marked so. ZalboBridgeAndroid answers false for installed, so there IsReady hangs on
        // the file alone.
        foreach (var game in lines.GroupBy(line => line.ExternalId))
        {
            // Empty titles are left out: "A", "" and "B" give "A, B".
            var title = string.Join(", ", game.Select(line => line.AppTitle).Where(name => name != ""));
            if (game.Any(line => !string.IsNullOrEmpty(line.AppScheme) && ZBBridgeManager.IsAppInstalled(line.AppScheme)))
                installed[game.Key] = title;
            if (game.Any(line => FileOf(line).Exists))
                cached[game.Key] = title;
            foreach (var line in game)
                (line.WasInstalled, line.WasLoaded) = (installed.ContainsKey(game.Key), cached.ContainsKey(game.Key));
        }
        TrackTitles("cross_installed", installed, "No installed apps", "Installed apps");
        TrackTitles("cross_cached", cached, "No cached creatives", "Cached creatives");
    }
}
