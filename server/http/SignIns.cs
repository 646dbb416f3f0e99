using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace Quorel.Server.Http;

/// <summary>
/// Lets an account play in one place at a time. A client that comes in gets a token, in the header "x-request-id2",
/// and shows the token's hash from then on. When another client comes in with the same account, the first one is sent
/// to the title, where the player may come in again.
/// </summary>
sealed class SignIns
{
    public const string Header = "x-request-id2";

    /// <summary>The hash that a client shows before it has a token.</summary>
    static readonly string s_hashOfNoToken = HashOf("0");

    /// <summary>
    /// The accounts whose tokens are kept. Anybody can invent accounts, and they mustn't fill the memory; a client
    /// whose token is forgotten plays on.
    /// </summary>
    const int MaxAccounts = 1000;

    readonly ConcurrentDictionary<string, string> m_tokenHashes = new();

    /// <param name="shownHash">The hash that the client shows; empty from clients that know nothing of tokens.</param>
    /// <param name="token">The new token for a client that comes in; else null.</param>
    /// <returns>False when another client has come in with the account since.</returns>
    public bool Admit(string account, string shownHash, out string? token)
    {
        token = null;
        bool isSigningIn = shownHash == s_hashOfNoToken;
        if (!isSigningIn)
        {
            bool clientKnowsNoTokens = shownHash == "";
            bool isTokenForgotten = !m_tokenHashes.TryGetValue(account, out string? validHash);
            return clientKnowsNoTokens || isTokenForgotten || shownHash == validHash;
        }
        token = Codes.CreateRandom();
        if (m_tokenHashes.Count >= MaxAccounts) m_tokenHashes.Clear();
        m_tokenHashes[account] = HashOf(token);
        return true;
    }

    static string HashOf(string token) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(token)));
}
