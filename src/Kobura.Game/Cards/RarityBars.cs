/*
 * Shows one experience bar for each row of a battle reward and passes Collect and Follow on to
 * them.
 */
using Kobura.Engine;
using Kobura.Protocol.Cards;

namespace Kobura.Game.Cards;

internal sealed class RarityBars : Row
{
    private readonly List<TCG_CardExperienceListing> _bars;

    public RarityBars(TCG_Canvas canvas, TCG_JSONReward reward)
    {
        (Gap, Across) = (10f, Align.Stretch);
        _bars = [.. reward.Rows().Select(row => new TCG_CardExperienceListing(canvas, row) { Grow = 1f })];
        Children.Add(_bars);
    }

    /// <summary>
    /// Takes the name from a blank reward, which works only while its rows stand in the numeric
    /// order of RarityType.
    /// </summary>
    public static string NameOf(RarityType rarity) => new TCG_JSONReward().Rows()[(int)rarity].rarityTypePretty;

    public void Collect(bool atOnce = false) => _bars.ForEach(b => b.Collect(atOnce));

    public void Follow(float seconds) => _bars.ForEach(b => b.Follow(seconds));
}
