using Raylib_cs;

namespace Kobura.Engine;

/// <summary>
/// Brings a world's sounds to the loudspeakers. Without a sound device, or when it goes, the game goes on in silence.
/// </summary>
public sealed class SoundOutput : IDisposable
{
    private const int BufferFrames = 1024;
    private readonly Speaker _speaker;
    private readonly Thread? _thread;
    private volatile bool _ends;

    public SoundOutput(World world)
    {
        _speaker = world.Get<Speaker>();
        if (MayHaveDevice)
        {
            Raylib.InitAudioDevice();
        }

        if (!MayHaveDevice || !Raylib.IsAudioDeviceReady())
        {
            world.Log.Info("No sound device: the game is silent");
            return;
        }

        _thread = new Thread(Feed) { IsBackground = true, Name = "sound", Priority = ThreadPriority.AboveNormal };
        _thread.Start();
        _speaker.IsHeard = true;
    }

    /// <summary>Without this look, Linux's sound library complains in many lines on machines that have no sound at all.</summary>
    private static bool MayHaveDevice =>
        !OperatingSystem.IsLinux() || Directory.Exists("/dev/snd") || Environment.GetEnvironmentVariable("PULSE_SERVER") is not null
        || File.Exists($"{Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR")}/pulse/native");

    public void Dispose()
    {
        _ends = true;
        _thread?.Join(500);
        if (_thread is not null)
        {
            Raylib.CloseAudioDevice();
        }
    }

    private unsafe void Feed()
    {
        Raylib.SetAudioStreamBufferSizeDefault(BufferFrames);
        var stream = Raylib.LoadAudioStream(Sound.Rate, 32, 2);
        Raylib.PlayAudioStream(stream);
        float[] buffer = new float[BufferFrames * 2];
        while (!_ends)
        {
            if (Raylib.IsAudioStreamProcessed(stream))
            {
                SoundMixer.Mix(_speaker, buffer);
                fixed (float* data = buffer)
                {
                    Raylib.UpdateAudioStream(stream, data, BufferFrames);
                }
            }
            else
            {
                Thread.Sleep(2);
            }
        }

        Raylib.UnloadAudioStream(stream);
    }
}
