using System.Buffers;
using System.Text;

namespace Quorel.Server.Players;

/// <summary>
/// A player and everything he has. Calls change the tables of <see cref="User"/> as they like; which of them changed is
/// found out here, by their bytes, for the answer and for the store.
/// </summary>
public sealed partial class Player
{
    const string NotesName = "notes";

    static readonly Layout s_layout = ((IMessage)new UserObject()).Layout;

    readonly Dictionary<string, byte[]> m_savedData = [];

    readonly HashSet<string> m_requestedTables = [];

    public UserObject User { get; } = new();
    public Notes Notes { get; } = new();
    public UStatusObject Status => User.u_status ??= new();

    public Player(IEnumerable<(string Name, byte[] Data)> members)
    {
        foreach (var (name, memberBytes) in members)
        {
            m_savedData[name] = memberBytes;
            if (name == NotesName) Notes = Wire.Unpack<Notes>(memberBytes);
            else if (s_layout.Find(Encoding.UTF8.GetBytes(name), expectedPlace: 0) is >= 0 and var member)
            {
                var unpacker = new Unpacker(memberBytes);
                ((IMessage)User).Unpack(ref unpacker, member);
            }
        }
    }

    /// <summary>Sends a table along although it may not have changed.</summary>
    public void SendTable(string table) => m_requestedTables.Add(table);

    /// <summary>All members that have changed since the player was read from the store.</summary>
    public List<(string Name, byte[] Data)> FindChanges()
    {
        UserTables.Sort(User);
        var changes = new List<(string, byte[])>();
        for (int member = 0; member < s_layout.Count; member++)
        {
            var output = new ArrayBufferWriter<byte>();
            var packer = new Packer(output);
            ((IMessage)User).Pack(ref packer, member);
            packer.Flush();
            AddIfChanged(s_layout.Name(member), output.WrittenSpan);
        }
        AddIfChanged(NotesName, Wire.Pack(Notes));
        return changes;

        void AddIfChanged(string name, ReadOnlySpan<byte> newData)
        {
            if (!m_savedData.TryGetValue(name, out var savedData) || !newData.SequenceEqual(savedData))
                changes.Add((name, newData.ToArray()));
        }
    }

    /// <summary>
    /// Puts into an answer what it has room for: tables and profile under their names, and every other changed table.
    /// </summary>
    public void FillAnswer(IMessage body)
    {
        UserTables.Sort(User);
        var bodyType = body.GetType();
        UserTables.Copy(User, body, name => name.StartsWith("u_"));
        // The field "user" may be filled already: in the answer with the game's rules it holds rules for players.
        if (bodyType.GetField("user") is { } profileField && profileField.FieldType != typeof(UserObject)
            && profileField.GetValue(body) == null)
        {
            var profile = (IMessage)Activator.CreateInstance(profileField.FieldType)!;
            UserTables.Copy(User, profile, isWanted: _ => true);
            profileField.SetValue(body, profile);
        }
        if (bodyType.GetField("item_save_info") is { } changedTablesField)
        {
            var changed = FindChanges().Select(change => change.Name).Union(m_requestedTables).ToHashSet();
            var tables = new ItemSaveInfoObject();
            UserTables.Copy(User, tables, changed.Contains);
            changedTablesField.SetValue(body, tables);
        }
    }
}
