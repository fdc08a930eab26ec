/*
 * Selects the tools of the BLASTER page; with PaintFights the last one is offered first, otherwise
 * it is left out.
 */
using Kobura.Stage;

namespace Kobura.Game.Combat;

public static class RangeBlasters
{
    public static readonly CarriedTool[] All = [.. CarriedTool.All.Where(static t => t.ActionMenuPage == "BLASTER")];

    public static IEnumerable<CarriedTool> Offered => EditionHas.PaintFights ? All.TakeLast(1).Concat(All.SkipLast(1)) : All.SkipLast(1);
}
