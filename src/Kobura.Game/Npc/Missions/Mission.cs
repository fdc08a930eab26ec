namespace Kobura.Game.Npc;

/// <summary>A task at school with a time limit. It is lost if the last check still finds creeps.</summary>
/// <param name="Number">Number of the mission, which is the same on the server.</param>
public sealed record Mission(int Number, string Name, string Tells, int Phases, int Decisions)
{
    private const string Creeps = "Straw creeps are loose around the school. Touch them all with a toy before the time is over.";

    public static readonly IReadOnlyList<Mission> All = [new(1, "Creeps, level 1", Creeps, 2, 3), new(2, "Creeps, level 2", Creeps, 3, 2), new(3, "Creeps, level 3", Creeps, 1, 2)];

    public float Seconds => Phases * Timetable.PhaseTime;

    public bool IsWon => Missions.HasWon(Number);
}
