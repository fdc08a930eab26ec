using Kobura.Stage;

namespace Kobura.Game.Combat;

public static class RangeBlasters
{
    public static readonly CarriedTool[] All = [.. CarriedTool.All.Where(static t => t.Page == "BLASTER")];

    /// <summary>The blasters that the player can choose in this edition. The last of all is only for edition QEV.</summary>
    public static IEnumerable<CarriedTool> Offered => EditionHas.PaintFights ? All.TakeLast(1).Concat(All.SkipLast(1)) : All.SkipLast(1);
}
