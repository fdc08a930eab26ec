namespace Kobura.Game.Player;

/// <summary>The ways out of what the player is busy with. Where something holds on, only these stay.</summary>
public sealed partial class ActionMenu
{
    private static readonly string[] WaysOut = ["CANCEL", "DROP"];

    private bool _isHeld;

    /// <summary>An invitation runs: only the buttons that answer it stay.</summary>
    public void disableForPairGame() => Bar.Allow(false, "CRAWL", "RETURN", "JUMP", "QUICK");

    public void enableAfterPairGame() => Bar.Allow(true, "CRAWL", "RETURN", "JUMP", "QUICK");

    protected override void OnFrame(float seconds)
    {
        var own = Engagements.Own;
        foreach (string way in WaysOut)
        {
            if (Bar.IsOffered(way) != (own?.HasWayOut(way) == true))
            {
                Bar.Offer(way, !Bar.IsOffered(way));
            }
        }

        if (_isHeld != (own?.IsHeld == true))
        {
            _isHeld = !_isHeld;
            Bar.Allow(!_isHeld, ["CRAWL", "RETURN", "JUMP", "QUICK", .. Buttons]);
        }
    }
}
