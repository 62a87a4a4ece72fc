using System.Text.RegularExpressions;
using Dova.Audio;
using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.Engine.Interface;
using Dova.Localization;
using Dova.UI.Style;
using Panto;
using Vell;
using Vell.Checking;

namespace Dova.Play;

/// <summary>What a player would find wrong with a screen at a glance, a line for each fault.</summary>
static partial class ScreenCheck
{
    /// <summary>Pixels by which things may be off.</summary>
    const float Slack = 3;

    /// <summary>Bindings, and the texts that are written into it and its rows, be they shown or not.</summary>
    public static IEnumerable<string> OfTemplate(SceneObject template)
    {
        var parts = PartsOf(template).ToArray();
        var keys = parts.OfType<LocalizedText>().Select(text => text.StringReference.Key)
            .Concat(parts.OfType<LocalizedStringOperator>().Select(text => text.localizedString.Key));
        var literals = parts.OfType<RichText>().Where(text => Word().IsMatch(text.Text) && text.GetComponent<ComponentBinder>() == null);
        return TemplateCheck.Run(template)
            .Concat(keys.Where(key => key.Length > 0 && !Strings.Has(key)).Select(key => $"'{key}' is in no table."))
            .Concat(literals.Select(text => $"'{text.Text}' doesn't come from the tables."))
            .Concat(parts.OfType<UIButtonSound>().Where(IsLate).Select(sound => $"{Name(sound)} is silent when its press hides it."))
            .Concat(parts.OfType<Selectable>().Where(HasUnaskedPrice).Select(control => $"{Name(control)} has a price and is the main control."));

        bool IsLate(UIButtonSound sound) =>
            sound.GetComponent<Selectable>() is { } control && Array.IndexOf(parts, control) < Array.IndexOf(parts, sound);

        static bool HasUnaskedPrice(Selectable control) =>
            control.IsMain && (control.IsCostly || PartsOf(control.Owner).Any(part => part.Owner.Name is "Price"));
    }

    /// <summary>Every letter is in the fonts, and no table has entries that the English one lacks.</summary>
    public static IEnumerable<string> OfTables() =>
        from locale in Strings.Locales
        from entry in locale.Entries
        let unknown = string.Concat(entry.Value.Where(letter => letter != '\n' && !Font.Display.Has(letter)))
        where unknown.Length > 0 || !Strings.Has(entry.Key)
        select $"'{entry.Key}' of {locale.Code} {(unknown.Length > 0 ? $"has letters that no font has: {unknown}" : "is not in the English table")}.";

    public static IEnumerable<string> OfView(SceneObject view)
    {
        var texts = view.GetComponentsInChildren<RichText>().Where(text => text.Text.Length > 0 && IsSeen(text)).ToArray();
        var controls = view.GetComponentsInChildren<Selectable>().Where(IsSeen).ToArray();
        var safe = new Edges(-Slack).Inset(Screen.SafeArea);
        foreach (var text in texts)
        {
            var (letters, room) = (text.WrittenArea, text.Transform.Rectangle!.WorldRect);
            if (letters.Width > room.Width + Slack || PlateOf(text) is { } plate && (letters.X < plate.X - Slack || letters.XMax > plate.XMax + Slack))
                yield return $"{Name(text)} doesn't fit.";
            if (text.Text.Any(letter => letter != '\n' && !text.Font.Has(letter)))
                yield return $"{Name(text)} has letters that no font has.";
        }
        var cards = view.GetComponentsInChildren<Plate>().Where(plate => IsSeen(plate) && !IsBackdrop(plate)).ToArray();
        var pictures = view.GetComponentsInChildren<Image>().Where(picture => picture.Sprite != null && IsSeen(picture)).ToArray();
        var buttons = view.GetComponentsInChildren<ButtonFace>().Where(IsSeen);
        foreach (var part in texts.Concat<Component>(controls).Concat(cards).Concat(pictures))
            if (Shown(part) is { Width: > 0, Height: > 0 } area && Common(area, safe) != Common(area, area))
                yield return $"{Name(part)} leaves the screen.";
        foreach (var fault in Overlaps(texts).Concat(Overlaps(controls)).Concat(Covers(view, texts, [.. cards, .. pictures, .. buttons])))
            yield return fault;
        if (view.GetComponent<IWindow>() is not { IsPopup: true })
            yield break;
        if (!controls.Any(control => control is Button { IsWayOut: true }))
            yield return "Escape doesn't leave it.";
        if (EventSystem.Selected == null)
            yield return "It opens with nothing selected.";
    }

    /// <summary>Whether some of these texts can't be read for others that are seen.</summary>
    public static bool HasOverlaps(RichText[] texts) => Overlaps([.. texts.Where(IsSeen)]).Any();

    /// <summary>Whether something drawn later hides some of these texts.</summary>
    public static bool AreCovered(SceneObject view, RichText[] texts, Plate[] covers) =>
        Covers(view, [.. texts.Where(IsSeen)], [.. covers.Where(IsSeen)]).Any();

    /// <summary>Texts, cards, pictures and buttons that are drawn over this pixel.</summary>
    public static IEnumerable<string> WhatLiesAt(SceneObject view, Vector2 pixel) => view.GetComponentsInChildren<Graphic>()
        .Where(part => part is RichText { Text.Length: > 0 } or Image { Sprite: not null } or ButtonFace || part is Plate plate && !IsBackdrop(plate))
        .Where(part => IsSeen(part) && Shown(part).Contains(pixel)).Select(Name);

    /// <summary>Changes from English to a table with a mark on every entry, and back. What still reads as an English entry has stayed behind.</summary>
    public static string[] OfLanguageChange(SceneObject view)
    {
        const char Mark = '¤';
        var english = Strings.Default.Entries;
        var file = Path.Combine(App.PersistentDataPath, "marked.json");
        SafeFile.Write(file, Json.Write(english.ToDictionary(entry => entry.Key, entry => entry.Value + Mark)));
        Strings.Selected = new Locale(Strings.Default.Code, file);
        // One word with small letters may be a rider's name as well.
        var sentences = english.Values.Where(entry => Word().IsMatch(entry) && (!entry.All(char.IsLetter) || entry.All(char.IsUpper)))
            .Where(entry => !entry.Contains(", plural,"))
            .Select(entry => Argument().Replace(Regex.Escape(entry), @"[\d ]+"));
        var stale = new Regex($"^({string.Join('|', sentences)})$");
        string[] faults = [.. view.GetComponentsInChildren<RichText>().Where(text => stale.IsMatch(text.Text)).Select(text => $"{Name(text)} stays English.")];
        Strings.Selected = Strings.Default;
        return faults;
    }

    static IEnumerable<Component> PartsOf(SceneObject template) => template.GetComponentsInChildren<Component>(includeInactive: true)
        .SelectMany(part => ((part as CollectionItemViewModelComponentPicker)?.templates ?? (part as SpawnTemplateBinder)?.templates ?? [])
            .SelectMany(row => PartsOf(row.Owner)).Prepend(part));

    /// <summary>A control that lies wholly on another is meant to.</summary>
    static IEnumerable<string> Overlaps(Component[] parts) =>
        from i in Enumerable.Range(0, parts.Length)
        from other in parts[(i + 1)..]
        let a = Shown(parts[i])
        let b = Shown(other)
        let common = Common(a, b)
        where common.Width > 2 * Slack && common.Height > 2 * Slack && !Above(other).Contains(parts[i].Owner)
        where other is RichText || common.Size != Common(b, b).Size && common.Width * common.Height > Math.Min(a.Width * a.Height, b.Width * b.Height) / 4
        select $"{Name(parts[i])} and {Name(other)} overlap.";

    /// <summary>Cards, pictures and buttons that were drawn over a letter or more of a text; what carries it lies behind it.</summary>
    static IEnumerable<string> Covers(SceneObject view, RichText[] texts, Graphic[] covers)
    {
        var order = view.GetComponentsInChildren<Graphic>().Index().ToDictionary(graphic => graphic.Item, graphic => graphic.Index);
        return from text in texts
            from cover in covers
            where order[cover] > order[text]
            let letters = Shown(text)
            let common = Common(letters, Shown(cover))
            where common.Width > 2 * Slack && common.Height > 2 * Slack
                && common.Width * common.Height > letters.Height * Math.Min(letters.Height / 2, letters.Width / 8)
            select $"{Name(text)} lies under {Name(cover)}.";
    }

    /// <summary>Fills its parent, or decorates without carrying anything.</summary>
    static bool IsBackdrop(Plate plate) => plate.Owner.Children.Count == 0;

    /// <summary>Of a text only the band of its capitals; without what masks and scroll views hide.</summary>
    static Rect Shown(Component part)
    {
        var area = part is RichText { WrittenArea: var lines } text
            ? new Edges(0, Math.Min(lines.Height / 4, text.FontSize / 4)).Inset(lines)
            : part.Transform.Rectangle!.WorldRect;
        return Above(part).Where(at => at.GetComponent<RectMask>() != null).Aggregate(area, (left, mask) => Common(left, mask.Transform.Rectangle!.WorldRect));
    }

    static Rect Common(Rect a, Rect b) => Rect.Between(Vector2.Max(a.Min, b.Min), Vector2.Min(a.Max, b.Max));

    static Rect? PlateOf(RichText text) =>
        Above(text).FirstOrDefault(at => at.GetComponent<Graphic>() is Plate or ButtonFace)?.Transform.Rectangle!.WorldRect;

    static bool IsSeen(Component part) => part.IsActiveAndEnabled && part is not Graphic { RenderedAlpha: < 0.1f }
        && Above(part).All(at => at.GetComponent<CanvasGroup>() is not { Alpha: < 0.1f });

    static IEnumerable<SceneObject> Above(Component part)
    {
        for (var at = part.Owner; at != null; at = at.Parent)
            yield return at;
    }

    static string Name(Component part) => part is RichText text ? $"'{text.Text}'" : $"{part.Owner.Parent?.Name}/{part.Owner.Name}";

    [GeneratedRegex(@"\p{L}{2}")]
    private static partial Regex Word();

    /// <summary>In an entry that has been escaped.</summary>
    [GeneratedRegex(@"\\\{\d}")]
    private static partial Regex Argument();
}
