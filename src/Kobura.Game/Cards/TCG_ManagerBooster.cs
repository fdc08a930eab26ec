/*
 * Shows the bars that battles fill for the player. Begin puts up a spinner and starts the
 * account's load, whose callback rebuilds the sheet with the bars; from then on Follow hands them
 * the real time of each frame.
 */
using Kobura.Engine;
using Kobura.Protocol.Cards;

namespace Kobura.Game.Cards;

internal sealed class TCG_ManagerBooster(TCG_Canvas canvas) : CardPage(canvas)
{
    private RarityBars? _bars;

    public override void Begin()
    {
        Show(null);
        TCG_Manager.Instance.Load(() =>
        {
            // The load ends later, when the player may have left this page.
            if (IsShown)
            {
                Show(TCG_Manager.Instance.Account?.bars);
            }
        });
    }

    public override void Follow() => _bars?.Follow(World.Time.RealDelta);

    private void Show(TCG_JSONReward? bars)
    {
        _bars = bars is null ? null : new RarityBars(Canvas, bars);
        _bars?.Collect(atOnce: true);
        Children.Set(
        [
            Sheet(
                "Booster", "gift",
                new Label("Battles fill these bars. A full one is worth a card, and stronger opponents fill the rarer ones.") { TextSize = 15f },
                _bars is null ? new Spinner { Anchor = Engine.Anchor.Center } : _bars),
        ]);
    }
}
