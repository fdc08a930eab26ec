namespace Kobura.Game.Npc;

/// <summary>Something to win at school against the clock.</summary>
/// <param name="Number">The same on the server.</param>
/// <param name="Phases">Parts of a day until the mission is decided.</param>
/// <param name="Decisions">Number of checks, one for each further part of a day. The mission is lost if the last check finds it unfinished.</param>
public sealed record Mission(int Number, string Name, string Tells, int Phases, int Decisions)
{
    private const string Creeps = "Straw creeps are loose around the school. Touch them all with a toy before the time is over.";

    public static readonly IReadOnlyList<Mission> All = [new(1, "Creeps, level 1", Creeps, 2, 3), new(2, "Creeps, level 2", Creeps, 3, 2), new(3, "Creeps, level 3", Creeps, 1, 2)];

    public float Seconds => Phases * Timetable.PhaseTime;

    public bool IsWon => Missions.HasWon(Number);
}
