using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Multiplayer.Lobby;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Places;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer;

/// <summary>Gives everybody in a room the same hour and weather: those of its master, who may choose them.</summary>
[PartOf(Home.Room)]
public sealed class RoomSky : Component
{
    /// <summary>The property that tells when the room's day began, in hours of the game by the server's clock.</summary>
    private const string HourKey = "midnight";

    /// <summary>Whether it is always the same hour: then the day's beginning is told as if the server's clock showed nothing.</summary>
    private const string StandsKey = "stands";

    private const string WeatherKey = "weather";

    private const float LookEvery = 1f;

    /// <summary>Hours by which clocks may differ.</summary>
    private const double Leeway = 0.05;

    private float _since = LookEvery;
    private bool _isGuest;

    private RoomsClient Client { get; set; } = null!;

    protected override void OnWake() => Client = World.First<RoomWorld>()!.Client;

    protected override void OnFrame(float seconds)
    {
        _since += seconds;
        if (_since >= LookEvery && Client is { Room: { } room, State: ConnectionState.Connected })
        {
            _since = 0f;
            ShareHour(room);
            ListHour(room);
            ShareWeather(room);
        }
    }

    private void ShareHour(JoinedRoom room)
    {
        var clock = SchoolClock.Instance;
        bool stood = room.Properties.GetValueOrDefault(StandsKey) is true;
        if (Client.IsMaster && _isGuest)
        {
            // The next master goes on as the last one had it.
            clock.Passes = !stood;
        }

        _isGuest = !Client.IsMaster;
        bool stands = Client.IsMaster ? !clock.Passes : stood;
        double hours = stands ? 0d : Client.ServerTime / SchoolClock.SecondsPerHour;
        double? told = room.Properties.GetValueOrDefault(HourKey) is double midnight && double.IsFinite(midnight)
            ? (((hours - midnight) % 24d) + 24d) % 24d
            : null;
        if (stands == stood && told is { } hour && Math.Abs(Math.IEEERemainder(hour - clock.Hour, 24d)) < Leeway)
        {
            return;
        }

        if (Client.IsMaster)
        {
            Client.ChangeRoom(new Dictionary<string, object?> { [HourKey] = hours - clock.Hour, [StandsKey] = stands });
        }
        else if (told is not null)
        {
            clock.Set((float)told);
        }
    }

    /// <summary>Who looks for a room reads whether it is night there now, and then needs a torch.</summary>
    private void ListHour(JoinedRoom room)
    {
        string now = RoomPlan.WordFor(SchoolClock.Instance.IsNight);
        if (Client.IsMaster && !now.Equals(room.Properties.GetValueOrDefault(RoomKeys.Hour)))
        {
            Client.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.Hour] = now });
        }
    }

    private void ShareWeather(JoinedRoom room)
    {
        var weather = Weather.Instance;
        object? told = room.Properties.GetValueOrDefault(WeatherKey);
        if (Client.IsMaster && !((int)weather.Kind).Equals(told))
        {
            Client.ChangeRoom(new Dictionary<string, object?> { [WeatherKey] = (int)weather.Kind });
        }
        else if (!Client.IsMaster && told is int number && Enum.IsDefined((WeatherKind)number) && weather.Kind != (WeatherKind)number)
        {
            weather.Set((WeatherKind)number);
        }
    }
}
