namespace Quorel.Messages;

/// <summary>The first bytes of MessagePack values that carry no part of the value themselves.</summary>
static class Code
{
    public const byte Nil = 0xC0, Bin8 = 0xC4, Bin16 = 0xC5, Bin32 = 0xC6, Float32 = 0xCA, Float64 = 0xCB, UInt8 = 0xCC,
        UInt16 = 0xCD, UInt32 = 0xCE, UInt64 = 0xCF, Int8 = 0xD0, Int16 = 0xD1, Int32 = 0xD2, Int64 = 0xD3, Str8 = 0xD9,
        Str16 = 0xDA, Str32 = 0xDB, Array16 = 0xDC, Array32 = 0xDD, Map16 = 0xDE, Map32 = 0xDF;
}
