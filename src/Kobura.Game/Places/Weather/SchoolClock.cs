/*
 * Keeps the hour of the day and passes the elapsed hours on to Weather, so that both move
 * together. Light must hand over a map first, since OnFrame does nothing without a live one. Show
 * sends the hour to the renderer with the clouds and snow of Weather, which calls Show itself when
 * its look changes.
 */
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;

namespace Kobura.Game.Places;

public sealed class SchoolClock : Manager<SchoolClock>
{
    public static readonly float SecondsPerHour = 60f;

    public const float Dawn = 5.5f;

    public const float Morning = 7.75f;

    public const float Dusk = 19.5f;

    public const float Evening = 18.5f, Night = 23.75f;

    // Each change of the light makes the renderer draw all shadows again.
    private const float LightStepHours = 1f / 30f;

    private float _shownHour = -1f;
    private Scene? _map;

    /// <summary>From 0 to 24.</summary>
    public float Hour { get; private set; } = Morning;

    public float SpeedFactor { get; set; } = 1f;

    public bool IsRunning { get; set; } = true;

    public bool IsNight => Hour is < Dawn or >= Dusk;

    public string Text => Format(Hour);

    /// <summary>
    /// In a room, talking and reading do not stop the clock.
    /// </summary>
    private bool IsPaused => World.Room is null && Engagements.Own is { } own && (own.Does(Engagements.Talking) || own.Does(Engagements.Reading));

    /// <summary>
    /// Cuts off part minutes instead of rounding: 7.75 gives "07:45".
    /// </summary>
    public static string Format(float hour) => $"{(int)hour % 24:00}:{(int)(hour % 1f * 60f):00}";

    public void Light(Scene map)
    {
        _map = map;
        Weather.Instance.Begin(map);
        Show();
    }

    public void PassTo(float hour)
    {
        // Adding 24 keeps the wait positive past midnight: from 23.75 to 7.75 is -16 + 24 = 8
        // hours.
        Weather.Instance.Pass((hour - Hour + 24f) % 24f);
        Set(hour);
    }

    public void Set(float hour)
    {
        Hour = hour;
        Show();
    }

    protected override void OnFrame(float seconds)
    {
        if (_map is not { IsLive: true })
        {
            return;
        }

        if (IsRunning && !IsPaused)
        {
            float hours = seconds * SpeedFactor / SecondsPerHour;
            Hour = (Hour + hours) % 24f;
            Weather.Instance.Pass(hours);
        }

        // Also true when the hour wraps to 0, since the difference is then almost 24.
        if (MathF.Abs(Hour - _shownHour) >= LightStepHours)
        {
            Show();
        }
    }

    internal void Show()
    {
        _shownHour = Hour;
        AllStaticMemberVariable.IS_NIGHT = IsNight;
        if (_map is { IsLive: true })
        {
            TimeOfDay.Set(World, Hour, Weather.Instance.Clouds, Weather.Instance.SnowCover);
        }
    }
}
