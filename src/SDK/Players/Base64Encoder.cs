/*
 * Decodes each group of four characters into three bytes. Padding first settles the array's
 * length, then Value supplies six bits per character, with zeros past the end of the text.
 */
namespace Tervik.SDK.Players;

/// <summary>Reads Base64 that the platform refuses: without padding, or with stray characters, which count as zero.</summary>
public static class Base64Encoder
{
    const string Alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

    public static byte[] FromBase64String(string text)
    {
        var groups = (text.Length + 3) / 4;
        var bytes = new byte[Math.Max(0, groups * 3 - Padding(text, groups))];
        for (var i = 0; i < groups; i++)
        {
            var bits = Value(text, i * 4) << 18 | Value(text, i * 4 + 1) << 12 | Value(text, i * 4 + 2) << 6 | Value(text, i * 4 + 3);
            for (var j = 0; j < 3 && i * 3 + j < bytes.Length; j++)
                bytes[i * 3 + j] = (byte)(bits >> 16 - 8 * j);
        }
        return bytes;
    }

    /// <summary>
    /// Counts the bytes that the last group lacks: unpadded "QUI" gives 4 - 3 = 1, so two bytes
    /// remain.
    /// </summary>
    static int Padding(string text, int groups) =>
        text.Length >= 3 && text[^2] == '=' ? 2
        : text.EndsWith('=') ? 1
        : groups * 4 - text.Length;

    static int Value(string text, int index)
    {
        if (index >= text.Length)
            return 0;
        if (text[index] > 'z')
            throw new FormatException($"There is no '{text[index]}' in Base64.");
        // IndexOf gives -1 for '=' and strays, whose set bits would spoil the characters before
        // it.
        return Math.Max(0, Alphabet.IndexOf(text[index]));
    }
}
