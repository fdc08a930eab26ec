/*
 * Carries the choices for a room from the form to the room's properties and back. Named writes a
 * plan into the settings with which a room is created, and Of reads a plan from the properties of
 * an existing room. Both have to agree on key, type and meaning of each property. Limit, password
 * and listing go into the settings themselves, so a plan made by Of has only their defaults.
 */
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Places.Maps;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Lobby;

/// <summary>The settings of a room. Its host chooses them, and all other players read them from the room's properties.</summary>
internal sealed record RoomPlan
{
    internal const string DifficultyKey = "difficulty";

    /// <summary>
    /// HasFlag with this pair is true only if both bits are set. A plan that forbids just one of
    /// them would be written as forbidding neither.
    /// </summary>
    public const Customs FlyingAndBlasts = Customs.Flying | Customs.Blasts;

    /// <summary>
    /// Only journeys with a positive number can be chosen. The form uses positions in this list as
    /// its choice, so the order matters.
    /// </summary>
    public static IReadOnlyList<Journey> Maps => [.. Journey.AllOfEdition.Where(static j => j.Number > 0)];

    /// <summary>
    /// Taken from all journeys, not only those of this edition, so that a room on a map that can't
    /// be chosen here is still recognised. Two journeys with the same positive number would make
    /// ToDictionary throw.
    /// </summary>
    private static readonly Dictionary<int, Journey> MapsByNumber = Journey.All.Where(static j => j.Number > 0).ToDictionary(static m => m.Number);

    public Journey Map { get; init; } = Journey.Usual;

    public bool IsNight { get; init; }

    public int Limit { get; init; } = 12;

    /// <summary>Empty for none.</summary>
    public string Password { get; init; } = "";

    public bool IsListed { get; init; } = true;

    /// <summary>Flying and blasts can only be forbidden together.</summary>
    public Customs Forbids { get; init; }

    public bool ShowsNames { get; init; } = true;

    public bool IsForVerified { get; init; }

    public RoomPlay? Play { get; init; }

    /// <summary>Number of a player-made world; 0 for the host's own buildings.</summary>
    public long WorldNumber { get; init; }

    /// <summary>The look of placed things: an index in <see cref="Builder.ThingLook.All"/>.</summary>
    public int Look { get; init; } = 5;

    /// <summary>Whether energy balls and blasts knock placed things loose for a while.</summary>
    public bool KnocksLoose { get; init; }

    /// <summary>
    /// Missing values and values of another type don't fail but give a default: a map number that
    /// arrives as long doesn't match int and leads to Journey.School. Pairs are forbidden only by
    /// an explicit false, the other customs only by an explicit true. The paint range map counts as
    /// verified only, whatever its property says. An index outside the list of plays gives null.
    /// </summary>
    public static RoomPlan Of(IReadOnlyDictionary<string, object?> properties) => new()
    {
        Map = properties.GetValueOrDefault(RoomKeys.Map) is int map && MapsByNumber.TryGetValue(map, out var known) ? known : Journey.School,
        IsNight = RoomKeys.Night.Equals(properties.GetValueOrDefault(RoomKeys.TimeOfDay)),
        Forbids = (properties.GetValueOrDefault(RoomKeys.AllowsPairs) is false ? Customs.Pairs : 0)
            | (properties.GetValueOrDefault(RoomKeys.ForbidsFlyingAndBlasts) is true ? FlyingAndBlasts : 0)
            | (properties.GetValueOrDefault(RoomKeys.NoBuilding) is true ? Customs.Building : 0),
        ShowsNames = properties.GetValueOrDefault(RoomKeys.NameVisibility) is not "Hidden",
        IsForVerified = properties.GetValueOrDefault(RoomKeys.VerifiedOnly) is true || RoomKeys.PaintRangeMap.Equals(properties.GetValueOrDefault(RoomKeys.Map)),
        Play = properties.GetValueOrDefault(RoomKeys.Play) is int play ? RoomPlay.All.ElementAtOrDefault(play) : null,

        Difficulty = properties.GetValueOrDefault(DifficultyKey) is int difficulty ? Math.Clamp(difficulty, 0, SmallAvatars.Islands.HighestDifficulty) : null,
        Look = properties.GetValueOrDefault(RoomKeys.ThingLook) as int? ?? 5,
        KnocksLoose = properties.GetValueOrDefault(RoomKeys.Loose) is true,
        WorldNumber = properties.GetValueOrDefault(RoomKeys.World) is long and > 0 and var world ? world : 0,
    };

    /// <summary>Difficulty of the monsters in the room; null in editions without a choice.</summary>
    public int? Difficulty { get; init; }

    /// <summary>
    /// Of compares with the night word alone, so each other word reads as day.
    /// </summary>
    public static string WordFor(bool isNight) => isNight ? RoomKeys.Night : "Morning";

    /// <summary>
    /// The play travels as its position in RoomPlay.All, so all players need the same order of that
    /// table. World number 0 is written as null, which Of turns into 0 again.
    /// </summary>
    public RoomSettings Named(string name) => new(name, Limit)
    {
        Password = Password,
        IsListed = IsListed,
        Properties = new Dictionary<string, object?>
        {
            [RoomKeys.Map] = Map.Number,
            [RoomKeys.TimeOfDay] = WordFor(IsNight),
            [RoomKeys.AllowsPairs] = !Forbids.HasFlag(Customs.Pairs),
            [RoomKeys.ForbidsFlyingAndBlasts] = Forbids.HasFlag(FlyingAndBlasts),
            [RoomKeys.NoBuilding] = Forbids.HasFlag(Customs.Building),
            [RoomKeys.NameVisibility] = ShowsNames ? "Visible" : "Hidden",
            [RoomKeys.VerifiedOnly] = IsForVerified,
            [RoomKeys.Play] = Play is null ? null : RoomPlay.All.IndexOf(Play),
            [RoomKeys.ThingLook] = Look,
            [RoomKeys.Loose] = KnocksLoose,
            [RoomKeys.World] = WorldNumber > 0 ? WorldNumber : null,
            [DifficultyKey] = Difficulty,
        },
    };
}
