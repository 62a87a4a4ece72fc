using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Dova.Persistence.Migrations;

static class SavedJson
{
    /// <summary>Texts that look like dates stay as they are: reading them as dates would lose their time zone.</summary>
    static readonly JsonSerializerSettings Plain = new() { DateParseHandling = DateParseHandling.None };

    public static JObject? Parse(string saveData) => JsonConvert.DeserializeObject<JObject>(saveData, Plain);

    public static string Write(JObject root) => root.ToString(Formatting.None);
}
