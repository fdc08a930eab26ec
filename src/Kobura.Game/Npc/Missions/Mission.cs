namespace Kobura.Game.Npc;

/// <summary>A task at school with a time limit. It is lost if the last check still finds creeps.</summary>
/// <param name="Number">Number of the mission, which is the same on the server.</param>
public sealed record Mission(int Number, string Name, string Instructions, int PhasesToFirstCheck, int MostChecks)
{
    private const string CreepsText = "Straw creeps are loose around the school. Touch them all with a toy before the time is over.";

    public static readonly IReadOnlyList<Mission> All = [new(1, "Creeps, level 1", CreepsText, 2, 3), new(2, "Creeps, level 2", CreepsText, 3, 2), new(3, "Creeps, level 3", CreepsText, 1, 2)];

    public float SecondsToFirstCheck => PhasesToFirstCheck * Timetable.PhaseSeconds;

    public bool IsWon => Missions.HasWon(Number);
}
