using System.Security.Cryptography;

namespace Quorel.Server;

/// <summary>Makes random codes that can't be guessed; letters and digits that look alike are left out.</summary>
public static class Codes
{
    const string Letters = "ABCDEFGHJKMNPQRSTUVWXYZ23456789";

    /// <summary>The length that the title screen's field for a transfer code takes.</summary>
    const int TransferCodeLength = 8;
    const int CodeLength = 12;

    public static string CreateRandom() => RandomNumberGenerator.GetString(Letters, CodeLength);
    public static string CreateTransferCode() => RandomNumberGenerator.GetString(Letters, TransferCodeLength);
}
