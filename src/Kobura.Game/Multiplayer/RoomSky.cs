/*
 * Keeps clock, pace and weather alike in all games of a room by way of the room's properties. Once
 * a second, while connected, OnFrame decides whether this game leads, then compares each property
 * with the local state: the leading game writes differences to the room, the others take them
 * over. The hour isn't sent constantly. The room holds only its midnight on the server's clock,
 * and each game works out the hour from that, the pace and the server's time. Pace comes before
 * hour and hour before day or night, since each step builds on the one before.
 */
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
    /// <summary>The value is <see cref="ServerHours"/> at the room's midnight.</summary>
    private const string MidnightKey = "midnight";

    private const string PaceKey = "pace";

    private const string WeatherKey = "weather";

    // Long enough that day and night can't flash for guests.
    private const float UpdateSeconds = 1f;

    /// <summary>
    /// Smaller differences are left alone, so the clock isn't set again at every update.
    /// </summary>
    private const double ToleranceHours = 0.05;

    /// <summary>
    /// How long SendTime's values may take to come back as room properties before ShareHour sends
    /// again.
    /// </summary>
    private const double ConfirmationSeconds = 2d;

    /// <summary>
    /// Starts full, so the first connected frame updates at once.
    /// </summary>
    private float _sinceUpdate = UpdateSeconds;
    /// <summary>
    /// Minus infinity lets the first send pass without a wait.
    /// </summary>
    private double _changedAt = double.NegativeInfinity;
    private bool _wasGuest;

    // A master who has just joined adopts the room's hour and weather before setting them.
    private bool _leads, _hasUpdated;

    /// <summary>
    /// Whether the clock ran before the room, for OnDestroy to restore.
    /// </summary>
    private bool _passedBefore;

    private RoomsClient Client { get; set; } = null!;

    /// <summary>Only for the master.</summary>
    internal void SetPace(float pace)
    {
        // Going back to usual speed is always allowed; only a faster pace needs FastTime's
        // consent.
        if (pace <= FastTime.UsualSpeed || FastTime.WhyNot(World) is null)
        {
            SendTime(!SchoolClock.Instance.IsRunning, ClampPace(pace));
        }
    }

    /// <summary>
    /// Needs a room to exist already, since World.Room is taken without a check.
    /// </summary>
    protected override void OnWake() => (Client, _passedBefore) = (World.Room!, SchoolClock.Instance.IsRunning);

    protected override void OnDestroy()
    {
        AllStaticMemberVariable.normalizeTime();
        SchoolClock.Instance.IsRunning = _passedBefore;
    }

    protected override void OnFrame(float seconds)
    {
        _sinceUpdate += seconds;
        if (_sinceUpdate >= UpdateSeconds && Client is { Room: { } room, State: ConnectionState.Connected })
        {
            _sinceUpdate = 0f;
            // A master who joined an existing room has _hasUpdated false at the first update and
            // so acts as a guest once, then leads from the second. Whoever opened the room leads
            // at once.
            _leads = Client.IsMaster && (_hasUpdated || Client.HasOpenedRoom);
            _hasUpdated = true;
            SharePace(room);
            ShareHour(room);
            ShareDayOrNight(room);
            ShareWeather(room);
        }
    }

    /// <summary>
    /// Values from the room pass through here too. Slower paces and NaN become the usual speed, too
    /// fast ones the watch panel's.
    /// </summary>
    private static float ClampPace(float pace) => pace > FastTime.UsualSpeed ? MathF.Min(pace, FastTime.WatchPanelSpeed) : FastTime.UsualSpeed;

    /// <summary>
    /// A missing pace, or one that isn't a float, counts as the usual speed.
    /// </summary>
    private static float PaceOf(JoinedRoom room) => ClampPace(room.Properties.GetValueOrDefault(PaceKey) as float? ?? FastTime.UsualSpeed);

    private void SharePace(JoinedRoom room)
    {
        float pace = PaceOf(room);
        // Each game slows down by itself in a crowd, but only the master also writes it to the
        // room.
        if (pace > FastTime.UsualSpeed && FastTime.IsCrowded(World))
        {
            pace = FastTime.UsualSpeed;
            if (Client.IsMaster)
            {
                SetPace(pace);
            }
        }

        // Only a change is set, so the notice appears once and not every second. The scale is set
        // before News is asked for the text.
        if (World.Time.Scale != pace)
        {
            World.Time.Scale = pace;
            World.Interface.Notice(FastTime.News(World));
        }
    }

    /// <summary>
    /// A standing clock must not depend on the server's time. With 0 here, midnight is stored as
    /// minus the hour, and 0 - (-8) gives 8 again at any moment.
    /// </summary>
    private double ServerHours(bool stands, float pace) => stands ? 0d : Client.ServerSeconds * pace / SchoolClock.SecondsPerHour;

    private void SendTime(bool stands, float pace)
    {
        _changedAt = World.Time.RealNow;
        // Midnight depends on both other values, so all three go out together. At 100 server hours
        // and 8 o'clock it is 92; at twice the pace the same moment counts as 200 hours and
        // midnight must be 192.
        Client.ChangeRoom(new Dictionary<string, object?>
        {
            [MidnightKey] = ServerHours(stands, pace) - SchoolClock.Instance.Hour,
            [RoomKeys.TimeStandsStill] = stands,
            [PaceKey] = pace,
        });
    }

    private void ShareHour(JoinedRoom room)
    {
        var clock = SchoolClock.Instance;
        bool stood = room.Properties.GetValueOrDefault(RoomKeys.TimeStandsStill) is true;
        if (!_leads || _wasGuest)
        {
            // A new master continues with the last master's setting.
            clock.IsRunning = !stood;
        }

        // Set only after the test above, which needs the value from the last update.
        _wasGuest = !_leads;
        bool stands = _leads ? !clock.IsRunning : stood;
        // The remainder can be negative in C#, hence the second turn: 5 - 20 is -15, and adding 24
        // gives 9 o'clock. A missing or infinite midnight gives null, and a guest then keeps its
        // own hour.
        double? told = room.Properties.GetValueOrDefault(MidnightKey) is double midnight && double.IsFinite(midnight)
            ? (((ServerHours(stands, PaceOf(room)) - midnight) % 24d) + 24d) % 24d
            : null;
        // IEEERemainder measures the short way round the day: 0.01 and 23.98 differ by 0.03, not
        // 23.97.
        if (stands == stood && told is { } hour && Math.Abs(Math.IEEERemainder(hour - clock.Hour, 24d)) < ToleranceHours)
        {
            return;
        }

        if (_leads)
        {
            if (World.Time.RealNow > _changedAt + ConfirmationSeconds)
            {
                SendTime(stands, PaceOf(room));
            }
        }
        else if (told is not null)
        {
            clock.Set((float)told);
        }
    }

    private void ShareDayOrNight(JoinedRoom room)
    {
        string now = RoomPlan.WordFor(SchoolClock.Instance.IsNight);
        // A missing property also counts as different, so a new room gets its word at the first
        // update.
        if (_leads && !now.Equals(room.Properties.GetValueOrDefault(RoomKeys.TimeOfDay)))
        {
            Client.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.TimeOfDay] = now });
        }
    }

    private void ShareWeather(JoinedRoom room)
    {
        var weather = Weather.Instance;
        object? told = room.Properties.GetValueOrDefault(WeatherKey);
        // Equals compares boxed values, so the property has to be an int, as it is written below.
        if (_leads && !((int)weather.Kind).Equals(told))
        {
            // Stored as a number; guests check that it is a defined kind before they use it.
            Client.ChangeRoom(new Dictionary<string, object?> { [WeatherKey] = (int)weather.Kind });
        }
        else if (!_leads && told is int number && Enum.IsDefined((WeatherKind)number) && weather.Kind != (WeatherKind)number)
        {
            weather.Set((WeatherKind)number);
        }
    }
}
