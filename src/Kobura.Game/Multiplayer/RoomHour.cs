using Kobura.Engine;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Places;

namespace Kobura.Game.Multiplayer;

/// <summary>Lets a room have one hour of the day: that of its master, who may choose it.</summary>
public sealed class RoomHour : Component
{
    /// <summary>The property that tells when the room's day began, in hours of the game by the server's clock.</summary>
    private const string Key = "midnight";

    private const float LookEvery = 1f;

    /// <summary>Hours by which clocks may differ.</summary>
    private const double Leeway = 0.1;

    private float _since = LookEvery;

    public RoomsClient Client { get; set; } = null!;

    protected override void OnFrame(float seconds)
    {
        _since += seconds;
        if (_since < LookEvery || Client is not { Room: { } room, State: ConnectionState.Connected })
        {
            return;
        }

        _since = 0f;
        var clock = SchoolClock.Instance;
        double hours = Client.ServerTime / SchoolClock.SecondsPerHour;
        double? told = room.Properties.GetValueOrDefault(Key) is double midnight && double.IsFinite(midnight)
            ? (((hours - midnight) % 24d) + 24d) % 24d
            : null;
        if (told is { } hour && Math.Abs(Math.IEEERemainder(hour - clock.Hour, 24d)) < Leeway)
        {
            return;
        }

        if (Client.IsMaster)
        {
            Client.ChangeRoom(new Dictionary<string, object?> { [Key] = hours - clock.Hour });
        }
        else if (told is not null)
        {
            clock.Set((float)told);
        }
    }
}
