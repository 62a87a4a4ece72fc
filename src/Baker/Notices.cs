using System.Text;
using System.Xml.Linq;
using Dova.Engine;
using Newtonsoft.Json.Linq;

namespace Dova.Baker;

/// <summary>Writes the licences of all that a published folder contains: its packages, the runtime and the typefaces.</summary>
static class Notices
{
    /// <summary>Texts of licences that packages name without bringing them, and whole notices for packages that lack one.</summary>
    static readonly string Texts = Path.Combine(AppContext.BaseDirectory, "Licences");

    public static void Write(string publishedFolder, string packagesFolder)
    {
        var contents = Json.Parse(File.ReadAllText(Path.Combine(publishedFolder, "Dova.deps.json")))["libraries"]!;
        var notices = contents.Children<JProperty>()
            .Where(library => (string?)library.Value["type"] is "package" or "runtimepack")
            .Select(library => library.Name.Replace("runtimepack.", "").Split('/'))
            .Select(package => (Name: string.Join(' ', package),
                Text: OfPackage(package[0], Path.Combine([packagesFolder, .. package.Select(part => part.ToLowerInvariant())]))))
            .Append((Name: "Typefaces: Open Sans", Text: ReadText("OpenSans")));

        var page = new StringBuilder("Dova contains the work of others, under these licences.\n");
        foreach (var alike in notices.GroupBy(notice => notice.Text, notice => notice.Name))
            page.Append($"\n{new string('=', 100)}\n{string.Join('\n', alike)}\n{new string('=', 100)}\n\n{alike.Key.Trim()}\n");
        File.WriteAllText(Path.Combine(publishedFolder, "Notices.txt"), page.ToString());
    }

    static string OfPackage(string name, string folder)
    {
        var own = TextsOf("LICENSE");
        var description = XDocument.Load(Directory.GetFiles(folder, "*.nuspec").Single()).Descendants()
            .ToLookup(element => element.Name.LocalName, element => element.Value);
        var holder = description["copyright"].FirstOrDefault() ?? "Copyright (c) " + description["authors"].First();
        if (own.Count == 0 && description["license"].FirstOrDefault() is { } licence)
            own.Add(ReadText(licence).Replace("Copyright (c) <year> <copyright holders>", holder));
        if (File.Exists(PathOf(name)))
            own.Add(ReadText(name));
        return own.Count > 0 ? string.Join("\n\n", own.Concat(TextsOf("THIRD-PARTY-NOTICES")))
            : throw new InvalidOperationException($"The package {name} names no licence: put its notice into src/Baker/Licences/{name}.txt.");

        List<string> TextsOf(string title) => [.. Directory.GetFiles(folder)
            .Where(file => Path.GetFileName(file).StartsWith(title, StringComparison.OrdinalIgnoreCase))
            .Order(StringComparer.OrdinalIgnoreCase).Select(File.ReadAllText)];
    }

    static string ReadText(string name) => File.Exists(PathOf(name)) ? File.ReadAllText(PathOf(name))
        : throw new InvalidOperationException($"The text of the licence {name} is missing: put it into src/Baker/Licences/{name}.txt.");

    static string PathOf(string name) => Path.Combine(Texts, name + ".txt");
}
