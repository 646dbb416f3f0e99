using System.Buffers.Binary;
using System.Runtime.InteropServices;
using System.Text;

namespace Quorel.Platform;

/// <summary>
/// Encrypts stored scripts, only to keep them from idle reading: whether a script may run depends on its signature. The
/// text is packed into words of 32 bits, and the last word is the text's length.
/// </summary>
public static class Xxtea
{
    const uint RoundIncrement = 0x9E3779B9;

    public static byte[] Encrypt(ReadOnlySpan<byte> text, string password)
    {
        var words = new uint[(text.Length + 3) / 4 + 1];
        text.CopyTo(MemoryMarshal.AsBytes(words.AsSpan()));
        words[^1] = (uint)text.Length;
        var key = DeriveKey(password);
        int wordCount = words.Length;
        uint sum = 0;
        uint previousWord = words[^1];
        for (int round = RoundCount(wordCount); round > 0; round--)
        {
            sum += RoundIncrement;
            for (int i = 0; i < wordCount; i++)
                previousWord = words[i] += Mix(previousWord, words[(i + 1) % wordCount], sum, key, i);
        }
        return MemoryMarshal.AsBytes(words.AsSpan()).ToArray();
    }

    /// <returns>Null if the data is damaged or was encrypted with another password.</returns>
    public static byte[]? Decrypt(ReadOnlySpan<byte> encryptedBytes, string password)
    {
        if (encryptedBytes.Length < 8 || encryptedBytes.Length % 4 != 0) return null;
        var words = new uint[encryptedBytes.Length / 4];
        encryptedBytes.CopyTo(MemoryMarshal.AsBytes(words.AsSpan()));
        var key = DeriveKey(password);
        int wordCount = words.Length;
        uint nextWord = words[0];
        for (uint sum = (uint)RoundCount(wordCount) * RoundIncrement; sum != 0; sum -= RoundIncrement)
            for (int i = wordCount - 1; i >= 0; i--)
                nextWord = words[i] -= Mix(words[(i + wordCount - 1) % wordCount], nextWord, sum, key, i);
        // The last word tells how many bytes of the words before it are data; the rest fills up a word.
        long length = words[^1], maxLength = 4L * (wordCount - 1);
        bool isLengthPossible = length > maxLength - 4 && length <= maxLength;
        if (!isLengthPossible) return null;
        return MemoryMarshal.AsBytes(words.AsSpan())[..(int)length].ToArray();
    }

    static int RoundCount(int wordCount) => 6 + 52 / wordCount;

    static uint Mix(uint previousWord, uint nextWord, uint sum, uint[] key, int index) =>
        ((previousWord >> 5 ^ nextWord << 2) + (nextWord >> 3 ^ previousWord << 4))
            ^ ((sum ^ nextWord) + (key[index & 3 ^ (int)(sum >> 2 & 3)] ^ previousWord));

    static uint[] DeriveKey(string password)
    {
        const int wordCount = 4, keyLength = wordCount * sizeof(uint);
        var bytes = new byte[keyLength];
        var text = Encoding.UTF8.GetBytes(password);
        text.AsSpan(0, Math.Min(keyLength, text.Length)).CopyTo(bytes);
        return [.. Enumerable.Range(0, wordCount).Select(ReadWord)];

        uint ReadWord(int index) => BinaryPrimitives.ReadUInt32LittleEndian(bytes.AsSpan(index * sizeof(uint)));
    }
}
