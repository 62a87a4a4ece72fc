using System.Runtime.CompilerServices;
using Dova.Common.JsonExtensions;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.EntryPoint;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Dova.Remote;

/// <summary>
/// Applies one section of the remote configuration to the game's own. A section that is missing, empty or unreadable changes
/// nothing. In the section's record a member that may be missing is nullable; any other reads as 0, false or null.
/// </summary>
public abstract class RemoteConfigLoader<T> : IGameEntryPointLoadable, IRemoteDataSource<string?> where T : class
{
    /// <summary>As the lower end of a range it refuses 0.</summary>
    protected const float AboveZero = float.Epsilon;

    readonly JsonSerializerSettings serializerSettings = Json.Settings(skipBadMembers: false);
    T? remoteDataCache;

    protected RemoteConfigLoader() => serializerSettings.Converters.Insert(0, new ColorConverter());

    public EntryPointLoadStage Stage => EntryPointLoadStage.AfterZalbo;

    /// <summary>The section as JSON text.</summary>
    public abstract string? DataSource { get; }

    public Task OnEntryPointLoading()
    {
        remoteDataCache ??= PullRemoteData();
        if (remoteDataCache != null)
            try
            {
                LoadRemoteData(remoteDataCache);
            }
            catch (Exception e)
            {
                Log.Error($"Can't load {typeof(T).Name}: {DataSource}", this);
                Log.Exception(e, this);
            }
        return Task.CompletedTask;
    }

    /// <summary>Logs the game's own values in the form of the section, for whoever writes one.</summary>
    public void LogDefaultConfig()
    {
        try
        {
            Log.Info($"Remote {GetType().Name} default: {Serialize(GetDefaultConfig())}", this);
        }
        catch (Exception e)
        {
            Log.Exception(e, this);
        }
    }

    /// <summary>The game's own values.</summary>
    protected abstract T GetDefaultConfig();

    protected abstract void LoadRemoteData(T remoteData);

    protected string Serialize(object data) => JsonConvert.SerializeObject(data, serializerSettings);

    protected void Warn(string message) => Log.Warning($"[{GetType().Name}] {message}");

    /// <summary>Writes a number that is given, finite and within its range. One that is only missing is passed over in silence.</summary>
    /// <param name="name">What the warning calls it: the argument as it is written, without the record that it is read from.</param>
    protected void Take(float? value, ref float target, float min = 0, float max = float.MaxValue,
        [CallerArgumentExpression(nameof(value))] string name = "")
    {
        if (value >= min && value <= max)
            target = value.Value;
        else if (value != null)
            Warn($"Invalid {name[(name.IndexOf('.') + 1)..]} ({value}), kept local value");
    }

    [Inject]
    void SetupConverters(IReadOnlyList<JsonConverter> converters)
    {
        foreach (var converter in converters)
            serializerSettings.Converters.Add(converter);
    }

    T? PullRemoteData()
    {
        string? section = null;
        try
        {
            section = DataSource;
            if (string.IsNullOrEmpty(section))
                return null;
            var token = Json.Parse(section);
            if (token.SelectTokens("$..['$type']").FirstOrDefault(kind => kind.Type != JTokenType.String) is { } nameless)
                throw new JsonSerializationException($"{nameless.Path} is no text.");
            return token is JObject { Count: 0 } ? null : token.ToObject<T>(JsonSerializer.Create(serializerSettings));
        }
        catch (Exception e)
        {
            Log.Error($"Can't deserialize as {typeof(T).Name}: {section}", this);
            Log.Exception(e, this);
            return null;
        }
    }
}
