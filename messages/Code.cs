namespace Quorel.Messages;

/// <summary>The first bytes of MessagePack values, which tell the type and sometimes hold the value itself.</summary>
static class Code
{
    /// <summary>The codes of short maps, arrays and texts, which hold their own length in the lowest bits.</summary>
    public const byte ShortMap = 0x80, LastShortMap = 0x8F, ShortArray = 0x90, LastShortArray = 0x9F, ShortText = 0xA0,
        LastShortText = 0xBF;

    /// <summary>The codes of small numbers: those up to 127, and those from -32 on.</summary>
    public const byte LastShortNumber = 0x7F, FirstShortNegative = 0xE0;
    public const int MinShortNumber = -32, MaxShortNumber = 127;

    /// <summary>The greatest length that the code of a short map or array can hold, and that of a short text.</summary>
    public const byte MaxShortCount = 15, MaxShortTextLength = 31;

    /// <summary>Codes of values that no record has, but that may come from outside.</summary>
    public const byte Unused = 0xC1, False = 0xC2, True = 0xC3, Extension8 = 0xC7, Extension16 = 0xC8,
        Extension32 = 0xC9, FixedExtension1 = 0xD4, FixedExtension16 = 0xD8;
    public const byte Nil = 0xC0, Bin8 = 0xC4, Bin16 = 0xC5, Bin32 = 0xC6, Float32 = 0xCA, Float64 = 0xCB, UInt8 = 0xCC,
        UInt16 = 0xCD, UInt32 = 0xCE, UInt64 = 0xCF, Int8 = 0xD0, Int16 = 0xD1, Int32 = 0xD2, Int64 = 0xD3, Str8 = 0xD9,
        Str16 = 0xDA, Str32 = 0xDB, Array16 = 0xDC, Array32 = 0xDD, Map16 = 0xDE, Map32 = 0xDF;
}
