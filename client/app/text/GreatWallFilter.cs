namespace Quorel.Text;

/// <summary>Finds and masks forbidden words in names and profiles.</summary>
public sealed class GreatWallFilter : SingletonComponent<GreatWallFilter>
{
    const string FilterFileName = "wordfilter.bin", FilterOutFileName = "wordfilterout.bin", replaceStr = "***";
    const string StoragePath = "Asset/resource/string";

    List<string>? listWordFilters, listWordFiltersOut;

    WordFilter? m_filter;

    /// <summary>
    /// Reads the exceptions, then the forbidden words that aren't exceptions. An exception may contain a forbidden
    /// word.
    /// </summary>
    public void InitConfig()
    {
        InitWordFilterOutConfig();
        Load(FilterFileName, listWordFilters ??= [], word => !isInWordFiltersOut(word));
        m_filter = new(listWordFilters, listWordFiltersOut!);
    }

    void InitWordFilterOutConfig() => Load(FilterOutFileName, listWordFiltersOut ??= [], static _ => true);

    bool isInWordFiltersOut(string filterTxt) => listWordFiltersOut?.Contains(filterTxt) ?? false;

    /// <summary>Reads a list with one entry a line, up to the first empty line.</summary>
    static void Load(string name, List<string> words, Func<string, bool> isWanted)
    {
        string path = new AppFileInfo($"{StoragePath}/{name}").FullName;
        // Until a list is downloaded, the delivered one is used.
        if (!File.Exists(path) && !File.Exists(path = AppPath.Streaming + "string/" + name)) return;
        using var reader = new StreamReader(path);
        while (reader.ReadLine() is { Length: > 0 } word) if (isWanted(word)) words.Add(word);
    }

    public bool CheckHasFilterWord(string? str) => str != null && m_filter?.ContainsRudeWord(str) == true;

    /// <summary>Returns the text with three asterisks in place of each forbidden word.</summary>
    public string? ReplaceFilterWord(string? str) => str == null ? null : m_filter?.MaskWords(str, replaceStr) ?? str;

    public void Unload() => (listWordFilters, listWordFiltersOut, m_filter) = (null, null, null);

    protected override void onDestroy() => Unload();
}
