using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace Quorel.Server.Http;

/// <summary>
/// Lets an account play in one place at a time. A client that comes in gets a sign, in the header "x-request-id2", and
/// shows its hash from then on. When another client comes in with the same account, the first one is sent to the title,
/// where the player may come in again.
/// </summary>
sealed class Entrances
{
    public const string Header = "x-request-id2";

    /// <summary>The hash that a client shows before it has a sign.</summary>
    static readonly string s_none = HashOf("0");

    readonly ConcurrentDictionary<string, string> m_signs = new();

    /// <param name="shown">The hash that the client shows; empty from clients that know nothing of signs.</param>
    /// <param name="sign">The new sign for a client that comes in; else null.</param>
    /// <returns>False when another client has come in with the account since.</returns>
    public bool Admit(string account, string shown, out string? sign)
    {
        sign = null;
        if (shown != s_none) return shown == "" || !m_signs.TryGetValue(account, out string? valid) || shown == valid;
        sign = Codes.New();
        m_signs[account] = HashOf(sign);
        return true;
    }

    static string HashOf(string sign) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(sign)));
}
