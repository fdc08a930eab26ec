/*
 * Holds the number of students and the phases of the day, and converts both to and from a line of
 * text. Now prefers the text in the room's properties, and falls back to the saved settings if
 * there is no room or Read rejects the text.
 */
using Kobura.Game.Multiplayer;
using Kobura.Protocol.Rooms;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Npc;

/// <summary>School settings of the player or, in a room, of its first master.</summary>
public sealed record SchoolSetup(int Students, IReadOnlyList<DayPhase> Phases)
{
    public static SchoolSetup Now =>
        GameState.World.Room?.Room?.Properties.GetValueOrDefault(RoomKeys.School) is string told && Read(told) is { } heard ? heard : Own;

    private static SchoolSetup Own => new(SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE, [.. SaveGame.Instance.newJSON.jsonConfig.SCHEDULE_2.Select(Timetable.Read)]);

    public static SchoolSetup? Read(string text)
    {
        // Accepts a count and 1 to 18 phase names; an unknown name becomes OFF.
        string[] parts = text.Split(' ');
        return parts.Length is > 1 and < 20 && int.TryParse(parts[0], out int students)
            ? new(Math.Clamp(students, 0, SchoolPage.MostStudents), [.. parts.Skip(1).Select(Timetable.Read)])
            : null;
    }

    public string ToText() => $"{Students} {string.Join(' ', Phases)}";
}
