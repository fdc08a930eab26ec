using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer.Lobby;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Places;
using Kobura.Protocol.Rooms;
using Kobura.Stage;

namespace Kobura.Game.Multiplayer;

/// <summary>
/// Gives everybody in a room the same hour and weather: those of its master, who may choose them. Time runs at the same pace for all.
/// </summary>
[PartOf(Home.Room)]
public sealed class RoomSky : Component
{
    /// <summary>The property that tells when the room's day began, in hours of the game by the server's clock and the room's pace.</summary>
    private const string HourKey = "midnight";

    /// <summary>How many times as fast as usual time runs there.</summary>
    private const string PaceKey = "pace";

    /// <summary>
    /// Account of who let it run faster last, or of somebody else who didn't want that, and until when only that one can: two who take turns
    /// would leave a third one no rest.
    /// </summary>
    private const string HasteKey = "haste", CalmKey = "calm";

    private const double Calm = 300d;

    private const string WeatherKey = "weather";

    private const float LookEvery = 1f;

    /// <summary>Hours by which clocks may differ.</summary>
    private const double Leeway = 0.05;

    // Hours by which the clock of a guest whose game is slow is put forward at any time, and seconds between two other leaps: day and night
    // mustn't flash, and at the school all are elsewhere after each.
    private const double Drift = 0.09, BetweenLeaps = 10d;

    // Whoever tries some hours, kinds of weather or paces is followed at once; who changes them all the time isn't.
    private readonly Ration _leaps = new(pause: 60, atOnce: 5), _weathers = new(pause: 10, atOnce: 4), _hastes = new(pause: 20, atOnce: 3);

    // Seconds that a room takes at most to have what it is told.
    private const double Echo = 2d;

    private float _since = LookEvery;
    private double _told = double.NegativeInfinity;
    private double _leapt = double.NegativeInfinity;
    private bool _isGuest;

    // Whether this game tells what it is like there. Who comes to others has theirs first, also as their master.
    private bool _leads, _hasCome;

    // Whether the day passes where the player is alone.
    private bool _passes;

    private RoomsClient Client { get; set; } = null!;

    /// <summary>For the master: sets the pace at which time runs for all, if it can.</summary>
    /// <param name="pace">How many times as fast as usual.</param>
    /// <param name="by">Who wants it; null if the room has become too full.</param>
    internal void Run(float pace, RoomPlayer? by = null)
    {
        if (Client.Room is not { } room || (pace > FastTime.Usual && FastTime.WhyNot(World, by) is not null))
        {
            return;
        }

        if (pace > FastTime.Usual)
        {
            Client.ChangeRoom(new Dictionary<string, object?> { [HasteKey] = by?.Account, [CalmKey] = null });
        }
        else if (by is not null && PaceOf(room) > FastTime.Usual && !by.Account.Equals(room.Properties.GetValueOrDefault(HasteKey)))
        {
            Client.ChangeRoom(new Dictionary<string, object?> { [HasteKey] = by.Account, [CalmKey] = Client.ServerTime + Calm });
        }

        Tell(!SchoolClock.Instance.Passes, Possible(pace));
    }

    /// <summary>Whether somebody else has just set time back; who opened the room decides for all.</summary>
    internal bool IsUnwanted(RoomPlayer who) => Client.Room is { } room && who.Account != room.Creator
        && !who.Account.Equals(room.Properties.GetValueOrDefault(HasteKey))
        && room.Properties.GetValueOrDefault(CalmKey) is double until && until - Client.ServerTime is > 0d and < Calm + 1d;

    protected override void OnWake() => (Client, _passes) = (World.First<RoomWorld>()!.Client, SchoolClock.Instance.Passes);

    /// <summary>Only the room was in a hurry, or stood still.</summary>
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

    /// <summary>What a room may tell: not every game that is its master is ours.</summary>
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

        if (World.Time.Scale != pace && (pace <= FastTime.Usual || _hastes.Take(World.Time.RealNow)))
        {
            World.Time.Scale = pace;
            World.Interface.Notice(FastTime.News(World));
        }
    }

    /// <summary>The hours of the game that the server's clock shows, from its start.</summary>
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
        if (!_leads || _isGuest)
        {
            // The next master goes on as the last one had it.
            clock.Passes = !stood;
        }

        _isGuest = !_leads;
        bool stands = _leads ? !clock.Passes : stood;
        double hours = Hours(stands, PaceOf(room));
        double? told = room.Properties.GetValueOrDefault(HourKey) is double midnight && double.IsFinite(midnight)
            ? (((hours - midnight) % 24d) + 24d) % 24d
            : null;
        double behind = told is { } hour ? Math.IEEERemainder(hour - clock.Hour, 24d) : 24d;
        if (stands == stood && Math.Abs(behind) < Leeway)
        {
            return;
        }

        if (_leads)
        {
            // Until the room has what was told last, its pace is the old one.
            if (World.Time.RealNow > _told + Echo)
            {
                Tell(stands, PaceOf(room));
            }
        }
        else if (told is not null && behind is > 0d and < Drift)
        {
            clock.Set((float)told);
        }
        else if (told is not null && World.Time.RealNow > _leapt + BetweenLeaps && _leaps.Take(World.Time.RealNow))
        {
            _leapt = World.Time.RealNow;
            clock.Set((float)told);
        }
    }

    /// <summary>Who looks for a room reads whether it is night there now.</summary>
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
        else if (!_leads && told is int number && Enum.IsDefined((WeatherKind)number) && weather.Kind != (WeatherKind)number
            && _weathers.Take(World.Time.RealNow))
        {
            weather.Set((WeatherKind)number);
        }
    }
}
