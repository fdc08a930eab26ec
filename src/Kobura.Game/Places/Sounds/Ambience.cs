/*
 * Sets up the background sounds of a map and mixes them by night, clouds and hour. The indoor
 * sound is added in any climate, the day and night sounds only where the climate has no snow. Each
 * frame also eases the speaker's echo toward its indoor or outdoor value.
 */
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Places;

[PartOf(Home.Map)]
public sealed class Ambience : Component
{
    private const float IndoorEchoShare = 0.22f;

    private const float MorningBirdsongHour = 6f;
    private const float EveningBirdsongHour = 18f;
    private Soundscape? _day;
    private Soundscape? _night;

    protected override void OnStart()
    {
        Object.Add<Soundscape>(static s => (s.Name, s.IsForIndoors) = ("ambience_indoors", true));
        if (World.First<ClimateZone>() is not { Climate.HasSnow: true })
        {
            _day = Object.Add<Soundscape>(static s => s.Name = "ambience_day");
            _night = Object.Add<Soundscape>(static s => s.Name = "ambience_night");
            Mix();
        }
    }

    protected override void OnFrame(float seconds)
    {
        Mix();
        var speaker = World.Get<Speaker>();
        speaker.Echo += ((Weather.Instance.IsCameraIndoors ? IndoorEchoShare : 0f) - speaker.Echo) * MathF.Min(1f, seconds * 2f);
    }

    /// <summary>
    /// The echo belongs to the world's speaker and not to this component, so it is cleared here.
    /// </summary>
    protected override void OnDestroy() => World.Get<Speaker>().Echo = 0f;

    private void Mix()
    {
        float night = World.Get<Atmosphere>().Night;
        // Clouds of 0.625 or more silence both outdoor sounds.
        float dry = MathF.Max(0f, 1f - (1.6f * Weather.Instance.Clouds));
        _day?.Volume = dry * (1f - night);
        // Calls double at 6 and 18 o'clock and fall back to the normal number within an hour; 6.5
        // gives 1.5.
        _day?.Liveliness = 1f + MathF.Max(NearnessTo(MorningBirdsongHour), NearnessTo(EveningBirdsongHour));
        _night?.Volume = dry * night;
    }

    private static float NearnessTo(float hour) => MathF.Max(0f, 1f - MathF.Abs(SchoolClock.Instance.Hour - hour));
}
