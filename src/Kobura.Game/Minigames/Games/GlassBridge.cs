/*
 * Offers the pane bridge as two party games that differ in their pane plan, and decides by a draw
 * from Dice which pane of a pair holds.
 */
using Kobura.Stage;

namespace Kobura.Game.Minigames;

public sealed class GlassBridge(PanePlan plan) : PaneBridge(plan)
{
    private static readonly PanePlan Wide = new(10, 2, 1.6f, 0.3f);
    private static readonly PanePlan Narrow = new(9, 2, 1.15f, 0.95f);

    [Listed(Order = 5)]
    private static readonly PartyGame Rules = new(
        5, "Glass stepping stones", "grid", "One pane of each pair holds. Cross without falling.",
        220f, DoStats.GLASS_BRIDGE, static () => new GlassBridge(Wide))
    {
        NeedsJumps = true,
    };

    [Listed(Order = 6)]
    private static readonly PartyGame Harder = new(
        6, "Glass stepping stones, far apart", "jump", "One pane of each pair holds. They are small, and you have to jump.",
        220f, DoStats.GLASS_BRIDGE_v2, static () => new GlassBridge(Narrow))
    {
        NeedsJumps = true,
    };

    public override string Hint => "Which one holds?";

    /// <summary>
    /// Draws of true, false give pane 0, and false, true give pane 1. Leaving out the first draw
    /// would shift the results for the rows that follow.
    /// </summary>
    protected override int ChooseHoldingPane(int row)
    {
        // Each pair uses two bits, but only the second one counts.
        Dice.Next();
        return Dice.Next() ? 1 : 0;
    }
}
