/*
 * Value gives 16 random hex digits, read from the "device" file in the data folder or made and
 * written there at first use, and holds them in memory until Statics resets.
 */
using System.Security.Cryptography;
using System.Text;

namespace Tervik.Engine.Storage;

/// <summary>A random name for this installation, made once and kept.</summary>
public static class DeviceId
{
    const int Digits = 16;

    static string? value;

    static DeviceId() => Statics.OnReset(() => value = null);

    public static string Value => value ??= ReadOrMake();

    static string ReadOrMake()
    {
        var made = RandomNumberGenerator.GetHexString(Digits, lowercase: true);
        var file = new SafeFile(Path.Combine(DataFolder.Path, "device"));
        try
        {
            // A kept id wins over the fresh one, which is written only when Read finds no sound
            // content.
            if (file.Read() is { } kept)
                return Encoding.ASCII.GetString(kept);
            file.Write(Encoding.ASCII.GetBytes(made));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Info($"The device's id lasts only for this run: {error.Message}");
        }
        return made;
    }
}
