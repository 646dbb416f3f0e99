namespace TesselLib;

/// <summary>
/// The library's own table of texts: a file of numbered texts in categories, of which some are read with the file and
/// stay, the others when they are asked for.
/// </summary>
public sealed class StringManager : Component
{
    readonly record struct StCategoryHeader(bool m_bStatic, uint m_uAddress);
    readonly record struct StString(uint m_enStr, string m_str);
    sealed record StCategory(int m_enCategory, int m_uStartID, int m_uEndID, List<StString> m_stStringArray);

    /// <summary>The bytes of the file's signature and version, which aren't checked.</summary>
    const uint HeadSize = 12;

    /// <summary>The bytes of a category's header: the size of its texts, and whether they are static.</summary>
    const long CategoryHeaderSize = 8;

    static StringManager? m_instance;

    readonly List<StCategoryHeader> m_stCategoryHeaderArray = [];

    /// <summary>The loaded categories, in the order of their texts' numbers.</summary>
    readonly List<StCategory> m_pCategoryList = [];
    readonly DataReader m_reader = new();

    /// <summary>The categories to be read from the next file.</summary>
    readonly SortedSet<int> m_sRequestList = [];
    bool m_bStaticGroup, m_bLoadStatic;

    /// <summary>The file that is read when the component begins. Null afterwards.</summary>
    public byte[]? StringDatabaseForInit;

    /// <summary>The text that was last returned for a number without a text.</summary>
    public static string ERROR_STRING { get; private set; } = "";

    /// <summary>Whether the headers and static categories have been read.</summary>
    public bool IsAvailable { get; private set; }

    public static StringManager? GetInstance() => m_instance.LiveOrNull();

    protected override void Made()
    {
        if (GetInstance() == null) m_instance = this;
    }

    protected override void Begin()
    {
        loadSyncStaticGroup();
        if (StringDatabaseForInit is { } file) setFile(file, file.Length);
        StringDatabaseForInit = null;
        IsAvailable = true;
        setStaticGroup(false); // the next file is read without its headers
    }

    protected override void Gone()
    {
        m_pCategoryList.Clear();
        IsAvailable = false;
        if (m_instance == this) m_instance = null;
    }

    /// <summary>Sets whether the next file is read with its headers and its static categories.</summary>
    public void setStaticGroup(bool set) => m_bStaticGroup = set;
    [ForPatches] public bool isStaticGroup() => m_bStaticGroup;

    /// <summary>Lets the next file be read with its headers and static categories. Only works once.</summary>
    public void loadSyncStaticGroup()
    {
        if (!m_bLoadStatic) m_bLoadStatic = m_bStaticGroup = true;
    }

    /// <summary>Reads a category from a file whose headers are known, unless the category is loaded.</summary>
    [ForPatches] public void LoadCategory(int category, byte[] stringDatabase)
    {
        m_sRequestList.Add(category);
        setFile(stringDatabase, stringDatabase.Length);
    }

    /// <summary>Reads from a file the headers and static categories, or the categories that were asked for.</summary>
    public void setFile(byte[] buf, int size)
    {
        if (size <= 0) return;
        m_reader.setData(buf, size);
        if (m_bStaticGroup) ReadHeaders();
        else
        {
            foreach (int category in m_sRequestList)
                if ((uint)category < m_stCategoryHeaderArray.Count
                    && !m_pCategoryList.Exists(loadedCategory => loadedCategory.m_enCategory == category))
                    ReadCategory(category);
            m_sRequestList.Clear();
        }
        releaseData();
    }

    /// <summary>Releases the file's bytes.</summary>
    public void releaseData() => m_reader.setData([], size: 0);

    [ForPatches] public void ClearCategoryAt(int category) =>
        m_pCategoryList.RemoveAll(
            loadedCategory => loadedCategory.m_enCategory == category && !IsStatic(loadedCategory));
    [ForPatches]
    public void ClearCategoryAll() => m_pCategoryList.RemoveAll(loadedCategory => !IsStatic(loadedCategory));
    bool IsStatic(StCategory category) => m_stCategoryHeaderArray[category.m_enCategory].m_bStatic;

    /// <summary>Returns whether the category of this text's number is loaded.</summary>
    public bool IsExistCategory(int id) => CategoryOf(id) != null;
    StCategory? CategoryOf(int id) =>
        m_pCategoryList.Find(loadedCategory => loadedCategory.m_uStartID <= id && id <= loadedCategory.m_uEndID);

    public string getString(int id)
    {
        if (CategoryOf(id)?.m_stStringArray is { } texts)
            for (int low = 0, high = texts.Count - 1; low <= high;)
            {
                int middle = (low + high) / 2;
                if (texts[middle].m_enStr == id) return texts[middle].m_str;
                if (texts[middle].m_enStr < id) low = middle + 1;
                else high = middle - 1;
            }
        return ERROR_STRING = "LSE Error: " + id;
    }

    void ReadHeaders()
    {
        m_stCategoryHeaderArray.Clear();
        m_pCategoryList.Clear();
        m_reader.setAddress(HeadSize);
        int categoryCount = m_reader.get32();
        long address = HeadSize + sizeof(int) + CategoryHeaderSize * categoryCount;
        for (int i = 0; i < categoryCount && !m_reader.IsAtEnd; i++)
        {
            uint size = m_reader.getU32();
            m_stCategoryHeaderArray.Add(new(m_reader.get32() != 0, (uint)Math.Min(address, uint.MaxValue)));
            address += size;
        }
        for (int i = 0; i < m_stCategoryHeaderArray.Count; i++)
            if (m_stCategoryHeaderArray[i].m_bStatic) ReadCategory(i);
    }

    void ReadCategory(int category)
    {
        m_reader.setAddress(m_stCategoryHeaderArray[category].m_uAddress);
        int firstId = m_reader.get32();
        int lastId = m_reader.get32();
        int textCount = m_reader.get32();
        var texts = new List<StString>();
        for (int i = 0; i < textCount && !m_reader.IsAtEnd; i++)
            texts.Add(new(m_reader.getU32(), m_reader.getString("", m_reader.getU32())));
        int nextCategoryIndex = m_pCategoryList.FindIndex(loadedCategory => loadedCategory.m_uStartID > lastId);
        m_pCategoryList.Insert(nextCategoryIndex < 0 ? m_pCategoryList.Count : nextCategoryIndex,
            new(category, firstId, lastId, texts));
    }
}
