using Kobura.Engine;
using Kobura.Game.Multiplayer.Lobby;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Places;
using Kobura.Protocol.Rooms;
using Kobura.Stage;

namespace Kobura.Game.Multiplayer;

/// <summary>Synchronizes the hour, the weather and the speed of time in a room with its master's game.</summary>
[PartOf(Home.Room)]
public sealed class RoomSky : Component
{
    /// <summary>The value is <see cref="Hours"/> at the room's midnight.</summary>
    private const string HourKey = "midnight";

    private const string PaceKey = "pace";

    private const string WeatherKey = "weather";

    // Long enough that day and night can't flash for guests.
    private const float LookEvery = 1f;

    private const double Leeway = 0.05;

    private const double Echo = 2d;

    private float _since = LookEvery;
    private double _told = double.NegativeInfinity;
    private bool _wasGuest;

    // A master who has just joined takes over the room's hour and weather before setting them.
    private bool _leads, _hasCome;

    private bool _passes;

    private RoomsClient Client { get; set; } = null!;

    /// <summary>Only for the master.</summary>
    internal void Run(float pace)
    {
        if (pace <= FastTime.Usual || FastTime.WhyNot(World) is null)
        {
            Tell(!SchoolClock.Instance.Passes, Possible(pace));
        }
    }

    protected override void OnWake() => (Client, _passes) = (World.Room!, SchoolClock.Instance.Passes);

    protected override void OnDestroy()
    {
        AllStaticMemberVariable.normalizeTime();
        SchoolClock.Instance.Passes = _passes;
    }

    protected override void OnFrame(float seconds)
    {
        _since += seconds;
        if (_since >= LookEvery && Client is { Room: { } room, State: ConnectionState.Connected })
        {
            _since = 0f;
            _leads = Client.IsMaster && (_hasCome || Client.IsFirst);
            _hasCome = true;
            SharePace(room);
            ShareHour(room);
            ListHour(room);
            ShareWeather(room);
        }
    }

    private static float Possible(float pace) => pace > FastTime.Usual ? MathF.Min(pace, FastTime.Watched) : FastTime.Usual;

    private static float PaceOf(JoinedRoom room) => Possible(room.Properties.GetValueOrDefault(PaceKey) as float? ?? FastTime.Usual);

    private void SharePace(JoinedRoom room)
    {
        float pace = PaceOf(room);
        if (pace > FastTime.Usual && FastTime.IsCrowded(World))
        {
            pace = FastTime.Usual;
            if (Client.IsMaster)
            {
                Run(pace);
            }
        }

        if (World.Time.Scale != pace)
        {
            World.Time.Scale = pace;
            World.Interface.Notice(FastTime.News(World));
        }
    }

    private double Hours(bool stands, float pace) => stands ? 0d : Client.ServerTime * pace / SchoolClock.SecondsPerHour;

    private void Tell(bool stands, float pace)
    {
        _told = World.Time.RealNow;
        Client.ChangeRoom(new Dictionary<string, object?>
        {
            [HourKey] = Hours(stands, pace) - SchoolClock.Instance.Hour,
            [RoomKeys.Stands] = stands,
            [PaceKey] = pace,
        });
    }

    private void ShareHour(JoinedRoom room)
    {
        var clock = SchoolClock.Instance;
        bool stood = room.Properties.GetValueOrDefault(RoomKeys.Stands) is true;
        if (!_leads || _wasGuest)
        {
            // A new master continues with the last master's setting.
            clock.Passes = !stood;
        }

        _wasGuest = !_leads;
        bool stands = _leads ? !clock.Passes : stood;
        double? told = room.Properties.GetValueOrDefault(HourKey) is double midnight && double.IsFinite(midnight)
            ? (((Hours(stands, PaceOf(room)) - midnight) % 24d) + 24d) % 24d
            : null;
        if (stands == stood && told is { } hour && Math.Abs(Math.IEEERemainder(hour - clock.Hour, 24d)) < Leeway)
        {
            return;
        }

        if (_leads)
        {
            if (World.Time.RealNow > _told + Echo)
            {
                Tell(stands, PaceOf(room));
            }
        }
        else if (told is not null)
        {
            clock.Set((float)told);
        }
    }

    private void ListHour(JoinedRoom room)
    {
        string now = RoomPlan.WordFor(SchoolClock.Instance.IsNight);
        if (_leads && !now.Equals(room.Properties.GetValueOrDefault(RoomKeys.Hour)))
        {
            Client.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.Hour] = now });
        }
    }

    private void ShareWeather(JoinedRoom room)
    {
        var weather = Weather.Instance;
        object? told = room.Properties.GetValueOrDefault(WeatherKey);
        if (_leads && !((int)weather.Kind).Equals(told))
        {
            Client.ChangeRoom(new Dictionary<string, object?> { [WeatherKey] = (int)weather.Kind });
        }
        else if (!_leads && told is int number && Enum.IsDefined((WeatherKind)number) && weather.Kind != (WeatherKind)number)
        {
            weather.Set((WeatherKind)number);
        }
    }
}
