using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Inventory;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Dova.Play.Saving;

/// <summary>A late save with one thing wrong in it, for every number and every id in turn. Each must still start a race.</summary>
static class SpoiltSaves
{
    const string Unknown = "no_such_thing";

    /// <param name="every">1 tries all; more leaves some out.</param>
    public static void Check(Report report, int every)
    {
        var cases = Spoil(JObject.Parse(LateSave.Play())).Where((_, index) => index % every == 0).ToArray();
        Log.ConsoleLevel = LogLevel.Error + 1;
        var faults = cases.Select(spoilt => FaultOf(spoilt.Save) is { } fault ? $"{spoilt.Name}: {fault}" : null).OfType<string>().ToArray();
        Log.ConsoleLevel = LogLevel.Warning;
        report.Check("spoilt saves", cases.Length, cases.Length > 0);
        report.Check("of them not started soundly", faults is [] ? "none" : string.Join("\n  ", faults), faults is []);
    }

    static IEnumerable<(string Name, string Save)> Spoil(JObject save)
    {
        foreach (var token in save.Descendants().ToArray())
            if (token.Type is JTokenType.Integer or JTokenType.Float)
                foreach (var number in new int?[] { -1, int.MaxValue, null })
                    yield return With(token, new JValue(number));
            else if (token.Type is JTokenType.String or JTokenType.Null)
                yield return With(token, new JValue(Unknown));
            else if (token is JProperty { Name: [not (>= 'A' and <= 'Z'), ..] } entry)
                yield return With(token, new JProperty(int.TryParse(entry.Name, out _) ? "99" : Unknown, entry.Value));

        (string, string) With(JToken old, JToken wrong)
        {
            var copy = (JObject)save.DeepClone();
            copy.Descendants().ElementAt(save.Descendants().Index().First(other => ReferenceEquals(other.Item, old)).Index).Replace(wrong);
            return ($"{old.Path} = {(wrong as JProperty)?.Name ?? wrong.ToString(Formatting.None)}", copy.ToString());
        }
    }

    static string? FaultOf(string save)
    {
        try
        {
            using var game = new TestGame(prepare: () => TestGame.WriteSave(save));
            game.GoOn(until: () => game.IsAtStart);
            // A tutorial that the save has forgotten comes up a moment later, and is left too.
            game.GoOn(until: () =>
            {
                if (!Keyboard.IsPressed(Key.W))
                    Devices.Press(Key.W);
                return game.Race.Resolve<RaceSystem>().IsRaceActive;
            });
            if (Enum.GetValues<ItemType>().Any(item => game.Resolve<InventoryStorage>().QuantityOf(item) < 0))
                return "a holding is negative";
            // That a member can't be read is told, rightly.
            return game.Faults.Find(fault => !fault.StartsWith("Save load error") && !fault.StartsWith("The unreadable file"));
        }
        catch (TimeoutException e)
        {
            return e.Message;
        }
    }
}
