using Kobura.Game.Foundation;

namespace Kobura.Game.Npc;

/// <summary>Something to win at school against the clock.</summary>
/// <param name="Number">By which the server knows it.</param>
/// <param name="Seconds">How long the player has.</param>
public sealed record Mission(int Number, string Name, string Tells, float Seconds)
{
    private const string Creeps = "Straw creeps are loose around the school. Touch them all with a toy before the time is over.";

    /// <summary>From easy to hard.</summary>
    public static readonly IReadOnlyList<Mission> All = [new(1, "Creeps, easy", Creeps, 300f), new(2, "Creeps", Creeps, 200f), new(3, "Creeps, hard", Creeps, 100f)];

    public bool IsWon => AllStaticMemberVariable.HAS_ACCOMPLISHED_MISSION($"{Number}");
}
