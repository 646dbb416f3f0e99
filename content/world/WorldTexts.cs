/*
 * Loads the text files of two folders and finds a text by category and number, or by name alone.
 * The constructor does all the reading; the lookups then only use the two dictionaries it filled.
 * Missing texts and numbers used twice go to Faults without stopping the reading.
 */
namespace Quorel.Content.World;

/// <summary>All texts by category and number: those of the screens and those of the world.</summary>
public sealed class WorldTexts
{
    readonly Dictionary<string, Dictionary<int, string>> m_texts = [];
    readonly Dictionary<string, string> m_textByName = [];

    public List<string> Faults { get; } = [];

    public WorldTexts(string contentFolder)
    {
        // Numbers are unique across all categories, not just within one. Files are read in order,
        // so the fault falls on the later user of a number.
        var categoriesByNumber = new Dictionary<int, string>();
        foreach (var folder in (string[])["texts", "world/texts"])
            foreach (var file in Directory.GetFiles(Path.Combine(contentFolder, folder), "*.tsv").Order())
            {
                var category = Path.GetFileNameWithoutExtension(file);
                var texts = m_texts[category] = [];
                foreach (var row in File.ReadLines(file).Skip(1).Select(line => line.Split('\t')))
                {
                    int categoryNumber = int.Parse(row[0]);
                    if (!categoriesByNumber.TryAdd(categoryNumber, category))
                        Faults.Add($"{category} {categoryNumber}: the number is taken by "
                            + categoriesByNumber[categoryNumber]);
                    if (row.Length < 3) Faults.Add($"{category} {categoryNumber}: {row[1]} has no text yet");
                    else texts[categoryNumber] = m_textByName[row[1]] = row[2];
                }
            }
        // A fault implies that some number was added, so Max has a value here.
        if (Faults.Count > 0) Faults.Add($"The next free number is {categoriesByNumber.Keys.Max() + 1}");
    }

    /// <summary>
    /// An unknown category gives an empty dictionary, which lets Find return null for it; GetByName
    /// throws for an unknown name.
    /// </summary>
    public IReadOnlyDictionary<int, string> this[string category] =>
        m_texts.TryGetValue(category, out var texts) ? texts : [];

    public IEnumerable<string> Categories => m_texts.Keys;

    public string GetByName(string name) => m_textByName[name];

    public string? Find(string category, int? number) =>
        number is { } n && this[category].TryGetValue(n, out var text) ? text : null;
}
