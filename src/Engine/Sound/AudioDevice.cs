using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Tervik.Engine.Sound;

/// <summary>
/// The machine's loudspeakers. Their thread asks the mixer for a few milliseconds at a time, so a tap is heard at once and
/// a slow frame doesn't tear the music.
/// </summary>
sealed unsafe class AudioDevice : IDisposable
{
    static volatile Mixer? source;

    /// <summary>What raylib takes away from a stream in the middle between left and right.</summary>
    const float MiddleLoss = 0.6875f;

    readonly AudioStream stream;

    AudioDevice(Mixer mixer)
    {
        source = mixer;
        stream = Raylib.LoadAudioStream(AudioClip.Rate, 32, 2);
        Raylib.SetAudioStreamVolume(stream, 1 / MiddleLoss);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.PlayAudioStream(stream);
    }

    /// <summary>Null when there is none.</summary>
    public static AudioDevice? Open(Mixer mixer)
    {
        HushAlsa();
        Raylib.InitAudioDevice();
        return Raylib.IsAudioDeviceReady() ? new(mixer) : null;
    }

    public void SetPaused(bool paused)
    {
        if (paused)
            Raylib.PauseAudioStream(stream);
        else
            Raylib.ResumeAudioStream(stream);
    }

    public void Dispose()
    {
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
        source = null;
    }

    /// <summary>Without a sound card Linux's sound library would write pages about it to the console.</summary>
    static void HushAlsa()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libasound.so.2", out var alsa)
            && NativeLibrary.TryGetExport(alsa, "snd_lib_error_set_handler", out var setHandler))
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void>, int>)setHandler)(&Ignore);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Ignore() { }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(void* buffer, uint frames) => source?.Mix(new(buffer, (int)frames * 2));
}
