namespace Quorel.Messages;

/// <summary>
/// A record of the wire. The generator writes the members for every class marked <see cref="MessageAttribute"/>.
/// </summary>
public interface IMessage
{
    Layout Layout { get; }

    /// <summary>
    /// Makes an empty record. <c>new T()</c> would look its constructor up again after every garbage collection.
    /// </summary>
    static virtual IMessage New() => throw new NotSupportedException();

    /// <summary>Packs all members with their keys, in wire order.</summary>
    void Pack(ref Packer packer);
    void Pack(ref Packer packer, int member);
    void Unpack(ref Unpacker unpacker, int member);
}

/// <summary>
/// Marks a partial class whose public fields travel, each under its own name. Files that players already have hold the
/// fields in the order of their declaration, so leave the order as it is.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class MessageAttribute : Attribute;

/// <summary>Puts a member behind another one on the wire, where the order of names would put it elsewhere.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class AfterAttribute(string member) : Attribute
{
    public string Member => member;
}

/// <summary>Keeps a field off the wire.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class UnsentAttribute : Attribute;
