using System.Diagnostics;
using Raylib_cs;

namespace Kobura.Engine;

/// <summary>Sends a world's sounds to the loudspeakers. Without a sound device, or when it is unplugged, the game goes on in silence.</summary>
public sealed class SoundOutput : IDisposable
{
    private const int LeastBufferFrames = 1024;

    private const int MostBufferFrames = 4096;

    private const int MostLateDeliveries = 2;

    private readonly Speaker _speaker;
    private readonly Log _log;
    private readonly Thread _thread;
    private volatile bool _isEnding;

    public SoundOutput(World world)
    {
        (_speaker, _log) = (world.Get<Speaker>(), world.Log);
        _thread = new Thread(Run) { IsBackground = true, Name = "sound", Priority = ThreadPriority.AboveNormal };
        _thread.Start();
    }

    /// <summary>Without this check, Linux's sound library prints many errors on machines without sound.</summary>
    private static bool MayHaveDevice =>
        !OperatingSystem.IsLinux() || Directory.Exists("/dev/snd") || Environment.GetEnvironmentVariable("PULSE_SERVER") is not null
        || File.Exists($"{Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR")}/pulse/native");

    public void Dispose()
    {
        _isEnding = true;
        _thread.Join(500);
    }

    /// <summary>Runs on a thread of its own, because a device may take long to open.</summary>
    private void Run()
    {
        if (MayHaveDevice)
        {
            Raylib.InitAudioDevice();
        }

        if (!MayHaveDevice || !Raylib.IsAudioDeviceReady())
        {
            _log.Info("No sound device: the game is silent");
            return;
        }

        _speaker.IsHeard = true;
        try
        {
            Feed();
        }
        catch (Exception e)
        {
            _speaker.IsHeard = false;
            _log.Error("The sound has failed: the game is silent", e);
        }

        Raylib.CloseAudioDevice();
    }

    /// <summary>On a busy machine more samples are prepared at once: sounds then begin a little later, but are not interrupted.</summary>
    private unsafe void Feed()
    {
        int frames = LeastBufferFrames;
        int late = 0;
        long last = Stopwatch.GetTimestamp();
        var stream = Open(frames);
        float[] buffer = new float[frames * 2];
        while (!_isEnding)
        {
            if (!Raylib.IsAudioStreamProcessed(stream))
            {
                Thread.Sleep(2);
                continue;
            }

            late += Stopwatch.GetElapsedTime(last).TotalSeconds > 2.0 * frames / Sound.SampleRate ? 1 : 0;
            last = Stopwatch.GetTimestamp();
            if (late > MostLateDeliveries && frames < MostBufferFrames)
            {
                Raylib.UnloadAudioStream(stream);
                (frames, late) = (frames * 2, 0);
                stream = Open(frames);
                buffer = new float[frames * 2];
            }

            SoundMixer.Mix(_speaker, buffer);
            fixed (float* data = buffer)
            {
                Raylib.UpdateAudioStream(stream, data, frames);
            }
        }

        Raylib.UnloadAudioStream(stream);
    }

    private static AudioStream Open(int frames)
    {
        Raylib.SetAudioStreamBufferSizeDefault(frames);
        var stream = Raylib.LoadAudioStream(Sound.SampleRate, 32, 2);
        Raylib.PlayAudioStream(stream);
        return stream;
    }
}
