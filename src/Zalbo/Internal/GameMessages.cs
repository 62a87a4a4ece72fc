using Dova.Engine;
using Newtonsoft.Json;
using Tables = System.Collections.Generic.Dictionary<string, System.Collections.Generic.Dictionary<string, string>>;

namespace Brimlo.Internal;

/// <summary>The texts of the SDK's own views, by language code and key. What the publisher sends goes before what was shipped.</summary>
sealed class GameMessages
{
    const string LocalTables = "Zalbo/zalbo_game_messages";
    const string UsualLanguage = "en";

    readonly Dictionary<(string Language, string Key), string> texts = [];

    /// <summary>In English where the language lacks the text; the key itself where that does too.</summary>
    public string Get(string key, string language) =>
        texts.GetValueOrDefault((language, key)) ?? texts.GetValueOrDefault((UsualLanguage, key)) ?? key;

    public void LoadLocal() => Add(Assets.Load<Tables>(LocalTables));

    public void Update(string data) => Add(JsonConvert.DeserializeObject<Tables>(data));

    void Add(Tables? tables)
    {
        foreach (var (language, table) in tables ?? [])
            foreach (var (key, text) in table ?? [])
                texts[(language, key)] = text;
    }
}
