namespace Quorel.Text;

/// <summary>Finds and masks words that nobody should read in a name or a profile.</summary>
public sealed class GreatWallFilter : SingletonComponent<GreatWallFilter>
{
    const string FilterFileName = "wordfilter.bin", FilterOutFileName = "wordfilterout.bin", replaceStr = "***";
    const string StoragePath = "Asset/resource/string";

    List<string>? listWordFilters, listWordFiltersOut;

    /// <summary>Reads the exceptions, then the words without them.</summary>
    public void InitConfig()
    {
        InitWordFilterOutConfig();
        Load(FilterFileName, listWordFilters ??= [], word => !isInWordFiltersOut(word));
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

    public bool CheckHasFilterWord(string? str)
    {
        if (str == null || listWordFilters == null) return false;
        foreach (string word in listWordFilters) if (str.Contains(word, StringComparison.OrdinalIgnoreCase)) return true;
        return false;
    }

    /// <summary>The text with three asterisks in place of each such word.</summary>
    public string? ReplaceFilterWord(string? str)
    {
        if (str == null || listWordFilters == null) return str;
        foreach (string word in listWordFilters) str = str.Replace(word, replaceStr, StringComparison.OrdinalIgnoreCase);
        return str;
    }

    public void Unload() => listWordFilters = listWordFiltersOut = null;

    protected override void onDestroy() => Unload();
}
