namespace TesselLib;

public sealed partial class FixedStringManager
{
    /// <summary>One category's texts as they are stored. Filled by the thread that reads it, then only read.</summary>
    sealed class StringTable(int count)
    {
        readonly Dictionary<int, string?> m_dict = new(count);

        public void Mapping(int id, string? text) => m_dict[id] = text;
        public bool IsGetString(int id) => m_dict.ContainsKey(id);
        public string GetString(int id) => StringScrambler.Unscramble(m_dict[id]);
    }
}
