using Kobura.Game.Foundation;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Places.Maps;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Lobby;

/// <summary>What a room is like: its creator chooses it, and everybody else reads it from the room.</summary>
internal sealed record RoomPlan
{
    private const string TogetherKey = "inta";
    private const string CalmKey = "noef";
    private const string NamesKey = "information";
    private const string PlayKey = "play";

    /// <summary>The maps in which players can meet.</summary>
    public static IReadOnlyList<Journey> Maps { get; } = [.. Journey.All.Where(static j => j.Number > 0)];

    // Two maps of one number would lead players astray.
    private static readonly Dictionary<int, Journey> ByNumber = Maps.ToDictionary(static m => m.Number);

    public Journey Map { get; init; } = Journey.Usual;

    /// <summary>Its day begins in the night.</summary>
    public bool IsNight { get; init; }

    public int Limit { get; init; } = 12;

    /// <summary>Empty for none.</summary>
    public string Password { get; init; } = "";

    /// <summary>Whether it stands in the list; otherwise one has to know its name.</summary>
    public bool IsListed { get; init; } = true;

    /// <summary>Players may hug, carry, witch each other and the like.</summary>
    public bool AllowsTogether { get; init; } = true;

    /// <summary>Players may fly and gather energy for a blast.</summary>
    public bool AllowsFlying { get; init; } = true;

    /// <summary>Guests may place things where there is ground for it.</summary>
    public bool AllowsBuilding { get; init; } = true;

    /// <summary>Everybody's name stands over their head.</summary>
    public bool ShowsNames { get; init; } = true;

    public bool IsForVerified { get; init; }

    /// <summary>What is played there; null for nothing special.</summary>
    public RoomPlay? Play { get; init; }

    /// <summary>Number of the world that players have made and in which the room plays; 0 for what its creator has built.</summary>
    public long World { get; init; }

    /// <summary>Reads a room's properties, which may be anything.</summary>
    public static RoomPlan Of(IReadOnlyDictionary<string, object?> properties) => new()
    {
        Map = properties.GetValueOrDefault(RoomKeys.Map) is int map && ByNumber.TryGetValue(map, out var known) ? known : Journey.School,
        IsNight = RoomKeys.Night.Equals(properties.GetValueOrDefault(RoomKeys.Hour)),
        AllowsTogether = properties.GetValueOrDefault(TogetherKey) is not false,
        AllowsFlying = properties.GetValueOrDefault(CalmKey) is not true,
        AllowsBuilding = properties.GetValueOrDefault(RoomKeys.NoBuilding) is not true,
        ShowsNames = properties.GetValueOrDefault(NamesKey) is not "Hidden",
        IsForVerified = properties.GetValueOrDefault(RoomKeys.VerifiedOnly) is true || RoomKeys.PaintRange.Equals(properties.GetValueOrDefault(RoomKeys.Map)),
        Play = properties.GetValueOrDefault(PlayKey) is int play ? RoomPlay.All.ElementAtOrDefault(play) : null,
        World = properties.GetValueOrDefault(RoomKeys.World) is long and > 0 and var world ? world : 0,
    };

    /// <summary>From now on the player may do what this room allows.</summary>
    public void TakeEffect() =>
        (AllStaticMemberVariable.MP_CLASS.SELECTED_PLAYER_INTERACTION, AllStaticMemberVariable.DISABLED_E_BLAST_SHARING) = (AllowsTogether, !AllowsFlying);

    public RoomSettings Named(string name) => new(name, Limit)
    {
        Password = Password,
        Visible = IsListed,
        Properties = new Dictionary<string, object?>
        {
            [RoomKeys.Map] = Map.Number,
            [RoomKeys.Hour] = IsNight ? RoomKeys.Night : "Morning",
            [TogetherKey] = AllowsTogether,
            [CalmKey] = !AllowsFlying,
            [RoomKeys.NoBuilding] = !AllowsBuilding,
            [NamesKey] = ShowsNames ? "Visible" : "Hidden",
            [RoomKeys.VerifiedOnly] = IsForVerified,
            [PlayKey] = Play is null ? null : RoomPlay.All.IndexOf(Play),
            [RoomKeys.World] = World > 0 ? World : null,
        },
    };
}
