/*
 * Walks through configuration objects by reflection and gathers what is wrong with them in Faults.
 * CheckAllOf and Check give each starting object to Visit, which looks up texts, goes into
 * dictionaries and lists, and passes records of this assembly to VisitRecord, which comes back to
 * Visit for each field. The path travels down as a Place, while the field place tells Require
 * where the walk stands. Assets already seen are skipped for the life of the object.
 */
using System.Collections;
using System.Reflection;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Localization;
using Dova.UI.Rewards;

namespace Dova.GameContent;

/// <summary>
/// Goes through configuration files and all that they name, and finds what would only show when a player gets there. Each fault names
/// its file and entry. A kind of configuration adds rules of its own as <see cref="ICheckedContent"/>.
/// </summary>
public sealed class ContentCheck(IResolver resolver) : IContentCheck
{
    const BindingFlags Members = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    readonly HashSet<object> seenAssets = [];
    /// <summary>
    /// Visit moves this to each value that it enters and does not move it back. So the checks of a
    /// value must run before its fields or entries are visited, and VisitList sets it anew for each
    /// entry.
    /// </summary>
    Place place;

    public List<string> Faults { get; } = [];

    /// <summary>Checks every configuration that the holder takes from the content.</summary>
    public void CheckAllOf(object holder)
    {
        foreach (var field in holder.GetType().GetFields().Where(field => field.IsDefined(typeof(FromContentAttribute))))
            Visit(field.GetValue(holder), new Place(field.Name, "", false));
    }

    public void Check(Asset asset) => Visit(asset, new Place(asset.Name, "", false));

    public void Require(bool holds, string fault)
    {
        // An entry ".rewards[2]" gives "file: rewards[2]: fault"; at the top of a file the entry
        // is empty and left out.
        if (!holds)
            Faults.Add($"{place.File}: {(place.Entry.Length > 0 ? place.Entry.TrimStart('.') + ": " : "")}{fault}");
    }

    public T Resolve<T>() where T : class => resolver.Resolve<T>();

    static bool IsOurs(Type type) => type.Assembly == typeof(ContentCheck).Assembly && !type.IsEnum;

    /// <summary>
    /// Null for an empty entry or one without a public string property Id; VisitList drops these
    /// before it counts.
    /// </summary>
    static string? IdOf(object? entry) => entry?.GetType().GetProperty("Id", typeof(string))?.GetValue(entry) as string;

    /// <summary>Fields as in the file, and those behind properties that only the file sets.</summary>
    static IEnumerable<FieldInfo> FieldsOf(Type type)
    {
        // GetFields leaves out the private fields of base types, hence the climb level by level.
        // DeclaredOnly keeps the other inherited fields from coming twice.
        for (var level = type; level != null && IsOurs(level); level = level.BaseType)
            foreach (var field in level.GetFields(Members | BindingFlags.DeclaredOnly))
                if (field.IsPublic || field.IsDefined(typeof(AuthoredAttribute)) || field.IsInitOnly && field.Name.EndsWith("BackingField"))
                    yield return field;
    }

    void Visit(object? value, Place at)
    {
        if (value is Asset asset && Assets.PathOf(asset) is { } path)
        {
            // Saves repeated work, and ends the walk where assets name each other in a circle.
            if (!seenAssets.Add(asset))
                return;
            at = new Place($"content/{path}.json", "", false);
        }
        place = at;
        switch (value)
        {
            case LocalizedString { IsEmpty: false } text:
                Require(Strings.Has(text.Key), $"There is no text '{text.Key}'.");
                break;
            case IDictionary entries:
                foreach (DictionaryEntry entry in entries)
                    Visit(entry.Value, at with { Entry = $"{at.Entry}[{entry.Key}]" });
                break;
            case IList entries:
                VisitList(entries, at);
                break;
            // Null, components, enums and types of other assemblies, such as numbers and strings,
            // end the walk here.
            case not (null or Component) when IsOurs(value.GetType()):
                VisitRecord(value, at);
                break;
        }
    }

    void VisitList(IList entries, Place at)
    {
        // One entry may stand several times in a pool, to be drawn more often.
        foreach (var same in entries.Cast<object?>().Distinct().Select(IdOf).OfType<string>().CountBy(id => id))
            Require(same.Value == 1, $"The id '{same.Key}' stands there {same.Value} times.");
        for (var i = 0; i < entries.Count; i++)
        {
            place = at with { Entry = $"{at.Entry}[{i}]" };
            Require(entries[i] != null, "The entry is empty.");
            Visit(entries[i], place);
        }
    }

    void VisitRecord(object record, Place at)
    {
        if (record is IGameContent reward)
            CheckReward(reward);
        (record as ICheckedContent)?.Check(this);
        // A backing field "<Rewards>k__BackingField" splits into "", "Rewards" and the rest, and
        // the first part that is not empty is the name. Once Repeats is true, it holds for
        // everything below in the same file.
        foreach (var field in FieldsOf(record.GetType()))
            Visit(field.GetValue(record), new Place(at.File, $"{at.Entry}.{field.Name.Split('<', '>').First(part => part.Length > 0)}",
                at.Repeats || field.IsDefined(typeof(RepeatedRewardAttribute))));
    }

    void CheckReward(IGameContent reward)
    {
        var kind = reward.GetType().Name;
        Require(Resolve<GameContentGrantingSystem>().CanGrant(reward), $"Nothing can grant a {kind}.");
        Require(Resolve<RewardContentViewModelFactory>().Create(reward) != null, $"No card can show this {kind}.");
        Require(reward is not IUnlockContent || !place.Repeats, $"A {kind} can be had only once, and this list is paid again and again.");
        Require(reward is not BaseInventoryItemContent || Resolve<ContentAmountSystem>().AmountOf(reward) > 0, "The reward is worth nothing.");
    }

    readonly record struct Place(string File, string Entry, bool Repeats);
}
