using Brimlo.Native;
using Newtonsoft.Json.Linq;

namespace Dova.Testing;

sealed partial class TestGame
{
    /// <summary>For the preparation of a start: the publisher delivers these sections, and no others.</summary>
    public static void SendSections(params IEnumerable<(string Key, string Json)> sections) => ZalboNative.Script.Configuration =
        new JObject { ["game_settings"] = new JObject(sections.Select(section => new JProperty(section.Key, section.Json))) }.ToString();
}
