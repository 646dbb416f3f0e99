using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace Quorel.Server.Http;

/// <summary>
/// An account plays in one place at a time. Whoever comes in gets a sign, in the header "x-request-id2", and shows its
/// hash from then on. Who comes in later gets another one, and the first is sent to the title, where he may come in
/// again.
/// </summary>
sealed class Entrances
{
    public const string Header = "x-request-id2";

    /// <summary>What a client shows that has no sign yet.</summary>
    static readonly string s_none = HashOf("0");

    readonly ConcurrentDictionary<string, string> m_signs = new();

    /// <param name="shown">Empty from clients that know nothing of this.</param>
    /// <param name="sign">The new one for somebody who comes in.</param>
    /// <returns>False for somebody whose place was taken.</returns>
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
