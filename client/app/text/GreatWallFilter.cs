namespace Quorel.Text;

/// <summary>Finds and masks words that nobody should read in a name or a profile.</summary>
public sealed class GreatWallFilter : SingletonComponent<GreatWallFilter>
{
    const string FilterFileName = "wordfilter.bin", FilterOutFileName = "wordfilterout.bin", replaceStr = "***";
    const string StoragePath = "Asset/resource/string";

    List<string>? listWordFilters, listWordFiltersOut;

    WordFilter? m_filter;

    /// <summary>Reads the exceptions, then the words without them. Longer exceptions may hold a word.</summary>
    public void InitConfig()
    {
        InitWordFilterOutConfig();
        Load(FilterFileName, listWordFilters ??= [], word => !isInWordFiltersOut(word));
        m_filter = new(listWordFilters, listWordFiltersOut!);
    }

    void InitWordFilterOutConfig() => Load(FilterOutFileName, listWordFiltersOut ??= [], static _ => true);

    bool isInWordFiltersOut(string filterTxt) => listWordFiltersOut?.Contains(filterTxt) ?? false;

    /// <summary>One entry a line, up to the first empty line.</summary>
    static void Load(string name, List<string> into, Func<string, bool> wanted)
    {
        string path = new AppFileInfo($"{StoragePath}/{name}").FullName;
        // While nothing was downloaded, the delivered list holds.
        if (!File.Exists(path) && !File.Exists(path = AppPath.Streaming + "string/" + name)) return;
        using var reader = new StreamReader(path);
        while (reader.ReadLine() is { Length: > 0 } word) if (wanted(word)) into.Add(word);
    }

    public bool CheckHasFilterWord(string? str) => str != null && m_filter?.Finds(str) == true;

    /// <summary>The text with three asterisks in place of each such word.</summary>
    public string? ReplaceFilterWord(string? str) => str == null ? null : m_filter?.Cover(str, replaceStr) ?? str;

    public void Unload() => (listWordFilters, listWordFiltersOut, m_filter) = (null, null, null);

    protected override void onDestroy() => Unload();
}
